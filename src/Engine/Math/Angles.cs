using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Rotations of the left-handed world: y up, yaw from +z towards +x, positive pitch looks down, all in degrees.</summary>
public static class Angles
{
    public const float ToRadians = MathF.PI / 180;
    public const float ToDegrees = 180 / MathF.PI;

    /// <param name="euler">Pitch, yaw and roll; roll is applied first, yaw last.</param>
    public static Quaternion FromEuler(Vector3 euler) =>
        Quaternion.CreateFromYawPitchRoll(euler.Y * ToRadians, euler.X * ToRadians, euler.Z * ToRadians);

    public static Quaternion FromEuler(float pitch, float yaw, float roll) => FromEuler(new Vector3(pitch, yaw, roll));

    /// <returns>Pitch, yaw and roll, each from 0 up to 360.</returns>
    public static Vector3 ToEuler(Quaternion rotation)
    {
        var forward = Vector3.Transform(Vector3.UnitZ, rotation);
        var pitch = MathF.Asin(Math.Clamp(-forward.Y, -1, 1));
        var right = Vector3.Transform(Vector3.UnitX, rotation);
        float yaw, roll;
        if (MathF.Abs(forward.Y) > 0.99999f)
        {
            // Gimbal lock: looking straight up or down, yaw and roll share an axis, and all of it counts as yaw.
            yaw = MathF.Atan2(-right.Z, right.X);
            roll = 0;
        }
        else
        {
            yaw = MathF.Atan2(forward.X, forward.Z);
            var up = Vector3.Transform(Vector3.UnitY, rotation);
            roll = MathF.Atan2(right.Y, up.Y);
        }
        return new Vector3(Turn(pitch * ToDegrees), Turn(yaw * ToDegrees), Turn(roll * ToDegrees));
    }

    /// <summary>The same direction as an angle from 0 up to 360.</summary>
    public static float Turn(float degrees)
    {
        var turned = degrees % 360;
        if (turned < 0)
            turned += 360;
        return turned >= 360 ? 0 : turned;
    }

    /// <summary>The shortest way from one angle to another, -180 to 180.</summary>
    public static float Difference(float from, float to)
    {
        var turn = Turn(to - from);
        return turn > 180 ? turn - 360 : turn;
    }

    /// <summary>The rotation that looks along a direction.</summary>
    public static Quaternion Look(Vector3 direction, Vector3? up = null)
    {
        if (direction.LengthSquared() < 1e-12f)
            return Quaternion.Identity;

        var forward = Vector3.Normalize(direction);
        var side = Vector3.Cross(up ?? Vector3.UnitY, forward);
        var right = side.LengthSquared() < 1e-10f ? Vector3.UnitX : Vector3.Normalize(side);
        var above = Vector3.Cross(forward, right);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            right.X, right.Y, right.Z, 0,
            above.X, above.Y, above.Z, 0,
            forward.X, forward.Y, forward.Z, 0,
            0, 0, 0, 1));
    }

    /// <summary>The shortest rotation from one direction to another, both of length 1.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to) => Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to)));

    /// <summary>The direction at right angles to an axis of length 1 that is nearest to a given one.</summary>
    public static Vector3 Across(Vector3 direction, Vector3 axis) => Vector3.Normalize(direction - axis * Vector3.Dot(direction, axis));

    /// <summary>Rotates towards another rotation by at most this many degrees.</summary>
    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees)
    {
        var cosine = Math.Clamp(MathF.Abs(Quaternion.Dot(from, to)), 0, 1);
        var angle = 2 * MathF.Acos(cosine) * ToDegrees;
        return angle <= maxDegrees || angle < 1e-4f ? to : Quaternion.Slerp(from, to, maxDegrees / angle);
    }
}
