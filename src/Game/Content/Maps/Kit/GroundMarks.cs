using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// Decals on the ground: boot prints, tracks, stains. Everybody knows their size, so through a scope they tell how far away the
/// ground is. All of a map's marks are one mesh, which thermal vision and the map for slow machines leave out.
/// </summary>
/// <param name="height">Height of the ground at x and z.</param>
/// <param name="color">Its alpha is how much of the ground a mark covers.</param>
internal sealed class GroundMarks(Func<float, float, float> height, Color color)
{
    /// <summary>Texels of the texture, which has a column for each kind of mark.</summary>
    private const int Width = 512, Height = 128, ColumnWidth = 64;

    /// <summary>Of a mark above the ground, which is not quite flat below it.</summary>
    private const float Lift = 0.025f;

    /// <summary>No mark lies on a slope that is steeper.</summary>
    private const float Steepest = 0.7f;

    private static readonly Texture Shapes = new("ground marks", Width, Height, Paint) { IsAlphaOnly = true };

    private readonly MeshBuilder _builder = new() { Color = color };

    private enum Mark
    {
        Boot,
        Tyre,
        Caterpillar,
        Ski,
        Stain,
        Repair,
        Drain,
    }

    public static Material Material { get; } = new("ground marks") { Shading = Shading.Transparent, Texture = Shapes };

    public Mesh Build()
    {
        var mesh = _builder.Build("ground marks");
        return new Mesh { Name = mesh.Name, Vertices = mesh.Vertices, Normals = mesh.Normals, Uvs = mesh.Uvs, Colors = mesh.Colors, Indices = mesh.Indices, IsOnlyDrawn = true };
    }

    /// <summary>The prints of somebody who walked through the given spots.</summary>
    public GroundMarks Walk(params ReadOnlySpan<Vector2> way)
    {
        const float Step = 0.72f, Apart = 0.11f, Length = 0.33f, Width = 0.15f;
        var isLeft = false;
        foreach (var (place, ahead) in Along(way, Step))
        {
            isLeft = !isLeft;
            var aside = new Vector2(ahead.Y, -ahead.X);
            // Nobody puts his feet down quite evenly.
            var middle = place + aside * (isLeft ? -Apart : Apart) + ahead * 0.08f * Noise.At(place.X * 3, place.Y * 3, 1);
            Add(Mark.Boot, middle - ahead * Length / 2, middle + ahead * Length / 2, isLeft ? Width : -Width);
        }
        return this;
    }

    /// <summary>The two tracks of a lorry.</summary>
    public GroundMarks Drive(params ReadOnlySpan<Vector2> way) => Roll(Mark.Tyre, 0.95f, 0.26f, 0.8f, way);

    /// <summary>The two tracks of a tank.</summary>
    public GroundMarks Crawl(params ReadOnlySpan<Vector2> way) => Roll(Mark.Caterpillar, 1.25f, 0.5f, 0.9f, way);

    /// <summary>The tracks of a skier.</summary>
    public GroundMarks Glide(params ReadOnlySpan<Vector2> way) => Roll(Mark.Ski, 0.13f, 0.11f, 0.8f, way);

    public GroundMarks Stain(float x, float z, float size, float yaw) => Lay(Mark.Stain, x, z, size, size * 0.8f, yaw);

    /// <summary>A square of the ground that has been mended.</summary>
    public GroundMarks Repair(float x, float z, float size, float yaw) => Lay(Mark.Repair, x, z, size, size * 0.7f, yaw);

    public GroundMarks Drain(float x, float z) => Lay(Mark.Drain, x, z, 0.6f, 0.6f, 0);

    private GroundMarks Lay(Mark mark, float x, float z, float length, float width, float yaw)
    {
        var (sin, cos) = MathF.SinCos(yaw * Angles.ToRadians);
        var half = new Vector2(sin, cos) * length / 2;
        Add(mark, new Vector2(x, z) - half, new Vector2(x, z) + half, width);
        return this;
    }

    private GroundMarks Roll(Mark mark, float apart, float width, float repeat, ReadOnlySpan<Vector2> way)
    {
        var spots = Along(way, repeat);
        for (var i = 1; i + 1 < spots.Count; i++)
        {
            var (from, to) = (spots[i], spots[i + 1]);
            foreach (var side in (ReadOnlySpan<float>)[-apart, apart])
                Add(mark, from.Place + Aside(from) * side, to.Place + Aside(to) * side, width, Aside(from), Aside(to));
        }
        return this;

        static Vector2 Aside((Vector2 Place, Vector2 Ahead) spot) => new(spot.Ahead.Y, -spot.Ahead.X);
    }

    /// <summary>Spots in even steps along a Catmull-Rom spline, each with the direction of the way.</summary>
    private static List<(Vector2 Place, Vector2 Ahead)> Along(ReadOnlySpan<Vector2> way, float step)
    {
        const int Pieces = 24;
        var (spots, last, rest) = (new List<(Vector2, Vector2)>(), way[0], 0f);
        for (var leg = 0; leg + 1 < way.Length; leg++)
        {
            var (before, from, to, after) = (way[Math.Max(leg - 1, 0)], way[leg], way[leg + 1], way[Math.Min(leg + 2, way.Length - 1)]);
            for (var i = 1; i <= Pieces; i++)
            {
                var t = i / (float)Pieces;
                var next = 0.5f * (2 * from + (to - before) * t + (2 * before - 5 * from + 4 * to - after) * t * t + (3 * from - before - 3 * to + after) * t * t * t);
                var length = Vector2.Distance(last, next);
                for (; rest < length; rest += step)
                    spots.Add((Vector2.Lerp(last, next, rest / length), (next - last) / length));
                rest -= length;
                last = next;
            }
        }
        return spots;
    }

    private void Add(Mark mark, Vector2 from, Vector2 to, float width, Vector2? asideFrom = null, Vector2? asideTo = null)
    {
        var ahead = Vector2.Normalize(to - from);
        var across = new Vector2(ahead.Y, -ahead.X);
        var (start, end) = ((asideFrom ?? across) * MathF.Abs(width) / 2, (asideTo ?? across) * MathF.Abs(width) / 2);
        var (a, b, c, d) = (On(from - start), On(to - end), On(to + end), On(from + start));
        var (low, high) = (MathF.Min(MathF.Min(a.Y, b.Y), MathF.Min(c.Y, d.Y)), MathF.Max(MathF.Max(a.Y, b.Y), MathF.Max(c.Y, d.Y)));
        if (high - low > Steepest * MathF.Max(Vector2.Distance(from, to), MathF.Abs(width)))
            return;
        const float Column = (float)ColumnWidth / Width;
        var (left, right) = ((int)mark * Column, ((int)mark + 1) * Column);
        if (width < 0)
            (left, right) = (right, left);
        _builder.Quad((a, Vector3.UnitY, new(left, 1)), (b, Vector3.UnitY, new(left, 0)), (c, Vector3.UnitY, new(right, 0)), (d, Vector3.UnitY, new(right, 1)));
    }

    private Vector3 On(Vector2 place) => new(place.X, height(place.X, place.Y) + Lift, place.Y);

    private static byte[] Paint()
    {
        var pixels = new byte[Width * Height];
        for (var i = 0; i < pixels.Length; i++)
        {
            var (x, y) = ((i % Width % ColumnWidth + 0.5f) / ColumnWidth * 2 - 1, (i / Width + 0.5f) / Height);
            pixels[i] = (byte)(255 * Math.Clamp(Cover((Mark)(i % Width / ColumnWidth), x, y), 0, 1));
        }
        return pixels;
    }

    /// <param name="x">-1 to 1 across the mark.</param>
    /// <param name="y">0 to 1 from its far end to its near one.</param>
    private static float Cover(Mark mark, float x, float y)
    {
        // Nothing reaches the edge of its column, as the next mark begins there.
        var aside = MathF.Abs(x);
        var inside = 1 - Noise.Step(0.74f, 0.86f, aside);
        switch (mark)
        {
            case Mark.Boot:
                var sole = Oval(x + 0.06f, y, 0.32f, 0.68f, 0.29f);
                var heel = Oval(x, y, 0.81f, 0.56f, 0.14f);
                return MathF.Max(sole, heel) * (y * 14 % 1 < 0.6f ? 1 : 0.6f);
            case Mark.Tyre:
                return inside * ((y * 5 + aside * 0.8f) % 1 < 0.6f ? 0.9f : 0.45f);
            case Mark.Caterpillar:
                return inside * (y * 5 % 1 < 0.4f ? 1 : 0.35f);
            case Mark.Ski:
                return inside * (aside < 0.12f ? 0.6f : 1);
            case Mark.Stain:
                var edge = new Vector2(x, y * 2 - 1).Length() + 0.22f * Noise.At(x * 2.2f, y * 4.4f, 2) + 0.1f * Noise.At(x * 6, y * 12, 3);
                return (1 - Noise.Step(0.45f, 0.72f, edge)) * 0.8f;
            case Mark.Repair:
                var rim = MathF.Max(aside, MathF.Abs(y * 2 - 1));
                return rim > 0.86f ? 0 : rim > 0.8f ? 1 : 0.4f;
            case Mark.Drain:
                var frame = MathF.Max(aside, MathF.Abs(y * 2 - 1));
                return frame > 0.86f ? 0 : frame > 0.7f || y * 9 % 1 < 0.4f ? 0.5f : 1;
            default:
                return 0;
        }
    }

    /// <returns>1 within an ellipse, 0 outside it.</returns>
    private static float Oval(float x, float y, float middle, float halfWidth, float halfLength) =>
        1 - Noise.Step(0.85f, 1.05f, new Vector2(x / halfWidth, (y - middle) / halfLength).Length());
}
