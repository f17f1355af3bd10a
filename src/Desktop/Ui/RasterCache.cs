using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;
using SkiaSharp;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;
using Color = Vostrel.Engine.Color;
using Texture = Vostrel.Engine.Texture;

namespace Vostrel.Desktop;

/// <summary>A glyph's bitmap and its offset from the pen, in pixels, y up.</summary>
internal readonly record struct GlyphBitmap(Region Region, int Left, int Bottom);

/// <summary>Rasterises letters and vector art at the size at which they are shown, and caches them.</summary>
internal sealed unsafe class RasterCache(Fonts fonts) : IDisposable
{
    /// <summary>Subpixel positions at which a letter can start, so that small text is evenly spaced.</summary>
    public const int Phases = 4;

    /// <summary>Shorter side, in pixels, from which an image is split into tiles, so that its empty parts needn't be drawn.</summary>
    private const int MinTiledSize = 256;

    /// <summary>Frames after which an unused texture is dropped. An atlas that took longer to fill up is cleared without growing.</summary>
    private const int KeptFor = 600;

    private readonly Atlas _atlas = new();
    private readonly Dictionary<ulong, GlyphBitmap> _glyphs = [];
    private readonly Dictionary<(Sprite, int, int), Region> _sprites = [];
    private readonly Dictionary<(object Source, int, int), Large> _large = [];
    private readonly List<(object, int, int)> _unused = [];
    private int _frame;
    private int _clearedIn = -1;
    private int _sceneSince;

    public uint AtlasTexture => _atlas.Texture;
    public Vector2 White => _atlas.White;

    /// <summary>Something did not fit: the atlas has to be cleared, and this frame drawn again.</summary>
    public bool IsFull { get; private set; }

    /// <summary>False when even the largest atlas is too small for this frame: the rest is not drawn.</summary>
    public bool CanClearAtlas => _clearedIn != _frame || _atlas.CanGrow;

    public static SKBitmap NewBitmap(int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(Math.Max(width, 1), Math.Max(height, 1), SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        return bitmap;
    }

    public void ClearAtlas()
    {
        // What has gathered over a long time is mostly out of use; an atlas that is soon full again is too small.
        ClearAtlas(grows: _clearedIn >= 0 && _frame - _clearedIn < KeptFor);
        _clearedIn = _frame;
    }

    /// <summary>
    /// Called after a scene change: clears the atlas, while nobody notices that letters and small images are drawn again,
    /// and drops the large images that only the old scene needed.
    /// </summary>
    public void MakeRoom()
    {
        ClearAtlas(grows: false);
        DropLarge(_sceneSince, isSceneOver: true);
        _sceneSince = _frame - 1;
    }

    private void ClearAtlas(bool grows)
    {
        _atlas.Clear(grows);
        _glyphs.Clear();
        _sprites.Clear();
        IsFull = false;
    }

    public void EndFrame()
    {
        _frame++;
        if (_frame % KeptFor == 0)
            DropLarge(_frame - KeptFor, isSceneOver: false);
    }

    /// <summary>
    /// Drops the large images that were last drawn before a given frame. Vector art stays as long as its scene, unless it is now
    /// drawn in another size: rasterising the scope or the red of a wound again would make a match stutter.
    /// </summary>
    private void DropLarge(int since, bool isSceneOver)
    {
        foreach (var (key, large) in _large)
        {
            if (large.SeenAt < since && (isSceneOver || key.Source is Texture || IsReplaced(key.Source, large)))
                _unused.Add(key);
        }
        foreach (var key in _unused)
        {
            Gl.DeleteTexture(_large[key].Region.Texture);
            _large.Remove(key);
        }
        _unused.Clear();
    }

    private bool IsReplaced(object source, in Large old)
    {
        foreach (var (key, large) in _large)
        {
            if (key.Source == source && large.SeenAt > old.SeenAt)
                return true;
        }
        return false;
    }

    /// <param name="quarters">Font size in quarters of a pixel.</param>
    /// <param name="outline">Width of the line around the letter in quarters of a pixel; 0 for the letter itself.</param>
    public GlyphBitmap Letter(in FaceGlyph glyph, int quarters, int phase, int outline)
    {
        var key = (ulong)glyph.Glyph | (ulong)glyph.Face << 16 | (ulong)phase << 20 | (ulong)quarters << 24 | (ulong)outline << 40;
        if (!_glyphs.TryGetValue(key, out var picture))
        {
            picture = DrawLetter(glyph, quarters * 0.25f, (float)phase / Phases, outline * 0.25f);
            if (!IsFull)
                _glyphs[key] = picture;
        }
        return picture;
    }

    public Region Vector(Sprite sprite, int width, int height)
    {
        // Not in the atlas, where its edges would blend with what is beside it.
        if (sprite.IsSmooth)
            return FindLarge(sprite, (int)sprite.Size.X, (int)sprite.Size.Y);
        if (Math.Max(width, height) > Atlas.MaxPictureSize)
            return FindLarge(sprite, width, height);
        if (_sprites.TryGetValue((sprite, width, height), out var region))
            return region;

        using var bitmap = Draw(sprite, width, height);
        if (_atlas.TryAdd(bitmap, out region))
            _sprites[(sprite, width, height)] = region = region with { Tiles = FindTiles(bitmap) };
        else
            IsFull = true;
        return region;
    }

    public Region Raster(Texture texture) => FindLarge(texture, 0, 0);

    public void Dispose()
    {
        _atlas.Dispose();
        foreach (var large in _large.Values)
            Gl.DeleteTexture(large.Region.Texture);
    }

    private GlyphBitmap DrawLetter(in FaceGlyph glyph, float size, float shift, float outline)
    {
        using var path = fonts.Outline(glyph, size);
        if (path == null)
            return default;

        path.Transform(SKMatrix.CreateTranslation(shift, 0));
        var bounds = path.TightBounds;
        bounds.Inflate(outline + 1, outline + 1);
        var (left, top) = ((int)MathF.Floor(bounds.Left), (int)MathF.Floor(bounds.Top));
        var (right, bottom) = ((int)MathF.Ceiling(bounds.Right), (int)MathF.Ceiling(bounds.Bottom));
        using var bitmap = NewBitmap(right - left, bottom - top);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint();
        paint.IsAntialias = true;
        paint.Color = SKColors.White;
        if (outline > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = outline * 2;
            paint.StrokeJoin = SKStrokeJoin.Round;
        }
        canvas.Translate(-left, -top);
        canvas.DrawPath(path, paint);
        canvas.Flush();
        if (_atlas.TryAdd(bitmap, out var region))
            return new GlyphBitmap(region, left, -bottom);
        IsFull = true;
        return default;
    }

    private Region FindLarge(object source, int width, int height)
    {
        var key = (source, width, height);
        ref var known = ref CollectionsMarshal.GetValueRefOrNullRef(_large, key);
        if (!System.Runtime.CompilerServices.Unsafe.IsNullRef(ref known))
        {
            known.SeenAt = _frame;
            return known.Region;
        }

        using var bitmap = source is Sprite sprite ? Draw(sprite, width, height) : Copy((Texture)source);
        var id = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, id);
        var isRaster = source is Texture;
        if (isRaster)
            Mipmaps.Upload(new ReadOnlySpan<byte>((void*)bitmap.GetPixels(), bitmap.ByteCount), bitmap.Width, bitmap.Height, 4);
        else
        {
            Gl.TexImage2D(
                TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)bitmap.Width, (uint)bitmap.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte,
                (void*)bitmap.GetPixels());
        }
        SetSampling(hasMipmaps: isRaster);
        var region = new Region(id, Vector2.Zero, Vector2.One, bitmap.Width, bitmap.Height) { Tiles = isRaster ? null : FindTiles(bitmap, source is Sprite { IsSmooth: true }) };
        _large[key] = new Large { Region = region, SeenAt = _frame };
        return region;
    }

    /// <returns>The cells of a grid that are not empty; null when the image is small or mostly filled.</returns>
    private static Vector4[]? FindTiles(SKBitmap bitmap, bool isStretched = false)
    {
        const int Side = 16;
        if (!isStretched && Math.Min(bitmap.Width, bitmap.Height) < MinTiledSize)
            return null;
        var pixels = new ReadOnlySpan<uint>((void*)bitmap.GetPixels(), bitmap.Width * bitmap.Height);
        var tiles = new List<Vector4>();
        for (var tile = 0; tile < Side * Side; tile++)
        {
            var (row, column) = Math.DivRem(tile, Side);
            // Filtering reaches a pixel further.
            var (left, right) = (Math.Max(column * bitmap.Width / Side - 1, 0), Math.Min((column + 1) * bitmap.Width / Side + 2, bitmap.Width));
            var (top, bottom) = (Math.Max(row * bitmap.Height / Side - 1, 0), Math.Min((row + 1) * bitmap.Height / Side + 2, bitmap.Height));
            for (var y = top; y < bottom; y++)
            {
                if (!pixels.Slice(y * bitmap.Width + left, right - left).ContainsAnyExcept(0u))
                    continue;
                tiles.Add(new Vector4(column, Side - 1 - row, column + 1, Side - row) / Side);
                break;
            }
        }
        return tiles.Count > Side * Side * 3 / 4 ? null : [.. tiles];
    }

    private static SKBitmap Copy(Texture texture)
    {
        var bitmap = NewBitmap(texture.Width, texture.Height);
        var from = texture.MakePixels();
        var to = new Span<byte>((void*)bitmap.GetPixels(), texture.Width * texture.Height * 4);
        if (texture.IsAlphaOnly)
        {
            for (var i = 0; i < to.Length; i++)
                to[i] = from[i / 4];
            return bitmap;
        }
        for (var i = 0; i < from.Length; i += 4)
        {
            var alpha = from[i + 3];
            to[i] = (byte)(from[i] * alpha / 255);
            to[i + 1] = (byte)(from[i + 1] * alpha / 255);
            to[i + 2] = (byte)(from[i + 2] * alpha / 255);
            to[i + 3] = alpha;
        }
        return bitmap;
    }

    private static SKBitmap Draw(Sprite sprite, int width, int height)
    {
        var bitmap = NewBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(width / sprite.Size.X, height / sprite.Size.Y);
        foreach (var layer in sprite.Layers)
        {
            using var path = SKPath.ParseSvgPathData(layer.Path);
            if (path == null)
            {
                Log.WriteError($"A picture has path data that cannot be read: {layer.Path}");
                continue;
            }
            using var paint = new SKPaint();
            paint.IsAntialias = true;
            using var blur = layer.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, layer.Blur) : null;
            paint.MaskFilter = blur;
            if (layer.Fill is { } fill)
            {
                using var shader = layer.FillEnd is { } end ? Gradient(layer, fill, end, sprite.Size) : null;
                paint.Shader = shader;
                paint.Color = shader == null ? ToSkia(fill) : SKColors.White;
                canvas.DrawPath(path, paint);
                paint.Shader = null;
            }
            if (layer.Stroke is { } stroke)
            {
                paint.Style = SKPaintStyle.Stroke;
                paint.StrokeWidth = layer.StrokeWidth;
                paint.StrokeCap = layer.HasSquareEnds ? SKStrokeCap.Butt : SKStrokeCap.Round;
                paint.StrokeJoin = layer.HasSquareEnds ? SKStrokeJoin.Miter : SKStrokeJoin.Round;
                paint.Color = ToSkia(stroke);
                canvas.DrawPath(path, paint);
            }
        }
        canvas.Flush();
        return bitmap;
    }

    private static SKShader Gradient(SpriteLayer layer, Color from, Color to, Vector2 size)
    {
        var (start, end) = layer.Gradient ?? (Vector2.Zero, new Vector2(0, size.Y));
        const int Stops = 16;
        SKColor[] colors = layer.IsSoft
            ? [.. Enumerable.Range(0, Stops + 1).Select(stop => (float)stop / Stops).Select(share => ToSkia(Color.Lerp(from, to, share * share * (3 - 2 * share))))]
            : [ToSkia(from), ToSkia(to)];
        return layer.IsRadial
            ? SKShader.CreateRadialGradient(new SKPoint(start.X, start.Y), Vector2.Distance(start, end), colors, SKShaderTileMode.Clamp)
            : SKShader.CreateLinearGradient(new SKPoint(start.X, start.Y), new SKPoint(end.X, end.Y), colors, SKShaderTileMode.Clamp);
    }

    private static SKColor ToSkia(Color color) => new(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));

    private static byte Byte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);

    private struct Large
    {
        public Region Region;
        public int SeenAt;
    }
}
