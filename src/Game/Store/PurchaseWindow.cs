using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Asks whether a pack is to be bought, pays for it with play money, and says that no real money moves. It lasts for one purchase.</summary>
internal sealed class PurchaseWindow : Component
{
    private const int Order = PageKit.DialogOrder + 5;

    private CIAPHelper _shop = null!;
    private string _product = "";
    private SceneObject _waiting = null!;
    private SceneObject _failed = null!;
    private SceneObject _tooDear = null!;
    private bool _isReported;

    /// <summary>With a decimal point in every language, as the store writes its prices.</summary>
    private static string PurseText => ScriptLocalization.Get(
        "Purse holds", "$" + (PlayMoney.Cents / 100m).ToString("F2", CultureInfo.InvariantCulture));

    public static PurchaseWindow Open(CIAPHelper shop, string product)
    {
        // The menu may have been open since yesterday.
        PlayMoney.CountDay();
        var page = PageKit.HiddenCanvas("Purchase", Order);
        var window = page.Add<PurchaseWindow>();
        (window._shop, window._product) = (shop, product);
        window.Build(page);
        page.SetActive(true);
        return window;
    }

    /// <summary>Leaving the menu cancels the purchase.</summary>
    protected override void Destroyed() => Report(isPaid: false);

    private void Build(SceneObject page)
    {
        var product = _shop.getProductIDFromProducts(_product);
        var panel = PageKit.Dialog(page, "Purchase", Object.Destroy, 860);
        var goods = PageKit.Line(panel, 130, Anchor.Center);
        PageKit.Picture(goods, product < Main.FirstGoldProduct ? MenuIcons.Coins : MenuIcons.Cash, 110);
        PageKit.Heading(goods, Numbers.Grouped(Main.getProductValue(product)), 84);
        PageKit.Heading(panel, Main.getProductPrice(product).Trim(), Theme.Large, Theme.Muted, Anchor.Center);
        PageKit.Heading(panel, PurseText, Theme.Body, Theme.Ink, Anchor.Center);
        PageKit.Paragraph(panel, "", Theme.Body, Theme.Good, Anchor.Center).Says("No real money");
        PageKit.Answers(panel, ("BUY", Confirm, ButtonLook.Primary), ("Cancel", Object.Destroy, ButtonLook.Secondary));

        _waiting = PageKit.Next(panel, "Buying");
        PageKit.Waiting(_waiting);
        _failed = PageKit.Next(panel, "Failed");
        PageKit.Message(_failed, "Purchase failed");
        _tooDear = PageKit.Paragraph(_failed, "", Theme.Body, Theme.Muted, Anchor.Center).Says("Purse too small").Object;
        PageKit.Answers(_failed, ("OK", Object.Destroy, ButtonLook.Primary));
    }

    /// <summary>Pays, if there is still a connection.</summary>
    private void Confirm()
    {
        if (_waiting.IsActiveSelf)
            return;
        _waiting.SetActive(true);
        COrvikNetworkManager.instance.CheckInternet(
            isOnline =>
            {
                if (!IsAlive)
                    return;
                var isPaid = isOnline && Main.PriceInCents(_shop.getProductIDFromProducts(_product)) is { } price && PlayMoney.TryPay(price);
                _tooDear.SetActive(isOnline);
                Report(isPaid);
                if (isPaid)
                    Object.Destroy();
                else
                    _failed.SetActive(true);
            },
            showLoading: false);
    }

    private void Report(bool isPaid)
    {
        if (_isReported)
            return;
        _isReported = true;
        if (isPaid)
            _shop.ProcessPurchase(_product);
        else
            _shop.OnPurchaseFailed(_product, "Not confirmed");
    }
}
