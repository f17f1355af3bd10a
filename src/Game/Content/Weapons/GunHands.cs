using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The player's own gloved hands on the rifle, with their sleeves.</summary>
internal static class GunHands
{
    private static readonly SoldierColors Colors = SoldierColors.Player;
    private static readonly Color Glove = Color.FromHex("4D4A42");
    private static readonly Material[] Cloth = [new Material("gloves") { Gloss = 0.06f }];

    public static void Add(SceneObject rifle, Func<string, Action<MeshBuilder>, Mesh> meshOf)
    {
        Add(rifle, "RightHand", meshOf("right glove", Right));
        Add(rifle, "LeftHand", meshOf("left glove", Left));
    }

    private static void Add(SceneObject rifle, string name, Mesh mesh) => new SceneObject(name, rifle).Add<MeshRenderer>(renderer =>
    {
        renderer.Mesh = mesh;
        renderer.Materials = Cloth;
    });

    /// <summary>Around the grip, the first finger at the trigger.</summary>
    private static void Right(MeshBuilder shape)
    {
        shape.Color = Glove;
        shape.Tube(9, Vector3.UnitY, (new(0.03f, -0.034f, -0.098f), 0.026f, 0.03f), (new(0.029f, -0.02f, -0.07f), 0.025f, 0.034f), (new(0.031f, -0.006f, -0.035f), 0.02f, 0.042f), (new(0.033f, 0, 0), 0.016f, 0.045f), (new(0.031f, 0, 0.014f), 0.011f, 0.042f));
        for (var i = 0; i < 3; i++)
        {
            var y = 0.014f - i * 0.024f;
            var back = i * -0.006f;
            Finger(shape, i, 0.0118f - i * 0.0006f, new(0.033f, y, 0.008f + back), new(0.029f, y - 0.001f, 0.04f + back), new(0.004f, y - 0.004f, 0.052f + back), new(-0.024f, y - 0.005f, 0.038f + back), new(-0.029f, y - 0.005f, 0.018f + back));
        }
        Finger(shape, 1, 0.0115f, new(0.034f, 0.036f, 0.006f), new(0.034f, 0.04f, 0.04f), new(0.026f, 0.034f, 0.068f), new(0.006f, 0.028f, 0.078f));
        Finger(shape, 0, 0.0135f, new(0.02f, 0.018f, -0.06f), new(0.002f, 0.038f, -0.048f), new(-0.023f, 0.04f, -0.022f), new(-0.03f, 0.032f, 0.006f));
        Knuckles(shape, new(0.0495f, 0.002f, -0.002f), new(0, 0, -90));
        Sleeve(shape, new(0.03f, -0.032f, -0.095f), new(0.07f, -0.13f, -0.3f), new(0.14f, -0.3f, -0.62f));
    }

    /// <summary>Under the fore-end, the fingers up its far side.</summary>
    private static void Left(MeshBuilder shape)
    {
        shape.Color = Glove;
        shape.Tube(9, Vector3.UnitY, (new(-0.064f, -0.022f, 0.225f), 0.029f, 0.025f), (new(-0.05f, -0.004f, 0.25f), 0.034f, 0.022f), (new(-0.022f, 0.016f, 0.285f), 0.043f, 0.018f), (new(0.008f, 0.02f, 0.315f), 0.044f, 0.014f), (new(0.022f, 0.022f, 0.327f), 0.04f, 0.009f));
        for (var i = 0; i < 4; i++)
        {
            var along = new Vector3(0.012f, 0, -0.013f) * (i - 1.5f) * 1.3f;
            var far = new Vector3(0.0f, 0, (1.5f - i) * 0.022f);
            Finger(shape, i, 0.0115f - (i == 3 ? 0.0015f : 0), new Vector3(0.014f, 0.021f, 0.322f) + along, new Vector3(0.036f, 0.028f, 0.336f) + far, new Vector3(0.043f, 0.054f, 0.34f) + far, new Vector3(0.034f, 0.078f, 0.34f) + far);
        }
        Finger(shape, 0, 0.0135f, new(-0.036f, 0.006f, 0.27f), new(-0.046f, 0.03f, 0.292f), new(-0.043f, 0.056f, 0.318f), new(-0.034f, 0.072f, 0.34f));
        // The elbow hangs: an arm stretched out to the shoulder would cross the whole view.
        Sleeve(shape, new(-0.062f, -0.02f, 0.228f), new(-0.13f, -0.19f, 0.14f), new(-0.17f, -0.5f, 0.12f));
    }

    private static void Finger(MeshBuilder shape, int shade, float thick, params Vector3[] joints)
    {
        shape.Color = Glove * (shade % 2 == 0 ? 1.14f : 0.96f);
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
        shape.Tube(7, Vector3.Normalize(new Vector3(0.2f, 1, 0.13f)), [.. rings]);
    }

    private static void Knuckles(MeshBuilder shape, Vector3 at, Vector3 turn)
    {
        shape.Color = Colors.Plate * 1.25f;
        shape.At(at, turn);
        shape.Box(new(0.082f, 0.009f, 0.026f), new(0.9f, 0.7f));
        shape.Place = Matrix4x4.Identity;
    }

    private static void Sleeve(MeshBuilder shape, Vector3 wrist, Vector3 elbow, Vector3 behind)
    {
        var way = Vector3.Normalize(elbow - wrist);
        shape.Color = Colors.Plate;
        shape.Tube(10, Vector3.UnitY, (wrist - way * 0.012f, 0.026f, 0.026f), (wrist - way * 0.008f, 0.033f, 0.033f), (wrist + way * 0.028f, 0.036f, 0.036f), (wrist + way * 0.032f, 0.03f, 0.03f));
        shape.Color = Colors.Accent;
        shape.Tube(10, Vector3.UnitY, (wrist + way * 0.006f, 0.034f, 0.034f), (wrist + way * 0.008f, 0.0365f, 0.0365f), (wrist + way * 0.016f, 0.0375f, 0.0375f), (wrist + way * 0.018f, 0.035f, 0.035f));
        // Folds of cloth in the tones of the jacket.
        var from = wrist + way * 0.026f;
        for (var i = 0; i < 7; i++)
        {
            var (a, b) = (i / 7f, (i + 1) / 7f);
            Vector3 On(float share) => share < 0.5f ? Vector3.Lerp(from, elbow, share * 2) : Vector3.Lerp(elbow, behind, share * 2 - 1);
            shape.Color = Colors.Cloth[i * 5 % 4];
            var (thin, thick) = (0.037f + 0.02f * a, 0.041f + 0.02f * b);
            shape.Tube(10, Vector3.UnitY, (On(a), thin * 0.9f, thin * 0.9f), (On(a + 0.02f), thin * 1.04f, thin * 1.04f), (On(b), thick, thick), (On(b + 0.015f), thick * 0.85f, thick * 0.85f));
        }
    }
}
