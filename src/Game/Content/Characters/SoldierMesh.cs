using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The cloth and gear colours of one side.</summary>
internal sealed record SoldierColors
{
    /// <summary>Four tones of camouflage, the first two the most common.</summary>
    public required Color[] Cloth { get; init; }

    public required Color[] Trousers { get; init; }
    public required Color Vest { get; init; }
    public required Color Leather { get; init; }
    public required Color Plate { get; init; }
    public required Color Glove { get; init; }
    public required Color Accent { get; init; }
    public required Color Strips { get; init; }
    public Color Skin { get; init; } = Color.FromHex("B98566");
    public Color Glass { get; init; } = Color.FromHex("2B3A44");

    /// <summary>Muted greens with a teal scarf.</summary>
    public static readonly SoldierColors Player = new()
    {
        Cloth = [Color.FromHex("6B7358"), Color.FromHex("575F49"), Color.FromHex("868A69"), Color.FromHex("454B3D")],
        Trousers = [Color.FromHex("6E6A55"), Color.FromHex("5A5847"), Color.FromHex("827C63"), Color.FromHex("4C4A3E")],
        Vest = Color.FromHex("4B4F45"),
        Leather = Color.FromHex("4A3A2C"),
        Plate = Color.FromHex("3A403D"),
        Glove = Color.FromHex("4D4A42"),
        Accent = Color.FromHex("3E8F8C"),
        Strips = Color.FromHex("7C805A"),
    };

    /// <summary>Dark blue-grey that stands out from sand and snow, with a burning red scarf.</summary>
    public static readonly SoldierColors Opponent = new()
    {
        Cloth = [Color.FromHex("4B525C"), Color.FromHex("3A4049"), Color.FromHex("636A72"), Color.FromHex("2E333B")],
        Trousers = [Color.FromHex("43454B"), Color.FromHex("35373D"), Color.FromHex("54565C"), Color.FromHex("2C2E33")],
        Vest = Color.FromHex("2F3238"),
        Leather = Color.FromHex("3A2E28"),
        Plate = Color.FromHex("24272C"),
        Glove = Color.FromHex("33302F"),
        Accent = Color.FromHex("D8442B"),
        Strips = Color.FromHex("565C62"),
        Glass = Color.FromHex("D98A2B"),
    };

    /// <summary>The tone that the camouflage has at a place.</summary>
    public static Color Patch(Color[] tones, Vector3 at)
    {
        var patch = MathF.Sin(at.X * 31 + at.Y * 13) + MathF.Sin(at.Y * 27 - at.Z * 23) + MathF.Sin(at.Z * 37 + at.X * 17);
        return tones[patch > 1.1f ? 2 : patch > 0 ? 0 : patch > -1.1f ? 1 : 3];
    }
}

/// <summary>Builds the mesh of a soldier: one skin over all joints, with facets in its cloth, and gear that makes a clear outline.</summary>
internal sealed class SoldierMesh
{
    // Placeholders for the camouflage, whose tone is chosen face by face.
    private static readonly Color Cloth = new(1, 0, 1);
    private static readonly Color Trousers = new(0, 1, 1);

    private readonly FigureBuilder _figure = new();
    private readonly SoldierColors _colors;

    private SoldierMesh(SoldierColors colors) => _colors = colors;

    public static Mesh Build(string name, SoldierColors colors)
    {
        var tailor = new SoldierMesh(colors);
        tailor.Torso();
        tailor.Vest();
        tailor.Pack();
        tailor.Head();
        tailor.Helmet();
        tailor.Scarf();
        foreach (var side in new[] { -1, 1 })
        {
            tailor.Leg(side);
            tailor.Arm(side);
            tailor.Hand(side);
        }
        tailor.Strips();
        return tailor._figure.Build(name, tailor.Dye, static color => !IsCamouflage(color));
    }

    private void Torso()
    {
        var shape = _figure.Cloth(Joint.Hips);
        shape.Color = Trousers;
        _figure.Rings(12, (0.86f, 0.12f, 0.1f, 0), (0.9f, 0.172f, 0.122f, -0.01f), (0.98f, 0.178f, 0.128f, -0.008f), (1.05f, 0.162f, 0.118f, 0));
        shape.Color = Cloth;
        _figure.Rings(12, (1.0f, 0.172f, 0.128f, 0), (1.1f, 0.16f, 0.12f, 0), (1.22f, 0.17f, 0.125f, 0), (1.34f, 0.195f, 0.13f, 0), (1.43f, 0.2f, 0.118f, -0.005f), (1.49f, 0.15f, 0.1f, -0.01f), (1.535f, 0.08f, 0.075f, -0.005f));
        shape.Color = _colors.Leather;
        _figure.Rings(12, (1.025f, 0.178f, 0.134f, 0), (1.035f, 0.183f, 0.14f, 0), (1.065f, 0.181f, 0.138f, 0), (1.075f, 0.172f, 0.13f, 0));
        shape = _figure.Worn(Joint.Hips, new(0, 1.05f, 0.14f));
        shape.Color = _colors.Plate;
        shape.Box(new(0.055f, 0.04f, 0.014f));
        shape = _figure.Worn(Joint.Hips, new(-0.185f, 1.0f, 0), new(0, 0, 6));
        shape.Color = _colors.Vest;
        shape.Box(new(0.06f, 0.13f, 0.13f), new(0.9f, 0.95f));
        shape = _figure.Worn(Joint.Hips, new(0.06f, 1.03f, -0.15f));
        shape.Box(new(0.13f, 0.1f, 0.06f), new(0.95f, 0.9f));
    }

    private void Vest()
    {
        var shape = _figure.Cloth(Joint.Hips);
        shape.Color = _colors.Vest;
        _figure.Rings(12, (1.1f, 0.17f, 0.128f, 0), (1.115f, 0.188f, 0.148f, 0), (1.22f, 0.194f, 0.155f, 0), (1.34f, 0.2f, 0.16f, 0), (1.415f, 0.172f, 0.15f, 0), (1.43f, 0.15f, 0.13f, 0));

        // The plate in front and the straps over the shoulders.
        shape = _figure.Worn(Joint.Spine2, new(0, 1.335f, 0.158f), new(-4, 0, 0));
        shape.Color = _colors.Vest * 1.18f;
        shape.Box(new(0.25f, 0.15f, 0.03f), new(0.8f, 0.7f));
        foreach (var side in new[] { -1, 1 })
        {
            shape = _figure.Worn(Joint.Spine2);
            shape.Color = _colors.Vest * 1.1f;
            shape.Tube(4, Vector3.UnitX * side, (new(0.095f * side, 1.4f, 0.152f), 0.02f, 0.045f), (new(0.105f * side, 1.49f, 0.085f), 0.018f, 0.045f), (new(0.11f * side, 1.512f, -0.01f), 0.018f, 0.045f), (new(0.105f * side, 1.47f, -0.1f), 0.018f, 0.045f), (new(0.1f * side, 1.38f, -0.15f), 0.02f, 0.045f));
        }

        // Three magazine pouches, each with its flap.
        for (var i = -1; i <= 1; i++)
        {
            shape = _figure.Worn(Joint.Spine1, new(i * 0.092f, 1.195f, 0.17f - 0.014f * i * i), new(0, i * 12, 0));
            shape.Color = _colors.Vest * 0.88f;
            shape.Box(new(0.08f, 0.125f, 0.05f), new(0.94f, 0.9f));
            shape = _figure.Worn(Joint.Spine1, new(i * 0.092f, 1.247f, 0.174f - 0.014f * i * i), new(-6, i * 12, 0));
            shape.Color = _colors.Vest * 1.3f;
            shape.Box(new(0.084f, 0.04f, 0.058f), new(0.96f, 0.8f));
        }
        // A radio on the left, a knife on the right.
        shape = _figure.Worn(Joint.Spine2, new(-0.125f, 1.36f, 0.17f), new(-6, -16, 0));
        shape.Color = _colors.Plate;
        shape.Box(new(0.055f, 0.115f, 0.038f));
        shape = _figure.Worn(Joint.Spine2, new(-0.142f, 1.46f, 0.155f), new(-6, 0, 8));
        shape.Cylinder(0.007f, 0.005f, 0.1f, 5);
        shape = _figure.Worn(Joint.Spine2, new(0.115f, 1.37f, 0.172f), new(-4, 14, 12));
        shape.Color = _colors.Leather;
        shape.Box(new(0.032f, 0.11f, 0.02f), new(1.2f, 1));
        shape = _figure.Worn(Joint.Spine2, new(0.103f, 1.305f, 0.178f), new(-4, 14, 12));
        shape.Color = _colors.Plate;
        shape.Box(new(0.026f, 0.05f, 0.022f));
    }

    private void Pack()
    {
        var shape = _figure.Worn(Joint.Spine2, new(0, 1.29f, -0.225f), new(3, 0, 0));
        shape.Color = _colors.Cloth[1];
        shape.Box(new(0.28f, 0.3f, 0.15f), new(0.88f, 0.8f));
        shape = _figure.Worn(Joint.Spine2, new(0, 1.225f, -0.315f), new(5, 0, 0));
        shape.Color = _colors.Cloth[0];
        shape.Box(new(0.2f, 0.14f, 0.06f), new(0.92f, 0.7f));
        shape = _figure.Worn(Joint.Spine2, new(0, 1.435f, -0.225f), new(4, 0, 0));
        shape.Color = _colors.Cloth[2];
        shape.Box(new(0.29f, 0.05f, 0.17f), new(0.85f, 0.75f));
        // The rolled mat on top, with two straps.
        shape = _figure.Worn(Joint.Spine2, new(0, 1.505f, -0.21f), new(0, 0, 90));
        shape.Color = _colors.Strips;
        shape.Cylinder(0.055f, 0.055f, 0.42f, 8);
        foreach (var x in new[] { -0.11f, 0.11f })
        {
            shape = _figure.Worn(Joint.Spine2, new(x, 1.505f, -0.21f), new(0, 0, 90));
            shape.Color = _colors.Leather;
            shape.Cylinder(0.061f, 0.061f, 0.028f, 8);
        }
        shape = _figure.Worn(Joint.Spine2, new(0.145f, 1.63f, -0.24f), new(-8, 0, -4));
        shape.Color = _colors.Plate;
        shape.Cylinder(0.006f, 0.002f, 0.42f, 4);
    }

    private void Head()
    {
        var shape = _figure.Cloth(Joint.Spine2);
        shape.Color = _colors.Cloth[3];
        _figure.Rings(8, (1.48f, 0.07f, 0.07f, 0), (1.56f, 0.06f, 0.062f, 0.005f), (1.62f, 0.058f, 0.06f, 0.015f));

        shape = _figure.Worn(Joint.Head);
        shape.Color = _colors.Skin;
        _figure.Rings(10, (1.615f, 0.05f, 0.06f, 0.035f), (1.64f, 0.068f, 0.085f, 0.03f), (1.69f, 0.078f, 0.1f, 0.022f), (1.75f, 0.084f, 0.104f, 0.014f), (1.8f, 0.08f, 0.1f, 0.01f), (1.83f, 0.05f, 0.07f, 0.008f));
        _figure.Rings(8, (1.684f, 0.014f, 0.016f, 0.122f), (1.691f, 0.0158f, 0.0235f, 0.122f), (1.699f, 0.0152f, 0.0245f, 0.12f), (1.714f, 0.0115f, 0.019f, 0.116f), (1.732f, 0.009f, 0.013f, 0.111f));
        foreach (var side in new[] { -1, 1 })
        {
            shape.Color = Color.FromHex("D8D2C8");
            shape.At(new(0.032f * side, 1.7175f, 0.1045f), new(0, 22 * side, 0));
            shape.Box(new(0.029f, 0.012f, 0.012f));
            shape.Color = Color.FromHex("1E1A18");
            shape.At(new(0.03f * side, 1.718f, 0.1058f), new(0, 22 * side, 0));
            shape.Box(new(0.0125f, 0.0115f, 0.012f));
            // Low brows over narrowed eyes.
            shape.Color = _colors.Skin * 0.62f;
            shape.At(new(0.033f * side, 1.7285f, 0.1075f), new(-14, 22 * side, 9 * side));
            shape.Box(new(0.046f, 0.013f, 0.014f), new(0.9f, 0.8f));
        }
        // A mask over mouth and chin.
        shape.Color = _colors.Cloth[3];
        shape.Place = Matrix4x4.Identity;
        _figure.Rings(10, (1.6f, 0.056f, 0.068f, 0.034f), (1.635f, 0.074f, 0.095f, 0.03f), (1.68f, 0.083f, 0.113f, 0.024f), (1.69f, 0.076f, 0.098f, 0.022f));
    }

    private void Helmet()
    {
        var shape = _figure.Worn(Joint.Head);
        shape.Color = Cloth;
        _figure.Rings(12, (1.75f, 0.1f, 0.118f, 0), (1.76f, 0.112f, 0.132f, 0.002f), (1.805f, 0.114f, 0.134f, 0.002f), (1.852f, 0.1f, 0.118f, 0), (1.885f, 0.068f, 0.082f, -0.002f), (1.9f, 0.028f, 0.034f, -0.004f));
        shape.Color = _colors.Plate;
        // Rim, rails, the mount in front, ear cups.
        _figure.Rings(12, (1.747f, 0.108f, 0.128f, 0), (1.752f, 0.117f, 0.138f, 0.002f), (1.766f, 0.117f, 0.138f, 0.002f), (1.77f, 0.108f, 0.128f, 0));
        shape.At(new(0, 1.832f, 0.13f), new(-22, 0, 0));
        shape.Box(new(0.04f, 0.05f, 0.022f), new(0.8f, 0.8f));
        foreach (var side in new[] { -1, 1 })
        {
            shape.At(new(0.116f * side, 1.775f, -0.005f), new(0, 0, 6 * side));
            shape.Box(new(0.012f, 0.024f, 0.13f));
            shape.At(new(0.1f * side, 1.7f, 0.0f), new(0, 0, 90));
            shape.Cylinder(0.04f, 0.034f, 0.034f, 8);
            shape.Place = Matrix4x4.Identity;
        }
        // Goggles pushed up on the helmet.
        for (var i = -2; i <= 2; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * 0.34f);
            shape.Color = i is -2 or 2 ? _colors.Plate : _colors.Glass;
            shape.At(new(0.122f * sine, 1.803f, 0.002f + 0.142f * cosine), new(-10, i * 19.5f, 0));
            shape.Box(new(0.052f, 0.042f, 0.02f), new(0.94f, 0.8f));
        }
    }

    private void Scarf()
    {
        var shape = _figure.Worn(Joint.Neck);
        const int Folds = 9;
        for (var row = 0; row < 2; row++)
        {
            for (var i = 0; i < Folds; i++)
            {
                var angle = (i + row * 0.5f) * MathF.Tau / Folds;
                var (sine, cosine) = MathF.SinCos(angle);
                var radius = 0.098f - row * 0.014f;
                shape.Color = _colors.Accent * (i % 3 == 0 ? 0.8f : i % 3 == 1 ? 1 : 0.9f);
                shape.At(new(sine * radius, 1.535f + row * 0.048f + cosine * -0.014f, 0.012f + cosine * radius), new(row == 0 ? 14 : -10, angle * Angles.ToDegrees, i % 2 * 10 - 5));
                shape.Box(new(0.088f, 0.062f, 0.05f), new(0.85f, 0.7f));
            }
        }
        // One end hangs over the chest, the other blows over the shoulder.
        shape = _figure.Worn(Joint.Spine2, new(-0.03f, 1.425f, 0.168f), new(-19, -5, -6));
        shape.Color = _colors.Accent;
        shape.Box(new(0.06f, 0.17f, 0.018f), new(1.2f, 1.4f));
        shape = _figure.Worn(Joint.Spine2, new(-0.1f, 1.44f, -0.155f), new(28, 20, -10));
        shape.Color = _colors.Accent * 0.85f;
        shape.Box(new(0.085f, 0.24f, 0.02f), new(0.7f, 1));
    }

    private void Leg(int side)
    {
        var (thigh, shin, foot) = side < 0 ? (Joint.LeftUpLeg, Joint.LeftLeg, Joint.LeftFoot) : (Joint.RightUpLeg, Joint.RightLeg, Joint.RightFoot);
        var (hip, knee, ankle) = BindPose.JointsFrom(thigh);
        var shape = _figure.Cloth(thigh);
        shape.Color = Trousers;
        shape.Tube(9, Vector3.UnitZ,
            (hip + new Vector3(0, 0.04f, 0), 0.05f, 0.06f),
            (hip, 0.09f, 0.105f),
            (Vector3.Lerp(hip, knee, 0.3f), 0.095f, 0.108f),
            (Vector3.Lerp(hip, knee, 0.7f), 0.08f, 0.088f),
            (knee + new Vector3(0, 0.03f, 0), 0.068f, 0.074f),
            (knee - new Vector3(0, 0.03f, 0), 0.066f, 0.072f),
            (Vector3.Lerp(knee, ankle, 0.32f), 0.07f, 0.08f),
            (Vector3.Lerp(knee, ankle, 0.6f), 0.074f, 0.08f),
            (Vector3.Lerp(knee, ankle, 0.7f), 0.05f, 0.054f));

        // Boots: shaft, foot, toe cap and a thick sole.
        shape.Color = _colors.Leather;
        shape.Tube(8, Vector3.UnitZ,
            (Vector3.Lerp(knee, ankle, 0.58f), 0.062f, 0.068f),
            (Vector3.Lerp(knee, ankle, 0.64f), 0.066f, 0.072f),
            (ankle + new Vector3(0, 0.04f, -0.004f), 0.052f, 0.062f),
            (ankle - new Vector3(0, 0.03f, 0.005f), 0.052f, 0.07f));
        _figure.Cloth(foot);
        shape.Place = Matrix4x4.CreateTranslation(ankle);
        shape.Color = _colors.Leather * 1.12f;
        shape.Slab(0.1f, 0.018f, new(-0.07f, -0.075f), new(0.2f, -0.075f), new(0.205f, -0.05f), new(0.18f, -0.025f), new(0.1f, -0.005f), new(0.05f, 0.04f), new(-0.06f, 0.04f), new(-0.075f, -0.02f));
        shape.Color = _colors.Leather * 0.85f;
        shape.Slab(0.108f, 0.006f, new(-0.08f, -0.095f), new(-0.02f, -0.095f), new(-0.01f, -0.088f), new(0.02f, -0.088f), new(0.03f, -0.095f), new(0.17f, -0.095f), new(0.215f, -0.08f), new(0.215f, -0.064f), new(-0.08f, -0.064f));

        // Knee pads.
        shape = _figure.On(shin, new(0, 0.0f, 0.07f));
        shape.Color = _colors.Plate;
        shape.Box(new(0.105f, 0.12f, 0.03f), new(0.8f, 0.7f));
        shape = _figure.On(shin, new(0, -0.005f, 0.09f), new(90, 0, 0));
        shape.Color = _colors.Plate * 1.35f;
        shape.Cylinder(0.048f, 0.03f, 0.022f, 6);
        shape = _figure.On(shin, new(0, 0.035f, 0));
        shape.Color = _colors.Vest;
        shape.Cylinder(0.078f, 0.078f, 0.02f, 8);

        // A holster on the right thigh, a pouch on the left one.
        shape = _figure.On(thigh, new(0, 0.16f, 0));
        shape.Color = _colors.Vest;
        shape.Cylinder(0.108f, 0.104f, 0.03f, 9);
        var out_ = Vector3.TransformNormal(Vector3.UnitX * side, BindPose.Inverse[(int)thigh]);
        shape = _figure.On(thigh, out_ * 0.115f + new Vector3(0, 0.165f, 0.01f));
        shape.Color = side > 0 ? _colors.Leather : _colors.Vest * 1.15f;
        shape.Box(side > 0 ? new(0.04f, 0.2f, 0.085f) : new(0.05f, 0.14f, 0.12f), new(0.9f, 0.8f));
        if (side < 0)
            return;
        shape = _figure.On(thigh, out_ * 0.12f + new Vector3(0, 0.05f, -0.03f), new(25, 0, 0));
        shape.Color = _colors.Plate;
        shape.Box(new(0.026f, 0.08f, 0.045f));
    }

    private void Arm(int side)
    {
        var (upper, fore) = side < 0 ? (Joint.LeftArm, Joint.LeftForeArm) : (Joint.RightArm, Joint.RightForeArm);
        var (shoulder, elbow, wrist) = BindPose.JointsFrom(upper);
        var way = Vector3.Normalize(elbow - shoulder);
        var shape = _figure.Cloth(upper);
        shape.Color = Cloth;
        shape.Tube(8, Vector3.UnitZ,
            (shoulder - way * 0.06f, 0.03f, 0.035f),
            (shoulder - way * 0.03f, 0.07f, 0.075f),
            (shoulder + way * 0.04f, 0.078f, 0.082f),
            (Vector3.Lerp(shoulder, elbow, 0.5f), 0.066f, 0.07f),
            (elbow - way * 0.03f, 0.058f, 0.06f),
            (elbow + way * 0.03f, 0.058f, 0.06f),
            (Vector3.Lerp(elbow, wrist, 0.35f), 0.056f, 0.06f),
            (Vector3.Lerp(elbow, wrist, 0.82f), 0.043f, 0.046f),
            (Vector3.Lerp(elbow, wrist, 0.86f), 0.034f, 0.036f));

        // Armband, elbow pad, the rolled cuff.
        shape = _figure.On(upper, new(0, 0.07f, 0), default);
        shape.Color = _colors.Accent * 0.95f;
        shape.Cylinder(0.089f, 0.086f, 0.036f, 10, caps: false);
        shape = _figure.On(fore, new(0, 0.05f, 0.05f), new(-4, 0, 0));
        shape.Color = _colors.Plate;
        shape.Box(new(0.074f, 0.095f, 0.024f), new(0.75f, 0.7f));
        shape = _figure.Cloth(upper);
        shape.Color = _colors.Cloth[3];
        shape.Tube(8, Vector3.UnitZ,
            (Vector3.Lerp(elbow, wrist, 0.74f), 0.044f, 0.047f),
            (Vector3.Lerp(elbow, wrist, 0.75f), 0.049f, 0.052f),
            (Vector3.Lerp(elbow, wrist, 0.87f), 0.047f, 0.05f),
            (Vector3.Lerp(elbow, wrist, 0.88f), 0.036f, 0.039f));
        shape = _figure.On(fore, new(0, Skeleton.ForeArm * 0.92f, 0));
        shape.Color = _colors.Glove * 0.85f;
        shape.Cylinder(0.035f, 0.031f, Skeleton.ForeArm * 0.16f, 9);
    }

    /// <summary>A hand closed around the rifle: the same shape for every rifle and animation.</summary>
    private void Hand(int side)
    {
        var (joint, pose, hold) = side < 0
            ? (Joint.LeftHand, GunHands.Cradle, RiflePose.LeftHold)
            : (Joint.RightHand, GunHands.Grip, RiflePose.RightHold);
        var shape = _figure.On(joint);
        // The wrist is a ball, so that it fills the sleeve however it is bent.
        shape.Color = _colors.Glove;
        shape.Ball(0.031f, 9, 6);
        shape.Place = Matrix4x4.CreateTranslation(-hold.Wrist) * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(hold.Turn)) * shape.Place;
        Gloves.Build(shape, pose, _colors);

        // The strap that closes the glove.
        var (wrist, way) = (pose.Palm[0], Vector3.Normalize(pose.Palm[1] - pose.Palm[0]));
        shape.Color = _colors.Plate;
        shape.Tube(9, pose.Across, (wrist - way * 0.016f, 0.03f, 0.03f), (wrist - way * 0.014f, 0.035f, 0.035f), (wrist + way * 0.011f, 0.0345f, 0.0365f), (wrist + way * 0.013f, 0.028f, 0.03f));
    }

    /// <summary>Rags that break up the outline of helmet, shoulders and pack.</summary>
    private void Strips()
    {
        var random = new Random(7);
        for (var i = 0; i < 54; i++)
        {
            var angle = random.NextSingle() * MathF.Tau;
            var (sine, cosine) = MathF.SinCos(angle);
            var on = i % 3;
            var shape = on switch
            {
                0 when cosine > 0.55f => null,
                0 => _figure.Worn(Joint.Head, new(sine * 0.118f, 1.77f + random.NextSingle() * 0.06f, cosine * 0.136f), new(14, angle * Angles.ToDegrees, random.NextSingle() * 30 - 15)),
                1 => _figure.On(sine < 0 ? Joint.LeftArm : Joint.RightArm, new(sine * 0.07f, 0.02f + random.NextSingle() * 0.1f, cosine * 0.075f), new(180 - 14, angle * Angles.ToDegrees, random.NextSingle() * 30 - 15)),
                _ => _figure.Worn(Joint.Spine2, new(random.NextSingle() * 0.3f - 0.15f, 1.35f + random.NextSingle() * 0.16f, -0.3f - random.NextSingle() * 0.02f), new(14, 180, random.NextSingle() * 30 - 15)),
            };
            if (shape == null)
                continue;
            var tone = random.Next(4);
            shape.Color = tone == 3 ? _colors.Strips : _colors.Cloth[tone] * 1.05f;
            var (width, length) = (0.022f + random.NextSingle() * 0.016f, 0.07f + random.NextSingle() * 0.07f);
            Vector3 tip = new(random.NextSingle() * 0.03f - 0.015f, -length, 0.012f);
            var (a, b, c) = (new Vector3(-width, 0, 0), new Vector3(width, 0, 0), new Vector3(0, 0.01f, 0.014f));
            shape.Triangle(a, b, tip);
            shape.Triangle(b, c, tip);
            shape.Triangle(c, a, tip);
            shape.Triangle(a, c, b);
        }
    }

    private static bool IsCamouflage(Color color) => color == Cloth || color == Trousers;

    private Color Dye(Color color, Vector3 at, Vector3 normal)
    {
        // One tone all over, so that what is round looks round.
        if (!IsCamouflage(color))
            return color * 0.97f;
        // Slight noise from face to face of the mesh, and less light from below.
        var grain = MathF.Sin(at.X * 913 + at.Y * 571 + at.Z * 337);
        return SoldierColors.Patch(color == Cloth ? _colors.Cloth : _colors.Trousers, at) * (0.97f + grain * 0.035f + normal.Y * 0.05f);
    }
}
