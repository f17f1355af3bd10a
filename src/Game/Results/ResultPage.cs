using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>
/// Builds the result page of a duel: rounds and rewards beside the score, then the rank, then the buttons.
/// </summary>
internal static class ResultPage
{
    private static readonly Sprite Star = Sprite.Icon(
        "M12 2.5 L14.9 8.7 L21.6 9.5 L16.7 14.2 L18 20.9 L12 17.6 L6 20.9 L7.3 14.2 L2.4 9.5 L9.1 8.7 Z");

    private const float BadgeSize = 104, RewardHeight = 104, CaptionHeight = 44, Gap = 14;

    /// <summary>The height of both columns, and of the list in each.</summary>
    private const float Height = CaptionHeight + Gap + ListHeight, ListHeight = 404;

    private const float HeightWithRewards = ListHeight - CaptionHeight - RewardHeight - 2 * Gap;

    public static ResultHandlerScript Add(SceneObject page, Action next, Action rematch, Action share, Action showBoard) => page.Add<ResultHandlerScript>(result =>
    {
        var panel = result.Panel = PageKit.Dialog(page, 1480);
        result.Mark = Ui.Rectangle(panel, Theme.Accent, "Mark");
        result.Mark.Object.Rect!.IgnoresLayout = true;
        result.Mark.Object.Rect.Stretch(default, new(0, 1), default, new(8, 0));

        var head = PageKit.Line(panel, 104);
        result.victoryText = PageKit.Heading(head, "", 92);
        result.victoryText.LetterSpacing = 0.05f;
        result.Reason = PageKit.Label(head, "", Theme.Body, Theme.Muted, Anchor.Right).Grow();
        PageKit.Space(head, 20);
        result.Wins = PageKit.Heading(head, "", 92, align: Anchor.Right);

        var columns = Ui.Row(panel, 72, "Columns").Sized(800, Height);
        columns.SharesLength = true;
        AddRounds(result, Ui.Column(columns.Object, Gap, "Rounds").Object);
        AddScore(result, Ui.Column(columns.Object, Gap, "Score").Object);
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
        result.Next.IsDefault = true;
        result.Signature = ScreenshotSignature.Add(panel, foot, () => $"{Main.playerName} – {Main.opponentName}");
        result.Burst = VictoryBurst.Add(page, result.victoryText.Object);
    });

    /// <summary>Rounds and score lines are as high as their number allows, up to what reads best.</summary>
    public static float LineHeight(int count, float gap, float max, bool hasRewards = false) =>
        MathF.Min(((hasRewards ? HeightWithRewards : ListHeight) + gap) / Math.Max(count, 1) - gap, max);

    private static SceneObject Caption(SceneObject column, string term)
    {
        var line = PageKit.Line(column, CaptionHeight);
        PageKit.Heading(line, "", Theme.Body, Theme.Muted).Says(term).Grow().LetterSpacing = 0.06f;
        return line;
    }

    private static void AddRounds(ResultHandlerScript result, SceneObject column)
    {
        Caption(column, "Rounds");
        result.Rounds = PageKit.Group(column, "List");

        result.Rewards = PageKit.Group(column, "Rewards");
        result.Rewards.Get<VerticalLayout>()!.Spacing = Gap;
        Caption(result.Rewards, "Rewards");
        var row = PageKit.Line(result.Rewards, RewardHeight);
        row.Get<HorizontalLayout>()!.SharesLength = true;
        result.pvpCoins = Reward(MenuIcons.Coins, "Coins", Theme.Accent);
        result.pvpMedals = Reward(MenuIcons.Podium, "League points", Theme.Ink);
        result.MedalsObj = CardOf(result.pvpMedals);
        result.pvpXp = Reward(Star, "XP", Theme.Good);
        result.ExperienceCard = CardOf(result.pvpXp);

        static SceneObject CardOf(Text amount) => amount.Object.Parent!.Parent!.Parent!;

        Text Reward(Sprite icon, string term, Color color)
        {
            var face = Ui.Rectangle(row, Theme.Raised, term);
            face.CornerSize = Theme.CornerSize;
            var parts = Ui.Row(face.Object, 14).Pad(16, 12);
            parts.Align = Anchor.Left;
            PageKit.Picture(parts.Object, icon, 48);
            var texts = Ui.Column(parts.Object, 0, "Texts").Grow().Object;
            var amount = Ui.Heading(texts, "", 40, color).Sized(0, 50);
            Ui.Label(texts, "", 20, Theme.Muted).Says(term).Sized(0, 30);
            return amount;
        }
    }

    private static void AddScore(ResultHandlerScript result, SceneObject column)
    {
        result.newScoreFinalScoreText = PageKit.Heading(Caption(column, "Score"), "", 48, align: Anchor.Right);
        result.Lines = Ui.Column(column, 0, "Lines").Sized(0, ListHeight).Object;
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
