using System.Numerics;

namespace Vostrel.Engine;

/// <summary>A shape that rays hit. It follows its object, so a hitbox on a bone follows the pose.</summary>
public abstract class Collider : Component
{
    /// <summary>The middle, in the object's own space.</summary>
    public Vector3 Center { get; set; }

    /// <summary>How far the shape goes from its middle, at most.</summary>
    private protected abstract float Extent { get; }

    internal override void Joined(World world) => world.Physics.Colliders.Add(this);

    internal override void Left(World world) => world.Physics.Colliders.Remove(this);

    /// <param name="ray">In the world, with a direction of length 1.</param>
    internal bool Cast(in Ray ray, float max, out float distance)
    {
        distance = 0;
        ref readonly var matrix = ref Object.Matrix;
        var stretch = MathF.Max(
            new Vector3(matrix.M11, matrix.M12, matrix.M13).LengthSquared(), MathF.Max(
            new Vector3(matrix.M21, matrix.M22, matrix.M23).LengthSquared(),
            new Vector3(matrix.M31, matrix.M32, matrix.M33).LengthSquared()));
        var to = Vector3.Transform(Center, matrix) - ray.Origin;
        var along = Vector3.Dot(to, ray.Direction);
        var reach = Extent * Extent * stretch * 1.0001f;
        var beside = (to - ray.Direction * along).LengthSquared();
        if (beside > reach || along < 0 && to.LengthSquared() > reach || along > max && along - MathF.Sqrt(reach) > max)
            return false;
        if (!Matrix4x4.Invert(matrix, out var inverse))
            return false;

        // The direction keeps its stretched length, so distances are still in world units.
        var local = new Ray(Vector3.Transform(ray.Origin, inverse), Vector3.TransformNormal(ray.Direction, inverse));
        return CastLocal(local, max, out distance);
    }

    /// <param name="max">In multiples of the ray direction's length, like the distance.</param>
    private protected abstract bool CastLocal(in Ray ray, float max, out float distance);
}

/// <summary>A box along its object's axes. Rays that start inside pass through.</summary>
public sealed class BoxCollider : Collider
{
    public Vector3 Size { get; set; } = Vector3.One;

    private protected override float Extent => Size.Length() * 0.5f;

    private protected override bool CastLocal(in Ray ray, float max, out float distance)
    {
        distance = 0;
        var (enter, leave) = (float.NegativeInfinity, max);
        for (var axis = 0; axis < 3; axis++)
        {
            var half = MathF.Abs(Size[axis]) * 0.5f;
            var from = ray.Origin[axis] - Center[axis];
            var speed = ray.Direction[axis];
            if (speed == 0)
            {
                if (MathF.Abs(from) > half)
                    return false;
                continue;
            }
            var side = MathF.Sign(speed);
            enter = MathF.Max(enter, (-side * half - from) / speed);
            leave = MathF.Min(leave, (side * half - from) / speed);
        }
        distance = enter;
        return enter >= 0 && enter <= leave;
    }
}

/// <summary>A sphere. Rays that start inside pass through.</summary>
public sealed class SphereCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    private protected override float Extent => Radius;

    private protected override bool CastLocal(in Ray ray, float max, out float distance) =>
        RayIntersection.HitSphere(ray, Center, Radius, max, out distance);
}

/// <summary>A cylinder with round ends, for limbs. It stands upright in its object. Rays that start inside pass through.</summary>
public sealed class CapsuleCollider : Collider
{
    public float Radius { get; set; } = 0.5f;

    /// <summary>From end to end, the round parts included.</summary>
    public float Height { get; set; } = 2;

    private protected override float Extent => MathF.Max(Height * 0.5f, Radius);

    private protected override bool CastLocal(in Ray ray, float max, out float distance) =>
        RayIntersection.HitCapsule(ray, Center, MathF.Max(Height * 0.5f - Radius, 0), Radius, max, out distance);
}

/// <summary>Ray tests against spheres and upright capsules.</summary>
file static class RayIntersection
{
    public static bool HitSphere(in Ray ray, Vector3 center, float radius, float max, out float distance)
    {
        var from = ray.Origin - center;
        var a = ray.Direction.LengthSquared();
        var b = Vector3.Dot(from, ray.Direction);
        // Measured from the ray's point nearest to the centre, which stays exact over long distances.
        var nearest = from - ray.Direction * (b / a);
        var inside = radius * radius - nearest.LengthSquared();
        distance = inside < 0 ? -1 : -b / a - MathF.Sqrt(inside / a);
        return distance >= 0 && distance <= max;
    }

    public static bool HitCapsule(in Ray ray, Vector3 center, float half, float radius, float max, out float distance)
    {
        distance = 0;
        var from = ray.Origin - center;
        var across = new Vector3(ray.Direction.X, 0, ray.Direction.Z);
        var side = new Vector3(from.X, 0, from.Z);
        var a = across.LengthSquared();
        if (a > 1e-12f)
        {
            var b = Vector3.Dot(side, across);
            var inside = radius * radius - (side - across * (b / a)).LengthSquared();
            if (inside < 0)
                return false;
            distance = -b / a - MathF.Sqrt(inside / a);
            var at = from.Y + ray.Direction.Y * distance;
            if (MathF.Abs(at) <= half)
                return distance >= 0 && distance <= max;
        }

        var top = HitSphere(ray, center + Vector3.UnitY * half, radius, max, out var topDistance);
        var bottom = HitSphere(ray, center - Vector3.UnitY * half, radius, max, out distance);
        if (top && (!bottom || topDistance < distance))
            distance = topDistance;
        return top || bottom;
    }
}
