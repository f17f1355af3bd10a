using System.Globalization;
using System.Numerics;
using System.Text;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A landscape of flat shapes, drawn from back to front. The light comes from the left.</summary>
internal sealed class Scenery
{
    public const float Width = 1600, Height = 900;

    private readonly Color _haze;
    private readonly Vector2 _vanishing;

    public Scenery(string zenith, string haze, int horizon)
    {
        (_haze, _vanishing) = (Color.FromHex(haze), new(Width / 2, horizon));
        Layers.Add(new($"M0 0 H{Width} V{Height} H0 Z") { Fill = _haze });
        Layers.Add(new($"M0 0 H{Width} V{horizon} H0 Z") { Fill = Color.FromHex(zenith), FillEnd = _haze, Gradient = (default, new(0, horizon)) });
    }

    public List<SpriteLayer> Layers { get; } = [];

    /// <summary>How far away the next shapes are: from 0, close by, to 1, lost in the haze.</summary>
    public float Distance { get; set; }

    public void Shape(string color, params ReadOnlySpan<Vector2> corners) => Add(Path(corners) + "Z", color, 1);

    /// <param name="light">1 leaves the colour as it is; below, the shape lies in the shade.</param>
    public void Shade(string color, float light, params ReadOnlySpan<Vector2> corners) => Add(Path(corners) + "Z", color, light);

    public void Line(string color, float width, params ReadOnlySpan<Vector2> corners) =>
        Layers.Add(new(Path(corners)) { Stroke = Tone(color, 1, Distance), StrokeWidth = width });

    /// <summary>A tapering girder: two rails with struts between them.</summary>
    public void Lattice(string color, Vector2 from, Vector2 to, float width)
    {
        var along = Vector2.Normalize(to - from);
        var side = new Vector2(along.Y, -along.X) * width / 2;
        var corners = new List<Vector2> { from + side, to + side * 0.5f, to - side * 0.5f, from - side };
        var struts = (int)(Vector2.Distance(from, to) / width);
        for (var i = 1; i <= struts; i++)
            corners.Add(Vector2.Lerp(from, to, (float)i / struts) + side * (i % 2 == 0 ? -1 : 1) * (1 - 0.5f * i / struts));
        Line(color, 7, [.. corners]);
    }

    /// <summary>Land from an uneven edge down to the lower end of the picture.</summary>
    public void Land(string color, float top, float roughness = 0)
    {
        var random = new RandomSource((int)top);
        var edge = new List<Vector2> { new(0, Height), new(0, top) };
        while (edge[^1].X < Width)
            edge.Add(new(edge[^1].X + random.Range(50, 160), top + random.Range(-roughness, roughness)));
        Shape(color, [.. edge, new(edge[^1].X, Height)]);
    }

    /// <summary>A block in perspective.</summary>
    /// <param name="width">Below 0 to the left.</param>
    /// <param name="depth">Share of the way to the horizon that it covers.</param>
    public void Box(string color, float left, float foot, float width, float height, float depth = 0)
    {
        (left, var right, var top) = (MathF.Min(left, left + width), MathF.Max(left, left + width), foot - height);
        var (near, side, light) = left + right < Width ? (left, right, 0.7f) : (right, left, 0.86f);
        var isSeenFromAbove = top > _vanishing.Y;
        if (depth > 0)
            Shade(color, light, new(near, foot), new(near, top), isSeenFromAbove ? Far(near, top) : new(side, top), Far(side, top), Far(side, foot), new(side, foot));
        if (depth > 0 && isSeenFromAbove)
            Shade(color, 1.15f, new(near, top), Far(near, top), Far(side, top), new(side, top));
        Shape(color, new(left, foot), new(left, top), new(right, top), new(right, foot));

        Vector2 Far(float x, float y) => Vector2.Lerp(new(x, y), _vanishing, depth);
    }

    /// <summary>An upright block whose right third lies in the shade.</summary>
    public void Pillar(string color, float left, float foot, float width, float height)
    {
        Shade(color, 0.7f, new(left + width / 2, foot), new(left + width / 2, foot - height), new(left + width, foot - height), new(left + width, foot));
        Box(color, left, foot, width * 0.66f, height);
    }

    /// <summary>Openings in a wall, in a grid with equal spaces.</summary>
    public void Windows(string color, float left, float top, float width, float height, int columns, int rows)
    {
        var path = new StringBuilder();
        left = MathF.Min(left, left + width);
        var cell = new Vector2(MathF.Abs(width) / columns, height / rows);
        var space = MathF.Min(cell.X, cell.Y) * 0.24f;
        for (var i = 0; i < columns * rows; i++)
        {
            var (row, column) = Math.DivRem(i, columns);
            path.Append(CultureInfo.InvariantCulture, $"M{left + column * cell.X + space:0.#} {top + row * cell.Y + space:0.#} h{cell.X - 2 * space:0.#} v{cell.Y - 2 * space:0.#} h{2 * space - cell.X:0.#} Z ");
        }
        Add(path.ToString(), color, 1);
    }

    public void Disc(string color, Vector2 middle, float halfWidth, float halfHeight, float tilt = 0)
    {
        var end = Vector2.Transform(new(halfWidth, 0), Matrix3x2.CreateRotation(float.DegreesToRadians(tilt)));
        var (from, to) = (middle - end, middle + end);
        Add(string.Create(CultureInfo.InvariantCulture, $"M{from.X} {from.Y} A{halfWidth} {halfHeight} {tilt} 1 1 {to.X} {to.Y} A{halfWidth} {halfHeight} {tilt} 1 1 {from.X} {from.Y} Z"), color, 1);
    }

    /// <summary>A pillar of smoke that leans with the wind and thins out above.</summary>
    public void Smoke(float x, float foot, float height)
    {
        const int Puffs = 9;
        var path = new StringBuilder();
        for (var puff = 0; puff < Puffs; puff++)
        {
            var rise = MathF.Pow((float)puff / Puffs, 1.4f);
            path.Append(Circle(x + 0.36f * height * rise * rise, foot - height * rise, 14 + 0.17f * height * rise));
        }
        var color = Tone("3F363E", 1, Distance);
        Layers.Add(new(path.ToString()) { Fill = color.WithAlpha(0.85f), FillEnd = color.WithAlpha(0), Gradient = (new(0, foot - 0.3f * height), new(0, foot - height)) });
    }

    /// <summary>Light without an edge.</summary>
    public void Glow(string color, float x, float y, float radius) =>
        Layers.Add(new(Circle(x, y, radius))
        {
            Fill = Tone(color, 1, Distance),
            FillEnd = Tone(color, 1, Distance).WithAlpha(0),
            Gradient = (new(x, y), new(x + radius, y)),
            IsRadial = true,
            IsSoft = true,
        });

    /// <summary>Mist lies around the foot of whatever is far away.</summary>
    private void Add(string path, string color, float light) => Layers.Add(new(path)
    {
        Fill = Tone(color, light, Distance),
        FillEnd = Distance > 0.4f ? Tone(color, light, (1 + 2 * Distance) / 3) : null,
        Gradient = (_vanishing - new Vector2(0, 130), _vanishing + new Vector2(0, 80)),
    });

    /// <summary>Shade is a little blue.</summary>
    private Color Tone(string color, float light, float distance) => Color.Lerp(Color.FromHex(color) * new Color(light, light, 0.3f + 0.7f * light), _haze, distance);

    private static string Circle(float x, float y, float radius) =>
        string.Create(CultureInfo.InvariantCulture, $"M{x - radius} {y} a{radius} {radius} 0 1 1 {2 * radius} 0 a{radius} {radius} 0 1 1 {-2 * radius} 0 Z ");

    private static string Path(ReadOnlySpan<Vector2> corners)
    {
        var path = new StringBuilder();
        foreach (var corner in corners)
            path.Append(CultureInfo.InvariantCulture, $"{(path.Length == 0 ? 'M' : 'L')}{corner.X:0.#} {corner.Y:0.#} ");
        return path.ToString();
    }
}
