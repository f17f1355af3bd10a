using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Preview pages with the widgets of the page kit, to see at a glance what there is and how it is used.</summary>
internal static class KitPage
{
    public static void ShowParts()
    {
        var sheet = PageKit.Sheet(PageKit.Canvas("Kit", 3), "Store", Nothing);
        var tabs = PageKit.Tabs(sheet,
            ("Coins", MenuIcons.Coins, Nothing),
            ("Thermal", HudIcons.Thermal, Nothing),
            ("Achievements", null, Nothing),
            ("Play with Friends", null, Nothing));
        tabs.Buttons[2].Badge(3);

        var halves = PageKit.Line(sheet).Get<HorizontalLayout>()!.Grow().Object;
        var cards = PageKit.Cards(Ui.Column(halves).Grow().Object, 300, 290);
        foreach (var term in (string[])["Barrel", "Scope", "Magazine", "Bullet", "Helmet", "Skin"])
        {
            var card = PageKit.Card(cards, term, Nothing);
            PageKit.Heading(card, "", Theme.Large).Says(term);
            PageKit.Paragraph(card, "", Theme.Small).Says("Hint_1");
            PageKit.Spring(card);
            if (term == "Scope")
                PageKit.Button(card, "Select", Nothing).Lock($"{ScriptLocalization.Get("Level")} 12");
            else
                PageKit.Price(card, "Upgrade", MenuIcons.Coins, "4,500", Nothing).Show(MenuIcons.Coins, "4,500", term != "Skin");
            card.Choose(term == "Barrel");
        }

        var ranking = PageKit.Ranking(Ui.Column(halves).Grow().Object, "Kill count", "Victories");
        ranking.Show(Enumerable.Range(1, 14).Select(place => new RankingRow(
            place, MenuIcons.Coins, place == 4 ? "You" : $"Long name of player {place}", place == 4, $"{900 - place * 31}", $"{300 - place * 9}")));
    }

    public static void ShowStage()
    {
        var stage = PageKit.Stage(PageKit.Canvas("Kit", 3), "Armory", Nothing);
        var guns = PageKit.List(stage.Side(Anchor.Left, 400));
        foreach (var term in (string[])["MarksMann", "Scott Sx", "T7", "VozuVeza", "NewRifle"])
            PageKit.Button(guns, term, Nothing).Object.Choose(term == "T7");

        var side = stage.Side(Anchor.Right);
        PageKit.Heading(side, "").Says("T7");
        PageKit.Paragraph(side, "", Theme.Small).Says("Hint_2");
        foreach (var (term, value, gain) in ((string, float, float)[])[("Power", 62, 8), ("Stability", 41, 0), ("Zoom", 55, -6), ("Reload time", 30, 12)])
            PageKit.Stat(side, term).Show(value, gain);
        PageKit.Spring(side);
        var wait = PageKit.Line(side);
        PageKit.Label(wait, "").Says("upgradeinProgress").Grow();
        PageKit.Countdown(wait).Show(4271, 7200);
        PageKit.Price(side, "Instant", MenuIcons.Cash, "12", Nothing);

        var bar = stage.Bar();
        PageKit.Button(bar, "Gear", Nothing).Badge(2);
        PageKit.Button(bar, "Upgrades", Nothing).Lock($"{ScriptLocalization.Get("Level")} 12");
        PageKit.Spring(bar);
        PageKit.Button(bar, "Battle", Nothing, ButtonLook.Primary).Sized(440, 0);
    }

    public static void ShowQuestion() =>
        PageKit.Question(PageKit.Canvas("Kit", 30), "Delete profile?", Nothing, Nothing, ButtonLook.Danger);

    /// <summary>What every button here does.</summary>
    private static void Nothing()
    {
    }
}
