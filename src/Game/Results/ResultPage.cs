using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the page after a duel: the rounds beside the coins, then the rank, then the way on.</summary>
internal static class ResultPage
{
    private const int MostRounds = 3;
    private const float BadgeSize = 150;

    public static ResultScreen Add(SceneObject page, Action next, Action rematch) => page.Add<ResultScreen>(result =>
    {
        var panel = result.Panel = PageKit.Dialog(page, 1180);
        result.Mark = Ui.Rectangle(panel, Theme.Accent, "Mark");
        result.Mark.Object.Rect!.IsLeftAlone = true;
        result.Mark.Object.Rect.Stretch(default, new(0, 1), default, new(8, 0));

        var head = PageKit.Line(panel, 118);
        result.Heading = PageKit.Heading(head, "", 104).Grow();
        result.Heading.LetterSpacing = 0.05f;
        result.Score = PageKit.Heading(head, "", 104, Theme.Muted, Anchor.Right);

        var halves = Ui.Row(panel, 68, "Halves").Sized(800, 318);
        halves.SharesLength = true;
        AddRounds(result, Half(halves.Object, "Rounds"));
        AddCoins(result, Half(halves.Object, "Coins"));
        AddRank(result, PageKit.Line(panel, BadgeSize));

        var foot = PageKit.Line(panel, 84);
        PageKit.Spring(foot);
        result.Rematch = PageKit.Button(foot, "Rematch", rematch).Sized(380, 0);
        result.Next = PageKit.Button(foot, "Next", next, ButtonLook.Primary).Sized(330, 0);
    });

    private static SceneObject Half(SceneObject halves, string term)
    {
        var column = Ui.Column(halves, 10, term).Object;
        PageKit.Heading(column, "", Theme.Small, Theme.Muted).Says(term).LetterSpacing = 0.1f;
        return column;
    }

    private static void AddRounds(ResultScreen result, SceneObject column) =>
        result.Rounds = [.. Enumerable.Range(0, MostRounds).Select(_ =>
        {
            var face = Ui.Rectangle(column, Theme.Raised, "Row").Sized(0, 80);
            face.CornerSize = Theme.CornerSize;
            var row = Ui.Row(face.Object).Pad(22, 8).Object;
            return (
                PageKit.Label(row, "", Theme.Small, Theme.Muted).Grow(0.7f),
                PageKit.Heading(row, "", 30).Grow(),
                PageKit.Heading(row, "", 30, Theme.Muted, Anchor.Right));
        })];

    private static void AddCoins(ResultScreen result, SceneObject column)
    {
        (result.WinBonusLabel, result.WinBonus) = Line(null);
        result.HeadBonus = Line("Headshot bonus").Value;
        result.RankBonus = Line("Rank bonus").Value;
        Ui.Rectangle(column, Theme.Line, "Rule").Sized(0, 2);
        result.Coins = PageKit.Heading(column, "", 72, Theme.Accent, Anchor.Right);

        (Text Label, Text Value) Line(string? term)
        {
            var row = PageKit.Line(column, 44);
            var label = PageKit.Label(row, "").Grow();
            if (term != null)
                label.Says(term);
            return (label, PageKit.Heading(row, "", Theme.Large, align: Anchor.Right));
        }
    }

    private static void AddRank(ResultScreen result, SceneObject line)
    {
        result.Badge = Ui.Picture(PageKit.Place(line, BadgeSize), null, name: "Badge");
        var column = Ui.Column(line, 6, "Rank").Grow();
        column.Align = Anchor.Left;
        var names = PageKit.Line(column.Object, 46);
        result.Rank = PageKit.Heading(names, "", Theme.Large).Grow();
        result.Experience = PageKit.Heading(names, "", Theme.Large, Theme.Good, Anchor.Right);
        result.ExperienceBar = Ui.Bar(column.Object, color: Theme.Good, name: "Experience");
        result.ExperienceBar.Object.Parent!.Rect!.Sized(0, 12);
        result.ExperienceReading = PageKit.Label(column.Object, "", Theme.Small, Theme.Muted, Anchor.Right);
    }
}
