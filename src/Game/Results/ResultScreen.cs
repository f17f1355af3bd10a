using System.Globalization;
using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The page after a duel: who won which round, and what the match brought.</summary>
public sealed class ResultScreen : Behaviour
{
    private const float CountSeconds = 0.9f;

    internal SceneObject Panel = null!;
    internal Text Heading = null!;
    internal Image Mark = null!;
    internal Text Score = null!;
    internal (Text Round, Text Winner, Text Time)[] Rounds = [];
    internal Text Coins = null!;

    /// <summary>The line beside the win bonus; the match names it by its outcome.</summary>
    internal Text WinBonusLabel = null!;

    internal Text WinBonus = null!;
    internal Text HeadBonus = null!;
    internal Text RankBonus = null!;
    internal Text Experience = null!;
    internal Text Rank = null!;
    internal Image Badge = null!;
    internal Text ExperienceReading = null!;
    internal Image ExperienceBar = null!;
    internal Button Next = null!;
    internal Button Rematch = null!;

    public void Show(MultiplayerScript match, bool canPlayAgain)
    {
        Object.SetActive(true);
        var won = match.playerWonTheMatch;
        Heading.Value = ScriptLocalization.Get(won ? "VICTORY" : "DEFEAT");
        Heading.Color = won ? Theme.Accent : Theme.Ink;
        Mark.Color = won ? Theme.Accent : Theme.Bad;
        Score.Value = $"{match.winRoundCount} : {match.opponentWinRoundCount}";
        for (var i = 0; i < Rounds.Length; i++)
            ShowRound(match, i);

        WinBonus.Value = Number(match.thisLevelWinBonusCoins);
        HeadBonus.Value = Number(match.headShotsCoins);
        RankBonus.Value = Number(match.rankBonusCoins);
        World.Tweens.Value(0, match.thisLevelCoinsEarned, CountSeconds, value => Coins.Value = $"+{Number((int)value)}", Panel).Ease(Ease.OutQuad);
        ShowExperience(match);
        Rematch.Object.SetActive(canPlayAgain);

        Panel.LocalScale = new Vector3(0.9f, 0.9f, 1);
        World.Tweens.Scale(Panel, Vector3.One, 0.35f).Ease(Ease.OutBack);
    }

    protected override void Frame()
    {
        if (World.Input.IsPressed(Key.Enter))
            Next.Press();
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    private void ShowRound(MultiplayerScript match, int round)
    {
        var (label, winner, time) = Rounds[round];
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
        Experience.Value = $"+{Number(Main.xpRewardThisMatch + match.skinBonusXP)} {unit}";
        Rank.Value = Main.achievements.levelUp
            ? $"{ScriptLocalization.Get("You have been promoted")}: {Main.achievements.LevelNames[rank]}"
            : Main.achievements.LevelNames[rank];
        Rank.Color = Main.achievements.levelUp ? Theme.Accent : Theme.Ink;
        Badge.Sprite = RankBadges.Of(rank);
        if (Main.achievements.levelUp)
            UIEffects.scaleElementFromZero(Badge.Object, Vector3.UnitZ, Vector3.One, CountSeconds / 2, CountSeconds / 2);
        ExperienceReading.Value = $"{Number(collected)} / {Number(needed)} {unit}";
        var from = Main.achievements.levelUp ? 0 : Math.Clamp((float)Main.lastXp / needed, 0, 1);
        World.Tweens.Value(from, Math.Clamp((float)collected / needed, 0, 1), CountSeconds, value => ExperienceBar.FillAmount = value, Panel);
    }
}
