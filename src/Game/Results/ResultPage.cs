using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the page after a duel: rounds, score and rewards beside each other, then the rank, then the way on.</summary>
internal static class ResultPage
{
    public const float ListHeight = 390;

    private static readonly Sprite Star = Sprite.Icon(
        "M12 2.5 L14.9 8.7 L21.6 9.5 L16.7 14.2 L18 20.9 L12 17.6 L6 20.9 L7.3 14.2 L2.4 9.5 L9.1 8.7 Z");

    private const float BadgeSize = 104, RewardSize = 60;

    public static ResultHandlerScript Add(SceneObject page, Action next, Action rematch, Action share, Action showBoard) => page.Add<ResultHandlerScript>(result =>
    {
        var panel = result.Panel = PageKit.Dialog(page, 1480);
        result.Mark = Ui.Rectangle(panel, Theme.Accent, "Mark");
        result.Mark.Object.Rect!.IsLeftAlone = true;
        result.Mark.Object.Rect.Stretch(default, new(0, 1), default, new(8, 0));

        var head = PageKit.Line(panel, 112);
        result.victoryText = PageKit.Heading(head, "", 100).Grow();
        result.victoryText.LetterSpacing = 0.05f;
        result.Wins = PageKit.Heading(head, "", 100, Theme.Muted, Anchor.Right);

        var columns = Ui.Row(panel, 56, "Columns").Sized(800, ListHeight + 100);
        columns.SharesLength = true;
        result.Rounds = Ui.Column(Column(columns.Object, "Rounds"), 8, "List").Sized(0, ListHeight).Object;
        AddScore(result, Column(columns.Object, "Score"));
        AddRewards(result, Column(columns.Object, "Rewards"));
        AddRank(result, PageKit.Line(panel, BadgeSize));

        var foot = PageKit.Line(panel, 84);
        var tip = Ui.Column(foot, 0, "Tip").Grow();
        tip.Align = Anchor.Left;
        result.Tip = Ui.Column(tip.Object, 0, "Text").Sized(0, 84).Object;
        result.resultPanelTipsHeadingText = PageKit.Label(result.Tip, "", Theme.Small, Theme.Accent);
        result.resultPanelTipsHeadingDescription = PageKit.Paragraph(result.Tip, "", Theme.Small);
        PageKit.IconButton(foot, MenuIcons.Podium, showBoard, name: "Leaderboard").Sized(84, 84);
        PageKit.Button(foot, "Share", share).Sized(200, 0);
        result.Rematch = PageKit.Button(foot, "Play again", rematch).Sized(260, 0);
        result.Next = PageKit.Button(foot, "Next", next, ButtonLook.Primary).Sized(240, 0).LeadsBack(page);
        result.Next.IsExpectedAnswer = true;
    });

    private static SceneObject Column(SceneObject columns, string term)
    {
        var column = Ui.Column(columns, 12, term).Object;
        PageKit.Heading(column, "", Theme.Small, Theme.Muted).Says(term).LetterSpacing = 0.1f;
        return column;
    }

    private static void AddScore(ResultHandlerScript result, SceneObject column)
    {
        result.Lines = PageKit.List(column);
        result.Lines.Get<VerticalLayout>()!.Spacing = 0;
        Ui.Rectangle(column, Theme.Line, "Rule").Sized(0, 2);
        result.newScoreFinalScoreText = PageKit.Heading(column, "", 46, align: Anchor.Right);
    }

    private static void AddRewards(ResultHandlerScript result, SceneObject column)
    {
        result.Rewards = column;
        result.pvpCoins = Line(MenuIcons.Coins, "Coins", Theme.Accent);
        result.pvpMedals = Line(MenuIcons.Podium, "League points", Theme.Ink);
        result.MedalsObj = result.pvpMedals.Object.Parent!;
        result.pvpXp = Line(Star, "XP", Theme.Good);

        Text Line(Sprite icon, string term, Color color)
        {
            var row = PageKit.Line(column, 96);
            PageKit.Picture(row, icon, RewardSize);
            PageKit.Label(row, "").Says(term).Grow();
            return PageKit.Heading(row, "", 56, color, Anchor.Right);
        }
    }

    private static void AddRank(ResultHandlerScript result, SceneObject line)
    {
        result.Badge = PageKit.Picture(line, null, BadgeSize);
        var column = Ui.Column(line, 6, "Rank").Grow();
        column.Align = Anchor.Left;
        var names = PageKit.Line(column.Object, 46);
        result.Rank = PageKit.Heading(names, "", Theme.Large).Grow();
        result.ExperienceReading = PageKit.Label(names, "", Theme.Small, Theme.Muted, Anchor.Right);
        result.ExperienceBar = Ui.Bar(column.Object, color: Theme.Good, name: "Experience");
        result.ExperienceBar.Object.Parent!.Rect!.Sized(0, 12);
    }
}
