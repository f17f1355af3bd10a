using Silk.NET.OpenGL;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>A render target in GPU memory.</summary>
internal sealed class FrameBuffer : IDisposable
{
    private readonly uint _id;
    private readonly uint _texture;
    private readonly uint _depth;

    /// <param name="samples">More than 1 for multisampling (MSAA); such a target can only be copied.</param>
    public unsafe FrameBuffer(int width, int height, bool hasDepth, int samples = 1)
    {
        Width = width;
        Height = height;
        _id = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _id);
        if (samples > 1)
        {
            _texture = NewRenderbuffer(InternalFormat.Rgba8, samples);
            Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, _texture);
            IsMultisampled = true;
        }
        else
        {
            _texture = Gl.GenTexture();
            Gl.BindTexture(TextureTarget.Texture2D, _texture);
            Gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
            SetSampling();
            Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, _texture, 0);
        }
        if (hasDepth)
        {
            _depth = NewRenderbuffer(InternalFormat.DepthComponent32f, samples);
            Gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, RenderbufferTarget.Renderbuffer, _depth);
        }
        if (Gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) == GLEnum.FramebufferComplete)
            return;
        Dispose();
        throw new NotSupportedException($"The graphics card cannot draw into a render target of {width} by {height}.");
    }

    public int Width { get; }
    public int Height { get; }
    public uint Texture => _texture;

    /// <summary>Multisampled: it has to be resolved into another target before it can be read.</summary>
    public bool IsMultisampled { get; }

    public void Bind()
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _id);
        Gl.Viewport(0, 0, (uint)Width, (uint)Height);
    }

    /// <summary>Clears it to transparent, and leaves the window bound.</summary>
    public void Empty()
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _id);
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    /// <param name="target">Of the same size. It is left bound.</param>
    public void CopyTo(FrameBuffer target)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _id);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, target._id);
        Gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target._id);
    }

    public void Dispose()
    {
        Gl.DeleteFramebuffer(_id);
        if (IsMultisampled)
            Gl.DeleteRenderbuffer(_texture);
        else
            Gl.DeleteTexture(_texture);
        Gl.DeleteRenderbuffer(_depth);
    }

    private uint NewRenderbuffer(InternalFormat format, int samples)
    {
        var id = Gl.GenRenderbuffer();
        Gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, id);
        Gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples > 1 ? (uint)samples : 0, format, (uint)Width, (uint)Height);
        return id;
    }
}
