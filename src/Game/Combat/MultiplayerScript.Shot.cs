using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The player's shot: decided at once, by one ray against the opponent's body.
public sealed partial class MultiplayerScript
{
    /// <summary>The way of the next shot, as the trigger left it.</summary>
    public Ray storedBulletRay;

    /// <summary>What can stop a shot.</summary>
    public int playerLayer = 1 << Content.Soldier.HitLayer;

    /// <summary>A press waits to be fired.</summary>
    public bool doubleTapStatus;

    /// <summary>The next hit counts.</summary>
    public bool startShootingStatus;

    // Where the last hit struck; one at most.
    public bool headShot;
    public bool torsoShot;
    public bool legShot;
    public string hitstring = "";
    public Vector3 bulletHitPoint;

    public int missedShotCountContinuos;
    public bool opponentDead;

    /// <summary>The opponent reacts to a hit; the frame loop ends it.</summary>
    public bool playBulletHitAnim;

    public int killCtrForGlory;

    /// <summary>Seconds that all kills of this Glory match took.</summary>
    public float timeForKillGlory;

    /// <summary>The last kill has been handled by the frame loop.</summary>
    public bool dooncecleankill;

    public void checkTargetKill()
    {
    }
}
