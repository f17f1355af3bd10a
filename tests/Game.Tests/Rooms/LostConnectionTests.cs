using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>Duels in which the connection is lost at a deciding moment. Bo's can break; Ada is on the servers' own machine.</summary>
[Collection("Lost connections")]
public sealed class LostConnectionTests(TwoPlayers players) : IClassFixture<TwoPlayers>
{
    private SeparateGame Ada => players.Ada;
    private SeparateGame Bo => players.Bo;

    /// <param name="course">The steps of the duel. A player's name stands for a kill by that player.</param>
    [Theory]
    // The leading player kills while nothing gets through.
    [InlineData("bo round silence bo back", "bo")]
    [InlineData("bo round silence bo told dead", "ada")]
    [InlineData("bo round break bo back", "bo")]
    [InlineData("bo round break bo told dead", "ada")]
    // The message of the kill has got through, and nothing after it.
    [InlineData("bo round bo silence told back", "bo")]
    [InlineData("bo round bo heard dead", "")]
    // The other player kills meanwhile.
    [InlineData("bo round ada round silence bo ada told back", "ada")]
    [InlineData("bo round ada round silence ada bo told back", "ada")]
    [InlineData("bo round ada round silence bo ada told dead", "ada")]
    [InlineData("bo round ada round silence ada bo told left back", "ada")]
    [InlineData("ada round silence ada told back", "ada")]
    // Both connections are lost, or all of them with the service.
    [InlineData("bo round silence bo off dead", "")]
    [InlineData("bo round bo heard service", "bo")]
    [InlineData("bo round ada round silence bo ada told service back", "ada")]
    // Messages that arrived before the host migration are not sent again.
    [InlineData("ada round service back told bo round bo", "bo")]
    public async Task ADuelNeverHasTwoWinners(string course, string winner)
    {
        players.MeetByChance();
        Array.ForEach([Ada, Bo], game => game.Do(Duellist.Aim, ""));
        players.Until(Duellist.IsInRound);
        var before = (Ada: Wins(Ada), Bo: Wins(Bo));
        foreach (var step in course.Split(' '))
            await Take(step);

        players.Until(IsOver, 120);
        Assert.Equal((winner == "ada" ? 1 : 0, winner == "bo" ? 1 : 0), (Wins(Ada) - before.Ada, Wins(Bo) - before.Bo));
        Assert.Equal((0, 0), (Ada.Ask(run => run.World.ErrorCount), Bo.Ask(run => run.World.ErrorCount)));
    }

    [Fact]
    public async Task ARematchIsStillOfferedAfterTheServiceHasRestarted()
    {
        players.MeetByChance();
        Bo.Do(Duellist.Aim, "");
        players.Until(_ => MultiplayerScript.instance.Alive() is { resultHandler.Rematch.Object.IsActive: true }, 200);
        await Take("service");
        players.Until(_ => PhotonNetworkManager.instance!.HasCompany);
        players.Pass(0.1);
        Assert.True(Ada.Ask(OffersRematch) && Bo.Ask(OffersRematch));
        Array.ForEach([Ada, Bo], game => game.Do(_ => MultiplayerScript.instance.handleResultPanelRematch()));
        players.Until(_ => Main.reMatchIsOn);

        static bool OffersRematch(GameRun run) => MultiplayerScript.instance.resultHandler.Rematch.Object.IsActive;
    }

    [Fact]
    public void WhoeverIsReconnectingIsToldAndHoldsFire()
    {
        players.MeetByChance();
        Array.ForEach([Ada, Bo], game => game.Do(Duellist.Aim, ""));
        players.Until(Duellist.IsInRound);
        players.Proxy.IsSilent = true;
        players.Until(() => Bo.Ask(_ => MultiplayerScript.instance.inGameMenuRefScript.multiplayerDisconnectedObj.IsActive));
        Assert.Equal("Connecting…", Bo.Ask(_ => MultiplayerScript.instance.inGameMenuRefScript.multiplayerDisconnectedText.Value));
        Bo.Do(Duellist.Aim, "Head");
        players.Pass(8);
        Assert.Equal(0, Bo.Ask(_ => MultiplayerScript.instance.thisLevelShotsFiredCount));

        players.Proxy.IsSilent = false;
        players.Until(Duellist.ShowsResult, 200);
        Assert.True(Bo.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
    }

    [Fact]
    public void ASearchWaitsForItsConnection()
    {
        players.GoToMenu();
        Bo.Do(run => run.Main.matchmakingWaitTime = 5);
        Bo.Do(Duellist.LookForDuel);
        players.Until(() => Bo.Ask(_ => PhotonNetworkManager.instance!.hasJoinedRoom));
        players.Proxy.IsSilent = true;
        players.Pass(8);
        Assert.Equal("Connecting…", Bo.Ask(_ => logicScript.instance!.vsScreenStatusText.Value));
        players.Proxy.IsSilent = false;
        Ada.Do(Duellist.LookForDuel);
        players.Until(_ => Main.rMessageReceived && Main.iMessageReceived);
        Bo.Do(run => run.Main.matchmakingWaitTime = 60);
    }

    [Fact]
    public void AHostWhoLosesTheConnectionBeforeThereIsACodeIsTold()
    {
        players.GoToMenu();
        Bo.Do(Duellist.OpenRoom, 3);
        players.Until(() => Bo.Ask(_ => logicScript.instance!.fightButtonClicked));
        players.Proxy.IsSilent = true;
        players.Until(() => Bo.Ask(_ => logicScript.instance!.menuState == logicScript.MENU_STATE_VS));
        players.Proxy.IsDead = true;
        players.Proxy.Cut();
        players.Proxy.IsSilent = false;

        players.Until(() => Bo.Ask(_ => UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.NO_CONNECTION)), 20);
        players.Proxy.IsDead = false;
    }

    /// <summary>Friends who lose each other before the first shot meet again with the same code, which nobody has to pass on a second time.</summary>
    /// <param name="course">Steps of <see cref="Take"/>. "enter", "meet", "load" and "round" take the guest into the room, and both into the match; "wait" lasts longer than a search without a connection.</param>
    [Theory]
    [InlineData("dead wait back enter", true, false)]
    [InlineData("silence enter dead back", true, true)]
    [InlineData("enter load dead back", false, true)]
    [InlineData("enter round dead back", true, true)]
    // Both lose the room, and the guest may be the first to be back.
    [InlineData("enter meet service told", true, false)]
    public async Task ALostConnectionSeparatesFriendsOnlyForAMoment(string course, bool isHosts, bool separates)
    {
        players.GoToMenu();
        var (host, guest) = isHosts ? (Bo, Ada) : (Ada, Bo);
        Array.ForEach([Ada, Bo], game => game.Do(Duellist.Aim, ""));
        host.Do(Duellist.OpenRoom, 3);
        WaitForCode();
        var code = host.Ask(_ => PhotonNetworkManager.instance!.ToDisplayGeneratedRoomID);
        foreach (var step in course.Split(' '))
        {
            if (step == "enter")
                guest.Do(Duellist.EnterRoom, code);
            else if (step == "meet")
                players.Until(_ => Main.rMessageReceived && Main.iMessageReceived);
            else if (step == "load")
                players.Until(_ => Main.instance.IsDuelAhead && logicScript.instance.Alive() == null);
            else if (step == "round")
                players.Until(Duellist.IsInRound);
            else if (step == "wait")
                players.Pass(12);
            else
                await Take(step);
        }

        if (separates)
        {
            players.Until(() => guest.Ask(_ => CommonNoInternetDialog.instance.noInternetObj.IsActive));
            WaitForCode();
            guest.Do(_ => CommonNoInternetDialog.instance.OnRetryClick());
            players.Pass(1);
            guest.Do(_ => ((Play_With_Friends)UIManager.S_UIManager!.GetPageByEnum(UIPage.EUIPageId.PLAY_WITH_FRIENDS)!).OnJoinRoomClick());
        }
        players.Until(_ => Main.rMessageReceived && Main.iMessageReceived);

        void WaitForCode() => players.Until(() => host.Ask(_ => PhotonNetworkManager.instance!.isRoomCodeReady));
    }

    private static int Wins(SeparateGame game) => game.Ask(_ => Main.playerStats.totalWins);

    private static bool IsOver(GameRun run) => Duellist.ShowsResult(run) || logicScript.instance.Alive() != null;

    private async Task Take(string step)
    {
        switch (step)
        {
            case "ada":
                Kill(Ada);
                break;
            case "bo":
                Kill(Bo);
                break;
            case "round":
                players.Until(_ => MultiplayerScript.instance.displayWinMessage);
                players.Until(run => !MultiplayerScript.instance.displayWinMessage && Duellist.IsInRound(run));
                break;
            case "heard":
                players.Until(_ => Main.youKilledOpponent || Main.opponentKilledYou);
                break;
            case "told":
                // By then, both games have decided the round.
                players.Pass(4);
                break;
            case "left":
                players.Until(() => Ada.Ask(Duellist.ShowsResult));
                Ada.Do(Duellist.GoToMenu);
                break;
            case "silence":
                players.Proxy.IsSilent = true;
                break;
            case "break":
                players.Proxy.IsDead = true;
                players.Proxy.Cut();
                break;
            case "back":
                (players.Proxy.IsDead, players.Proxy.IsSilent) = (false, false);
                players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
                players.Pass(1);
                players.Proxy.Delay = default;
                break;
            case "dead":
                // Connections time out in real time.
                players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
                players.Proxy.IsDead = true;
                // What the silence has held back must not get through now.
                players.Proxy.Cut();
                players.Proxy.IsSilent = false;
                players.Until(() => !Bo.Ask(_ => PhotonNetworkManager.instance!.IsConnectedAndReady));
                players.Proxy.Delay = default;
                break;
            case "off":
                Ada.Do(Duellist.PullPlug);
                break;
            case "service":
                players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
                await players.ReplaceServers();
                break;
        }
    }

    private void Kill(SeparateGame game)
    {
        players.Pass(0.5);
        game.Do(run =>
        {
            var time = (int)(Main.commonMatchTimerCounter * 1000);
            (Main.youKilledOpponent, Main.playerShotTime) = (true, time / 1000f);
            run.Main.sendReliableMessage(new DuelMessage.Kill(time, "Head"));
        });
    }
}
