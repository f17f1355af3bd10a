using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>The buffers behind a <see cref="RenderTarget"/>: a camera draws into them, antialiased against a transparent background.</summary>
internal sealed class RenderTargetBuffers(RenderTarget target) : IDisposable
{
    private const int Samples = 4;

    private readonly FrameBuffer _blended = new(target.Width, target.Height, hasDepth: false);

    public FrameBuffer Canvas { get; } = new(target.Width, target.Height, hasDepth: true, Samples);

    /// <summary>The finished image, bottom row first; the handle of the <see cref="RenderTarget"/>.</summary>
    public FrameBuffer Result { get; } = new(target.Width, target.Height, hasDepth: false);

    public void Resolve(PostProcessing postProcessing)
    {
        Canvas.CopyTo(_blended);
        postProcessing.Unpremultiply(_blended, Result);
    }

    public void Dispose()
    {
        Canvas.Dispose();
        _blended.Dispose();
        Result.Dispose();
    }
}
