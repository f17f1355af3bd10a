using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>A pose around a rifle that both hands hold wherever it goes.</summary>
/// <param name="Body">Everything but the hands.</param>
/// <param name="Grip">The middle of the rifle's grip, in the figure's space.</param>
/// <param name="Turn">Pitch, yaw and roll of the rifle.</param>
internal sealed record RiflePose(FigurePose Body, Vector3 Grip, Vector3 Turn = default)
{
    /// <summary>Where the hands are while they hold a rifle, in the rifle's space.</summary>
    public static readonly (Vector3 Wrist, Quaternion Turn) RightHold = (-Rifles.Palm, Quaternion.Inverse(Angles.FromEuler(270, 90, 0)));

    // The palm faces up below the fore-end, its fingers pointing to the right and forward.
    public static readonly (Vector3 Wrist, Quaternion Turn) LeftHold =
        (GunHands.Cradle.Palm[0], Angles.Look(Vector3.Normalize(new Vector3(0, -1, 0.15f)), new Vector3(0.75f, 0.1f, 0.66f)));

    /// <summary>Where the right elbow points when aiming upright or on one knee. Any higher, and the wrist would bend too far at the grip.</summary>
    public static readonly Vector3 Tucked = new(0.35f, -1, -0.1f);

    /// <summary>Upright or on one knee, side on to the enemy: leans into the rifle, with the cheek on its stock.</summary>
    public static readonly FigurePose AtStock = new() { HipsTurn = new(0, 56, 0), Back = new(5, 19, 31), Head = new(15, 14, -20) };

    /// <summary>To which side each elbow bends.</summary>
    public Vector3 RightElbow { get; init; } = new(1, -0.75f, -0.3f);
    public Vector3 LeftElbow { get; init; } = new(-0.25f, -1, 0.1f);

    /// <summary>Aiming on both feet.</summary>
    public static readonly RiflePose Standing = new RiflePose(AtStock with
    {
        Hips = new(-0.02f, 0.95f, -0.02f),
        LeftFoot = Foot(new(-0.13f, 0, 0.2f), 14, new(0.1f, 0, 1)),
        RightFoot = Foot(new(0.14f, 0, -0.24f), 62, new(0.8f, 0, 0.7f)),
    }, default)
    { RightElbow = Tucked }.Aimed();

    /// <summary>Watching the land, the rifle lowered across the body.</summary>
    public static readonly RiflePose Watching = new(new FigurePose
    {
        Hips = new(-0.01f, 0.958f, -0.01f),
        HipsTurn = new(0, 30, 0),
        Back = new(3, -6, 2),
        Head = new(1, 0, 0),
        LeftFoot = Standing.Body.LeftFoot,
        RightFoot = Standing.Body.RightFoot,
    }, new(0.17f, 1.2f, 0.24f), new(24, -44, -10))
    { LeftElbow = new(0.2f, -0.9f, 0) };

    /// <summary>Aiming on the right knee, the left elbow above the left one.</summary>
    public static readonly RiflePose Crouching = new RiflePose(AtStock with
    {
        Hips = new(0.02f, 0.46f, -0.16f),
        LeftFoot = Foot(new(-0.12f, 0, 0.3f), 8, new(-0.1f, 0.6f, 1)),
        RightFoot = new(new(0.19f, 0.12f, -0.5f), Angles.FromEuler(72, 30, 0), new(0.5f, -0.9f, 0.8f)),
        RightToes = 68,
    }, default)
    { RightElbow = Tucked }.Aimed();

    /// <summary>Kneeling upright, the rifle resting above the knee.</summary>
    public static readonly RiflePose CrouchWatching = new(Crouching.Body with
    {
        HipsTurn = new(0, 24, 0),
        Back = new(7, -6, 2),
        Head = new(2, 0, 0),
    }, new(0.17f, 0.72f, 0.12f), new(10, -38, -12))
    { LeftElbow = new(0, -1, 0) };

    /// <summary>Flat on the ground, on both elbows, the legs to the left of the rifle.</summary>
    public static readonly RiflePose Prone = new RiflePose(new FigurePose
    {
        Hips = new(-0.16f, 0.13f, -0.56f),
        HipsTurn = new(86, 27, 0),
        Back = new(-10, 31, 11),
        Head = new(8, 16, -22),
        LeftFoot = new(new(-0.7f, 0.09f, -1.28f), Angles.FromEuler(150, -16, 0), new(-1, -0.12f, 0)),
        RightFoot = new(new(-0.12f, 0.09f, -1.37f), Angles.FromEuler(150, 44, 0), new(1, -0.12f, 0)),
    }, default)
    { RightElbow = new(1, -1.2f, -0.3f) }.Aimed();

    /// <summary>The same pose with rifle, hips, back and head moved a little.</summary>
    public RiflePose Moved(Vector3 grip = default, Vector3 turn = default, Vector3 back = default, Vector3 head = default, Vector3 hips = default) =>
        this with { Body = Body with { Back = Body.Back + back, Head = Body.Head + head, Hips = Body.Hips + hips }, Grip = Grip + grip, Turn = Turn + turn };

    /// <summary>The pose with the rifle raised to the right eye, which looks through the scope.</summary>
    public RiflePose Aimed() => this with { Grip = Body.RightEye - Vector3.Transform(GunDesign.Eye, Angles.FromEuler(Turn)) };

    /// <summary>The pose with both hands on the rifle.</summary>
    public FigurePose Hold()
    {
        var rifle = Angles.FromEuler(Turn);
        return Body with
        {
            RightHand = new(At(RightHold.Wrist), rifle * RightHold.Turn, RightElbow),
            LeftHand = new(At(LeftHold.Wrist), rifle * LeftHold.Turn, LeftElbow),
        };

        Vector3 At(Vector3 place) => Grip + Vector3.Transform(place, rifle);
    }

    public static Limb Foot(Vector3 sole, float yaw, Vector3 knee, float heel = 0) =>
        new(sole + new Vector3(0, Skeleton.Ankle + heel, 0), Angles.FromEuler(0, yaw, 0), knee);
}
