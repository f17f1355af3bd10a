namespace Vostrel.Game;

/// <summary>
/// How one match goes, from its first round to its result. A rematch begins with a new one, though nobody has left the scene.
/// <see cref="MultiplayerScript"/> has most fields under the same name, and says there what they mean.
/// </summary>
internal sealed class MatchCourse
{
    public int[] winRoundIds = [];
    public float[] roundsTimer = [];
    public int roundCount = 1;
    public int winRoundIdCounter, winRoundCount, opponentWinRoundCount;
    public bool roundOverStatus, matchOver, playerWonTheMatch, isWonByDeparture;

    /// <summary>When this side won the last round, if it has heard nothing of a kill by the other one.</summary>
    public double? wonUnheardAt;

    /// <summary>The other side has won the next round before it has begun here.</summary>
    public DuelMessage.Kill? earlyKill;

    // Shots, and what they come to.
    public int thisLevelShotsFiredCount, thisLevelShotshitCount, thisLevelHeadShotsCount, thisLevelTorsoShotsCount, thisLevelLimbsShotsCount;
    public int thisLevelPelvisShotsCount, thisLevelHeartShotsCount, thisLevelLungsShotsCount, thisLevelHitsReceiveCount, HighestKills;
    public bool headShot, torsoShot, legShot, newScoreFirstBlood, newScoreComeBackKill, newScorefastestKill, doonce_checkwind;
    public bool onlyLimbsShot = true;

    // The pages after it.
    public bool doonceresultsscreen, showRankUpScreenStatus;
    public bool doOnceSetUpRank = true;
}
