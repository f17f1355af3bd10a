using System.Numerics;
using System.Runtime.CompilerServices;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// The building site of a map: shapes are placed in the current <see cref="Frame"/> and gathered into a few
/// large meshes, one for each cell of the map.
/// </summary>
internal sealed class Site(int seed, bool isRich)
{
    /// <summary>Added to a cell's number for its leaves and nets, which are a mesh of their own.</summary>
    private const int SeeThrough = 100;

    private readonly Dictionary<int, MeshBuilder> _cells = [];
    private readonly Stack<Matrix4x4> _frames = new();
    private readonly MeshBuilder _waste = new();
    private bool _isWasted;

    public Random Random { get; } = new(seed);

    /// <summary>Transform from the space that shapes are given in to the world.</summary>
    public Matrix4x4 Frame { get; private set; } = Matrix4x4.Identity;

    public List<MapLamp> Lamps { get; } = [];
    public List<MapFire> Fires { get; } = [];

    /// <summary>Enters a local space until the result is disposed.</summary>
    public FrameScope Enter(Vector3 position, float yaw = 0, float pitch = 0, float roll = 0, float scale = 1)
    {
        _frames.Push(Frame);
        Frame = Matrix4x4.CreateScale(scale)
            * Matrix4x4.CreateFromQuaternion(Angles.FromEuler(pitch, yaw, roll))
            * Matrix4x4.CreateTranslation(position)
            * Frame;
        return new FrameScope(this);
    }

    /// <summary>
    /// Marks what is built until the result is disposed as decoration, which the map for slow machines lacks. There it is
    /// built and thrown away, so that the rest gets the same random numbers in both maps.
    /// </summary>
    public DressingScope Dressing(bool isDressing = true) => Omitted(isDressing && !isRich);

    /// <summary>Throws away what is built until the result is disposed. It still uses up its random numbers, so that the rest stays put.</summary>
    public DressingScope Omitted(bool isOmitted)
    {
        var scope = new DressingScope(this, _isWasted);
        _isWasted |= isOmitted;
        return scope;
    }

    public float Range(float min, float max) => min + (max - min) * Random.NextSingle();

    public T Pick<T>(params ReadOnlySpan<T> from) => from[Random.Next(from.Length)];

    /// <summary>The colour a little lighter or darker.</summary>
    public Color Vary(Color color, float by = 0.08f) => color * (1 + Range(-by, by));

    /// <param name="middle">Centre of the box.</param>
    /// <param name="taper">Size of the top as a share of the bottom.</param>
    public void Box(Surface surface, Color color, Vector3 middle, Vector3 size, Vector3 euler = default, Vector2? taper = null) =>
        Begin(surface, color, middle, euler).Box(size, taper);

    /// <summary>A box that stands on the given point.</summary>
    public void Block(Surface surface, Color color, Vector3 foot, Vector3 size, float yaw = 0, Vector2? taper = null) =>
        Begin(surface, color, foot + new Vector3(0, size.Y / 2, 0), new Vector3(0, yaw, 0)).Box(size, taper);

    /// <summary>A flat mark on a floor, just above the given point. It has no sides, since such thin ones would flicker from afar.</summary>
    public void Patch(Surface surface, Color color, Vector3 middle, float width, float depth, float yaw = 0)
    {
        var (x, z) = (width / 2, depth / 2);
        Begin(surface, color, middle + new Vector3(0, 0.025f, 0), new Vector3(0, yaw, 0))
            .Quad(new Vector3(-x, 0, -z), new Vector3(-x, 0, z), new Vector3(x, 0, z), new Vector3(x, 0, -z));
    }

    /// <param name="foot">Middle of the lower end.</param>
    /// <param name="hasEnds">False where nobody sees them.</param>
    public void Pillar(Surface surface, Color color, Vector3 foot, float bottom, float top, float height, int sides = 10, bool hasEnds = true)
    {
        var builder = Begin(surface, color, foot + new Vector3(0, height / 2, 0), default);
        builder.Cylinder(bottom, top, height, sides, hasEnds);
    }

    /// <summary>A round bar between two points.</summary>
    public void Pipe(Surface surface, Color color, Vector3 from, Vector3 to, float radius, int sides = 8, float? endRadius = null)
    {
        var builder = Begin(surface, color, default, default, from);
        builder.Place = Between(from, to) * Frame;
        builder.Cylinder(radius, endRadius ?? radius, Vector3.Distance(from, to), sides);
    }

    /// <summary>A square bar between two points.</summary>
    public void Beam(Surface surface, Color color, Vector3 from, Vector3 to, float width, float? depth = null)
    {
        var builder = Begin(surface, color, default, default, from);
        builder.Place = Between(from, to) * Frame;
        builder.Box(new Vector3(width, Vector3.Distance(from, to), depth ?? width));
    }

    /// <summary>A rope or cable that hangs between two points.</summary>
    public void Cable(Color color, Vector3 from, Vector3 to, float sag, float width = 0.05f, int pieces = 8)
    {
        var before = from;
        for (var i = 1; i <= pieces; i++)
        {
            var t = i / (float)pieces;
            var next = Vector3.Lerp(from, to, t) - new Vector3(0, sag * 4 * t * (1 - t), 0);
            Beam(Surface.Metal, color, before, next, width);
            before = next;
        }
    }

    public void Quad(Surface surface, Color color, Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
        Begin(surface, color, default, default, a).Quad(a, b, c, d);

    /// <summary>A pane of glass with the sky in it, which gets brighter towards its lower edge. Corners run clockwise from the lower left.</summary>
    public void Pane(Color color, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        const float Top = 0.02f, Bottom = 0.98f, Width = 0.05f;
        var normal = Vector3.Cross(b - a, c - a);
        // Each pane has another piece of the texture, and so of the sky.
        var left = Noise.Hash((int)(a.X * 10), (int)(a.Y * 10 + a.Z * 310), 27);
        Begin(Surface.Glass, color, default, default, a).Quad(
            (a, normal, new(left, Bottom)), (b, normal, new(left, Top)), (c, normal, new(left + Width, Top)), (d, normal, new(left + Width, Bottom)));
    }

    /// <summary>A box of glass, as in cabs and cabins.</summary>
    /// <param name="panes">On each side along x.</param>
    public void Glazing(Color color, Vector3 middle, Vector3 size, int panes = 1)
    {
        var h = size / 2;
        Vector3 P(float x, float y, float z) => middle + h * new Vector3(x, y, z);
        for (var i = 0; i < panes; i++)
        {
            var (from, to) = (2f * i / panes - 1, 2f * (i + 1) / panes - 1);
            Pane(color, P(from, -1, -1), P(from, 1, -1), P(to, 1, -1), P(to, -1, -1));
            Pane(color, P(to, -1, 1), P(to, 1, 1), P(from, 1, 1), P(from, -1, 1));
        }
        Pane(color, P(1, -1, -1), P(1, 1, -1), P(1, 1, 1), P(1, -1, 1));
        Pane(color, P(-1, -1, 1), P(-1, 1, 1), P(-1, 1, -1), P(-1, -1, -1));
        Quad(Surface.Metal, color, P(-1, 1, -1), P(-1, 1, 1), P(1, 1, 1), P(1, 1, -1));
        Quad(Surface.Metal, color, P(-1, -1, 1), P(-1, -1, -1), P(1, -1, -1), P(1, -1, 1));
    }

    public void Triangle(Surface surface, Color color, Vector3 a, Vector3 b, Vector3 c) =>
        Begin(surface, color, default, default, a).Triangle(a, b, c);

    /// <summary>A solid between cross sections, each a ring of corners, counter-clockwise seen from its end.</summary>
    public void Loft(Surface surface, Color color, IReadOnlyList<Vector3[]> rings, bool caps = true) =>
        Begin(surface, color, default, default, rings[0][0]).Loft(rings, caps);

    /// <summary>A lump with an uneven skin: boulders, rubble, snow heaps, bushes.</summary>
    public void Lump(Surface surface, Color color, Vector3 middle, Vector3 size, float roughness = 0.3f, int sides = 7, int rings = 4)
    {
        var builder = Begin(surface, color, middle, new Vector3(0, Range(0, 360), 0));
        var seed = Random.Next(10000);
        Vector3 Corner(int ring, int side)
        {
            side %= sides;
            var down = MathF.PI * ring / rings;
            var around = MathF.Tau * (side + ring % 2 * 0.5f) / sides;
            var edge = ring == 0 || ring == rings ? 0 : side;
            var reach = 1 - roughness * Noise.Hash(ring, edge, seed);
            return new Vector3(MathF.Cos(around) * MathF.Sin(down), MathF.Cos(down), MathF.Sin(around) * MathF.Sin(down)) * size * 0.5f * reach;
        }
        for (var ring = 0; ring < rings; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                builder.Color = color * (0.94f + 0.12f * Noise.Hash(side, ring, seed + 1));
                builder.Quad(Corner(ring + 1, side), Corner(ring, side), Corner(ring, side + 1), Corner(ring + 1, side + 1));
            }
        }
    }

    /// <param name="hasHalo">Adds a halo, for a lamp whose bulb can be seen.</param>
    public void Lamp(Vector3 position, Color color, float range, float strength, bool hasHalo = false) =>
        Lamps.Add(new MapLamp(Vector3.Transform(position, Frame), color, range, strength, HasHalo: hasHalo));

    /// <summary>A lamp for the highest graphics level alone.</summary>
    public void Glow(Vector3 position, Color color, float range, float strength) =>
        Lamps.Add(new MapLamp(Vector3.Transform(position, Frame), color, range, strength, IsExtra: true));

    public void Fire(Vector3 position, float size) =>
        Fires.Add(new MapFire(Vector3.Transform(position, Frame), size));

    /// <summary>Free drawing in the current frame, for shapes with many colours.</summary>
    public MeshBuilder Begin(Surface surface, Color color, Vector3 position, Vector3 euler, Vector3? anchor = null)
    {
        var world = Vector3.Transform(anchor ?? position, Frame);
        var builder = Cell(world, surface);
        builder.Place = euler == default
            ? Matrix4x4.CreateTranslation(position) * Frame
            : Matrix4x4.CreateFromQuaternion(Angles.FromEuler(euler)) * Matrix4x4.CreateTranslation(position) * Frame;
        builder.Color = color;
        return builder;
    }

    /// <summary>The finished meshes of several sites, with their ambient occlusion.</summary>
    public static List<MapPiece> Finish(IReadOnlyList<Site> sites)
    {
        var cells = sites.SelectMany(site => site._cells.Keys).Distinct().Order().ToArray();
        var pieces = new MapPiece[cells.Length];
        Parallel.For(0, cells.Length, index =>
        {
            var key = cells[index];
            var builders = sites.Select(site => site._cells.GetValueOrDefault(key)).OfType<MeshBuilder>();
            pieces[index] = MapPiece.Join($"cell {key}", key >= SeeThrough, [.. builders]);
        });
        var occlusion = new AmbientOcclusion(pieces);
        Parallel.For(0, pieces.Length, index => occlusion.Bake(pieces[index].Mesh));
        return [.. pieces];
    }

    private MeshBuilder Cell(Vector3 place, Surface surface)
    {
        if (_isWasted)
            return _waste;

        // The two ends, which are looked at closely, are cut finer than the land around them.
        var row = place.Z switch { < -320 => -3, < -90 => -2, < 90 => 0, < 320 => 2, _ => 3 };
        var column = Math.Abs(row) == 2
            ? place.X switch { < -190 => -3, < -45 => -1, < 45 => 0, < 190 => 1, _ => 3 }
            : place.X < 0 ? -1 : 1;
        var key = (row + 4) * 10 + column + 4 + (surface >= Surfaces.FirstSeeThrough ? SeeThrough : 0);
        if (!_cells.TryGetValue(key, out var builder))
            _cells[key] = builder = new MeshBuilder();
        builder.Part = (int)surface;
        builder.TextureSize = Surfaces.Repeat(surface);
        // Tanks, pipes and domes are round; wood, cloth and rock keep their facets.
        builder.IsRound = surface is Surface.Metal or Surface.Concrete or Surface.Plaster or Surface.Slabs;
        return builder;
    }

    private static Matrix4x4 Between(Vector3 from, Vector3 to)
    {
        // Bars are built upright: this lays them along z, before they are turned to their direction.
        var lying = Angles.FromEuler(90, 0, 0);
        return Matrix4x4.CreateFromQuaternion(Quaternion.Normalize(Angles.Look(to - from) * lying))
            * Matrix4x4.CreateTranslation((from + to) / 2);
    }

    internal readonly struct FrameScope(Site site) : IDisposable
    {
        public void Dispose() => site.Frame = site._frames.Pop();
    }

    internal readonly struct DressingScope(Site site, bool wasWasted) : IDisposable
    {
        public void Dispose() => site._isWasted = wasWasted;
    }
}

internal sealed record MapLamp(Vector3 Position, Color Color, float Range, float Strength, bool IsExtra = false, bool HasHalo = false);

internal sealed record MapFire(Vector3 Position, float Size);

/// <summary>One mesh of the landscape and what its parts are made of.</summary>
internal sealed record MapPiece(Mesh Mesh, Surface[] Surfaces, bool IsSeeThrough)
{
    /// <summary>Merges the meshes that several builders made of one cell, surface by surface.</summary>
    public static MapPiece Join(string name, bool isSeeThrough, MeshBuilder[] builders)
    {
        var meshes = Array.ConvertAll(builders, builder => builder.Build(name));
        var count = meshes.Sum(mesh => mesh.Vertices.Length);
        var (vertices, normals, uvs, colors) = (new Vector3[count], new Vector3[count], new Vector2[count], new Color[count]);
        var indices = new int[count];
        var filled = 0;
        var (parts, surfaces) = (new List<MeshPart>(), new List<Surface>());
        var at = 0;
        var starts = new int[meshes.Length];
        for (var i = 0; i < meshes.Length; i++)
        {
            starts[i] = at;
            meshes[i].Vertices.CopyTo(vertices, at);
            meshes[i].Normals.CopyTo(normals, at);
            meshes[i].Uvs!.CopyTo(uvs, at);
            meshes[i].Colors!.CopyTo(colors, at);
            at += meshes[i].Vertices.Length;
        }
        foreach (var surface in Enum.GetValues<Surface>())
        {
            var start = filled;
            for (var i = 0; i < meshes.Length; i++)
            {
                var runs = meshes[i].Parts ?? [new MeshPart(0, meshes[i].Indices.Length)];
                if ((int)surface >= runs.Length)
                    continue;
                Shift(meshes[i].Indices.AsSpan(runs[(int)surface].Start, runs[(int)surface].Count), indices.AsSpan(filled), starts[i]);
                filled += runs[(int)surface].Count;
            }
            if (filled == start)
                continue;
            parts.Add(new MeshPart(start, filled - start));
            surfaces.Add(surface);
        }
        return new MapPiece(
            new Mesh
            {
                Name = name,
                Vertices = vertices,
                Normals = normals,
                Uvs = uvs,
                Colors = colors,
                Indices = indices,
                Parts = [.. parts],
                IsOnlyDrawn = true,
            },
            [.. surfaces],
            isSeeThrough);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Shift(ReadOnlySpan<int> from, Span<int> to, int by)
    {
        for (var i = 0; i < from.Length; i++)
            to[i] = from[i] + by;
    }
}
