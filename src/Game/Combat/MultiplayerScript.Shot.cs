using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The player's shot, from the trigger to the hit: decided at once, by one ray against the opponent's body.
// A kill only sets Main.youKilledOpponent: ResolveRound decides who has won the round, and GoOn begins the next one.
public sealed partial class MultiplayerScript
{
    private const float ShotRange = 2000;

    /// <summary>Misses in a row that turn on the aiming help.</summary>
    private const int MissesUntilHelp = 2;

    /// <summary>Metres from the opponent's middle within which the narrator calls a miss close.</summary>
    private const float NearMissDistance = 2;

    /// <summary>Percentage of a shot's power that does damage to each area without armour.</summary>
    internal static readonly int[] BarePercent = [100, 80, 40];

    /// <summary>The HUD has found the rifle ready: the next frame pulls the trigger.</summary>
    public bool fireButtonClicked;

    /// <summary>The ray of the next shot, kept from the moment of the press.</summary>
    public Ray storedBulletRay;

    /// <summary>The layers that a shot can hit.</summary>
    public int playerLayer = 1 << Content.Soldier.HitLayer;

    /// <summary>The trigger has been pressed, and the shot is still to come.</summary>
    public bool doubleTapStatus;

    /// <summary>The next hit counts.</summary>
    public bool startShootingStatus;

    // Where the last hit struck: at most one of them is set. torsoShot is never read.
    public ref bool headShot => ref _progress.headShot;
    public ref bool torsoShot => ref _progress.torsoShot;
    public ref bool legShot => ref _progress.legShot;
    public string hitstring = "";
    public Vector3 bulletHitPoint;

    public ref int missedShotCountContinuos => ref Main.Round.missedShotCountContinuos;

    /// <summary>The killing bullet is on its way in the kill cam. Never read.</summary>
    public bool opponentDead;

    /// <summary>The opponent reacts to a hit; the frame loop ends it.</summary>
    public bool playBulletHitAnim;

    public int killCtrForGlory;

    /// <summary>Seconds that all kills of this Glory match took.</summary>
    public float timeForKillGlory;

    private void PullTrigger()
    {
        fireButtonClicked = false;
        doubleTapStatus = startShootingStatus = true;
        UpdateCapacity();
    }

    /// <summary>Fires if the trigger has been pressed, unless the last tracer is still in flight.</summary>
    public void checkTargetKill()
    {
        if (Main.MissionBasedGamePlay)
        {
            checkKillMissions();
            return;
        }
        if (!doubleTapStatus || shootBulletStatus)
            return;

        if (Fire(out var hit))
            Hit(hit);
        else
            Miss();
    }

    /// <returns>False when nothing was hit.</returns>
    private bool Fire(out RayHit hit)
    {
        doubleTapStatus = false;
        shootBullet();
        return World.Physics.Raycast(storedBulletRay, ShotRange, playerLayer, out hit);
    }

    private void Miss()
    {
        if (++missedShotCountContinuos == MissesUntilHelp)
        {
            Main.assistWindDistanceOn = true;
            Main.assistWindDistCount = 0;
            missedShotCountContinuos = 0;
        }
        var opponent = GetOpponentPosition() + Vector3.UnitY;
        ShowMiss(isNear: Vector3.Cross(storedBulletRay.Direction, opponent - storedBulletRay.Origin).Length() < NearMissDistance);
        SendToPeer(new DuelMessage.Hit(-1, " "));
    }

    /// <summary>Lets the dust rise where the shot lands, a moment later.</summary>
    private void ShowMiss(bool isNear) =>
        (bulletHitMissOn, bulletHitDelayCounter, posMissParticle, _isNearMiss) = (true, 0, storedBulletRay.At(50), isNear);

    private void Hit(in RayHit hit)
    {
        missedShotCountContinuos = 0;
        var struck = NoteArea(hit.Object);
        inGameMenuRefScript.setHitBodyArea(1, hitstring);
        if (!startShootingStatus)
            return;

        bulletHitPoint = hit.Point;
        startShootingStatus = false;
        if (struck is not { } area)
            return;

        CountAnyHit();
        // The round, or the whole match, is decided already and only waits to be announced.
        if (Main.youKilledOpponent || IsGlory && Glory.gloryModePhotonHelper.IsTimeUp)
            return;

        CountHit(area);
        if (Lessons.LeadPlayer)
            EndFirstLesson();
        // The hit that ends a lesson kills, wherever it strikes.
        Main.opponentHealth = EndsWindTutorial() || Lessons.LeadPlayer ? 0 : HealthAfterHit(area);
        if (Main.opponentHealth > 0)
            Wound();
        else
            Kill(area);
    }

    /// <summary>Keeps where a hit struck, on which the narrator comments.</summary>
    private BodyArea? NoteArea(SceneObject hitbox)
    {
        hitstring = hitbox.Name;
        var struck = Ballistics.AreaOf(hitstring);
        headShot = struck == BodyArea.Head;
        torsoShot = struck == BodyArea.Torso;
        legShot = struck == BodyArea.Limbs;
        return struck;
    }

    private static int HealthAfterHit(BodyArea area)
    {
        var percent = Ballistics.PercentThrough(area, BarePercent[(int)area], Main.OpponentArmorOwnedData);
        var health = Main.opponentHealth - Ballistics.Damage(percent, Main.playerPower);
        if (IsGlory)
            health = Ballistics.AfterGloryHit(area, health);
        return Ballistics.Spare(health, 10);
    }

    private void EndFirstLesson()
    {
        inGameMenuRefScript.delayScopeDisplay = true;
        Main.logEvent("Tutorial_Step_3");
    }

    /// <summary>
    /// Takes the wind and distance lesson one step further after a hit. Without an effect: the lesson ends with its match, before it
    /// gets to these steps.
    /// </summary>
    /// <returns>True when that was its last step.</returns>
    private bool EndsWindTutorial()
    {
        var hud = inGameMenuRefScript;
        if (Main.showWindDistancetutorial && hud.tutorialInternalId == hud.TUT_WIND_AIM_AND_FIRE)
            hud.tutorialInternalId = hud.TUT_DISTANCE_START;
        if (hud.tutorialInternalId != hud.TUT_WINDDISTANCE_END)
            return false;

        Main.logEvent("WIND_DISTANCE_TUTORIAL_DONE");
        Lessons.EndWindLesson();
        return true;
    }

    private void Wound()
    {
        SendToPeer(new DuelMessage.Hit(Main.opponentHealth, hitstring));
        PlayHurtAnimation(Opponent);
        playBulletHitAnim = true;
        playLargeBloodFX();
    }

    private void Kill(BodyArea area)
    {
        Main.opponentHealth = 0;
        CountKill(area);
        inGameMenuRefScript.resetSilhoutes();
        opponentDead = true;
        MultiPlayerCamera.instance.SetCameraCloseAnimParameters();
        inGameMenuRefScript.inGamePopupCanvas.SetActive(false);

        Main.youKilledOpponent = true;
        dooncecleankill = false;
        // Both devices compare the same two numbers, so that a close round has one winner.
        var milliseconds = (int)MathF.Floor(Main.commonMatchTimerCounter * 1000);
        Main.playerShotTime = isSinglePlayer ? Main.oneRoundTimeCounter : milliseconds / 1000f;
        if (IsGlory)
        {
            killCtrForGlory++;
            // In real time, or a stall would put the player ahead of others with as many kills.
            timeForKillGlory += Main.commonMatchTimerCounter;
            Glory.gloryModePhotonHelper.SendKillMessage(killCtrForGlory, timeForKillGlory);
        }
        CountKillTime();
        SendToPeer(new DuelMessage.Kill(milliseconds, hitstring));
    }

    /// <summary>Hits are client-authoritative: the shooter's device alone judges a shot, and the other one believes it.</summary>
    private void SendToPeer(DuelMessage message)
    {
        if (!isSinglePlayer)
            Main.instance.sendReliableMessage(message);
    }
}
