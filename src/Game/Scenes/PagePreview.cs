using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>What --scene opens with a page's name: the menu at that page, in a game that has been played for a while.</summary>
internal static class PagePreview
{
    private static readonly (string Name, Action Open)[] Pages =
    [
        ("Kit", KitPage.ShowParts),
        ("KitStage", KitPage.ShowStage),
        ("KitDialog", KitPage.ShowQuestion),
        ("MainMenu", () => { }),
        ("Armoury", () => logicScript.instance!.handleMainArmoryButton()),
        ("LockedRifle", ShowLockedRifle),
        ("LongRifle", () => ShowLongest(logicScript.instance!.handleMainArmoryButton)),
        ("LongBarrel", () => ShowLongest(logicScript.instance!.handleMainUpgradesButton)),
        ("Upgrades", () => logicScript.instance!.handleMainUpgradesButton()),
        ("Gear", () => logicScript.instance!.handleMainGearButton()),
        ("Crouching", () => ShowStance(logicScript.instance!.handleStanceCrouchPreviewButton)),
        ("Prone", () => ShowStance(logicScript.instance!.handleStancePronePreviewButton)),
        ("Skins", ShowSkins),
        ("Accessories", ShowAccessories),
        ("Achievements", ShowAchievements),
        ("Missions", ShowMissions),
        ("MissionNotice", ShowMissionNotice),
        ("DuelPage", () => NewUI_MainMenu.instance!.CLick_PVP()),
        ("GloryPage", () => NewUI_MainMenu.instance!.CLick_GLORY()),
        ("GloryWaiting", ShowGloryWaiting),
        ("GloryResult", ShowGloryResult),
        ("FriendsPage", () => NewUI_MainMenu.instance!.CLick_PLAY_WITH_FRIENDS()),
        ("RoomCode", ShowRoomCode),
        ("NoRooms", () => Show(EUIPageId.NO_CONNECTION)),
        ("Versus", () => logicScript.instance!.FightFromPage()),
        ("Settings", () => Over(logicScript.instance!.handleSettingsButton)),
        ("Languages", () => Over(logicScript.instance!.setLangCanvas)),
        ("Quit", () => Over(() => Show(EUIPageId.QUIT_PAGE))),
        ("DeleteProfile", () => Over(() => Show(EUIPageId.DELETE_PROFILE))),
        ("ProfileDeleted", () => Over(ShowDeleted)),
        ("Notice", () => Over(() => ShowMessage(1, "Notice_Welcome", "Notice_Welcome_Text", "3", "SeasonWillEndInDays"))),
        ("Reward", () => Over(() => ShowMessage(2, "Notice_Reward", "Notice_Reward_Text", "1,2500", "3"))),
        ("Restore", () => ShowRestore(start => start.restoreCanvasObj)),
        ("RestoreBoth", () => ShowRestore(start => start.restoreCanvasBothObj)),
        ("NoConnection", () => Over(() => ShowOnline(dialog => dialog.noInternetObj))),
        ("Waiting", () => Over(() => ShowOnline(dialog => dialog.loadingObj))),
        ("Store", () => logicScript.instance!.BuyCoinsButton()),
        ("StorePills", () => logicScript.instance!.BuyPillsButton()),
        ("StoreEnergy", () => logicScript.instance!.BuyEnergyButton()),
        ("EnergyOffer", ShowLowEnergy),
        ("Purchase", ShowPurchase),
        ("Bought", () => FeedbackInAppPops.instance.triggerGold(Main.goldIAP[2])),
        ("Advertisement", () => Main.instance.adMobManager.ShowAds(true)),
        ("Profile", ShowProfile),
        ("NewLeague", () => logicScript.instance!.SetUpPromotion(true, 10, "Platinum")),
        ("Promotion", () => ShowLeague(true, 7, "Gold")),
        ("Demotion", () => ShowLeague(false, 6, "Silver")),
        ("Leaderboard", ShowLeaderboard),
        ("League", () => logicScript.instance!.loadLeaderboardPanels()),
        ("Info", () => Over(logicScript.instance!.handlePlayMenuInfoButton)),
        ("Name", () => logicScript.instance!.OpenNameEntry()),
        ("NameTooLong", () => ShowRefusedName("Lieutenant Northwind")),
        ("NameUnreadable", () => ShowRefusedName("\U00013080\U00013080")),
        ("Bonus", () => ShowBonus(4)),
        ("Bonus2", () => ShowBonus(8)),
        ("Bonus4", () => ShowBonus(25)),
        ("Victory", () => ShowResult(true, 3)),
        ("Defeat", () => ShowResult(false, 11)),
        ("RankUp", () => ShowRankUp(5)),
        ("RankUpLocked", () => ShowRankUp(7)),
        ("Campaign", ShowCampaign),
        ("RifleLesson", ShowRifleLesson),
        ("DuelLesson", ShowDuelLesson),
        ("BarrelLesson", ShowBarrelLesson),
        ("FriendsLesson", ShowFriendsLesson),
    ];

    internal static IEnumerable<string> Names => Pages.Select(page => page.Name);

    private static UIManager Manager => UIManager.S_UIManager!;

    public static void Define(Scenes scenes)
    {
        foreach (var (name, open) in Pages)
            scenes.Define(name, _ => Build(open), LobbyStage.Prepare);
    }

    private static void Build(Action open)
    {
        if (Main.instance.Alive() == null)
        {
            var manager = new SceneObject("GameManager") { Tag = "MainScript" };
            manager.Add<Main>(main => main.qualitySettingObj = manager.Add<COrvikDeviceQuality>());
        }
        OnlineObjects.Build();
        var preview = new SceneObject("Preview");
        preview.KeepAcrossScenes();
        preview.Add<Opener>(opener => opener.Open = open);
    }

    private static void Show(EUIPageId page) => Manager.ShowPage(page);

    /// <summary>Opens something that lies over the main menu.</summary>
    private static void Over(Action open)
    {
        Show(EUIPageId.MAIN_MENU_PAGE);
        open();
    }

    private static void ShowLockedRifle()
    {
        logicScript.instance!.handleMainArmoryButton();
        // The armoury takes a choice only once it is open.
        World.Current.Tweens.Call(4, logicScript.instance.handleGunT7Button);
    }

    private static void ShowRifleLesson()
    {
        var menu = logicScript.instance!;
        Main.buyRifleTutorialOn = menu.buySVDTutorialOn = menu.buyRifleMainPageOn = true;
        ShowLessonButtons();
    }

    private static void ShowDuelLesson()
    {
        var menu = logicScript.instance!;
        Main.buyRifleTutorialOn = menu.buySVDTutorialOn = menu.buyRifleMainPageBattleOn = true;
        NewUI_MainMenu.instance!.CLick_PVP();
    }

    private static void ShowBarrelLesson()
    {
        var menu = logicScript.instance!;
        Main.buyUpgradeTutorialOn = menu.buyBarrelTutorialOn = menu.buyUpgradeMainPageOn = true;
        ShowLessonButtons();
        menu.handleMainUpgradesButton();
    }

    private static void ShowFriendsLesson()
    {
        CGameFSM.S_FSM!.Disable_GloryPWF_Tutorial = false;
        Stored.SetInt(Play_With_Friends.Lesson, Play_With_Friends.Due);
        Manager.HidePage(EUIPageId.MAIN_MENU_PAGE);
        Show(EUIPageId.MAIN_MENU_PAGE);
    }

    private static void ShowLessonButtons()
    {
        Stored.SetBool("buyUpgradeTutorialDone", false);
        Stored.SetInt(Play_With_Friends.Lesson, 0);
        Manager.HidePage(EUIPageId.MAIN_MENU_PAGE);
        Show(EUIPageId.MAIN_MENU_PAGE);
    }

    private static void ShowDeleted()
    {
        Show(EUIPageId.DELETE_PROFILE);
        ((DeleteProfilePage)Manager.GetPageByEnum(EUIPageId.DELETE_PROFILE)!).OnProfileDeleted();
    }

    private static void ShowMessage(int kind, string heading, string text, string amount, string more)
    {
        ((CNotificationPage)Manager.GetPageByEnum(EUIPageId.NOTIFICATION_PAGE)!).m_CurrentNotifications = new()
        {
            notifType = kind,
            notifParam1 = heading,
            notifParam2 = text,
            notifParam3 = amount,
            notifParam4 = more,
            notifParam5 = "OK",
        };
        Show(EUIPageId.NOTIFICATION_PAGE);
    }

    private static void ShowRestore(Func<StartScript, SceneObject> page)
    {
        var start = new SceneObject("Start", active: false).Add<StartScript>();
        RestoreDialogs.Add(start);
        foreach (var name in (ReadOnlySpan<Text>)[start.singleprofileName, start.profile1Name, start.profile2Name])
            name.Value = Main.playerName;
        foreach (var rank in (ReadOnlySpan<Text>)[start.singleprofileRank, start.profile1Rank, start.profile2Rank])
            rank.Value = StartScript.RankLine("6");
        foreach (var matches in (ReadOnlySpan<Text>)[start.SingleProfileMatches, start.Profile1Matches, start.Profile2Matches])
            matches.Value = StartScript.MatchesLine(84);
        foreach (var time in (ReadOnlySpan<Text>)[start.singleprofileTime, start.profile1Time, start.profile2Time])
            time.Value = "12/24/2026 18:30:00";
        page(start).SetActive(true);
    }

    private static void ShowOnline(Func<CommonNoInternetDialog, SceneObject> page)
    {
        page(CommonNoInternetDialog.instance).SetActive(true);
    }

    private static void ShowProfile()
    {
        var stats = Main.playerStats;
        (stats.totalGamesPlayed, stats.totalWins, stats.totalKills, stats.totalHeadShots, stats.fastestKillTime) = (84, 51, 137, 42, 6.42f);
        Stored.SetInt("CurrentLeagueScore", 640);
        Stored.SetInt("totalEarningsSoft", 312500);
        Stored.SetInt("totalEarningsPremium", 240);
        logicScript.instance!.OnNewProfileClick();
    }

    private static void ShowLeague(bool isPromotion, int number, string name)
    {
        var menu = logicScript.instance!;
        menu.SetUpPromotion(isPromotion, number, name);
        menu.promotionCanvas.SetActive(true);
        menu.PromotionPagePreAnim.SetActive(false);
        menu.DemotionPagePreAnim.SetActive(false);
    }

    private static void ShowLeaderboard()
    {
        var menu = logicScript.instance!;
        menu.LeaderBoardPanel.Open();
        menu.LeaderBoardPanel.Load(Main.WinsBoard);
        menu.LeaderBoardPanel.Show(new([.. Enumerable.Range(1, 14).Select(place => new LeaderboardEntry(
            $"{(40 - place) / 2}", place == 4 ? Main.playerName : BotNames.Any(World.Current.Random), 900 - place * 31, place, "",
            place == 4 ? Main.instance.GetOrvikZozadiUserID() : $"{place}", "wins", 0, 0, ""))]));
    }

    private static void ShowRefusedName(string name)
    {
        Stored.SetString("TmpPlayerName", "Osprey42");
        logicScript.instance!.OpenNameEntry();
        (logicScript.instance.nameEntryField.Value, logicScript.instance.placeholderText.Value) = ("", name);
        logicScript.instance.handleNameEntry();
    }

    private static void ShowBonus(int day)
    {
        Main.bonusClaimed = 0;
        Stored.SetInt("DailyBonusDay", day - 1);
        Stored.SetString("DailyBonusDate", StoredDate.ToText(GameClock.Now.AddDays(-day)));
        Stored.SetString("LastBonusDate", StoredDate.ToText(GameClock.Now.AddDays(-1)));
        logicScript.instance!.restoreNotAvailable();
    }

    private static void ShowAccessories()
    {
        var menu = logicScript.instance!;
        menu.handleMainGearButton();
        World.Current.Tweens.Call(2, menu.handleUpgradeOnSoldierAccessory);
    }

    private static void ShowSkins()
    {
        var menu = logicScript.instance!;
        OnGearPage(() =>
        {
            menu.handleUpgradeOnSoldierSkin();
            menu.handleSkin2PreviewButton();
        });
    }

    private static void OnGearPage(Action choose)
    {
        var menu = logicScript.instance!;
        menu.handleMainGearButton();
        Wait();

        // The page takes a choice only once the camera is there.
        void Wait() => World.Current.Tweens.Call(0.2f, menu.gearPageOn ? choose : Wait);
    }

    private static void ShowStance(Action tryOn)
    {
        var menu = logicScript.instance!;
        OnGearPage(() =>
        {
            menu.handleUpgradeOnSoldierStance();
            // The soldier stands up first.
            World.Current.Tweens.Call(1.5f, tryOn);
        });
    }

    /// <summary>The longest rifle, with its last barrel: no other needs as much room.</summary>
    private static void ShowLongest(Action open)
    {
        var menu = logicScript.instance!;
        Main.GunsOwned[Main.GUN_WM] = 1;
        for (var level = 0; level < Main.GunUpgradeLevelCount(Main.GUN_WM); level++)
            Main.GunsOwnedData[Main.GUN_WM, Main.BARREL, level] = 1;
        Main.SetCurrentEquippedGunId(Main.GUN_WM);
        Main.SetCurrentGunId(Main.GUN_WM);
        menu.gunSelectionIndex = Main.GUN_WM;
        menu.settingUpgradesIndex();
        open();
    }

    private static void ShowAchievements()
    {
        foreach (var index in (ReadOnlySpan<int>)[0, 1, 4, 5, 6, 17])
            Stored.SetBool($"Unlocked {achvScript.platformIds[index]}", true);
        Main.showGameCenterAchievements();
    }

    /// <summary>A day on which the second mission has just been completed.</summary>
    private static void ShowMissions()
    {
        Main.playerStats.SetTotalGamesPlayed(20);
        Stored.SetBool("ShowMenuAchvmnt", true);
        var missions = Main.menuAchievements;
        missions.BeginNextSet(GameClock.Now.AddHours(-5));
        missions.SetCurrentSetId(4);
        missions.Take(new(MissionStep.Advance, 0, missions.oneGoldAchievementId));
        for (var match = 0; match < 3; match++)
            missions.Take(new(MissionStep.Advance, 1, missions.twoGoldAchievementId));
        logicScript.instance!.OnExitFromPlayWithFriendsClick();
    }

    private static void ShowMissionNotice()
    {
        var match = new SceneObject("Match", active: false).Add<MultiplayerScript>(MissionNotice.Add);
        match.PlayDisplayNotification(3, 0);
    }

    private static void ShowPurchase()
    {
        logicScript.instance!.BuyPremiumCurrencyButton();
        Main.purchaseProduct(Main.FirstGoldProduct);
    }

    private static void ShowLowEnergy()
    {
        Stored.SetInt("TotalFuel", 1);
        logicScript.instance!.BuyEnergyButtonv1();
    }

    private static void ShowCampaign()
    {
        Stored.SetInt("MissionLevelUnlocked", 3);
        NewUI_MainMenu.instance!.CLick_CAMPAING();
    }

    private static void ShowRoomCode()
    {
        logicScript.instance!.FightFromPage();
        World.Current.Tweens.Call(1, () => PhotonNetworkManager.instance!.AssignCodeOnUI(ScriptLocalization.Get("ROOM CODE IS "), "324662"));
    }

    private static void ShowResult(bool won, int rounds)
    {
        var match = new SceneObject("Match", active: false).Add<MultiplayerScript>(match =>
        {
            (match.playerWonTheMatch, match.ROUND_COUNT) = (won, rounds);
            (match.winRoundCount, match.opponentWinRoundCount) = won ? (2, 1) : (1, 2);
            match.winRoundIds = [won ? 1 : 0, 0, 1, 0, 1, 1, 0, 1, 0, 1, 1];
            match.roundsTimer = [14.6f, 11.3f, 8.2f, 9, 10, 11, 12, 0, 0, 0, 0];
            (match.thisLevelHeadShotsCount, match.thisLevelLungsShotsCount, match.thisLevelLimbsShotsCount, match.thisLevelShotshitCount) = (2, 1, 1, 4);
            match.newScoreFirstBlood = true;
            match.levelAtStart = Main.achievements.levelNumber;
        });
        // A duel has more than three rounds only between friends.
        if (rounds > 3)
            PhotonNetworkManager.instance!.currentRoomType = PhotonNetworkManager.RoomTypes.CreateRoom;
        Manager.HidePage(EUIPageId.MAIN_MENU_PAGE);
        Main.opponentName = "Kestrel";
        Main.opponentLevelNumber = 8;
        Main.playerStats.SetTotalGamesPlayed(7);
        Main.xpRewardThisMatch = 120;
        match.CalculateScore();
        var page = PageKit.HiddenCanvas("Result", 60);
        var screenshotPage = ScreenshotPage.Add(new SceneObject("Screenshot"), 63);
        ResultHandlerScript result = null!;
        result = ResultPage.Add(page, () => { }, () => { }, () => screenshotPage.Capture(result.Signature), () => { });
        result.SetupResult(match, canPlayAgain: true);
        page.SetActive(true);
    }

    private static void ShowRankUp(int rank)
    {
        Main.achievements.levelNumber = rank;
        (Main.lastXp, Main.xpRewardThisMatch) = (30, 60);
        Main.RestoreRank(rank, 20);
        var match = new SceneObject("Match", active: false).Add<MultiplayerScript>();
        match.rankupPanelCanvas = PageKit.HiddenCanvas("RankUp", 61).Get<Canvas>()!;
        RankUpPage.Add(match);
        match.rankUpCanvas.triggerRankUp(rank, 500 * rank, 5 * rank + 5, canPlayAgain: true);
        match.rankupPanelCanvas.Object.SetActive(true);
    }

    private static void ShowGloryWaiting()
    {
        NewUI_MainMenu.instance!.CLick_GLORY();
        ((Glory_script)Manager.GetPageByEnum(EUIPageId.GLORY_PAGE)!).OnBattleClick();
    }

    private static void ShowGloryResult()
    {
        var glory = COrvikGloryModeGameManager.instance!;
        glory.AddInPlayers(new() { m_name = Main.playerName, m_playerID = glory.gloryModePhotonHelper.LocalId, m_score = 14, m_score_p2 = 402.5f });
        foreach (var bot in COrvikCollectionOfBots.Pick(COrvikGloryModeGameManager.maxPlayers - 1).botPlayers)
        {
            (bot.m_score, bot.m_score_p2) = (World.Current.Random.Range(6, 19), World.Current.Random.Range(300f, 850f));
            glory.AddInPlayers(bot);
        }
        glory.SortListBasedOnRank();
        MultiplayerScript.instance = new SceneObject("Match", active: false).Add<MultiplayerScript>();
        glory.m_UIManager.ShowGameOverPage();
    }

    private sealed class Opener : Behaviour
    {
        private const int FramesToSettle = 4;

        private int _frames;
        private bool _hasMenu;

        public Action Open { get; set; } = null!;

        protected override void Frame()
        {
            // The menu needs a game that has begun.
            if (!_hasMenu)
            {
                _hasMenu = true;
                if (!Main.instance.hasCalledStart)
                    StartGame();
                World.Scenes.Load(MenuScene.Name);
                return;
            }
            if (logicScript.instance.Alive() is not { menuState: logicScript.MENU_STATE_UPGRADES } menu || _frames++ < FramesToSettle)
                return;
            menu.loadingCanvas.Object.SetActive(false);
            // The league counts as known, so that no promotion is announced over the page.
            Stored.SetString("MedalName", "Bronze 1");
            Open();
            IsEnabled = false;
        }

        private static void StartGame()
        {
            Main.SkipLessons();
            // The balance that players see. The start computes the rifles' maximum stats from it.
            Main.instance.ApplyShippedValues();
            Main.instance.StartMain();
            Main.tutorialOn = Main.firstTimeForMenu = false;
            Main.DoneLoadingNotifications = true;
            Main.playerName = Main.StoredName = "Northwind";
            // The daily bonus counts as claimed, so that it doesn't cover the page.
            Main.bonusClaimed = 2;
            Main.SetTotalCoins(48250);
            Main.SetTotalCash(120);
            Main.SetTotalPills(12);
            Stored.SetInt("TotalFuel", 7);
            OnlineObjects.BuildWithoutStart();
            Main.achievements.levelNumber = 6;
            Main.SetTotalXP(1400);
        }
    }
}
