using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Terrain: a height map, fine where soldiers stand and coarse towards the horizon.</summary>
internal sealed class Terrain
{
    private static readonly float[] LinesX = Lines((-165, 165, 2.75f));
    private static readonly float[] LinesZ = Lines((-212, -104, 2.75f), (104, 212, 2.75f));

    /// <summary>
    /// Cosine of the crease angle. Neighbouring facets whose normals differ by less are smooth-shaded as one slope: with an edge
    /// between all of them, the land would look like folded paper.
    /// </summary>
    private const float Crease = 0.8f;

    /// <summary>Only cells of the dense grid have edges. Wider ones lie far away, where a single facet would seem to hang in the air.</summary>
    private const float WidestWithEdges = 3;

    // Of the sides of the facets that a river is made of.
    private const float LongestByBank = 1.4f, LongestInBed = 2.8f;

    private readonly float[] _heights;

    /// <param name="shape">Height of the land at x and z.</param>
    /// <param name="pads">Level spots that the land makes room for.</param>
    public Terrain(Func<float, float, float> shape, params TerrainPad[] pads)
    {
        _heights = new float[LinesX.Length * LinesZ.Length];
        Parallel.For(0, LinesZ.Length, row =>
        {
            for (var column = 0; column < LinesX.Length; column++)
            {
                var (x, z) = (LinesX[column], LinesZ[row]);
                var height = shape(x, z);
                foreach (var pad in pads)
                    height = Noise.Mix(pad.Height, height, pad.Openness(x, z));
                _heights[row * LinesX.Length + column] = height;
            }
        });
    }

    /// <summary>Cut into the land after all the rest.</summary>
    public Riverbed? River { get; init; }

    /// <returns>Height of the drawn land, facets included.</returns>
    public float At(float x, float z) => Uncut(x, z) - (River?.Depth(x, z) ?? 0);

    /// <returns>The cell of a place, and how far across the cell it is, from 0 to 1.</returns>
    private (int Column, int Row, float U, float V) Locate(float x, float z)
    {
        var (column, row) = (Find(LinesX, x), Find(LinesZ, z));
        return (column, row,
            Math.Clamp((x - LinesX[column]) / (LinesX[column + 1] - LinesX[column]), 0, 1),
            Math.Clamp((z - LinesZ[row]) / (LinesZ[row + 1] - LinesZ[row]), 0, 1));
    }

    private float Uncut(float x, float z)
    {
        var (column, row, u, v) = Locate(x, z);
        var (a, b, c, d) = Corners(column, row);
        if (RunsUp(a, b, c, d))
            return u > v ? a + (b - a) * u + (c - b) * v : a + (d - a) * v + (c - d) * u;
        return u + v < 1 ? a + (b - a) * u + (d - a) * v : c + (d - c) * (1 - u) + (b - c) * (1 - v);
    }

    public Vector3 Point(float x, float z) => new(x, At(x, z), z);

    /// <returns>The normal that the land is shaded with.</returns>
    public Vector3 Slope(float x, float z)
    {
        var (column, row, u, v) = Locate(x, z);
        var near = Vector3.Lerp(Normal(column, row), Normal(column + 1, row), u);
        var far = Vector3.Lerp(Normal(column, row + 1), Normal(column + 1, row + 1), u);
        return Vector3.Normalize(Vector3.Lerp(near, far, v));
    }

    /// <param name="paint">Surface and colour at a place, from the place and the slope's normal.</param>
    public void Build(Site site, Func<Vector3, Vector3, (Surface, Color)> paint)
    {
        var (columns, rows) = (LinesX.Length, LinesZ.Length);
        var spots = new Spot[columns * rows];
        Parallel.For(0, rows, row =>
        {
            for (var column = 0; column < columns; column++)
            {
                var place = Corner(column, row);
                var (surface, color) = paint(place, Normal(column, row));
                spots[row * columns + column] = new(place, surface, color);
            }
        });

        // Two for the cell behind each spot; those of the last row and column stay empty.
        var facets = new Facet[spots.Length * 2];
        for (var a = 0; a < spots.Length - columns; a++)
        {
            if (a % columns == columns - 1)
                continue;
            var (b, c, d) = (a + 1, a + columns + 1, a + columns);
            var runsUp = RunsUp(_heights[a], _heights[b], _heights[c], _heights[d]);
            facets[a * 2] = Facet.Of(spots, a, runsUp ? c : d, b);
            facets[a * 2 + 1] = Facet.Of(spots, runsUp ? a : b, d, c);
        }

        for (var at = 0; at < facets.Length; at++)
        {
            if (facets[at] is not { C: > 0 } facet)
                continue;
            var (cell, a, b, c) = (spots[at / 2], spots[facet.A], spots[facet.B], spots[facet.C]);
            var size = spots[at / 2 + columns + 1].Place - cell.Place;
            var crease = MathF.Max(size.X, size.Z) > WidestWithEdges ? -1 : Crease;
            var ground = site.Begin(cell.Surface, cell.Color, default, default, cell.Place);
            Cut(ground,
                new(a.Place, a.Color, Bend(facets, facet, facet.A, crease)),
                new(b.Place, b.Color, Bend(facets, facet, facet.B, crease)),
                new(c.Place, c.Color, Bend(facets, facet, facet.C, crease)));
        }
    }

    /// <summary>
    /// Draws a facet. Near the river it is halved until it is small enough, and then cut along both edges of the bank. Whether and
    /// where a side is cut depends on nothing but its ends, so that no gap opens between neighbours.
    /// </summary>
    private void Cut(MeshBuilder ground, Vertex a, Vertex b, Vertex c)
    {
        if (River is not { } river || river.IsFar(a.Place) && river.IsFar(b.Place) && river.IsFar(c.Place))
        {
            Draw(ground, a, b, c);
            return;
        }

        var (ab, bc, ca) = (Excess(a, b), Excess(b, c), Excess(c, a));
        if (MathF.Max(ab, MathF.Max(bc, ca)) > 0)
        {
            // The longest side goes first.
            if (bc > ab && bc >= ca)
                (a, b, c) = (b, c, a);
            else if (ca > ab)
                (a, b, c) = (c, a, b);
            var middle = Vertex.Between(a, b, 0.5f);
            Cut(ground, a, middle, c);
            Cut(ground, middle, b, c);
            return;
        }

        var (land, valley) = Split([a, b, c], place => river.Find(place.X, place.Z).Edge);
        var (bank, bed) = Split(valley, place => river.Find(place.X, place.Z).Foot);
        Fan(land, river.Beside);
        Fan(bank, river.OnBank);
        Fan(bed, river.InBed);

        // Length of a side, or 0 if it may stay whole.
        float Excess(Vertex from, Vertex to)
        {
            var length = Vector2.Distance(new(from.Place.X, from.Place.Z), new(to.Place.X, to.Place.Z));
            var middle = (from.Place + to.Place) / 2;
            var (edge, foot, _) = river.Find(middle.X, middle.Z);
            var near = length * 0.6f;
            return edge < near && length > (foot < -near ? LongestInBed : LongestByBank) ? length : 0;
        }

        void Fan(List<Vertex> part, Func<Vertex, Vertex> shape)
        {
            for (var i = 2; i < part.Count; i++)
                Draw(ground, shape(part[0]), shape(part[i - 1]), shape(part[i]));
        }
    }

    private static void Draw(MeshBuilder ground, Vertex a, Vertex b, Vertex c) =>
        ground.Triangle((a.Place, a.Color), (b.Place, b.Color), (c.Place, c.Color),
            (Vector3.Normalize(a.Normal), Vector3.Normalize(b.Normal), Vector3.Normalize(c.Normal)));

    /// <summary>Cuts a convex part in two where the given distance is 0.</summary>
    private static (List<Vertex> Beyond, List<Vertex> Within) Split(List<Vertex> part, Func<Vector3, float> distance)
    {
        var (beyond, within) = (new List<Vertex>(), new List<Vertex>());
        for (var i = 0; i < part.Count; i++)
        {
            var (from, to) = (part[i], part[(i + 1) % part.Count]);
            var isBeyond = distance(from.Place) >= 0;
            (isBeyond ? beyond : within).Add(from);
            if (isBeyond == distance(to.Place) >= 0)
                continue;
            // Always in the same direction, so that the neighbour is cut at the very same place.
            var isTurned = (from.Place.X, from.Place.Z).CompareTo((to.Place.X, to.Place.Z)) > 0;
            var (start, end) = isTurned ? (to, from) : (from, to);
            var (low, high) = (0f, 1f);
            for (var step = 0; step < 8; step++)
            {
                var middle = (low + high) / 2;
                if (distance(Vector3.Lerp(start.Place, end.Place, middle)) >= 0 == (isBeyond != isTurned))
                    low = middle;
                else
                    high = middle;
            }
            var cut = Vertex.Between(start, end, low);
            beyond.Add(cut);
            within.Add(cut);
        }
        return (beyond, within);
    }

    /// <returns>The facet's normal at one of its corners, bent towards those around it that belong to the same slope.</returns>
    private static Vector3 Bend(Facet[] facets, Facet facet, int corner, float crease)
    {
        var sum = Vector3.Zero;
        foreach (var cell in (ReadOnlySpan<int>)[corner, corner - 1, corner - LinesX.Length, corner - LinesX.Length - 1])
        {
            for (var at = Math.Max(cell * 2, 0); at <= cell * 2 + 1; at++)
            {
                if (Vector3.Dot(facet.Normal, facets[at].Normal) > crease)
                    sum += facets[at].Normal;
            }
        }
        return Vector3.Normalize(sum);
    }

    private Vector3 Corner(int column, int row) => new(LinesX[column], _heights[row * LinesX.Length + column], LinesZ[row]);

    private Vector3 Normal(int column, int row)
    {
        var across = Corner(Math.Min(column + 1, LinesX.Length - 1), row) - Corner(Math.Max(column - 1, 0), row);
        var along = Corner(column, Math.Min(row + 1, LinesZ.Length - 1)) - Corner(column, Math.Max(row - 1, 0));
        return Vector3.Normalize(Vector3.Cross(along, across));
    }

    /// <summary>Facets are split along the flatter diagonal, which keeps ridges and ledges straight.</summary>
    private static bool RunsUp(float a, float b, float c, float d) => MathF.Abs(a - c) <= MathF.Abs(b - d);

    private (float A, float B, float C, float D) Corners(int column, int row)
    {
        var at = row * LinesX.Length + column;
        return (_heights[at], _heights[at + 1], _heights[at + LinesX.Length + 1], _heights[at + LinesX.Length]);
    }

    private static int Find(float[] lines, float value)
    {
        var at = Array.BinarySearch(lines, value);
        return Math.Clamp(at < 0 ? ~at - 1 : at, 0, lines.Length - 2);
    }

    /// <summary>Grid lines that are dense in the given stretches and drift apart outside them.</summary>
    private static float[] Lines(params (float From, float To, float Gap)[] dense)
    {
        var lines = new List<float>();
        foreach (var (from, to, gap) in dense)
        {
            if (lines.Count > 0)
            {
                var start = lines[^1];
                var count = (int)MathF.Round((from - start) / 11);
                for (var i = 1; i < count; i++)
                    lines.Add(start + (from - start) * i / count);
            }
            for (var at = from; at < to; at += gap)
                lines.Add(at);
            lines.Add(to);
        }
        for (var step = dense[0].Gap * 1.3f; lines[^1] < 900; step *= 1.27f)
        {
            lines.Add(lines[^1] + step);
            lines.Insert(0, lines[0] - step);
        }
        return [.. lines];
    }

    /// <summary>A vertex of the terrain's grid, with its surface and colour.</summary>
    private readonly record struct Spot(Vector3 Place, Surface Surface, Color Color);

    /// <summary>A triangle between three spots.</summary>
    private readonly record struct Facet(int A, int B, int C, Vector3 Normal)
    {
        public static Facet Of(Spot[] spots, int a, int b, int c) =>
            new(a, b, c, Vector3.Normalize(Vector3.Cross(spots[b].Place - spots[a].Place, spots[c].Place - spots[a].Place)));
    }
}

/// <summary>A corner of a facet that is being drawn.</summary>
internal readonly record struct Vertex(Vector3 Place, Color Color, Vector3 Normal)
{
    public static Vertex Between(Vertex a, Vertex b, float share) =>
        new(Vector3.Lerp(a.Place, b.Place, share), Color.Lerp(a.Color, b.Color, share), Vector3.Lerp(a.Normal, b.Normal, share));
}

/// <summary>A level spot in the terrain, with a soft rim.</summary>
internal readonly record struct TerrainPad(float X, float Z, float Height, float Radius, float Rim = 8)
{
    /// <returns>0 on the pad, 1 where the land is untouched.</returns>
    public float Openness(float x, float z) =>
        Noise.Step(Radius, Radius + Rim, MathF.Sqrt((x - X) * (x - X) + (z - Z) * (z - Z)));
}
