using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Scope sway, the jerk of a hit, and the breathing after it.
public sealed partial class MultiPlayerCamera
{
    public AudioSource inhale_slow = null!;
    public AudioSource inhale_fast = null!;
    public AudioSource exhale_slow = null!;
    public AudioSource exhale_fast = null!;

    /// <summary>The sway's angle on its ellipse, in radians.</summary>
    public float angleEllipse = 6.29f;

    public float xaxis = 0.1f;
    public float yaxis = 0.1f;

    /// <summary>How far a hit has thrown the view up.</summary>
    public float jerkValue;

    public bool jerkValueIncre = true;
    public bool jerkValueDecre;
    public bool playInhaleSoundStatus;
    public int inhaleState;
    public float inhaletimer;
    public float repeatInhaleTimer = 0.5f;

    /// <summary>Seconds for which the hand still counts as moving.</summary>
    private float _handMovesFor;

    public void handleSFxMC() =>
        inhale_slow.Mute = inhale_fast.Mute = exhale_slow.Mute = exhale_fast.Mute = !SoundSwitch.Effects.IsOn;

    private static void SetStabilityMatches()
    {
        var limits = ScopeWear.SteadinessLimits(Main.currentEquippedGunId);
        if (limits != null)
            Main.maxStabilityMatches = limits[Main.BestLevel(Main.currentGunId, Main.SCOPE, limits.Length - 1)];
    }

    private void RandomScopeEllipsoidMovement()
    {
        ref var wear = ref Main.numMatchesStabilitySS[Main.currentEquippedGunId];
        wear = Math.Min(wear, ScopeWear.MaxWear);
        var limit = Math.Max(Main.maxStabilityMatches, 1);
        var isTutorial = Lessons.SteadyRifle;

        var speed = 0.5f / limit * wear + 2.5f;
        speed *= float.Lerp(1, 0.8f, StepMovingHand());
        if (Main.currentGunId == Main.GUN_T7 && Main.GunsOwnedData[Main.GUN_T7, Main.SCOPE, 11] == 1)
            speed *= Main.maxUpgradeT7RotationSpeed;
        if (isTutorial)
            speed = 1;
        if (!multiplayerScriptRef.reload && !Main.fireRateIsOn && !Main.showFireHitStatus)
            angleEllipse += speed * (Main.steadyPillOn ? 5f / 27 : 1) * ScopeDelta;

        if (angleEllipse > 6.28f)
        {
            angleEllipse = 0;
            SetStabilityMatches();
            limit = Math.Max(Main.maxStabilityMatches, 1);
            (xaxis, yaxis) = ScopeWear.Sway(wear, limit, Main.currentFovSS);
        }
        if (isTutorial)
            xaxis = yaxis = 0.15f;
        if (mainScriptRef.isGloryModeOn)
            (xaxis, yaxis) = (mainScriptRef.gloryRules.Settings.stability.x, mainScriptRef.gloryRules.Settings.stability.y);

        Object.Position = new Vector3(
            centerPos.X + xaxis * MathF.Cos(angleEllipse),
            centerPos.Y + jerkValue + yaxis * MathF.Sin(angleEllipse),
            Object.Position.Z);
    }

    /// <summary>A fast monitor shows several frames between two reports of a mouse, so each movement lasts for a whole step.</summary>
    /// <returns>The share of this frame in which the hand moves.</returns>
    private float StepMovingHand()
    {
        var frame = Time.RealDelta;
        if (rotVal != 0 || rotValX != 0)
            _handMovesFor = Math.Max(1 / StepsPerSecond, frame);
        var moving = Math.Min(_handMovesFor, frame);
        _handMovesFor -= moving;
        return frame > 0 ? moving / frame : 0;
    }

    private void UpdateCameraJerkAfterShoot()
    {
        if (Main.showFireHitStatus && !playInhaleSoundStatus && !ShowsKill)
            (inhaleState, inhaletimer, repeatInhaleTimer, playInhaleSoundStatus) = (0, 0, 0.5f, true);
        if (playInhaleSoundStatus)
            playInhaleSound();
        // In the scope, the hit's status is over before the view is back where it was.
        if (!Main.showFireHitStatus && jerkValue == 0)
            return;

        if (jerkValueIncre)
        {
            jerkValue += 5 * Time.Delta;
            if (jerkValue > 1.5f)
                (jerkValue, jerkValueDecre, jerkValueIncre) = (1.5f, true, false);
        }
        if (!jerkValueDecre)
            return;

        jerkValue -= 2.5f * Time.Delta;
        if (jerkValue >= 0)
            return;
        Main.showFireHitStatus = false;
        (jerkValue, jerkValueDecre, jerkValueIncre) = (0, false, true);
    }

    /// <summary>Plays three quick breaths, then a deep one.</summary>
    private void playInhaleSound()
    {
        if (inhaletimer < repeatInhaleTimer)
        {
            inhaletimer += Time.Delta;
            return;
        }

        inhaletimer = 0;
        switch (inhaleState++)
        {
            case 0 or 2 or 4:
                inhale_fast.Play();
                break;
            case 1 or 3:
                exhale_fast.Play();
                break;
            case 5:
                exhale_fast.Play();
                repeatInhaleTimer = 1;
                break;
            case 6:
                inhale_slow.Play();
                break;
            default:
                playInhaleSoundStatus = false;
                exhale_slow.Play();
                break;
        }
    }
}
