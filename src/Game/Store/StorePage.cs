using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the store: a tab for each kind of goods, and a card for each pack.</summary>
internal static class StorePage
{
    public static SceneObject Add(SceneObject page, Action close, Action<int> buy)
    {
        var sheet = PageKit.Sheet(page, "Store", close);
        PageKit.Tabs(sheet,
            ("Pills", HudIcons.Pill, () => { }
        ),
            ("Gold", MenuIcons.Cash, () => { }
        ),
            ("Coins", MenuIcons.Coins, () => { }
        ),
            ("Thermal", HudIcons.Thermal, () => { }
        ),
            ("Energy", HudIcons.Energy, () => { }
        ));

        var cards = PageKit.Cards(sheet, 400, 290);
        for (var pack = 0; pack < Main.coinsIAP.Length; pack++)
            AddPack(cards, pack, buy);
        return sheet;
    }

    private static void AddPack(SceneObject cards, int pack, Action<int> buy)
    {
        var card = PageKit.Card(cards, $"Pack {pack}");
        var goods = PageKit.Line(card, 96);
        Ui.Picture(goods, MenuIcons.Coins).Sized(84, 84);
        Ui.Heading(goods, Main.coinsIAP[pack].ToString("N0", CultureInfo.InvariantCulture), 52).Grow();
        var discount = Main.coinsDiscountVal[pack];
        Ui.Label(card, discount > 0 ? $"+{discount} %" : "", Theme.Small, Theme.Good).Grow();
        Ui.Button(card, World.Current.Settings.GetString($"ProductPrices{pack}"), () => buy(pack), ButtonLook.Primary);
    }
}
