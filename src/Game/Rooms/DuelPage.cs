using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>Builds the duel page: the leaderboard on one side of the soldier, the player's league, totals and Battle button on the other.</summary>
internal static class DuelPage
{
    private const float BannerHeight = 102;

    public static void Add(UIManager pages)
    {
        var page = PageKit.Page<PVP_Script>(pages, EUIPageId.PVP_PAGE, 1);
        var stage = PageKit.Stage(page.Object, "Duel", page.OnBackClick);
        page.BackButton = page.Object.Get<BackHandler>()!.Button!.Object;

        var board = stage.Side(Anchor.Left, 560);
        PageKit.Heading(board, "", Theme.Large).Says("Leaderboard");
        DailyLeaderboard.Add(board).Filled += page.OnBoardFilled;

        var side = stage.Side(Anchor.Right, 560);
        page.leagueBanner = Ui.Picture(side, null, name: "Banner").Sized(0, BannerHeight);
        page.leagueName = Ui.Heading(page.leagueBanner.Object, "", 44).Fill(150, 0, 110);
        page.light = PageKit.Shine(page.leagueBanner.Object, 508, BannerHeight, 0.8f);
        var league = PageKit.Line(side, 110);
        page.rank = PageKit.Picture(league, null, 110);
        var names = Ui.Column(league, 0, "League").Grow();
        names.Align = Anchor.Left;
        PageKit.Label(names.Object, "", Theme.Small, Theme.Muted).Says("League");
        page.leagueMedal = PageKit.Label(names.Object, "", Theme.Body, Theme.Accent);
        PageKit.Space(side, 8);
        (page.wins, page.loss, page.kills, page.headshot) = (Total("Victories"), Total("Losses"), Total("Kill count"), Total("Kills by headshot"));
        PageKit.Spring(side);

        var battle = PageKit.Price(side, "Battle", HudIcons.Energy, "", page.OnBattleClick);
        (page.battleBtn, page.battleEnergyText) = (battle.Button.Sized(0, 112), battle.Amount);
        page.battleBtn.Label!.Size = 46;

        page.tutoriabBG = Ui.Box(page.Object, "Lesson").Object;
        page.tutoriabBG.Add<Button>(cover => cover.Clicked += () =>
        {
            page.onTutoiralBGClicked();
            // The lesson covers the Battle button. A click there presses it all the same, so that nobody has to click twice.
            if (page.battleBtn.Object.Rect!.Contains(World.Current.Input.Pointer))
                page.battleBtn.Press();
        });

        Text Total(string term) => PageKit.Heading(PageKit.Line(side, term, 60), "", 32, align: Anchor.Right);
    }
}
