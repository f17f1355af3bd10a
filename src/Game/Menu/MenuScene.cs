using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>The main menu before a living picture, with its pages and panels.</summary>
public static class MenuScene
{
    public const string Name = "mainScene";

    public static void Build(Scene scene)
    {
        var stage = LobbyStage.Build(scene);

        // The controllers step before the pages, so that a key which opens a page is not also read by it.
        var controller = new SceneObject("Menu");
        var pages = controller.Add<UIManager>();
        controller.Add<CGameFSM>(switchboard =>
        {
            controller.Add<logicScript>(menu =>
            {
                menu.menuMusic = new SceneObject("Music").Add<AudioSource>(source => (source.Clip, source.Loop) = (Sounds.MenuMusic, true));
                menu.primaryClickSound = new SceneObject("Click").Add<AudioSource>(source => source.Clip = Sounds.Click);
                menu.purchase_sfx = new SceneObject("Pay").Add<AudioSource>(source => source.Clip = Sounds.Purchase);
                menu.secondClickSound = new SceneObject("Back").Add<AudioSource>(source => source.Clip = Sounds.Click);
                menu.gunSelecSound = new SceneObject("Gun").Add<AudioSource>(source => source.Clip = Sounds.Click);
                menu.matchmaking_sfx = new SceneObject("Search").Add<AudioSource>(source => source.Clip = Sounds.Click);
                menu.loadingCanvas = AddCover(menu);
                LobbyStage.Bind(menu, stage);
                menu.textPops = FeedbackTextPops.Build();
                MainMenuPage.Add(pages, menu);
                menu.topBarCanvas = TopBar.Add(menu);
                LobbyPages.Add(menu);
                VersusPage.Add(menu);
                UpgradeBar.Add(menu);
                menu.settingsCanvas = SettingsPage.Add(menu);
                menu.langCanvas = LanguagePage.Add(menu);
                AddLessonBar(menu);
                switchboard.Top_Left_MainMenuPanel = menu.topBarCanvas.Object.Find("Bar/Rank");
                switchboard.MenuObjects = [.. pages.m_lstOfPages.Select(page => page.Object), menu.topBarCanvas.Object];
            });
        });
        QuitPage.Add(pages);
        DeletePage.Add(pages);
        NotificationPage.Add(pages);
    }

    /// <summary>The line in which the lobby's lessons speak, hidden until one does.</summary>
    private static void AddLessonBar(logicScript menu)
    {
        menu.tutorialBarCanvas = PageKit.Canvas("Lesson", 20).Get<Canvas>()!;
        // Above the buttons that it speaks of.
        var row = Ui.Row(menu.tutorialBarCanvas.Object).Fill(PageKit.Edge, PageKit.Edge + MainMenuPage.WaysHeight + Theme.Space);
        (row.Align, row.Stretches) = (Anchor.BottomLeft, false);
        var panel = Ui.Panel(row.Object).Sized(900, 110);
        menu.tutorialBarText = Ui.Paragraph(panel.Object, "", color: Theme.Ink, align: Anchor.Left).Fill(28, 12, 28, 12);
        menu.tutorialBarText.MinSize = Theme.Small;
        menu.tutorialBarCanvas.Object.SetActive(false);
    }

    private static CanvasGroup AddCover(logicScript menu)
    {
        var cover = Ui.Canvas("Cover", 100).Object;
        Ui.Rectangle(cover, Theme.Night, "Night").TakesPointer = true;
        // The first time it follows the intro.
        if (Main.firstTimeForMenu)
            menu.introTitle = Wordmark.Add(Ui.Canvas("Title", 101).Object, StartScene.TitleHeight);
        return cover.Add<CanvasGroup>();
    }
}
