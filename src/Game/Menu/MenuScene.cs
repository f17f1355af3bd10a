using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>The main menu before a living picture, with its pages and panels.</summary>
public static class MenuScene
{
    public const string Name = "mainScene";

    /// <summary>From the window's left edge to the menu.</summary>
    private const float Edge = 104;

    private const float TitleHeight = 92;
    private const float ButtonWidth = 460;

    public static void Build(Scene scene)
    {
        MenuStage.Build(scene);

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
                menu.loadingCanvas = AddCover(menu);
                menu.textPops = FeedbackTextPops.Build();
                AddMainMenu(pages, menu);
                menu.topBarCanvas = TopBar.Add(menu);
                UpgradeBar.Add(menu);
                menu.settingsCanvas = SettingsPanel.Add(menu);
                menu.langCanvas = SettingsPanel.AddLanguages(menu);
                AddLessonBar(menu);
                switchboard.Top_Left_MainMenuPanel = menu.topBarCanvas.Object.Find("Bar/Rank");
                switchboard.MenuObjects = [.. pages.m_lstOfPages.Select(page => page.Object), menu.topBarCanvas.Object];
            });
        });
        MenuDialogs.Add(pages);
    }

    private static void AddMainMenu(UIManager pages, logicScript menu)
    {
        var background = Ui.Canvas("BGCanvas", -8);
        var common = new SceneObject($"{EUIPageId.COMMONBG}", background.Object, active: false);
        common.Add<UiRect>().Fill();
        Ui.Picture(common, MenuIcons.Shade, name: "Shade").Stretched(0, 0.56f).PreservesAspect = false;
        pages.m_lstOfPages.Add(common.Add<CommonBgScript>(page => page.m_PageId = EUIPageId.COMMONBG));

        var main = MenuParts.Page<Main_Menu>(pages, EUIPageId.MAIN_MENU_PAGE, 0);
        var column = Ui.Box(main.Object, "Column").At(Anchor.Left, Edge, -20, 640, 700).Object;
        // Where the window is hardly wider than high, units are small.
        column.Add<RectTransformResizerScript>(resizer =>
            (resizer._ScaleValForLongPhone, resizer._ScaleValForNormalPhone, resizer._ScaleValForPad) = (1, 1, 1.2f));
        menu.menuTitle = Wordmark.Add(column, TitleHeight).At(Anchor.TopLeft, 0, 0, TitleHeight * Wordmark.Aspect, TitleHeight);

        var list = Ui.Column(column, 10, "Buttons").At(Anchor.TopLeft, 0, -228, ButtonWidth, 480).Object;
        main.Object.Add<NewUI_MainMenu>(choice =>
        {
            choice.ModesPanelAspectRatio = column.Add<AspectFitter>(fitter => fitter.Aspect = 640f / 700);
            choice.PVP_ModeButton = AddDuel(list, choice.CLick_PVP);
            choice.OtherModes = Ui.Row(list, 10, "Modes").Sized(ButtonWidth, 84).Object;
            choice.OtherModes.Get<HorizontalLayout>()!.SharesLength = true;
            choice.Glory_ModeButton = AddMode("Glory", choice.CLick_GLORY);
            choice.Play_with_Friends_Button = AddMode("Friends", choice.CLick_PLAY_WITH_FRIENDS);
            choice.Campaign_ModeButton = AddMode("Campaign", choice.CLick_CAMPAING);

            Button AddMode(string term, Action onClick)
            {
                var button = MenuParts.Button(choice.OtherModes, term, onClick);
                button.Label!.Size = 24;
                return button;
            }
        });
        Ui.Box(list, "Gap").Sized(ButtonWidth, 12);
        AddChoice("Settings", menu.handleSettingsButton, MenuIcons.Settings);
        AddChoice("Language", menu.setLangCanvas, MenuIcons.Language);
        AddChoice("Quit", () => pages.ShowPage(EUIPageId.QUIT_PAGE), HudIcons.Leave);

        void AddChoice(string term, Action onClick, Sprite icon)
        {
            var button = MenuParts.Button(list, term, onClick, ButtonLook.Quiet, icon).Sized(ButtonWidth, 68);
            button.Label!.Align = Anchor.Left;
        }
    }

    private static Button AddDuel(SceneObject list, Action onClick)
    {
        var duel = MenuParts.Button(list, "Duel", onClick, ButtonLook.Primary).Sized(ButtonWidth, 124);
        duel.Label!.Size = 52;
        AddLight(duel.Object, ButtonWidth);
        duel.Label.Object.MoveToLast();
        return duel;
    }

    /// <summary>The line in which the lobby's lessons speak, hidden until one does.</summary>
    private static void AddLessonBar(logicScript menu)
    {
        menu.tutorialBarCanvas = Ui.Canvas("Lesson", 20);
        var panel = Ui.Panel(menu.tutorialBarCanvas.Object).At(Anchor.BottomLeft, Edge, 36, 900, 110);
        menu.tutorialBarText = Ui.Paragraph(panel.Object, "", color: Theme.Ink, align: Anchor.Left).Fill(28, 12, 28, 12);
        menu.tutorialBarText.MinSize = Theme.Small;
        menu.tutorialBarCanvas.Object.SetActive(false);
    }

    /// <summary>A light that runs over the button now and then.</summary>
    private static void AddLight(SceneObject button, float width)
    {
        var window = Ui.Box(button, "Light").Object;
        window.Add<Mask>();
        var light = Ui.Picture(window, MenuIcons.Light, name: "Ray").At(Anchor.Center, -width, 0, 160, 140);
        light.Object.Add<Shiner>(shiner =>
        {
            (shiner.startPos, shiner.endPos) = (new(-width, 0, 0), new(width, 0, 0));
            (shiner.shineTime, shiner.triggerTimeMin, shiner.triggerTimeMax) = (0.9f, 4, 7);
        });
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

    private static Image Stretched(this Image image, float from, float to)
    {
        image.Object.Rect!.Stretch(new(from, 0), new(to, 1), default, default);
        return image;
    }
}
