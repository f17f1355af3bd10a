using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>Builds the main menu at the left of its living picture: the title, the modes, and what belongs to the program.</summary>
internal static class MainMenuPage
{
    public const float Edge = 104;

    private const float Width = 640, Height = 700, ButtonWidth = 460, TitleHeight = 92;

    public static void Add(UIManager pages, logicScript menu)
    {
        AddBackground(pages);
        var page = PageKit.Page<Main_Menu>(pages, EUIPageId.MAIN_MENU_PAGE);
        var row = Ui.Row(page.Object).Fill(Edge, top: PageKit.HeadHeight);
        (row.Align, row.Stretches) = (Anchor.Left, false);
        var column = Ui.Column(row.Object, 10).Sized(Width, Height);
        (column.Align, column.Stretches) = (Anchor.Left, false);

        var list = column.Object;
        menu.menuTitle = Wordmark.Add(list, TitleHeight).Sized(TitleHeight * Wordmark.Aspect, TitleHeight);
        PageKit.Space(list, 110);
        page.Object.Add<NewUI_MainMenu>(choice =>
        {
            choice.ModesPanelAspectRatio = list.Add<AspectFitter>(fitter => fitter.Aspect = Width / Height);
            choice.PVP_ModeButton = AddDuel(list, choice.CLick_PVP);
            choice.OtherModes = PageKit.Line(list, 84).Rect!.Sized(ButtonWidth, 84).Object;
            choice.OtherModes.Get<HorizontalLayout>()!.SharesLength = true;
            choice.Glory_ModeButton = AddMode("Glory", choice.CLick_GLORY);
            choice.Play_with_Friends_Button = AddMode("Friends", choice.CLick_PLAY_WITH_FRIENDS);
            choice.Campaign_ModeButton = AddMode("Campaign", choice.CLick_CAMPAING);

            Button AddMode(string term, Action onClick) => PageKit.Button(choice.OtherModes, term, onClick);
        });
        PageKit.Space(list, 2);
        AddChoice("Settings", menu.handleSettingsButton, MenuIcons.Settings);
        AddChoice("Language", menu.setLangCanvas, MenuIcons.Language);
        AddChoice("Quit", () => pages.ShowPage(EUIPageId.QUIT_PAGE), HudIcons.Leave);

        void AddChoice(string term, Action onClick, Sprite icon) =>
            PageKit.Button(list, term, onClick, ButtonLook.Quiet, icon).Sized(ButtonWidth, 68).FromLeft();
    }

    private static void AddBackground(UIManager pages)
    {
        var common = new SceneObject($"{EUIPageId.COMMONBG}", Ui.Canvas("BGCanvas", -8).Object, active: false);
        common.Add<UiRect>().Fill();
        var shade = Ui.Picture(common, MenuIcons.Shade, name: "Shade");
        shade.PreservesAspect = false;
        shade.Object.Rect!.Stretch(default, new(0.56f, 1), default, default);
        pages.m_lstOfPages.Add(common.Add<CommonBgScript>(page => page.m_PageId = EUIPageId.COMMONBG));
    }

    private static Button AddDuel(SceneObject list, Action onClick)
    {
        var duel = PageKit.Button(list, "Duel", onClick, ButtonLook.Primary).Sized(ButtonWidth, 124);
        duel.Label!.Size = 52;
        AddLight(duel.Object);
        return duel;
    }

    /// <summary>A light that runs over the button now and then.</summary>
    private static void AddLight(SceneObject button)
    {
        var window = Ui.Box(button, "Light").Object;
        window.Add<Mask>();
        var light = Ui.Picture(window, MenuIcons.Light, name: "Ray").At(Anchor.Center, -ButtonWidth, 0, 160, 140);
        light.Object.Add<Shiner>(shiner =>
        {
            (shiner.startPos, shiner.endPos) = (new(-ButtonWidth, 0, 0), new(ButtonWidth, 0, 0));
            (shiner.shineTime, shiner.triggerTimeMin, shiner.triggerTimeMax) = (0.9f, 4, 7);
        });
        button.Find("Content")!.MoveToLast();
    }
}
