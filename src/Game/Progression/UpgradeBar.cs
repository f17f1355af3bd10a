using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the bar on which upgrades announce themselves: a drawer below the line with the money.</summary>
internal static class UpgradeBar
{
    private const float Top = 108, Width = 900;

    private static readonly Sprite Upward = Sprite.Icon("M5 12 L12 5 L19 12 M5 19 L12 12 L19 19", 2.4f);

    public static UpgradeNotifications Add(logicScript menu)
    {
        var canvas = Ui.Canvas("NotificationsCanvas", 25);
        canvas.TakesPointer = false;
        // As high as the bar's way, so that the bar is gone at its end.
        var drawer = Ui.Box(canvas.Object, "Drawer").At(Anchor.Top, 0, -Top, Width, UpgradeNotifications.Resting.Y);
        drawer.Object.Add<Mask>();
        var bar = Ui.Rectangle(drawer.Object, Theme.Surface, "Bar").At(Anchor.Center, 0, 0, Width, 68);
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
            notifications.messageText = Ui.Label(row, "", name: "Message").Sized(100, 48);
            notifications.messageText.Object.Rect!.Share = 1;
            notifications.timerText = Ui.Label(row, "", Theme.Small, Theme.Muted, Anchor.Right, name: "Time").Sized(250, 48);
        });
    }
}
