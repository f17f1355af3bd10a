using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>From the request for a duel to the match.</summary>
public sealed class VersusTests : IDisposable
{
    private readonly GameRun _run = new(prepare: settings =>
    {
        Main.SkipLessons();
        settings.SetInt("windDistancetutorialOn", 1);
    });
    private readonly MenuDriver _driver;

    public VersusTests()
    {
        _driver = new MenuDriver(_run);
        _run.World.UsesBackgroundWork = false;
        (Main.firstTimeForMenu, Main.DoneLoadingNotifications) = (false, true);
        GameRun.GreetPlayer();
        Main.playerStats.SetTotalGamesPlayed(100);
        Main.playerStats.SetTotalWins(60);
        GameProgram.Start(_run.World, MenuScene.Name);
        _driver.Wait(2);
    }

    private static logicScript Menu => logicScript.instance!;
    private static bool IsSearching => Menu.menuState == logicScript.MENU_STATE_VS;

    [Theory]
    [InlineData(4, 4)]
    [InlineData(5, 25)]
    public void ABeginnerHardlyWaitsForTheComputerAndOthersAsLongAsTheGameDataSay(int games, int seconds)
    {
        Main.instance.matchmakingWaitTime = 25;
        Main.playerStats.SetTotalGamesPlayed(games);
        Search();

        Assert.InRange(SecondsTo(() => Main.singlePlayerMatchOn), seconds - 0.1f, seconds + 0.1f);
        Assert.False(Menu.versusPageBackButton.Object.IsActive);
        Assert.InRange(SecondsTo(() => Main.multiplayerStatusID == Main.HANDSHAKING), 0.9f, 1.1f);
        Assert.False(Main.dataReceived);
        Assert.InRange(SecondsTo(() => Main.dataReceived), 0.9f, 1.1f);
        _driver.Wait(0.1f);
        Assert.Equal(Main.opponentName, Menu.vsScreenTextOpponentName.Value);
        Assert.InRange(SecondsTo(() => Main.isLoadingOn), 1.8f, 2);
        Assert.True(Main.isSinglePlayer);
    }

    [Fact]
    public void AnOpponentWhoSaysNothingIsReplaced()
    {
        Search();
        (Main.multiPlayerMatchOn, Main.dataReceived, Main.opponentName) = (true, true, "Gone");

        Assert.InRange(SecondsTo(() => Main.singlePlayerMatchOn), 14.9f, 15.1f);
        _driver.Wait(3);
        Assert.NotEqual("Gone", Menu.vsScreenTextOpponentName.Value);
        Assert.InRange(Main.opponentTotalPlayed, 95, 109);
        Assert.InRange(Main.opponentTotalWins, 55, 108);
    }

    [Theory]
    [InlineData("lowend", "lowend", 0)]
    [InlineData("lowend", "highend", 3)]
    [InlineData("highend", "lowend", -3)]
    public void TheSlowerDeviceLoadsFirst(string opponent, string player, int delay)
    {
        Search();
        (Main.multiPlayerMatchOn, Main.rMessageReceived, Main.multiplayerStatusID) = (true, true, Main.OPPONENT_READY);
        (Main.opponentDeviceStr, Main.playerDeviceStr, Main.matchStartTime) = (opponent, player, 50);

        Main.commonMatchTimerCounter = 50 + delay;
        _driver.Wait(0.1f);
        Assert.False(Main.isLoadingOn);
        Main.commonMatchTimerCounter += 0.1f;
        _run.Step();
        Assert.Equal((true, false), (Main.isLoadingOn, Main.isSinglePlayer));
    }

    [Fact]
    public void OutOfTheSearchTheCameraTurnsBackByTheShortWay()
    {
        Search();
        _driver.Wait(5);
        Menu.LeaveVersus();

        for (var frame = 0; frame < 60; frame++)
        {
            _run.Step();
            Assert.InRange(Menu.eye.LocalEuler.Y, 325, 360);
        }
    }

    [Fact]
    public void ThePageThatLedToTheSearchFollowsItWithoutAGlimpseOfTheMainMenu()
    {
        Search();
        _driver.Wait(5);
        CGameFSM.S_FSM!.ONPageNo = 3;
        Menu.LeaveVersus();

        for (var frame = 0; frame < 60; frame++)
        {
            _run.Step();
            Assert.False(UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.MAIN_MENU_PAGE));
            // The camera hardly has to move.
            Assert.InRange(Vector3.Distance(Menu.eye.LocalPosition, LobbyViews.Mode), 0, 0.1f);
        }
        Assert.True(UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.PLAY_WITH_FRIENDS));
    }

    [Fact]
    public void FromHisGearTheSoldierTurnsToTheOpponent()
    {
        var (place, direction) = (Menu.soldierObj.LocalPosition, Menu.soldierObj.LocalEuler);
        Menu.handleMainGearButton();
        _driver.Wait(2);
        Menu.handleUpgradeOnSoldierKnee();
        _driver.Wait(2);
        Assert.NotEqual(direction, Menu.soldierObj.LocalEuler);
        Assert.NotEqual(place, Menu.soldierObj.LocalPosition);

        Search();
        _driver.Wait(3);
        Assert.Equal(direction, Menu.soldierObj.LocalEuler);
        Assert.InRange(Vector3.Distance(place, Menu.soldierObj.LocalPosition), 0, 0.001f);
    }

    [Fact]
    public void TheNarratorBreaksOffATipToSpeakOfTheSearch()
    {
        Menu.indexOfHit = logicScript.MENU_BODY;
        Menu.updateButtonTipSounds();
        Search();
        _driver.Until(() => Menu.matchmaking_sfx.Time > 0);
        Assert.Equal((true, false), (Menu.matchmaking_sfx.IsPlaying, Menu.tip_sfx.IsPlaying));
    }

    [Fact]
    public void TheSearchEndsByItsButtonEscapeOrAMinimisedWindow()
    {
        Search();
        _driver.Click(Menu.versusPageBackButton);
        Expect();
        Search();
        _driver.Press(Key.Escape);
        Expect();
        Search();
        _run.World.SetFocused(false);
        _run.World.SetFocused(true);
        Assert.True(IsSearching);
        _run.World.SetPaused(true);
        _run.World.SetPaused(false);
        Expect();

        void Expect()
        {
            _driver.Wait(1.2f);
            Assert.Equal((false, true, true), (IsSearching, Menu.mainPageOn, Menu.topBarCanvas.Object.IsActive));
            Assert.False(Menu.matchmaking_sfx.IsPlaying);
        }
    }

    [Fact]
    public void WithoutEnergyThereIsNoDuel()
    {
        _run.Settings.SetInt("TotalFuel", Main.energyPerMatch - 1);
        _driver.Wait(1.1f);
        Menu.FightFromPage();
        _driver.Wait(1);
        Assert.False(IsSearching);

        // Closes the store, which has opened to offer energy.
        _driver.Press(Key.Escape);
        _run.Settings.SetInt("TotalFuel", Main.energyPerMatch);
        Search();
    }

    public void Dispose()
    {
        Assert.Equal(0, _run.World.ErrorCount);
        _run.Dispose();
    }

    private void Search()
    {
        _driver.Wait(1.1f);
        Menu.FightFromPage();
        Assert.True(_driver.Until(() => IsSearching, 1));
    }

    private float SecondsTo(Func<bool> happened)
    {
        var start = _run.World.Time.Now;
        Assert.True(_driver.Until(happened, 60));
        return (float)(_run.World.Time.Now - start);
    }
}
