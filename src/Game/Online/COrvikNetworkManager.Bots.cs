using Vostrel.Engine;

namespace Vostrel.Game;

// Bots are on the daily Glory leaderboard, too. They have no device of their own, so a player's device reports their points.
public sealed partial class COrvikNetworkManager
{
    /// <summary>Reports the bots' points after a match. The room's master does so for everybody.</summary>
    public void PostAllSscoresForBots()
    {
        var glory = Main.instance.gloryModeManager!;
        if (glory.gloryModePhotonHelper.IsMaster)
            StartCoroutine(ReportBots([.. glory.m_bots.Select(bot => bot.m_botInfo!)]));
    }

    /// <summary>Takes over the bots' points from the leaderboard.</summary>
    private static void KeepBotPoints(List<LeaderboardEntry> rows)
    {
        foreach (var bot in COrvikCollectionOfBots.botPlayers)
        {
            if (rows.Find(row => row.userID == bot.botID) is { } own)
                bot.currentScore = own.playerScore;
        }
    }

    /// <summary>Nobody waits for it, so it just ends at the first failure.</summary>
    private static IEnumerator<Wait> ReportBots(List<COrvikGloryModeBotPlayerInfo> bots)
    {
        foreach (var bot in bots)
        {
            (bot.deviceID, bot.sessionID) = (bot.botID + "_device", "");
            for (var steps = FetchSession(bot.botID, bot.deviceID, isGlory: true, answer => bot.sessionID = answer.m_session.sessionID); steps.MoveNext();)
                yield return steps.Current;
            if (bot.sessionID.Length == 0)
                yield break;

            var score = new CUserScore("glory", bot.finalScore, 0, bot.nickName, bot.sessionID, "1", GameVersion, "");
            var request = Post(Routes.GloryScore, ("uid", bot.botID), ("udi", bot.deviceID), ("uso", WebRecord.ToText(score)));
            yield return Wait.Until(request);
            if (request.Error != null)
            {
                Log.Write($"A bot's result was not taken: {request.Error}");
                yield break;
            }
            (bot.scorePosted, bot.currentScore) = (true, bot.finalScore);
        }
    }
}
