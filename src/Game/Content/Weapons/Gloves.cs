using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Sews a soldier's gloves around the lines of a hand.</summary>
internal static class Gloves
{
    public static void Build(MeshBuilder shape, HandPose pose, SoldierColors colors)
    {
        shape.Color = colors.Glove;
        shape.Tube(9, pose.Across, [.. pose.Palm.Select((place, i) => (place, pose.Wide[i], pose.Deep[i]))]);
        for (var i = 0; i < pose.Fingers.Length; i++)
            Finger(shape, colors.Glove * (i % 2 == 0 ? 0.96f : 1.14f), 0.0118f - i * 0.0005f, pose.Fingers[i]);
        Finger(shape, colors.Glove * 1.14f, 0.0135f, pose.Thumb);
        if (pose.Back == default)
            return;

        // Hard knuckles.
        var space = shape.Place;
        shape.Color = colors.Plate * 1.25f;
        foreach (var finger in pose.Fingers)
        {
            shape.At(finger[0] + pose.Back * 0.009f, new(0, 0, MathF.Atan2(-pose.Back.X, pose.Back.Y) / Angles.ToRadians));
            shape.Place *= space;
            shape.Box(new(0.0205f, 0.009f, 0.03f), new(0.75f, 0.6f));
        }
        shape.Place = space;
    }

    private static void Finger(MeshBuilder shape, Color color, float thick, Vector3[] joints)
    {
        shape.Color = color;
        var rings = new List<(Vector3, float, float)>();
        for (var i = 0; i < joints.Length; i++)
        {
            var at = thick * (1 - 0.07f * i);
            rings.Add((joints[i], at, at));
            if (i > 0 && i < joints.Length - 1)
                continue;
            var inner = i == 0 ? joints[1] : joints[^2];
            var tip = (joints[i] + Vector3.Normalize(joints[i] - inner) * thick * 0.6f, at * 0.55f, at * 0.55f);
            if (i == 0)
                rings.Insert(0, tip);
            else
                rings.Add(tip);
        }
        // Across the plane in which it bends, and so never along one of its bones.
        shape.Tube(7, Vector3.Cross(joints[1] - joints[0], joints[^1] - joints[^2]), [.. rings]);
    }
}
