using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the line with the player's rank at the left, and energy and money at the right.</summary>
internal static class TopBar
{
    private const float Height = PageKit.HeadHeight, BadgeSize = 92;

    public static Canvas Add(logicScript menu)
    {
        var canvas = PageKit.Canvas("Top bar", 5).Get<Canvas>()!;
        var bar = Ui.Box(canvas.Object, "Bar");
        bar.MaxWidth = PageKit.Widest;
        bar.Stretch(new(0, 1), new(1, 1), new(PageKit.Edge, -PageKit.HeadTop - Height), new(-PageKit.Edge, -PageKit.HeadTop));
        var rank = Ui.Box(bar.Object, "Rank").Object;
        AddRank(menu, rank);
        canvas.Object.Add<RankPlace>(place => place.Rank = rank.Add<CanvasGroup>());

        var money = Ui.Row(bar.Object, 14, "Money");
        money.Align = Anchor.Right;
        money.Stretches = true;
        money.Object.Rect!.Stretch(new(0.4f, 0), new(1, 1), default, default);
        var energy = Chip(money.Object, HudIcons.Energy, 292);
        energy.GetAllBelow<Image>()[1].Color = Theme.Accent;
        menu.topBarEnergyRemainingText = Reading(energy, 60, 100);
        menu.topBarEnergyTimerText = Ui.Label(energy, "", Theme.Small, Theme.Muted, Anchor.Right).At(Anchor.Right, -20, 0, 110, 40);
        menu.topBarEnergySliderObj = Ui.Bar(energy);
        menu.topBarEnergySliderObj.Object.Parent!.Rect!.Stretch(default, new(1, 0), new(8, 4), new(-8, 9));
        menu.topBarCoinsText = Reading(Chip(money.Object, MenuIcons.Coins, 190), 64, 110);
        menu.topBarCurrencyText = Reading(Chip(money.Object, MenuIcons.Cash, 160), 64, 80);
        return canvas;
    }

    private static void AddRank(logicScript menu, SceneObject bar)
    {
        menu.topBarRankIconTexture = Ui.Picture(bar, null, name: "Badge").At(Anchor.Left, -8, 0, BadgeSize, BadgeSize);
        menu.topBarPlayerNameText = Ui.Heading(bar, "", Theme.Body).At(Anchor.TopLeft, BadgeSize + 6, 2, 300, 32);
        menu.topBarRankNameText = Ui.Label(bar, "", 20, Theme.Muted).At(Anchor.TopLeft, BadgeSize + 6, -28, 300, 26);
        menu.topBarRankBar = Ui.Bar(bar, color: Theme.Good);
        menu.topBarRankBar.Object.Parent!.Rect!.At(Anchor.BottomLeft, BadgeSize + 6, 0, 240, 6);
        menu.topBarPlayerNameText.Shadow = menu.topBarRankNameText.Shadow = new(0, -2);
    }

    private static SceneObject Chip(SceneObject row, Sprite icon, float width)
    {
        var chip = Ui.Rectangle(row, Theme.Surface, "Chip").Sized(width, Height);
        // Grows from its middle.
        chip.Object.Rect!.Pivot = new(0.5f);
        chip.CornerSize = Theme.CornerSize;
        chip.Border = 1.5f;
        chip.BorderColor = Theme.Line;
        Ui.Picture(chip.Object, icon, name: "Icon").At(Anchor.Left, 16, 0, 34, 34);
        return chip.Object;
    }

    private static Text Reading(SceneObject chip, float x, float width) => Ui.Heading(chip, "", 28).At(Anchor.Left, x, 0, width, 40);
}

/// <summary>Hides the player's rank where a page has its heading.</summary>
internal sealed class RankPlace : Behaviour
{
    public CanvasGroup Rank { get; set; } = null!;

    protected override void LateFrame()
    {
        var isTaken = false;
        foreach (var canvas in World.Canvases)
            isTaken |= canvas.Object.IsActive && canvas.Object.Get<PageHead>() != null;
        Rank.Alpha = isTaken ? 0 : 1;
    }
}
