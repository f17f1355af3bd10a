using System.Collections.Concurrent;
using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The armour that a soldier has bought, worn over the clothes: higher levels have more plates, better steel and in the end a golden trim.</summary>
internal static class ArmourMesh
{
    private const float Edge = 0.004f;

    /// <summary>The last level, which adds a golden trim to every plate.</summary>
    private const int TrimLevel = 10;

    private static readonly Color Trim = Color.FromHex("B98A34");

    private static readonly Plate[] Head =
    [
        new(1, Joint.Head, new(0, 1.715f, -0.128f), new(-8, 180, 0), new(0.13f, 0.075f, 0.018f), IsPair: false),
        new(1, Joint.Head, new(0.085f, 1.718f, -0.095f), new(-6, 138, 0), new(0.07f, 0.07f, 0.016f)),
        new(2, Joint.Head, new(0.128f, 1.705f, 0.002f), new(0, 90, 0), new(0.1f, 0.085f, 0.02f)),
        new(3, Joint.Head, new(0, 1.9f, 0.015f), new(-90, 0, 0), new(0.055f, 0.17f, 0.022f), IsPair: false),
        new(4, Joint.Head, new(0.091f, 1.668f, 0.07f), new(6, 58, 0), new(0.085f, 0.042f, 0.018f)),
        new(5, Joint.Head, new(0.119f, 1.826f, -0.01f), new(-20, 90, 0), new(0.13f, 0.055f, 0.018f)),
        new(6, Joint.Head, new(0, 1.862f, 0.112f), new(-48, 0, 0), new(0.12f, 0.05f, 0.018f), IsPair: false),
        new(7, Joint.Head, new(0, 1.642f, 0.142f), new(8, 0, 0), new(0.1f, 0.055f, 0.022f), IsPair: false),
        new(8, Joint.Head, new(0, 1.812f, -0.14f), new(-16, 180, 0), new(0.12f, 0.075f, 0.02f), IsPair: false),
        new(9, Joint.Head, new(0.068f, 1.892f, -0.005f), new(-68, 90, 0), new(0.11f, 0.045f, 0.018f)),
    ];

    private static readonly Plate[] Body =
    [
        new(1, Joint.LeftArm, new(0, 0.05f, 0.088f), default, new(0.12f, 0.11f, 0.022f), IsOnLimb: true),
        new(2, Joint.Spine2, new(0.13f, 1.512f, 0.03f), new(-30, 72, 0), new(0.13f, 0.05f, 0.018f)),
        new(3, Joint.Spine2, new(0, 1.345f, 0.203f), new(-4, 0, 0), new(0.21f, 0.14f, 0.024f), IsPair: false),
        new(4, Joint.Spine1, new(0.203f, 1.235f, 0.01f), new(0, 90, 0), new(0.17f, 0.15f, 0.022f)),
        new(5, Joint.LeftArm, new(0, 0.145f, 0.078f), default, new(0.1f, 0.085f, 0.02f), IsOnLimb: true),
        new(6, Joint.Hips, new(0, 1.09f, 0.162f), new(6, 0, 0), new(0.19f, 0.075f, 0.022f), IsPair: false),
        new(7, Joint.Hips, new(0.13f, 1.075f, 0.125f), new(4, 44, 0), new(0.1f, 0.08f, 0.02f)),
        new(8, Joint.Spine2, new(0, 1.36f, 0.225f), new(-4, 0, 0), new(0.12f, 0.08f, 0.02f), IsPair: false),
        new(9, Joint.Hips, new(0.212f, 0.95f, 0.02f), new(8, 90, 0), new(0.13f, 0.13f, 0.02f)),
    ];

    private static readonly Plate[] Limbs =
    [
        new(1, Joint.LeftLeg, new(0, 0.15f, 0.088f), default, new(0.085f, 0.16f, 0.022f), IsOnLimb: true),
        new(2, Joint.LeftForeArm, new(0, 0.135f, 0.058f), default, new(0.068f, 0.085f, 0.018f), IsOnLimb: true),
        new(3, Joint.LeftUpLeg, new(0, 0.23f, 0.102f), default, new(0.11f, 0.14f, 0.022f), IsOnLimb: true),
        new(4, Joint.LeftLeg, new(0, 0, 0.104f), default, new(0.112f, 0.1f, 0.03f), IsOnLimb: true),
        new(5, Joint.LeftLeg, new(0, 0.27f, 0.082f), default, new(0.075f, 0.06f, 0.02f), IsOnLimb: true),
        new(6, Joint.LeftForeArm, new(0, 0.035f, 0.07f), default, new(0.078f, 0.07f, 0.024f), IsOnLimb: true),
        new(7, Joint.LeftUpLeg, new(0, 0.115f, 0.114f), default, new(0.1f, 0.075f, 0.02f), IsOnLimb: true),
        new(8, Joint.LeftLeg, new(0, 0.14f, 0.106f), default, new(0.05f, 0.1f, 0.016f), IsOnLimb: true),
        new(9, Joint.LeftUpLeg, new(0, 0.345f, 0.096f), default, new(0.095f, 0.06f, 0.02f), IsOnLimb: true),
    ];

    private static readonly ConcurrentDictionary<(int, int, int), Mesh> Suits = [];

    /// <summary>The mesh for the owned levels of helmet, vest and guards.</summary>
    public static Mesh Get(int head, int body, int limbs) => Suits.GetOrAdd((head, body, limbs), static levels =>
    {
        var figure = new FigureBuilder();
        Add(figure, Head, levels.Item1);
        Add(figure, Body, levels.Item2);
        Add(figure, Limbs, levels.Item3);
        return figure.Build("armour", static (color, _, _) => color);
    });

    private static void Add(FigureBuilder figure, Plate[] plates, int level)
    {
        // Painted steel, then bare, then polished.
        var steel = Color.FromHex(level <= 3 ? "565C4C" : level <= 6 ? "5C666E" : "788289");
        foreach (var plate in plates)
        {
            if (plate.Level > level)
                continue;
            // The plate bought last is still new.
            var color = steel * (plate.Level == level ? 1.12f : 0.86f + 0.03f * (plate.Level % 4));
            Hammer(figure, plate, 1, color, level >= TrimLevel);
            if (plate.IsPair)
                Hammer(figure, plate, -1, color, level >= TrimLevel);
        }
    }

    private static void Hammer(FigureBuilder figure, Plate plate, int side, Color color, bool hasTrim)
    {
        var turn = plate.Turn with { Y = plate.Turn.Y * side };
        var joint = plate.On;
        MeshBuilder shape;
        if (plate.IsOnLimb)
            shape = figure.On(side > 0 ? joint : Opposite(joint), plate.At, turn);
        else
            shape = figure.Worn(joint, plate.At with { X = plate.At.X * side }, turn);
        var place = shape.Place;
        var (wide, high, thick) = (plate.Size.X, plate.Size.Y, plate.Size.Z);
        if (hasTrim)
        {
            shape.Color = Trim;
            Lay(wide + Edge, high + Edge, thick * 0.2f, thick * -0.4f);
        }
        shape.Color = color;
        Lay(wide, high, thick, 0);

        // A slab, chamfered all around its outer face.
        void Lay(float x, float y, float z, float lift)
        {
            shape.Place = Matrix4x4.CreateTranslation(0, lift, 0) * Matrix4x4.CreateRotationX(MathF.PI / 2) * place;
            shape.Box(new(x, z, y), new(1 - thick / x, 1 - thick / y));
        }
    }

    private static Joint Opposite(Joint left) => left switch
    {
        Joint.LeftArm => Joint.RightArm,
        Joint.LeftForeArm => Joint.RightForeArm,
        Joint.LeftUpLeg => Joint.RightUpLeg,
        _ => Joint.RightLeg,
    };

    /// <param name="Level">The first level that has the plate.</param>
    /// <param name="At">On the standing figure, or from a limb's joint along the limb.</param>
    /// <param name="Size">Width, height and thickness.</param>
    /// <param name="IsPair">There is another one on the other side.</param>
    private readonly record struct Plate(int Level, Joint On, Vector3 At, Vector3 Turn, Vector3 Size, bool IsPair = true, bool IsOnLimb = false);
}
