using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Everything that a soldier with a rifle does, except dying, which is the work of <see cref="Ragdoll"/>.</summary>
internal static class SoldierAnimations
{
    private const float Breath = 3.6f;

    public static readonly AnimationClip StandIdle = Aim("standidle", RiflePose.Standing);
    public static readonly AnimationClip CrouchIdle = Aim("crouchidle", RiflePose.Crouching);
    public static readonly AnimationClip ProneIdle = Aim("proneidle", RiflePose.Prone);
    public static readonly AnimationClip StandWatch = Watch("stand_idle_right", RiflePose.Watching);
    public static readonly AnimationClip CrouchWatch = Watch("crouch_idle_right", RiflePose.CrouchWatching);
    public static readonly AnimationClip StandFire = Fire("standfire", RiflePose.Standing, 1);
    public static readonly AnimationClip CrouchFire = Fire("crouchfire", RiflePose.Crouching, 0.9f);
    public static readonly AnimationClip ProneFire = Fire("pronefire", RiflePose.Prone, 0.6f);
    public static readonly AnimationClip StandHurt = Hurt("standhurt", RiflePose.Standing, 1);
    public static readonly AnimationClip CrouchHurt = Hurt("crouchhurt", RiflePose.Crouching, 0.9f);
    public static readonly AnimationClip ProneHurt = Hurt("pronehurt", RiflePose.Prone, 0.4f);
    public static readonly AnimationClip StandHit = Flinch("standhit", RiflePose.Watching);
    public static readonly AnimationClip CrouchHit = Flinch("crouchhit", RiflePose.CrouchWatching);

    /// <summary>Walking with the rifle lowered.</summary>
    public static readonly AnimationClip Patrol = PersonAnimations.Patrol("patrol", RiflePose.Watching);
    public static readonly AnimationClip Charge = PersonAnimations.Charge("charge", RiflePose.Watching);

    /// <summary>Breathing moves the muzzle by a fraction of a degree, as in the player's own scope.</summary>
    private static AnimationClip Aim(string name, RiflePose pose) => Bake(name, pose, Breath * 2, true, time =>
    {
        var breath = MathF.Sin(time / Breath * MathF.Tau);
        var drift = MathF.Sin(time / Breath * MathF.PI);
        return pose.Moved(
            turn: new(-0.25f * breath, 0.35f * drift, 0),
            back: new(-0.4f * breath, 0, -0.5f * breath),
            head: new(0.3f * breath, 0, 0),
            hips: new(0.004f * drift, 0, 0)).Aimed().Hold();
    });

    /// <summary>The head sweeps along the horizon, stops, and comes back.</summary>
    private static AnimationClip Watch(string name, RiflePose pose) => Bake(name, pose, Breath * 3, true, time =>
    {
        var breath = MathF.Sin(time / Breath * MathF.Tau);
        var look = MathF.Sin(time / (Breath * 3) * MathF.Tau);
        var gaze = MathF.Tanh(look * 2.2f);
        return pose.Moved(
            grip: new(0, 0.006f * breath, 0),
            turn: new(-0.8f * breath, 1.5f * gaze, 0),
            back: new(-1.4f * breath, 4 * gaze, 0),
            head: new(0.8f * breath, 20 * gaze, -2 * gaze),
            hips: new(0.012f * gaze, 0, 0)).Hold();
    });

    private static AnimationClip Fire(string name, RiflePose pose, float force) => Bake(name, pose, 0.8f, false, time =>
    {
        // A sharp recoil that dies away.
        var recoil = force * MathF.Min(time / 0.06f, 1) * MathF.Exp(-MathF.Max(time - 0.06f, 0) * 7) * (1 - MathF.Pow(time / 0.8f, 4));
        return pose.Moved(
            grip: new(0.006f * recoil, 0.022f * recoil, -0.055f * recoil),
            turn: new(-7 * recoil, 1.5f * recoil, 2 * recoil),
            // Side on to the enemy, he is pushed over to his right.
            back: new(-2 * recoil, 3 * recoil, -6 * recoil),
            head: new(-4 * recoil, 2 * recoil, 0),
            hips: new(0, 0, -0.014f * recoil)).Hold();
    }).At(0, Blast);

    /// <summary>The muzzle flash, and dust blown off the ground when that is near.</summary>
    private static void Blast(SceneObject soldier)
    {
        soldier.FindBelow("Muzzle")?.Get<ParticleSystem>()?.Play();
        if (soldier.Get<Animator>()?.IsIn("standfire") == false)
            soldier.Find(Soldier.BlastDust)?.Get<ParticleSystem>()?.Play();
    }

    private static AnimationClip Hurt(string name, RiflePose pose, float force) => Bake(name, pose, 0.7f, false, time =>
    {
        var hurt = force * Jolt(time, 0.7f);
        return pose.Moved(
            grip: new(0.07f * hurt, -0.1f * hurt, -0.05f * hurt),
            turn: new(14 * hurt, 20 * hurt, 12 * hurt),
            back: new(-6 * hurt, 24 * hurt, -10 * hurt),
            head: new(-12 * hurt, 14 * hurt, -14 * hurt),
            hips: new(0.03f * hurt, -0.03f * hurt, -0.05f * hurt)).Hold();
    });

    /// <summary>Hit reaction: bends over the wound, and stays there until another state plays.</summary>
    private static AnimationClip Flinch(string name, RiflePose pose) => Bake(name, pose, 0.5f, false, time =>
    {
        var hurt = MathF.Min(time / 0.09f, 1) * (1 + 0.35f * MathF.Exp(-time * 9));
        return pose.Moved(
            grip: new(-0.03f * hurt, -0.07f * hurt, 0.01f * hurt),
            turn: new(12 * hurt, 8 * hurt, -8 * hurt),
            back: new(17 * hurt, 16 * hurt, 8 * hurt),
            head: new(18 * hurt, 10 * hurt, 12 * hurt),
            hips: new(0.02f * hurt, -0.05f * hurt, -0.06f * hurt)).Hold();
    });

    /// <summary>Bakes a clip that also moves the point around which the HUD draws the aim circles.</summary>
    private static AnimationClip Bake(string name, RiflePose pose, float length, bool loops, Func<float, FigurePose> at)
    {
        var chest = pose.Body.Hips + Vector3.Transform(new Vector3(0, 0.35f, 0), Angles.FromEuler(pose.Body.HipsTurn));
        return PoseAnimation.Bake(name, length, loops, at).Move("AimPoint", (0, chest.X, chest.Y, chest.Z));
    }

    private static float Jolt(float time, float length)
    {
        var share = time / length;
        return share < 0.14f ? share / 0.14f : MathF.Pow(MathF.Cos((share - 0.14f) / 0.86f * MathF.PI / 2), 2);
    }
}
