using Vostrel.Engine;

namespace Vostrel.Game;

// A Glory match has a time limit instead of rounds to win, and bots whose kills are scheduled by the clock.
public sealed partial class MultiplayerScript
{
    private static COrvikGloryModeGameManager Glory => Main.instance.gloryModeManager!;

    public void InitBotPlayers()
    {
        foreach (var bot in Glory.m_bots)
        {
            bot.m_botInfo!.scorePosted = false;
            bot.m_botInfo.MakeKillTimes(Main.instance.gloryDuration, Glory.gloryModePhotonHelper.currentBotProperties.killSeed);
        }
    }

    /// <param name="timeLeft">Seconds.</param>
    public void UpdateBotKills(double timeLeft)
    {
        foreach (var bot in Glory.m_bots)
        {
            foreach (var kill in bot.m_botInfo!.killTimes)
            {
                if (kill.Status || timeLeft >= kill.KillTime)
                    continue;
                kill.Status = true;
                Glory.gloryModePhotonHelper.HandleOnRecievingKill(bot.m_playerID, bot.m_score + 1, bot.m_score_p2 + kill.PotentialKillTime);
            }
        }
    }

    private void StepGlory()
    {
        var room = Glory.gloryModePhotonHelper;
        if (!room.HasEveryoneLoadedLevel || !doonceloadAfterABSuccess || doOnceResetGame)
            return;
        var left = Math.Clamp(room.TimeToEndMatch - room.Clock, 0, Main.instance.gloryDuration);
        Glory.m_UIManager.ShowTimeLeft(left);
        // Also at the end: otherwise the kills since the last frame would be missing on this device.
        UpdateBotKills(left);
        if (!room.IsOver)
            return;

        doOnceResetGame = true;
        Glory.SettleRanking();
        HideHud();
        shouldTriggerGameOverGlory = true;
        resetGame();
    }

    /// <summary>Adds the points for its place to each bot's score.</summary>
    public void calculateScoresBots()
    {
        foreach (var bot in Glory.m_bots)
            bot.m_botInfo!.finalScore = bot.m_botInfo.currentScore + COrvikGloryModeGameManager.PointsFor(bot.m_rank);
    }

    /// <summary>Posts the points for this match's places to the daily leaderboard, unless friends played or the ranking is partial.</summary>
    private void PostGloryPlaces()
    {
        if (Glory.IsRankingPartial)
            return;
        calculateScoresBots();
        if (mainScriptRef.isPlayingWithFriend() || COrvikNetworkManager.instance.Alive() is not { } network)
            return;
        network.PostScore(COrvikPlayerProfile.instance.profileInfo.GloryCurrentPoints + Glory.PointsEarned);
        network.PostAllSscoresForBots();
        COrvikNetworkManager.DeleteTimeKey(COrvikNetworkManager.GloryBoard);
    }
}
