using Raylib_cs;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>
/// Where a camera draws a picture for the interface. The picture's handle is this object; its
/// <see cref="Texture"/> has the bottom row first.
/// </summary>
internal sealed class PictureTarget : IDisposable
{
    private const int Samples = 4;

    private readonly FrameBuffer _smoothed;
    private readonly FrameBuffer _blended;
    private readonly FrameBuffer _result;

    public PictureTarget(CameraPicture picture)
    {
        _smoothed = new FrameBuffer(picture.Width, picture.Height, hasDepth: true, Samples);
        _blended = new FrameBuffer(picture.Width, picture.Height, hasDepth: false);
        _result = new FrameBuffer(picture.Width, picture.Height, hasDepth: false);
        Texture = new Texture2D
        {
            Id = _result.Texture,
            Width = picture.Width,
            Height = picture.Height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
    }

    public Texture2D Texture { get; }

    public FrameBuffer Canvas => _smoothed;

    public void Complete(Finish finish)
    {
        _smoothed.CopyTo(_blended, _blended.Width, _blended.Height);
        finish.PartAlpha(_blended, _result);
    }

    public void Dispose()
    {
        _smoothed.Dispose();
        _blended.Dispose();
        _result.Dispose();
    }
}
