using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Asks whether to pay gold for finishing an upgrade at once. The dialog closes by itself when the upgrade is ready.</summary>
internal sealed class InstantUpgradeDialog : Behaviour
{
    private int _timer;

    public static void Open(int timer, Action pay)
    {
        var page = PageKit.HiddenCanvas("Instant upgrade", PageKit.DialogOrder);
        page.Add<InstantUpgradeDialog>()._timer = timer;
        var panel = PageKit.Dialog(page, "Instant", page.Destroy);
        PageKit.Message(panel, "Finish now");
        var price = PageKit.Line(panel, 110, Anchor.Center);
        PageKit.Picture(price, MenuIcons.Cash, 90);
        PageKit.Heading(price, Numbers.Grouped(UpgradeTimers.PremiumCurrencyData[timer]), 84);
        PageKit.Answers(panel, ("Instant", Agree, ButtonLook.Primary), ("Cancel", page.Destroy, ButtonLook.Secondary));
        page.SetActive(true);

        void Agree()
        {
            page.Destroy();
            pay();
        }
    }

    protected override void Frame()
    {
        if (!UpgradeTimers.IsRunning(_timer))
            Object.Destroy();
    }
}
