using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The result page of a duel: the winner of each round, the player's score, and the rewards.</summary>
public sealed class ResultHandlerScript : Behaviour
{
    private const float EntrySeconds = 0.25f, SwellSeconds = 0.2f, BarSeconds = 1;

    // Seconds after the page has appeared.
    private const float RewardsAt = 0.1f, RewardDelay = 0.45f, RankAt = 1.6f, ExperienceAt = 2.2f;
    private const float LinesAt = 0.2f, LineDelay = 0.05f, ScoreAt = 1.2f;

    /// <summary>The height of all score lines together: where there are many, each is lower.</summary>
    private const float LinesHeight = 156, MaxLineHeight = 34;

    /// <summary>More rounds than these stand closer together.</summary>
    private const int FewRounds = 5;

    // Tips for the player's first games, one for each.
    private static readonly (string Heading, string Text)[] Tips =
    [
        ("Binocs", "BinocsText"), ("Scope", "Hint_1"), ("Bullet", "Hint_2"), ("Pills", "Hint_3"), ("Body armour", "Hint_4"), ("Magazine", "Hint_5"),
        ("Barrel", "Hint_6"), ("Helmet", "Hint_7"), ("Thermal", "Hint_8"), ("Crouch", "Hint_9"), ("NewRifle", "Hint_10"),
    ];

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

    internal SceneObject RankLine = null!;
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

    /// <summary>What is still to arrive on the page, and when.</summary>
    private readonly Queue<(float At, AudioClip? Sound, Action Step)> _steps = [];
    private float _time;
    private int _score;
    private bool _isInvited;

    /// <summary>The opponent's request for a rematch, as a text; null while there is none.</summary>
    private static string? Invitation =>
        Main.instance.HasOpponent && Main.opponentReadyForRematch ? ScriptLocalization.Get("Asks for rematch", Main.opponentName) : null;

    /// <summary>Rounds won by the player and by the opponent.</summary>
    internal static string WinsOf(MultiplayerScript match) => $"{match.winRoundCount} : {match.opponentWinRoundCount}";

    /// <summary>Fills in the page while it is still hidden, and pays out the coins and league points, if any.</summary>
    public void SetupResult(MultiplayerScript match, bool canPlayAgain)
    {
        _steps.Clear();
        var won = match.playerWonTheMatch;
        victoryText.Value = ScriptLocalization.Get(won ? "VICTORY" : "DEFEAT");
        victoryText.Color = won ? Theme.Accent : Theme.Ink;
        Burst.SetActive(won);
        Wins.Value = WinsOf(match);
        Reason.Value = match.isWonByDeparture ? ScriptLocalization.DisconnectedText : "";
        var isFriendly = Main.instance.isPlayingWithFriend();
        ShowRounds(match);
        ShowScore(match);
        Rewards.SetActive(!isFriendly);
        if (!isFriendly)
        {
            Pay(match);
            AwaitRewards(match.playerWonTheMatch);
        }
        ShowRank(match.levelAtStart);
        ShowTip();
        Rematch.Object.SetActive(canPlayAgain);
        COrvikNetworkManager.DeleteTimeKey(COrvikNetworkManager.DuelBoard);
    }

    protected override void Enabled()
    {
        // Whoever comes back from the leaderboard finds the page as he left it.
        if (_steps.Count == 0)
            return;

        UIEffects.scaleElementFromZero(Rounds, Vector3.UnitZ, Vector3.One, SwellSeconds, LinesAt);
        var delay = LinesAt;
        foreach (var line in Lines.Children)
        {
            UIEffects.scaleElementFromZero(line, Vector3.UnitZ, Vector3.One, SwellSeconds, delay);
            delay += LineDelay;
        }
        World.Tweens.Value(0, _score, ScoreAt - LinesAt, value => newScoreFinalScoreText.Value = Numbers.Grouped((int)value), Object)
            .Delay(LinesAt).Ease(Ease.OutQuad).Then(() => Swell(newScoreFinalScoreText));
        _time = 0;
    }

    protected override void Frame()
    {
        _time += Time.Delta;
        var isSkipped = World.Input.IsButtonDown(0);
        while (_steps.TryPeek(out var next) && (isSkipped || _time >= next.At))
        {
            _steps.Dequeue().Step();
            if (next.Sound != null && !isSkipped)
                MultiplayerScript.instance.Alive()?.PlayOnce(next.Sound);
        }
        // The click may be on Share, and a picture must show the whole result.
        if (isSkipped)
        {
            foreach (var part in (SceneObject[])[Object, Rounds, RankLine, .. Lines.Children, .. Rewards.Children])
                World.Tweens.Finish(part);
        }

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

    /// <summary>Hides a part of the page until its time has come, or the player clicks.</summary>
    private void Await(float at, SceneObject part, AudioClip? sound)
    {
        part.LocalScale = Vector3.UnitZ;
        _steps.Enqueue((at, sound, () => UIEffects.scaleElementFromZero(part, Vector3.UnitZ, Vector3.One, EntrySeconds, 0)));
    }

    private void AwaitRewards(bool isWon)
    {
        var (at, reward) = (RewardsAt, 0);
        foreach (var card in Rewards.Children)
        {
            if (!card.IsActiveSelf)
                continue;
            Await(at, card, isWon ? Sounds.Rewards[reward++] : Sounds.Tick);
            at += RewardDelay;
        }
    }

    private void ShowExperience(int rank, float xp)
    {
        ExperienceReading.Value = RankProgress.Reading(rank, xp);
        ExperienceBar.FillAmount = RankProgress.Share(rank, xp);
    }

    /// <summary>Draws the eye to a number.</summary>
    private void Swell(Text number) => World.Tweens.Scale(number.Object, new(1.5f, 1.5f, 1), SwellSeconds)
        .Then(() => World.Tweens.Scale(number.Object, Vector3.One, SwellSeconds));

    private static void Clear(SceneObject list)
    {
        foreach (var old in list.Children.ToArray())
            old.Destroy();
    }

    private void ShowRounds(MultiplayerScript match)
    {
        Clear(Rounds);
        Rounds.Get<GridLayout>()!.CellSize = match.ROUND_COUNT > FewRounds ? new(170, 60) : new(220, 66);
        for (var round = 0; round < match.ROUND_COUNT; round++)
        {
            var seconds = match.GetRoundWinTime(round);
            var wasPlayed = seconds > 0;
            var isMine = wasPlayed && match.GetRoundWinPlayer(round) == 1;
            var (winner, time) = wasPlayed
                ? (isMine ? ScriptLocalization.Get("You") : Main.opponentName, Numbers.KillTime(seconds))
                : ("--", "--");

            // Rounds that were no longer needed are hardly there.
            var face = Ui.Rectangle(Rounds, wasPlayed ? Theme.Raised.WithAlpha(0.6f) : Color.Clear, "Round");
            face.CornerSize = Theme.CornerSize;
            face.Object.Add<CanvasGroup>().Alpha = wasPlayed ? 1 : 0.3f;
            var column = Ui.Column(face.Object, 0).Pad(14, match.ROUND_COUNT > FewRounds ? 1 : 4).Object;
            var head = PageKit.Line(column, 26);
            Ui.Label(head, $"{ScriptLocalization.Get("Round")} {round + 1}", 20, Theme.Muted).Grow();
            PageKit.Heading(head, time, Theme.Small, Theme.Muted, Anchor.Right);
            Ui.Heading(column, winner, 28, isMine ? Theme.Accent : Theme.Ink).Sized(0, 32);
        }
    }

    private void ShowScore(MultiplayerScript match)
    {
        Clear(Lines);
        var lines = match.ScoreLines.Where(line => line.Points > 0).ToArray();
        var height = MathF.Min(LinesHeight / Math.Max((lines.Length + 1) / 2, 1), MaxLineHeight);
        Lines.Get<GridLayout>()!.CellSize = new(300, height);
        var best = lines.MaxBy(line => line.Points);
        foreach (var part in lines)
        {
            var line = PageKit.Line(Lines, height);
            var (color, size) = part == best ? (Theme.Accent, Theme.Body) : (Theme.Muted, Theme.Small);
            PageKit.Label(line, "", size, color).Says(part.Term).Grow();
            PageKit.Heading(line, part.Count, size, color, Anchor.Right);
            Ui.Heading(line, Numbers.Grouped(part.Points), size + 4, color, Anchor.Right).Sized(84, height);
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
        Stored.SetInt(MultiplayerScript.CoinsDueKey, 0);
        main.saveProfileForRestore();
    }

    /// <summary>Shows the rank in which the match began, complete if the match has brought a new one: the next page celebrates that.</summary>
    private void ShowRank(int rank)
    {
        var xp = Main.achievements.levelNumber > rank ? RankProgress.Span(rank) : Main.GetTotalXP();
        Badge.Sprite = RankBadges.Of(rank);
        Rank.Value = Main.achievements.LevelNames[rank];
        var before = Math.Min(Main.lastXp, xp);
        ShowExperience(rank, before);
        Await(RankAt, RankLine, null);
        _steps.Enqueue((ExperienceAt, null, FillBar));

        void FillBar()
        {
            Swell(pvpXp);
            World.Tweens.Value(before, xp, BarSeconds, value => ShowExperience(rank, value), Object).Ease(Ease.InOutQuad);
        }
    }

    private void ShowTip()
    {
        var game = Main.playerStats.totalGamesPlayed - 1;
        var hasTip = game >= 0 && game < Tips.Length;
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
