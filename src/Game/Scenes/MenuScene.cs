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
                menu.settingsCanvas = SettingsPanel.Add(menu);
                menu.langCanvas = SettingsPanel.AddLanguages(menu);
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
        main.BGCanvas = background;
        main.Object.Add<NewUI_MainMenu>();
        var column = Ui.Box(main.Object, "Column").At(Anchor.Left, Edge, -20, 640, 700).Object;
        // Where the window is hardly wider than high, units are small.
        column.Add<RectTransformResizerScript>(resizer =>
            (resizer._ScaleValForLongPhone, resizer._ScaleValForNormalPhone, resizer._ScaleValForPad) = (1, 1, 1.2f));
        menu.menuTitle = Wordmark.Add(column, TitleHeight).At(Anchor.TopLeft, 0, 0, TitleHeight * Wordmark.Aspect, TitleHeight);

        var duel = MenuParts.Button(column, "Duel", main.CLick_PVP, ButtonLook.Primary).At(Anchor.TopLeft, 0, -228, 460, 124);
        duel.Label!.Size = 52;
        AddLight(duel.Object, 460);
        duel.Label.Object.MoveToLast();
        AddChoice(0, "Settings", menu.handleSettingsButton, MenuIcons.Settings);
        AddChoice(1, "Language", menu.setLangCanvas, MenuIcons.Language);
        AddChoice(2, "Quit", () => pages.ShowPage(EUIPageId.QUIT_PAGE), HudIcons.Leave);

        void AddChoice(int number, string term, Action onClick, Sprite icon)
        {
            var button = MenuParts.Button(column, term, onClick, ButtonLook.Quiet, icon).At(Anchor.TopLeft, 0, -384 - number * 78, 460, 68);
            button.Label!.Align = Anchor.Left;
        }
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
