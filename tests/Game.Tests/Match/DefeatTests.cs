using Vostrel.Engine;
using static Vostrel.Game.CMissionNPC.TypeOfNPC;
using static Vostrel.Game.Tests.GameState;

namespace Vostrel.Game.Tests;

/// <summary>An evening on which everything goes wrong. Each defeat changes what it should, and nothing else.</summary>
public sealed class DefeatTests : OnlineTest
{
    /// <summary>On this day, the second mission is to win matches.</summary>
    private const int DayOfWins = 19;

    /// <summary>What has nothing to do with the outcome of a match.</summary>
    private static readonly string[] LeftOut =
    [
        .. OfLaunch.Except(["Main.last3MatchesWinCount"]), .. OfLastMatch,
        // Clocks, and what only some frames show.
        .. FieldsOf(nameof(Main), "_diffTime changedRatio commonMatchTimerCounter oneRoundTimeCounter steadyPillTimeCounter timeForMatchmaking multiplayerStatusID showFireHitStatus"),
        "RoundState.firstKillAt", .. Settings("RecentTimePlayed", "ProfileSavedState", "FirstTimeAppOpen"),
        // The choice of maps, places and bots.
        .. Settings("DESERT_LEVEL", "SNOW_LEVEL", "RUINS_LEVEL", "INDUSTRY_LEVEL", "DOWNTOWN_LEVEL", "HARBOUR_LEVEL", "levelSequentialId", "levelSequentialIdGloryMode"),
        .. Settings("desertAreaSequenceCounter", "snowAreaSequenceCounter", "ruinsAreaSequenceCounter", "industryAreaSequenceCounter", "downtownAreaSequenceCounter"),
        .. Settings([.. Enumerable.Range(0, RoomSetup.MaxSeats - 1).Select(bot => $"PreviousBotName_{bot}")]), .. Settings("totalMatchesVsBots", "userHelpMatchCount66"),
        .. FieldsOf(nameof(Main), "sixtySixOn userHelpMatchCount66 playerStartWinMatches roundSelectedCount CurrentMission desertSpawnPoints"),
    ];

    private GameRun _run = null!;
    private MenuDriver _driver = null!;
    private ScriptedPlayer _player = null!;

    private static MultiplayerScript Match => MultiplayerScript.instance;
    private static CMissionGameManager Mission => CMissionGameManager.instance;
    private static logicScript Menu => logicScript.instance!;

    private static int LastPrize => Main.instance.gloryScores.Single(score => score.rank == RoomSetup.MaxSeats).pointsToReward;

    [Fact]
    public void EachDefeatChangesWhatItShouldAndNothingElse()
    {
        using var run = _run = Launch(Main.SkipLessons);
        Until(run, () => Main.calledStartMain);
        Begin();

        var evening = new GameState(run.World);
        LoseDuel();
        evening = Expect(evening, $"""
            DuelCoinsDue none -> 0
            LastScore none -> 0
            PlayerGamesPlayedCtr none -> 1
            TotalFuel 30 -> 29
            WinSpree 2 -> 0
            avgLoseRoundTime
            last25MatchWLData0 -1 -> 0
            levelsTotalPlayed0 0 -> 1
            numMatchesStabilitySS0 0 -> 1
            numMatchesWindDistance 0 -> 1
            totalCoins 5000 -> {5000 + run.Main.GetCoinsToAddOnDefeat()}
            totalEarningsSoft 0 -> {run.Main.GetCoinsToAddOnDefeat()}
            totalGamesPlayed 60 -> 61
            totalShotsFired 0 -> 1
            totalXP 0 -> {Main.xpPerBattle[12]}
            vengefulachv none -> 0
            PVP_AdsCounter 0 -> 1
            fuelCount 30 -> 29
            last3MatchesLoseCount 0 -> 1
            last3MatchesWinCount 2 -> 0
            numMatchesStabilitySS
            showRankupBarAnim False -> True
            last25MatchWLData
            levelsTotalPlayed
            """);

        // The lost duel has meanwhile set the computer's level.
        LoseMission(1, "You hit a worker.", new ScriptedPlayer(run.World) { Opponent = () => Mission.currentMissionObj!.lst_Of_NPC.Find(person => person.CurrentNPC == CIVILIAN)!.Object });
        evening = Expect(evening, """
            totalShotsFired 1 -> 2
            last3MatchesLoseCount 1 -> 0
            """);
        LoseMission(2, "Time is up.", _player);
        evening = Expect(evening, "");

        Menu.FightFromPage();
        Assert.True(_driver.Until(() => Menu.menuState == logicScript.MENU_STATE_VS));
        _driver.Click(Menu.versusPageBackButton);
        _driver.Wait(5);
        evening = Expect(evening, "showRankupBarAnim True -> False");

        // All places count as a win, but the last one pays the least.
        ComeLastInGlory();
        Expect(evening, $"""
            BestScore 0 -> {Main.playerStats.bestScore}
            Glory_totalGamesPlayed 0 -> 1
            LastScore 0 -> {Main.playerStats.bestScore}
            MatchesWon none -> 1
            OrvikZozadiGloryPoints none -> {LastPrize}
            PlayerGamesPlayedCtr 1 -> 2
            TotalFuel 29 -> 27
            TotalGloryMatchPlayed none -> 2
            avgLoseRoundTime
            last25MatchWLData0 0 -> 1
            last25MatchWLData1 -1 -> 0
            levelsTotalPlayed0 1 -> 2
            levelsTotalWins0 0 -> 1
            numMatchesFovSS0 0 -> 1
            numMatchesStabilitySS0 1 -> 2
            numMatchesWindDistance 1 -> 2
            twoGoldAchivementCounter none -> 1
            windDifficultyAfterTutorial none -> 1
            GloryCurrentPoints 0 -> {LastPrize}
            Glory_AdsCounter 0 -> 1
            fuelCount 29 -> 27
            lastXp 0 -> {Main.GetTotalXP()}
            numMatchesFovSS
            numMatchesStabilitySS
            bestScore 0 -> {Main.playerStats.bestScore}
            last25MatchWLData
            levelsTotalPlayed
            levelsTotalWins
            """);
        Assert.Equal(0, run.World.ErrorCount);
    }

    private void LoseDuel()
    {
        _run.World.Random.Restart(1);
        DuelStart.AgainstComputer();
        Assert.True(_player.Until(() => Match.Alive() is { Phase: MatchPhase.Play }));
        // The server may have taken any number of frames. From here on, the same shots hit the same places.
        _run.World.Random.Restart(1);
        var round = new GameState(_run.World);
        Assert.True(_player.Until(() => Main.playerHealth < Main.playerMaxHealth));
        _player.Until(() => false, 1);
        var wound = Expect(round, $"""
            enemyFirstShotFired False -> True
            playerHealth 100 -> {Main.playerHealth}
            thisLevelHitsReceiveCount 0 -> {Match.thisLevelHitsReceiveCount}
            dooncespottedbyenemy False -> True
            """);

        Match.inGameMenuRefScript.handleScopeButton();
        _player.Until(() => false, 1);
        Match.inGameMenuRefScript.handleFireButton();
        _player.Until(() => false, 3);
        Expect(wound, """
            totalShotsFired 0 -> 1
            doonce_checkwind False -> True
            thisLevelShotsFiredCount 0 -> 1
            missedShotCountContinuos 0 -> 1
            reload False -> True
            """);

        Assert.True(_player.Until(() => Match is { opponentWinRoundCount: 1, Phase: MatchPhase.Play }));
        Expect(round, $"""
            avgLoseRoundTime
            totalShotsFired 0 -> 1
            doonce_checkwind False -> True
            opponentWinRoundCount 0 -> 1
            roundCount 1 -> 2
            roundOverStatus False -> True
            roundsTimer
            thisLevelHitsReceiveCount 0 -> {Match.thisLevelHitsReceiveCount}
            thisLevelShotsFiredCount 0 -> 1
            winRoundIdCounter 0 -> 1
            """);
        Assert.Equal((0, 1), (Marks(Match.inGameMenuRefScript.PlayerRounds), Marks(Match.inGameMenuRefScript.OpponentRounds)));

        Assert.True(_player.Until(() => Match.doonceresultsscreen));
        Until(_run, () => Match.resultPanelCanvas.Object.IsActive);
        _player.Until(() => false, 3);
        Assert.StartsWith(
            $"DEFEAT | 0 : 2 | +{Main.instance.GetCoinsToAddOnDefeat()} | Coins | 0 | League points | +{Main.xpPerBattle[12]} | XP | "
            + $"{Match.resultHandler.Rank.Value} | {Match.resultHandler.ExperienceReading.Value} | "
            + $"Round 1 | {Time(0)} | {Main.opponentName} | Round 2 | {Time(1)} | {Main.opponentName} | Round 3 | -- | -- | Score | 0 | ",
            Shown(Match.resultPanelCanvas.Object));
        GoToMenu("Next");

        static int Marks(GridLayout row) => row.Object.GetAllBelow<Roundscript>().ToArray().Count(round => round.FillCircle.IsActiveSelf);

        static string Time(int round) => Numbers.KillTime(Match.GetRoundWinTime(round));
    }

    private void LoseMission(int number, string reason, ScriptedPlayer player)
    {
        _run.Main.SetupMission(number);
        Menu.HandleMissionClick();
        Assert.True(_player.Until(() => Mission.Alive() != null && !Main.isLoadingOn, 30));
        _driver.Click("Start");
        Assert.True(player.Until(() => Mission.uiManager.MissionResultScreenFailure.IsActive));
        Assert.Equal($"Mission failed | {reason} | Campaign", Shown(Mission.uiManager.MissionResultScreenFailure));
        GoToMenu("Campaign");
        // The campaign offers the same mission as before.
        Assert.Equal(Main.GetMissionLevel(), _run.Main.CurrentMission!.MissionID);
    }

    private void ComeLastInGlory()
    {
        NewUI_MainMenu.instance!.CLick_GLORY();
        _driver.Wait(2);
        _driver.Click("Battle");
        Assert.True(_player.Until(Main.GetIsResultScreenOn, 200));
        var page = COrvikGloryModeGameManager.instance!.m_UIManager;
        Until(_run, () => page.Next.IsRunning);
        _player.Until(() => false, 5);
        Assert.EndsWith($" | 8 | Wren | 0 | 0.00 | +{LastPrize} | +{LastPrize} | Next", Shown(page.Object));
        GoToMenu("Next");
    }

    /// <summary>Opens the menu for somebody who has something to lose.</summary>
    private void Begin()
    {
        GameRun.GreetPlayer();
        _run.Settings.SetInt("WinSpree", Main.last3MatchesWinCount = 2);
        _run.Settings.SetInt("MissionLevelUnlocked", 4);
        _run.Settings.SetInt("TotalFuel", Main.fuelCount = 30);
        _run.Settings.SetInt("windDistancetutorialOn", 1);
        Main.RestoreRank(12, 0);
        Main.SetTotalCoins(5000);
        Main.playerStats.SetTotalGamesPlayed(60);
        Main.playerStats.SetTotalWins(33);
        Main.menuAchievements.SetCurrentSetId(DayOfWins);
        Main.achvRef.checkAchievementComplete();
        Main.debugLevelId = Main.DESERT_LEVEL;
        // Long enough for the slowest bot to kill once.
        _run.Main.gloryDuration = 80;

        _run.World.UsesBackgroundWork = false;
        (Main.firstTimeForMenu, Main.DoneLoadingNotifications) = (false, true);
        GameProgram.Start(_run.World, MenuScene.Name);
        (_driver, _player) = (new MenuDriver(_run), new ScriptedPlayer(_run.World) { Target = null });
        ReachMenu();
    }

    private void GoToMenu(string button)
    {
        _driver.Click(button);
        ReachMenu();
    }

    private void ReachMenu()
    {
        Assert.True(_player.Until(() => logicScript.instance.Alive() != null && !Main.isLoadingOn, 30));
        _driver.Wait(2);
        UIManager.GoBack();
        _driver.Wait(2);
        // The server has the result and the profile, and has told the league points.
        var stored = _run.Settings;
        Until(_run, () => stored.GetString("ResultsDue", "[]") == "[]" && stored.GetInt("ProfileUnsaved") == 0 && stored.Has("CurrentLeagueScore"));
    }

    /// <param name="changes">All of them, a line each: what has changed, and from which value to which.</param>
    /// <returns>The state now, for the next comparison.</returns>
    private GameState Expect(GameState before, string changes)
    {
        var now = new GameState(_run.World);
        var leftOut = Match.IsAlive ? LeftOut.Except(["Main.playerHealth"]) : LeftOut;
        Assert.Equal(changes.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries), now.ChangesSince(before, leftOut));
        return now;
    }

    /// <summary>All texts of a page, in their order.</summary>
    private static string Shown(SceneObject page) =>
        string.Join(" | ", page.GetAllBelow<Text>().ToArray().Where(text => text.IsRunning && text.Value != "").Select(text => text.Value));
}
