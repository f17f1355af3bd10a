using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>How people stand, walk, and run for their lives.</summary>
internal static class PersonAnimations
{
    private const float Stride = 1.08f, RunStride = 0.58f;

    /// <summary>Share of a running stride for which a foot is on the ground.</summary>
    private const float Contact = 0.32f;

    public enum Hands
    {
        Free,
        Tied,

        /// <summary>The right one carries a case.</summary>
        Laden,
    }

    public static AnimationClip Idle(Hands hands) => PoseAnimation.Bake("idle " + hands, 8, true, time =>
    {
        var breath = MathF.Sin(time / 4 * MathF.Tau);
        var shift = MathF.Sin(time / 8 * MathF.Tau);
        var bowed = hands == Hands.Tied ? 1 : 0;
        return WithHands(hands, 0, shift * 0.01f, new FigurePose
        {
            Hips = new(0.015f * shift, 0.98f, 0),
            HipsTurn = new(0, 3 * shift, 0),
            Back = new(2 - breath + 12 * bowed, 0, 0),
            Head = new(3 + 22 * bowed, 16 * MathF.Tanh(2 * shift) * (1 - 0.6f * bowed), 0),
            LeftFoot = RiflePose.Foot(new(-0.12f, 0, 0.03f), -12, Vector3.UnitZ),
            RightFoot = RiflePose.Foot(new(0.12f, 0, -0.02f), 14, Vector3.UnitZ),
        });
    });

    public static AnimationClip Walk(Hands hands) => PoseAnimation.Bake("walk " + hands, Stride, true, time =>
        WithHands(hands, MathF.Cos(time / Stride * MathF.Tau), 0, Walking(time / Stride, hands == Hands.Tied ? 1 : 0)));

    public static AnimationClip Patrol(string name, RiflePose rifle) => PoseAnimation.Bake(name, Stride, true, time =>
    {
        var step = MathF.Cos(time / Stride * MathF.Tau * 2);
        return new RiflePose(Walking(time / Stride, 0.2f), rifle.Grip + new Vector3(-0.02f, -0.02f - 0.01f * step, 0.02f), rifle.Turn).Hold();
    });

    public static AnimationClip Run(Hands hands) => PoseAnimation.Bake("run " + hands, RunStride, true, time =>
    {
        var phase = time / RunStride;
        return RunningHands(hands, MathF.Cos((phase - Contact / 2) * MathF.Tau), Running(phase));
    });

    public static AnimationClip Charge(string name, RiflePose rifle) => PoseAnimation.Bake(name, RunStride, true, time =>
    {
        var swing = MathF.Cos((time / RunStride - Contact / 2) * MathF.Tau);
        return new RiflePose(Running(time / RunStride), rifle.Grip + new Vector3(0.02f * swing, -0.05f, 0.1f), rifle.Turn).Hold();
    });

    private static FigurePose Running(float phase)
    {
        var swing = MathF.Cos((phase - Contact / 2) * MathF.Tau);
        var bob = MathF.Cos((phase - Contact / 2) * MathF.Tau * 2);
        var (left, leftToes) = Leap(phase, -1);
        var (right, rightToes) = Leap(phase + 0.5f, 1);
        return new FigurePose
        {
            Hips = new(0, 0.95f - 0.035f * bob, 0),
            HipsTurn = new(10, -9 * swing, 0),
            Back = new(12, 20 * swing, 0),
            Head = new(-16, -8 * swing, 0),
            LeftFoot = left,
            LeftToes = leftToes,
            RightFoot = right,
            RightToes = rightToes,
        };
    }

    /// <summary>A short push on the ground, then the heel comes up behind and the knee in front.</summary>
    private static (Limb Foot, float Toes) Leap(float phase, int side)
    {
        phase -= MathF.Floor(phase);
        float ahead, lift, pitch, toes = 0;
        if (phase < Contact)
        {
            var share = phase / Contact;
            ahead = float.Lerp(0.3f, -0.42f, share);
            lift = 0.14f * share * share * share;
            pitch = 45 * share * share;
            toes = 35 * share * share;
        }
        else
        {
            var share = (phase - Contact) / (1 - Contact);
            var forward = (1 - MathF.Cos(share * MathF.PI)) / 2;
            ahead = float.Lerp(-0.42f, 0.3f, forward) + 0.16f * MathF.Sin(share * MathF.PI) * share;
            lift = 0.14f * (1 - share) + 0.42f * MathF.Pow(MathF.Sin(MathF.Pow(share, 0.75f) * MathF.PI), 1.2f);
            pitch = 45 * (1 - share) + 50 * MathF.Sin(share * MathF.PI) * (1 - share);
            toes = 35 * (1 - share) * (1 - share);
        }
        return (new(new(0.08f * side, Skeleton.Ankle + lift, ahead), Angles.FromEuler(pitch, 3 * side, 0), Vector3.UnitZ), toes);
    }

    /// <param name="swing">1 with the left leg under him.</param>
    private static FigurePose RunningHands(Hands hands, float swing, FigurePose pose)
    {
        if (hands == Hands.Tied)
            return WithHands(hands, 0, 0.01f * swing, pose);
        // The case stays at his side.
        return pose with { LeftHand = Pumping(-1, -swing), RightHand = hands == Hands.Laden ? Hanging(1, 0.4f * swing, pose.Hips.Y + 0.05f) : Pumping(1, swing) };

        Limb Pumping(int side, float ahead) => Limb.Hand(
            new((0.25f - 0.06f * ahead) * side, pose.Hips.Y + 0.17f + 0.13f * ahead, 0.13f + 0.28f * ahead),
            new(-0.25f * side, 0.2f + 0.5f * ahead, 1), Vector3.UnitY, new(0.4f * side, -0.3f, -1));
    }

    /// <param name="bowed">0 upright to 1 with the head hanging.</param>
    private static FigurePose Walking(float phase, float bowed)
    {
        var swing = MathF.Sin(phase * MathF.Tau);
        var bob = MathF.Cos(phase * MathF.Tau * 2);
        var (left, leftToes) = Step(phase, -1);
        var (right, rightToes) = Step(phase + 0.5f, 1);
        return new FigurePose
        {
            Hips = new(-0.012f * swing, 0.976f - 0.013f * bob, 0),
            HipsTurn = new(3, 7 * MathF.Cos(phase * MathF.Tau), 0),
            Back = new(3 + 12 * bowed, -13 * MathF.Cos(phase * MathF.Tau), 0),
            Head = new(2 + 22 * bowed, 0, 0),
            LeftFoot = left,
            LeftToes = leftToes,
            RightFoot = right,
            RightToes = rightToes,
        };
    }

    /// <summary>Half of the time on the ground from front to back, half in the air.</summary>
    private static (Limb Foot, float Toes) Step(float phase, int side)
    {
        const float Reach = 0.26f;
        phase -= MathF.Floor(phase);
        float ahead, lift, pitch, toes = 0;
        if (phase < 0.5f)
        {
            var share = phase * 2;
            ahead = Reach * (1 - 2 * share);
            var heel = MathF.Max(share - 0.6f, 0) / 0.4f;
            lift = 0.07f * heel * heel;
            pitch = share < 0.15f ? -16 * (1 - share / 0.15f) : 34 * heel * heel;
            toes = 30 * heel * heel;
        }
        else
        {
            var share = phase * 2 - 1;
            ahead = -Reach * MathF.Cos(share * MathF.PI);
            lift = 0.07f * (1 - share) * (1 - share) + 0.085f * MathF.Sin(share * MathF.PI);
            pitch = float.Lerp(34, -16, share);
            toes = 30 * (1 - share) * (1 - share);
        }
        return (new(new(0.095f * side, Skeleton.Ankle + lift, ahead), Angles.FromEuler(pitch, 5 * side, 0), Vector3.UnitZ), toes);
    }

    /// <param name="swing">1 with the left foot in front.</param>
    private static FigurePose WithHands(Hands hands, float swing, float sway, FigurePose pose)
    {
        var high = pose.Hips.Y;
        if (hands == Hands.Tied)
        {
            // Crossed behind the back.
            return pose with
            {
                LeftHand = Limb.Hand(new(-0.045f, high + 0.04f + sway, -0.21f), new(0.8f, -0.5f, 0), -Vector3.UnitY, new(-1, 0, -0.5f)),
                RightHand = Limb.Hand(new(0.045f, high + 0.045f + sway, -0.225f), new(-0.8f, -0.5f, 0), -Vector3.UnitY, new(1, 0, -0.5f)),
            };
        }
        return pose with
        {
            LeftHand = Hanging(-1, -swing, high, sway),
            RightHand = Hanging(1, hands == Hands.Laden ? swing * 0.3f : swing, high, sway),
        };
    }

    private static Limb Hanging(int side, float ahead, float high, float sway = 0) => Limb.Hand(
        new((0.275f + sway) * side, high - 0.035f + 0.03f * ahead * ahead, 0.03f + 0.2f * ahead),
        new(0, -1, 0.15f + 0.5f * ahead), Vector3.UnitZ, new(0.35f * side, 0, -1));
}
