using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Neighbouring triangles of one material, with their bounding box.</summary>
internal readonly record struct MeshChunk(int Part, int Start, int Count, Vector3 Center, Vector3 Half);

/// <summary>
/// Prepares a mesh for the GPU: equal vertices become one, and large meshes are sorted into
/// chunks, so that only those in view need drawing. Runs once for each mesh, mostly while a scene opens, so the JIT
/// has to optimise its loops from the start.
/// </summary>
internal sealed class MeshPacker
{
    /// <summary>The most triangles in a chunk. To a graphics card, a draw call costs more than triangles out of view; to software rendering, less.</summary>
    private static int ChunkSize => GraphicsCard.IsSoftware ? 450 : 900;

    private readonly Mesh _mesh;
    private readonly List<MeshChunk> _chunks = [];
    private readonly int[] _order;
    private readonly Vector3[] _middles;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public MeshPacker(Mesh mesh)
    {
        _mesh = mesh;
        var count = mesh.Indices.Length / 3;
        _order = new int[count];
        _middles = new Vector3[count];
        for (var i = 0; i < count; i++)
        {
            _order[i] = i;
            _middles[i] = (Corner(i, 0) + Corner(i, 1) + Corner(i, 2)) / 3;
        }

        var parts = mesh.Parts ?? [new MeshPart(0, mesh.Indices.Length)];
        for (var i = 0; i < parts.Length; i++)
        {
            if (parts[i].Count > 0)
                Split(i, parts[i].Start / 3, parts[i].Count / 3);
        }
        Chunks = [.. _chunks];
        (Vertices, Indices) = Join();
    }

    public MeshChunk[] Chunks { get; }
    public MeshVertex[] Vertices { get; }
    public int[] Indices { get; }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Vector3 Corner(int triangle, int corner) => _mesh.Vertices[_mesh.Indices[triangle * 3 + corner]];

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Split(int part, int start, int count)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var triangle in _order.AsSpan(start, count))
        {
            for (var corner = 0; corner < 3; corner++)
            {
                min = Vector3.Min(min, Corner(triangle, corner));
                max = Vector3.Max(max, Corner(triangle, corner));
            }
        }
        // A skinned mesh has one bounding box for all its chunks.
        if (count <= ChunkSize || _mesh.Weights != null)
        {
            _chunks.Add(new MeshChunk(part, start * 3, count * 3, (min + max) * 0.5f, (max - min) * 0.5f));
            return;
        }

        var size = max - min;
        var axis = size.X >= size.Y && size.X >= size.Z ? 0 : size.Z >= size.Y ? 2 : 1;
        var keys = new float[count];
        for (var i = 0; i < count; i++)
            keys[i] = _middles[_order[start + i]][axis];
        MemoryExtensions.Sort(keys.AsSpan(), _order.AsSpan(start, count));
        Split(part, start, count / 2);
        Split(part, start + count / 2, count - count / 2);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private (MeshVertex[], int[]) Join()
    {
        var vertices = new MeshVertex[_mesh.Vertices.Length];
        var indices = new int[_mesh.Indices.Length];
        var table = new int[BitOperations.RoundUpToPowerOf2((uint)vertices.Length * 2 + 1)];
        var count = 0;
        for (var i = 0; i < indices.Length; i++)
        {
            var vertex = Pack(_mesh.Indices[_order[i / 3] * 3 + i % 3]);
            var slot = Hash(vertex) & table.Length - 1;
            while (table[slot] != 0 && !AreEqual(vertices[table[slot] - 1], vertex))
                slot = slot + 1 & table.Length - 1;
            if (table[slot] == 0)
            {
                vertices[count++] = vertex;
                table[slot] = count;
            }
            indices[i] = table[slot] - 1;
        }
        return (vertices[..count], indices);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private MeshVertex Pack(int index)
    {
        var bone = _mesh.Weights is { } weights ? weights[index] : default;
        return new MeshVertex
        {
            Place = _mesh.Vertices[index],
            Normal = MeshVertex.Pack(_mesh.Normals[index]),
            Color = (_mesh.Colors is { } colors ? colors[index] : Color.White).ToBytes(),
            Uv = _mesh.Uvs is { } uvs ? uvs[index] : default,
            Bones = bone.First | (uint)bone.Second << 8 | (uint)MathF.Round(Math.Clamp(bone.Weight, 0, 1) * 255) << 16,
        };
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static ReadOnlySpan<ulong> Bits(in MeshVertex vertex) =>
        MemoryMarshal.Cast<MeshVertex, ulong>(MemoryMarshal.CreateReadOnlySpan(in vertex, 1));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static bool AreEqual(in MeshVertex a, in MeshVertex b) => Bits(a).SequenceEqual(Bits(b));

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static int Hash(in MeshVertex vertex)
    {
        var bits = Bits(vertex);
        var hash = (bits[0] * 31 + bits[1]) * 0x9E3779B97F4A7C15 ^ (bits[2] * 31 + bits[3]) * 0xC2B2AE3D27D4EB4F;
        return (int)(hash >> 33);
    }
}
