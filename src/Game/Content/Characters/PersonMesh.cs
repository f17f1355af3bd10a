using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>What somebody without a rifle wears.</summary>
internal sealed record Outfit
{
    public required Color Jacket { get; init; }
    public required Color Shirt { get; init; }
    public required Color Trousers { get; init; }
    public required Color Shoes { get; init; }
    public Color Hair { get; init; } = Color.FromHex("2B211B");
    public Color Skin { get; init; } = Color.FromHex("BF8C6C");
    public Color? Tie { get; init; }

    /// <summary>The bright bands of a hi-vis vest.</summary>
    public Color? Bands { get; init; }
    public Color? Helmet { get; init; }
    public bool HasSunglasses { get; init; }
    public bool HasSack { get; init; }
    public bool HasCase { get; init; }

    /// <summary>Around both wrists.</summary>
    public Color? Rope { get; init; }
}

/// <summary>Builds the meshes of the people who walk through missions.</summary>
internal sealed class PersonMesh
{
    private readonly FigureBuilder _figure = new();
    private readonly Outfit _outfit;

    private PersonMesh(Outfit outfit) => _outfit = outfit;

    public static Mesh Build(string name, Outfit outfit)
    {
        var tailor = new PersonMesh(outfit);
        tailor.Torso();
        tailor.Head();
        foreach (var side in new[] { -1, 1 })
        {
            tailor.Leg(side);
            tailor.Arm(side);
        }
        return tailor._figure.Build(name, (color, at, normal) => IsRound(color)
            ? color * 0.97f
            : color * (0.97f + MathF.Sin(at.X * 913 + at.Y * 571 + at.Z * 337) * 0.03f + normal.Y * 0.05f), IsRound);

        // Clothes keep their facets.
        bool IsRound(Color color) => color == outfit.Skin || color == outfit.Helmet;
    }

    private void Torso()
    {
        var shape = _figure.Cloth(Joint.Hips);
        shape.Color = _outfit.Trousers;
        _figure.Rings(12, (0.86f, 0.12f, 0.1f, 0), (0.9f, 0.168f, 0.118f, -0.01f), (0.98f, 0.172f, 0.122f, -0.008f), (1.05f, 0.155f, 0.112f, 0));
        shape.Color = _outfit.Jacket;
        _figure.Rings(12, (0.9f, 0.182f, 0.134f, -0.004f), (0.92f, 0.186f, 0.137f, -0.004f), (1.08f, 0.168f, 0.126f, 0), (1.22f, 0.178f, 0.128f, 0), (1.35f, 0.2f, 0.132f, 0), (1.43f, 0.208f, 0.114f, -0.006f), (1.485f, 0.17f, 0.09f, -0.01f), (1.535f, 0.085f, 0.072f, -0.005f), (1.55f, 0.07f, 0.066f, -0.002f));

        // The shirt shows between the lapels.
        shape = _figure.Worn(Joint.Spine2, new(0, 1.375f, 0.112f), new(-11, 0, 0));
        shape.Color = _outfit.Shirt;
        shape.Slab(0.014f, 0, new(0, -0.16f), new(0.024f, -0.16f), new(0.024f, 0.12f), new(0, 0.12f));
        foreach (var side in new[] { -1, 1 })
        {
            shape = _figure.Worn(Joint.Spine2, new(0.042f * side, 1.4f, 0.122f), new(-12, 6 * side, -14 * side));
            shape.Color = _outfit.Shirt;
            shape.Box(new(0.058f, 0.17f, 0.016f), new(1, 0.6f));
            shape = _figure.Worn(Joint.Spine2, new(0.07f * side, 1.385f, 0.122f), new(-12, 10 * side, -16 * side));
            shape.Color = _outfit.Jacket * 0.84f;
            shape.Box(new(0.044f, 0.23f, 0.02f), new(1.25f, 0.7f));
        }
        if (_outfit.Tie is { } tie)
        {
            shape = _figure.Worn(Joint.Spine2, new(0, 1.365f, 0.142f), new(-9, 0, 0));
            shape.Color = tie;
            shape.Box(new(0.052f, 0.2f, 0.012f), new(0.55f, 1));
        }
        if (_outfit.Bands is { } bands)
        {
            shape = _figure.Cloth(Joint.Hips);
            shape.Color = bands;
            _figure.Rings(12, (1.1f, 0.17f, 0.128f, 0), (1.105f, 0.178f, 0.136f, 0), (1.15f, 0.18f, 0.137f, 0), (1.155f, 0.17f, 0.128f, 0));
            _figure.Rings(12, (1.24f, 0.18f, 0.13f, 0), (1.245f, 0.189f, 0.139f, 0), (1.29f, 0.195f, 0.14f, 0), (1.295f, 0.185f, 0.13f, 0));
        }
        shape = _figure.Cloth(Joint.Spine2);
        shape.Color = _outfit.Skin;
        _figure.Rings(8, (1.5f, 0.056f, 0.06f, 0), (1.56f, 0.053f, 0.056f, 0.005f), (1.63f, 0.052f, 0.055f, 0.014f));
        shape = _figure.Worn(Joint.Neck);
        shape.Color = _outfit.Shirt;
        _figure.Rings(8, (1.52f, 0.078f, 0.074f, 0.002f), (1.575f, 0.064f, 0.066f, 0.006f), (1.577f, 0.052f, 0.054f, 0.006f));
    }

    private void Head()
    {
        var shape = _figure.Worn(Joint.Head);
        shape.Color = _outfit.Skin;
        _figure.Rings(10, (1.605f, 0.042f, 0.05f, 0.045f), (1.625f, 0.062f, 0.078f, 0.034f), (1.68f, 0.077f, 0.098f, 0.023f), (1.75f, 0.084f, 0.104f, 0.012f), (1.81f, 0.078f, 0.098f, 0.006f), (1.845f, 0.045f, 0.06f, 0.004f));
        if (_outfit.HasSack)
        {
            // Cloth over the whole head, tied at the neck.
            shape.Color = Color.FromHex("B9A272");
            _figure.Rings(9, (1.545f, 0.09f, 0.1f, 0.015f), (1.575f, 0.074f, 0.082f, 0.015f), (1.65f, 0.1f, 0.122f, 0.018f), (1.76f, 0.106f, 0.126f, 0.01f), (1.84f, 0.08f, 0.096f, 0.004f), (1.885f, 0.035f, 0.03f, -0.005f));
            shape.Color = Color.FromHex("6A5436");
            _figure.Rings(9, (1.566f, 0.07f, 0.078f, 0.015f), (1.568f, 0.082f, 0.09f, 0.015f), (1.582f, 0.082f, 0.09f, 0.015f), (1.584f, 0.07f, 0.078f, 0.015f));
            return;
        }

        shape.At(new(0, 1.695f, 0.122f), new(-16, 0, 0));
        shape.Box(new(0.026f, 0.05f, 0.03f), new(0.6f, 0.5f));
        shape.Color = _outfit.Skin * 0.7f;
        shape.At(new(0, 1.652f, 0.121f));
        shape.Box(new(0.04f, 0.008f, 0.012f));
        foreach (var side in new[] { -1, 1 })
        {
            shape.Color = _outfit.Skin;
            shape.At(new(0.086f * side, 1.7f, 0.008f), new(0, 0, 0));
            shape.Box(new(0.016f, 0.045f, 0.028f));
            shape.Color = _outfit.HasSunglasses ? Color.FromHex("15171B") : Color.FromHex("241C18");
            shape.At(new(0.032f * side, 1.722f, 0.109f), new(0, 22 * side, 0));
            shape.Box(_outfit.HasSunglasses ? new(0.05f, 0.03f, 0.018f) : new(0.016f, 0.012f, 0.008f));
            shape.Color = _outfit.Hair;
            shape.At(new(0.033f * side, 1.742f, 0.107f), new(-10, 22 * side, 3 * side));
            shape.Box(new(0.042f, 0.009f, 0.014f));
        }
        shape.Place = Matrix4x4.Identity;
        if (_outfit.Helmet is { } helmet)
        {
            shape.Color = helmet;
            _figure.Rings(12, (1.762f, 0.1f, 0.12f, 0), (1.766f, 0.122f, 0.155f, 0.014f), (1.775f, 0.122f, 0.155f, 0.014f), (1.78f, 0.106f, 0.128f, 0), (1.84f, 0.095f, 0.115f, 0), (1.88f, 0.055f, 0.07f, 0), (1.89f, 0.02f, 0.03f, 0));
            shape.At(new(0, 1.872f, 0));
            shape.Box(new(0.03f, 0.03f, 0.19f), new(0.6f, 0.4f));
            return;
        }
        shape.Color = _outfit.Hair;
        _figure.Rings(10, (1.77f, 0.088f, 0.096f, -0.01f), (1.785f, 0.091f, 0.108f, 0.002f), (1.83f, 0.083f, 0.101f, 0), (1.862f, 0.05f, 0.062f, -0.004f));
        shape.At(new(0, 1.74f, -0.062f));
        shape.Box(new(0.16f, 0.11f, 0.08f), new(1.05f, 1));
    }

    private void Leg(int side)
    {
        var (thigh, foot) = side < 0 ? (Joint.LeftUpLeg, Joint.LeftFoot) : (Joint.RightUpLeg, Joint.RightFoot);
        var (hip, knee, ankle) = BindPose.JointsFrom(thigh);
        var shape = _figure.Cloth(thigh);
        shape.Color = _outfit.Trousers;
        shape.Tube(9, Vector3.UnitZ,
            (hip + new Vector3(0, 0.04f, 0), 0.05f, 0.06f), (hip, 0.088f, 0.1f), (Vector3.Lerp(hip, knee, 0.35f), 0.086f, 0.096f), (knee + new Vector3(0, 0.03f, 0), 0.066f, 0.07f),
            (knee - new Vector3(0, 0.03f, 0), 0.064f, 0.068f), (Vector3.Lerp(knee, ankle, 0.4f), 0.062f, 0.07f), (ankle + new Vector3(0, -0.01f, -0.005f), 0.055f, 0.066f), (ankle + new Vector3(0, -0.015f, -0.005f), 0.04f, 0.05f));
        _figure.Cloth(foot);
        shape.Place = Matrix4x4.CreateTranslation(ankle);
        shape.Color = _outfit.Shoes;
        shape.Slab(0.092f, 0.016f, new(-0.07f, -0.095f), new(0.2f, -0.095f), new(0.205f, -0.07f), new(0.16f, -0.045f), new(0.06f, -0.01f), new(-0.06f, -0.01f), new(-0.074f, -0.05f));
    }

    private void Arm(int side)
    {
        var (upper, hand) = side < 0 ? (Joint.LeftArm, Joint.LeftHand) : (Joint.RightArm, Joint.RightHand);
        var (shoulder, elbow, wrist) = BindPose.JointsFrom(upper);
        var way = Vector3.Normalize(elbow - shoulder);
        var shape = _figure.Cloth(upper);
        shape.Color = _outfit.Jacket;
        shape.Tube(8, Vector3.UnitZ,
            (shoulder - way * 0.04f, 0.03f, 0.035f), (shoulder - way * 0.02f, 0.052f, 0.06f), (shoulder + way * 0.05f, 0.07f, 0.074f), (Vector3.Lerp(shoulder, elbow, 0.5f), 0.06f, 0.064f),
            (elbow, 0.054f, 0.057f), (Vector3.Lerp(elbow, wrist, 0.5f), 0.05f, 0.053f), (Vector3.Lerp(elbow, wrist, 0.9f), 0.043f, 0.045f), (Vector3.Lerp(elbow, wrist, 0.91f), 0.032f, 0.034f));

        shape = _figure.On(hand, new(0, -0.012f, 0));
        shape.Color = _outfit.Rope ?? _outfit.Shirt;
        shape.Cylinder(_outfit.Rope == null ? 0.036f : 0.044f, _outfit.Rope == null ? 0.034f : 0.044f, 0.035f, 8);
        _figure.On(hand, new(0, 0.05f, 0)).Color = _outfit.Skin;
        shape.Box(new(0.078f, 0.09f, 0.03f), new(1.05f, 0.9f));
        _figure.On(hand, new(0.002f, 0.125f, 0.01f * side), new(14 * side, 0, 0));
        shape.Box(new(0.078f, 0.075f, 0.026f), new(0.85f, 0.7f));
        _figure.On(hand, new(-0.05f, 0.055f, 0.01f * side), new(0, 0, 24));
        shape.Box(new(0.024f, 0.07f, 0.024f), new(0.8f, 0.8f));
        if (!_outfit.HasCase || side < 0)
            return;
        _figure.On(hand, new(0, 0.32f, 0.01f));
        shape.Color = Color.FromHex("9BA1A8");
        shape.Box(new(0.42f, 0.3f, 0.1f), new(0.98f, 0.9f));
        _figure.On(hand, new(0, 0.13f, 0.01f));
        shape.Color = Color.FromHex("33363B");
        shape.Box(new(0.13f, 0.035f, 0.03f));
    }
}
