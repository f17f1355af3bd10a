using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>Builds the Glory page: the daily leaderboard on one side, the player's totals and the Battle button on the other.</summary>
internal static class GloryPage
{
    public static void Add(UIManager pages)
    {
        var page = PageKit.Page<Glory_script>(pages, EUIPageId.GLORY_PAGE, 1);
        var stage = PageKit.Stage(page.Object, "Glory", page.onBackCLick);

        var board = stage.Side(Anchor.Left, 640);
        var head = PageKit.Line(board, 44);
        PageKit.Heading(head, "", Theme.Large).Says("Leaderboard").Grow();
        page.timerTextObj = PageKit.Label(head, "", Theme.Small, Theme.Muted, Anchor.Right);
        DailyLeaderboard.Add(board, isGlory: true);

        var side = stage.Side(Anchor.Right, 560);
        var rank = PageKit.Line(side, 130);
        page.rank = PageKit.Picture(rank, null, 130);
        page.RankName = PageKit.Heading(rank, "", 40).Grow();
        PageKit.Paragraph(side, "", Theme.Small).Says("Glory text");
        PageKit.Paragraph(side, "", Theme.Small).Says("Glory prizes");
        (page.TotalMatchesPlayed, page.kills, page.headshot, page.HighestKills) =
            (Total("Total Matches"), Total("Kill count"), Total("Kills by headshot"), Total("Most kills"));
        PageKit.Spring(side);

        var battle = PageKit.Price(side, "Battle", HudIcons.Energy, "", page.OnBattleClick);
        (page.battleBtn, page.battleEnergyText) = (battle.Button.Sized(0, 112), battle.Amount);
        page.battleBtn.Label!.Size = 46;

        Text Total(string term) => PageKit.Heading(PageKit.Line(side, term, 60), "", 32, align: Anchor.Right);
    }
}
