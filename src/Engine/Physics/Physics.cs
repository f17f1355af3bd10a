using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Where a ray met a collider.</summary>
public readonly record struct RayHit(Vector3 Point, float Distance, Collider Collider)
{
    public SceneObject Object => Collider.Object;
}

/// <summary>Raycasts against the world's colliders, where they are at this moment.</summary>
public sealed class Physics
{
    public const int EveryLayer = ~0;

    internal List<Collider> Colliders { get; } = [];

    /// <summary>The nearest hit.</summary>
    /// <param name="mask">One bit for each layer that counts.</param>
    public bool Raycast(in Ray ray, float max, int mask, out RayHit hit)
    {
        hit = default;
        var straight = new Ray(ray.Origin, Vector3.Normalize(ray.Direction));
        foreach (var collider in Colliders)
        {
            if ((mask & 1 << collider.Object.Layer) == 0 || !collider.Cast(straight, max, out var distance))
                continue;
            max = distance;
            hit = new RayHit(straight.At(distance), distance, collider);
        }
        return hit.Collider != null;
    }

    /// <summary>Replaces the list's contents with the first hit on each collider along the ray, nearest first.</summary>
    public void RaycastAll(in Ray ray, float max, int mask, List<RayHit> hits)
    {
        hits.Clear();
        var straight = new Ray(ray.Origin, Vector3.Normalize(ray.Direction));
        foreach (var collider in Colliders)
        {
            if ((mask & 1 << collider.Object.Layer) != 0 && collider.Cast(straight, max, out var distance))
                hits.Add(new RayHit(straight.At(distance), distance, collider));
        }
        hits.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }
}
