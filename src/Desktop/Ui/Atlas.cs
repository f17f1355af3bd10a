using System.Numerics;
using Silk.NET.OpenGL;
using SkiaSharp;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>A region of a texture: its UV coordinates, from the top left, and its size in pixels.</summary>
internal readonly record struct Region(uint Texture, Vector2 From, Vector2 To, int Width, int Height)
{
    /// <summary>The parts that aren't empty, as shares from the lower left; null to draw the whole region.</summary>
    public Vector4[]? Tiles { get; init; }
}

/// <summary>One texture that holds many small images, packed in rows.</summary>
internal sealed unsafe class Atlas : IDisposable
{
    private const int FirstSize = 2048;
    private const int MaxSize = 4096;
    private const int Gap = 1;

    private readonly List<(int Top, int Height, int Used)> _rows = [];
    private FrameBuffer _sheet = new(FirstSize, FirstSize, hasDepth: false);
    private int _bottom;

    public Atlas() => Start();

    /// <summary>Longest side, in pixels, of an image that belongs here. Larger ones get a texture of their own.</summary>
    public const int MaxPictureSize = 700;

    public bool CanGrow => Size < MaxSize;

    public uint Texture => _sheet.Texture;

    /// <summary>UV coordinates of a white spot, for plain colour.</summary>
    public Vector2 White { get; private set; }

    private int Size => _sheet.Width;

    /// <returns>False when there is no room left; then the atlas has to be cleared.</returns>
    public bool TryAdd(SKBitmap picture, out Region region)
    {
        region = default;
        if (!TryPlace(picture.Width + Gap, picture.Height + Gap, out var x, out var y))
            return false;
        Gl.BindTexture(TextureTarget.Texture2D, Texture);
        Gl.TexSubImage2D(
            TextureTarget.Texture2D, 0, x, y, (uint)picture.Width, (uint)picture.Height, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)picture.GetPixels());
        region = new Region(
            Texture,
            new Vector2(x, y) / Size,
            new Vector2(x + picture.Width, y + picture.Height) / Size,
            picture.Width,
            picture.Height);
        return true;
    }

    public void Clear(bool grows)
    {
        if (grows && CanGrow)
        {
            var size = Size * 2;
            _sheet.Dispose();
            _sheet = new FrameBuffer(size, size, hasDepth: false);
        }
        Start();
    }

    public void Dispose() => _sheet.Dispose();

    private void Start()
    {
        _rows.Clear();
        _bottom = 0;
        _sheet.Empty();

        using var white = RasterCache.NewBitmap(4, 4);
        white.Erase(SKColors.White);
        TryAdd(white, out var spot);
        White = (spot.From + spot.To) * 0.5f;
    }

    private bool TryPlace(int width, int height, out int x, out int y)
    {
        for (var i = 0; i < _rows.Count; i++)
        {
            var row = _rows[i];
            if (height > row.Height || height < row.Height * 0.7f || row.Used + width > Size)
                continue;
            (x, y) = (row.Used, row.Top);
            _rows[i] = row with { Used = row.Used + width };
            return true;
        }
        (x, y) = (0, _bottom);
        if (_bottom + height > Size)
            return false;
        _rows.Add((_bottom, height, width));
        _bottom += height;
        return true;
    }
}
