using System.Numerics;
using System.Runtime.CompilerServices;
using Vostrel.Engine;
using RoundCorner = (System.Numerics.Vector3 Place, System.Numerics.Vector3 Normal, System.Numerics.Vector2 Uv);

namespace Vostrel.Game.Content;

/// <summary>
/// Puts a mesh together from primitives, flat-shaded and with vertex colours. Each of them is placed by
/// <see cref="Place"/>, and belongs to the part and the bone that are current when it is added.
/// </summary>
// AggressiveOptimization, because most meshes are made in the first second, before tiered compilation would optimise anything.
public sealed class MeshBuilder
{
    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector3> _normals = [];
    private readonly List<Vector2> _uvs = [];
    private readonly List<Color> _colors = [];
    private readonly List<BoneWeight> _weights = [];
    private readonly List<List<int>> _parts = [[]];

    /// <summary>Transform from the next primitive's own space to the mesh's.</summary>
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    public Color Color { get; set; } = Color.White;

    /// <summary>The material that the next primitives belong to.</summary>
    public int Part { get; set; }

    /// <summary>The bones that the next primitives follow, for skinned meshes.</summary>
    public BoneWeight Bone { get; set; } = new(0, 0, 1);

    /// <summary>Round solids get no more sides than this, however many they ask for: few are enough for what is only seen from afar.</summary>
    public int MaxSides { get; set; } = int.MaxValue;

    /// <summary>Shades the sides of cylinders and balls smooth, and lays the texture around them.</summary>
    public bool IsRound { get; set; }

    /// <summary>Length in the world of one repeat of a texture. Without a texture, 0 leaves out its coordinates.</summary>
    public float TextureSize { get; set; } = 1;

    public MeshBuilder At(Vector3 position, Vector3 euler = default, Vector3? scale = null)
    {
        Place = Matrix4x4.CreateScale(scale ?? Vector3.One)
            * Matrix4x4.CreateFromQuaternion(Angles.FromEuler(euler))
            * Matrix4x4.CreateTranslation(position);
        return this;
    }

    /// <summary>A flat triangle, seen from the side on which its corners run clockwise.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Triangle(Vector3 a, Vector3 b, Vector3 c)
    {
        a = Vector3.Transform(a, Place);
        b = Vector3.Transform(b, Place);
        c = Vector3.Transform(c, Place);
        // In a left-handed world this points towards the side from which a, b, c run clockwise.
        var normal = Vector3.Cross(b - a, c - a);
        if (normal.LengthSquared() < 1e-14f)
            return;
        normal = Vector3.Normalize(normal);
        if (Place.GetDeterminant() < 0)
        {
            (b, c) = (c, b);
            normal = -normal;
        }
        Corner(a, normal);
        Corner(b, normal);
        Corner(c, normal);
    }

    /// <summary>A flat triangle with a colour for each corner. <see cref="Place"/> must not mirror it, which would swap two of them.</summary>
    public void Triangle((Vector3 Place, Color Color) a, (Vector3 Place, Color Color) b, (Vector3 Place, Color Color) c)
    {
        var count = _colors.Count;
        Triangle(a.Place, b.Place, c.Place);
        if (_colors.Count == count)
            return;
        (_colors[count], _colors[count + 1], _colors[count + 2]) = (a.Color, b.Color, c.Color);
    }

    /// <summary>A smooth-shaded triangle with a normal for each corner. Those aren't transformed: <see cref="Place"/> may only translate.</summary>
    public void Triangle(
        (Vector3 Place, Color Color) a, (Vector3 Place, Color Color) b, (Vector3 Place, Color Color) c, (Vector3 A, Vector3 B, Vector3 C) normals)
    {
        var count = _normals.Count;
        Triangle(a, b, c);
        if (_normals.Count > count)
            (_normals[count], _normals[count + 1], _normals[count + 2]) = normals;
    }

    /// <summary>A flat or slightly bent four-sided face; corners run clockwise as seen from the front.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>A smooth-shaded quad with a normal and a texture coordinate for each corner. <see cref="Place"/> must not mirror it.</summary>
    public void Quad(RoundCorner a, RoundCorner b, RoundCorner c, RoundCorner d)
    {
        Half(a, b, c);
        Half(a, c, d);

        void Half(RoundCorner a, RoundCorner b, RoundCorner c)
        {
            var count = _normals.Count;
            Triangle(a.Place, b.Place, c.Place);
            if (_normals.Count == count)
                return;
            foreach (var (_, normal, uv) in (ReadOnlySpan<RoundCorner>)[a, b, c])
            {
                _uvs[count] = uv;
                _normals[count++] = Vector3.Normalize(Vector3.TransformNormal(normal, Place));
            }
        }
    }

    /// <summary>A box around the origin, whose top can have another size than its bottom.</summary>
    /// <param name="taper">Size of the top as a share of the bottom, along x and z.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Box(Vector3 size, Vector2? taper = null)
    {
        var h = size * 0.5f;
        var t = taper ?? Vector2.One;
        Vector3 P(float x, float y, float z) => new(x * h.X * (y > 0 ? t.X : 1), y * h.Y, z * h.Z * (y > 0 ? t.Y : 1));
        Quad(P(-1, -1, -1), P(-1, 1, -1), P(1, 1, -1), P(1, -1, -1));
        Quad(P(1, -1, 1), P(1, 1, 1), P(-1, 1, 1), P(-1, -1, 1));
        Quad(P(1, -1, -1), P(1, 1, -1), P(1, 1, 1), P(1, -1, 1));
        Quad(P(-1, -1, 1), P(-1, 1, 1), P(-1, 1, -1), P(-1, -1, -1));
        Quad(P(-1, 1, -1), P(-1, 1, 1), P(1, 1, 1), P(1, 1, -1));
        Quad(P(-1, -1, 1), P(-1, -1, -1), P(1, -1, -1), P(1, -1, 1));
    }

    /// <summary>A cylinder or cone along y around the origin.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Cylinder(float bottom, float top, float height, int sides = 10, bool caps = true)
    {
        var h = height * 0.5f;
        sides = Math.Min(sides, MaxSides);
        var turns = Turns(MathF.Max(bottom, top));
        for (var i = 0; i < sides; i++)
        {
            var (x0, z0) = Around(i, sides);
            var (x1, z1) = Around(i + 1, sides);
            var (a, b) = (new Vector3(x0 * bottom, -h, z0 * bottom), new Vector3(x1 * bottom, -h, z1 * bottom));
            var (c, d) = (new Vector3(x1 * top, h, z1 * top), new Vector3(x0 * top, h, z0 * top));
            if (IsRound)
            {
                var (n0, n1) = (new Vector3(x0, (bottom - top) / height, z0), new Vector3(x1, (bottom - top) / height, z1));
                var (u0, u1) = (turns * i / sides, turns * (i + 1) / sides);
                Quad((a, n0, new(u0, h / TextureSize)), (d, n0, new(u0, -h / TextureSize)), (c, n1, new(u1, -h / TextureSize)), (b, n1, new(u1, h / TextureSize)));
            }
            else
            {
                Quad(a, d, c, b);
            }
            if (!caps)
                continue;
            Triangle(new Vector3(0, h, 0), c, d);
            Triangle(new Vector3(0, -h, 0), a, b);
        }
    }

    /// <summary>A sphere around the origin. Scaled by <see cref="Place"/>, it makes eggs and pebbles.</summary>
    public void Ball(float radius, int sides = 10, int rings = 6)
    {
        Vector3 P(int ring, int side)
        {
            var height = MathF.PI * ring / rings;
            var (x, z) = Around(side, sides);
            return new Vector3(x * MathF.Sin(height), MathF.Cos(height), z * MathF.Sin(height)) * radius;
        }
        var turns = Turns(radius);
        RoundCorner Round(int ring, int side) => (P(ring, side), P(ring, side), new Vector2(turns * side / sides, turns * ring / (2 * rings)));
        for (var ring = 0; ring < rings; ring++)
        {
            for (var side = 0; side < sides; side++)
            {
                if (IsRound)
                    Quad(Round(ring + 1, side), Round(ring, side), Round(ring, side + 1), Round(ring + 1, side + 1));
                else
                    Quad(P(ring + 1, side), P(ring, side), P(ring, side + 1), P(ring + 1, side + 1));
            }
        }
    }

    /// <summary>A solid between cross sections, each a ring with the same number of corners, counter-clockwise seen from its end.</summary>
    public void Loft(IReadOnlyList<Vector3[]> rings, bool caps = true)
    {
        for (var r = 0; r + 1 < rings.Count; r++)
        {
            var (low, high) = (rings[r], rings[r + 1]);
            for (var i = 0; i < low.Length; i++)
            {
                var next = (i + 1) % low.Length;
                Quad(low[i], high[i], high[next], low[next]);
            }
        }
        if (!caps)
            return;
        Cap(rings[^1], front: true);
        Cap(rings[0], front: false);
    }

    public Mesh Build(string name, Matrix4x4[]? bindPoses = null)
    {
        var indices = new List<int>();
        var parts = new List<MeshPart>();
        foreach (var part in _parts)
        {
            parts.Add(new MeshPart(indices.Count, part.Count));
            indices.AddRange(part);
        }
        return new Mesh
        {
            Name = name,
            Vertices = [.. _vertices],
            Normals = [.. _normals],
            Uvs = TextureSize > 0 ? [.. _uvs] : null,
            Colors = [.. _colors],
            Indices = [.. indices],
            Parts = parts.Count > 1 ? [.. parts] : null,
            Weights = bindPoses == null ? null : [.. _weights],
            BindPoses = bindPoses,
        };
    }

    /// <returns>How often the texture repeats around a circle. From the first repeat on it is a whole number, which leaves no seam.</returns>
    private float Turns(float radius)
    {
        var turns = MathF.Tau * radius / TextureSize;
        return turns < 0.5f ? turns : MathF.Max(MathF.Round(turns), 1);
    }

    private static (float X, float Z) Around(int step, int steps)
    {
        var angle = MathF.Tau * (step % steps) / steps;
        return (MathF.Cos(angle), MathF.Sin(angle));
    }

    private void Cap(Vector3[] ring, bool front)
    {
        var middle = Vector3.Zero;
        foreach (var corner in ring)
            middle += corner;
        middle /= ring.Length;
        for (var i = 0; i < ring.Length; i++)
        {
            var next = ring[(i + 1) % ring.Length];
            if (front)
                Triangle(middle, next, ring[i]);
            else
                Triangle(middle, ring[i], next);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Corner(Vector3 position, Vector3 normal)
    {
        while (_parts.Count <= Part)
            _parts.Add([]);
        _parts[Part].Add(_vertices.Count);
        _vertices.Add(position);
        _normals.Add(normal);
        _colors.Add(Color);
        _weights.Add(Bone);

        if (TextureSize <= 0)
            return;
        // Box mapping: textures lie flat on whichever plane the face is nearest to.
        var size = Vector3.Abs(normal);
        var uv = size.Y > size.X && size.Y > size.Z ? new Vector2(position.X, position.Z)
            : size.X > size.Z ? new Vector2(position.Z, -position.Y)
            : new Vector2(position.X, -position.Y);
        _uvs.Add(uv / TextureSize);
    }
}
