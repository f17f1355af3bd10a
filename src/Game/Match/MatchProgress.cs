namespace Vostrel.Game;

/// <summary>
/// Progress of one match, from its first round to its result. A rematch gets a new instance, though the scene stays.
/// <see cref="MultiplayerScript"/> exposes most fields under the same name, and explains them there.
/// </summary>
internal sealed class MatchProgress
{
    public int[] winRoundIds = [];
    public float[] roundsTimer = [];
    public int roundCount = 1;
    public int winRoundIdCounter, winRoundCount, opponentWinRoundCount;
    public bool roundOverStatus, matchOver, playerWonTheMatch, isWonByDeparture;

    /// <summary>Time of the kill that won this side the last round; null if the opponent has reported a kill, too.</summary>
    public double? wonUnheardAt;

    /// <summary>A kill by the opponent in the next round, which hasn't begun on this device yet.</summary>
    public DuelMessage.Kill? earlyKill;

    // Shots, hits and the records that they set.
    public int thisLevelShotsFiredCount, thisLevelShotshitCount, thisLevelHeadShotsCount, thisLevelTorsoShotsCount, thisLevelLimbsShotsCount;
    public int thisLevelPelvisShotsCount, thisLevelHeartShotsCount, thisLevelLungsShotsCount, thisLevelHitsReceiveCount, HighestKills;
    public bool headShot, torsoShot, legShot, newScoreFirstBlood, newScoreComeBackKill, newScorefastestKill, doonce_checkwind;
    public bool onlyLimbsShot = true;

    // The result pages.
    public bool doonceresultsscreen, showRankUpScreenStatus;
    public bool doOnceSetUpRank = true;
}
