using Silk.NET.OpenGL;
using SkiaSharp;
using static Vostrel.Desktop.GraphicsCard;
using PixelFormat = Silk.NET.OpenGL.PixelFormat;
using Texture = Vostrel.Engine.Texture;

namespace Vostrel.Desktop;

/// <summary>Screenshots of the window, with the interface.</summary>
internal static class Screenshot
{
    public static Texture Take()
    {
        var (width, height) = NativeWindow.Size;
        var pixels = new byte[width * height * 4];
        var flipped = new byte[pixels.Length];
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, out pixels[0]);
        for (var y = 0; y < height; y++)
            pixels.AsSpan(y * width * 4, width * 4).CopyTo(flipped.AsSpan((height - 1 - y) * width * 4));
        for (var i = 3; i < flipped.Length; i += 4)
            flipped[i] = 255;
        return new Texture("Screenshot", width, height, () => flipped) { Repeats = false };
    }

    /// <summary>Writes a PNG file, in place of one of the same name.</summary>
    public static unsafe void Save(Texture screenshot, string path)
    {
        fixed (byte* data = screenshot.MakePixels())
        {
            using var picture = new SKPixmap(new SKImageInfo(screenshot.Width, screenshot.Height, SKColorType.Rgba8888, SKAlphaType.Opaque), (nint)data);
            // Encoded in memory first: encoding straight into a file would end the program when the disk is full.
            using var png = picture.Encode(SKEncodedImageFormat.Png, 100)!;
            using var file = new FileStream(path, new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, PreallocationSize = png.Size });
            png.SaveTo(file);
        }
    }
}
