using System.Collections.Concurrent;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>A surface's picture on the graphics card, sharp at a slant and calm in the distance.</summary>
internal sealed unsafe class SurfaceTexture
{
    private static readonly ConcurrentQueue<(object Owner, uint Id)> Abandoned = new();

    private readonly object _owner;

    private SurfaceTexture(Texture texture, object owner)
    {
        _owner = owner;
        var pixels = texture.MakePixels();
        var step = !texture.IsStencil ? 4 : texture.HasRim ? 2 : 1;
        for (var i = step - 1; i < pixels.Length && !HasHoles; i += step)
            HasHoles = pixels[i] < 128;

        Id = Gl.NewTexture();
        Gl.ActiveTexture(GlName.Texture0);
        Gl.BindTexture(GlName.Texture2D, Id);
        Mipmaps.Upload(pixels, texture.Width, texture.Height, step);
        if (texture.IsStencil)
        {
            foreach (var channel in (ReadOnlySpan<uint>)[GlName.SwizzleRed, GlName.SwizzleGreen, GlName.SwizzleBlue])
                Gl.TexParameteri(GlName.Texture2D, channel, (int)(texture.HasRim ? GlName.Red : GlName.One));
            Gl.TexParameteri(GlName.Texture2D, GlName.SwizzleAlpha, (int)(texture.HasRim ? GlName.Green : GlName.Red));
        }
        Gl.TexParameteri(GlName.Texture2D, GlName.MinFilter, (int)GlName.LinearMipmapLinear);
        Gl.TexParameteri(GlName.Texture2D, GlName.MagFilter, (int)GlName.Linear);
        Gl.TexParameteri(GlName.Texture2D, GlName.WrapS, (int)(texture.Repeats ? GlName.Repeat : GlName.ClampToEdge));
        Gl.TexParameteri(GlName.Texture2D, GlName.WrapT, (int)(texture.Repeats ? GlName.Repeat : GlName.ClampToEdge));
        // Without a card, sampling at a slant takes seconds a frame; a sharper version has to do.
        if (Gl.IsSoftware)
            Gl.TexParameterf(GlName.Texture2D, GlName.LodBias, -0.7f);
        else if (Gl.HasExtension("GL_EXT_texture_filter_anisotropic"))
            Gl.TexParameterf(GlName.Texture2D, GlName.MaxAnisotropy, 4);
    }

    ~SurfaceTexture() => Abandoned.Enqueue((_owner, Id));

    public uint Id { get; }

    /// <summary>Parts of the surface are cut away.</summary>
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
                Gl.DeleteTextures(1, &left.Id);
        }
    }
}
