using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>
/// Builds the lobby's main page around the soldier: the title and the modes at the right, and along the bottom
/// the buttons for rifles, upgrades, gear and store, and those for settings, language and quitting.
/// </summary>
internal static class MainMenuPage
{
    private const float FootHeight = 120, Width = 560, Height = 700, ButtonWidth = Width, LobbyButtonWidth = 226, ProgramButtonWidth = 178, TitleHeight = 78;

    public static void Add(UIManager pages, logicScript menu)
    {
        AddBackground(pages);
        var page = PageKit.Page<Main_Menu>(pages, EUIPageId.MAIN_MENU_PAGE);
        AddShade(page.Object);
        // In a tall window the buttons start lower, in a wide one they are larger.
        const float Top = PageKit.HeadTop + PageKit.HeadHeight + 56;
        var frame = Ui.Box(page.Object).Fill(PageKit.Edge, right: PageKit.Edge);
        var place = Ui.Box(frame.Object, "Modes").Fill(top: Top).Object;
        place.Add<panelMoverScript>(mover =>
        {
            mover.isStretchedOut = true;
            (mover._valForLongPhone, mover._valForNormalPhone, mover._valForPad) = (new(0, Top, 0), new(0, Top, 0), new(0, Top + 70, 0));
        });
        var row = Ui.Row(place);
        (row.Align, row.Stretches) = (Anchor.TopRight, false);
        var column = Ui.Column(row.Object, 10).Sized(Width, Height);
        (column.Align, column.Stretches) = (Anchor.TopLeft, false);
        // Keeps its top right corner in place when it is scaled.
        column.Object.Rect!.Pivot = Vector2.One;
        column.Object.Add<RectTransformResizerScript>(size => (size._ScaleValForLongPhone, size._ScaleValForNormalPhone, size._ScaleValForPad) = (1.12f, 1, 1));

        var list = column.Object;
        menu.menuTitle = Wordmark.Add(list, TitleHeight).Sized(TitleHeight * Wordmark.Aspect, TitleHeight);
        PageKit.Space(list, 130);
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
        var ranking = PageKit.Button(list, "Leaderboard", menu.handlePlayMenuLeaderboardButton, ButtonLook.Quiet, MenuIcons.Podium).Sized(ButtonWidth, 68).FromLeft();
        // The outline keeps the text legible in front of drifting dust, which can be as light as the letters.
        (ranking.Label!.Outline, ranking.Label.OutlineColor) = (1.5f, Theme.Night.WithAlpha(0.5f));

        var foot = Ui.Column(page.Object, 24, "Foot").Fill(PageKit.Edge, PageKit.Edge, PageKit.Edge);
        foot.Align = Anchor.Bottom;
        // Lines up with the ends of the top bar, however wide the window is.
        frame.MaxWidth = foot.Object.Rect!.MaxWidth = PageKit.MaxWidth;
        MissionsWidget.Add(menu, foot.Object);
        var line = PageKit.Line(foot.Object, FootHeight);
        AddLobbyButtons(menu, page.Object.Get<NewUI_MainMenu>()!, line);
        PageKit.Spring(line);
        AddProgramButtons(line, menu, pages);
    }

    private static void AddLobbyButtons(logicScript menu, NewUI_MainMenu modes, SceneObject line)
    {
        var bar = Ui.Row(line, name: "Lobby").Sized(4 * LobbyButtonWidth, FootHeight).Object;
        var armoury = AddFootButton(bar, "Armory", LobbyIcons.Rifle, menu.handleMainArmoryButton);
        var upgrades = AddFootButton(bar, "Upgrades", LobbyIcons.Barrel, menu.handleMainUpgradesButton);
        var gear = AddFootButton(bar, "Gear", LobbyIcons.Vest, menu.handleMainGearButton);
        // Their pages click as they open, a moment later.
        foreach (var item in new[] { armoury, upgrades, gear })
            item.Button.Clicked -= logicScript.Click;
        AddFootButton(bar, "Store", MenuIcons.Store, menu.BuyPremiumCurrencyButton).Button.Object.Add<LessonGate>();
        (menu.mainPageArmoryNotification, menu.mainPageUpgradeNotification, menu.mainPageGearNotification) = (armoury.Badge, upgrades.Badge, gear.Badge);
        (modes.Armory_Button, modes.Upgrade_Button, modes.Gears_Button) = (armoury.Button, upgrades.Button, gear.Button);
    }

    private static void AddProgramButtons(SceneObject line, logicScript menu, UIManager pages)
    {
        var bar = Ui.Row(line, name: "Program").Sized(3 * ProgramButtonWidth, FootHeight).Object;
        AddFootButton(bar, "Settings", MenuIcons.Settings, menu.handleSettingsButton).Button.Object.Add<LessonGate>();
        AddFootButton(bar, "Language", MenuIcons.Language, menu.setLangCanvas);
        AddFootButton(bar, "Quit", HudIcons.Leave, () => pages.ShowPage(EUIPageId.QUIT_PAGE));
    }

    private static ItemButton AddFootButton(SceneObject bar, string term, Sprite icon, Action go)
    {
        var button = new ItemButton(bar, term, icon, go);
        // Without the line for a level, the name is centred.
        button.Level.Object.SetActive(false);
        return button;
    }

    private static void AddBackground(UIManager pages)
    {
        var common = new SceneObject($"{EUIPageId.COMMONBG}", Ui.Canvas("BGCanvas", -8).Object, active: false);
        common.Add<UiRect>().Fill();
        pages.m_lstOfPages.Add(common.Add<CommonBgScript>(page => page.m_PageId = EUIPageId.COMMONBG));
    }

    /// <summary>Darkens the landscape behind the page's text. On other pages, texts stand on panels.</summary>
    private static void AddShade(SceneObject page)
    {
        var shade = Ui.Picture(page, MenuIcons.Shade, name: "Shade");
        shade.PreservesAspect = false;
        shade.Object.Rect!.Stretch(new(0.5f, 0), new(1, 1), default, default);
        // The gradient is dark at its left end, so it is mirrored.
        shade.Object.LocalScale = new(-1, 1, 1);
    }

    private static Button AddDuel(SceneObject list, Action onClick)
    {
        var duel = DuelPrice.Add(list, onClick).Sized(ButtonWidth, 124);
        duel.Label!.Size = 52;
        // A shine runs over the button now and then.
        PageKit.Light(duel.Object, ButtonWidth, 140, 0.9f, (4, 7));
        duel.Object.Find("Content")!.MoveToLast();
        return duel;
    }
}
