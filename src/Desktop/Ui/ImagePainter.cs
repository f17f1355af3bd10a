using System.Numerics;
using Vostrel.Engine;
using Color = Vostrel.Engine.Color;
using Image = Vostrel.Engine.Image;

namespace Vostrel.Desktop;

/// <summary>Turns images into quads.</summary>
internal sealed class ImagePainter(UiBatch batch, RasterCache cache)
{
    private const int Rounded = (int)Corners.All;
    private const int Unblended = 32;
    private const int Backwards = 64;

    public void Draw(Image image, UiRect rect, in InterfaceItem item, float unit)
    {
        var color = UiRenderer.Shade(image.Color, image.Wash, item.Alpha);
        var below = image.ColorBelow is { } other ? UiRenderer.Shade(other, image.Wash, item.Alpha) : color;
        var hasShadow = image.Shadow > 0 && image.ShadowColor.A > 0;
        if (color.A <= 0 && below.A <= 0 && (image.Border <= 0 || image.BorderColor.A <= 0) && !hasShadow)
            return;

        var placement = new Placement(item);
        var (min, max) = (rect.Min, rect.Max);
        if (image.PreservesAspect && image.Sprite is { } fitted)
            Fit(ref min, ref max, fitted.Size);
        var surface = new Surface(placement, min, max);
        var scale = placement.Scale.Y;
        if (surface.Size.X <= 0 || surface.Size.Y <= 0)
            return;

        if (hasShadow)
            DrawShadow(image, surface, scale, item);

        var quad = new Quad { Surface = surface, Clip = item.Clip, Top = color.ToBytes(), Bottom = below.ToBytes() };
        if (!TryPaint(image, ref quad, placement.Scale * (max - min), unit * (max - min)))
            return;

        var isRound = image.Fill == FillDirection.Radial && image.FillAmount < 1;
        var isShaped = image.CornerSize > 0 || image.Border > 0 || isRound || !placement.IsUpright;
        if (isShaped)
        {
            var corner = MathF.Min(image.CornerSize * scale, MathF.Min(surface.Size.X, surface.Size.Y) * 0.5f);
            var border = image.Border <= 0 ? 0 : MathF.Max(MathF.Round(image.Border * scale), 1);
            var kind = (int)image.Corners | (image.FillsBackwards ? Backwards : 0);
            quad.Shape += new Vector4(corner, border, isRound ? -image.FillAmount : 0, kind);
            quad.Half = surface.Size * 0.5f;
            quad.Border = UiRenderer.Shade(image.BorderColor, Color.Clear, item.Alpha).ToBytes();
            // Room for the antialiased edge of what does not stand on whole pixels.
            if (!placement.IsUpright)
                quad.Margin = 1;
        }
        Fill(image, quad);
    }

    /// <summary>A frame around a part of the window.</summary>
    public void DrawFrame(Vector2 min, Vector2 max, float width, float corner, Color color, in Vector4 clip)
    {
        var surface = new Surface(min, max);
        var quad = new Quad
        {
            Surface = surface,
            Clip = clip,
            Texture = cache.AtlasTexture,
            From = cache.White,
            To = cache.White,
            Shape = new Vector4(corner, width, 0, Rounded),
            Half = surface.Size * 0.5f,
            Border = color.ToBytes(),
        };
        Add(quad, Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY);
    }

    private static void Fit(ref Vector2 min, ref Vector2 max, Vector2 shape)
    {
        var room = max - min;
        var size = shape * MathF.Min(room.X / shape.X, room.Y / shape.Y);
        var middle = (min + max) * 0.5f;
        (min, max) = (middle - size * 0.5f, middle + size * 0.5f);
    }

    private void DrawShadow(Image image, in Surface surface, float scale, in InterfaceItem item)
    {
        var soft = image.Shadow * scale;
        var color = UiRenderer.Shade(image.ShadowColor, Color.Clear, item.Alpha).ToBytes();
        var quad = new Quad
        {
            Surface = surface.MovedBy(new Vector2(0, -image.ShadowDrop * scale)),
            Clip = item.Clip,
            Texture = cache.AtlasTexture,
            From = cache.White,
            To = cache.White,
            Top = color,
            Bottom = color,
            Shape = new Vector4(image.CornerSize * scale + soft * 0.5f, 0, soft, Rounded),
            Half = surface.Size * 0.5f,
            Margin = soft,
        };
        quad.Shape.X = MathF.Min(quad.Shape.X, MathF.Min(quad.Half.X, quad.Half.Y));
        Add(quad, Vector2.Zero, Vector2.UnitX, Vector2.One, Vector2.UnitY);
    }

    /// <returns>False while there is no texture to draw.</returns>
    private bool TryPaint(Image image, ref Quad quad, Vector2 exactSize, Vector2 fullSize)
    {
        if (image.Sprite is not { } sprite)
        {
            quad.Texture = cache.AtlasTexture;
            quad.From = quad.To = cache.White;
            return true;
        }
        if (sprite.RenderTarget is { } target)
        {
            // What a camera drew has its first row at the bottom.
            quad.Texture = (target.Handle as FrameBuffer)?.Texture ?? 0;
            (quad.From, quad.To) = (Vector2.UnitY, Vector2.UnitX);
            quad.Shape.W = Unblended;
            return quad.Texture != 0;
        }

        Region region;
        if (sprite.Texture is { } texture)
        {
            region = cache.Raster(texture);
        }
        else
        {
            var raster = image.Handle as RasterSize;
            if (raster == null)
                image.Handle = raster = new RasterSize();
            raster.Follow(quad.Surface.Size, exactSize, fullSize);
            region = cache.Vector(sprite, (int)MathF.Ceiling(raster.Size.X - 0.01f), (int)MathF.Ceiling(raster.Size.Y - 0.01f));
        }
        (quad.Texture, quad.From, quad.To) = (region.Texture, region.From, region.To);
        quad.Tiles = region.Tiles;
        return region.Texture != 0;
    }

    private void Fill(Image image, in Quad quad)
    {
        if (quad.Tiles != null && image.Fill == FillDirection.None && quad.Top == quad.Bottom && image.Border <= 0)
        {
            foreach (var tile in quad.Tiles)
                Add(quad, new Vector2(tile.X, tile.Y), new Vector2(tile.Z, tile.Y), new Vector2(tile.Z, tile.W), new Vector2(tile.X, tile.W));
            return;
        }
        var amount = image.FillAmount;
        if (image.Fill != FillDirection.None && amount <= 0)
            return;

        var (low, high) = image.FillsBackwards ? (1 - amount, 1f) : (0f, amount);
        var (min, max) = image.Fill switch
        {
            FillDirection.Horizontal => (new Vector2(low, 0), new Vector2(high, 1)),
            FillDirection.Vertical => (new Vector2(0, low), new Vector2(1, high)),
            _ => (Vector2.Zero, Vector2.One),
        };
        Add(quad, min, new Vector2(max.X, min.Y), max, new Vector2(min.X, max.Y));
    }

    private void Add(in Quad quad, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var corners = batch.Quad(quad.Texture, quad.Clip);
        Set(ref corners[0], quad, a);
        Set(ref corners[1], quad, b);
        Set(ref corners[2], quad, c);
        Set(ref corners[3], quad, d);
    }

    /// <param name="at">Share of the surface from its lower left corner.</param>
    private static void Set(ref UiVertex vertex, in Quad quad, Vector2 at)
    {
        var margin = quad.Margin == 0 ? Vector2.Zero : new Vector2(Side(at.X), Side(at.Y)) * quad.Margin / quad.Surface.Size;
        var wide = at + margin;
        vertex.Position = quad.Surface.At(wide);
        vertex.Uv = quad.From + (quad.To - quad.From) * new Vector2(at.X, 1 - at.Y);
        vertex.Local = (wide - new Vector2(0.5f)) * quad.Surface.Size;
        vertex.Half = quad.Half;
        vertex.Shape = quad.Shape;
        vertex.Color = at.Y > 0.5f ? quad.Top : quad.Bottom;
        vertex.BorderColor = quad.Border;

        static float Side(float share) => share <= 0 ? -1 : share >= 1 ? 1 : 0;
    }

    /// <summary>A rectangle in the window. An image's lies on whole pixels, unless it is rotated or mirrored.</summary>
    private readonly struct Surface
    {
        private readonly Vector2 _corner;
        private readonly Vector2 _right;
        private readonly Vector2 _up;

        public Surface(in Placement placement, Vector2 min, Vector2 max)
        {
            _corner = placement.ToWindow(min);
            _right = placement.DirectionToWindow(new Vector2(max.X - min.X, 0));
            _up = placement.DirectionToWindow(new Vector2(0, max.Y - min.Y));
            if (placement.IsUpright)
            {
                var far = _corner + _right + _up;
                var (left, bottom) = (MathF.Round(_corner.X), MathF.Round(_corner.Y));
                // A line stays visible however small the window is.
                var width = _right.X <= 0 ? 0 : MathF.Max(MathF.Round(far.X) - left, 1);
                var height = _up.Y <= 0 ? 0 : MathF.Max(MathF.Round(far.Y) - bottom, 1);
                (_corner, _right, _up) = (new Vector2(left, bottom), new Vector2(width, 0), new Vector2(0, height));
            }
            Size = new Vector2(_right.Length(), _up.Length());
        }

        public Surface(Vector2 min, Vector2 max)
        {
            _corner = min;
            Size = max - min;
            (_right, _up) = (new Vector2(Size.X, 0), new Vector2(0, Size.Y));
        }

        private Surface(Vector2 corner, Vector2 right, Vector2 up, Vector2 size) => (_corner, _right, _up, Size) = (corner, right, up, size);

        public Vector2 Size { get; }

        public Vector2 At(Vector2 share) => _corner + _right * share.X + _up * share.Y;

        public Surface MovedBy(Vector2 way) => new(_corner + way, _right, _up, Size);
    }

    private struct Quad
    {
        public Surface Surface;
        public Vector4 Clip;
        public uint Texture;
        public Vector2 From;
        public Vector2 To;
        public Vector2 Half;
        public Vector4 Shape;
        public float Margin;

        /// <summary>The parts of a large image that aren't empty; null to draw all of it.</summary>
        public Vector4[]? Tiles;
        public uint Top;
        public uint Bottom;
        public uint Border;
    }
}
