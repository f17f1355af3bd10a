using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>How soldiers fall. All end on the ground, the rifle still in the right hand.</summary>
internal static class SoldierDeaths
{
    /// <summary>A limp foot lies on its side. Upright, its sole looks like a black block beside him.</summary>
    private static readonly Quaternion FallenLeft = Angles.Look(Vector3.Normalize(new(-0.47f, 0.19f, 0.86f)), new(-0.5f, 0.13f, -0.85f));

    /// <summary>The hit throws him back, his knees give way, and he lands on his pack.</summary>
    public static readonly AnimationClip Standing = PoseAnimation.Through("standdeath",
        (0, RiflePose.Standing.Hold()),
        (0.1f, RiflePose.Standing.Moved(grip: new(0.05f, -0.02f, -0.1f), turn: new(-18, 14, 10), back: new(-26, 16, -6), head: new(-34, 10, -12), hips: new(0.02f, -0.02f, -0.07f)).Hold()),
        (0.42f, Fall(new FigurePose
        {
            Hips = new(0.03f, 0.74f, -0.3f),
            HipsTurn = new(-16, 36, 0),
            Back = new(-14, 8, -4),
            Head = new(-24, 24, -14),
            LeftFoot = RiflePose.Foot(new(-0.14f, 0, 0.14f), 10, new(-0.1f, 0.4f, 1)),
            RightFoot = RiflePose.Foot(new(0.16f, 0, -0.4f), 40, new(0.5f, 0.3f, 1), 0.02f),
        }, new(0.34f, 1.1f, 0.06f), new(-34, 40, 40), new(-0.42f, 1.2f, 0.02f), new(0.3f, 0.2f, 0.9f))),
        (0.82f, Fall(new FigurePose
        {
            Hips = new(0.03f, 0.24f, -0.48f),
            HipsTurn = new(-58, 26, 0),
            Back = new(-4, 4, 0),
            Head = new(-44, 26, -16),
            LeftFoot = RiflePose.Foot(new(-0.16f, 0, 0.1f), -4, new(-0.3f, 1, 0.6f)),
            RightFoot = RiflePose.Foot(new(0.22f, 0, -0.06f), 34, new(0.4f, 1, 0.4f)),
        }, new(0.6f, 0.42f, -0.5f), new(-10, 62, 70), new(-0.62f, 0.5f, -0.62f), new(-0.8f, 0.1f, -0.3f))),
        (0.95f, OnBack(0.03f)),
        (1.5f, OnBack(0))).At(0.92f, Dust);

    /// <summary>Sinks forward over the front knee and onto the face.</summary>
    public static readonly AnimationClip Crouching = PoseAnimation.Through("crouchdeath",
        (0, RiflePose.Crouching.Hold()),
        (0.12f, RiflePose.Crouching.Moved(grip: new(-0.02f, -0.05f, -0.08f), turn: new(10, -8, -8), back: new(12, -12, 6), head: new(16, -8, 10), hips: new(0, -0.02f, -0.05f)).Hold()),
        (0.5f, Fall(new FigurePose
        {
            Hips = new(0.03f, 0.4f, -0.06f),
            HipsTurn = new(34, 18, 6),
            Back = new(26, -6, 8),
            Head = new(56, -6, 16),
            LeftFoot = RiflePose.Foot(new(-0.15f, 0, 0.26f), -4, new(-0.5f, 0.7f, 0.8f)),
            RightFoot = RiflePose.Crouching.Body.RightFoot,
            RightToes = 60,
        }, new(0.24f, 0.44f, 0.42f), new(24, -20, -30), new(-0.3f, 0.3f, 0.5f), new(-0.3f, -0.6f, 0.7f))),
        (0.85f, OnFace(0.04f)),
        (1.3f, OnFace(0))).At(0.82f, Dust);

    /// <summary>The head is whipped back and the body follows it over the bent leg, limp at once.</summary>
    public static readonly AnimationClip CrouchingHeadShot = PoseAnimation.Through("crouch_death_headshot",
        (0, RiflePose.Crouching.Hold()),
        (0.07f, RiflePose.Crouching.Moved(grip: new(0.04f, -0.04f, -0.08f), turn: new(-12, 16, 14), back: new(-34, 14, -8), head: new(-62, 20, -20), hips: new(0, 0, -0.05f)).Hold()),
        (0.36f, Fall(new FigurePose
        {
            Hips = new(-0.03f, 0.36f, -0.3f),
            HipsTurn = new(-40, 10, -14),
            Back = new(-22, -6, -8),
            Head = new(-76, 6, -24),
            LeftFoot = RiflePose.Foot(new(-0.16f, 0.05f, 0.3f), -8, new(-0.2f, 1, 0.5f)),
            RightFoot = new(new(0.2f, 0.12f, -0.3f), Angles.FromEuler(50, 40, 0), new(0.7f, 0.4f, 0.8f)),
            RightToes = 20,
        }, new(0.4f, 0.5f, -0.3f), new(-20, 80, 70), new(-0.5f, 0.55f, -0.5f), new(-0.7f, 0.1f, -0.6f))),
        (0.56f, Twisted(0.035f)),
        (1.1f, Twisted(0))).At(0.55f, Dust);

    /// <summary>The head drops between the arms, and the body rolls a little to its side.</summary>
    public static readonly AnimationClip Prone = PoseAnimation.Through("pronedeath",
        (0, RiflePose.Prone.Hold()),
        (0.09f, RiflePose.Prone.Moved(grip: new(0.02f, 0.02f, -0.06f), turn: new(-8, 8, 10), back: new(-10, 6, 0), head: new(-24, 10, -14), hips: new(0, 0.01f, -0.05f)).Hold()),
        (0.42f, LyingDead(0.02f)),
        (0.9f, LyingDead(0)));

    private static void Dust(SceneObject soldier) => soldier.Find(Soldier.FallDust)?.Get<ParticleSystem>()?.Play();

    private static FigurePose OnBack(float above) => Fall(new FigurePose
    {
        Hips = new(0.03f, 0.17f + above, -0.52f),
        HipsTurn = new(-86 + above * 200, 14, 0),
        Back = new(4 - above * 300, 0, 0),
        Head = new(-104 + above * 500, 24, -14),
        LeftFoot = new(new(-0.26f, 0.08f, 0.3f), FallenLeft, new(-1, 0.25f, 0)),
        RightFoot = new(new(0.34f, 0.08f, 0.14f), Angles.FromEuler(-50, 70, 0), new(1, 0.12f, 0)),
    }, new(0.62f, 0.05f + above, -0.72f), new(0, 74, 86), new(-0.66f, 0.06f + above, -0.98f), new(-0.9f, 0.1f, -0.4f));

    private static FigurePose OnFace(float above) => Fall(new FigurePose
    {
        Hips = new(0.04f, 0.15f + above, 0.02f),
        HipsTurn = new(93, 16, 5),
        Back = new(2, 0, 3),
        Head = new(76, 60, 4),
        LeftFoot = new(new(-0.34f, 0.1f, -0.36f), Angles.FromEuler(162, -50, 0), new(-1, 0.05f, 0.5f)),
        RightFoot = new(new(0.16f, 0.09f, -0.76f), Angles.FromEuler(150, 24, 0), new(0.5f, -0.4f, 0)),
    }, new(0.5f, 0.05f + above, 0.62f), new(0, -28, -84), new(-0.36f, 0.06f + above, 0.92f), new(-1, 0.1f, 0.1f));

    private static FigurePose Twisted(float above) => Fall(new FigurePose
    {
        Hips = new(-0.05f, 0.18f + above, -0.36f),
        HipsTurn = new(-85, -14, -8),
        Back = new(3 - above * 300, -8, 0),
        Head = new(-100 + above * 500, -30, 10),
        LeftFoot = new(new(-0.34f, 0.08f, 0.34f), FallenLeft, new(-1, 0.15f, 0)),
        RightFoot = new(new(0.36f, 0.08f, 0.14f), Angles.FromEuler(-40, 76, 0), new(1, 0.1f, 0)),
    }, new(0.42f, 0.05f + above, -0.86f), new(0, 118, 86), new(-0.62f, 0.06f + above, -0.62f), new(-0.5f, 0.3f, 0.5f));

    private static FigurePose LyingDead(float above) => Fall(RiflePose.Prone.Body with
    {
        Hips = new(-0.14f, 0.14f + above, -0.58f),
        HipsTurn = new(92, 18, 8),
        Back = new(-1, 0, 8),
        Head = new(70, 46, 10),
    }, new(0.26f, 0.06f + above, 0.2f), new(0, 8, 78), new(-0.34f, 0.06f + above, 0.3f), new(-1, 0.1f, -0.2f));

    /// <summary>Only the right hand still holds the rifle; the left one lies wherever it falls.</summary>
    private static FigurePose Fall(FigurePose body, Vector3 grip, Vector3 rifle, Vector3 leftHand, Vector3 leftFingers)
    {
        var held = new RiflePose(body, grip, rifle).Hold();
        var fingers = Vector3.Normalize(leftFingers);
        return held with
        {
            RightHand = held.RightHand with { Bend = new(0.6f, -0.2f, -0.4f) },
            LeftHand = new(leftHand, Angles.Look(Vector3.Normalize(-Vector3.UnitY + fingers * fingers.Y), fingers), new(-0.6f, -0.2f, 0.3f)),
        };
    }
}
