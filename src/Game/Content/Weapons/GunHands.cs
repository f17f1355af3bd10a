using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The player's own gloved hands on the rifle, with their sleeves.</summary>
internal static class GunHands
{
    private static readonly SoldierColors Colors = SoldierColors.Player;
    private static readonly Material[] Cloth = [new Material("gloves") { Gloss = 0.06f }];

    /// <summary>Steps from the resting hand to the working one; each is a mesh, and the animations show one at a time.</summary>
    public const int Shapes = 8;

    /// <summary>The right hand around the grip, its index finger at the trigger.</summary>
    public static readonly HandPose Grip = new()
    {
        Palm = [new(0.031f, -0.044f, -0.094f), new(0.03f, -0.026f, -0.068f), new(0.031f, -0.006f, -0.035f), new(0.033f, 0, 0), new(0.031f, 0, 0.014f)],
        Fingers =
        [
            [new(0.034f, 0.036f, 0.006f), new(0.034f, 0.04f, 0.04f), new(0.03f, 0.037f, 0.058f), new(0.02f, 0.032f, 0.072f), new(0.006f, 0.028f, 0.078f)],
            .. Enumerable.Range(0, 3).Select(i => Around(0.014f - i * 0.0235f, i * -0.006f)),
        ],
        Thumb = [new(0.02f, 0.018f, -0.06f), new(0.002f, 0.038f, -0.048f), new(-0.023f, 0.04f, -0.022f), new(-0.03f, 0.032f, 0.006f)],
        Back = Vector3.UnitX,
        Arm = [new(0.031f, -0.042f, -0.091f), new(0.07f, -0.13f, -0.3f), new(0.14f, -0.3f, -0.62f)],
    };

    /// <summary>The right hand hooked over the knob of a bolt, which lies at the origin.</summary>
    private static readonly HandPose Hook = new()
    {
        Palm = [new(0.056f, -0.04f, -0.112f), new(0.049f, -0.027f, -0.084f), new(0.038f, -0.01f, -0.05f), new(0.028f, 0.003f, -0.018f), new(0.024f, 0.006f, -0.006f)],
        Fingers =
        [
            .. Enumerable.Range(0, 4).Select(i => Over(new Vector3(-0.5f, 0.85f, 0) * (0.033f - i * 0.022f), i * -0.004f)),
        ],
        Thumb = [new(0.03f, -0.002f, -0.07f), new(0.01f, 0.004f, -0.05f), new(-0.008f, 0.004f, -0.032f), new(-0.014f, 0.003f, -0.014f)],
        Back = Vector3.Normalize(new Vector3(0.85f, 0.5f, 0)),
        Arm = [new(0.056f, -0.038f, -0.109f), new(0.1f, -0.15f, -0.31f), new(0.16f, -0.34f, -0.62f)],
    };

    /// <summary>The left hand under the fore-end, the fingers up its far side.</summary>
    public static readonly HandPose Cradle = Under(0.038f, 0.078f, 0.022f);

    /// <summary>The left hand closed on a magazine from below.</summary>
    private static readonly HandPose Clasp = Under(0.028f, 0.066f, 0.0195f);

    /// <summary>The folds of a sleeve: how far from the wrist, and how much wider than cloth drawn tight.</summary>
    private static readonly (float Share, float Wide)[] Folds =
    [
        (0, 0.9f), (0.012f, 1), (0.07f, 1.04f), (0.1f, 0.95f), (0.17f, 1.03f), (0.26f, 1.05f), (0.285f, 0.96f), (0.36f, 1), (0.43f, 1.06f),
        (0.46f, 0.95f), (0.54f, 1.04f), (0.62f, 1), (0.75f, 1.04f), (0.88f, 1), (1, 1),
    ];

    /// <summary>Where the working right hand has to go for a knob at this place.</summary>
    public static Vector3 ToKnob(Vector3 knob) => knob + Hook.Palm[^1] - Grip.Palm[^1];

    public static void Add(SceneObject rifle, Func<string, Action<MeshBuilder>, Mesh> meshOf)
    {
        Add(rifle, "RightHand", meshOf, Grip, Hook);
        Add(rifle, "LeftHand", meshOf, Cradle, Clasp);
    }

    private static void Add(SceneObject rifle, string name, Func<string, Action<MeshBuilder>, Mesh> meshOf, HandPose rest, HandPose work)
    {
        var hand = new SceneObject(name, rifle);
        for (var i = 0; i <= Shapes; i++)
        {
            var share = (float)i / Shapes;
            new SceneObject($"{name}{i}", hand, active: i == 0).Add<MeshRenderer>(renderer =>
            {
                renderer.Mesh = meshOf($"{name} {i}", shape => Build(shape, HandPose.Between(rest, work, share)));
                renderer.Materials = Cloth;
            });
        }
    }

    private static Vector3[] Around(float y, float back) =>
        [new(0.033f, y, 0.006f + back), new(0.03f, y - 0.001f, 0.031f + back), new(0.005f, y - 0.004f, 0.0415f + back), new(-0.024f, y - 0.005f, 0.03f + back), new(-0.03f, y - 0.005f, 0.002f + back)];

    private static Vector3[] Over(Vector3 row, float back) =>
        [.. new Vector3[] { new(0.025f, 0.006f, -0.006f + back), new(0.022f, 0.009f, 0.02f + back), new(0.008f, 0.006f, 0.032f + back), new(-0.01f, 0, 0.028f + back), new(-0.014f, -0.004f, 0.013f + back) }.Select(joint => joint + row)];

    /// <param name="half">From the middle to the fingertips on either side.</param>
    private static HandPose Under(float half, float top, float spread) => new()
    {
        Palm = [new(-0.064f, -0.022f, 0.225f), new(-0.05f, -0.004f, 0.25f), new(-0.022f, 0.016f, 0.285f), new(0.008f, 0.02f, 0.315f), new(0.022f, 0.022f, 0.327f)],
        Wide = [0.029f, 0.034f, 0.043f, 0.044f, 0.04f],
        Deep = [0.025f, 0.022f, 0.018f, 0.014f, 0.009f],
        Fingers = [.. Enumerable.Range(0, 4).Select(i =>
        {
            var along = new Vector3(0.012f, 0, -0.013f) * (i - 1.5f) * 1.3f;
            var far = new Vector3(0, 0, (1.5f - i) * spread);
            return new[] { new Vector3(0.014f, 0.021f, 0.322f) + along, new Vector3(half - 0.007f, 0.028f, 0.336f) + far, new Vector3(half, (0.028f + top) * 0.51f, 0.34f) + far, new Vector3(half - 0.009f, top, 0.34f) + far };
        })],
        Thumb = [new(-0.036f, 0.006f, 0.27f), new(-half - 0.003f, 0.03f, 0.292f), new(-half, (0.034f + top) * 0.5f, 0.318f), new(0.009f - half, top - 0.006f, 0.34f)],
        // The elbow hangs: an arm stretched out to the shoulder would cross the whole view.
        Arm = [new(-0.062f, -0.02f, 0.228f), new(-0.13f, -0.19f, 0.14f), new(-0.17f, -0.5f, 0.12f)],
    };

    private static void Build(MeshBuilder shape, HandPose pose)
    {
        Gloves.Build(shape, pose, Colors, isNear: true);
        Sleeve(shape, pose.Arm[0], pose.Arm[1], pose.Arm[2]);
    }

    private static void Sleeve(MeshBuilder shape, Vector3 wrist, Vector3 elbow, Vector3 behind)
    {
        var way = Vector3.Normalize(elbow - wrist);
        shape.Color = Colors.Plate;
        shape.Tube(14, Vector3.UnitY, (wrist - way * 0.012f, 0.026f, 0.026f), (wrist - way * 0.008f, 0.033f, 0.033f), (wrist + way * 0.028f, 0.036f, 0.036f), (wrist + way * 0.032f, 0.03f, 0.03f));
        shape.Color = Colors.Accent;
        shape.Tube(14, Vector3.UnitY, (wrist + way * 0.006f, 0.034f, 0.034f), (wrist + way * 0.008f, 0.0365f, 0.0365f), (wrist + way * 0.016f, 0.0375f, 0.0375f), (wrist + way * 0.018f, 0.035f, 0.035f));

        // The jacket's cloth in loose folds, with its camouflage.
        const int Sides = 12;
        var from = wrist + way * 0.026f;
        var rings = Solids.Rings(Sides, Vector3.UnitX, [.. Folds.Select(fold =>
        {
            var center = fold.Share < 0.5f ? Vector3.Lerp(from, elbow, fold.Share * 2) : Vector3.Lerp(elbow, behind, fold.Share * 2 - 1);
            var thick = (0.038f + 0.024f * fold.Share) * fold.Wide;
            return (center, thick, thick);
        })]);
        for (var i = 0; i + 1 < rings.Count; i++)
        {
            var (low, high) = (rings[i], rings[i + 1]);
            for (var side = 0; side < Sides; side++)
            {
                var next = (side + 1) % Sides;
                shape.Color = Tone(i, side);
                shape.Triangle(low[side], high[side], high[next]);
                shape.Color = Tone(i + 0.5f, side + 0.5f);
                shape.Triangle(low[side], high[next], low[next]);
            }
        }

        // By the place on the sleeve, so that the pattern stays where it is when the arm bends.
        Color Tone(float ring, float side)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * side / Sides);
            return SoldierColors.Patch(Colors.Cloth, new(cosine * 0.07f, ring * 0.04f, sine * 0.07f));
        }
    }
}
