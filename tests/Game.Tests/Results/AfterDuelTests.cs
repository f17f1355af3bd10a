using System.Net;
using Vostrel.Engine;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game.Tests;

/// <summary>From the last kill of a duel to the leaderboards, with the real servers.</summary>
public sealed class AfterDuelTests : OnlineTest
{
    private static MultiplayerScript Match => MultiplayerScript.instance;
    private static bool ShowsResult => Match.Alive() is { } match && match.resultPanelCanvas.Object.IsActive;

    [Theory]
    [InlineData(true, 500, 30)]
    [InlineData(false, 200, 0)]
    public void ADuelPaysByTheLeagueAndCountsThere(bool isWon, int coins, int points)
    {
        using var run = LaunchToMenu();
        Play(run, isWon);
        var before = Main.GetTotalCoins();
        Until(run, () => ShowsResult);
        Assert.Equal((before + coins, coins), (Main.GetTotalCoins(), Main.playerStats.GetTotalEarningsSoft()));
        Assert.Equal(Match.finalScore, Main.playerStats.bestScore);
        Assert.Equal(points, COrvikPlayerProfile.instance.profileInfo.CurrentPoints);

        var board = OpenBoard(run);

        Assert.Equal(points, run.Settings.GetInt("CurrentLeagueScore"));
        var paths = Servers.Paths.Count;
        board.SetActive(false);
        board.SetActive(true);
        Assert.Equal(paths, Servers.Paths.Count);

        // The next day has another board.
        Network.SetNextFetchedTime(DuelBoard, 1_000_000);
        run.Wait(GameClock.Now.Date.AddDays(1) - GameClock.Now + TimeSpan.FromSeconds(1));
        Until(run, () => Servers.Paths.Count > paths);
        Assert.Equal(0, run.World.ErrorCount);
    }

    [Fact]
    public void TheEndMusicIsDuckedOnlyWhileTheNarratorSpeaks()
    {
        using var run = LaunchToMenu();
        Play(run, isWon: true);
        Until(run, () => Match.narrator.IsPlaying && Match.sound_gamewin.Volume < 0.7f);
        Until(run, () => !Match.narrator.IsPlaying && Match.sound_gamewin.Volume == 1);
    }

    [Fact]
    public void TheLeagueFollowsAPlayerWhoOpensNoBoard()
    {
        using (var run = LaunchToMenu())
        {
            Play(run, isWon: true);
            Until(run, () => ShowsResult);
        }
        using var next = LaunchToMenu();
        Assert.Equal(30, COrvikPlayerProfile.instance.profileInfo.CurrentPoints);
        GameProgram.Start(next.World, MenuScene.Name);
        Until(next, () => next.Settings.GetInt("CurrentLeagueScore") == 30);
    }

    [Fact]
    public void PointsThatTheServerDoesNotHaveCountForNothing()
    {
        using var run = LaunchToMenu();
        AddLeaguePoints(400);
        Network.FollowLeague();
        Until(run, () => COrvikPlayerProfile.instance.profileInfo.CurrentPoints == 0);
    }

    [Theory]
    [InlineData(false, HttpResponse.NoConnection)]
    [InlineData(true, HttpResponse.NoConnection)]
    [InlineData(true, "HTTP/1.1 500 Internal Server Error")]
    public void AResultThatDoesNotArriveIsRepeatedOrSentLater(bool goesOn, string error)
    {
        using var run = LaunchToMenu();
        Servers.Fault = request => request.Address == Routes.DuelScore ? Task.FromResult(HttpResponse.Failed(error)) : null;
        Play(run, isWon: true);
        Until(run, () => IsDialogUp);
        Assert.False(Match.doonceresultsscreen);

        // Another failure takes over the dialog; once that is answered, the dialog asks about the result again.
        Dialog.EnableNoInternetObj(NETWORK_CALLID.PURCHASE_PRODUCT);
        Dialog.OnGoOnClick();
        Assert.Equal((true, NETWORK_CALLID.POSTSCORE_PVP), (IsDialogUp, currentCallId));

        if (goesOn)
        {
            Dialog.OnGoOnClick();
            Until(run, () => ShowsResult);
            Servers.Fault = _ => null;
        }
        else
        {
            Servers.Fault = _ => null;
            Dialog.OnRetryClick();
            Until(run, () => ShowsResult);
            Assert.False(IsDialogUp);
        }
        OpenBoard(run);
        Assert.Equal(30, run.Settings.GetInt("CurrentLeagueScore"));
    }

    /// <summary>The server's rate limit refuses the result, and the game reports it again later.</summary>
    [Fact]
    public void AnEarlyResultWaitsWithoutAWord()
    {
        using var run = LaunchToMenu();
        Servers.Fault = request => request.Address == Routes.DuelScore
            ? Task.FromResult(HttpResponse.Failed("Too early") with { Status = HttpStatusCode.TooManyRequests })
            : null;
        Play(run, isWon: true);
        Until(run, () => ShowsResult);
        Assert.False(IsDialogUp);
        Servers.Fault = _ => null;
        OpenBoard(run);
        Assert.Equal(30, run.Settings.GetInt("CurrentLeagueScore"));
    }

    /// <summary>The server has lost its data since the match began.</summary>
    [Fact]
    public void AResultCountsThoughTheServerHasForgottenItsSession()
    {
        using var run = LaunchToMenu();
        Servers.Fault = request => request.Address == Routes.DuelScore ? Refuse() : null;
        Play(run, isWon: true);
        Until(run, () => ShowsResult || IsDialogUp);
        Assert.False(IsDialogUp);
        OpenBoard(run);
        Assert.Equal(30, run.Settings.GetInt("CurrentLeagueScore"));

        Task<HttpResponse> Refuse()
        {
            Servers.Fault = _ => null;
            return Task.FromResult(HttpResponse.Failed("No such match session.") with { Status = HttpStatusCode.Forbidden });
        }
    }

    [Fact]
    public void ARefusedResultIsNotSentForEver()
    {
        using var run = LaunchToMenu();
        Servers.Fault = request => request is { Address: Routes.DuelScore, Form.Count: > 0 } ? Servers.Send(request with { Form = [] }, default) : null;
        Play(run, isWon: true);
        Until(run, () => IsDialogUp);
        Dialog.OnGoOnClick();
        Servers.Fault = _ => null;
        OpenBoard(run);
        Assert.Equal(0, run.Settings.GetInt("CurrentLeagueScore"));
    }

    [Fact]
    public void AResultThatTheServerMissedOutlastsTheGame()
    {
        using (var run = LaunchToMenu())
        {
            Servers.Fault = request => request.Address == Routes.DuelScore ? Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection)) : null;
            Play(run, isWon: true);
            Until(run, () => IsDialogUp);
        }
        using var next = LaunchToMenu();
        // In the menu, no dialog asks about the result any more.
        Dialog.EnableNoInternetObj(NETWORK_CALLID.UPDATE_PROFILE);
        Dialog.OnRetryClick();
        Assert.False(IsDialogUp);
        Servers.Fault = _ => null;
        OpenBoard(next);
        Assert.Equal(30, next.Settings.GetInt("CurrentLeagueScore"));
    }

    /// <summary>Until it has seen the day's board, each of the player's computers goes on from a total of its own.</summary>
    [Fact]
    public void AGloryMatchCountsWhateverTotalItsComputerKnows()
    {
        using var run = LaunchToMenu();
        run.Main.isGloryModeOn = true;
        var profile = COrvikPlayerProfile.instance.profileInfo;
        foreach (var known in new[] { 0, 0, 900 })
        {
            profile.GloryCurrentPoints = known;
            Network.PostScore(known + 20);
            Until(run, () => run.Main.scoreSent);
        }
        OpenBoard(run, isGlory: true);
        Assert.Equal(60, profile.GloryCurrentPoints);
    }

    [Fact]
    public void AResultWhoseAnswerWasLostCountsOnce()
    {
        using (var run = LaunchToMenu())
        {
            Servers.Fault = request => request.Address == Routes.DuelScore ? LoseResponse(request) : null;
            Play(run, isWon: true);
            Until(run, () => IsDialogUp);
        }
        using var next = LaunchToMenu();
        Network.SendOldScores();
        OpenBoard(next);
        Assert.Equal(30, next.Settings.GetInt("CurrentLeagueScore"));

        async Task<HttpResponse> LoseResponse(HttpRequest request)
        {
            Servers.Fault = _ => null;
            await Servers.Send(request, default);
            return HttpResponse.Failed(HttpResponse.NoConnection);
        }
    }

    [Fact]
    public void ANewRankIsCelebratedWithItsRifleAndPaid()
    {
        using var run = LaunchToMenu();
        Main.RestoreRank(3, Main.xpRequired[3] - Main.xpRequired[2] - 1);
        Play(run, isWon: true);
        Until(run, () => ShowsResult);
        var (coins, cash) = (Main.GetTotalCoins(), Main.GetTotalCash());
        // The result doesn't give the new rank away.
        Until(run, () => Match.resultHandler.ExperienceBar.FillAmount == 1);
        Assert.Equal(Main.achievements.LevelNames[3], Match.resultHandler.Rank.Value);
        var next = Match.resultHandler.Next.Object.Rect!.WorldBounds;

        PressEscape(run);
        Until(run, () => Match.rankUpCanvas.Object.IsActive);
        Assert.Equal((true, false), (Match.rankUpCanvas.rankUpSound.IsPlaying, Match.sound_gamewin.IsPlaying));
        // The second half of a double click skips nothing.
        Click();
        Assert.False(Match.rankUpCanvas.Rewards.IsActive);
        PressEscape(run);
        Assert.True(Match.rankUpCanvas.Rewards.IsActive);

        Assert.Equal((coins + 2000, cash + 25), (Main.GetTotalCoins(), Main.GetTotalCash()));
        Assert.Equal(("+2,000", "+25"), (Match.rankUpCanvas.rankupPanelCoinValueText.Value, Match.rankUpCanvas.rankupPanelCashValueText.Value));
        Assert.Equal((25, 1, 1), (Main.fuelCount, run.Settings.GetInt("GunUnlockedThisGame"), run.Settings.GetInt("Gun1UnlockShown")));
        // Whoever goes on clicking where Next was sees his rewards, and then gets on.
        run.World.Input.MovePointer(new((next.X + next.Z) / 2, (next.Y + next.W) / 2), default);
        Click();
        Assert.False(Main.exitToMenu);
        run.Step(30);
        Click();
        Assert.True(Main.exitToMenu);
        Until(run, () => !Match.IsAlive);
        Assert.Equal(0, run.World.ErrorCount);

        void Click()
        {
            run.World.Input.SetButton(0, true);
            run.Step(2);
            run.World.Input.SetButton(0, false);
            run.Step(2);
        }
    }

    [Theory]
    [InlineData(true, 2100)]
    [InlineData(false, 2600)]
    public void ADuelAndItsRankArePaidOnceAlsoWhenTheWindowClosesBefore(bool hasServer, int coins)
    {
        Servers.Fault = request => !hasServer && request.Address == Routes.DuelScore ? Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection)) : null;
        using (var run = LaunchToMenu())
        {
            Main.SkipLessons();
            Main.RestoreRank(3, Main.xpRequired[3] - Main.xpRequired[2] - 1);
            Play(run, isWon: true);
            Until(run, () => hasServer ? ShowsResult : IsDialogUp);
            Main.SetTotalCoins(100);
            Main.SetTotalCash(10);
        }
        for (var start = 0; start < 2; start++)
        {
            using var later = LaunchToMenu();
            GameRun.GreetPlayer();
            Main.firstTimeForMenu = false;
            GameProgram.Start(later.World, MenuScene.Name);
            Until(later, () => logicScript.instance.Alive() is { mainPageOn: true });
            Assert.Equal((coins, 35), (Main.GetTotalCoins(), Main.GetTotalCash()));
            // The rank has unlocked a rifle.
            Assert.True(logicScript.instance!.mainPageArmoryNotification.IsActive);
        }
    }

    /// <summary>As in a mission. Whoever closes the window on a defeat has left the match.</summary>
    [Theory]
    [InlineData(true, true)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void AWinCountsAlsoWhenTheWindowClosesDuringItsLastKill(bool isWon, bool isTold)
    {
        using (var run = LaunchToMenu())
            Play(run, isWon, () => Match.displayWinMessage || !isTold);
        using var next = LaunchToMenu();
        Assert.Equal((isWon ? 1 : 0, isWon ? 500 : 0), (Main.playerStats.totalGamesPlayed, next.Settings.GetInt(MultiplayerScript.CoinsDueKey)));
        OpenBoard(next);
        Assert.Equal(isWon ? 30 : 0, next.Settings.GetInt("CurrentLeagueScore"));
    }

    [Fact]
    public void SharingTheResultSavesAScreenshotAndFulfilsTheMissionOfTheDay()
    {
        const int sharingDay = 10;
        using var run = LaunchToMenu();
        var album = new FakeAlbum();
        run.World.Album = album;
        Main.playerStats.SetTotalGamesPlayed(20);
        Play(run, isWon: true);
        Until(run, () => ShowsResult);
        Main.menuAchievements.ResetAchievementsData();
        Main.menuAchievements.SetCurrentSetId(sharingDay);
        var cash = Main.GetTotalCash();
        var screenshot = Match.inGameMenuRefScript.ssObj;

        screenshot.shareScreenShot();
        Assert.Empty(album.Names);
        for (var share = 1; share <= 2; share++)
        {
            Match.handleRankUpPanelFBShare();
            run.Step(2);
            Assert.True(screenshot.Notice.IsActive);
            Assert.Matches(@"^QUORIN_PL_\d{4}-\d\d-\d\d-\d{6}\.png$", album.Names[^1]);

            PressEscape(run);
            Assert.False(screenshot.Notice.IsActive);
            Assert.True(ShowsResult);
            Assert.Equal(cash + share - 1, Main.GetTotalCash());
        }
        Assert.Equal((false, true), (album.SawButtons, Match.resultHandler.Next.Object.IsActive));
        album.IsFull = true;
        screenshot.Capture(Match.resultHandler.Signature);
        Assert.Equal((false, true), (screenshot.Notice.IsActive, screenshot.Failure.IsActive));
        Assert.Equal(0, run.World.ErrorCount);
    }

    [Fact]
    public void EachChangeOfTheLeagueIsAnnouncedOnce()
    {
        using var run = Launch(Main.SkipLessons);
        Until(run, () => Main.calledStartMain);
        GameRun.GreetPlayer();
        GameProgram.Start(run.World, MenuScene.Name);
        Until(run, () => logicScript.instance.Alive() is { menuState: logicScript.MENU_STATE_UPGRADES });
        var menu = logicScript.instance!;

        Assert.Equal("Bronze 1+", Look("Bronze 1", 1));
        Assert.Equal("", Look("Bronze 1", 1));
        Assert.Equal("Silver 1+", Look("Silver 1", 4));
        Assert.Equal("Bronze 3-", Look("Bronze 3", 3));
        Assert.Equal("Silver 1+", Look("Silver 1", 4));

        // It waits for a player who has left the page before the answer.
        Assert.Equal("", Look("Bronze 3", 3, leaves: true));
        Assert.Equal("Bronze 3-", Look("Bronze 3", 3));
        Assert.Equal("Silver 1+", Look("Silver 1", 4));

        // Over the matchmaking page, the announcement would keep the player there.
        menu.menuState = logicScript.MENU_STATE_VS;
        Assert.Equal("", Look("Bronze 3", 3));
        menu.menuState = logicScript.MENU_STATE_UPGRADES;
        Assert.Equal("Bronze 3-", Look("Bronze 3", 3));
        Assert.Equal("Silver 1+", Look("Silver 1", 4));

        // A new season takes the player back to the bottom of the league, which is no demotion.
        Assert.Equal("Silver 3+", Look("Silver 3", 6));
        Assert.Equal("", Look("Silver 1", 4, season: "01/14/2031 00:00:00"));
        Assert.Equal("Bronze 3-", Look("Bronze 3", 3, season: "01/28/2031 00:00:00"));

        string Look(string league, int number, string season = "12/31/2030 00:00:00", bool leaves = false)
        {
            Servers.Fault = request => request.Address.StartsWith(Routes.DuelScore)
                ? Answer(WebRecord.ToText(new PVPLeaderboardData(season, "", number, league, [])))
                : null;
            DeleteTimeKey(DuelBoard);
            OpenBoard(run, leaves).SetActive(false);
            var (up, down) = (menu.PromotionPagePreAnim.IsActive, menu.DemotionPagePreAnim.IsActive);
            if (!up && !down)
                return "";

            Until(run, () => menu.promotionCanvas.IsActive);
            run.Step(20);
            // Nothing lies across the page any more.
            Assert.False(menu.PromotionPagePreAnim.IsActive || menu.DemotionPagePreAnim.IsActive);
            var text = menu.promotionLeagueName.Value + (up ? "+" : "-");
            menu.handleOkForPromotion();
            return text;
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("{}")]
    [InlineData("<html>")]
    [InlineData("{\"m_leaderboard\":[null,{\"userID\":null}],\"tierDescription\":null}")]
    public void ABrokenBoardIsNeitherKeptNorFatal(string answer)
    {
        using var run = LaunchToMenu();
        Servers.Fault = request => request.Address.StartsWith(Routes.DuelScore) ? Answer(answer) : null;
        var page = new SceneObject("Page");
        DailyLeaderboard.Add(page);
        Until(run, () => !page.FindBelow("DailyBoard")!.GetAllBelow<Spinner>()[0].Object.IsActive);

        Servers.Fault = _ => null;
        DeleteTimeKey(DuelBoard);
        OpenBoard(run);
        Assert.Equal(0, run.World.ErrorCount);
    }

    /// <param name="until">By default, when the match is over.</param>
    private static void Play(GameRun run, bool isWon, Func<bool>? until = null)
    {
        run.World.UsesBackgroundWork = false;
        GameProgram.Start(run.World, "Duel");
        var player = new ScriptedPlayer(run.World) { Target = null };
        Assert.True(player.Until(() => Match.Alive() is { Phase: MatchPhase.Play }, 30));
        // The second round decides the duel.
        if (isWon)
            (Match.winRoundCount, Main.youKilledOpponent, Main.playerShotTime) = (1, true, 3);
        else
            (Match.roundCount, Main.opponentKilledYou, Main.opponentKillTime) = (2, true, 3);
        Assert.True(player.Until(until ?? Main.GetIsResultScreenOn, 20));
    }

    private static void PressEscape(GameRun run)
    {
        run.World.Input.SetKey(Key.Escape, true);
        run.Step(2);
        run.World.Input.SetKey(Key.Escape, false);
        run.Step();
    }

    private static SceneObject OpenBoard(GameRun run, bool leaves = false, bool isGlory = false)
    {
        var page = new SceneObject("Page", active: false);
        var isFilled = false;
        DailyLeaderboard.Add(page, isGlory).Filled += () => isFilled = true;
        page.SetActive(true);
        page.SetActive(!leaves);
        Until(run, () => isFilled);
        return page;
    }

    private sealed class FakeAlbum : IScreenshotAlbum
    {
        public List<string> Names { get; } = [];

        public bool SawButtons { get; private set; }

        public void Capture(Action<Texture> taken)
        {
            SawButtons |= Match.resultHandler.Next.Object.IsActive;
            taken(new Texture("Screenshot", 1, 1, () => new byte[4]));
        }

        public bool IsFull { get; set; }

        public void Keep(Texture picture, string name, Action<string?, bool> kept)
        {
            Names.Add(name);
            kept(IsFull ? null : name, false);
        }

        public void ShowFolder(string file) { }
    }
}
