using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the store: a tab for each kind of goods, and a card for each pack.</summary>
internal static class StorePage
{
    private const int Order = 3;

    public static void Add(logicScript menu)
    {
        var page = PageKit.HiddenCanvas("Store", Order);
        menu.inappCanvas = page.Get<Canvas>();
        var shop = page.Add<Shop_Script>(shop => shop.m_PageId = UIPage.EUIPageId.SHOP_PAGE);
        menu.shopObj = shop;
        var sheet = PageKit.Sheet(page, "Store", shop.OnBackClick);
        shop.Headers = PageKit.Tabs(sheet,
            ("Pills", HudIcons.Pill, () => shop.OnHeaderClick(Shop_Script.PILLS)),
            ("Gold", MenuIcons.Cash, () => shop.OnHeaderClick(Shop_Script.GOLD)),
            ("Coins", MenuIcons.Coins, () => shop.OnHeaderClick(Shop_Script.COINS)),
            ("Thermal", HudIcons.Thermal, () => shop.OnHeaderClick(Shop_Script.THERMAL)),
            ("Energy", HudIcons.Energy, () => shop.OnHeaderClick(Shop_Script.ENERGY)));
        menu.inappGoldBuyText = PageKit.Heading(sheet, "", Theme.Large, Theme.Accent, Anchor.Center).Says("Not enough money").Object;
        shop.MoneyNote = PageKit.Label(sheet, "", Theme.Large, Theme.Good, Anchor.Center).Says("No real money").Object;

        shop.Panels = [.. shop.Headers.Buttons.Select(_ => Ui.Column(sheet, 20, "Goods").Grow().Object)];
        var pills = PageKit.Cards(shop.Panels[Shop_Script.PILLS], PackCard.Width, PackCard.Height);
        var gold = PageKit.Cards(shop.Panels[Shop_Script.GOLD], PackCard.Width, PackCard.Height);
        var coins = PageKit.Cards(shop.Panels[Shop_Script.COINS], PackCard.Width, PackCard.Height);
        for (var i = 0; i < Main.FirstGoldProduct; i++)
        {
            var pack = i;
            // The largest pack saves most.
            var look = pack == Main.FirstGoldProduct - 1 ? ButtonLook.Primary : ButtonLook.Secondary;
            PackCard.Add(pills, Goods.Pills[pack], () => ScriptLocalization.Get("PillsPack", Main.pillsIAP[pack]), () => Discount(Main.pillsDiscountVal, pack),
                () => Numbers.Grouped(Main.pillsCostGold[pack]), pressed => menu.BuyPills(pack, pressed), MenuIcons.Cash, look);
            AddProduct(gold, Goods.Gold[pack], pack + Main.FirstGoldProduct, "GoldPack", () => Discount(Main.goldDiscountVal, pack), look);
            AddProduct(coins, Goods.Coins[pack], pack, "CoinsPack", () => Discount(Main.coinsDiscountVal, pack), look);
        }
        Refill.Add(menu, shop.Panels[Shop_Script.THERMAL], logicScript.videoAdReward.thermal, menu.handlePregameBuy);
        Refill.Add(menu, shop.Panels[Shop_Script.ENERGY], logicScript.videoAdReward.energy, shop.handleEnergyPurchase);
        menu.inappPanel = PageKit.WaitingPage(PageKit.HiddenCanvas("Purchase under way", PageKit.DialogOrder));
        AddRefills(menu);

        void AddProduct(SceneObject cards, Sprite icon, int product, string term, Func<string> discount, ButtonLook look) => PackCard.Add(
            cards, icon, () => ScriptLocalization.Get(term, Main.getProductValue(product)), discount,
            () => Main.getProductCurrencyCode(product) + Main.getProductPrice(product), _ => menu.BuyProduct(product), look: look);
    }

    /// <summary>What a pack saves, compared with the smallest one.</summary>
    private static string Discount(int[] table, int pack) => pack == 0
        ? ""
        : $"{ScriptLocalization.Get("Over")} {Numbers.Grouped(table[pack])}{ScriptLocalization.Get("Discount")}";

    private static void AddRefills(logicScript menu)
    {
        menu.topBarEnergyPopUpObj = Offer("Energy", menu.handleEnergyPopUpCrossButton, logicScript.videoAdReward.energy, menu.handleEnergyPopUpBuyButton);
        menu.withoutAdtopBarThermalPopUpObj = Offer("Thermal", menu.handleThermalPopUpCrossButton, logicScript.videoAdReward.thermal, menu.handlePregameBuy);

        SceneObject Offer(string term, Action close, logicScript.videoAdReward kind, Action<SceneObject> buy)
        {
            var page = PageKit.HiddenCanvas($"{term} offer", PageKit.DialogOrder);
            Refill.Add(menu, PageKit.Dialog(page, term, close, 1100), kind, buy);
            return page;
        }
    }
}
