using System.Numerics;
using System.Runtime.CompilerServices;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A dry river bed for a <see cref="Terrain"/>. Its banks are steep on the outside of a bend, and shallow on the inside.</summary>
internal sealed class Riverbed
{
    private const float Steep = 0.4f, Shallow = 1.8f;

    /// <summary>How far from the river's middle anything may depend on it.</summary>
    private const float Reach = 7;

    private readonly Spot[] _course;
    private readonly Vector2 _low, _high;

    /// <param name="way">Places along the river's middle, with its breadth from bank to bank and the depth of its bed.</param>
    public Riverbed(params (float X, float Z, float Breadth, float Depth)[] way)
    {
        const int Steps = 5;
        var spots = new List<Vector4>();
        for (var leg = 0; leg + 1 < way.Length; leg++)
        {
            // A Catmull-Rom spline.
            var (a, b, c, d) = (Of(leg - 1), Of(leg), Of(leg + 1), Of(leg + 2));
            for (var i = 0; i < Steps; i++)
            {
                var t = i / (float)Steps;
                spots.Add(0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t));
            }
        }
        _course = [.. spots.Select((spot, i) => new Spot(Place(i), spot.Z / 2, spot.W, Bend(i)))];
        _low = new Vector2(_course.Min(spot => spot.Place.X), _course.Min(spot => spot.Place.Y)) - new Vector2(Reach);
        _high = new Vector2(_course.Max(spot => spot.Place.X), _course.Max(spot => spot.Place.Y)) + new Vector2(Reach);

        Vector4 Of(int i)
        {
            var (x, z, breadth, depth) = way[Math.Clamp(i, 0, way.Length - 1)];
            return new(x, z, breadth, depth);
        }

        Vector2 Place(int i) => new(spots[i].X, spots[i].Y);

        // From -1 to 1: how much the river turns between the spots a few metres away on both sides.
        float Bend(int i)
        {
            const int Away = 3;
            if (i < Away || i + Away >= spots.Count)
                return 0;
            var (before, after) = (Vector2.Normalize(Place(i) - Place(i - Away)), Vector2.Normalize(Place(i + Away) - Place(i)));
            return Math.Clamp((before.X * after.Y - before.Y * after.X) * 1.25f, -1, 1);
        }
    }

    /// <summary>What floods leave on the land beside the river.</summary>
    public required Color Silt { get; init; }

    public required Color Bank { get; init; }
    public required Color Bed { get; init; }

    /// <summary>The bed at the water's edge, and under it.</summary>
    public required Color WetBed { get; init; }

    /// <summary>How far the water stands below the land, where the bed is deep enough for any.</summary>
    public required float WaterDepth { get; init; }

    /// <returns>How far a place is from the upper edge of the nearest bank and from its foot, both less than 0 on the river's side; and the bed's depth there.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public (float Edge, float Foot, float Depth) Find(float x, float z)
    {
        if (x < _low.X || z < _low.Y || x > _high.X || z > _high.Y)
            return (float.MaxValue, float.MaxValue, 0);
        var at = new Vector2(x, z);
        var nearest = float.MaxValue;
        var (found, share, side) = (0, 0f, 0f);
        for (var i = 0; i + 1 < _course.Length; i++)
        {
            var from = _course[i].Place;
            if (MathF.Abs(from.X - x) > Reach || MathF.Abs(from.Y - z) > Reach)
                continue;
            var along = _course[i + 1].Place - from;
            var t = Math.Clamp(Vector2.Dot(at - from, along) / along.LengthSquared(), 0, 1);
            var away = at - from - along * t;
            if (away.LengthSquared() >= nearest)
                continue;
            nearest = away.LengthSquared();
            (found, share, side) = (i, t, along.X * away.Y - along.Y * away.X);
        }
        if (nearest == float.MaxValue)
            return (float.MaxValue, float.MaxValue, 0);

        var (a, b) = (_course[found], _course[found + 1]);
        var edge = MathF.Sqrt(nearest) - Noise.Mix(a.Half, b.Half, share) + 0.35f * Noise.At(x / 2.3f, z / 2.3f, 51);
        var inside = Noise.Mix(a.Bend, b.Bend, share) * MathF.Sign(side);
        return (edge, edge + Noise.Mix(Steep, Shallow, Noise.Step(0, 0.6f, inside)), Noise.Mix(a.Depth, b.Depth, share));
    }

    public bool IsFar(Vector3 place) => Find(place.X, place.Z).Edge == float.MaxValue;

    /// <returns>How far the land lies below where it would be without the river.</returns>
    public float Depth(float x, float z)
    {
        var (edge, foot, depth) = Find(x, z);
        return edge >= 0 ? 0 : foot > 0 ? depth * edge / (edge - foot) : BedDepth(x, z);
    }

    public Vertex Beside(Vertex land)
    {
        var (edge, _, depth) = Find(land.Place.X, land.Place.Z);
        return Sink(land, Silt, 0.7f * (1 - Noise.Step(-0.2f, 1.2f, edge)) * MathF.Min(depth * 3, 1), land.Normal);
    }

    public Vertex OnBank(Vertex land)
    {
        var (x, z) = (land.Place.X, land.Place.Z);
        var (edge, foot, depth) = Find(x, z);
        var share = edge / (edge - foot);
        return Sink(land, Bank * Noise.Mix(1.15f, 0.9f, share), MathF.Min(depth * 4, 1), Slope(x, z, (x, z) => Find(x, z).Edge * depth / (foot - edge)));
    }

    public Vertex InBed(Vertex land)
    {
        var (x, z) = (land.Place.X, land.Place.Z);
        var color = Color.Lerp(Bed, WetBed, Noise.Step(WaterDepth - 0.2f, WaterDepth, Depth(x, z))) * (0.95f + 0.08f * Noise.Hash((int)(x * 4), (int)(z * 4), 52));
        return Sink(land, color, MathF.Min(Find(x, z).Depth * 4, 1), Slope(x, z, (x, z) => -BedDepth(x, z)));
    }

    private Vertex Sink(Vertex land, Color color, float share, Vector3 normal) =>
        new(land.Place - new Vector3(0, Depth(land.Place.X, land.Place.Z), 0), Color.Lerp(land.Color, color, share), normal);

    /// <summary>The bed is deepest in its middle, and uneven.</summary>
    private float BedDepth(float x, float z)
    {
        var (_, foot, depth) = Find(x, z);
        return depth * (1 + 0.35f * Noise.Step(0, 1.4f, -foot) + 0.12f * Noise.At(x / 1.4f, z / 1.4f, 53) * Math.Clamp(-foot, 0, 1));
    }

    private static Vector3 Slope(float x, float z, Func<float, float, float> height)
    {
        const float Near = 0.3f;
        return new(height(x - Near, z) - height(x + Near, z), 2 * Near, height(x, z - Near) - height(x, z + Near));
    }

    /// <param name="Half">Half the river's breadth.</param>
    private readonly record struct Spot(Vector2 Place, float Half, float Depth, float Bend);
}
