using System.Globalization;
using System.Numerics;
using System.Text;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The shades of a metal or a thread, from its darkest to its brightest.</summary>
internal sealed record Tone(string Dark, string Body, string Bright)
{
    public static readonly Tone Iron = new("2b3036", "78828c", "c3ccd4");
    public static readonly Tone Bronze = new("4f2410", "b56a35", "ffc28a");
    public static readonly Tone Silver = new("3f4a57", "a9b6c3", "ffffff");
    public static readonly Tone Gold = new("6e3f06", "e0a02c", "fff0a6");
    public static readonly Tone Platinum = new("2f5a68", "a4d5da", "ffffff");
    public static readonly Tone Titanium = new("191b45", "5c68c4", "d6dcff");

    private readonly Color _dark = Color.FromHex(Dark), _body = Color.FromHex(Body), _bright = Color.FromHex(Bright);

    /// <param name="light">From -1, turned away, to 1.</param>
    public Color At(float light) => light < 0 ? Color.Lerp(_body, _dark, -light) : Color.Lerp(_body, _bright, light);
}

/// <summary>Draws an emblem from raised shapes on top of each other, in metal or as embroidery.</summary>
internal abstract class Emblem
{
    protected static readonly Vector2 Sun = Vector2.Normalize(new Vector2(-0.45f, -0.9f));

    public List<SpriteLayer> Layers { get; } = [];

    /// <summary>Position and scale of the parts that are added next.</summary>
    public Matrix3x2 Placement { get; set; } = Matrix3x2.Identity;

    /// <summary>The background on which the signs lie, framed in a tone.</summary>
    public void Field(Vector2[] outline, float frame, Tone tone, Color ground) =>
        DrawField([.. outline.Select(point => Vector2.Transform(point, Placement))], frame * Placement.M22, tone, ground);

    /// <summary>Shapes that belong together, the lowest first.</summary>
    public void Add(Tone tone, params IEnumerable<RaisedShape> parts) => DrawShapes(tone, [.. parts.Select(part => part.Placed(Placement))]);

    protected abstract void DrawField(Vector2[] outline, float frame, Tone tone, Color ground);

    protected abstract void DrawShapes(Tone tone, RaisedShape[] parts);

    protected static string Path(params IEnumerable<Vector2[]> outlines)
    {
        var path = new StringBuilder();
        foreach (var outline in outlines)
        {
            for (var i = 0; i < outline.Length; i++)
                path.Append(CultureInfo.InvariantCulture, $"{(i == 0 ? 'M' : 'L')}{outline[i].X:0.##} {outline[i].Y:0.##} ");
            path.Append('Z');
        }
        return path.ToString();
    }

    /// <summary>Shades each side by the light that falls on it.</summary>
    /// <param name="contrast">Below 1 for soft edges.</param>
    protected void AddSlopes(RaisedShape part, Tone tone, float contrast)
    {
        const int Shades = 7;
        var (outline, core) = (part.Outline, part.Core);
        var slopes = new SortedDictionary<int, List<Vector2[]>>();
        for (var i = 0; i < outline.Length; i++)
        {
            var next = (i + 1) % outline.Length;
            // At a corner, several points of the outline can meet in a single one of the core, or the other way round.
            var side = outline[next] - outline[i] + core[next] - core[i];
            if (side.LengthSquared() < 0.0001f)
                continue;
            var light = Vector2.Dot(Vector2.Normalize(new Vector2(side.Y, -side.X)), Sun);
            var shade = (int)MathF.Round(light * Shades);
            if (!slopes.TryGetValue(shade, out var alike))
                slopes[shade] = alike = [];
            alike.Add([outline[i], outline[next], core[next], core[i]]);
        }
        foreach (var (shade, alike) in slopes)
        {
            var color = tone.At((float)shade / Shades * contrast);
            // The stroke closes the hairline gap between two slopes.
            Layers.Add(new SpriteLayer(Path(alike)) { Fill = color, Stroke = color, StrokeWidth = 0.3f });
        }
    }
}

/// <summary>An emblem struck in metal, with enamel in the field.</summary>
internal sealed class StruckEmblem : Emblem
{
    private static readonly Color Edge = Color.FromHex("0b0e13");

    protected override void DrawField(Vector2[] outline, float frame, Tone tone, Color ground)
    {
        var part = RaisedShape.Plate(frame * 0.5f, outline);
        var field = RaisedShape.Inset(outline, frame);
        AddShadow([part]);
        AddSlopes(part, tone, 0.9f);
        // The frame falls off again towards the field.
        AddSlopes(new RaisedShape(field, part.Core), tone, -0.9f);

        var (top, bottom) = (field.Min(point => point.Y), field.Max(point => point.Y));
        var (left, right) = (field.Min(point => point.X), field.Max(point => point.X));
        var middle = (left + right) / 2;
        // A long strip catches the light along its upper half, anything else on its left.
        Func<Vector2, Vector2> lit = right - left > 2 * (bottom - top)
            ? point => point with { Y = MathF.Min(point.Y, (top + bottom) / 2) }
            : point => point with { X = MathF.Min(point.X, middle) };
        Layers.Add(new SpriteLayer(Path(field))
        {
            Fill = Color.Lerp(ground, Color.White, 0.16f),
            FillEnd = ground * 0.55f,
            Gradient = (new(middle, top), new(middle, bottom)),
        });
        Layers.Add(new SpriteLayer(Path([.. field.Select(lit)])) { Fill = Color.White.WithAlpha(0.07f) });
        Layers.Add(new SpriteLayer(Path(field)) { Stroke = Edge.WithAlpha(0.75f), StrokeWidth = 2 });
    }

    protected override void DrawShapes(Tone tone, RaisedShape[] parts)
    {
        AddShadow(parts);
        foreach (var part in parts)
        {
            Layers.Add(new SpriteLayer(Path(part.Outline)) { Fill = tone.At(0.2f), Stroke = Edge, StrokeWidth = 2.2f });
            AddSlopes(part, tone, 0.95f);
        }
    }

    private void AddShadow(RaisedShape[] parts)
    {
        var path = Path(parts.Select(part => part.Outline));
        Layers.Add(new SpriteLayer(Path(parts.Select(part => part.Moved(new(0, 3)).Outline))) { Fill = Color.Black.WithAlpha(0.5f), Blur = 2.5f });
        Layers.Add(new SpriteLayer(path) { Stroke = Edge, StrokeWidth = 4.5f });
    }
}

/// <summary>An emblem embroidered on felt.</summary>
internal sealed class SewnEmblem : Emblem
{
    private static readonly Color Felt = Color.FromHex("14181c");

    protected override void DrawField(Vector2[] outline, float frame, Tone tone, Color ground)
    {
        var inner = RaisedShape.Inset(outline, frame);
        Layers.Add(new SpriteLayer(Path(outline)) { Fill = Felt, Stroke = Felt, StrokeWidth = 5 });
        Layers.Add(new SpriteLayer(Path(inner)) { Fill = Color.Lerp(ground, Color.White, 0.1f), FillEnd = ground * 0.75f });
        Layers.Add(new SpriteLayer(Stitches(inner, 58, 3.4f)) { Stroke = Color.Black.WithAlpha(0.28f), StrokeWidth = 1.3f });
        Layers.Add(new SpriteLayer(Path(inner)) { Stroke = Color.Black.WithAlpha(0.5f), StrokeWidth = 5, Blur = 1.5f });

        // An overlocked edge: a thick round of thread, each turn slightly askew.
        var crest = RaisedShape.Inset(outline, frame / 2);
        AddSlopes(new RaisedShape(outline, crest), tone, 0.55f);
        AddSlopes(new RaisedShape(inner, crest), tone, -0.55f);
        var turns = new StringBuilder();
        for (var i = 0; i < outline.Length; i++)
        {
            var (from, to) = (outline[i], outline[(i + 1) % outline.Length]);
            var (innerFrom, innerTo) = (inner[i], inner[(i + 1) % outline.Length]);
            var count = Math.Max((int)MathF.Round(Vector2.Distance(from, to) / 3.6f), 1);
            for (var k = 0; k < count; k++)
            {
                var start = Vector2.Lerp(from, to, (float)k / count);
                var end = Vector2.Lerp(innerFrom, innerTo, (k + 0.7f) / count);
                turns.Append(CultureInfo.InvariantCulture, $"M{start.X:0.##} {start.Y:0.##} L{end.X:0.##} {end.Y:0.##} ");
            }
        }
        Layers.Add(new SpriteLayer(turns.ToString()) { Stroke = tone.At(-1).WithAlpha(0.6f), StrokeWidth = 1.1f });
    }

    protected override void DrawShapes(Tone tone, RaisedShape[] parts)
    {
        Layers.Add(new SpriteLayer(Path(parts.Select(part => part.Outline))) { Fill = Felt, Stroke = Felt, StrokeWidth = 7 });
        foreach (var part in parts)
        {
            Layers.Add(new SpriteLayer(Path(part.Outline)) { Fill = tone.At(0), Stroke = Felt, StrokeWidth = 2.4f });
            AddSlopes(part, tone, 0.5f);
            Layers.Add(new SpriteLayer(Stitches(part.Outline, Across(part.Outline), 2.7f)) { Stroke = tone.At(-1).WithAlpha(0.5f), StrokeWidth = 0.9f });
        }
    }

    /// <summary>Direction of the stitches in degrees: thread crosses a shape the short way.</summary>
    private static float Across(Vector2[] outline)
    {
        var middle = outline.Aggregate(Vector2.Add) / outline.Length;
        var (xx, yy, xy) = (0f, 0f, 0f);
        foreach (var point in outline)
        {
            var d = point - middle;
            (xx, yy, xy) = (xx + d.X * d.X, yy + d.Y * d.Y, xy + d.X * d.Y);
        }
        return float.RadiansToDegrees(MathF.Atan2(2 * xy, xx - yy) / 2) + 90;
    }

    /// <summary>Parallel threads, from one edge of the shape to the other.</summary>
    private static string Stitches(Vector2[] outline, float degrees, float distance)
    {
        var along = RaisedShape.Direction(degrees);
        var side = new Vector2(-along.Y, along.X);
        var heights = outline.Select(point => Vector2.Dot(point, side)).ToArray();
        var path = new StringBuilder();
        var crossings = new List<float>();
        for (var height = heights.Min() + distance / 2; height < heights.Max(); height += distance)
        {
            crossings.Clear();
            for (var i = 0; i < outline.Length; i++)
            {
                var next = (i + 1) % outline.Length;
                if (heights[i] < height == heights[next] < height)
                    continue;
                var share = (height - heights[i]) / (heights[next] - heights[i]);
                crossings.Add(Vector2.Dot(Vector2.Lerp(outline[i], outline[next], share), along));
            }
            crossings.Sort();
            for (var i = 0; i + 1 < crossings.Count; i += 2)
            {
                var (from, to) = (along * crossings[i] + side * height, along * crossings[i + 1] + side * height);
                path.Append(CultureInfo.InvariantCulture, $"M{from.X:0.##} {from.Y:0.##} L{to.X:0.##} {to.Y:0.##} ");
            }
        }
        return path.ToString();
    }
}
