using System.Numerics;

namespace Vostrel.Game.Content;

/// <summary>
/// A raised shape of an emblem, y down. Its sides slope from the outline up to the core, corner by corner; what the
/// core encloses is flat.
/// </summary>
internal sealed class RaisedShape
{
    public RaisedShape(Vector2[] outline, Vector2[] core)
    {
        // Clockwise, so that the outside always lies to the left.
        var isClockwise = Enumerable.Range(0, outline.Length).Sum(i => Cross(outline[i], outline[(i + 1) % outline.Length])) > 0;
        Outline = isClockwise ? outline : [.. outline.Reverse()];
        Core = isClockwise ? core : [.. core.Reverse()];
    }

    public Vector2[] Outline { get; }
    public Vector2[] Core { get; }

    /// <summary>A flat top with a bevelled edge.</summary>
    public static RaisedShape Plate(float bevel, params Vector2[] outline) => new(outline, Inset(outline, bevel));

    public static RaisedShape Star(Vector2 middle, float radius, int points = 5, float waist = 0.45f)
    {
        var outline = new Vector2[points * 2];
        for (var i = 0; i < outline.Length; i++)
            outline[i] = middle + Direction(i * 180f / points - 90) * (i % 2 == 0 ? radius : radius * waist);
        return new RaisedShape(outline, [.. outline.Select(_ => middle)]);
    }

    /// <summary>A bar with a ridge along its middle, like a roof.</summary>
    public static RaisedShape Bar(Vector2 from, Vector2 to, float width)
    {
        var along = Vector2.Normalize(to - from) * width / 2;
        var side = new Vector2(-along.Y, along.X);
        return new RaisedShape([from + side, to + side, to - side, from - side], [from + along, to - along, to - along, from + along]);
    }

    /// <summary>A chevron that points up, with its topmost corner at the tip.</summary>
    public static RaisedShape Chevron(Vector2 tip, float halfWidth, float fall, float thickness) => Plate(
        thickness * 0.28f,
        tip + new Vector2(-halfWidth, fall),
        tip,
        tip + new Vector2(halfWidth, fall),
        tip + new Vector2(halfWidth, fall + thickness),
        tip + new Vector2(0, thickness),
        tip + new Vector2(-halfWidth, fall + thickness));

    /// <summary>A leaf or a feather.</summary>
    /// <param name="degrees">Clockwise from the right.</param>
    /// <param name="bulge">Where it is widest, as a share of its length.</param>
    /// <param name="bend">How far the tip swerves, as a share of the length.</param>
    public static RaisedShape Blade(Vector2 foot, float degrees, float length, float width, float bulge = 0.45f, float bend = 0)
    {
        const int Steps = 13;
        var along = Direction(degrees);
        var side = new Vector2(-along.Y, along.X);
        var outline = new Vector2[Steps * 2];
        var core = new Vector2[Steps * 2];
        for (var i = 0; i < Steps; i++)
        {
            var share = i / (Steps - 1f);
            var spine = foot + (along * share + side * (bend * share * share)) * length;
            var half = width / 2 * MathF.Sin(MathF.PI * MathF.Pow(share, MathF.Log(0.5f) / MathF.Log(bulge)));
            (outline[i], outline[^(i + 1)]) = (spine + side * half, spine - side * half);
            core[i] = core[^(i + 1)] = spine;
        }
        return new RaisedShape(outline, core);
    }

    public static Vector2[] Circle(Vector2 middle, float radius, int corners = 48) =>
        [.. Enumerable.Range(0, corners).Select(i => middle + Direction(i * 360f / corners) * radius)];

    /// <param name="degrees">Clockwise from the right.</param>
    public static Vector2 Direction(float degrees)
    {
        var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new Vector2(cosine, sine);
    }

    /// <summary>The outline moved inwards by a distance.</summary>
    public static Vector2[] Inset(Vector2[] outline, float by)
    {
        const float LongestMitre = 3;
        var inwards = Enumerable.Range(0, outline.Length).Sum(i => Cross(outline[i], outline[(i + 1) % outline.Length])) > 0 ? 1 : -1;
        var inset = new Vector2[outline.Length];
        for (var i = 0; i < outline.Length; i++)
        {
            var before = Vector2.Normalize(outline[i] - outline[(i + outline.Length - 1) % outline.Length]);
            var after = Vector2.Normalize(outline[(i + 1) % outline.Length] - outline[i]);
            var middle = new Vector2(-before.Y - after.Y, before.X + after.X) * inwards;
            var mitre = 2 / MathF.Max(middle.LengthSquared(), 2 / LongestMitre);
            inset[i] = outline[i] + middle * mitre * by;
        }

        // Beside a sharp corner, points of a curve land too close to the other side: they move to the nearest point that doesn't.
        var isClear = inset.Select(point => DistanceTo(outline, point) > by * 0.85f).ToArray();
        if (!isClear.Contains(true))
            return inset;
        return [.. Enumerable.Range(0, outline.Length).Select(i =>
        {
            var step = 0;
            while (!isClear[(i + step) % outline.Length] && !isClear[(i - step + outline.Length) % outline.Length])
                step++;
            return inset[isClear[(i + step) % outline.Length] ? (i + step) % outline.Length : (i - step + outline.Length) % outline.Length];
        })];
    }

    public RaisedShape Placed(Matrix3x2 by) =>
        new([.. Outline.Select(point => Vector2.Transform(point, by))], [.. Core.Select(point => Vector2.Transform(point, by))]);

    public RaisedShape Moved(Vector2 by) => Placed(Matrix3x2.CreateTranslation(by));

    public RaisedShape Turned(float degrees, Vector2 around) => Placed(Matrix3x2.CreateRotation(float.DegreesToRadians(degrees), around));

    /// <summary>The shape mirrored at a vertical line.</summary>
    public RaisedShape Mirrored(float x) => Placed(Matrix3x2.CreateScale(-1, 1, new Vector2(x, 0)));

    private static float DistanceTo(Vector2[] outline, Vector2 point)
    {
        var nearest = float.MaxValue;
        for (var i = 0; i < outline.Length; i++)
        {
            var side = outline[(i + 1) % outline.Length] - outline[i];
            var share = Math.Clamp(Vector2.Dot(point - outline[i], side) / side.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, Vector2.Distance(point, outline[i] + side * share));
        }
        return nearest;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
