using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Sews a soldier's gloves around the lines of a hand.</summary>
internal static class Gloves
{
    /// <param name="isNear">Adds what shows on the player's own hands alone: joints, the ball of the thumb, and leather on fingertips and palm.</param>
    public static void Build(MeshBuilder shape, HandPose pose, SoldierColors colors, bool isNear = false)
    {
        shape.Color = colors.Glove;
        shape.Tube(isNear ? 12 : 9, pose.Across, [.. pose.Palm.Select((place, i) => (place, pose.Wide[i], pose.Deep[i]))]);
        for (var i = 0; i < pose.Fingers.Length; i++)
            Finger(shape, colors.Glove * (i % 2 == 0 ? 0.96f : 1.14f), 0.0123f - i * 0.0004f, pose.Fingers[i], isNear);
        if (isNear)
            Detail(shape, pose, colors);
        else
            Finger(shape, colors.Glove * 1.14f, 0.0135f, pose.Thumb, isNear: false);
        if (pose.Back != default)
            Knuckles(shape, pose, colors.Plate * 1.25f);
    }

    private static void Detail(MeshBuilder shape, HandPose pose, SoldierColors colors)
    {
        // As dark as the palm: its ball would stand out as splinters where it comes through.
        shape.Color = colors.Glove;
        Thumb(shape, pose);
        shape.Color = Color.Lerp(colors.Glove, colors.Leather, 0.4f) * 0.8f;
        Tip(shape, 0.0134f, pose.Thumb);
        foreach (var finger in pose.Fingers)
            Tip(shape, 0.0122f, finger);
        // Without knuckle guards, it is the palm that can be seen.
        if (pose.Back == default)
            Pad(shape, pose);
    }

    /// <summary>Hard knuckle guards that follow the curve of the hand.</summary>
    private static void Knuckles(MeshBuilder shape, HandPose pose, Color color)
    {
        var (space, wide, deep) = (shape.Place, pose.Wide[3], pose.Deep[3]);
        var turn = MathF.Atan2(-pose.Back.X, pose.Back.Y) / Angles.ToRadians;
        shape.Color = color;
        for (var i = -1.5f; i <= 1.5f; i++)
        {
            var along = i * 0.0225f;
            var high = wide * MathF.Sqrt(1 - along * along / (deep * deep));
            var lean = MathF.Atan2(along / (deep * deep), high / (wide * wide)) / Angles.ToRadians;
            shape.At(pose.Palm[3] + pose.Back * (high + 0.0005f) + pose.Across * along, new(0, 0, turn + lean));
            shape.Place *= space;
            shape.Box(new(0.0215f, 0.009f, 0.027f), new(0.75f, 0.6f));
        }
        shape.Place = space;
    }

    /// <summary>The thumb with its ball, which begins at the wrist.</summary>
    private static void Thumb(MeshBuilder shape, HandPose pose)
    {
        var (wrist, root, joint, middle, end) = (pose.Palm[0], pose.Thumb[0], pose.Thumb[1], pose.Thumb[2], pose.Thumb[3]);
        shape.Tube(10, Vector3.Cross(joint - root, end - middle),
            Round(Vector3.Lerp(wrist, root, 0.15f), 0.009f), Round(Vector3.Lerp(wrist, root, 0.5f), 0.0165f), Round(root, 0.0195f), Round(Vector3.Lerp(root, joint, 0.6f), 0.0158f),
            Round(joint, 0.0148f), Round(Vector3.Lerp(joint, middle, 0.5f), 0.0128f), Round(middle, 0.0136f), Round(Vector3.Lerp(middle, end, 0.6f), 0.0122f), Round(end, 0.0115f));
    }

    /// <summary>A leather pad on the outer half of the palm.</summary>
    private static void Pad(MeshBuilder shape, HandPose pose)
    {
        var axis = Vector3.Normalize(pose.Palm[2] - pose.Palm[0]);
        var up = Angles.Across(pose.Across, axis);
        var side = Vector3.Cross(axis, up);
        shape.Tube(10, up,
            (pose.Palm[0] - side * 0.008f + up * 0.014f, 0.008f, 0.006f), (pose.Palm[1] - side * 0.013f + up * 0.013f, 0.0175f, 0.012f),
            (pose.Palm[2] - side * 0.018f + up * 0.008f, 0.0175f, 0.012f), (pose.Palm[3] - side * 0.016f + up * 0.002f, 0.009f, 0.007f));
    }

    private static void Finger(MeshBuilder shape, Color color, float thick, Vector3[] joints, bool isNear)
    {
        shape.Color = color;
        var rings = new List<(Vector3, float, float)> { Round(joints[0] + Vector3.Normalize(joints[0] - joints[1]) * thick * 0.6f, thick * 0.55f) };
        for (var i = 0; i < joints.Length; i++)
        {
            var at = thick * (1 - 0.05f * i);
            rings.Add(Round(joints[i], at));
            if (isNear && i + 1 < joints.Length)
                rings.Add(Round(Vector3.Lerp(joints[i], joints[i + 1], 0.5f), at * 0.91f));
        }
        var last = thick * (1.05f - 0.05f * joints.Length);
        rings.Add(Round(joints[^1] + Vector3.Normalize(joints[^1] - joints[^2]) * thick * 0.6f, last * 0.55f));
        shape.Tube(isNear ? 10 : 8, Front(joints), [.. rings]);
    }

    /// <summary>Leather over the last joint of a finger.</summary>
    private static void Tip(MeshBuilder shape, float thick, Vector3[] joints)
    {
        var (before, end) = (joints[^2], joints[^1]);
        var way = Vector3.Normalize(end - before) * thick;
        shape.Tube(10, Front(joints), Round(end - way * 0.75f, thick * 0.85f), Round(end - way * 0.7f, thick), Round(end + way * 0.15f, thick * 0.96f), Round(end + way * 0.6f, thick * 0.72f), Round(end + way * 0.82f, thick * 0.3f));
    }

    private static (Vector3, float, float) Round(Vector3 center, float radius) => (center, radius, radius);

    /// <summary>At right angles to the plane in which a finger bends, and so never along one of its bones.</summary>
    private static Vector3 Front(Vector3[] joints) => Vector3.Cross(joints[1] - joints[0], joints[^1] - joints[^2]);
}
