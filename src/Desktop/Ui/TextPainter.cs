using System.Numerics;
using Vostrel.Engine;
using Color = Vostrel.Engine.Color;

namespace Vostrel.Desktop;

/// <summary>Turns texts into quads, letter by letter.</summary>
internal sealed class TextPainter(UiBatch batch, RasterCache cache, Fonts fonts)
{
    private const int MaxFontSize = 500;

    public void Draw(Text text, UiRect rect, in InterfaceItem item, float unit)
    {
        var color = UiRenderer.Shade(text.Color, text.Wash, item.Alpha);
        if (color.A <= 0 || text.Value.Length == 0)
            return;

        var placement = new Placement(item);
        var scale = placement.Scale.Y / item.Zoom;
        var raster = text.Handle as RasterSize;
        if (raster == null)
            text.Handle = raster = new RasterSize();
        raster.Follow(new Vector2(scale), new Vector2(scale), new Vector2(unit));

        var pass = new Pass
        {
            Layout = text.Layout,
            Face = text.Face,
            Corner = rect.Min,
            Placement = placement,
            Clip = item.Clip,
            DrawnScale = raster.Size.Y,
            IsExact = placement.IsUpright && item.Zoom == 1 && raster.Size.Y == scale,
        };
        if (text.Shadow != Vector2.Zero)
            Draw(pass, text.Shadow, UiRenderer.Shade(text.ShadowColor, Color.Clear, item.Alpha), text.Outline);
        if (text.Outline > 0)
            Draw(pass, Vector2.Zero, UiRenderer.Shade(text.OutlineColor, Color.Clear, item.Alpha), text.Outline);
        Draw(pass, Vector2.Zero, color, 0);
    }

    private void Draw(in Pass pass, Vector2 shift, Color color, float outline)
    {
        var packed = color.ToBytes();
        var quarters = Math.Clamp((int)MathF.Round(pass.Layout.FontSize * pass.DrawnScale * 4), 4, MaxFontSize * 4);
        var line = outline > 0 ? Math.Max((int)MathF.Round(outline * pass.DrawnScale * 4), 2) : 0;
        // Interface units for each pixel of the glyph bitmaps.
        var stretch = pass.Layout.FontSize / (quarters * 0.25f);
        foreach (ref readonly var letter in pass.Layout.Letters)
        {
            if (letter.Letter.Value <= ' ')
                continue;
            var glyph = fonts.Find(pass.Face, letter.Letter);
            var start = pass.Corner + letter.Position + shift;
            if (pass.IsExact)
            {
                var pen = pass.Placement.ToWindow(start);
                var steps = (int)MathF.Floor(pen.X * RasterCache.Phases + 0.5f);
                var whole = steps >> 2;
                var picture = cache.Letter(glyph, quarters, steps & 3, line);
                if (picture.Region.Width == 0)
                    continue;
                var corner = new Vector2(whole + picture.Left, MathF.Round(pen.Y) + picture.Bottom);
                Add(pass, picture.Region, packed, corner, new Vector2(picture.Region.Width, 0), new Vector2(0, picture.Region.Height));
            }
            else
            {
                var picture = cache.Letter(glyph, quarters, 0, line);
                if (picture.Region.Width == 0)
                    continue;
                var corner = pass.Placement.ToWindow(start + new Vector2(picture.Left, picture.Bottom) * stretch);
                var right = pass.Placement.DirectionToWindow(new Vector2(picture.Region.Width * stretch, 0));
                var up = pass.Placement.DirectionToWindow(new Vector2(0, picture.Region.Height * stretch));
                Add(pass, picture.Region, packed, corner, right, up);
            }
        }
    }

    private void Add(in Pass pass, in Region region, uint color, Vector2 corner, Vector2 right, Vector2 up)
    {
        var quad = batch.Quad(region.Texture, pass.Clip);
        Set(ref quad[0], corner, new Vector2(region.From.X, region.To.Y), color);
        Set(ref quad[1], corner + right, region.To, color);
        Set(ref quad[2], corner + right + up, new Vector2(region.To.X, region.From.Y), color);
        Set(ref quad[3], corner + up, region.From, color);
    }

    private static void Set(ref UiVertex vertex, Vector2 position, Vector2 uv, uint color)
    {
        vertex.Position = position;
        vertex.Uv = uv;
        vertex.Half = default;
        vertex.Shape = default;
        vertex.Color = color;
    }

    private struct Pass
    {
        public TextLayout Layout;
        public FontFace Face;
        public Vector2 Corner;
        public Placement Placement;
        public Vector4 Clip;
        public float DrawnScale;

        /// <summary>The glyph bitmaps match the window pixel for pixel.</summary>
        public bool IsExact;
    }
}
