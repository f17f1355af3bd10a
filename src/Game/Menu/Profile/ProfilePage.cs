using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the player's profile: name, rank and league at the left, and career statistics at the right.</summary>
internal static class ProfilePage
{
    private const int Order = 2;
    private const float Emblem = 150;

    public static void Add(UIManager pages)
    {
        var page = PageKit.Page<NewProfilePage>(pages, UIPage.EUIPageId.ProfilePage, Order);
        var sheet = PageKit.Sheet(page.Object, "Profile", page.HideNewProfile);
        var halves = Ui.Row(sheet, 20, "Halves").Grow().Object;
        var player = Ui.Column(halves, 20, "Player").Grow(5).Object;
        AddName(page, player);
        AddRank(page, player);
        AddLeague(page, player);
        AddFigures(page, Ui.Column(halves, 20, "Career").Grow(6).Object);
    }

    private static void AddName(NewProfilePage page, SceneObject column)
    {
        var row = Card(column, "Name");
        page.ProfPic = Ui.Picture(PageKit.Place(row, Emblem), null);
        page.playerNameText = Ui.Heading(row, "", 56).Grow();
    }

    private static void AddRank(NewProfilePage page, SceneObject column)
    {
        var row = Card(column, "Rank");
        page.profilePanelRankImage = Ui.Picture(PageKit.Place(row, Emblem), null);
        (page.profilePanelRankText, page.BadgeRankSlider, page.BadgeRankXpText) = Progress(row, "Rank", Theme.Good);
    }

    private static void AddLeague(NewProfilePage page, SceneObject column)
    {
        var row = Card(column, "League");
        page.MedalImage = Ui.Picture(PageKit.Place(row, Emblem), null);
        (page.MedalText, page.LeagueSilder, page.LeagueXP) = Progress(row, "League", Theme.Accent);
    }

    private static void AddFigures(NewProfilePage page, SceneObject column)
    {
        var rows = Ui.Column(column, 20, "Figures").Grow();
        rows.SharesLength = true;
        var duels = Figures(rows.Object, ("Total Matches", null), ("Victories", null));
        var wins = Figures(rows.Object, ("Win percentage", null), ("Fastest kill", null));
        var kills = Figures(rows.Object, ("Total Kills", null), ("Headshots total", null));
        var pay = Figures(rows.Object, ("Coins earned", MenuIcons.Coins), ("Gold earned", MenuIcons.Cash));
        (page.profilePanelTotalMatchesText, page.profilePanelTotalWinsText) = (duels[0], duels[1]);
        (page.profilePanelWinPercentageText, page.profilePanelFastestKillText) = (wins[0], wins[1]);
        // Until the first duel.
        page.profilePanelWinPercentageText.Value = "-";
        (page.profilePanelTotalKillsText, page.profilePanelTotalHeadshotsText) = (kills[0], kills[1]);
        (page.profilePanelCoinsEarnedText, page.profilePanelGolDEarnedText) = (pay[0], pay[1]);
    }

    private static Text[] Figures(SceneObject rows, params (string Term, Sprite? Icon)[] figures)
    {
        var row = Ui.Row(rows, 20, "Figures");
        row.SharesLength = true;
        return [.. figures.Select(figure =>
        {
            var card = PageKit.Card(row.Object, figure.Term);
            card.Get<VerticalLayout>()!.Align = Anchor.Left;
            PageKit.Label(card, "", Theme.Small, Theme.Muted).Says(figure.Term);
            var line = PageKit.Line(card, 62);
            if (figure.Icon != null)
                PageKit.Picture(line, figure.Icon, 44);
            return PageKit.Heading(line, "0", 48);
        })];
    }

    private static SceneObject Card(SceneObject column, string name)
    {
        var row = Ui.Row(PageKit.Card(column, name), 28, "Row").Grow();
        row.Object.Parent!.Parent!.Rect!.Share = 1;
        row.Align = Anchor.Left;
        row.Stretches = false;
        return row.Object;
    }

    private static (Text Name, Image Bar, Text Amount) Progress(SceneObject row, string term, Color color)
    {
        var column = Ui.Column(row, 8, "Progress").Sized(100, Emblem).Grow();
        column.Align = Anchor.Left;
        PageKit.Label(column.Object, "", Theme.Small, Theme.Muted).Says(term);
        var name = PageKit.Heading(column.Object, "", 38);
        var bar = Ui.Bar(column.Object, color: color);
        bar.Object.Parent!.Rect!.Sized(100, 10);
        return (name, bar, PageKit.Label(column.Object, "", Theme.Small));
    }
}
