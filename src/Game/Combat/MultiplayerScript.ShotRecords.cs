namespace Vostrel.Game;

// What the shots of a match are counted for.
public sealed partial class MultiplayerScript
{
    public int thisLevelShotsFiredCount;
    public int thisLevelShotshitCount;
    public int thisLevelHeadShotsCount;
    public int thisLevelTorsoShotsCount;
    public int thisLevelLimbsShotsCount;
    public int thisLevelPelvisShotsCount;
    public int thisLevelHeartShotsCount;
    public int thisLevelLungsShotsCount;

    /// <summary>Kills in this match.</summary>
    public int HighestKills;

    // Where the shot that is being counted struck.
    public bool lastShotHeadShot;
    public bool lastShotBodyShot;
    public bool lastShotLimbsShot;

    /// <summary>No head or torso was hit in this match.</summary>
    public bool onlyLimbsShot = true;

    /// <summary>Hit before being hit.</summary>
    public bool newScoreFirstBlood;

    /// <summary>Killed without first blood.</summary>
    public bool newScoreComeBackKill;

    /// <summary>Killed faster than ever.</summary>
    public bool newScorefastestKill;
}
