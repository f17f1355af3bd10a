using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Triangles, wound clockwise as seen from the front, with their normals, texture coordinates and colours.</summary>
public sealed class Mesh
{
    private Vector3[] _vertices = [];
    private Vector3[] _normals = [];
    private int[] _indices = [];
    private Vector2[]? _uvs;
    private Color[]? _colors;
    private Bounds? _bounds;

    public required string Name { get; init; }
    public required Vector3[] Vertices { get => _vertices; init => _vertices = value; }
    public required Vector3[] Normals { get => _normals; init => _normals = value; }
    public Vector2[]? Uvs { get => _uvs; init => _uvs = value; }

    /// <summary>Multiplied with the material's colour; white when absent.</summary>
    public Color[]? Colors { get => _colors; init => _colors = value; }

    /// <summary>The game no longer changes or copies this mesh, so the renderer calls <see cref="ForgetSurface"/> once it is on the GPU.</summary>
    public bool IsOnlyDrawn { get; init; }

    /// <summary>Three for each triangle, of all parts together.</summary>
    public required int[] Indices { get => _indices; init => _indices = value; }

    /// <summary>Submeshes: runs of indices, one for each material; a single run when absent.</summary>
    public MeshPart[]? Parts { get; init; }

    /// <summary>For skinned meshes: up to two bones for each vertex.</summary>
    public BoneWeight[]? Weights { get; init; }

    /// <summary>For skinned meshes: from the mesh's space to each bone's.</summary>
    public Matrix4x4[]? BindPoses { get; init; }

    /// <summary>The renderer's handle.</summary>
    public object? Handle { get; set; }

    public Bounds Bounds => _bounds ??= Bounds.Around(Vertices);

    /// <summary>Frees the normals, texture coordinates and colours, and also the positions and triangles, unless raycasts may still need them.</summary>
    public void ForgetSurface()
    {
        (_normals, _uvs, _colors) = ([], null, null);
        if (!MeshBvh.Has(this))
            return;
        _bounds ??= Bounds.Around(_vertices);
        (_vertices, _indices) = ([], []);
    }
}

public readonly record struct MeshPart(int Start, int Count);

/// <summary>The first bone has the given weight, the second the rest.</summary>
public readonly record struct BoneWeight(byte First, byte Second, float Weight);

/// <summary>An axis-aligned box.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) * 0.5f;
    public Vector3 Size => Max - Min;

    public static Bounds Around(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty)
            return default;
        var (min, max) = (points[0], points[0]);
        foreach (var point in points)
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        return new Bounds(min, max);
    }
}
