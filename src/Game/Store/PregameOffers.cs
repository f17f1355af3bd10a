using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Pills and thermal charges to take along, offered during matchmaking.</summary>
internal sealed class PregameOffers : Behaviour
{
    private readonly List<(Text Text, Func<int> Count)> _owned = [];
    private (int, int, int) _shown = (-1, 0, 0);

    /// <param name="head">Gets the player's gold, in the same place as on the top bar.</param>
    public static void Add(logicScript menu, SceneObject head, SceneObject column) => column.Add<PregameOffers>(offers =>
    {
        PageKit.Spring(head);
        PageKit.Picture(head, MenuIcons.Cash, 40);
        offers._owned.Add((PageKit.Heading(head, "", Theme.Large), Main.GetTotalCash));

        var row = PageKit.Line(column, Theme.ButtonHeight, Anchor.Center);
        offers.AddOffer(row, HudIcons.Pill, "Pills", Main.GetTotalPills, Main.pillsIAP[0], Main.pillsCostGold[0], menu.handlePregameBuyPills);
        PageKit.Space(row, 40);
        offers.AddOffer(row, HudIcons.Thermal, "Thermal", Main.GetTotalThermalOwned, Main.thermalIapPackCount, Main.thermalCost, menu.handlePregameBuy);
    });

    protected override void Frame()
    {
        var now = (Main.GetTotalCash(), Main.GetTotalPills(), Main.GetTotalThermalOwned());
        if (now == _shown)
            return;
        _shown = now;
        foreach (var (text, count) in _owned)
            text.Value = Numbers.Grouped(count());
    }

    private void AddOffer(SceneObject row, Sprite icon, string term, Func<int> count, int pack, int price, Action<SceneObject> buy)
    {
        PageKit.Picture(row, icon, 40);
        PageKit.Label(row, "").Says(term);
        _owned.Add((PageKit.Heading(row, "", Theme.Large, Theme.Accent), count));
        var tag = new PriceButton(row, logicScript.Click);
        tag.Coins.SetActive(false);
        (tag.Button.Label!.Value, tag.Amount.Value) = ($"+{Numbers.Grouped(pack)}", Numbers.Grouped(price));
        tag.Button.Sized(190, 0);
        tag.Button.Clicked += () => buy(tag.Button.Object);
    }
}
