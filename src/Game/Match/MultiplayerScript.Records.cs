using Vostrel.Engine;

namespace Vostrel.Game;

// What a finished match leaves behind: records, coins and experience.
public sealed partial class MultiplayerScript
{
    // Without an effect: a duel pays LeagueCoins.
    public int thisLevelCoinsEarned;
    public int thisLevelWinBonusCoins;
    public int headShotsCoins;
    public int rankBonusCoins;

    public int skinBonusXP;

    /// <summary>Shots of the opponent; the computer's hits count twice. Never read.</summary>
    public ref int thisLevelHitsReceiveCount => ref _progress.thisLevelHitsReceiveCount;

    /// <summary>Coins that the result page has still to pay. It waits for the server, and the window may close meanwhile.</summary>
    internal const string CoinsDueKey = "DuelCoinsDue";

    private const int LessonCoins = 10;

    /// <summary>Coins for this duel: a fixed amount in a lesson, otherwise what the player's league pays.</summary>
    internal int LeagueCoins =>
        IsLessonMatch ? LessonCoins : playerWonTheMatch ? Main.instance.GetCoinsToAddOnVictory() : Main.instance.GetCoinsToAddOnDefeat();

    private void RecordMatch()
    {
        var gun = Main.currentEquippedGunId;
        Stored.SetInt("numMatchesWindDistance", ++Main.numMatchesWindDistance);
        Stored.SetInt($"numMatchesStabilitySS{gun}", ++Main.numMatchesStabilitySS[gun]);
        SendResult();
        if (!Main.tutorialFirstPlayOnEnd)
            CountMatchPlayed(Main.reMatchIsOn);
        if (Main.showWindDistancetutorial && !Main.windDistancetutorialOn)
        {
            Main.logEvent("WIND_DISTANCE_TUTORIAL_DONE");
            Lessons.EndWindLesson();
        }
        CalculateScore();
        if (IsGlory)
            PostGloryPlaces();

        var isWon = Standing.IsWonByRounds || playerWonTheMatch;
        if (isWon)
            RecordWin(gun);
        else
            RecordLoss();
        // A win may have unlocked the gun's own reticle.
        inGameMenuRefScript.LoadCurrentScope();
        // Including this match: otherwise the leaderboards stay one behind the profile.
        Main.postGameCenterLeaderboardScore_Wins(Main.playerStats.totalWins);
        Main.postGameCenterLeaderboardScore_Kills(Main.playerStats.totalKills);
        PlayEndMusic(isWon ? sound_gamewin : sound_gamelose);
        if (IsGlory)
        {
            Main.playerStats.AddTotalGamesPlayedinGlory(1);
            if (HighestKills > Main.playerStats.Glory_HighestKills)
                Main.playerStats.SetHighestKillsinGlory(HighestKills);
        }
        else
        {
            Main.playerStats.AddTotalGamesPlayed(1);
        }
        // After the counting above, so that this match earns its achievements now and not with the next one.
        if (!Main.tutorialFirstPlayOnEnd)
            Main.achvRef.checkAchievementComplete();
        Main.playerStats.UpdateLast25MatchWLData(isWon ? 1 : 0);

        // At least 1 in the result, though nothing divides by it at present.
        thisLevelShotsFiredCount = Math.Max(thisLevelShotsFiredCount, 1);
        Reward(isWon);
        Main.SetResultScreenOn(true);
        // Glory has places instead of wins and losses, and its room sets the computer's level.
        if (IsGlory)
            return;
        (Main.last3MatchesWinCount, Main.last3MatchesLoseCount) =
            isWon ? (Main.last3MatchesWinCount + 1, 0) : (0, Main.last3MatchesLoseCount + 1);
    }

    private void SendResult()
    {
        mainScriptRef.scoreSent = true;
        // Nothing is at stake between friends, and PostGloryPlaces sends the points of a Glory match.
        if (!mainScriptRef.isPlayingWithFriend() && !IsGlory && !IsLessonMatch)
            COrvikNetworkManager.instance.Alive()?.PostScore(playerWonTheMatch ? 1 : 0);
    }

    private void RecordWin(int gun)
    {
        Main.leaderboardUpdated = true;
        Main.globalLeaderboardUpdate = true;
        Stored.SetInt($"numMatchesFovSS{gun}", ++Main.numMatchesFovSS[gun]);
        Stored.CountUp("MatchesWon");
        if (!IsGlory)
        {
            Stored.CountUp("WinSpree");
            Main.playerStats.AddTotalWins(1);
        }
        if (!Main.tutorialFirstPlayOnEnd)
        {
            CountMatchWon();
            Main.playerStats.AddTotalWinsLevels(mainScriptRef.GetLevelEnvironmentId(), 1);
            Main.playerStats.AddTotalPlayedLevels(mainScriptRef.GetLevelEnvironmentId(), 1);
        }
        // In Glory, winRoundIds holds kills and deaths instead of rounds.
        if (IsGlory)
            return;
        if (winRoundIds[1] == 1 && winRoundIds[2] == 1)
            Stored.SetBool("vengefulachv", true);
        if (winRoundIds[0] == 1 && winRoundIds[1] == 1)
            CountMatchDominated();
    }

    private void RecordLoss()
    {
        Stored.SetInt("WinSpree", 0);
        CountMatchLost();
        Main.playerStats.AddTotalPlayedLevels(mainScriptRef.GetLevelEnvironmentId(), 1);
    }

    private void PlayEndMusic(AudioSource music)
    {
        StopEnvironmentSound();
        sound_gamewin.Volume = sound_gamelose.Volume = 1;
        if (SoundSwitch.Music.IsOn && !music.IsPlaying)
            music.Play();
    }

    private void Reward(bool isWon)
    {
        var rank = Main.achievements.levelNumber;
        Main.lastXp = Main.GetTotalXP();
        Main.xpRewardThisMatch = Main.xpPerBattle[rank] + (isWon ? Main.xpWinBonus[rank] : 0);
        skinBonusXP = (int)(SkinBonus() * Main.xpRewardThisMatch);
        if (mainScriptRef.isPlayingWithFriend() || IsGlory)
            return;
        Stored.SetInt(CoinsDueKey, LeagueCoins);
        var total = Main.xpRewardThisMatch + Main.lastXp + skinBonusXP;
        // The last rank has nothing to grow towards.
        if (rank + 1 < Main.xpRequired.Length && total < Main.xpRequired[rank + 1])
            Main.showRankupBarAnim = true;
        Main.SetTotalXP(total);
    }

    private static float SkinBonus()
    {
        var skin = Main.skin1BonusOn ? 0 : Main.skin2BonusOn ? 1 : Main.skin3BonusOn ? 2 : -1;
        return skin < 0 ? 0 : Main.GunSkinPercentage[0, skin] / 100f;
    }
}
