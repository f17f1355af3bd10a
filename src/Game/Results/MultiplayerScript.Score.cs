using Vostrel.Engine;

namespace Vostrel.Game;

// The score of a match, and the match's registration with the leaderboard server.
public sealed partial class MultiplayerScript
{
    private const int maxSessionRetries = 3;

    /// <summary>What the kills left of the time limit, in seconds. Never read: points come from <see cref="MatchScore.Seconds"/>.</summary>
    public float newScoreTime;
    public int finalScore;
    public int getSessionCtr;

    /// <summary>What the score is made of.</summary>
    internal List<ScoreLine> ScoreLines { get; private set; } = [];

    public void CalculateScore()
    {
        var score = new MatchScore
        {
            KillTimes = roundsTimer.AsMemory(0, 3),
            Heart = thisLevelHeartShotsCount,
            Lungs = thisLevelLungsShotsCount,
            Head = thisLevelHeadShotsCount,
            Pelvis = thisLevelPelvisShotsCount,
            Torso = thisLevelTorsoShotsCount,
            Limbs = thisLevelLimbsShotsCount,
            Hits = thisLevelShotshitCount,
            RanksAbove = Main.opponentLevelNumber - Main.achievements.levelNumber,
            FirstBlood = newScoreFirstBlood,
            Comeback = newScoreComeBackKill,
            FastestKill = newScorefastestKill,
            WinSpree = Stored.GetInt("WinSpree"),
            IsDominated = winRoundIds[0] == 1 && winRoundIds[1] == 1,
            IsWon = playerWonTheMatch,
        };
        newScoreTime = score.Seconds;
        ScoreLines = [.. score.Lines()];
        finalScore = ScoreLines.Sum(line => line.Points);
        Main.playerStats.setBestScore(finalScore);
    }

    /// <summary>Registers the match with the leaderboard server. Whoever can't reach it in a duel with a stranger counts as disconnected.</summary>
    private void GetSessionData()
    {
        if (mainScriptRef.isPlayingWithFriend() || (Main.tutorialOn && Main.tutorialFirstPlayOn && Main.tutorialFirstPlayOnEnd)
            || COrvikNetworkManager.instance.Alive() is not { } network)
            return;

        network.CheckInternet(
            isConnected =>
            {
                if (isConnected)
                {
                    network.GetSessionDataForMatch(mainScriptRef.GetOrvikZozadiUserID(), IsGlory);
                }
                // Glory and matches against the computer go on, and their results are sent later.
                else if (!IsAlive || IsGlory || isSinglePlayer)
                {
                    return;
                }
                else if (++getSessionCtr < maxSessionRetries)
                {
                    World.Tweens.Call(1, GetSessionData, Object);
                }
                else
                {
                    Main.playerDisconnectedMsgTimerCounter = 0;
                    Main.playerIsDisconnected = Main.displayPlayerDisconnectedMsg = true;
                }
            },
            showLoading: false);
    }
}
