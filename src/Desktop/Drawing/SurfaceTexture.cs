using System.Collections.Concurrent;
using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;
using Texture = Vostrel.Engine.Texture;

namespace Vostrel.Desktop;

/// <summary>A surface's texture on the GPU, with mipmaps and, where possible, anisotropic filtering.</summary>
internal sealed class SurfaceTexture
{
    private static readonly ConcurrentQueue<(object Owner, uint Id)> Abandoned = new();

    private readonly object _owner;

    private SurfaceTexture(Texture texture, object owner)
    {
        _owner = owner;
        var pixels = texture.MakePixels();
        var step = pixels.Length / (texture.Width * texture.Height);
        var hasAlpha = texture.IsAlphaOnly || step == 4;
        for (var i = step - 1; i < pixels.Length && !HasHoles && hasAlpha; i += step)
            HasHoles = pixels[i] < 128;

        Id = Gl.GenTexture();
        Gl.ActiveTexture(TextureUnit.Texture0);
        Gl.BindTexture(TextureTarget.Texture2D, Id);
        Mipmaps.Upload(pixels, texture.Width, texture.Height, step);
        if (texture.IsAlphaOnly || step == 1)
        {
            var (color, alpha) = !texture.IsAlphaOnly ? (GLEnum.Red, GLEnum.One) : texture.HasLuminance ? (GLEnum.Red, GLEnum.Green) : (GLEnum.One, GLEnum.Red);
            ReadOnlySpan<int> channels = [(int)color, (int)color, (int)color, (int)alpha];
            Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureSwizzleRgba, in channels[0]);
        }
        SetSampling(hasMipmaps: true, texture.Repeats);
        // In software, anisotropic filtering takes seconds a frame; a sharper mipmap has to do.
        if (GraphicsCard.IsSoftware)
            Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, -0.7f);
        else if (Gl.IsExtensionPresent("GL_EXT_texture_filter_anisotropic"))
            Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxAnisotropy, 4);
    }

    ~SurfaceTexture() => Abandoned.Enqueue((_owner, Id));

    public uint Id { get; }

    /// <summary>Some pixels are more than half transparent. An opaque surface is cut away there.</summary>
    public bool HasHoles { get; }

    public static SurfaceTexture Of(Texture texture, object owner)
    {
        if (texture.Handle is SurfaceTexture made && made._owner == owner)
            return made;
        made = new SurfaceTexture(texture, owner);
        texture.Handle = made;
        return made;
    }

    public static void FreeAbandoned(object owner)
    {
        while (Abandoned.TryDequeue(out var left))
        {
            if (left.Owner == owner)
                Gl.DeleteTexture(left.Id);
        }
    }
}
