using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The soldier's idle animations in the lobby.</summary>
internal static class LobbyAnimations
{
    private const float Breath = 3.6f;

    /// <summary>Half crouched and aiming, the rifle level before the camera.</summary>
    private static readonly RiflePose Posture = new(RiflePose.AtStock with
    {
        Hips = new(-0.02f, 0.715f, -0.16f),
        LeftFoot = RiflePose.Foot(new(-0.14f, 0, 0.26f), 12, new(-0.05f, 0.3f, 1)),
        RightFoot = RiflePose.Foot(new(0.17f, 0, -0.42f), 50, new(0.7f, 0.1f, 0.7f), 0.06f),
    }, default)
    { RightElbow = RiflePose.Tucked };

    /// <summary>Upright, the rifle hanging low, so that nothing hides what he wears.</summary>
    private static readonly RiflePose Relaxed = RiflePose.Watching with { Grip = new(0.1f, 1.01f, 0.21f), Turn = new(20, -56, -10) };

    public static readonly AnimationClip Dressed = PoseAnimation.Bake("dressed", Breath * 4, true, time =>
    {
        var breath = MathF.Sin(time / Breath * MathF.Tau);
        var look = MathF.Sin(time / (Breath * 4) * MathF.Tau);
        return Relaxed.Moved(grip: new(0, 0.005f * breath, 0), back: new(-1.2f * breath, 2 * look, 0), head: new(0.6f * breath, 9 * look, 0)).Hold();
    });

    public static readonly AnimationClip Ready = PoseAnimation.Bake("ready", Breath * 2, true, time =>
    {
        var breath = MathF.Sin(time / Breath * MathF.Tau);
        return Posture.Moved(back: new(-0.4f * breath, 0, -0.4f * breath), head: new(0.3f * breath, 0, 0)).Aimed().Hold();
    });
}
