using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The main menu in front of a live scene, with its pages and panels.</summary>
public static class MenuScene
{
    public const string Name = "mainScene";

    public static void Build(Scene scene)
    {
        var stage = LobbyStage.Build(scene);
        if (scene.World.UsesBackgroundWork)
            Task.Run(RiflePictures.Prepare);

        // The controllers step before the pages, so that a key which opens a page is not also read by it.
        var controller = new SceneObject("Menu");
        var pages = controller.Add<UIManager>();
        controller.Add<CGameFSM>(fsm =>
        {
            // After the first upgrade, the whole menu is open. Most players have no friend at hand.
            fsm.Disable_GloryPWF_Tutorial = true;
            controller.Add<logicScript>(menu =>
            {
                AddSounds(menu);
                menu.loadingCanvas = AddCover(menu);
                LobbyStage.Bind(menu, stage);
                menu.textPops = FeedbackTextPops.Build();
                FeedbackInAppPops.Build();
                MainMenuPage.Add(pages, menu);
                menu.topBarCanvas = TopBar.Add(menu);
                PageInputBlocker.Add(menu);
                LobbyPages.Add(menu);
                VersusPage.Add(menu);
                StorePage.Add(menu);
                UpgradeBar.Add(menu);
                menu.settingsCanvas = SettingsPage.Add(menu);
                menu.langCanvas = LanguagePage.Add(menu);
                menu.achievementsPage = AchievementsPage.Add();
                DailyBonusPage.Add(menu);
                NameEntryPage.Add(menu);
                PromotionPage.Add(menu);
                InfoPage.Add(menu);
                menu.LeaderBoardPanel = LeaderboardPage.Add(2);
                AddLessonBar(menu);
                LessonMarks.Add(fsm, menu);
                fsm.Top_Left_MainMenuPanel = menu.topBarCanvas.Object.Find("Bar/Rank");
                fsm.MenuObjects = [.. pages.m_lstOfPages.Select(page => page.Object), menu.topBarCanvas.Object];
            });
        });
        COrvikGloryModeGameManager.Build();
        DuelPage.Add(pages);
        GloryPage.Add(pages);
        var fsm = controller.Get<CGameFSM>()!;
        LessonMarks.AddBattle(fsm, LessonMarks.Battle, ((PVP_Script)pages.GetPageByEnum(UIPage.EUIPageId.PVP_PAGE)!).battleBtn);
        LessonMarks.AddBattle(fsm, LessonMarks.GloryBattle, ((Glory_script)pages.GetPageByEnum(UIPage.EUIPageId.GLORY_PAGE)!).battleBtn);
        FriendsPage.Add(pages);
        NO_Connection_Popup.Add(pages);
        CampaignScript.Add(pages);
        QuitPopUpPage.Add(pages);
        DeleteProfilePage.Add(pages);
        CNotificationPage.Add(pages);
        ProfilePage.Add(pages);
    }

    private static void AddSounds(logicScript menu)
    {
        menu.startImpactMusic = Sound("Opening", Sounds.OpeningMusic);
        menu.menuMusic = Sound("Music", Sounds.MenuMusic);
        menu.menuMusic.Loop = true;
        menu.menuSweepSound = Sound("Sweep", Sounds.Sweep);
        menu.primaryClickSound = Sound("Click", Sounds.Click);
        menu.secondClickSound = Sound("Back", Sounds.SoftClick);
        menu.gunSelecSound = Sound("Gun", Sounds.RifleChosen);
        menu.purchase_sfx = Sound("Bought", Sounds.RifleBought);
        menu.purchase_other_sfx = Sound("Paid", Sounds.Purchase);
        menu.matchmaking_sfx = Sound("Search");
        menu.tip_sfx = Sound("Tip");

        static AudioSource Sound(string name, AudioClip? clip = null) => new SceneObject(name).Add<AudioSource>(source => source.Clip = clip);
    }

    /// <summary>The bar with the tutorial's text, hidden until a lesson has something to say.</summary>
    private static void AddLessonBar(logicScript menu)
    {
        menu.tutorialBarCanvas = PageKit.Canvas("Lesson", 20).Get<Canvas>()!;
        menu.tutorialBarCanvas.TakesPointer = false;
        var panel = Ui.Panel(menu.tutorialBarCanvas.Object);
        var typing = InGameMenu.AddTypingSound(menu.tutorialBarCanvas.Object);
        menu.tutorialBarCanvas.Object.Add<LessonPlace>(place => (place.Panel, place.Typing) = (panel.Object.Rect!, typing));
        menu.tutorialBarText = Ui.Paragraph(panel.Object, "", color: Theme.Ink, align: Anchor.Left).Fill(28, 12, 28, 12);
        menu.tutorialBarText.MinSize = Theme.Small;
        menu.tutorialBarCanvas.Object.SetActive(false);
    }

    private static CanvasGroup AddCover(logicScript menu)
    {
        var cover = Ui.Canvas("Cover", 100).Object;
        if (Main.firstTimeForMenu)
            StartScene.AddLand(cover);
        else
            Ui.Rectangle(cover, Theme.Night, "Night").TakesPointer = true;
        cover.Add<CurtainBackHandler>();
        // The first menu of a run follows the intro and takes over its title.
        if (Main.firstTimeForMenu)
            menu.introTitle = Wordmark.Add(Ui.Canvas("Title", 101).Object, StartScene.TitleHeight);
        else
            AddLoadingNotice(menu, cover);
        return cover.Add<CanvasGroup>();
    }

    /// <summary>Repeats the loading page on the cover, so that it appears to stay up until the menu shows.</summary>
    private static void AddLoadingNotice(logicScript menu, SceneObject cover)
    {
        menu.loadingNotice = new SceneObject("Loading", cover);
        menu.loadingNotice.Add<UiRect>().Fill();
        LoadManager.Spin(LoadingScene.AddNotice(menu.loadingNotice));
    }
}
