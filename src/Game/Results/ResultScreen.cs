using System.Globalization;
using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The page after a duel: who won which round, and what the match brought.</summary>
public sealed class ResultScreen : Behaviour
{
    private const float Width = 1180;
    private const float Inset = 56;
    private const float CountSeconds = 0.9f;
    private const float BadgeSize = 172;

    private readonly List<(Text Round, Text Winner, Text Time)> _rows = [];
    private SceneObject _page = null!;
    private Text _heading = null!;
    private Image _mark = null!;
    private Text _score = null!;
    private Text _coins = null!;
    private Text _winBonus = null!;
    private Text _headBonus = null!;
    private Text _rankBonus = null!;
    private Text _xp = null!;
    private Text _rank = null!;
    private Image _badge = null!;
    private Text _xpReading = null!;
    private Image _xpBar = null!;
    private Button _next = null!;
    private Button _rematch = null!;

    /// <summary>The line beside the win bonus; the match names it by its outcome.</summary>
    public Text WinBonusLabel { get; private set; } = null!;

    public void Build(Action next, Action rematch)
    {
        Ui.Backdrop(Object, 0.62f);
        var panel = Ui.Panel(Object, name: "Result").At(Anchor.Center, 0, 0, Width, 840);
        _page = panel.Object;
        _mark = Ui.Rectangle(_page, Theme.Accent, "Mark").At(Anchor.TopLeft, 0, 0, 10, 190);
        _heading = Ui.Heading(_page, "", 104).At(Anchor.TopLeft, Inset, -36, 760, 118);
        _heading.LetterSpacing = 0.05f;
        _score = Ui.Heading(_page, "", 104, Theme.Muted, Anchor.Right).At(Anchor.TopRight, -Inset, -36, 300, 118);

        var left = Ui.Box(_page, "Rounds").At(Anchor.TopLeft, Inset, -216, 500, 400).Object;
        Caption(left, ScriptLocalization.Get("Rounds"));
        for (var i = 0; i < 3; i++)
            AddRow(left, i);

        var right = Ui.Box(_page, "Coins").At(Anchor.TopRight, -Inset, -216, 500, 400).Object;
        Caption(right, ScriptLocalization.Get("Coins"));
        (WinBonusLabel, _winBonus) = AddLine(right, 0, "");
        (_, _headBonus) = AddLine(right, 1, ScriptLocalization.Get("Headshot bonus"));
        (_, _rankBonus) = AddLine(right, 2, ScriptLocalization.Get("Rank bonus"));
        Ui.Rectangle(right, Theme.Line, "Line").At(Anchor.TopLeft, 0, -228, 500, 2);
        _coins = Ui.Heading(right, "", 76, Theme.Accent, Anchor.Right).At(Anchor.TopRight, 0, -236, 500, 88);

        _badge = Ui.Picture(_page, null, name: "Badge").At(Anchor.BottomLeft, Inset + BadgeSize / 2 - 12, 202, BadgeSize, BadgeSize);
        // Grows from its middle.
        _badge.Object.Rect!.Pivot = new Vector2(0.5f);
        _rank = Ui.Heading(_page, "", Theme.Large).At(Anchor.BottomLeft, Inset + BadgeSize, 214, 670, 40);
        // A promotion to a long rank.
        _rank.MinSize = 20;
        _xp = Ui.Heading(_page, "", Theme.Large, Theme.Good, Anchor.Right).At(Anchor.BottomRight, -Inset, 214, 210, 40);
        _xpBar = Ui.Bar(_page, color: Theme.Good, name: "Experience");
        _xpBar.Object.Parent!.Rect!.At(Anchor.BottomLeft, Inset + BadgeSize, 188, Width - 2 * Inset - BadgeSize, 12);
        _xpReading = Ui.Label(_page, "", Theme.Small, Theme.Muted, Anchor.Right).At(Anchor.BottomRight, -Inset, 148, 460, 32);

        _next = Ui.Button(_page, ScriptLocalization.Get("Next"), next, ButtonLook.Primary, name: "Next").At(Anchor.BottomRight, -Inset, 44, 330, 84);
        _rematch = Ui.Button(_page, ScriptLocalization.Get("Rematch"), rematch, name: "Rematch").At(Anchor.BottomRight, -Inset - 350, 44, 400, 84);
    }

    public void Show(MultiplayerScript match, bool canPlayAgain)
    {
        Object.SetActive(true);
        var won = match.playerWonTheMatch;
        _heading.Value = ScriptLocalization.Get(won ? "VICTORY" : "DEFEAT");
        _heading.Color = won ? Theme.Accent : Theme.Ink;
        _mark.Color = won ? Theme.Accent : Theme.Bad;
        _score.Value = $"{match.winRoundCount} : {match.opponentWinRoundCount}";
        for (var i = 0; i < _rows.Count; i++)
            ShowRound(match, i);

        _winBonus.Value = Number(match.thisLevelWinBonusCoins);
        _headBonus.Value = Number(match.headShotsCoins);
        _rankBonus.Value = Number(match.rankBonusCoins);
        World.Tweens.Value(0, match.thisLevelCoinsEarned, CountSeconds, value => _coins.Value = $"+{Number((int)value)}", _page).Ease(Ease.OutQuad);
        ShowExperience(match);
        _rematch.Object.SetActive(canPlayAgain);

        _page.LocalScale = new Vector3(0.9f, 0.9f, 1);
        World.Tweens.Scale(_page, Vector3.One, 0.35f).Ease(Ease.OutBack);
    }

    protected override void Frame()
    {
        if (World.Input.IsPressed(Key.Enter))
            _next.Press();
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    private static void Caption(SceneObject parent, string text) =>
        Ui.Heading(parent, text.ToUpperInvariant(), Theme.Small, Theme.Muted).At(Anchor.TopLeft, 0, 0, 500, 32).LetterSpacing = 0.12f;

    private static (Text Label, Text Value) AddLine(SceneObject parent, int line, string text)
    {
        var y = -48 - line * 58;
        return (Ui.Label(parent, text).At(Anchor.TopLeft, 0, y, 340, 52),
            Ui.Heading(parent, "", Theme.Large, align: Anchor.Right).At(Anchor.TopRight, 0, y, 160, 52));
    }

    private void AddRow(SceneObject parent, int line)
    {
        var row = Ui.Rectangle(parent, Theme.Raised, "Row").At(Anchor.TopLeft, 0, -48 - line * 90, 500, 78);
        row.CornerSize = Theme.CornerSize;
        var round = Ui.Label(row.Object, "", Theme.Small, Theme.Muted).At(Anchor.Left, 22, 0, 130, 60);
        var winner = Ui.Heading(row.Object, "", 30).At(Anchor.Left, 156, 0, 210, 60);
        var time = Ui.Heading(row.Object, "", 30, Theme.Muted, Anchor.Right).At(Anchor.Right, -22, 0, 110, 60);
        _rows.Add((round, winner, time));
    }

    private void ShowRound(MultiplayerScript match, int round)
    {
        var (label, winner, time) = _rows[round];
        label.Value = $"{ScriptLocalization.Get("Round")} {round + 1}";
        var seconds = round < match.ROUND_COUNT ? match.GetRoundWinTime(round) : 0;
        if (seconds <= 0)
        {
            (winner.Value, time.Value, winner.Color) = ("--", "--", Theme.Muted);
            return;
        }
        var isMine = match.GetRoundWinPlayer(round) == 1;
        winner.Value = isMine ? ScriptLocalization.Get("You") : Main.opponentName;
        winner.Color = isMine ? Theme.Accent : Theme.Ink;
        time.Value = string.Create(CultureInfo.InvariantCulture, $"{seconds:0.00} s");
    }

    private void ShowExperience(MultiplayerScript match)
    {
        var unit = ScriptLocalization.Get("XP");
        var rank = Main.achievements.levelNumber;
        var needed = Math.Max(Main.xpRequired[rank] - (rank > 0 ? Main.xpRequired[rank - 1] : 0), 1);
        var collected = Main.GetTotalXP();
        _xp.Value = $"+{Number(Main.xpRewardThisMatch + match.skinBonusXP)} {unit}";
        _rank.Value = Main.achievements.levelUp
            ? $"{ScriptLocalization.Get("You have been promoted")}: {Main.achievements.LevelNames[rank]}"
            : Main.achievements.LevelNames[rank];
        _rank.Color = Main.achievements.levelUp ? Theme.Accent : Theme.Ink;
        _badge.Sprite = RankBadges.Of(rank);
        if (Main.achievements.levelUp)
            UIEffects.scaleElementFromZero(_badge.Object, Vector3.UnitZ, Vector3.One, CountSeconds / 2, CountSeconds / 2);
        _xpReading.Value = $"{Number(collected)} / {Number(needed)} {unit}";
        var from = Main.achievements.levelUp ? 0 : Math.Clamp((float)Main.lastXp / needed, 0, 1);
        World.Tweens.Value(from, Math.Clamp((float)collected / needed, 0, 1), CountSeconds, value => _xpBar.FillAmount = value, _page);
    }
}
