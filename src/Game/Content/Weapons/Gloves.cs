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
            Finger(shape, colors.Glove * (i % 2 == 0 ? 0.96f : 1.14f), 0.0123f - i * 0.0004f, pose.Fingers[i]);
        Finger(shape, colors.Glove * 1.14f, 0.0135f, pose.Thumb);
        if (pose.Back == default)
            return;

        // Hard knuckle guards that follow the curve of the hand.
        var (space, wide, deep) = (shape.Place, pose.Wide[3], pose.Deep[3]);
        var turn = MathF.Atan2(-pose.Back.X, pose.Back.Y) / Angles.ToRadians;
        shape.Color = colors.Plate * 1.25f;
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

    private static void Finger(MeshBuilder shape, Color color, float thick, Vector3[] joints)
    {
        shape.Color = color;
        var rings = new List<(Vector3, float, float)>();
        for (var i = 0; i < joints.Length; i++)
        {
            var at = thick * (1 - 0.05f * i);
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
        // The tube's front is at right angles to the plane in which the finger bends, and so never points along one of its bones.
        shape.Tube(7, Vector3.Cross(joints[1] - joints[0], joints[^1] - joints[^2]), [.. rings]);
    }
}
