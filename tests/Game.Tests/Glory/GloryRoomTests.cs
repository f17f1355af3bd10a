using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>Three people in a Glory room, each with a game of their own.</summary>
[Collection("Glory rooms")]
public sealed class GloryRoomTests(ThreePlayers players) : IClassFixture<ThreePlayers>
{
    private SeparateGame Ada => players.Ada;
    private SeparateGame Bo => players.Bo;
    private SeparateGame Cy => players.Cy;

    private static COrvikGloryModeGameManager Glory => COrvikGloryModeGameManager.instance!;

    [Fact]
    public void PeopleAndBotsPlayForOneRankingAndItsMasterMayLeave()
    {
        Meet();
        var points = Bo.Ask(_ => COrvikPlayerProfile.instance.profileInfo.GloryCurrentPoints);
        players.Until(_ => Glory.m_bots.Count == 5);
        Assert.Equal(Bots(Ada), Bots(Bo));
        Assert.Equal(Bots(Ada), Bots(Cy));
        players.Until(Duellist.IsInRound);
        Assert.Equal(End(Ada), End(Cy), 3);
        Assert.Equal(Ada.Ask(run => run.Main.GetLevelEnvironmentId()), Cy.Ask(run => run.Main.GetLevelEnvironmentId()));

        Ada.Do(Duellist.Aim, "");
        Cy.Do(Duellist.Aim, "");
        players.Until(_ => Score("bo") > 0);
        Assert.True(Cy.Ask(_ => Main.playerHealth > 0 && Score("cy") == 0));
        Ada.Do(_ => MultiplayerScript.instance.backButtonClicked = true);
        players.Until(() => Ada.Ask(_ => logicScript.instance.Alive() != null));

        // A kill in the last moment counts, although the service has not confirmed it by the end.
        players.Until(() => Bo.Ask(_ => Glory.gloryModePhotonHelper.TimeToEndMatch - Glory.gloryModePhotonHelper.Clock < 0.03), 200);
        Bo.Do(_ => Glory.gloryModePhotonHelper.SendKillMessage(Score("bo") + 1, 60));
        players.Until(() => Bo.Ask(ShowsEnd) && Cy.Ask(ShowsEnd), 200);
        Assert.True(Bo.Ask(_ => Glory.PointsEarned > 0));
        Assert.Equal(Bo.Ask(Ranking), Cy.Ask(Ranking));
        Assert.Equal((8, true), Bo.Ask(run => (Glory.m_players.Count, HasLostAda(run))));
        Assert.Equal((0, 0), Bo.Ask(run => (Main.last3MatchesWinCount, run.Settings.GetInt("WinSpree"))));
        players.Until(() => Bo.Ask(run => run.Main.scoreSent));
        Assert.Equal(points + Bo.Ask(_ => Glory.PointsEarned), Bo.Ask(_ => COrvikPlayerProfile.instance.profileInfo.GloryCurrentPoints));
        // Ada is gone: the next master reports the bots' scores, and nobody else does.
        var (next, other) = Bo.Ask(_ => Glory.gloryModePhotonHelper.IsMaster) ? (Bo, Cy) : (Cy, Bo);
        players.Until(() => next.Ask(_ => Glory.m_bots.TrueForAll(bot => bot.m_botInfo!.scorePosted)));
        Assert.False(other.Ask(_ => Glory.m_bots.Exists(bot => bot.m_botInfo!.scorePosted)));
        Bo.Do(run => run.World.Input.SetKey(Key.Enter, true));
        players.Until(() => Bo.Ask(_ => logicScript.instance.Alive() != null));
        AssertHealthy();
    }

    /// <summary>Alone with bots, a player with few wins in duels gets help. Against people, that would decide the ranking.</summary>
    [Fact]
    public void WinsInDuelsMakeNobodysSearchEasier()
    {
        Meet();
        Bo.Do(_ => Main.playerStats.totalWins = 100);
        players.Until(Duellist.IsInRound);
        Assert.Equal(Area(Ada), Area(Bo));

        static (bool, bool, float, float) Area(SeparateGame game) =>
            game.Ask(run => (Main.thirtythreeOn, Main.sixtySixOn, run.Main._leftEneXCap, run.Main._rightEneXCap));
    }

    [Fact]
    public void BeginnersMeetBotsAndLeaveOtherPeoplesRoomsOpen()
    {
        players.GoToMenu();
        players.Pass(6);
        Ada.Do(LookForRoom);
        players.Until(() => Ada.Ask(_ => PhotonNetworkManager.instance!.IsMasterClient()));
        Cy.Do(LookForRoom);
        Cy.Do(_ => Main.playerStats.Glory_totalGamesPlayed = 0);
        players.Until(() => Cy.Ask(_ => Glory.m_bots.Count > 0), 8);
        Bo.Do(LookForRoom);
        players.Until(() => Bo.Ask(_ => Glory.m_players.Count == 2));
        Assert.False(Ada.Ask(_ => Glory.m_players.Exists(player => player.m_name == "cy")));
    }

    /// <summary>The players who stay begin at the same time.</summary>
    [Theory]
    [InlineData("search")]
    [InlineData("countdown")]
    [InlineData("loading")]
    public void AnotherMasterTakesOver(string phase)
    {
        Meet();
        if (phase != "search")
            players.Until(_ => Glory.gloryModePhotonHelper.hasStartMatchReceived);
        if (phase == "loading")
            players.Until(() => Ada.Ask(_ => logicScript.instance.Alive() == null));
        Ada.Do(Duellist.GoToMenu);
        var left = Bo.Ask(_ => Glory.gloryModePhotonHelper.Clock);

        players.Until(() => Bo.Ask(Duellist.IsInRound) && Cy.Ask(Duellist.IsInRound), 90);
        // Nobody waits for Ada's level to load.
        Assert.True(phase != "loading" || Bo.Ask(_ => Glory.gloryModePhotonHelper.TimeToStartMatchAfterAllLevelLoad) - left < 25);
        Assert.Equal(End(Bo), End(Cy), 3);
        // A bot has taken her seat, unless the match had been called already.
        Assert.Equal((8, phase != "search"), Bo.Ask(_ => (Glory.m_players.Count, Glory.m_players.Exists(player => player.m_name == "ada"))));
        AssertHealthy();
    }

    /// <summary>The master's window may have run the servers for all.</summary>
    [Fact]
    public async Task AMatchOutlivesItsServers()
    {
        Meet();
        // Ada holds fire: she won't come back, so nobody could repeat a kill of hers that has reached only one of the others.
        Ada.Do(Duellist.Aim, "");
        players.Until(Duellist.IsInRound);
        players.Until(() => Bo.Ask(_ => Score("bo") > 0));
        var service = Bo.Ask(Service);
        players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
        await players.ReplaceServers();
        Ada.Do(Duellist.GoToMenu);
        players.Until(() => Bo.Ask(Service) != service && Cy.Ask(Service) != service);
        players.Proxy.Delay = default;

        AssertOneRanking();
        Assert.Equal(End(Bo), End(Cy), 3);
        Assert.True(Cy.Ask(HasLostAda));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverReconnectsIsInTheSameRanking(bool anotherLeaves)
    {
        Meet();
        players.Until(Duellist.IsInRound);
        LoseBo();
        // The others have to learn of this kill when he reconnects.
        ScoreOffline();
        if (anotherLeaves)
        {
            players.Until(() => Cy.Ask(_ => Score("ada") > 0));
            Ada.Do(Duellist.GoToMenu);
            players.Until(() => Cy.Ask(HasLostAda));
        }
        players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
        players.Proxy.IsDead = false;
        players.Until(() => Bo.Ask(HasCompany));
        players.Proxy.Delay = default;
        AssertOneRanking();
        Assert.Equal(anotherLeaves, Cy.Ask(_ => Glory.m_players.Exists(player => player.m_isDisconnected)));
    }

    /// <summary>Nobody waits for ever, and the late player's match ends together with the others'.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverLoadsLateStillJoins(bool isMaster)
    {
        Meet();
        players.Until(() => Ada.Ask(_ => logicScript.instance.Alive() == null) && Cy.Ask(_ => logicScript.instance.Alive() == null));
        players.Frozen = isMaster ? Ada : Cy;
        players.Until(() => Bo.Ask(Duellist.IsInRound), 90);
        players.Frozen = null;
        players.Until(Duellist.IsInRound);
        AssertOneRanking();
        Assert.Equal(End(Bo), End(Ada), 3);
        Assert.Equal(End(Bo), End(Cy), 3);
    }

    [Fact]
    public void NoMasterEndsAMatchByStartingItInThePast()
    {
        Meet();
        players.Until(() => Bo.Ask(_ => logicScript.instance.Alive() == null));
        Ada.Do(_ => PhotonNetworkManager.instance!.SendMessage("""{"typeOfMessage":4,"data":"{\"TargetTime\":-1000}"}"""));
        players.Until(() => Bo.Ask(_ => Glory.gloryModePhotonHelper.HasEveryoneLoadedLevel));
        Assert.InRange(Bo.Ask(run => Glory.gloryModePhotonHelper.TimeToEndMatch - Glory.gloryModePhotonHelper.Clock), 50, 61);
    }

    [Fact]
    public void NoMasterTakesBackTheBotsThatAreOnTheirWay()
    {
        Meet();
        players.Until(_ => Glory.m_bots.Count == 1);
        Ada.Do(_ => PhotonNetworkManager.instance!.SendMessage(WebRecord.ToText(new COrvikGloryModeMessage
        {
            typeOfMessage = COrvikGloryModePhotonHelper.MSG_ROOM_CLOSE,
            data = WebRecord.ToText(new COrvikCloseRoomMessage { TimeToCloseRoom = Glory.gloryModePhotonHelper.timeToCloseRoom, LevelToLoad = Main.DESERT_LEVEL }),
        })));
        players.Until(() => Bo.Ask(_ => Glory.gloryModePhotonHelper.isMatchReady));
        Assert.Equal(Bots(Ada), Bots(Bo));
        AssertHealthy();
    }

    private static string? Service(GameRun run) => PhotonNetworkManager.instance!.Service;

    private static bool HasLostAda(GameRun run) => Glory.m_players.Exists(player => player.m_name == "ada" && player.m_isDisconnected);

    private static bool HasCompany(GameRun run) => PhotonNetworkManager.instance is { hasJoinedRoom: true, HasCompany: true };

    private void AssertOneRanking()
    {
        players.Until(() => Bo.Ask(ShowsEnd) && Cy.Ask(ShowsEnd), 200);
        Assert.Equal(Bo.Ask(Ranking), Cy.Ask(Ranking));
        Assert.True(Bo.Ask(_ => Score("cy") > 0));
        AssertHealthy();
    }

    /// <summary>Players can reconnect until the match ends. One who is then disconnected again earns no points.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverIsDisconnectedForLongMayReturnUntilTheEnd(bool stays)
    {
        Meet();
        players.Proxy.IsSilent = true;
        players.Until(() => Bo.Ask(_ => Glory.m_UIManager.findingMatchText.Value == "Connecting…"), 5);
        players.Proxy.IsSilent = false;
        players.Until(Duellist.IsInRound);
        var points = Bo.Ask(_ => COrvikPlayerProfile.instance.profileInfo.GloryCurrentPoints);
        LoseBo();
        players.Pass(30);
        Assert.True(Bo.Ask(_ => Glory.m_UIManager.Connecting.IsActive));
        players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
        players.Proxy.IsDead = false;
        players.Until(() => Bo.Ask(HasCompany));
        players.Proxy.Delay = default;
        players.Pass(0.1);
        Assert.False(Bo.Ask(_ => Glory.m_UIManager.Connecting.IsActive));

        if (stays)
            AssertOneRanking();
        else
            LoseBo();
        players.Until(() => Bo.Ask(ShowsEnd), 200);
        Assert.Equal((!stays, !stays), Bo.Ask(_ => (Glory.IsRankingPartial, Glory.m_UIManager.Partial.IsActive)));
        Assert.Equal(stays, Bo.Ask(_ => Glory.PointsEarned > 0));
        players.Until(() => Bo.Ask(run => run.Main.scoreSent));
        Assert.Equal(points + Bo.Ask(_ => Glory.PointsEarned), Bo.Ask(_ => COrvikPlayerProfile.instance.profileInfo.GloryCurrentPoints));
        AssertHealthy();

        // The next match counts again.
        players.GoToMenu();
        Assert.False(Bo.Ask(_ => Glory.gloryModePhotonHelper.IsRankingPartial));
    }

    [Fact]
    public void WhoeverReconnectsJustAfterTheEndEarnsPointsForEarlierKills()
    {
        Meet();
        players.Until(() => Bo.Ask(_ => Score("bo") > 0), 90);
        Bo.Do(Duellist.Aim, "");
        players.Until(() => Bo.Ask(_ => Glory.gloryModePhotonHelper.TimeToEndMatch - Glory.gloryModePhotonHelper.Clock < 4), 90);
        LoseBo();
        players.Until(() => Cy.Ask(ShowsEnd));
        players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
        players.Proxy.IsDead = false;
        AssertOneRanking();
        Assert.True(Bo.Ask(_ => Glory.PointsEarned > 0));
    }

    /// <summary>A kill made offline is only sent once the room has been rejoined, which a short return may not be enough for.</summary>
    [Fact]
    public void AKillThatNobodyHeardOfEarnsNoPoints()
    {
        Meet();
        players.Until(Duellist.IsInRound);
        LoseBo();
        ScoreOffline();
        Bo.Do(run => run.World.Live.Transport = new BriefReturn(run.World.Live.Transport!));
        players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
        players.Proxy.IsDead = false;
        players.Until(() => Bo.Ask(_ => PhotonNetworkManager.instance!.RoomClock >= 1));
        players.Pass(0.1);
        players.Proxy.IsDead = true;
        players.Proxy.Cut();
        players.Until(() => Bo.Ask(run => !run.World.Live.IsReady));
        Bo.Do(run => run.World.Live.Transport = ((BriefReturn)run.World.Live.Transport!).Present);
        players.Proxy.Delay = default;

        players.Until(() => Cy.Ask(ShowsEnd), 90);
        players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
        players.Proxy.IsDead = false;
        players.Until(() => Bo.Ask(ShowsEnd));
        Assert.NotEqual(Bo.Ask(Ranking), Cy.Ask(Ranking));
        Assert.Equal(0, Bo.Ask(_ => Glory.PointsEarned));
        AssertHealthy();

        // The next match counts again.
        Meet();
        Assert.False(Bo.Ask(_ => Glory.gloryModePhotonHelper.IsRankingPartial));
    }

    private void LoseBo()
    {
        players.Proxy.Delay = TimeSpan.FromMilliseconds(1);
        players.Proxy.IsDead = true;
        players.Proxy.Cut();
        players.Until(() => Bo.Ask(_ => !PhotonNetworkManager.instance!.hasJoinedRoom));
        players.Proxy.Delay = default;
    }

    /// <summary>Bo scores once more, and never again. Nobody hears of that kill, while an earlier one may still be on its way.</summary>
    private void ScoreOffline()
    {
        var known = Bo.Ask(_ => Score("bo"));
        players.Until(() => Bo.Ask(_ => Score("bo")) > known);
        Bo.Do(Duellist.Aim, "");
    }

    [Fact]
    public void AHostWhoGoesBackAndStartsAgainPlaysWithFriendsForNoPoints()
    {
        players.GoToMenu();
        players.Pass(6);
        OpenRoom();
        Bo.Do(Duellist.EnterRoom, Code);
        players.Until(() => Ada.Ask(CanStart));
        Ada.Do(_ => Glory.gloryModePhotonHelper.OnClickStartGloryMatchPVP());
        Ada.Do(_ => Glory.m_UIManager.HandleBackOnMeu());
        players.Until(() => Bo.Ask(Duellist.IsInRound));

        players.GoToMenu();
        OpenRoom();
        players.Pass(6);
        Assert.False(Ada.Ask(CanStart) || Ada.Ask(_ => Main.gamePlayOn));
        Cy.Do(Duellist.EnterRoom, Code);
        players.Until(() => Ada.Ask(CanStart));
        var points = Cy.Ask(_ => COrvikPlayerProfile.instance.profileInfo.GloryCurrentPoints);
        Ada.Do(_ => Glory.gloryModePhotonHelper.OnClickStartGloryMatchPVP());
        players.Until(() => Ada.Ask(ShowsEnd) && Cy.Ask(ShowsEnd), 200);
        Assert.Equal((2, Main.SNOW_LEVEL), Cy.Ask(run => (Glory.m_players.Count, run.Main.GetLevelEnvironmentId())));
        Assert.False(Cy.Ask(_ => Glory.m_UIManager.GameOverMedalPoints.Object.IsActive));
        Assert.Equal(points, Cy.Ask(_ => COrvikPlayerProfile.instance.profileInfo.GloryCurrentPoints));
        AssertHealthy();
    }

    [Fact]
    public void TheNextHostInvitesWithTheSameCode()
    {
        players.GoToMenu();
        players.Pass(6);
        OpenRoom();
        var code = Code;
        Bo.Do(Duellist.EnterRoom, code);
        players.Until(() => Ada.Ask(CanStart));
        Ada.Do(Duellist.GoToMenu);
        players.Until(() => Bo.Ask(_ => PhotonNetworkManager.instance!.isRoomCodeReady));
        Bo.Do(_ => PhotonNetworkManager.instance!.shareRoomCode());
        Assert.EndsWith(code, Bo.Ask(run => run.World.Clipboard.Text));
        Cy.Do(Duellist.EnterRoom, code);
        players.Until(() => Bo.Ask(CanStart));
        AssertHealthy();
    }

    private string Code => Ada.Ask(_ => PhotonNetworkManager.instance!.ToDisplayGeneratedRoomID);

    private static bool CanStart(GameRun run) => Glory.m_UIManager.PlayWithFriendsBattlebutton.IsActive;

    private void OpenRoom()
    {
        Ada.Do(run =>
        {
            run.Main.gloryDuration = 30;
            NewUI_MainMenu.instance!.CLick_PLAY_WITH_FRIENDS();
            var page = (Play_With_Friends)UIManager.S_UIManager!.GetPageByEnum(UIPage.EUIPageId.PLAY_WITH_FRIENDS)!;
            page.Click_On_Glory();
            page.SelectMap(1);
            page.OnCreateRoomClick();
        });
        Cy.Do(run => run.Main.gloryDuration = 30);
        players.Until(() => Ada.Ask(_ => PhotonNetworkManager.instance!.isRoomCodeReady));
    }

    private static string Ranking(GameRun run) => string.Join(' ', Glory.m_players.Select(player => $"{player.m_rank} {player.m_name} {player.m_score} {player.m_score_p2}"));

    private static int Score(string name) => Glory.m_players.Find(player => player.m_name == name)!.m_score;

    private static bool ShowsEnd(GameRun run) => Glory.m_UIManager.gameOverObj.IsActive;

    private static string Bots(SeparateGame game) => game.Ask(_ => string.Join(' ', Glory.m_bots.Select(bot => bot.m_name)));

    private static double End(SeparateGame game) => game.Ask(_ => Glory.gloryModePhotonHelper.TimeToEndMatch);

    private static void LookForRoom(GameRun run)
    {
        Main.playerStats.Glory_totalGamesPlayed = 5;
        run.Main.gloryDuration = 60;
        foreach (var bot in COrvikCollectionOfBots.botPlayers)
            (bot.minBotTime, bot.maxBotTime) = (20, 40);
        NewUI_MainMenu.instance!.CLick_GLORY();
        ((Glory_script)UIManager.S_UIManager!.GetPageByEnum(UIPage.EUIPageId.GLORY_PAGE)!).OnBattleClick();
    }

    private void Meet()
    {
        players.GoToMenu();
        // Going to the menu has moved the service's clock, which the games only ask for now and then.
        players.Pass(6);
        Ada.Do(LookForRoom);
        players.Until(() => Ada.Ask(_ => PhotonNetworkManager.instance!.IsMasterClient()));
        Bo.Do(LookForRoom);
        Bo.Do(Duellist.Aim, "Head");
        Cy.Do(LookForRoom);
        players.Until(_ => Glory.m_players.Count == 3);
    }

    /// <summary>A connection that breaks again before the room has let the player in.</summary>
    private sealed class BriefReturn(ILiveTransport present) : ILiveTransport
    {
        public ILiveTransport Present => present;

        public Task<ILiveConnection> Connect(IReadOnlyCollection<Type> types, Action<object> receive, Action ended) =>
            present.Connect(types, message => { if (message is ClockTold) receive(message); }, ended);
    }

    private void AssertHealthy() =>
        Assert.Equal((0, 0, 0), (Ada.Ask(run => run.World.ErrorCount), Bo.Ask(run => run.World.ErrorCount), Cy.Ask(run => run.World.ErrorCount)));
}

/// <summary>Ada and Bo with a third player, Cy.</summary>
public sealed class ThreePlayers : TwoPlayers
{
    public SeparateGame Cy { get; private set; } = null!;

    protected override SeparateGame[] Games => [Ada, Bo, Cy];

    public override async Task InitializeAsync()
    {
        await base.InitializeAsync();
        Cy = Launch("cy");
    }
}
