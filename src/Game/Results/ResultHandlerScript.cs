using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The result page of a duel: the winner of each round, the player's score, and the rewards.</summary>
public sealed class ResultHandlerScript : Behaviour
{
    private const float CountSeconds = 0.9f, LineSeconds = 0.2f, LineDelay = 0.07f;
    private const int FewRounds = 5;

    /// <summary>The letters' share of a line's height.</summary>
    private const float LetterShare = 0.64f;

    private const float MaxRoundHeight = 66, RoundGap = 8, MaxLineHeight = 44;

    // Tips for the player's first games, one for each.
    private static readonly (string Heading, string Text)[] Tips =
    [
        ("Binocs", "BinocsText"), ("Scope", "Hint_1"), ("Bullet", "Hint_2"), ("Pills", "Hint_3"), ("Body armour", "Hint_4"), ("Magazine", "Hint_5"),
        ("Barrel", "Hint_6"), ("Helmet", "Hint_7"), ("Thermal", "Hint_8"), ("Crouch", "Hint_9"), ("NewRifle", "Hint_10"),
    ];

    internal SceneObject Panel = null!;
    internal Image Mark = null!;
    internal Text victoryText = null!;
    internal Text Wins = null!;
    internal SceneObject Burst = null!;

    /// <summary>Why the match was won, if the rounds didn't decide it.</summary>
    internal Text Reason = null!;

    internal SceneObject Rounds = null!;
    internal SceneObject Lines = null!;
    internal Text newScoreFinalScoreText = null!;

    /// <summary>What the match paid. A match between friends pays nothing.</summary>
    internal SceneObject Rewards = null!;
    internal SceneObject MedalsObj = null!;
    internal Text pvpCoins = null!;
    internal Text pvpMedals = null!;
    internal Text pvpXp = null!;
    internal SceneObject ExperienceCard = null!;

    internal Image Badge = null!;
    internal Text Rank = null!;
    internal Text ExperienceReading = null!;
    internal Image ExperienceBar = null!;

    internal SceneObject Tip = null!;
    internal Text resultPanelTipsHeadingText = null!;
    internal Text resultPanelTipsHeadingDescription = null!;

    internal ScreenshotSignature Signature = null!;
    internal Button Next = null!;
    internal Button Rematch = null!;

    private int _score;
    private bool _isInvited;

    /// <summary>The opponent's request for a rematch, as a text; null while there is none.</summary>
    private static string? Invitation =>
        Main.instance.HasOpponent && Main.opponentReadyForRematch ? ScriptLocalization.Get("Asks for rematch", Main.opponentName) : null;

    /// <summary>Fills in the page while it is still hidden, and pays out the coins and league points, if any.</summary>
    public void SetupResult(MultiplayerScript match, bool canPlayAgain)
    {
        var won = match.playerWonTheMatch;
        victoryText.Value = ScriptLocalization.Get(won ? "VICTORY" : "DEFEAT");
        victoryText.Color = won ? Theme.Accent : Theme.Ink;
        Mark.Color = won ? Theme.Accent : Theme.Bad;
        Burst.SetActive(won);
        Wins.Value = $"{match.winRoundCount} : {match.opponentWinRoundCount}";
        Reason.Value = match.isWonByDeparture ? ScriptLocalization.DisconnectedText : "";
        var isFriendly = Main.instance.isPlayingWithFriend();
        ShowRounds(match, hasRewards: !isFriendly);
        ShowScore(match);
        Rewards.SetActive(!isFriendly);
        if (!isFriendly)
            Pay(match);
        ShowRank(match.levelAtStart);
        ShowTip();
        Rematch.Object.SetActive(canPlayAgain);
        COrvikNetworkManager.DeleteTimeKey(COrvikNetworkManager.DuelBoard);
    }

    protected override void Enabled()
    {
        Panel.LocalScale = new Vector3(0.9f, 0.9f, 1);
        World.Tweens.Scale(Panel, Vector3.One, 0.35f).Ease(Ease.OutBack);
        var delay = 0.3f;
        foreach (var line in Lines.Children)
            UIEffects.scaleElementFromZero(line, Vector3.UnitZ, Vector3.One, LineSeconds, delay += LineDelay);
        World.Tweens.Value(0, _score, CountSeconds, value => newScoreFinalScoreText.Value = Numbers.Grouped((int)value), Panel).Delay(0.3f).Ease(Ease.OutQuad);
    }

    protected override void Frame()
    {
        // After a new rank, the button comes with the next page.
        var invitation = Rematch.Object.IsActive ? FollowOpponent(Rematch) : Main.achievements.levelUp ? Invitation : null;
        if (invitation != null)
            ShowTip("Play again", invitation);
        else if (_isInvited)
            ShowTip();
        _isInvited = invitation != null;
    }

    /// <summary>Hides the rematch button once the opponent has left.</summary>
    /// <returns>The opponent's request for a rematch, if any.</returns>
    internal static string? FollowOpponent(Button rematch)
    {
        rematch.Object.SetActive(Main.instance.HasOpponent);
        var invitation = Invitation;
        rematch.Label!.Color = invitation != null ? Theme.Accent : Theme.Ink;
        return invitation;
    }

    private static void Clear(SceneObject list)
    {
        foreach (var old in list.Children.ToArray())
            old.Destroy();
    }

    private void ShowRounds(MultiplayerScript match, bool hasRewards)
    {
        Clear(Rounds);
        var gap = match.ROUND_COUNT > FewRounds ? RoundGap / 2 : RoundGap;
        Rounds.Get<VerticalLayout>()!.Spacing = gap;
        var height = ResultPage.LineHeight(match.ROUND_COUNT, gap, MaxRoundHeight, hasRewards);
        var size = MathF.Min(30, height * LetterShare);
        for (var round = 0; round < match.ROUND_COUNT; round++)
        {
            var seconds = match.GetRoundWinTime(round);
            var wasPlayed = seconds > 0;
            var isMine = wasPlayed && match.GetRoundWinPlayer(round) == 1;
            var (winner, time) = wasPlayed
                ? (isMine ? ScriptLocalization.Get("You") : Main.opponentName, Numbers.Seconds(seconds))
                : ("--", "--");

            // Rounds that were no longer needed are dimmed.
            var face = Ui.Rectangle(Rounds, wasPlayed ? Theme.Raised : Theme.Raised.WithAlpha(0.3f), "Round").Sized(0, height);
            face.CornerSize = Theme.CornerSize;
            face.Object.Add<CanvasGroup>().Alpha = wasPlayed ? 1 : 0.5f;
            var row = Ui.Row(face.Object).Pad(20, 2).Object;
            PageKit.Label(row, $"{ScriptLocalization.Get("Round")} {round + 1}", MathF.Min(Theme.Small, size), Theme.Muted).Grow(0.6f);
            PageKit.Heading(row, winner, size, isMine ? Theme.Accent : wasPlayed ? Theme.Ink : Theme.Muted).Grow();
            Ui.Heading(row, time, size, Theme.Muted, Anchor.Right).Sized(150, 0);
        }
    }

    private void ShowScore(MultiplayerScript match)
    {
        Clear(Lines);
        var lines = match.ScoreLines.Where(line => line.Points > 0).ToArray();
        var height = ResultPage.LineHeight(lines.Length, 0, MaxLineHeight);
        foreach (var (term, count, points) in lines)
        {
            var line = PageKit.Line(Lines, term, height);
            PageKit.Heading(line, count, Theme.Body, Theme.Muted, Anchor.Right);
            Ui.Heading(line, Numbers.Grouped(points), Theme.Large, align: Anchor.Right).Sized(120, height);
        }
        _score = match.finalScore;
        // Otherwise the last match's score would show until the count begins.
        newScoreFinalScoreText.Value = "";
    }

    private void Pay(MultiplayerScript match)
    {
        var main = Main.instance;
        var isLesson = match.IsLessonMatch;
        var won = match.playerWonTheMatch;
        var coins = match.LeagueCoins;

        MedalsObj.SetActive(!isLesson);
        pvpCoins.Value = $"+{Numbers.Grouped(coins)}";
        var points = won ? main.GetLeaguePointsToSend() : -main.GetLeaguePointsToDeduct();
        pvpMedals.Value = points > 0 ? $"+{Numbers.Grouped(points)}" : Numbers.Grouped(points);
        // A rematch starts without fetching the leaderboard, so the points are added here.
        if (!isLesson)
            COrvikNetworkManager.AddLeaguePoints(points);
        // A player who began the match in the last rank has no experience to gain.
        ExperienceCard.SetActive(match.levelAtStart < Achievements.NumRanks - 1);
        pvpXp.Value = $"+{Numbers.Grouped(Main.xpRewardThisMatch + match.skinBonusXP)}";
        Main.EarnCoins(coins);
        World.Settings.SetInt(MultiplayerScript.CoinsDueKey, 0);
        main.saveProfileForRestore();
    }

    /// <summary>Shows the rank in which the match began, complete if the match has brought a new one: the next page celebrates that.</summary>
    private void ShowRank(int rank)
    {
        var xp = Main.achievements.levelNumber > rank ? RankProgress.Span(rank) : Main.GetTotalXP();
        Badge.Sprite = RankBadges.Of(rank);
        Rank.Value = Main.achievements.LevelNames[rank];
        ExperienceReading.Value = RankProgress.Reading(rank, xp);
        ExperienceBar.FillAmount = RankProgress.Share(rank, xp);
    }

    private void ShowTip()
    {
        var game = Main.playerStats.totalGamesPlayed - 1;
        var hasTip = !Main.tutorialFirstPlayOnEnd && game >= 0 && game < Tips.Length;
        Tip.SetActive(hasTip);
        if (hasTip)
            ShowTip(Tips[game].Heading, ScriptLocalization.Get(Tips[game].Text));
    }

    private void ShowTip(string heading, string text)
    {
        Tip.SetActive(true);
        resultPanelTipsHeadingText.Value = ScriptLocalization.Get(heading);
        resultPanelTipsHeadingDescription.Value = text;
    }
}
