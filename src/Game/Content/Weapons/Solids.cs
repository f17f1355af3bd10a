using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Solids for things that are cut, turned and bent, in addition to the builder's simple ones.</summary>
internal static class Solids
{
    /// <summary>A plate cut along an outline seen from its right side, its edges chamfered by the bevel.</summary>
    /// <param name="outline">Corners (forward, up), clockwise or counter-clockwise.</param>
    /// <param name="width">From the left face to the right one.</param>
    public static void Slab(this MeshBuilder builder, float width, float bevel, params Vector2[] outline)
    {
        if (Area(outline) < 0)
            outline = [.. outline.Reverse()];

        var (half, inner) = (width * 0.5f, Inset(outline, bevel));
        var shoulder = half - bevel;
        foreach (var (a, b, c) in Triangulate(inner))
        {
            builder.Triangle(At(-half, a), At(-half, b), At(-half, c));
            builder.Triangle(At(half, c), At(half, b), At(half, a));
        }
        for (var i = 0; i < outline.Length; i++)
        {
            var next = (i + 1) % outline.Length;
            var (a, b, c, d) = (outline[i], outline[next], inner[i], inner[next]);
            builder.Quad(At(shoulder, b), At(-shoulder, b), At(-shoulder, a), At(shoulder, a));
            if (bevel <= 0)
                continue;
            builder.Quad(At(half, d), At(shoulder, b), At(shoulder, a), At(half, c));
            builder.Quad(At(-half, c), At(-shoulder, a), At(-shoulder, b), At(-half, d));
        }

        static Vector3 At(float side, Vector2 corner) => new(side, corner.Y, corner.X);
    }

    /// <summary>A solid turned on a lathe whose axis runs forward through the origin.</summary>
    /// <param name="profile">Place along the axis and radius, from back to front. A radius of 0 closes an end.</param>
    public static void Turned(this MeshBuilder builder, int sides, params (float Z, float Radius)[] profile)
    {
        sides = Math.Min(sides, builder.MaxSides);
        for (var i = 0; i + 1 < profile.Length; i++)
        {
            var (from, to) = (profile[i], profile[i + 1]);
            for (var side = 0; side < sides; side++)
                builder.Quad(At(from, side), At(from, side + 1), At(to, side + 1), At(to, side));
        }

        Vector3 At((float Z, float Radius) ring, int side)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * ((side % sides) + 0.5f) / sides);
            return new Vector3(cosine * ring.Radius, sine * ring.Radius, ring.Z);
        }
    }

    /// <summary>A solid around a bent line, oval in cross section.</summary>
    /// <param name="front">The direction of each ring's second radius.</param>
    public static void Tube(this MeshBuilder builder, int sides, Vector3 front, params (Vector3 Center, float Wide, float Deep)[] rings) =>
        builder.Loft(Rings(sides, front, rings));

    /// <summary>The cross sections of a tube, for <see cref="MeshBuilder.Loft"/>.</summary>
    public static List<Vector3[]> Rings(int sides, Vector3 front, params (Vector3 Center, float Wide, float Deep)[] rings)
    {
        var corners = new List<Vector3[]>(rings.Length);
        for (var i = 0; i < rings.Length; i++)
        {
            var axis = Vector3.Normalize(rings[Math.Min(i + 1, rings.Length - 1)].Center - rings[Math.Max(i - 1, 0)].Center);
            var deep = Angles.Across(front, axis);
            var wide = Vector3.Cross(axis, deep);
            var ring = new Vector3[sides];
            for (var side = 0; side < sides; side++)
            {
                var (sine, cosine) = MathF.SinCos(MathF.Tau * (side + 0.5f) / sides);
                ring[side] = rings[i].Center + wide * (cosine * rings[i].Wide) + deep * (sine * rings[i].Deep);
            }
            corners.Add(ring);
        }
        return corners;
    }

    private static float Area(Vector2[] outline)
    {
        var area = 0f;
        for (var i = 0; i < outline.Length; i++)
            area += Cross(outline[i], outline[(i + 1) % outline.Length]);
        return area * 0.5f;
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private static Vector2[] Inset(Vector2[] outline, float by)
    {
        var inner = new Vector2[outline.Length];
        for (var i = 0; i < outline.Length; i++)
        {
            var before = Vector2.Normalize(outline[i] - outline[(i + outline.Length - 1) % outline.Length]);
            var after = Vector2.Normalize(outline[(i + 1) % outline.Length] - outline[i]);
            var (a, b) = (new Vector2(-before.Y, before.X), new Vector2(-after.Y, after.X));
            var middle = a + b;
            inner[i] = outline[i] + middle * (by * 2 / MathF.Max(middle.LengthSquared(), 0.8f));
        }
        return inner;
    }

    /// <summary>Ear clipping: again and again cuts off a corner whose triangle holds no other corner.</summary>
    private static List<(Vector2, Vector2, Vector2)> Triangulate(Vector2[] outline)
    {
        var left = new List<Vector2>(outline);
        var found = new List<(Vector2, Vector2, Vector2)>();
        while (left.Count > 3)
        {
            var best = -1;
            for (var i = 0; i < left.Count && best < 0; i++)
            {
                var (a, b, c) = (left[(i + left.Count - 1) % left.Count], left[i], left[(i + 1) % left.Count]);
                if (Cross(b - a, c - b) <= 0)
                    continue;
                if (!left.Exists(point => point != a && point != b && point != c && Holds(a, b, c, point)))
                    best = i;
            }
            best = Math.Max(best, 0);
            found.Add((left[(best + left.Count - 1) % left.Count], left[best], left[(best + 1) % left.Count]));
            left.RemoveAt(best);
        }
        found.Add((left[0], left[1], left[2]));
        return found;
    }

    private static bool Holds(Vector2 a, Vector2 b, Vector2 c, Vector2 point) =>
        Cross(b - a, point - a) >= 0 && Cross(c - b, point - b) >= 0 && Cross(a - c, point - c) >= 0;
}
