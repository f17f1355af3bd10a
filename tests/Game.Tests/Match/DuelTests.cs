using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>Whole duels, played by script from the start of the program to the result and beyond.</summary>
public sealed class DuelTests
{
    [Fact]
    public void AGoodShotWinsTheDuelAndIsPaid()
    {
        using var run = new GameRun();
        Main.skin2BonusOn = true;
        Main.playerStats.SetTotalGamesPlayed(3);
        var player = Start(run);
        var energy = run.Settings.GetInt("TotalFuel");
        var games = Main.playerStats.totalGamesPlayed;

        Assert.True(player.Until(ShowsResult));

        var match = MultiplayerScript.instance;
        Assert.True(match.playerWonTheMatch);
        Assert.Equal((2, 0), (match.winRoundCount, match.opponentWinRoundCount));
        Assert.Equal(match.thisLevelShotsFiredCount, match.thisLevelHeadShotsCount);
        // The skin adds 30 percent.
        Assert.Equal(15 + 4, Main.GetTotalXP());
        Assert.Equal((games + 1, 1), (Main.playerStats.totalGamesPlayed, Main.playerStats.totalWins));
        Assert.Equal(energy - 3, run.Settings.GetInt("TotalFuel"));
        Assert.NotEqual(PlayerStats.NoKillTime, Main.playerStats.fastestKillTime);
        // The rifle's wear and the player's statistics are the same after the next start.
        run.Main.postAuthenticationStart();
        Assert.Equal((1, 1), (Main.numMatchesFovSS[Main.GUN_AP], Main.numMatchesStabilitySS[Main.GUN_AP]));
        var later = new PlayerStats();
        later.Initialize();
        Assert.Equivalent(Main.playerStats, later);

        match.handleResultsPanelNext();
        Assert.True(player.Until(() => !MultiplayerScript.instance.IsAlive, 30));
        Assert.False(Main.gamePlayOn);
        Assert.False(run.World.Sound.IsPaused);
        Assert.Equal(0, run.World.ErrorCount);
    }

    [Fact]
    public void AConnectionThatFailedOnTheWayDoesNotCoverTheDuel()
    {
        using var match = new QuietMatch(prepare: () =>
        {
            OnlineObjects.Build();
            CommonNoInternetDialog.instance.EnableNoInternetObj(COrvikNetworkManager.NETWORK_CALLID.UPDATE_PROFILE);
        });

        Assert.False(CommonNoInternetDialog.instance.noInternetObj.IsActive);
    }

    [Fact]
    public void TheHealthBarsShowAKillWhenItsBulletArrives()
    {
        using var run = new GameRun();
        // Left over from the last match: the help after two misses.
        Main.assistWindDistanceOn = true;
        var player = Start(run);
        Assert.True(player.Until(() => Main.youKilledOpponent));
        Assert.False(Main.assistWindDistanceOn);
        var hud = MultiplayerScript.instance.inGameMenuRefScript;
        run.Step();
        Assert.Equal((0, 100), (hud.Health.Alpha, hud.opponentHealthBarSlider.Value));

        Assert.True(player.Until(() => MultiPlayerCamera.instance.gobackafterkill, 10));
        run.Step();
        Assert.Equal((1, 0), (hud.Health.Alpha, hud.opponentHealthBarSlider.Value));
    }

    [Fact]
    public void WhoeverNeverFiresIsShotAndLoses()
    {
        using var run = new GameRun();
        var player = Start(run);
        player.Target = null;

        Assert.True(player.Until(ShowsResult));

        var match = MultiplayerScript.instance;
        Assert.False(match.playerWonTheMatch);
        Assert.Equal((0, 2), (match.winRoundCount, match.opponentWinRoundCount));
        Assert.Equal([Main.opponentName, Main.opponentName, "--"], match.resultHandler.Rounds.Children.ToArray().Select(round => round.GetAllBelow<Text>()[^1].Value));
        Assert.Equal(0, Main.playerStats.totalWins);
        Assert.Equal(Main.xpPerBattle[0], Main.GetTotalXP());
        // Only won matches wear the scope.
        Assert.Equal((0, 1), (Main.numMatchesFovSS[Main.GUN_AP], Main.numMatchesStabilitySS[Main.GUN_AP]));
        Assert.Equal(0, run.World.ErrorCount);
    }

    [Theory]
    [MemberData(nameof(MapTests.EveryMap), MemberType = typeof(MapTests))]
    public void EveryMapIsPlayedFromBothEndsWithWindAndDistance(int level)
    {
        foreach (var isFarSide in new[] { false, true })
        {
            using var run = new GameRun();
            Main.playerStats.SetTotalWins(50);
            Main.playerStats.SetTotalGamesPlayed(80);
            Main.debugLevelId = level;
            var player = Start(run);
            run.World.Scenes.Loaded += (_, _) => MultiplayerScript.instance?.MAKE_PLAYER_OPPONENT = isFarSide;

            Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { Phase: MatchPhase.Play }));
            Main.enemyFirstShotFired = true;
            var match = MultiplayerScript.instance;
            Assert.True(player.Until(() => match is { winRoundCount: > 0 } or { opponentWinRoundCount: > 0 }));

            // While the player aims at the opponent, the pointer on the strip is at the opponent's mark.
            var hud = match.inGameMenuRefScript;
            Assert.InRange(hud.cloudSlider.Value, 0.01f, 0.99f);
            Assert.Equal(hud.cloudSlider.Value, hud.pointerSlider.Value, 0.05f);
            Assert.Equal(level, run.Main.GetLevelEnvironmentId());
            Assert.NotEqual(0, match.windOffset);
            Assert.True(match.thisLevelHeadShotsCount > 0, $"No head shot, far side: {isFarSide}");
            Assert.Equal(0, run.World.ErrorCount);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheNextDuelOfASessionKnowsNothingOfTheLast(bool isWon)
    {
        using var run = new GameRun(prepare: _ => Main.SkipLessons());
        GameRun.GreetPlayer();
        // Enough wins to meet opponents who crouch.
        Main.playerStats.SetTotalWins(33);
        Main.playerStats.SetTotalGamesPlayed(60);
        var player = Start(run);
        if (isWon)
        {
            Assert.True(player.Until(ShowsResult));
            MultiplayerScript.instance.handleResultsPanelNext();
        }
        else
        {
            Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { thisLevelShotshitCount: > 0 }));
            MultiplayerScript.instance.backButtonClicked = true;
        }
        player.Target = null;
        // The player is disconnected, and leaves while the notice is still up.
        Main.playerIsDisconnected = Main.displayPlayerDisconnectedMsg = true;
        Main.playerDisconnectedMsgTimerCounter = 4;
        Assert.True(player.Until(() => logicScript.instance.Alive() != null && !Main.isLoadingOn, 30));

        Assert.True(player.Until(() => logicScript.instance!.OnAfterBattleClick(), 10));
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true }, 30));
        var match = MultiplayerScript.instance;
        var pose = match.soldierEnemyObj.Get<Animator>()!.Current;
        Assert.Equal(Stances.Watching[Stances.Of(Main.OpponentStanceOwned)], pose);
        Assert.True(player.Until(() => !match.roundStarted, 30));
        Assert.False(player.Until(() => !match.IsAlive || Main.exitToMenu || Main.enemyFirstShotFired, 6));
        Assert.Equal(0, run.World.ErrorCount);
    }

    [Fact]
    public void ARematchStartsOverInTheSameScene()
    {
        using var run = new GameRun();
        Main.playerStats.SetTotalWins(4);
        var player = Start(run);
        Assert.True(player.Until(ShowsResult));
        var match = MultiplayerScript.instance;
        // The fifth win has earned the rifle's own reticle. Its marks come with the wind, in the next duel.
        Assert.NotSame(match.inGameMenuRefScript.scopeTextures[0], match.inGameMenuRefScript.currentScopeTex);
        Assert.False(AimTests.HasMarks(match.inGameMenuRefScript));
        Assert.True(player.Until(() => match.resultHandler.newScoreFinalScoreText.Value == Numbers.Grouped(match.finalScore), 5));
        // Between friends, the first match costs no energy, so no price is shown yet.
        match.energyDecreText.Value = "";

        // From here on the opponent counts as a human, who has 130 health and has just accepted.
        match.isSinglePlayer = Main.isSinglePlayer = false;
        run.Main.EndDuelWait();
        Main.opponentOriginalHealthOnceInRoom = 130;
        // The match brought a new rank, whose reward has been paid.
        (Main.achievements.levelUp, match.levelAtStart) = (true, -1);
        match.handleResultPanelRematch();
        run.Step();
        Assert.True(Main.readyForRematch);
        Assert.Equal((false, Main.achievements.levelNumber), (Main.achievements.levelUp, match.levelAtStart));
        Assert.Equal((1, 0, 0, 130), (match.roundCount, match.winRoundCount, match.opponentWinRoundCount, Main.opponentHealth));
        Assert.All(match.roundsTimer, time => Assert.Equal(0, time));

        // An opponent who has left since then doesn't count as ready.
        Main.opponentReadyForRematch = Main.displayOpponentDisconnectedMsg = true;
        player.Until(() => false, 7);
        Assert.False(Main.reMatchIsOn);

        Main.displayOpponentDisconnectedMsg = false;
        Assert.True(player.Until(() => match.energyDecreText.Object.IsActive, 30));
        Assert.Equal($"-{Main.GetMinimumEnergyRequired()}", match.energyDecreText.Value);
        Assert.True(player.Until(() => Main.reMatchIsOn && !match.roundStarted, 30));
        Assert.True(player.Until(Main.GetIsResultScreenOn));
        Assert.True(match.playerWonTheMatch);
        Assert.Equal(2, Main.playerStats.totalGamesPlayed);
        Assert.True(player.Until(() => match.resultPanelCanvas.Object.IsActive, 5));
        Assert.Equal("", match.resultHandler.newScoreFinalScoreText.Value);
        Assert.Equal(match.ScoreLines.Count(line => line.Points > 0), match.resultHandler.Lines.Children.ToArray().Length);
    }

    [Fact]
    public void WhoeverAskedForARematchMayGiveItUp()
    {
        using var run = new GameRun();
        var player = Start(run);
        Assert.True(player.Until(ShowsResult));
        MultiplayerScript.instance.isSinglePlayer = Main.isSinglePlayer = false;
        run.Main.EndDuelWait();
        MultiplayerScript.instance.handleResultPanelRematch();
        Assert.True(IsWayOutShownAfter(1));

        Main.opponentReadyForRematch = true;
        Assert.False(IsWayOutShownAfter(0.1f));
        run.World.Input.SetKey(Key.Escape, true);
        Assert.False(IsWayOutShownAfter(1));
        Assert.Null(logicScript.instance.Alive());

        run.World.Input.SetKey(Key.Escape, false);
        run.Main.OpponentDisconnected();
        Assert.True(IsWayOutShownAfter(0.1f));
        run.World.Input.SetKey(Key.Escape, true);
        Assert.True(player.Until(() => logicScript.instance.Alive() != null, 5));

        bool IsWayOutShownAfter(float seconds)
        {
            player.Until(() => false, seconds);
            return MultiplayerScript.instance.inGameMenuRefScript.giveUpRematchButton.IsActive;
        }
    }

    [Fact]
    public void AThermalChargeShowsTheOpponentAndThenEverythingIsAsBefore()
    {
        using var run = new GameRun();
        var player = Start(run);
        player.Target = null;
        player.Until(() => MultiplayerScript.instance.Alive() is { Phase: MatchPhase.Play }, 20);
        var match = MultiplayerScript.instance;
        var skin = match.soldierEnemyObj.Find("Figure/Skin")!.Get<MeshRenderer>()!;
        var ground = run.World.FindTagged("Environment")!.GetAllBelow<MeshRenderer>()[0];
        var (fog, charges) = (run.World.Atmosphere.Fog, Main.GetTotalThermalOwned());

        match.inGameMenuRefScript.handleThermalButton();
        Assert.True(player.Until(() => skin.Override == Shading.ThermalHot, 1));
        Assert.Equal(Shading.ThermalCold, ground.Override);
        Assert.Equal(charges - 1, Main.GetTotalThermalOwned());

        Assert.True(player.Until(() => !Main.thermalOn, 8));
        Assert.Equal((null, null, fog), (skin.Override, ground.Override, run.World.Atmosphere.Fog));

        // After a thermal charge that a kill cuts short, the next one still lasts its full time.
        player.Target = "Head";
        Assert.True(player.Until(() => match.scopeStatus, 20));
        match.inGameMenuRefScript.handleThermalButton();
        Assert.True(player.Until(() => Main.youKilledOpponent, 5));
        Assert.True(player.Until(() => !Main.thermalOn, 5));
        Assert.Equal(0, match.inGameMenuRefScript.thermalSlider.Value);
    }

    [Fact]
    public void SoldiersOfADuelStandOnTheMapThatIsPlayed()
    {
        using var run = new GameRun();
        Main.tutorialOn = Main.tutorialFirstPlayOn = false;
        (Main.playerSelectedEnvironmentId, Main.opponentSelectedEnvironmentId) = (Main.INDUSTRY_LEVEL, Main.SNOW_LEVEL);
        (Main.playerStartWinMatches, Main.opponentTotalWins) = (2, 9);
        run.Main.SetupLevelMultiplayer(true, false);
        Assert.Equal(Main.INDUSTRY_LEVEL, run.Main.PositionsLevelId);

        var player = Start(run, MatchScene.Name);
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true }, 20));

        Assert.Equal(Main.SNOW_LEVEL, run.Main.GetLevelEnvironmentId());
        Assert.Equal(Main.SNOW_LEVEL, run.Main.PositionsLevelId);
        // The snow map lies high.
        Assert.All(Main.playerPositionsArray, place => Assert.InRange(place.Y, 90, 130));
    }

    [Fact]
    public void TheFirstMatchTeachesAndIsAlwaysWon()
    {
        using var run = new GameRun();
        var player = Start(run);
        run.World.Scenes.Loaded += (_, _) => Main.tutorialOn = Main.tutorialFirstPlayOn = true;

        player.Target = "Lf_Shoe";
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { scopeStatus: true }, 60));
        player.Target = null;
        var hud = MultiplayerScript.instance.inGameMenuRefScript;
        // Whoever lowers the scope before it has zoomed in has not fired.
        hud.handleFireButton();
        Assert.True(player.Until(() => Camera.Main!.FieldOfView < 10, 2));
        hud.handleScopeOutButton();
        Assert.True(player.Until(() => !MultiplayerScript.instance.scopeStatus, 1));
        hud.handleScopeButton();
        Assert.False(player.Until(() => MultiplayerScript.instance.fireButtonClicked, 4));

        hud.handleFireButton();
        for (var frame = 0; frame < 300 && !MultiplayerScript.instance.fireButtonClicked; frame++)
        {
            run.World.Input.MovePointer(run.World.Screen.Center, new Vector2(100, 0));
            run.Step();
        }
        // The shot goes through the crosshair, however fast the view turns.
        var cross = run.World.Screen.Center;
        var shot = Camera.Main!.ToScreen(MultiplayerScript.instance.storedBulletRay.At(100));
        Assert.InRange(Vector2.Distance(cross, new(shot.X, shot.Y)), 0, 0.5f);
        // After a miss, the hint comes back once the rifle is reloaded.
        Assert.True(player.Until(() => !hud.tutorialMajorCanvas.IsActive, 20));
        run.Step(2);
        Assert.False(hud.inGameScopeCanvas.Object.IsActive, "A light glows where there is no button.");
        Assert.True(player.Until(() => hud.tutorialId == hud.TUT_FIRE_BUTTON && hud.tutorialMajorCanvas.IsActive, 20));
        Assert.True(hud.inGameScopeCanvas.Object.IsActive);

        player.Target = "Head";
        Assert.True(player.Until(() => hud.delayScopeDisplay, 60));
        // Slow motion does not keep the scope in front of the flying bullet.
        for (var frame = 0; frame < 20; frame++)
        {
            run.World.Time.Scale = 0.1f;
            run.Step();
        }
        Assert.False(hud.inGameScope.Object.IsActive);
        Assert.True(player.Until(ShowsResult, 60));
        Assert.True(MultiplayerScript.instance.playerWonTheMatch);
        Assert.Equal(2, MultiplayerScript.instance.thisLevelShotsFiredCount);
        Assert.Equal("Binoculars", MultiplayerScript.instance.resultHandler.resultPanelTipsHeadingText.Value);
        MultiplayerScript.instance.handleResultsPanelNext();
        run.Step();
        Assert.Equal((1, 1), (run.Settings.GetInt("tutorialOn"), run.Settings.GetInt("buyRifleTutorialOn")));
        Assert.Equal(0, run.World.ErrorCount);
    }

    [Fact]
    public void TheFirstLessonCanBeFinishedAfterStartingOver()
    {
        using var run = new GameRun();
        // Earlier duels have left the level at the area farthest to the right.
        run.Settings.SetInt(Levels.Of(Main.SNOW_LEVEL).Areas!.CounterKey, 4);
        run.Main.resetProfile();
        var player = Start(run);
        run.World.Scenes.Loaded += (_, _) => Main.tutorialOn = Main.tutorialFirstPlayOn = true;

        Assert.True(player.Until(ShowsResult, 60));
        Assert.True(Main.tutorialFirstPlayOnEnd);
    }

    [Fact]
    public void TheArrowIsBackWhileTheFoundOpponentIsOutOfSight()
    {
        using var run = new GameRun();
        var player = Start(run);
        run.World.Scenes.Loaded += (_, _) => Main.tutorialOn = Main.tutorialFirstPlayOn = true;
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { inGameMenuRefScript.tutPlayerIsFound: true }, 60));
        var match = MultiplayerScript.instance;
        var way = match.inGameMenuRefScript.wayToOpponent;
        player.Target = null;

        TurnRight(1);
        Assert.True(match.pointerObj!.IsActive);
        Assert.False(way.IsActive);
        // Once the arrow is out of the window, another one on the left points to it.
        TurnRight(20);
        Assert.True(way.IsActive);
        Assert.True(way.Position.X < run.World.Screen.Width * 0.4f);

        match.inGameMenuRefScript.handleScopeButton();
        run.Step();
        Assert.True(match.sound_scorezoom.IsPlaying, "The rifle comes up in silence.");
        Assert.True(player.Until(() => match.scopeStatus, 5));
        Assert.False(match.pointerObj.IsActive || way.IsActive);
        run.Step(60);
        var seen = Camera.Main!.ToScreen(match.GetOpponentPosition() + Vector3.UnitY);
        Assert.InRange(Vector2.Distance(run.World.Screen.Center, new(seen.X, seen.Y)), 0, run.World.Screen.Height / 4);

        void TurnRight(int steps)
        {
            for (; steps > 0; steps--)
            {
                run.World.Input.MovePointer(run.World.Screen.Center, new Vector2(60, 0));
                run.Step();
            }
        }
    }

    [Fact]
    public void TheLandIsShownBeforeTheDuelWithoutTheSoldiers()
    {
        using var run = new GameRun();
        var player = Start(run);
        player.Target = null;

        Assert.True(player.Until(() => Overview() != null, 20));
        var match = MultiplayerScript.instance;
        foreach (var soldier in new[] { match.soldierEnemyObj, match.soldierPlayerObj })
            Assert.All(soldier.GetAllBelow<MeshRenderer>(), part => Assert.Equal(0, Overview()!.Mask >> part.Object.Layer & 1));

        Assert.True(player.Until(() => !match.loadingCanvas.Object.IsActive, 20));
        run.Step();
        Assert.Null(Overview());
        Assert.Equal(~0, Camera.Main!.Mask);

        Camera? Overview() => run.World.Cameras.FirstOrDefault(camera => camera.Object.Name == "Overview");
    }

    private static bool ShowsResult() => MultiplayerScript.instance.Alive() is { doonceresultsscreen: true };

    private static ScriptedPlayer Start(GameRun run, string scene = "Duel")
    {
        run.World.UsesBackgroundWork = false;
        GameProgram.Start(run.World, scene);
        return new ScriptedPlayer(run.World);
    }
}
