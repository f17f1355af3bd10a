using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>Makes mipmaps on the CPU: in software rendering, the first ones that OpenGL makes take a tenth of a second.</summary>
internal static class Mipmaps
{
    /// <summary>Fills the bound texture with an image and all its mipmaps.</summary>
    /// <param name="size">Bytes per pixel: one, two or four.</param>
    public static void Upload(ReadOnlySpan<byte> pixels, int width, int height, int size)
    {
        var level = 0;
        var (stored, given) = size switch
        {
            1 => (InternalFormat.R8, PixelFormat.Red),
            2 => (InternalFormat.RG8, PixelFormat.RG),
            _ => (InternalFormat.Rgba8, PixelFormat.Rgba),
        };
        Gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        while (true)
        {
            Gl.TexImage2D(TextureTarget.Texture2D, level++, stored, (uint)width, (uint)height, 0, given, PixelType.UnsignedByte, in pixels[0]);
            if (width == 1 && height == 1)
                return;
            pixels = Halve(pixels, width, height, size);
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static byte[] Halve(ReadOnlySpan<byte> pixels, int width, int height, int size)
    {
        var (halfWidth, halfHeight) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
        var result = new byte[halfWidth * halfHeight * size];
        var right = width > 1 ? size : 0;
        var below = height > 1 ? width * size : 0;
        for (var y = 0; y < halfHeight; y++)
        {
            for (var x = 0; x < halfWidth; x++)
            {
                var from = (y * 2 * width + x * 2) * size;
                var to = (y * halfWidth + x) * size;
                for (var i = 0; i < size; i++, from++)
                    result[to + i] = (byte)((pixels[from] + pixels[from + right] + pixels[from + below] + pixels[from + right + below] + 2) / 4);
            }
        }
        return result;
    }
}
