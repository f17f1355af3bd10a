using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game.Tests;

public sealed class MainMenuTests : IDisposable
{
    private const string All = "DGFAUE";

    private readonly GameRun _run = new(prepare: settings => settings.SetInt("tutorialOn", 1));

    public MainMenuTests()
    {
        _run.World.UsesBackgroundWork = false;
        GameRun.GreetPlayer();
        OnlineObjects.Build();
        GameProgram.Start(_run.World, MenuScene.Name);
        _run.Step(5);
    }

    private static NewUI_MainMenu Buttons => NewUI_MainMenu.instance!;
    private static UIManager Pages => UIManager.S_UIManager!;

    /// <summary>Letters: duel, Glory, friends, armoury, upgrades, equipment. "leads": with the lessons on Glory and on friends.</summary>
    [Theory]
    [InlineData("buyUpgradeTutorialDone=0", 0, All)]
    [InlineData("buyUpgradeTutorialDone=0 rifle", 0, "A")]
    [InlineData("buyUpgradeTutorialDone=0 barrel", 0, "U")]
    [InlineData("buyUpgradeTutorialDone=0 glory leads", 0, "G")]
    [InlineData("buyUpgradeTutorialDone=0 StartPlayWithFriendsTutorial=1 leads", 0, "F")]
    [InlineData("buyUpgradeTutorialDone=1 StartPlayWithFriendsTutorial=1 leads", 0, "F")]
    [InlineData("buyUpgradeTutorialDone=0 StartPlayWithFriendsTutorial=1", 0, All)]
    [InlineData("buyUpgradeTutorialDone=0 StartPlayWithFriendsTutorial=1 barrel", 0, "U")]
    [InlineData("buyUpgradeTutorialDone=1 StartPlayWithFriendsTutorial=1", 0, All)]
    [InlineData("buyUpgradeTutorialDone=1", 4, All)]
    [InlineData("buyUpgradeTutorialDone=1", 5, "DF")]
    [InlineData("buyUpgradeTutorialDone=1", 9, "DF")]
    [InlineData("buyUpgradeTutorialDone=1 WindTutorial=1", 5, All)]
    public void ALessonLeavesOnlyItsButtonsOn(string state, int wins, string expected)
    {
        AddPages(EUIPageId.GLORY_PAGE, EUIPageId.PLAY_WITH_FRIENDS);
        (Buttons.Armory_Button, Buttons.Upgrade_Button, Buttons.Gears_Button) = (LobbyButton(), LobbyButton(), LobbyButton());
        foreach (var part in state.Split(' '))
        {
            if (part.Split('=') is [var key, var value])
                _run.Settings.SetInt(key, int.Parse(value));
        }
        var menu = logicScript.instance!;
        (menu.buyRifleMainPageOn, menu.buyUpgradeMainPageOn) = (state.Contains("rifle"), state.Contains("barrel"));
        menu.Tut_onGloryModeClick = state.Contains("glory");
        CGameFSM.S_FSM!.Disable_GloryPWF_Tutorial = !state.Contains("leads");
        Main.playerStats.totalWins = wins;

        ShowAgain();

        Assert.Equal(expected, Reacting());
        Assert.Equal(0, _run.World.ErrorCount);

        static Button LobbyButton() => new SceneObject("Lobby").Add<Button>();
    }

    [Fact]
    public void TheWindLessonSpeaksOnlyInTheMenu()
    {
        var menu = logicScript.instance!;
        Main.playerStats.totalWins = 5;
        ShowAgain();
        _run.Step(200);
        Assert.Equal((true, ScriptLocalization.Tutorial_16), (menu.tutorialBarCanvas.Object.IsActive, menu.tutorialBarText.Value));

        Pages.HidePage(EUIPageId.MAIN_MENU_PAGE);

        Assert.False(menu.tutorialBarCanvas.Object.IsActive);
    }

    [Fact]
    public void AWindLessonThatWasBrokenOffLeavesNoFrameOnTheMenu()
    {
        Main.playerStats.totalWins = 5;
        _run.Settings.SetInt(logicScript.WindLesson, 1);

        ShowAgain();

        Assert.DoesNotContain(CGameFSM.S_FSM!.Tutorial_Blinker, frame => frame.IsActive);
    }

    /// <summary>Where the energy runs out for the first time, its own lesson comes first.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(1)]
    public void TheDuelOfTheLobbysPagesTeachesTheWindToo(int energy)
    {
        Main.playerStats.totalWins = 7;
        Main.fromInGameToMenu = true;
        _run.Settings.SetInt("TotalFuel", energy);
        _run.World.Scenes.Load(MenuScene.Name);
        _run.Step(800);
        var menu = logicScript.instance!;
        Assert.Equal((true, true, ScriptLocalization.Tutorial_16), (menu.upgradesPageOn, menu.tutorialBarCanvas.Object.IsActive, menu.tutorialBarText.Value));

        menu.FightFromPage();

        Assert.Equal((true, 1), (Main.showWindDistancetutorial, _run.Settings.GetInt("WindTutorial")));
        Assert.False(Lessons.IsWindDue);
    }

    [Fact]
    public void TheFirstGloryBattleAfterTheBarrelBringsTheLessonOnFriendsOnce()
    {
        CGameFSM.S_FSM!.Disable_GloryPWF_Tutorial = false;
        _run.Settings.SetInt("buyUpgradeTutorialDone", 1);
        _run.Settings.SetInt(Play_With_Friends.Lesson, Play_With_Friends.Ahead);
        ShowAgain();
        Assert.True(Buttons.PVP_ModeButton.IsRunning);
        _run.Step(100);
        Buttons.CLick_GLORY();
        ((Glory_script)Pages.GetPageByEnum(EUIPageId.GLORY_PAGE)!).OnGettingInternetSuccess();

        ShowAgain();
        Assert.Equal((false, true, false), (Buttons.PVP_ModeButton.IsRunning, Buttons.Play_with_Friends_Button.IsRunning, Buttons.Campaign_ModeButton.IsRunning));
        Buttons.CLick_PLAY_WITH_FRIENDS();
        var page = (Play_With_Friends)Pages.GetPageByEnum(EUIPageId.PLAY_WITH_FRIENDS)!;
        Assert.False(page.BackButton.IsActive);
        page.Click_on_Tutorial_BG();
        page.OnBack_Click();

        Assert.True(Buttons.PVP_ModeButton.IsRunning);
        Assert.Equal(0, _run.World.ErrorCount);
    }

    [Fact]
    public void WhoeverHasACodeGoesStraightToItsField()
    {
        CGameFSM.S_FSM!.Disable_GloryPWF_Tutorial = false;
        _run.Settings.SetInt(Play_With_Friends.Lesson, Play_With_Friends.Due);
        ShowAgain();
        var driver = new MenuDriver(_run);
        driver.Wait(3);
        Buttons.CLick_PLAY_WITH_FRIENDS();
        driver.Wait(1.1f);
        var page = (Play_With_Friends)Pages.GetPageByEnum(EUIPageId.PLAY_WITH_FRIENDS)!;
        Assert.True(logicScript.instance!.tutorialBarCanvas.Object.IsActive);

        driver.Touch(page.Choice.Buttons[1]);

        Assert.True(page.Join_Panel.IsActive && page.BackButton.IsActive);
        Assert.False(logicScript.instance.tutorialBarCanvas.Object.IsActive);
    }

    /// <summary>The same code would be refused again, while a lost connection may be back.</summary>
    [Theory]
    [InlineData("No such room", true)]
    [InlineData(null, false)]
    public void TryingAgainLeadsBackToARefusedCode(string? refusal, bool isCorrected)
    {
        _run.Step(100);
        Buttons.CLick_PLAY_WITH_FRIENDS();
        var page = (Play_With_Friends)Pages.GetPageByEnum(EUIPageId.PLAY_WITH_FRIENDS)!;
        page.OnJoin_PanelClick();
        page.m_TextInputField.Value = "12345";
        _run.World.Interface.Focus(null);
        Pages.HidePage(EUIPageId.PLAY_WITH_FRIENDS);
        PhotonNetworkManager.instance!.currentRoomType = PhotonNetworkManager.RoomTypes.JoinRoom;
        PhotonNetworkManager.instance.LeaveWithReason(refusal);
        _run.Step(30);

        CommonNoInternetDialog.instance.OnRetryClick();

        Assert.Equal((true, "12345"), (page.Join_Panel.IsActive, page.m_TextInputField.Value));
        Assert.Equal((isCorrected, !isCorrected), (page.m_TextInputField.IsEditing, CommonNoInternetDialog.instance.loadingObj.IsActive));
    }

    [Fact]
    public void GloryWithFriendsEndsWithItsPage()
    {
        _run.Step(100);
        Buttons.CLick_PLAY_WITH_FRIENDS();
        var page = (Play_With_Friends)Pages.GetPageByEnum(EUIPageId.PLAY_WITH_FRIENDS)!;
        page.Click_On_Glory();
        page.OnBack_Click();

        Assert.False(_run.Main.isGloryModeOn);
    }

    [Fact]
    public void OnlyTheFirstOfTwoQuickClicksOpensItsPage()
    {
        var menu = logicScript.instance!;
        ShowAgain();
        _run.Step(200);

        menu.handleMainArmoryButton();
        _run.Step(3);
        Buttons.CLick_PVP();
        Buttons.CLick_CAMPAING();
        menu.handleSettingsButton();
        _run.Step(100);
        Assert.True(menu.armoryPageOn);
        Assert.False(menu.settingsCanvas.Object.IsActive || Pages.isShowingPage(EUIPageId.PVP_PAGE) || Pages.isShowingPage(EUIPageId.CAMPAIGN));

        menu.handleGunScottSXButton();
        menu.MainBackButton();
        _run.Step(100);
        Assert.True(menu.mainPageOn && Pages.isShowingPage(EUIPageId.MAIN_MENU_PAGE));
        // The player has only looked at the other rifle.
        Assert.Equal(Main.GUN_AP, Main.currentGunId);
    }

    /// <summary>Of two clicks joined by "+", the second follows at once, at the place that its button has in the main menu.</summary>
    [Theory]
    [InlineData("Achievements Chip", "Store")]
    [InlineData("Gear+Achievements", "Lobby")]
    [InlineData("Armory+Profile", "Lobby")]
    [InlineData("Upgrades+Leaderboard", "Lobby")]
    [InlineData("Duel fight Back+Campaign", "PVP_PAGE")]
    [InlineData("Glory fight Escape+Profile", "GLORY_PAGE")]
    [InlineData("Friends fight+Chip", "Versus")]
    [InlineData("Duel fight Price", "Store")]
    [InlineData("Duel fight Price Back", "PVP_PAGE")]
    [InlineData("Duel Back+Campaign", "CAMPAIGN")]
    public void OnePageShowsAtATime(string clicks, string expected)
    {
        var (menu, driver) = (logicScript.instance!, new MenuDriver(_run));
        Main.playerStats.totalGamesPlayed = Main.numMatchesActivateAchievemnts;
        Main.SetTotalCash(0);
        driver.Wait(3);
        menu.OnExitFromPlayWithFriendsClick();
        driver.Wait(1);
        // The last of the top bar's chips leads to the store.
        var places = driver.Reachable().GroupBy(button => button.Object.Name).ToDictionary(same => same.Key, same => same.Last());

        foreach (var steps in clicks.Split(' ').Select(step => step.Split('+')))
        {
            if (steps[0] == "fight")
                _run.World.Tweens.Call(0, Fight);
            else if (steps[0] == "Escape")
                driver.Press(Key.Escape);
            else
                driver.Touch(steps[0] == "Chip" ? places["Chip"] : driver.Reachable().First(button => button.Object.Name == steps[0]));
            if (steps is [_, var second])
                driver.Touch(places[second]);
            driver.Wait(1.5f);
        }

        var shown = _run.World.Canvases.Select(canvas => canvas.Object).Where(page => page.Get<PageHead>() != null || page == menu.vsScreenCanvas);
        Assert.Equal(expected, string.Join(" and ", shown.Select(page => page.Name)));

        // What the modes' pages do once the servers have answered.
        void Fight()
        {
            if (Main.instance.IsPWFMode)
                PhotonNetworkManager.instance!.currentRoomType = PhotonNetworkManager.RoomTypes.CreateRoom;
            menu.OnAfterBattleClick();
            Pages.HideAllpages();
        }
    }

    [Theory]
    [InlineData("Duel")]
    [InlineData("Glory")]
    [InlineData("Armory")]
    [InlineData("Leaderboard")]
    public void TheMainMenuComesBackWithoutAFlash(string page)
    {
        var driver = new MenuDriver(_run);
        driver.Wait(3);
        logicScript.instance!.OnExitFromPlayWithFriendsClick();
        driver.Click(page);
        driver.Wait(2);
        var menu = Pages.GetPageByEnum(EUIPageId.MAIN_MENU_PAGE)!.Object;
        _run.World.Input.SetKey(Key.Escape, true);

        for (var (frame, before) = (0, 0f); frame < 60; frame++)
        {
            _run.Step();
            Assert.InRange(Shown(), before, 1);
            before = Shown();
        }
        Assert.Equal(1, Shown());

        float Shown() => menu.IsActive && menu.Get<Canvas>()!.IsEnabled ? menu.Get<CanvasGroup>()!.Alpha : 0;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASecondClickBuysNothingOnThePageThatHasJustOpened(bool isStore)
    {
        var (menu, driver) = (logicScript.instance!, new MenuDriver(_run));
        Main.SetTotalCoins(5000);
        Main.SetTotalCash(5000);
        driver.Wait(3);
        menu.OnExitFromPlayWithFriendsClick();
        driver.Wait(1.1f);
        if (isStore)
            menu.BuyPillsButton();
        else
            driver.Click("Gear");
        Assert.True(driver.Until(() => isStore || menu.gearPageOn));
        var buy = isStore ? menu.shopObj!.Panels[Shop_Script.PILLS].GetAllBelow<Button>()[0] : menu.rightPanelBuyButton;
        _run.Step();

        driver.Touch(buy);
        driver.Wait(0.5f);
        Assert.Equal((5000, 5000), (Main.GetTotalCoins(), Main.GetTotalCash()));

        driver.Click(buy);
        driver.Wait(0.5f);
        Assert.NotEqual((5000, 5000), (Main.GetTotalCoins(), Main.GetTotalCash()));
    }

    [Fact]
    public void MedalsAreShownWithoutAGlimpseOfTheRiflesValues()
    {
        var (menu, driver) = (logicScript.instance!, new MenuDriver(_run));
        driver.Wait(3);
        menu.OnExitFromPlayWithFriendsClick();
        driver.Click("Gear");
        driver.Click("Skin");
        driver.Wait(1.1f);

        // As a click does, in the middle of a frame.
        _run.World.Tweens.Call(0, menu.handleUpgradeOnSoldierAccessory);
        _run.Step();

        Assert.Equal((true, false), (menu.rightPanelCanvas.FindBelow("Medals")!.IsActive, menu.rightPanelCanvas.FindBelow("Stats")!.IsActive));
    }

    [Theory]
    [InlineData(logicScript.MENU_CLIP)]
    [InlineData(logicScript.MENU_ACCESSORIES)]
    public void APageOpensOnTheItemThatWaitsToBeTaken(int slot)
    {
        var item = LobbyItem.At(slot)!;
        var timer = item.Timer(Main.GUN_AP, 0);
        UpgradeTimers.ActivateUpgrade(timer);
        UpgradeTimers.ActivationCompleted(timer);
        ShowAgain();
        _run.Step(200);

        var menu = logicScript.instance!;
        Action open = item.IsOfGun ? menu.handleMainUpgradesButton : menu.handleMainGearButton;
        open();
        _run.Step(100);

        Assert.Equal(slot, menu.indexOfHit);
    }

    [Fact]
    public void AReadyUpgradeKeepsItsBadgesWhileThePlayerLooksAtOtherThings()
    {
        var menu = logicScript.instance!;
        UpgradeTimers.showNotificationsAndSet(LobbyItem.At(logicScript.MENU_SCOPE)!.Timer(Main.GUN_AP, 0));
        menu.updateExclamations();

        menu.SetUpgrade(logicScript.MENU_SKIN);
        Assert.Equal((true, true), Badges());

        // They belong to the rifle in hand.
        Main.GunsOwned[Main.GUN_SSX] = 1;
        Take(menu.handleGunScottSXButton);
        Assert.Equal((false, false), Badges());
        Take(menu.handleGunSVDButton);
        Assert.Equal((true, true), Badges());

        void Take(Action choose)
        {
            foreach (var press in (Action[])[menu.handleMainArmoryButton, choose, menu.handleBuyGunButton, menu.MainBackButton])
            {
                press();
                _run.Step(100);
            }
        }

        (bool, bool) Badges() => (menu.scopeNotification.IsActiveSelf, menu.mainPageUpgradeNotification.IsActiveSelf);
    }

    [Fact]
    public void AnUpgradeThatBecameReadyDuringADuelIsTakenBeforeThePlayersEyes()
    {
        UpgradeTimers.ActivateUpgrade(LobbyItem.At(logicScript.MENU_BARREL)!.Timer(Main.GUN_AP, 0));
        Main.fromInGameToMenu = true;
        _run.World.Scenes.Load(MenuScene.Name);
        _run.Step();
        _run.Wait(TimeSpan.FromMinutes(1));

        var driver = new MenuDriver(_run);
        Assert.True(driver.Until(() => UpgradeNotifications.instance.animationActive || logicScript.instance!.checkingUpdateMisc));
        Assert.False(logicScript.instance!.IsCurtainDown);
    }

    [Fact]
    public void ARentalEndsThoughTheClockWasSetBack()
    {
        _run.Settings.SetInt("crouchStanceOn", 1);
        _run.Settings.SetString("Crouch_TimeDateInfo", StoredDate.ToText(GameClock.Now.AddYears(3)));
        Enter();
        Assert.True(Main.crouchStanceOn);

        _run.Wait(TimeSpan.FromSeconds(Main.StanceTimer[Main.STANCE_CROUCH]));
        Enter();
        Assert.False(Main.crouchStanceOn);

        void Enter()
        {
            _run.World.Scenes.Load(MenuScene.Name);
            _run.Step(5);
        }
    }

    [Fact]
    public void TheLastMatchsExperienceWaitsForTheMainPageToBeSeen()
    {
        _run.Settings.SetInt("totalXP", 15);
        (Main.lastXp, Main.showRankupBarAnim, Main.fromInGameToMenu) = (5, true, true);
        _run.World.Scenes.Load(MenuScene.Name);
        _run.Step(600);
        var menu = logicScript.instance!;
        Assert.Equal((true, "5 / 20 XP"), (menu.upgradesPageOn, menu.rankXPText.Value));

        menu.MainBackButton();
        _run.Step(200);
        Assert.Equal((true, "15 / 20 XP"), (menu.mainPageOn, menu.rankXPText.Value));
    }

    [Fact]
    public void TheTopBarMakesRoomForTheDailyBonus()
    {
        var panel = new SceneObject("Bonus");
        panel.Add<DailyBonusScript>();
        Assert.False(logicScript.instance!.topBarCanvas.Object.IsActive);

        panel.SetActive(false);

        Assert.True(logicScript.instance.topBarCanvas.Object.IsActive);
    }

    [Fact]
    public void ARequestThatIsAnsweredAtOnceShowsNoLoadingSignButHoldsClicksBack()
    {
        var (dialog, driver) = (CommonNoInternetDialog.instance, new MenuDriver(_run));
        driver.Wait(3);
        for (var request = 0; request < 2; request++)
        {
            Assert.NotEmpty(driver.Reachable());
            dialog.EnableLoadingObj();
            for (var frame = 0; frame < 15; frame++)
            {
                _run.Step();
                Assert.InRange(dialog.loadingObj.Get<CanvasGroup>()!.Alpha, 0, 0.01f);
                Assert.Empty(driver.Reachable());
            }
            driver.Wait(0.5f);
            Assert.Equal(1, dialog.loadingObj.Get<CanvasGroup>()!.Alpha);
            dialog.DisableLoadingObj();
        }
    }

    [Fact]
    public void ModesLeadToTheirPages()
    {
        Assert.True(Buttons.PVP_ModeButton.IsRunning);
        Assert.True(Buttons.Glory_ModeButton.IsRunning && Buttons.Play_with_Friends_Button.IsRunning && Buttons.Campaign_ModeButton.IsRunning);
        Buttons.Glory_ModeButton.Press();
        Assert.Equal((2, true, true), (CGameFSM.S_FSM!.ONPageNo, Shows(EUIPageId.GLORY_PAGE), Shows(EUIPageId.MAIN_MENU_PAGE)));
        Buttons.PVP_ModeButton.Press();
        Assert.Equal((1, true, false), (CGameFSM.S_FSM.ONPageNo, Shows(EUIPageId.PVP_PAGE), Shows(EUIPageId.MAIN_MENU_PAGE)));
    }

    [Theory]
    [InlineData(1399, AspectMode.WidthDecides)]
    [InlineData(1400, AspectMode.HeightDecides)]
    public void TheScarceSideDecides(int width, AspectMode expected)
    {
        _run.World.Screen.SetSize(width, 1000);
        ShowAgain();

        Assert.Equal(expected, Buttons.ModesPanelAspectRatio.Mode);
    }

    public void Dispose() => _run.Dispose();

    private static bool Shows(EUIPageId page) => Pages.isShowingPage(page);

    private static string Reacting()
    {
        Button?[] buttons =
        [
            Buttons.PVP_ModeButton, Buttons.Glory_ModeButton, Buttons.Play_with_Friends_Button,
            Buttons.Armory_Button, Buttons.Upgrade_Button, Buttons.Gears_Button,
        ];
        return string.Concat(All.Where((_, i) => buttons[i]!.IsRunning));
    }

    private static void AddPages(params EUIPageId[] ids)
    {
        foreach (var id in ids)
            Pages.m_lstOfPages.Add(new SceneObject($"{id}", active: false).Add<Select_MAP>(page => page.m_PageId = id));
    }

    private static void ShowAgain()
    {
        Pages.HidePage(EUIPageId.MAIN_MENU_PAGE);
        Pages.ShowPage(EUIPageId.MAIN_MENU_PAGE);
    }
}
