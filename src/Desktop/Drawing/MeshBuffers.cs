using System.Collections.Concurrent;
using System.Numerics;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>A mesh's vertex and index buffers on the GPU.</summary>
internal sealed class MeshBuffers
{
    private static readonly ConcurrentQueue<(object Owner, uint Array, uint Vertices, uint Indices)> Abandoned = new();

    private readonly object _owner;
    private readonly uint _array;
    private readonly uint _vertices;
    private readonly uint _indices;

    private MeshBuffers(Mesh mesh, object owner)
    {
        _owner = owner;
        var packed = mesh.Handle as MeshPacker ?? new MeshPacker(mesh);
        var (vertices, indices) = (packed.Vertices, packed.Indices);
        IsShort = vertices.Length <= ushort.MaxValue;
        Chunks = packed.Chunks;
        Reach = ReachOf(mesh);

        _array = Gl.GenVertexArray();
        _vertices = Gl.GenBuffer();
        _indices = Gl.GenBuffer();
        Gl.BindVertexArray(_array);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        Gl.BufferData<MeshVertex>(BufferTargetARB.ArrayBuffer, vertices, BufferUsageARB.StaticDraw);

        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        if (IsShort)
            Gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, Array.ConvertAll(indices, index => (ushort)index), BufferUsageARB.StaticDraw);
        else
            Gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);

        MeshVertex.Describe();
        Gl.BindVertexArray(0);
        if (mesh.IsOnlyDrawn)
            mesh.ForgetSurface();
    }

    // Meshes come and go with their scenes, but GPU buffers can only be freed on the window's thread.
    ~MeshBuffers() => Abandoned.Enqueue((_owner, _array, _vertices, _indices));

    public uint VertexArray => _array;
    public MeshChunk[] Chunks { get; }
    public bool IsShort { get; }

    /// <summary>The farthest that a skinned mesh's surface lies from its bones.</summary>
    public float Reach { get; }

    /// <param name="owner">The present window's renderer; buffers of an earlier one are made again.</param>
    public static MeshBuffers Of(Mesh mesh, object owner)
    {
        if (mesh.Handle is MeshBuffers buffers && buffers._owner == owner)
            return buffers;
        buffers = new MeshBuffers(mesh, owner);
        mesh.Handle = buffers;
        return buffers;
    }

    /// <summary>Packs all new meshes of an opened scene in parallel. Their buffers are made afterwards, one by one.</summary>
    public static void PackAll(List<MeshRenderer> renderers, object owner)
    {
        var fresh = new HashSet<Mesh>(ReferenceEqualityComparer.Instance);
        foreach (var renderer in renderers)
        {
            if (renderer.Mesh is { Handle: not MeshPacker } mesh && !Has(mesh, owner))
                fresh.Add(mesh);
        }
        if (fresh.Count > 1)
            Parallel.ForEach(fresh, static mesh => mesh.Handle = new MeshPacker(mesh));
    }

    public static bool Has(Mesh mesh, object owner) => (mesh.Handle as MeshBuffers)?._owner == owner;

    public static void FreeAbandoned(object owner)
    {
        while (Abandoned.TryDequeue(out var left))
        {
            if (left.Owner != owner)
                continue;
            Gl.DeleteVertexArray(left.Array);
            Gl.DeleteBuffer(left.Vertices);
            Gl.DeleteBuffer(left.Indices);
        }
    }

    private static float ReachOf(Mesh mesh)
    {
        if (mesh.Weights == null || mesh.BindPoses == null)
            return 0;
        var reach = 0f;
        for (var i = 0; i < mesh.Vertices.Length; i++)
            reach = Math.Max(reach, Vector3.Transform(mesh.Vertices[i], mesh.BindPoses[mesh.Weights[i].First]).LengthSquared());
        return MathF.Sqrt(reach);
    }
}
