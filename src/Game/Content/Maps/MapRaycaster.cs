using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Casts rays against a map's meshes, for ground heights and lines of sight.</summary>
internal sealed class MapRaycaster(IEnumerable<MapPiece> pieces)
{
    private const float Sky = 400;

    // Spots on whole numbers often lie right on the seam of two facets, where a ray straight down may slip through.
    private const float Aside = 0.0017f;

    private readonly MeshBvh[] _solids = TreesOf(pieces.Where(piece => !piece.IsSeeThrough)), _leaves = TreesOf(pieces.Where(piece => piece.IsSeeThrough));

    /// <summary>The highest surface at a spot that is not above the given height.</summary>
    public float Ground(float x, float z, float below = Sky) =>
        below - Cast(new Ray(new Vector3(x + Aside, below, z + Aside), -Vector3.UnitY), Sky * 2);

    /// <summary>Nothing solid stands between two points.</summary>
    public bool HasLineOfSight(Vector3 from, Vector3 to) => IsFree(_solids, from, to);

    /// <summary>Neither leaves nor nets hang between two points.</summary>
    public bool IsFreeOfLeaves(Vector3 from, Vector3 to) => IsFree(_leaves, from, to);

    /// <returns>How far a ray gets before something solid, at most the given length.</returns>
    public float Cast(in Ray ray, float length) => Cast(_solids, ray, length);

    private static MeshBvh[] TreesOf(IEnumerable<MapPiece> pieces) => [.. pieces.AsParallel().Select(piece => MeshBvh.Of(piece.Mesh))];

    private static bool IsFree(MeshBvh[] trees, Vector3 from, Vector3 to)
    {
        var length = Vector3.Distance(from, to);
        return Cast(trees, new Ray(from, (to - from) / length), length) >= length;
    }

    private static float Cast(MeshBvh[] trees, in Ray ray, float length)
    {
        foreach (var tree in trees)
            length = tree.Cast(ray, length);
        return length;
    }
}
