using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>
/// Builds the result page of a duel: from large to small, who won, what the match paid, the rank, the rounds and the score.
/// The right half is left to the scene.
/// </summary>
internal static class ResultPage
{
    private static readonly Sprite Star = Sprite.Icon(
        "M12 2.5 L14.9 8.7 L21.6 9.5 L16.7 14.2 L18 20.9 L12 17.6 L6 20.9 L7.3 14.2 L2.4 9.5 L9.1 8.7 Z");

    /// <summary>Dark below all of the column, so that small letters can be read in front of snow; clear where the soldier is.</summary>
    private static readonly Sprite Shade = new(200, 10, new SpriteLayer("M0 0 H200 V10 H0 Z")
    {
        Fill = Color.Black.WithAlpha(0.9f),
        FillEnd = Color.Black.WithAlpha(0),
        Gradient = (new(140, 5), new(200, 5)),
        IsSoft = true,
    })
    { IsSmooth = true };

    /// <summary>Shares of the window's width.</summary>
    private const float ShadeWidth = 0.66f, PanelWidth = 0.5f;

    /// <summary>Of a button alone in its row. It lies where a duel's last one does.</summary>
    internal const float ButtonWidth = 374;

    private const float HeadHeight = 184, WordSize = 172, WinsSize = 112;
    private const float RewardHeight = 120, BadgeSize = 108, CaptionHeight = 40, ReasonHeight = 44, Gap = 6;

    public static ResultHandlerScript Add(SceneObject page, Action next, Action rematch, Action share, Action showBoard) => page.Add<ResultHandlerScript>(result =>
    {
        var panel = Frame(page);
        (result.victoryText, result.Wins) = AddHead(panel);
        // Above the heading, beside the achievement toasts.
        result.Reason = Ui.Label(panel, "", Theme.Body, name: "Reason").At(Anchor.TopLeft, 4, ReasonHeight, 540, ReasonHeight);
        result.Reason.Object.Rect!.IgnoresLayout = true;
        PageKit.Spring(panel);
        AddRewards(result, panel);
        PageKit.Spring(panel);
        AddRank(result, result.RankLine = PageKit.Line(panel, BadgeSize));
        PageKit.Spring(panel);
        result.Rounds = PageKit.Grid(panel, 220, 66);
        result.Rounds.Get<GridLayout>()!.Spacing = new(8);

        var score = PageKit.Line(panel, CaptionHeight);
        PageKit.Heading(score, "", Theme.Body, Theme.Muted).Says("Score").Grow().LetterSpacing = 0.06f;
        result.newScoreFinalScoreText = PageKit.Heading(score, "", Theme.Large, align: Anchor.Right);
        result.newScoreFinalScoreText.Object.Rect!.Pivot = new(1, 0.5f);
        result.Lines = PageKit.Grid(panel, 300, 34);
        result.Lines.Get<GridLayout>()!.Spacing = new(32, 0);

        PageKit.Spring(panel);
        result.Tip = Ui.Column(panel, 0, "Tip").Sized(0, 100).Object;
        result.resultPanelTipsHeadingText = PageKit.Label(result.Tip, "", Theme.Small, Theme.Accent);
        result.resultPanelTipsHeadingDescription = PageKit.Paragraph(result.Tip, "", Theme.Small);

        var foot = PageKit.Line(panel, 80);
        PageKit.IconButton(foot, MenuIcons.Podium, showBoard, name: "Leaderboard").Sized(80, 80);
        PageKit.Button(foot, "Share", share).Grow();
        result.Rematch = PageKit.Button(foot, "Play again", rematch).Grow();
        result.Next = PageKit.Button(foot, "Next", next, ButtonLook.Primary).Grow().LeadsBack(page);
        result.Next.IsDefault = true;
        result.Signature = ScreenshotSignature.Add(panel, foot, () => $"{Main.playerName} – {Main.opponentName}");
        result.Burst = VictoryBurst.Add(page, result.victoryText.Object);
    });

    /// <summary>The column in the left half and the shade behind it, for every page that ends a match.</summary>
    internal static SceneObject Frame(SceneObject page)
    {
        Ui.Backdrop(page, 0.1f);
        var shade = Ui.Rectangle(page, Color.White, "Shade");
        shade.Sprite = Shade;
        AtLeft(shade.Object.Rect!, ShadeWidth, 1270, default, default);
        var column = Ui.Column(page, Gap, "Panel");
        AtLeft(column.Object.Rect!, PanelWidth, 860, new(72, 48), new(0, -Toast.Bottom));
        return column.Object;

        static void AtLeft(UiRect part, float share, float maxWidth, Vector2 min, Vector2 max)
        {
            (part.Pivot, part.MaxWidth) = (new(0, 0.5f), maxWidth);
            part.Stretch(default, new(share, 1), min, max);
        }
    }

    /// <summary>How the match ended, in the largest letters of the game, and to the right the number that says it.</summary>
    internal static (Text Word, Text Wins) AddHead(SceneObject panel)
    {
        var head = PageKit.Line(panel, HeadHeight);
        var word = PageKit.Heading(head, "", WordSize);
        PageKit.Spring(head);
        return (word, PageKit.Heading(head, "", WinsSize, align: Anchor.Right));
    }

    private static void AddRewards(ResultHandlerScript result, SceneObject panel)
    {
        var row = result.Rewards = PageKit.Line(panel, RewardHeight);
        row.Get<HorizontalLayout>()!.SharesLength = true;
        result.pvpCoins = Reward(MenuIcons.Coins, "Coins", Theme.Accent);
        result.pvpMedals = Reward(MenuIcons.Podium, "League points", Theme.Ink);
        result.MedalsObj = CardOf(result.pvpMedals);
        result.pvpXp = Reward(Star, "XP", Theme.Good);
        result.ExperienceCard = CardOf(result.pvpXp);

        static SceneObject CardOf(Text amount) => amount.Object.Parent!.Parent!.Parent!;

        Text Reward(Sprite icon, string term, Color color)
        {
            var face = Ui.Rectangle(row, Theme.Raised.WithAlpha(0.85f), term);
            face.CornerSize = Theme.CornerSize;
            var parts = Ui.Row(face.Object, 14).Pad(18, 12);
            parts.Align = Anchor.Left;
            PageKit.Picture(parts.Object, icon, 64);
            var texts = Ui.Column(parts.Object, 0, "Texts").Grow().Object;
            var amount = Ui.Heading(texts, "", 60, color).Sized(0, 66);
            amount.Object.Rect!.Pivot = new(0, 0.5f);
            Ui.Label(texts, "", 20, Theme.Muted).Says(term).Sized(0, 28);
            return amount;
        }
    }

    private static void AddRank(ResultHandlerScript result, SceneObject line)
    {
        result.Badge = PageKit.Picture(line, null, BadgeSize);
        var column = Ui.Column(line, 6, "Rank").Grow();
        column.Align = Anchor.Left;
        var names = PageKit.Line(column.Object, 46);
        result.Rank = PageKit.Heading(names, "", 38).Grow();
        result.ExperienceReading = PageKit.Label(names, "", Theme.Small, Theme.Muted, Anchor.Right);
        result.ExperienceBar = Ui.Bar(column.Object, color: Theme.Good, name: "Experience");
        result.ExperienceBar.Object.Parent!.Rect!.Sized(0, 16);
    }
}
