using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>A Glory match without any server, and its rules.</summary>
public sealed class GloryTests : IDisposable
{
    private readonly GameRun _run = new(starts: false);

    public GloryTests()
    {
        _run.World.UsesBackgroundWork = false;
        OnlineObjects.Build();
        _run.Main.StartMain();
        Main.SkipLessons();
        Main.tutorialOn = Main.tutorialFirstPlayOn = Main.buyRifleTutorialOn = Main.buyUpgradeTutorialOn = false;
        GameRun.GreetPlayer();
        _run.Settings.SetInt("TotalFuel", Main.fuelCount = 10);
        _run.Main.gloryDuration = 60;
        _run.Main.gloryScores = [.. Enumerable.Range(1, 8).Select(place => new COrvikGloryModeScoreHelper { rank = place, pointsToReward = 10 * (9 - place) })];
        GameProgram.Start(_run.World, MenuScene.Name);
        _run.Step(5);
    }

    private static COrvikGloryModeGameManager Glory => COrvikGloryModeGameManager.instance!;

    public void Dispose() => _run.Dispose();

    private static void OpenBattle()
    {
        NewUI_MainMenu.instance!.CLick_GLORY();
        ((Glory_script)UIManager.S_UIManager!.GetPageByEnum(UIPage.EUIPageId.GLORY_PAGE)!).OnBattleClick();
    }

    [Fact]
    public void WhoeverKnowsAllMapsPlaysThemByTurns()
    {
        Main.playerStats.SetTotalGamesPlayed(25);
        var maps = new HashSet<int>();
        for (var match = 0; match < Levels.Duels.Length; match++)
        {
            Glory.gloryModePhotonHelper.PlayAlone();
            maps.Add(_run.Main.gloryRules.Level);
        }
        Assert.Equal(Levels.Duels.Length, maps.Count);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(99)]
    public void AloneThePlayerMeetsBotsWithoutAServer(int mostKills)
    {
        var player = new ScriptedPlayer(_run.World);
        Assert.True(player.Until(() => UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE), 20));
        // Armour doesn't count here.
        _run.Main.ArmorOwnedData[0, Main.HEAD_UPGRADE] = 1;
        _run.Main.gloryReloadTime = 2;
        Main.playerStats.SetHighestKillsinGlory(mostKills);
        // Without game data, the match costs no energy, so it takes none to begin.
        _run.Settings.SetInt("TotalFuel", Main.fuelCount = 0);
        var duels = Duels();
        Glory.m_UIManager.findingMatchText.Value = "What the last search said";
        OpenBattle();
        Assert.True(player.Until(() => Glory.m_UIManager.menuObj.IsActive, 5));
        Assert.Equal("", Glory.m_UIManager.findingMatchText.Value);
        Assert.True(player.Until(() => Glory.m_bots.Count == 7, 30));
        Assert.Equal(8, Glory.m_players.Select(someone => someone.m_name).Distinct().Count());
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true }, 30));
        Assert.True(MultiplayerScript.instance.scopeQuadObj.IsActive, "The first look through the scope waits for its textures.");
        Assert.True(player.Until(() => Main.gamePlayOn && Glory.gloryModePhotonHelper.MayPlay, 30));
        Assert.Equal((100, 4f, 200f), (Main.playerHealth, Main.currentFovSS, MultiplayerScript.instance.distanceOffset));
        Assert.Equal((0, 2f), (Main.fuelCount, MultiplayerScript.instance.ReloadSpeed));
        Assert.True(Main.thirtythreeOn, "A beginner gets no help.");
        // However many lives it has, it is one match.
        MultiplayerScript.instance.roundCount = 12;
        var matches = 0;
        Main.EventLogged += (name, _) => matches += name == "SinglePlayerMatchCompleted" ? 1 : 0;

        // A hit does more damage than in a duel, and each kill brings the ranking up to date.
        player.Target = "Torso";
        Assert.True(player.Until(() => MultiplayerScript.instance.thisLevelShotshitCount > 0, 20));
        Assert.Equal(10, Main.opponentHealth);
        player.Target = "Head";
        Assert.True(player.Until(() => Glory.m_players.Count(someone => someone.m_score > 0) >= 5, 60));
        Assert.Equal(Glory.m_players.OrderByDescending(someone => someone.m_score).Select(someone => someone.m_score), Glory.m_players.Select(someone => someone.m_score));

        Assert.True(player.Until(() => Main.GetIsResultScreenOn(), 90));
        _run.Step();
        Assert.False(MultiplayerScript.instance.scopeStatus, "While the points are sent, the player still looks through the scope.");
        var own = Glory.m_players.Find(Glory.IsLocal)!;
        Assert.True(own.m_score > 1);
        Assert.Equal(own.m_score, MultiplayerScript.instance.HighestKills);
        Assert.Equal(10 * (9 - own.m_rank), Glory.PointsEarned);
        Assert.Equal(1, matches);
        // Also if the window closes now.
        Assert.Equal(Math.Max(mostKills, own.m_score), _run.Settings.GetInt("Glory_HighestKills"));
        Assert.Equal(duels, Duels());
        Assert.Equal(0, _run.World.ErrorCount);

        (int, int, int, int, int, int) Duels()
        {
            var stats = Main.playerStats;
            return (Main.GetTotalXP(), stats.totalWins, stats.totalGamesPlayed, stats.totalKills, _run.Settings.GetInt("WinSpree"), _run.Settings.GetInt("vengefulachv"));
        }
    }

    /// <summary>Whoever has learnt to hold by the marks would shoot over everybody's head.</summary>
    [Fact]
    public void ShotsFlyStraightAndTheReticleHasNoMarks()
    {
        var player = new ScriptedPlayer(_run.World);
        Assert.True(player.Until(() => UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE), 20));
        OpenBattle();
        Main.playerStats.SetTotalWins(50);
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { thisLevelShotshitCount: > 0 }, 60));
        var hud = MultiplayerScript.instance.inGameMenuRefScript;
        Assert.Equal((0, 0, false), (hud.shootXValWind, hud.shootYVal, AimTests.HasMarks(hud)));
    }

    /// <summary>After a head shot rounds end sooner, but not before the player has been told of his own death.</summary>
    [Fact]
    public void WhoeverIsKilledAfterAHeadShotIsToldSo()
    {
        var player = new ScriptedPlayer(_run.World);
        Assert.True(player.Until(() => UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE), 20));
        OpenBattle();
        Assert.True(player.Until(() => _run.Main.shortCameraOn, 60));
        Assert.True(player.Until(() => MultiplayerScript.instance.Phase == MatchPhase.Play, 20));

        player.Target = null;
        (Main.opponentKilledYou, Main.opponentKillTime) = (true, 3);
        Assert.True(player.Until(() => Glory.m_UIManager.Notice.Value.StartsWith(ScriptLocalization.You_got_killed), 10));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheResultClosesTheQuestionWhetherToLeaveAndTheSettings(bool opensSettings)
    {
        _run.Main.gloryDuration = 10;
        var player = new ScriptedPlayer(_run.World);
        Assert.True(player.Until(() => UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE), 20));
        OpenBattle();
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive()?.Phase == MatchPhase.Play, 60));
        var hud = MultiplayerScript.instance.inGameMenuRefScript;
        Assert.True(player.Until(RingsOpponent, 5));
        player.Target = null;
        hud.handleBackButton();
        Assert.True(player.Until(() => hud.quitPopupObject.IsActive, 5));
        if (opensSettings)
        {
            hud.OpenSettings();
            hud.settingsPage.FindBelow("Quit")!.Get<Button>()!.Press();
        }

        Assert.True(player.Until(() => Main.GetIsResultScreenOn(), 30));
        Assert.False(hud.quitPopupObject.IsActive || hud.settingsPage.IsActive || RingsOpponent());
        Assert.Null(_run.World.FindNamed("Quit"));
        // The place falls silent, too: its sounds would start again after five seconds.
        Assert.False(player.Until(() => MultiplayerScript.instance.sound_desertlow.IsPlaying, 7));

        bool RingsOpponent() => hud.AimCircle[0].Object.IsActive;
    }

    /// <summary>Among players with equal kills the quicker one is ahead, and a slow computer must not make anybody quicker.</summary>
    [Fact]
    public void AStallCountsAsTimeForTheKill()
    {
        var player = new ScriptedPlayer(_run.World);
        Assert.True(player.Until(() => UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE), 20));
        OpenBattle();
        player.Target = null;
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive()?.Phase == MatchPhase.Play, 60));
        _run.World.Step(20);
        player.Target = "Head";
        var own = Glory.m_players.Find(Glory.IsLocal)!;
        Assert.True(player.Until(() => own.m_score == 1, 20));
        Assert.InRange(own.m_score_p2, 20, 30);
        // The next kill adds its own time only.
        var first = own.m_score_p2;
        Assert.True(player.Until(() => own.m_score == 2, 30));
        Assert.InRange(own.m_score_p2 - first, 0.1f, 15);
    }

    /// <summary>A device that hangs for a moment sees the same players as the others in its room.</summary>
    [Fact]
    public void BotsComeByTheClock()
    {
        var player = new ScriptedPlayer(_run.World);
        Assert.True(player.Until(() => UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE), 20));
        OpenBattle();
        Assert.True(player.Until(() => Glory.m_bots.Count == 1, 30));
        Glory.gloryModePhotonHelper.timeToCloseRoom -= 40;
        Assert.True(player.Until(() => Glory.gloryModePhotonHelper.hasStartMatchReceived, 1));
        Assert.Equal(8, Glory.m_players.Count);
    }

    /// <summary>A player without a kill doesn't fall to the last place as soon as a bot has one.</summary>
    [Fact]
    public void KillsCountFirstAndThenTheirTime()
    {
        foreach (var name in new[] { "bot 2", "bot 1" })
            Glory.m_bots.Add(new() { m_name = name, m_playerID = name, m_isBot = true });
        Glory.m_players.AddRange(Glory.m_bots);
        foreach (var (name, kills, seconds) in new[] { ("slow", 3, 52f), ("idle", 0, 0f), ("idle too", 0, 0f), ("quick", 3, 41.5f), ("best", 4, 90f) })
            Glory.m_players.Add(new() { m_name = name, m_playerID = name, m_score = kills, m_score_p2 = seconds });
        Glory.SortListBasedOnRank();
        Assert.Equal(["best", "quick", "slow", "idle", "idle too", "bot 2", "bot 1"], Glory.m_players.Select(player => player.m_name));
        Assert.Equal([1, 2, 3, 4, 5, 6, 7], Glory.m_players.Select(player => player.m_rank));
    }

    [Theory]
    [InlineData(60, 60, 15)]
    [InlineData(901, 1000, 0)]
    [InlineData(0, 0, 900)]
    [InlineData(-5, double.MaxValue, null)]
    public void ABotsKillsFillTheMatchAndEnd(double fastest, double slowest, int? kills)
    {
        var bot = new COrvikGloryModeBotPlayerInfo { minBotTime = fastest, maxBotTime = slowest };
        bot.MakeKillTimes(900, seed: 1);
        Assert.InRange(bot.killTimes.Count, kills ?? 0, kills ?? 900);
    }

    [Fact]
    public void NobodyBringsBotsThatHaveKilledAlready()
    {
        var bots = COrvikCollectionOfBots.Pick(7);
        Assert.True(bots.IsValid);
        bots.botPlayers[3].m_score = 9;
        Assert.False(bots.IsValid);
    }

    /// <summary>Players can only report for themselves, and only the master for the room.</summary>
    [Theory]
    [InlineData("""{"typeOfMessage":1,"playerID":"victim","data":"{\"totalKills\":9}"}""")]
    [InlineData("""{"typeOfMessage":1,"playerID":"sender","data":"{\"totalKills\":-9}"}""")]
    [InlineData("""{"typeOfMessage":3,"data":"{\"playerID\":\"victim\"}"}""")]
    [InlineData("""{"typeOfMessage":4,"data":"{\"TargetTime\":1}"}""")]
    [InlineData("""{"typeOfMessage":5,"data":"{\"targetTime\":1}"}""")]
    [InlineData("""{"typeOfMessage":1,"playerID":"sender","data":"null"}""")]
    [InlineData("""{"typeOfMessage":0,"data":null}""")]
    [InlineData("IsOrvikGloryMessage")]
    public void WhatIsNotTheSendersToSayChangesNothing(string message)
    {
        Glory.m_players = [new() { m_playerID = "sender" }, new() { m_playerID = "victim" }];
        var room = Glory.gloryModePhotonHelper;
        room.ProcessMessage("sender", message);
        Assert.All(Glory.m_players, player => Assert.Equal((0, false), (player.m_score, player.levelLoaded)));
        Assert.Equal((false, false), (room.HasEveryoneLoadedLevel, room.hasStartMatchReceived));
    }
}
