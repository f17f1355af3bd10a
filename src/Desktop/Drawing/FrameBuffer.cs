namespace Vostrel.Desktop;

/// <summary>A picture in the card's memory that can be drawn into and read from.</summary>
internal sealed unsafe class FrameBuffer : IDisposable
{
    private readonly uint _id;
    private readonly uint _texture;
    private readonly uint _depth;

    /// <param name="samples">More than 1 smooths the edges; such a picture can only be copied.</param>
    public FrameBuffer(int width, int height, bool hasDepth, int samples = 1)
    {
        Width = width;
        Height = height;
        _id = Gl.NewFramebuffer();
        Gl.BindFramebuffer(GlName.FramebufferAll, _id);
        if (samples > 1)
        {
            _texture = NewRenderbuffer(GlName.Rgba8, samples);
            Gl.FramebufferRenderbuffer(GlName.FramebufferAll, GlName.ColorAttachment, GlName.Renderbuffer, _texture);
            IsSmoothed = true;
        }
        else
        {
            _texture = Gl.NewTexture();
            Gl.BindTexture(GlName.Texture2D, _texture);
            Gl.TexImage2D(GlName.Texture2D, 0, (int)GlName.Rgba8, width, height, 0, GlName.Rgba, GlName.UnsignedByte, null);
            Gl.TexParameteri(GlName.Texture2D, GlName.MinFilter, (int)GlName.Linear);
            Gl.TexParameteri(GlName.Texture2D, GlName.MagFilter, (int)GlName.Linear);
            Gl.TexParameteri(GlName.Texture2D, GlName.WrapS, (int)GlName.ClampToEdge);
            Gl.TexParameteri(GlName.Texture2D, GlName.WrapT, (int)GlName.ClampToEdge);
            Gl.FramebufferTexture2D(GlName.FramebufferAll, GlName.ColorAttachment, GlName.Texture2D, _texture, 0);
        }
        if (hasDepth)
        {
            _depth = NewRenderbuffer(GlName.DepthComponent32F, samples);
            Gl.FramebufferRenderbuffer(GlName.FramebufferAll, GlName.DepthAttachment, GlName.Renderbuffer, _depth);
        }
        if (Gl.CheckFramebufferStatus(GlName.FramebufferAll) != GlName.FramebufferComplete)
            throw new NotSupportedException($"The graphics card cannot draw into a picture of {width} by {height}.");
    }

    public int Width { get; }
    public int Height { get; }
    public uint Texture => _texture;

    /// <summary>Has several samples a point, and has to be copied before it can be read.</summary>
    public bool IsSmoothed { get; }

    public void Bind()
    {
        Gl.BindFramebuffer(GlName.FramebufferAll, _id);
        Gl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Makes all of it transparent, and leaves the window bound.</summary>
    public void Empty()
    {
        Gl.BindFramebuffer(GlName.FramebufferAll, _id);
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(GlName.ColorBit);
        Gl.BindFramebuffer(GlName.FramebufferAll, 0);
    }

    /// <param name="target">Null for the window, which is then left bound.</param>
    public void CopyTo(FrameBuffer? target, int width, int height)
    {
        Gl.BindFramebuffer(GlName.ReadFramebuffer, _id);
        Gl.BindFramebuffer(GlName.DrawFramebuffer, target?._id ?? 0);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, width, height, GlName.ColorBit, Width == width && Height == height ? GlName.Nearest : GlName.Linear);
        Gl.BindFramebuffer(GlName.FramebufferAll, target?._id ?? 0);
    }

    public void Dispose()
    {
        var (id, texture, depth) = (_id, _texture, _depth);
        Gl.DeleteFramebuffers(1, &id);
        if (IsSmoothed)
            Gl.DeleteRenderbuffers(1, &texture);
        else
            Gl.DeleteTextures(1, &texture);
        if (depth != 0)
            Gl.DeleteRenderbuffers(1, &depth);
    }

    private uint NewRenderbuffer(uint format, int samples)
    {
        uint id;
        Gl.GenRenderbuffers(1, &id);
        Gl.BindRenderbuffer(GlName.Renderbuffer, id);
        Gl.RenderbufferStorageMultisample(GlName.Renderbuffer, samples > 1 ? samples : 0, format, Width, Height);
        return id;
    }
}
