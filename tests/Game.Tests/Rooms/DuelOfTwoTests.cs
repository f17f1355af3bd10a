using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

/// <summary>Duels between two people, each with a game of their own.</summary>
[Collection("Duels of two")]
public sealed class DuelOfTwoTests(TwoPlayers players) : IClassFixture<TwoPlayers>
{
    private SeparateGame Ada => players.Ada;
    private SeparateGame Bo => players.Bo;

    [Fact]
    public void StrangersDuelAndThenOnceMore()
    {
        players.MeetByChance();
        Assert.Equal(("bo", "ada"), (Ada.Ask(_ => Main.opponentName), Bo.Ask(_ => Main.opponentName)));
        Bo.Do(Duellist.Aim, "");
        // A match before this one has left its clock behind.
        Ada.Do(_ => Main.oneRoundTimeCounter = 50);
        players.Until(Duellist.IsInRound);
        Assert.InRange(Ada.Ask(_ => Main.oneRoundTimeCounter), 0, 1);
        // The banner's time is no part of a kill's.
        Assert.InRange(Ada.Ask(_ => Main.commonMatchTimerCounter), 0, 1);
        Assert.Equal(Ada.Ask(run => run.Main.GetLevelEnvironmentId()), Bo.Ask(run => run.Main.GetLevelEnvironmentId()));
        AssertPlaces();
        Assert.Equal((10, 10), (Ada.Ask(_ => Main.fuelCount + Main.energyPerMatch), Bo.Ask(_ => Main.fuelCount + Main.energyPerMatch)));

        players.Until(Duellist.ShowsResult, 200);
        Assert.Equal((true, 2), Ada.Ask(_ => (MultiplayerScript.instance.playerWonTheMatch, MultiplayerScript.instance.winRoundCount)));
        Assert.Equal((false, 2), Bo.Ask(_ => (MultiplayerScript.instance.playerWonTheMatch, MultiplayerScript.instance.opponentWinRoundCount)));
        Assert.True(Ada.Ask(CanPlayAgain) && Bo.Ask(CanPlayAgain));

        // The loser asks for the rematch first, and shoots better now.
        Bo.Do(_ => MultiplayerScript.instance.handleResultPanelRematch());
        players.Until(() => Ada.Ask(_ => Main.opponentReadyForRematch));
        Ada.Do(_ => MultiplayerScript.instance.handleResultPanelRematch());
        Ada.Do(Duellist.Aim, "");
        Bo.Do(Duellist.Aim, "Torso");
        players.Until(_ => Main.readyForRematch && Main.opponentReadyForRematch);
        // A stall delays nobody's start.
        Ada.Do(run => run.World.Step(1));
        Bo.Do(run => run.Step(60));
        players.Until(_ => Main.reMatchIsOn && Duellist.IsInRound(null!), 20);
        Assert.Equal(Bo.Ask(_ => Main.commonMatchTimerCounter), Ada.Ask(_ => Main.commonMatchTimerCounter), 0.3f);
        AssertPlaces();
        // The first hit only wounds, and both know how much is left.
        players.Until(() => Bo.Ask(_ => Main.opponentHealth) is > 0 and < 100 and var left && left == Ada.Ask(_ => Main.playerHealth));
        Bo.Do(Duellist.Aim, "Head");
        players.Until(Duellist.ShowsResult, 200);
        Assert.Equal((false, true), (Ada.Ask(_ => MultiplayerScript.instance.playerWonTheMatch), Bo.Ask(_ => MultiplayerScript.instance.playerWonTheMatch)));
        AssertHealthy();
    }

    [Fact]
    public void ANewRankDoesNotEndTheRematch()
    {
        players.MeetByChance();
        Ada.Do(_ => Main.RestoreRank(6, Main.xpRequired[6] - Main.xpRequired[5] - 1));
        Bo.Do(Duellist.Aim, "");
        players.Until(Duellist.ShowsResult, 200);
        Bo.Do(_ => MultiplayerScript.instance.handleResultPanelRematch());
        // The button is on the page of the new rank, but its player learns at once that somebody waits.
        players.Until(() => Ada.Ask(_ => MultiplayerScript.instance.resultHandler.resultPanelTipsHeadingDescription.Value == "bo will eine Revanche."), 5);
        Ada.Do(_ => MultiplayerScript.instance.handleResultsPanelNext());
        players.Until(() => Ada.Ask(_ => MultiplayerScript.instance.rankUpCanvas.rankupPanelReMatchButton.Object.IsActive), 10);
        Ada.Do(_ => MultiplayerScript.instance.handleRankUpPanelRematch());
        players.Until(_ => Main.reMatchIsOn && Duellist.IsInRound(null!), 20);
        AssertHealthy();
    }

    /// <summary>Places are picked again for the level that both agree on. The slower device sends its own long after the other is ready.</summary>
    [Fact]
    public void TheOpponentStandsWhereHisSlowDevicePutsHim()
    {
        players.GoToMenu();
        // Each player suggests a level, and the one from the player with fewer wins is played.
        Ada.Do(_ => (Main.playerStats.totalWins, Main.playerStats.totalGamesPlayed) = (20, 12));
        Bo.Do(_ => (Main.playerStats.totalWins, Main.playerStats.totalGamesPlayed, Main.playerStats.totalKills) = (30, 7, 61));
        Array.ForEach([Ada, Bo], game => game.Do(Duellist.Aim, ""));
        Array.ForEach([Ada, Bo], game => game.Do(Duellist.LookForDuel));
        players.Until(_ => Main.rMessageReceived && Main.iMessageReceived);
        Assert.Equal((30, 7, 61), Ada.Ask(_ => (Main.opponentTotalWins, Main.opponentTotalPlayed, Main.opponentTotalKills)));
        players.Frozen = Bo;
        players.Until(() => Ada.Ask(_ => Main.instance.waitingForOpponentForSync));
        players.Frozen = null;
        players.Until(Duellist.IsInRound);
        AssertPlaces();
        AssertHealthy();
    }

    [Fact]
    public void FriendsMeetByCodeAndPlayWhatTheHostChose()
    {
        players.GoToMenu();
        Ada.Do(Duellist.OpenRoom, 5);
        players.Until(() => Ada.Ask(_ => PhotonNetworkManager.instance!.isRoomCodeReady));
        Ada.Do(_ => logicScript.instance!.HandleShareCodeClick());
        var code = Ada.Ask(_ => PhotonNetworkManager.instance!.ToDisplayGeneratedRoomID);
        Assert.EndsWith(code, Ada.Ask(run => run.World.Clipboard.Text));

        Bo.Do(Duellist.EnterRoom, "12345");
        players.Until(() => Bo.Ask(_ => CommonNoInternetDialog.instance.noInternetObj.IsActive));
        Assert.Equal(
            (COrvikNetworkManager.NETWORK_CALLID.PWF_JOIN_ROOM.ToString(), "No open room has this code. Check it with your friend, or try again in a moment."),
            Bo.Ask(_ => (COrvikNetworkManager.currentCallId.ToString(), CommonNoInternetDialog.instance.Reason.Value)));
        Bo.Do(_ => CommonNoInternetDialog.instance.OnRetryClick());
        players.Pass(2);

        Bo.Do(Duellist.Aim, "");
        Bo.Do(Duellist.EnterRoom, code);
        players.Until(Duellist.IsInRound);
        Assert.Equal((5, Main.SNOW_LEVEL, 10), Bo.Ask(run => (MultiplayerScript.instance.ROUND_COUNT, run.Main.GetLevelEnvironmentId(), Main.fuelCount)));
        var coins = Ada.Ask(_ => Main.GetTotalCoins());
        players.Until(Duellist.ShowsResult, 300);
        Assert.Equal((3, 0, coins), Ada.Ask(_ => (MultiplayerScript.instance.winRoundCount, MultiplayerScript.instance.opponentWinRoundCount, Main.GetTotalCoins())));
        AssertHealthy();
    }

    [Fact]
    public void ALessonAfterAMatchBetweenFriendsHasNothingOfIt()
    {
        players.GoToMenu();
        Ada.Do(Duellist.OpenRoom, 5);
        players.Until(() => Ada.Ask(_ => PhotonNetworkManager.instance!.isRoomCodeReady));
        players.GoToMenu();
        Ada.Do(_ => logicScript.instance!.OnWindDistanceTut());
        players.Until(() => Ada.Ask(_ => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true }));

        Assert.Equal((3, false), Ada.Ask(run => (MultiplayerScript.instance.ROUND_COUNT, run.Main.isPlayingWithFriend())));
        Ada.Do(_ => Main.showWindDistancetutorial = false);
    }

    [Fact]
    public void AMissionIsPlayedAfterAFriendHasTurnedDownTheRematch()
    {
        MeetAsFriends(3);
        Ada.Do(Duellist.Aim, "Head");
        players.Until(Duellist.ShowsResult, 200);
        Ada.Do(_ => MultiplayerScript.instance.handleResultPanelRematch());
        players.Pass(1);
        Bo.Do(_ => MultiplayerScript.instance.handleResultsPanelNext());
        players.Until(() => Ada.Ask(_ => logicScript.instance.Alive() != null));
        // She doesn't wait for his return.
        players.Pass(1);
        Assert.Equal(logicScript.MENU_STATE_UPGRADES, Ada.Ask(_ => logicScript.instance!.menuState));
        players.GoToMenu();

        Ada.Do(run =>
        {
            run.Main.SetupMission(0);
            logicScript.instance!.HandleMissionClick();
        });
        players.Until(() => Ada.Ask(run => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true } && !run.World.Sound.IsPaused));
        Ada.Do(_ => CMissionUIManager.instance.MissionStartScreen.Get<MissionStartScript>()!.OnStartMisiionClick());
        players.Until(() => Ada.Ask(Duellist.IsInRound));
        AssertHealthy();
    }

    /// <summary>Players pay gold for a skin so that others see it, and coins for armour so that it stops others' bullets.</summary>
    [Fact]
    public void TheOpponentWearsHisOwnSkinAndArmour()
    {
        for (var skin = 1; skin <= 3; skin++)
        {
            players.GoToMenu();
            Ada.Do(Wear, skin);
            Array.ForEach([Ada, Bo], game => game.Do(Duellist.LookForDuel));
            players.Until(_ => Main.rMessageReceived && Main.iMessageReceived && !Main.loadOpponentBadge);

            Assert.Equal((0, skin), (Ada.Ask(_ => Main.OpponentSkin), Bo.Ask(_ => Main.OpponentSkin)));
            Assert.Equal((0, skin), (Ada.Ask(SkinOnVersusScreen), Bo.Ask(SkinOnVersusScreen)));
            Assert.Equal(("000", new[] { "100", "010", "001" }[skin - 1]), (Ada.Ask(ArmourOfOpponent), Bo.Ask(ArmourOfOpponent)));
        }
        Ada.Do(Wear, 0);

        static int SkinOnVersusScreen(GameRun run)
        {
            var rifle = logicScript.instance!.opponentObj.GetAllBelow<MeshRenderer>().Single(part => part.Object.Name == "Body" && part.Object.IsActive);
            return Array.IndexOf(Finishes.Of(Main.opponentSelectedGunId), rifle.Materials[^1].Texture);
        }

        static string ArmourOfOpponent(GameRun run) => string.Concat(Enumerable.Range(0, 3).Select(piece => Main.OpponentArmorOwnedData[0, piece]));

        // With each skin, the first level of another piece of armour.
        static void Wear(GameRun run, int skin)
        {
            for (var other = 1; other <= 3; other++)
                Main.GunsOwnedData[Main.currentEquippedGunId, Main.SKIN, other - 1] = run.Main.ArmorOwnedData[0, other - 1] = other == skin ? 1 : 0;
        }
    }

    [Fact]
    public void FriendsFightElevenRoundsToTheLast()
    {
        MeetAsFriends(11);
        Ada.Do(Duellist.Aim, "Head");
        players.Until(() => Ada.Ask(_ => MultiplayerScript.instance.Alive() is { winRoundCount: 5 }), 300);
        Ada.Do(Duellist.Aim, "");
        Bo.Do(Duellist.Aim, "Head");

        players.Until(Duellist.ShowsResult, 400);
        Assert.Equal((5, 6, false), Ada.Ask(_ => (MultiplayerScript.instance.winRoundCount, MultiplayerScript.instance.opponentWinRoundCount, MultiplayerScript.instance.playerWonTheMatch)));
        Assert.Equal((6, 5, true), Bo.Ask(_ => (MultiplayerScript.instance.winRoundCount, MultiplayerScript.instance.opponentWinRoundCount, MultiplayerScript.instance.playerWonTheMatch)));
        AssertHealthy();
    }

    [Fact]
    public void WhoeverComesBackTooLateIsToldThatTheDuelIsOver()
    {
        players.MeetByChance();
        Array.ForEach([Ada, Bo], game => game.Do(Duellist.Aim, ""));
        players.Until(Duellist.IsInRound);
        Bo.Do(run => run.World.SetPaused(true));
        Bo.Do(run => run.Wait(TimeSpan.FromSeconds(10)));
        players.Until(() => Bo.Ask(_ => UpgradeNotifications.instance.Alive() != null));

        Bo.Do(run => run.World.SetPaused(false));
        players.Until(() => Bo.Ask(run => run.World.Canvases.Exists(canvas => canvas.Object.Name == "Duel" && canvas.Object.GetAllBelow<Text>().Any(text => text.Value == "Connection lost"))));
    }

    /// <summary>An older service would never name the winner of a duel.</summary>
    [Fact]
    public void AnOlderServiceIsFoundOutBeforeADuel()
    {
        players.GoToMenu();
        Bo.Do(run =>
        {
            run.World.Live.Close();
            run.World.Live.Transport = new OlderService(run.World.Live.Transport!);
        });
        players.Until(Duellist.IsInMenu);
        Bo.Do(Duellist.OpenRoom, 5);
        players.Until(() => Bo.Ask(_ => CommonNoInternetDialog.instance.noInternetObj.IsActive));
        Assert.StartsWith("This server has another version", Bo.Ask(_ => CommonNoInternetDialog.instance.Reason.Value));
        Bo.Do(_ => CommonNoInternetDialog.instance.OnGoOnClick());
        players.Pass(2);

        Ada.Do(Duellist.LookForDuel);
        Bo.Do(Duellist.LookForDuel);
        players.Until(() => Bo.Ask(_ => Main.singlePlayerMatchOn));
        Assert.True(Bo.Ask(run => run.World.Canvases.Exists(canvas => canvas.Object.GetAllBelow<Text>().Any(text => text.Value == "The server has another version."))));
        players.Until(() => Bo.Ask(_ => MultiplayerScript.instance.Alive() is { isSinglePlayer: true }));
        players.Until(() => Ada.Ask(_ => !Main.multiPlayerMatchOn));
        // Disconnects from the older service, so that the next test has the current one again.
        Bo.Do(Duellist.PullPlug);
        AssertHealthy();
    }

    /// <summary>An opponent who comes and goes costs the player neither a round nor, in the end, the match against the bot.</summary>
    [Fact]
    public void WhoeverMeetsSomebodyWhoLeavesSearchesAgain()
    {
        players.MeetByChance();
        for (var time = 1; ; time++)
        {
            Bo.Do(Duellist.GoToMenu);
            players.Until(() => Ada.Ask(_ => !Main.multiPlayerMatchOn));
            if (time == 3)
                break;
            Assert.Equal((false, false), Ada.Ask(_ => (Main.dataReceived, Main.singlePlayerMatchOn)));
            players.Until(() => Bo.Ask(Duellist.IsInMenu));
            Bo.Do(Duellist.LookForDuel);
            players.Until(_ => Main.rMessageReceived && Main.iMessageReceived);
        }
        Ada.Do(Duellist.Aim, "");
        players.Until(() => Ada.Ask(_ => MultiplayerScript.instance.Alive() is { Phase: MatchPhase.Play }));
        players.Pass(8);
        Assert.Equal((true, 1, false), Ada.Ask(_ => (Main.isSinglePlayer, MultiplayerScript.instance.roundCount, Main.GetIsResultScreenOn())));
        AssertHealthy();
    }

    /// <summary>Before the first shot there is nothing to win. The host goes on waiting, and the guest is told.</summary>
    [Theory]
    [InlineData("versus", true)]
    [InlineData("versus", false)]
    [InlineData("loading", true)]
    [InlineData("loading", false)]
    [InlineData("round", true)]
    public void AFriendWhoLeavesEarlyEndsNoMatch(string phase, bool hostLeaves)
    {
        var code = MeetAsFriends();
        if (phase == "versus")
            players.Until(_ => Main.rMessageReceived && Main.iMessageReceived);
        else if (phase == "loading")
            players.Until(_ => logicScript.instance.Alive() == null);
        else
            players.Until(Duellist.IsInRound);
        var (leaves, stays) = hostLeaves ? (Ada, Bo) : (Bo, Ada);
        var games = stays.Ask(_ => Main.playerStats.totalGamesPlayed);
        leaves.Do(Duellist.GoToMenu);

        if (hostLeaves)
        {
            players.Until(() => Bo.Ask(_ => CommonNoInternetDialog.instance.noInternetObj.IsActive));
            Assert.Equal("The connection to your friend was lost. Try the code again in a moment, or ask for a new one.", Bo.Ask(_ => CommonNoInternetDialog.instance.Reason.Value));
        }
        else
        {
            players.Until(() => Ada.Ask(_ => PhotonNetworkManager.instance!.isRoomCodeReady));
            Assert.Equal(code, Ada.Ask(_ => PhotonNetworkManager.instance!.ToDisplayGeneratedRoomID));
            players.Until(() => Bo.Ask(Duellist.IsInMenu));
            Bo.Do(Duellist.EnterRoom, code);
            players.Until(Duellist.IsInRound);
            Assert.Equal((5, Main.SNOW_LEVEL), Bo.Ask(run => (MultiplayerScript.instance.ROUND_COUNT, run.Main.GetLevelEnvironmentId())));
        }
        Assert.Equal(games, stays.Ask(_ => Main.playerStats.totalGamesPlayed));
        AssertHealthy();
    }

    /// <summary>From loading to the result, the player who stays can go on, and wins the match that had begun.</summary>
    [Theory]
    [InlineData("loading")]
    [InlineData("start")]
    [InlineData("round")]
    [InlineData("kill")]
    [InlineData("result")]
    [InlineData("rematch")]
    [InlineData("silence")]
    public void WhoeverIsLeftAloneCanGoOn(string phase)
    {
        PlayTo(phase);
        // An opponent may still be connected, and yet have stopped playing.
        if (phase == "silence")
            Bo.Do(_ => PhotonNetworkManager.instance!.hasJoinedRoom = false);
        else if (phase == "round")
            Bo.Do(_ => MultiplayerScript.instance.backButtonClicked = true);
        else
            Bo.Do(Duellist.GoToMenu);

        var points = Ada.Ask(LeaguePoints);
        // Ada is told at once. Silence takes her a while to notice.
        players.Until(() => Ada.Ask(Duellist.ShowsResult), phase == "round" ? 15 : 600);
        Assert.True(Ada.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        players.Until(() => phase == "silence" || !Ada.Ask(CanPlayAgain));
        // A new rank would have its own page first.
        Ada.Do(_ => Main.achievements.levelUp = false);
        Ada.Do(_ => MultiplayerScript.instance.handleResultsPanelNext());
        players.Until(() => Ada.Ask(_ => logicScript.instance.Alive() != null));
        // The server counts it as a win, too.
        players.Until(() => phase != "round" || Ada.Ask(LeaguePoints) > points);
        AssertHealthy();
    }

    /// <summary>The room keeps a leaver's seat for a while, but not for a return to the duel with full health.</summary>
    [Fact]
    public void WhoeverLeavesADuelHasLostIt()
    {
        MeetAsFriends();
        Ada.Do(Duellist.Aim, "Head");
        players.Until(() => Ada.Ask(_ => MultiplayerScript.instance.Alive() is { winRoundCount: 1 }), 100);
        LookAway(Ada);
        Bo.Do(_ => PhotonNetworkManager.instance!.LeaveRoom());
        Bo.Do(_ => PhotonNetworkManager.instance!.JoinRoomPrivate());

        players.Until(() => Ada.Ask(Duellist.ShowsResult));
        Assert.True(Ada.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        AssertHealthy();
    }

    [Fact]
    public void LatencyDoesNotChangeTheStart()
    {
        players.GoToMenu();
        players.Proxy.Delay = TimeSpan.FromMilliseconds(300);
        players.Pass(2);
        Ada.Do(Duellist.LookForDuel);
        Bo.Do(Duellist.LookForDuel);
        players.Until(_ => Main.instance.startTheGameSync);

        // Both players start at the same moment, on clocks that agree.
        Assert.Equal(Ada.Ask(_ => Main.timeToStart), Bo.Ask(_ => Main.timeToStart), 3);
        Assert.Equal(Ada.Ask(_ => PhotonNetworkManager.instance!.RoomClock), Bo.Ask(_ => PhotonNetworkManager.instance!.RoomClock), 0.2);
        // Messages that are still on their way arrive first, before the games run faster than the network again.
        players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
        players.Pass(1);
        players.Proxy.Delay = default;
        Bo.Do(Duellist.Aim, "");
        players.Until(Duellist.ShowsResult, 200);
        Assert.Equal((2, 2), (Ada.Ask(_ => MultiplayerScript.instance.winRoundCount), Bo.Ask(_ => MultiplayerScript.instance.opponentWinRoundCount)));
        AssertHealthy();
    }

    [Theory]
    [InlineData("versus")]
    [InlineData("loading")]
    [InlineData("start")]
    [InlineData("round")]
    [InlineData("kill")]
    public void AShortDisconnectionGoesUnnoticed(string phase)
    {
        PlayTo(phase);
        players.Proxy.Cut();
        Ada.Do(Duellist.Aim, "Head");
        players.Until(Duellist.ShowsResult, 200);
        Assert.Equal((true, 2), Ada.Ask(_ => (MultiplayerScript.instance.playerWonTheMatch, MultiplayerScript.instance.winRoundCount)));
        AssertHealthy();
    }

    /// <summary>One of the games may have run the servers for both.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task ADuelOutlivesItsServers(bool alone)
    {
        players.MeetByChance();
        Ada.Do(Duellist.Aim, "");
        Bo.Do(Duellist.Aim, "");
        players.Until(Duellist.IsInRound);
        players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
        players.Proxy.IsDead = alone;
        var clock = Ada.Ask(_ => PhotonNetworkManager.instance!.RoomClock);
        await players.ReplaceServers();
        players.Until(() => !Ada.Ask(IsBack) && !Bo.Ask(IsBack));
        // The new servers' clock counts, though it is behind the old one: otherwise the next duel would begin far too late.
        players.Until(() => Ada.Ask(_ => PhotonNetworkManager.instance!.RoomClock) is > 0 and var now && now < clock);
        players.Until(() => Ada.Ask(IsBack) && (alone || Bo.Ask(IsBack)));
        players.Proxy.Delay = default;
        Ada.Do(Duellist.Aim, "Head");

        players.Until(() => Ada.Ask(Duellist.ShowsResult), 200);
        Assert.True(Ada.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        if (!alone)
        {
            players.Until(() => Bo.Ask(Duellist.ShowsResult));
            Assert.Equal((false, 2), Bo.Ask(_ => (MultiplayerScript.instance.playerWonTheMatch, MultiplayerScript.instance.opponentWinRoundCount)));
        }
        AssertHealthy();

        static bool IsBack(GameRun run) => PhotonNetworkManager.instance is { IsConnectedAndReady: true, hasJoinedRoom: true, IsMigrating: false };
    }

    [Fact]
    public void WhoeverLosesTheConnectionIsToldAndSoIsTheOther()
    {
        players.MeetByChance();
        Ada.Do(Duellist.Aim, "");
        Bo.Do(Duellist.Aim, "");
        players.Until(Duellist.IsInRound);
        players.Proxy.IsDead = true;
        players.Proxy.Cut();

        players.Until(() => Bo.Ask(_ => Main.displayPlayerDisconnectedMsg), 600);
        players.Until(() => Ada.Ask(Duellist.ShowsResult), 6000);
        Assert.True(Ada.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        players.Until(() => Bo.Ask(_ => logicScript.instance.Alive() != null));
        AssertHealthy();
    }

    /// <summary>A player who loses the connection soon learns it, returns to the menu and wins nothing. The other one may win.</summary>
    [Theory]
    [InlineData("search", true)]
    [InlineData("versus", true)]
    [InlineData("versus", false)]
    [InlineData("change", true)]
    [InlineData("change", false)]
    [InlineData("loading", true)]
    [InlineData("loading", false)]
    [InlineData("start", true)]
    [InlineData("start", false)]
    [InlineData("round", true)]
    [InlineData("round", false)]
    public void PullingThePlugWinsNothing(string phase, bool isHost)
    {
        PlayTo(phase);
        var (loser, other) = Ada.Ask(_ => PhotonNetworkManager.instance!.IsMasterClient()) == isHost ? (Ada, Bo) : (Bo, Ada);
        var wins = loser.Ask(_ => Main.playerStats.totalWins);
        loser.Do(Duellist.PullPlug);

        players.Until(() => loser.Ask(_ => logicScript.instance.Alive() is { menuState: logicScript.MENU_STATE_UPGRADES }), 30);
        if (phase is not ("search" or "versus"))
            players.Until(() => other.Ask(Duellist.ShowsResult), 30);
        Assert.Equal(wins, loser.Ask(_ => Main.playerStats.totalWins));
        AssertHealthy();
    }

    /// <summary>Both players are there and wait for each other, so nobody can tell whose fault it is.</summary>
    [Fact]
    public void ADuelThatNeverBeginsHasNoWinnerAndCostsNothing()
    {
        PlayTo("loading");
        players.Until(_ => Main.instance.startTheGameSync);
        var wins = Ada.Ask(_ => Main.playerStats.totalWins) + Bo.Ask(_ => Main.playerStats.totalWins);
        Array.ForEach([Ada, Bo], game => game.Do(_ => Main.timeToStart = double.MaxValue));

        players.Until(_ => logicScript.instance.Alive() != null, 40);
        Assert.Equal(wins, Ada.Ask(_ => Main.playerStats.totalWins) + Bo.Ask(_ => Main.playerStats.totalWins));
        Assert.Equal((10, 10), (Ada.Ask(_ => Main.fuelCount), Bo.Ask(_ => Main.fuelCount)));
        AssertHealthy();
    }

    [Fact]
    public void WhoeverWaitsForTheOpponentMayLeave()
    {
        PlayTo("loading");
        players.Frozen = Bo;
        players.Until(() => Ada.Ask(_ => Main.instance.waitingForOpponentForSync));
        Ada.Do(run => run.World.Input.SetKey(Key.Escape, true));
        players.Pass(0.1);
        Ada.Do(run => run.World.Canvases.Single(canvas => canvas.IsRunning && canvas.Object.Name == "Leave").Object.FindBelow("Yes")!.Get<Button>()!.Press());
        players.Until(() => Ada.Ask(_ => logicScript.instance.Alive() != null), 10);
        AssertHealthy();
    }

    /// <summary>A faulty service may never report that the opponent has gone.</summary>
    [Fact]
    public void ADuelWithoutAnOpponentEndsByItself()
    {
        PlayTo("round");
        Ada.Do(_ => PhotonNetworkManager.instance!.hasJoinedRoom = false);
        players.Until(() => Ada.Ask(_ => logicScript.instance.Alive() != null), 40);
        AssertHealthy();
    }

    /// <summary>The earlier kill wins a round, even when its message arrives in the next one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AKillCountsForTheRoundItWasMadeIn(bool isNextRound)
    {
        MeetAsFriends(5);
        players.Until(Duellist.IsInRound);
        players.Pass(10);
        Ada.Do(Duellist.Aim, "Head");
        players.Until(() => Ada.Ask(_ => MultiplayerScript.instance.displayWinMessage));
        Ada.Do(Duellist.Aim, "");
        if (isNextRound)
            players.Until(() => Ada.Ask(run => !MultiplayerScript.instance.displayWinMessage && Duellist.IsInRound(run)));
        Ada.Do(run => run.Main.processMessage("K~9000~Head"));
        Assert.Equal((0, 1, false), Ada.Ask(_ => (MultiplayerScript.instance.winRoundCount, MultiplayerScript.instance.opponentWinRoundCount, Main.opponentKilledYou)));
        Assert.Equal(0, Ada.Ask(_ => MultiplayerScript.instance.GetRoundWinPlayer(0)));

        // The opponent's next round may begin a little earlier: a kill in it waits until the round begins here.
        if (isNextRound)
            players.Pass(3);
        Ada.Do(run => run.Main.processMessage("K~1500~Head"));
        players.Until(() => Ada.Ask(_ => MultiplayerScript.instance is { opponentWinRoundCount: 2, Phase: MatchPhase.Play }));
        // It counts once.
        players.Pass(3);
        Assert.Equal((0, 2, false), Ada.Ask(_ => (MultiplayerScript.instance.winRoundCount, MultiplayerScript.instance.opponentWinRoundCount, Main.opponentKilledYou)));
        Ada.Do(run => run.Main.processMessage("K~2500~Head"));
        players.Until(() => Ada.Ask(Duellist.ShowsResult), 30);
        Assert.False(Ada.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        AssertHealthy();
    }

    /// <summary>Of two kills the earlier one wins, so a player's clock must not fall behind while the computer is busy with something else.</summary>
    [Fact]
    public void AStallDoesNotSlowTheClockOfARound()
    {
        players.MeetByChance();
        Ada.Do(Duellist.Aim, "");
        Bo.Do(Duellist.Aim, "");
        players.Until(_ => MultiplayerScript.instance.Alive() is { Phase: MatchPhase.Banner });
        Stall();
        players.Until(Duellist.IsInRound);
        Stall();
        Assert.Equal(Bo.Ask(_ => Main.commonMatchTimerCounter), Ada.Ask(_ => Main.commonMatchTimerCounter), 0.3f);

        void Stall()
        {
            Ada.Do(run => run.World.Step(0.5f));
            Bo.Do(run => run.Step(30));
        }
    }

    [Fact]
    public void LongStallsInTheBannersEndNoDuel()
    {
        MeetAsFriends(rounds: 11);
        for (var round = 1; round <= 9; round++)
        {
            players.Until(() => Ada.Ask(_ => MultiplayerScript.instance.Alive() is { Phase: MatchPhase.Banner }));
            Ada.Do(run => run.World.Step(16));
            players.Until(Duellist.IsInRound);
            // They win in turn, so that the duel lasts.
            var winner = round % 2 == 0 ? Ada : Bo;
            winner.Do(Duellist.Aim, "Head");
            players.Until(() => winner.Ask(_ => Main.youKilledOpponent));
            winner.Do(Duellist.Aim, "");
        }
        AssertHealthy();
    }

    /// <summary>The opponent sees no slow motion, and his next round begins 6.5 seconds after the kill.</summary>
    [Fact]
    public void NoKillCamDelaysTheNextRound()
    {
        MeetAsFriends(rounds: 11);
        players.Until(Duellist.IsInRound);
        // The kinds of kill cam take turns.
        for (var round = 2; round <= 4; round++)
        {
            Ada.Do(Duellist.Aim, "Head");
            players.Until(() => Ada.Ask(_ => Main.youKilledOpponent), 100);
            Ada.Do(Duellist.Aim, "");
            players.Pass(6.6);
            Assert.Equal((round, false), Ada.Ask(_ => (MultiplayerScript.instance.roundCount, MultiplayerScript.instance.roundStarted)));
            // Nor does it begin before the opponent's.
            Assert.InRange(Ada.Ask(_ => Main.commonMatchTimerCounter), 0, 0.2f);
        }
        AssertHealthy();
    }

    /// <summary>The opponent's device says where he stands, and could claim a place beside the player, or far from the play area.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(5000)]
    [InlineData(-5000)]
    public void NobodyHidesWhereNoShotReaches(int x)
    {
        PlayTo("round");
        Ada.Do(
            (run, x) => run.Main.processMessage(new DuelMessage.Positions(x == 0 ? Main.playerPositionsArray : [.. Enumerable.Repeat(new Vector3(x, 0, 0), Main.NumPositions)], null).Write()), x);
        Ada.Do(Duellist.Aim, "Head");
        players.Until(() => Ada.Ask(Duellist.ShowsResult), 200);
        Assert.True(Ada.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        AssertHealthy();
    }

    [Fact]
    public void TwoKillsAtTheSameMomentHaveOneWinner()
    {
        PlayTo("round");
        foreach (var game in new[] { Ada, Bo })
        {
            game.Do(run =>
            {
                (Main.youKilledOpponent, Main.playerShotTime) = (true, 1.5f);
                run.Main.processMessage("K~1500~Head");
            });
        }
        players.Until(_ => MultiplayerScript.instance.displayWinMessage);
        Assert.Equal(Ada.Ask(_ => MultiplayerScript.instance.winRoundCount), Bo.Ask(_ => MultiplayerScript.instance.opponentWinRoundCount));
        Assert.Equal(Bo.Ask(_ => MultiplayerScript.instance.winRoundCount), Ada.Ask(_ => MultiplayerScript.instance.opponentWinRoundCount));
        AssertHealthy();
    }

    /// <summary>A look at another window must not cost a duel that is won already, nor does leaving save a lost one.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LeavingAfterTheLastKillChangesNothing(bool winnerLeaves)
    {
        PlayTo("round");
        var (leaves, stays) = winnerLeaves ? (Ada, Bo) : (Bo, Ada);
        if (!winnerLeaves)
            LookAway(stays);
        Ada.Do(Duellist.Aim, "Head");
        players.Until(_ => Math.Max(MultiplayerScript.instance.winRoundCount, MultiplayerScript.instance.opponentWinRoundCount) == 2, 200);
        leaves.Do(Duellist.GoToMenu);
        players.Until(() => stays.Ask(Duellist.ShowsResult), 30);
        Assert.Equal(!winnerLeaves, stays.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        AssertHealthy();
    }

    [Fact]
    public void WhoeverLookedAwayInTheLastMatchStillWinsAnAbandonedRematch()
    {
        PlayTo("result");
        LookAway(Ada, seconds: 10);
        AgreeToRematch();
        players.Until(Duellist.IsInRound);
        Bo.Do(Duellist.GoToMenu);
        players.Until(() => Ada.Ask(Duellist.ShowsResult), 60);
        Assert.True(Ada.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        AssertHealthy();
    }

    /// <returns>The room's code.</returns>
    private string MeetAsFriends(int rounds = 5)
    {
        players.GoToMenu();
        Ada.Do(Duellist.OpenRoom, rounds);
        players.Until(() => Ada.Ask(_ => PhotonNetworkManager.instance!.isRoomCodeReady));
        var code = Ada.Ask(_ => PhotonNetworkManager.instance!.ToDisplayGeneratedRoomID);
        Bo.Do(Duellist.EnterRoom, code);
        Ada.Do(Duellist.Aim, "");
        Bo.Do(Duellist.Aim, "");
        return code;
    }

    private static void LookAway(SeparateGame game, int seconds = 0)
    {
        game.Do(run => run.World.SetPaused(true));
        game.Do((run, time) => run.Wait(TimeSpan.FromSeconds(time)), seconds);
        game.Do(run => run.World.SetPaused(false));
    }

    /// <summary>Plays up to a phase of a duel; if somebody has to shoot for that, only Ada does.</summary>
    private void PlayTo(string phase)
    {
        if (phase == "search")
        {
            players.GoToMenu();
            Ada.Do(Duellist.LookForDuel);
            players.Until(() => Ada.Ask(_ => PhotonNetworkManager.instance!.hasJoinedRoom));
            return;
        }
        players.MeetByChance();
        Bo.Do(Duellist.Aim, "");
        Ada.Do(Duellist.Aim, phase is "kill" or "result" or "rematch" ? "Head" : "");
        switch (phase)
        {
            case "change":
                players.Until(_ => logicScript.instance.Alive() == null);
                break;
            case "loading":
                players.Until(_ => MultiplayerScript.instance.Alive() != null);
                break;
            case "start":
                players.Until(() => Bo.Ask(_ => Main.instance.waitingForOpponentForSync));
                break;
            case "round":
                players.Until(Duellist.IsInRound);
                break;
            case "kill":
                players.Until(() => Bo.Ask(_ => Main.opponentKilledYou), 100);
                break;
            case "result" or "rematch":
                players.Until(Duellist.ShowsResult, 200);
                break;
        }
        if (phase == "rematch")
            AgreeToRematch();
    }

    private void AgreeToRematch()
    {
        Ada.Do(_ => MultiplayerScript.instance.handleResultPanelRematch());
        Bo.Do(_ => MultiplayerScript.instance.handleResultPanelRematch());
        players.Until(_ => Main.reMatchIsOn, 20);
        Ada.Do(Duellist.Aim, "");
    }

    private void AssertPlaces()
    {
        Assert.Equal(Places(Ada, _ => Main.playerPositionsArray), Places(Bo, _ => Main.enemyPositionArray));
        Assert.Equal(Places(Bo, _ => Main.playerPositionsArray), Places(Ada, _ => Main.enemyPositionArray));
        Assert.Equal(Places(Bo, _ => [MultiplayerScript.instance.soldierPlayerObj.Position]), Places(Ada, _ => [MultiplayerScript.instance.soldierEnemyObj.Position]));
        Assert.Equal(Places(Ada, _ => [MultiplayerScript.instance.soldierPlayerObj.Position]), Places(Bo, _ => [MultiplayerScript.instance.soldierEnemyObj.Position]));

        foreach (var game in new[] { Ada, Bo })
        {
            Assert.Equal(game.Ask(_ => new[] { Main.lockPlaneLeftX, Main.lockPlaneRightX }), game.Ask(ViewLimits));
            // Seen when he dies.
            Assert.True(game.Ask(_ => MultiplayerScript.instance.soldierPlayerObj.ToLocal(MultiplayerScript.instance.soldierEnemyObj.Position).Z) > 0);
        }

        static IEnumerable<Vector3> Places(SeparateGame game, Func<GameRun, Vector3[]> table) =>
            game.Ask(table).Select(place => new Vector3(MathF.Round(place.X, 2), MathF.Round(place.Y, 2), MathF.Round(place.Z, 2)));
    }

    /// <summary>How far the player can look to the left and right.</summary>
    private static float[] ViewLimits(GameRun run) =>
    [
        .. MultiplayerScript.instance.lockPlanes!.GetAllBelow<ViewLimit>().ToArray()
            .Where(limit => limit.IsRunning && limit.Object.Name.Contains("Enemy") != Main.playerServerStatus)
            .Select(limit => limit.Object.LocalPosition.X).Order(),
    ];

    /// <summary>As the server last told them.</summary>
    private static int LeaguePoints(GameRun run) => run.Settings.GetInt("CurrentLeagueScore");

    private static bool CanPlayAgain(GameRun run) => MultiplayerScript.instance.resultHandler.Rematch.Object.IsActiveSelf;

    private void AssertHealthy() => Assert.Equal((0, 0), (Ada.Ask(run => run.World.ErrorCount), Bo.Ask(run => run.World.ErrorCount)));

    private sealed class OlderService(ILiveTransport present) : ILiveTransport
    {
        public Task<ILiveConnection> Connect(IReadOnlyCollection<Type> types, Action<object> receive, Action ended) =>
            present.Connect(types, message => receive(message is RoomJoined room ? room with { Protocol = 0 } : message), ended);
    }
}
