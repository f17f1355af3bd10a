using System.Numerics;
using System.Text;
using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game.Tests;

/// <summary>Walks through the real scenes by the buttons and keys that a player has.</summary>
public sealed class MenuTests : OnlineTest
{
    private static UIManager Pages => UIManager.S_UIManager!;
    private static logicScript Menu => logicScript.instance!;

    [Fact]
    public void FromTheStartToADuelAndBack()
    {
        using var run = Enter();
        Assert.True(run.World.Screen.HasPostProcessing);
        Assert.Equal("[1] TRN", Menu.topBarRankNameText.Value);
        run.Main.ChangeGFXLevel(Main.LOW_END);
        Press("Duel");
        var battle = ((PVP_Script)Pages.GetPageByEnum(EUIPageId.PVP_PAGE)!).battleBtn;
        Assert.False(battle.IsInteractable);
        Until(run, () => battle.IsInteractable);
        battle.Press();
        Until(run, () => Menu.menuState == logicScript.MENU_STATE_VS);
        Assert.False(Pages.isShowingPage(EUIPageId.MAIN_MENU_PAGE));

        var player = new ScriptedPlayer(run.World);
        Assert.True(player.Until(Main.GetIsResultScreenOn));
        Until(run, () => MultiplayerScript.instance.doonceresultsscreen);
        Assert.True(MultiplayerScript.instance.playerWonTheMatch);
        Until(run, () => MultiplayerScript.instance.resultHandler.Next.IsRunning);
        MultiplayerScript.instance.resultHandler.Next.Press();
        Assert.True(player.Until(() => logicScript.instance.Alive() is { upgradesPageOn: true }, 30));
        Assert.Equal("12,000", Menu.topBarCoinsText.Value);
        run.Step(200);

        Assert.Equal("12,500", Menu.topBarCoinsText.Value);
        Assert.False(run.World.Screen.HasPostProcessing || run.Main.inGameSceneLoaded || run.Main.waitingForOpponentForSync);
        (Main.playerStats.totalWins, Main.playerStats.totalGamesPlayed) = (2, 3);
        Pages.ShowPage(EUIPageId.ProfilePage);
        Assert.Equal("66%", ((NewProfilePage)Pages.GetPageByEnum(EUIPageId.ProfilePage)!).profilePanelWinPercentageText.Value);
        Pages.HidePage(EUIPageId.ProfilePage);
        Assert.Equal(0, run.World.ErrorCount);
        Menu.FightFromPage();
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() != null, 30));
    }

    [Fact]
    public void ABarrelThatGotReadyDuringTheMatchIsNamedWhereItIsTaken()
    {
        using var run = Enter();
        UpgradeTimers.ActivateUpgrade((int)UpgradeTimers.UpgradeTimerEnums.GUN1_BARREL1);
        run.Wait(TimeSpan.FromMinutes(1));
        Main.fromInGameToMenu = true;
        Main.bonusClaimed = 0;
        run.World.Scenes.Load(MenuScene.Name);
        run.Step();
        Until(run, () => Menu is { upgradesPageOn: true, IsPageButtonBusy: false, IsCurtainDown: false });
        run.Step(2);
        Assert.Equal((true, false), (Menu.showDailyBonus.IsActive, Menu.topBarCanvas.Object.IsActive));
        Assert.False(Menu.tip_sfx.IsPlaying || Menu.checkingUpdateMisc || Main.GunsOwnedData[Main.GUN_AP, Main.BARREL, 0] == 1, "The calendar hides what this is about.");
        Menu.handleDailyBonus();
        Until(run, () => Menu.tip_sfx.IsPlaying);
        Until(run, () => Main.GunsOwnedData[Main.GUN_AP, Main.BARREL, 0] == 1);

        Assert.Equal("Barrel", Menu.LockHeading1.Value);
        run.Step(2);
        Assert.True(Menu.rightPanelItemUpgradedObj.IsActive);
    }

    [Fact]
    public void AfterStartingOverTheMenuKnowsNothingOfTheLastPlayersCoins()
    {
        using var run = Enter();
        Main.SetTotalCoins(41750);
        Main.SetTotalCash(90);
        Until(run, () => (Menu.topBarCoinsText.Value, Menu.topBarCurrencyText.Value) == ("41,750", "90"));
        Press("Settings");
        Answer("Delete profile", "No");
        Answer("Reset profile", "No");
        Assert.Equal(41750, Main.GetTotalCoins());
        Assert.DoesNotContain(Servers.Paths, path => path.Contains("delete"));
        Answer("Reset profile", "Yes");
        Until(run, () => MultiplayerScript.instance.Alive() != null);

        run.World.Scenes.Load(MenuScene.Name);
        Until(run, () => logicScript.instance.Alive() is { topBarCoinsText.Value: not "" });
        Assert.Equal("12,000", Menu.topBarCoinsText.Value);

        void Answer(string question, string answer)
        {
            Menu.settingsCanvas.Object.FindBelow(question)!.Get<Button>()!.Press();
            run.Step();
            ShownButton(answer).Press();
            run.Step();
        }
    }

    [Fact]
    public void WhatAMissionPaidFliesPastTheTextsOfTheNextAndAfterTheServersMessages()
    {
        using var run = Enter();
        Press("Campaign");
        Until(run, () => Pages.isShowingPage(EUIPageId.CAMPAIGN));
        run.Step(60);
        var briefing = Pages.GetPageByEnum(EUIPageId.CAMPAIGN)!.Object.Find("Sheet/Middle/Right")!.Rect!;
        Main.SetTotalCoins(Main.GetTotalCoins() + 1000);
        Until(run, () => Menu.textPops.coinsPanel.IsActive);
        for (; Menu.textPops.coinsPanel.IsActive; run.Step())
            Assert.False(briefing.Contains(Menu.textPops.coinsPanelText.Object.Position.AsVector2()));

        Pages.ShowPage(EUIPageId.NOTIFICATION_PAGE);
        Main.SetTotalCoins(Main.GetTotalCoins() + 1000);
        run.Step(10);
        Assert.False(Menu.textPops.coinsPanel.IsActive);
        Pages.HidePage(EUIPageId.NOTIFICATION_PAGE);
        Until(run, () => Menu.textPops.coinsPanel.IsActive);
    }

    [Fact]
    public void TheIntroEndsByItselfOrByAKey()
    {
        using var run = Start();
        var seconds = SecondsTo(run, () => StartScript.instance.allLoadingDone);
        Assert.InRange(seconds, 4, 8);

        run.World.Scenes.Load(StartScene.Name);
        run.Step(3);
        run.World.Input.SetKey(Key.Escape, true);
        Assert.InRange(SecondsTo(run, () => StartScript.instance.allLoadingDone), 0.1f, 1);
    }

    [Theory]
    [InlineData("fr", "French", 0)]
    [InlineData("pt", "English", 1)]
    public void TheFirstLanguageIsTheSystemsWhereThereIsOne(string system, string language, int isChosen)
    {
        using var run = Start(system);
        run.Step(3);

        Assert.Equal((language, isChosen), (Localization.CurrentLanguage, run.Settings.GetInt("langSelected")));
    }

    [Fact]
    public void ChosenLanguageChangesWhatIsInViewAndStays()
    {
        using (Enter())
        {
            Press("Language");
            Menu.languageButtons[7].Object.Get<Button>()!.Press();
            Assert.Equal("Дуэль", ButtonOf("Duel").Label!.Value);
            Assert.True(Menu.languageButtons[7].checkMark.Object.IsActive);
            Assert.False(Menu.languageButtons[0].checkMark.Object.IsActive);
            Assert.Equal("日本語", Menu.languageButtons[4].Object.Get<Button>()!.Label!.Value);
        }

        using var later = Enter();
        Assert.Equal("Дуэль", ButtonOf("Duel").Label!.Value);
    }

    [Fact]
    public void EscapeClosesOnlyWhatLiesOnTop()
    {
        using var run = Enter();
        Until(run, () => !Menu.loadingCanvas.Object.IsActive);
        Assert.True(HitEscape(EUIPageId.QUIT_PAGE));
        // Escape takes back a yes, also for the next time that the question is asked.
        ShownButton("Yes").Press();
        Assert.False(HitEscape(EUIPageId.QUIT_PAGE));
        Assert.True(HitEscape(EUIPageId.QUIT_PAGE));
        run.Step(100);
        Assert.False(run.World.IsQuitting);
        Assert.False(HitEscape(EUIPageId.QUIT_PAGE));

        Press("Settings");
        Menu.setLangCanvas();
        HitEscape(EUIPageId.QUIT_PAGE);
        Assert.Equal((false, true), (Menu.langCanvas.IsActive, Menu.settingsCanvas.Object.IsActive));
        Assert.False(ButtonOf("Duel").Object.IsActive);
        Assert.False(HitEscape(EUIPageId.QUIT_PAGE));
        Assert.True(ButtonOf("Duel").Object.IsActive);
        run.Step(30);
        Assert.False(Menu.settingsCanvas.Object.IsActive);
        Assert.True(HitEscape(EUIPageId.QUIT_PAGE));

        bool HitEscape(EUIPageId page)
        {
            run.World.Input.SetKey(Key.Escape, true);
            run.Step();
            run.World.Input.SetKey(Key.Escape, false);
            run.Step();
            return Pages.isShowingPage(page);
        }
    }

    [Fact]
    public void SettingsTakeEffectAndSurvive()
    {
        using (var run = Enter())
        {
            var settings = Open();
            Assert.Equal((1, 0), (settings.Music_Silder.Value, settings.HINDI_VOS.Value));
            settings.OnMusicSliderClick();
            settings.OnVOS_SliderClick();
            settings.OnHindiVOSSliderClick();
            settings.OnFullScreenClick();
            settings.OnDecreaseGFXClick();
            settings.AimSlider.Value = 9;
            Assert.True(Menu.menuMusic.Mute);
            Assert.Equal((true, true, 0.8f), (Main.useHindiAudios, run.World.Screen.WantsFullscreen, run.World.Screen.RenderScale));
        }

        using var later = Enter();
        var shown = Open();
        Assert.Equal((0, 1, 0, 1), (shown.Music_Silder.Value, shown.SFX_Slider.Value, shown.VOS_Slider.Value, shown.HINDI_VOS.Value));
        Assert.Equal((true, true, 0.8f), (Menu.menuMusic.Mute, later.World.Screen.WantsFullscreen, later.World.Screen.RenderScale));
        Assert.Equal((3, "High"), (later.Settings.GetFloat(MultiPlayerCamera.SensitivityKey), shown.GFXText.Value));
        later.Main.ChangeGFXLevel(Main.LOW_END);
        later.Step();
        Assert.Equal(("Low", false), (shown.GFXText.Value, shown.GFXDecButton.IsActive));

        static Settings_Canvas Open()
        {
            Press("Settings");
            return Menu.settingsCanvas.Object.Get<Settings_Canvas>()!;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheIntroIsHeardUnlessItIsSkipped(bool isSkipped)
    {
        using var run = Start();
        if (isSkipped)
            StartScript.instance.SkipIntro();

        var isHeard = false;
        for (var frame = 0; frame < 180; frame++)
        {
            run.Step();
            isHeard |= run.World.Sound.Voices.Any(voice => voice.Clip == Sounds.BoltHome);
        }

        Assert.Equal(!isSkipped, isHeard);
    }

    [Fact]
    public void WithoutServersTheStartWaitsForAnotherTry()
    {
        Servers.Fault = _ => Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection));
        using var run = Start();
        StartScript.instance.SkipIntro();
        Until(run, () => IsDialogUp);
        Servers.Fault = _ => null;

        Dialog.OnRetryClick();

        Until(run, IsInMenu);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASaveThatFailsCoversNoSearchAndTakesTheDialogFromNoDeletion(bool isDeletion)
    {
        using var run = Enter();
        var page = (DeleteProfilePage)Pages.GetPageByEnum(EUIPageId.DELETE_PROFILE)!;
        FailSave(run, () =>
        {
            if (isDeletion)
            {
                Servers.Fault = _ => Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection));
                Pages.ShowPage(EUIPageId.DELETE_PROFILE);
                page.onYesClick();
                Until(run, () => IsDialogUp);
            }
            else
            {
                Menu.FightFromPage();
                Until(run, () => Menu.menuState == logicScript.MENU_STATE_VS);
            }
        });

        Assert.Equal(isDeletion, IsDialogUp);
        Dialog.OnGoOnClick();
        Assert.Equal(isDeletion, page.profileNotDeletedObj.IsActive);
        // Escape presses its OK.
        Assert.Equal((isDeletion, false), (page.GoBack(), page.profileNotDeletedObj.IsActive));
    }

    [Fact]
    public void ASaveThatFailsOnTheLoadingScreenIsToldOnTheWayBackOnly()
    {
        using var run = Enter();
        run.Main.SetupMission(1);
        FailSave(run, () => Go(Menu.HandleMissionClick));
        Assert.False(IsDialogUp);
        Until(run, () => MultiplayerScript.instance.Alive() != null && !Main.isLoadingOn);

        FailSave(run, () => Go(() => MultiplayerScript.instance.backButtonClicked = true));
        Until(run, () => logicScript.instance.Alive() != null);
        Assert.True(IsDialogUp);

        void Go(Action leave)
        {
            leave();
            run.Step(5);
            Assert.Equal(LoadingScene.Name, run.World.Scenes.Active.Name);
        }
    }

    [Fact]
    public void AFinishedUpgradeLeavesTheConnectionTestToTheDuel()
    {
        using var run = Enter();
        UpgradeTimers.ActivateUpgrade((int)UpgradeTimers.UpgradeTimerEnums.GUN1_BARREL1);
        Main.fromInGameToMenu = true;
        run.World.Scenes.Load(MenuScene.Name);
        run.Step();
        Until(run, () => Menu is { upgradesPageOn: true, IsPageButtonBusy: false });
        var (tests, first) = (0, new TaskCompletionSource<HttpResponse>());
        var failure = HttpResponse.Failed(HttpResponse.NoConnection);
        Servers.Fault = request => request.Address != Routes.Home ? null : ++tests == 1 ? first.Task : Task.FromResult(failure);

        ((PVP_Script)Pages.GetPageByEnum(EUIPageId.PVP_PAGE)!).OnBattleClick();
        run.Wait(TimeSpan.FromMinutes(1));
        Pass(run);
        first.SetResult(failure);
        Pass(run);

        Assert.Equal((1, COrvikNetworkManager.NETWORK_CALLID.ON_PVP_BATTLE_CLICK), (tests, COrvikNetworkManager.currentCallId));
    }

    [Fact]
    public void ALeaderboardGivesTheDialogsReasonForItsAbsence()
    {
        using var run = Enter();
        Servers.Fault = _ => Task.FromResult(HttpResponse.Failed(HttpResponse.NoSecureConnection) with { Fault = CertificateFault.Expired });
        Press("Leaderboard");
        Until(run, () => IsDialogUp);
        Dialog.OnGoOnClick();

        Assert.Contains(Menu.LeaderBoardPanel.Object.GetAllBelow<Text>(), text => text.Value == Dialog.Reason.Value);
    }

    [Fact]
    public void ANewLeagueIsNotAnnouncedOverTheStoreButWhenTheDuelPageOpensAgain()
    {
        using var run = Enter();
        run.Settings.SetInt("tutorialOn", 1);
        var answer = new TaskCompletionSource<HttpResponse>();
        Servers.Fault = request => request.Address.StartsWith(Routes.DuelScore) ? answer.Task : null;
        Pages.ShowPage(EUIPageId.PVP_PAGE);
        Pass(run);
        Menu.BuyCoinsButton();
        Assert.True(Menu.inappCanvas!.Object.IsActive);
        answer.SetResult(new(Encoding.UTF8.GetBytes(WebRecord.ToText(new PVPLeaderboardData("", "", 4, "Silver 1", [])))));
        Until(run, () => Network.currLeagueNumber == 4);
        Assert.False(Menu.PromotionPagePreAnim.IsActive);

        Menu.closeInAppPage();
        Pages.HidePage(EUIPageId.PVP_PAGE);
        Pages.ShowPage(EUIPageId.PVP_PAGE);
        Assert.True(Menu.PromotionPagePreAnim.IsActive);
    }

    /// <summary>Nobody asked for that test, and the upgrade can be taken the next time.</summary>
    [Fact]
    public void AFailedTestForAFinishedUpgradeFollowsNobodyToAnotherPage()
    {
        using var run = Enter();
        UpgradeTimers.ActivateUpgrade((int)UpgradeTimers.UpgradeTimerEnums.GUN1_BARREL1);
        run.Wait(TimeSpan.FromMinutes(1));
        var answer = new TaskCompletionSource<HttpResponse>();
        var tests = 0;
        Servers.Fault = request => request.Address == Routes.Home ? ++tests == 1 ? answer.Task : Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection)) : null;
        Main.fromInGameToMenu = true;
        run.World.Scenes.Load(MenuScene.Name);
        run.Step();
        Until(run, () => Menu is { upgradesPageOn: true, IsPageButtonBusy: false } && tests > 0);
        Menu.MainBackButton();
        Until(run, () => Menu.mainPageOn);
        Press("Friends");
        answer.SetResult(HttpResponse.Failed(HttpResponse.NoConnection));
        Pass(run);
        Assert.False(IsDialogUp);
        Assert.Equal(1, tests);
    }

    [Fact]
    public void AfterAReinstallationTheOldProfileIsOffered()
    {
        using (var run = Enter())
        {
            Main.SetTotalCoins(77);
            Save(run);
        }
        File.Delete(SettingsFile);

        using var later = Start();
        StartScript.instance.SkipIntro();
        Until(later, () => StartScript.instance.restoreCanvasObj.IsActive);
        Assert.Equal("BADGE RANK : LEVEL 0", StartScript.instance.singleprofileRank.Value);
        Assert.NotEmpty(StartScript.instance.singleprofileName.Value);
        StartScript.instance.restoreCanvasObj.FindBelow("New profile")!.Get<Button>()!.Press();
        later.Step(5);
        ShownButton("No").Press();
        later.Step(5);
        Assert.DoesNotContain("GET /deleteZozadiPlayerProfile", Servers.Paths);
        StartScript.instance.restoreCanvasObj.FindBelow("Use profile")!.Get<Button>()!.Press();
        Until(later, IsInMenu);

        Assert.Equal("77", Menu.topBarCoinsText.Value);
    }

    [Theory]
    [InlineData("1,500", "+500", true, "{1}", "{1}")]
    [InlineData("2,25", "+25", false, "3", "3")]
    [InlineData("1,2500", "+2,500", true, "2027-01-08", "January\u00a08,\u00a02027")]
    [InlineData("1", "", true, "", "")]
    public void RewardsAreShownAsTheServerMeansThem(string reward, string amount, bool isCoins, string argument, string shown)
    {
        using var run = Enter();
        var page = (CNotificationPage)Pages.GetPageByEnum(EUIPageId.NOTIFICATION_PAGE)!;
        page.m_CurrentNotifications = new NotificationData
        {
            notifType = 2,
            notifParam1 = "VICTORY",
            notifParam2 = "SeasonWillEndInDays",
            notifParam3 = reward,
            notifParam4 = argument,
            notifParam5 = "Yes",
        };

        Pages.ShowPage(EUIPageId.NOTIFICATION_PAGE);

        Assert.Equal((amount, "Yes"), (page.m_RewardsBodyBodyRewardText.Value, page.m_okText.Value));
        Assert.Same(isCoins ? page.m_CoinsReward : page.m_GoldReward, page.m_RewardIcon.Sprite);
        Assert.Equal($"Days left in season: {shown}", page.m_RewardsBodyBodyText.Value);
        ShownButton("Confirm").Press();
        Assert.True(page.loadingObj.IsActive);
        Assert.Equal(0, run.World.ErrorCount);
    }

    private static bool IsInMenu() => UIManager.S_UIManager.Alive()?.isShowingPage(EUIPageId.MAIN_MENU_PAGE) == true;

    private static Button ButtonOf(string name) => Pages.GetPageByEnum(EUIPageId.MAIN_MENU_PAGE)!.Object.FindBelow(name)!.Get<Button>()!;

    private static void Press(string name) => ButtonOf(name).Press();

    private static Button ShownButton(string name) =>
        World.Current.Canvases.SelectMany(canvas => canvas.Object.GetAllBelow<Button>()).Single(button => button.IsRunning && button.Object.Name == name);

    /// <summary>Gives answers time to arrive.</summary>
    private static void Pass(GameRun run)
    {
        for (var frame = 0; frame < 50; frame++)
        {
            run.Step();
            Thread.Sleep(1);
        }
    }

    private static float SecondsTo(GameRun run, Func<bool> happened)
    {
        var start = run.World.Time.Now;
        Until(run, happened);
        return (float)(run.World.Time.Now - start);
    }

    /// <summary>A save begins, and fails only after <paramref name="meanwhile"/>.</summary>
    private void FailSave(GameRun run, Action meanwhile)
    {
        var (answer, hasBegun) = (new TaskCompletionSource<HttpResponse>(), false);
        Servers.Fault = request =>
        {
            if (request.Address != Routes.Profile)
                return null;
            hasBegun = true;
            return answer.Task;
        };
        Network.UpdateProfile();
        // Requests start on another thread.
        Until(run, () => hasBegun);
        meanwhile();
        answer.SetResult(HttpResponse.Failed(HttpResponse.NoConnection));
        Pass(run);
    }

    private GameRun Enter()
    {
        var run = Start();
        StartScript.instance.SkipIntro();
        Until(run, IsInMenu);
        run.Step();
        return run;
    }

    private GameRun Start(string language = "en")
    {
        var device = Device with { DataFolder = Path.GetDirectoryName(SettingsFile), Language = language };
        var run = new GameRun(SettingsFile, starts: false, device);
        run.World.Web.Transport = Servers;
        run.World.UsesBackgroundWork = false;
        Main.SkipLessons();
        GameRun.GreetPlayer();
        GameProgram.Start(run.World);
        run.Step(2);
        return run;
    }
}
