using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the bar on which upgrades announce themselves, below the top bar.</summary>
internal static class UpgradeBar
{
    private const float Top = 112, Width = 810, Height = 68;

    private static readonly Sprite Upward = Sprite.Icon("M5 12 L12 5 L19 12 M5 19 L12 12 L19 19", 2.4f);

    public static UpgradeNotifications Add(logicScript menu)
    {
        // Right behind the top bar, so that this bar slides out from under it.
        var canvas = Ui.Canvas("NotificationsCanvas", menu.topBarCanvas.Order - 1);
        canvas.TakesPointer = false;
        // Its units keep step with those of the top bar.
        canvas.Object.Add<CanvasResizerScript>(fit => (fit._valForLongPhone, fit._valForNormalPhone, fit._valForPad) = (1, 1, 0.63f));
        // The bar slides down into this place, and up again.
        var place = Ui.Box(canvas.Object, "Place").At(Anchor.Top.ToVector(), new(0, -Top - Height / 2), new(Width, Height));
        var bar = Ui.Rectangle(place.Object, Theme.Surface, "Bar").At(Anchor.Center, 0, 0, Width, Height);
        bar.CornerSize = Theme.CornerSize;
        bar.Border = 1.5f;
        bar.BorderColor = Theme.Line;
        bar.Object.LocalPosition = UpgradeNotifications.Resting;

        var row = Ui.Row(bar.Object, Theme.Space, "Row").Fill(Theme.Space, 0, 1.5f * Theme.Space).Object;
        Ui.Picture(row, Upward, Theme.Accent, "Icon").Sized(38, 38);
        return canvas.Object.Add<UpgradeNotifications>(notifications =>
        {
            notifications.logics = menu;
            notifications.notifBar = bar.Object.Rect!;
            notifications.fading = bar.Object.Add<CanvasGroup>();
            notifications.messageText = Ui.Label(row, "", name: "Message").Sized(100, 48);
            notifications.messageText.Object.Rect!.Share = 1;
            notifications.timerText = Ui.Label(row, "", Theme.Small, Theme.Muted, Anchor.Right, name: "Time").Sized(250, 48);
        });
    }
}
