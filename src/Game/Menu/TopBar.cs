using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the top bar, with the player's rank at the left, and energy and money at the right.</summary>
internal static class TopBar
{
    private const float Height = PageKit.HeadHeight, BadgeSize = 92;

    public static Canvas Add(logicScript menu)
    {
        var canvas = PageKit.Canvas("Top bar", 5).Get<Canvas>()!;
        var bar = Ui.Box(canvas.Object, "Bar");
        bar.MaxWidth = PageKit.MaxWidth;
        bar.Stretch(new(0, 1), new(1, 1), new(PageKit.Edge, -PageKit.HeadTop - Height), new(-PageKit.Edge, -PageKit.HeadTop));
        var rank = Ui.Box(bar.Object, "Rank").Object;
        AddRank(menu, rank);
        canvas.Object.Add<RankVisibility>(visibility => visibility.Rank = rank.Add<CanvasGroup>());

        var money = Ui.Row(bar.Object, 14, "Money");
        money.Align = Anchor.Right;
        money.Object.Add<LessonGate>();
        menu.thermalMainText = Reading(Chip(money.Object, HudIcons.Thermal, 124, menu.BuyThermalButtonv1));
        menu.topBarPillsText = Reading(Chip(money.Object, HudIcons.Pill, 124, menu.BuyPillsButton));
        var energy = Chip(money.Object, HudIcons.Energy, 292, menu.BuyEnergyButtonv1);
        energy.GetAllBelow<Image>()[1].Color = Theme.Accent;
        menu.topBarEnergyRemainingText = Reading(energy);
        menu.topBarEnergyTimerText = PageKit.Label(energy, "", Theme.Small, Theme.Muted, Anchor.Right);
        menu.topBarEnergyClickButtonObj = PageKit.Picture(energy, MenuIcons.More, 24, Theme.Accent).Object;
        menu.topBarEnergySliderObj = Ui.Bar(energy);
        var track = menu.topBarEnergySliderObj.Object.Parent!.Rect!;
        track.IgnoresLayout = true;
        track.Stretch(default, new(1, 0), new(8, 4), new(-8, 9));
        menu.topBarCoinsText = Reading(Chip(money.Object, MenuIcons.Coins, 190, menu.BuyCoinsButton));
        menu.topBarCurrencyText = Reading(Chip(money.Object, MenuIcons.Cash, 160, menu.BuyPremiumCurrencyButton));
        return canvas;
    }

    private static void AddRank(logicScript menu, SceneObject bar)
    {
        var profile = Ui.Hotspot(bar, menu.OnNewProfileClick, "Profile").At(Anchor.TopLeft, 0, 0, 456, BadgeSize + 24);
        profile.Object.Add<LessonGate>();
        // Keeps rank and experience legible in front of whatever the camera sees.
        var plate = Ui.Rectangle(bar, Theme.Surface, "Plate").At(Anchor.TopLeft, 0, 0, 456, BadgeSize + 24);
        (plate.CornerSize, plate.Border, plate.BorderColor) = (Theme.CornerSize, 1.5f, Theme.Line);
        // It covers the button, so it lights up in its place.
        (profile.Face, profile.HoverBorder) = (plate, Theme.Accent);
        var line = Ui.Row(plate.Object, 6).Pad(12, 8).Object;
        menu.topBarRankIconTexture = Ui.Picture(PageKit.Place(line, BadgeSize), null, name: "Badge").Fill(bottom: -14, top: -14);
        var texts = Ui.Column(line, 0, "Texts").Sized(320, 0).Object;
        menu.topBarPlayerNameText = PageKit.Heading(texts, "", Theme.Body).Sized(0, 32);
        menu.topBarRankNameText = PageKit.Label(texts, "", 20, Theme.Ink.WithAlpha(0.85f)).Sized(0, 26);
        menu.topBarRankBar = Ui.Bar(texts, color: Theme.Good);
        menu.topBarRankBar.Object.Parent!.Rect!.Sized(0, 6);
        var foot = PageKit.Line(texts, 24);
        menu.rankXPText = PageKit.Label(foot, "", 18, Theme.Ink).Grow();
        RankStars.Add(menu, foot);
        menu.topBarPlayerNameText.Shadow = menu.topBarRankNameText.Shadow = new(0, -2);
    }

    /// <returns>A counter that keeps its width whatever its number. A click on it offers more.</returns>
    private static SceneObject Chip(SceneObject row, Sprite icon, float width, Action getMore)
    {
        var chip = Ui.Rectangle(row, Theme.Surface, "Chip").Sized(width, Height);
        // The counter pops from its middle.
        chip.Object.Rect!.Pivot = new(0.5f);
        chip.CornerSize = Theme.CornerSize;
        chip.Border = 1.5f;
        chip.BorderColor = Theme.Line;
        chip.TakesPointer = true;
        var button = chip.Object.Add<Button>();
        (button.Face, button.HoverBorder) = (chip, Theme.Accent);
        button.Clicked += logicScript.Click;
        button.Clicked += getMore;
        var line = chip.Object.Add<HorizontalLayout>().Pad(16, 8);
        (line.Spacing, line.Stretches) = (12, true);
        PageKit.Picture(chip.Object, icon, 34);
        PageKit.Light(chip.Object, width, Height, 0.5f);
        return chip.Object;
    }

    private static Text Reading(SceneObject chip) => PageKit.Heading(chip, "", 28).Grow();
}

/// <summary>Hides the player's rank and the main menu while a page with a heading is open: both would be in its way.</summary>
internal sealed class RankVisibility : Behaviour
{
    public CanvasGroup Rank { get; set; } = null!;

    protected override void LateFrame()
    {
        var isHidden = false;
        foreach (var canvas in World.Canvases)
            isHidden |= canvas.Object.IsActive && canvas.Object.Get<PageHead>() != null;
        Rank.Alpha = isHidden ? 0 : 1;
        // Its alpha is left to its own fade.
        UIManager.S_UIManager?.GetPageByEnum(UIPage.EUIPageId.MAIN_MENU_PAGE)?.Object.Get<Canvas>()!.IsEnabled = !isHidden;
    }
}
