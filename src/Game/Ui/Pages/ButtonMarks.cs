using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>What a page lays over its buttons and cards: badges, locks, ticks and frames.</summary>
internal static class ButtonMarks
{
    private const string BadgeName = "Badge", LockName = "Lock", ChosenName = "Chosen";

    /// <summary>A badge at the corner with the number of new things behind the button; 0 removes it.</summary>
    public static void Badge(this Button button, int count)
    {
        var badge = button.Object.Find(BadgeName);
        badge?.SetActive(count > 0);
        if (count <= 0)
            return;
        if (badge == null)
        {
            var face = Ui.Rectangle(button.Object, Theme.Bad, BadgeName).At(Anchor.TopRight, 8, 8, 34, 34);
            (face.CornerSize, face.Shadow) = (17, 6);
            badge = face.Object;
            Ui.Heading(badge, "", 22, align: Anchor.Center).Fill(4, 4, 4, 4);
        }
        badge.GetAllBelow<Text>()[0].Value = count > 99 ? "99" : count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Locks a button and shows the reason below its name; null unlocks it.</summary>
    public static void Lock(this Button button, string? reason)
    {
        button.IsEnabled = reason == null;
        var cover = button.Object.Find(LockName);
        cover?.SetActive(reason != null);
        if (reason == null)
            return;
        if (cover == null)
        {
            var face = Ui.Rectangle(button.Object, Theme.Raised * 0.7f, LockName);
            (face.Color, face.CornerSize, face.Border, face.BorderColor) = (face.Color.WithAlpha(1), Theme.CornerSize, 1.5f, Theme.Line);
            cover = face.Object;
            var row = Ui.Row(cover, 10, "Reason").Pad(16, 8);
            PageKit.Picture(row.Object, MenuIcons.Lock, 30, Theme.Muted);
            var lines = Ui.Column(row.Object, 0, "Lines").Grow().Object;
            lines.Get<VerticalLayout>()!.SharesLength = true;
            Ui.Heading(lines, "", Theme.Small, Theme.Muted);
            Ui.Label(lines, "", 20, Theme.Ink);
        }
        var texts = cover.GetAllBelow<Text>();
        texts[0].Value = button.Label?.Value ?? "";
        texts[0].Object.SetActive(button.Label != null);
        texts[1].Value = reason;
    }

    /// <summary>Icon and text begin at the left edge, as in a list.</summary>
    public static Button FromLeft(this Button button)
    {
        button.Label!.Object.Parent!.Get<HorizontalLayout>()!.Align = Anchor.Left;
        return button;
    }

    /// <summary>A tick at the end of a button, to mark the selected one of several.</summary>
    public static Image Check(this Button button) =>
        Ui.Picture(button.Object, Theme.Check, Theme.Accent, "Mark").At(Anchor.Right, -20, 0, 40, 40);

    /// <summary>Frames the selected card or button, or removes the frame.</summary>
    public static void Choose(this SceneObject card, bool isChosen)
    {
        // PageKit.Card returns the card's column; the frame goes on the panel around it.
        var face = card.Get<Image>() == null ? card.Parent! : card;
        var frame = face.Find(ChosenName);
        if (frame == null && isChosen)
        {
            var image = Ui.Rectangle(face, Theme.Accent.WithAlpha(0.07f), ChosenName);
            (image.CornerSize, image.Border, image.BorderColor) = (Theme.CornerSize, 3, Theme.Accent);
            image.Object.Rect!.IgnoresLayout = true;
            frame = image.Object;
        }
        frame?.SetActive(isChosen);
    }
}

/// <summary>The price on a button.</summary>
internal sealed class PriceTag : Component
{
    private Image _currency = null!;

    public Text Amount { get; private set; } = null!;

    public Button Button { get; private set; } = null!;

    /// <param name="canPay">False shows the amount in red.</param>
    public void Show(Sprite currency, string amount, bool canPay = true)
    {
        _currency.Sprite = currency;
        Amount.Value = amount;
        Amount.Color = canPay ? Theme.Ink : Theme.Bad;
    }

    internal void Build(Button button, Sprite currency, string amount)
    {
        Button = button;
        var content = button.Label!.Object.Parent!;
        content.Rect!.Fill(16, 8, 8, 8);
        button.Label.Grow();
        var chip = Ui.Rectangle(content, Theme.Night.WithAlpha(0.88f), "Price").Hug();
        chip.CornerSize = 4;
        var row = Ui.Row(chip.Object, 8).Pad(14, 4);
        _currency = PageKit.Picture(row.Object, currency, 30);
        Amount = PageKit.Heading(row.Object, "", 28);
        Show(currency, amount);
    }
}
