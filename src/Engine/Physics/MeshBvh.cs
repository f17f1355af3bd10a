using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vostrel.Engine;

/// <summary>
/// A bounding volume hierarchy of a mesh's triangles, so that a ray is tested against few of them. Built once for each mesh;
/// any thread may ask for it.
/// </summary>
public sealed class MeshBvh
{
    private const int LeafSize = 4;
    private const int Bins = 12;
    private const int MaxDepth = 60;

    /// <summary>Triangles are hit this far beyond their edges, as a share of their size, so that no ray slips through between two.</summary>
    private const float Seam = 1e-5f;

    private static readonly ConditionalWeakTable<Mesh, Lazy<MeshBvh>> Known = [];

    private readonly Triangle[] _triangles;
    private readonly Node[] _nodes;
    private int _nodeCount = 1;

    private MeshBvh(Mesh mesh)
    {
        var count = mesh.Indices.Length / 3;
        _triangles = new Triangle[count];
        _nodes = new Node[Math.Max(count * 2, 1)];
        var items = new Item[count];
        for (var i = 0; i < count; i++)
        {
            var a = mesh.Vertices[mesh.Indices[i * 3]];
            var b = mesh.Vertices[mesh.Indices[i * 3 + 1]];
            var c = mesh.Vertices[mesh.Indices[i * 3 + 2]];
            items[i] = new Item(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)), i);
        }
        Split(0, items, 0, count, 0);
        Array.Resize(ref _nodes, _nodeCount);
        for (var i = 0; i < count; i++)
        {
            var at = items[i].Index * 3;
            var a = mesh.Vertices[mesh.Indices[at]];
            _triangles[i] = new Triangle(a, mesh.Vertices[mesh.Indices[at + 1]] - a, mesh.Vertices[mesh.Indices[at + 2]] - a);
        }
    }

    /// <summary>Builds the tree the first time, which takes a moment for a whole map: call it while loading.</summary>
    public static MeshBvh Of(Mesh mesh) => Known.GetValue(mesh, static key => new Lazy<MeshBvh>(() => new MeshBvh(key))).Value;

    /// <summary>Whether rays no longer need the mesh itself.</summary>
    internal static bool Has(Mesh mesh) => Known.TryGetValue(mesh, out var tree) && tree.IsValueCreated;

    /// <returns>How far a ray gets before it meets a triangle, from either side, or the greatest distance if it meets none.</returns>
    /// <param name="max">The greatest distance, in multiples of the ray direction's length like the result.</param>
    public float Cast(in Ray ray, float max)
    {
        var distance = max;
        var inverse = new Vector3(Invert(ray.Direction.X), Invert(ray.Direction.Y), Invert(ray.Direction.Z));
        Span<int> waiting = stackalloc int[MaxDepth + 4];
        var count = 0;
        if (_triangles.Length > 0 && Enter(_nodes[0], ray.Origin, inverse, distance) < float.PositiveInfinity)
            waiting[count++] = 0;

        while (count > 0)
        {
            ref readonly var node = ref _nodes[waiting[--count]];
            if (node.Count > 0)
            {
                for (var i = node.First; i < node.First + node.Count; i++)
                {
                    if (Hit(_triangles[i], ray, distance, out var at))
                        distance = at;
                }
                continue;
            }

            var (near, far) = (node.First, node.First + 1);
            var nearAt = Enter(_nodes[near], ray.Origin, inverse, distance);
            var farAt = Enter(_nodes[far], ray.Origin, inverse, distance);
            if (farAt < nearAt)
                (near, far, nearAt, farAt) = (far, near, farAt, nearAt);
            if (farAt < float.PositiveInfinity)
                waiting[count++] = far;
            if (nearAt < float.PositiveInfinity)
                waiting[count++] = near;
        }
        return distance;
    }

    /// <summary>Huge but finite for a ray parallel to a box's face, so that one that runs along the face counts as inside the box.</summary>
    private static float Invert(float direction) => MathF.Abs(direction) < 1e-20f ? 1e20f : 1 / direction;

    /// <summary>A slab test.</summary>
    /// <returns>Where the ray enters the box; infinity when it misses.</returns>
    private static float Enter(in Node node, Vector3 origin, Vector3 inverse, float max)
    {
        var a = (node.Min - origin) * inverse;
        var b = (node.Max - origin) * inverse;
        var near = Vector3.MinNative(a, b);
        var far = Vector3.MaxNative(a, b);
        var enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        var leave = MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, max));
        return enter > leave ? float.PositiveInfinity : enter;
    }

    /// <summary>The Möller–Trumbore test, from either side.</summary>
    private static bool Hit(in Triangle triangle, in Ray ray, float max, out float distance)
    {
        distance = 0;
        var p = Vector3.Cross(ray.Direction, triangle.Edge2);
        var volume = Vector3.Dot(triangle.Edge1, p);
        if (volume == 0)
            return false;
        var scale = 1 / volume;
        var from = ray.Origin - triangle.Corner;
        var u = Vector3.Dot(from, p) * scale;
        if (u < -Seam || u > 1 + Seam)
            return false;
        var q = Vector3.Cross(from, triangle.Edge1);
        var v = Vector3.Dot(ray.Direction, q) * scale;
        if (v < -Seam || u + v > 1 + Seam)
            return false;
        distance = Vector3.Dot(triangle.Edge2, q) * scale;
        return distance >= 0 && distance < max;
    }

    private void Split(int index, Item[] items, int start, int end, int depth)
    {
        var (min, max) = (new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));
        var (low, high) = (min, max);
        for (var i = start; i < end; i++)
        {
            min = Vector3.Min(min, items[i].Min);
            max = Vector3.Max(max, items[i].Max);
            low = Vector3.Min(low, items[i].Center);
            high = Vector3.Max(high, items[i].Center);
        }

        var middle = end - start <= LeafSize || depth == MaxDepth ? start : Partition(items, start, end, low, high);
        if (middle == start || middle == end)
        {
            _nodes[index] = new Node(min, max, start, end - start);
            return;
        }
        var first = _nodeCount;
        _nodeCount += 2;
        _nodes[index] = new Node(min, max, first, 0);
        Split(first, items, start, middle, depth + 1);
        Split(first + 1, items, middle, end, depth + 1);
    }

    /// <summary>Partitions the items at the cheapest of a few cuts, by the surface area heuristic.</summary>
    /// <returns>Where the second part begins.</returns>
    private static int Partition(Item[] items, int start, int end, Vector3 low, Vector3 high)
    {
        Span<(Vector3 Min, Vector3 Max, int Count)> bins = stackalloc (Vector3, Vector3, int)[Bins];
        Span<float> costs = stackalloc float[Bins];
        var (bestCost, bestAxis, bestCut) = (float.PositiveInfinity, -1, 0);
        for (var axis = 0; axis < 3; axis++)
        {
            var width = high[axis] - low[axis];
            if (width <= 0)
                continue;
            var empty = (new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity), 0);
            bins.Fill(empty);
            for (var i = start; i < end; i++)
            {
                ref var bin = ref bins[Bin(items[i], axis, low, width)];
                bin = (Vector3.Min(bin.Min, items[i].Min), Vector3.Max(bin.Max, items[i].Max), bin.Count + 1);
            }

            var sum = empty;
            for (var cut = 1; cut < Bins; cut++)
            {
                Join(ref sum, bins[cut - 1]);
                costs[cut] = Cost(sum);
            }
            sum = empty;
            for (var cut = Bins - 1; cut > 0; cut--)
            {
                Join(ref sum, bins[cut]);
                var cost = costs[cut] + Cost(sum);
                if (cost < bestCost)
                    (bestCost, bestAxis, bestCut) = (cost, axis, cut);
            }
        }
        if (bestAxis < 0)
            return start;

        var middle = start;
        var bestWidth = high[bestAxis] - low[bestAxis];
        for (var i = start; i < end; i++)
        {
            if (Bin(items[i], bestAxis, low, bestWidth) >= bestCut)
                continue;
            (items[i], items[middle]) = (items[middle], items[i]);
            middle++;
        }
        return middle;
    }

    private static int Bin(in Item item, int axis, Vector3 low, float width) =>
        Math.Min((int)((item.Center[axis] - low[axis]) / width * Bins), Bins - 1);

    private static void Join(ref (Vector3 Min, Vector3 Max, int Count) sum, (Vector3 Min, Vector3 Max, int Count) more) =>
        sum = (Vector3.Min(sum.Min, more.Min), Vector3.Max(sum.Max, more.Max), sum.Count + more.Count);

    private static float Cost((Vector3 Min, Vector3 Max, int Count) part)
    {
        if (part.Count == 0)
            return 0;
        var size = part.Max - part.Min;
        return part.Count * (size.X * size.Y + size.Y * size.Z + size.Z * size.X);
    }

    private readonly record struct Triangle(Vector3 Corner, Vector3 Edge1, Vector3 Edge2);

    /// <summary>A leaf has Count triangles, from First on. An inner node has a Count of 0, and its children are at First and First + 1.</summary>
    private readonly record struct Node(Vector3 Min, Vector3 Max, int First, int Count);

    private readonly record struct Item(Vector3 Min, Vector3 Max, int Index)
    {
        public Vector3 Center => (Min + Max) * 0.5f;
    }
}
