using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>
/// The rank-up ceremony: the old badge fills up, the new one takes its place, and then come the rewards and
/// the rifle that this rank unlocks, or the next one that a rank will.
/// </summary>
public sealed class RankUpCanvas : Behaviour, IBackHandler
{
    private const float EntrySeconds = 0.45f, RewardsAt = 6.2f;

    /// <summary>A press this soon after the page has changed is the second half of a double click, and meant for what was there before.</summary>
    private const float DoubleClickSeconds = 0.4f;

    /// <summary>Muted when either sound effects or music are off.</summary>
    public AudioSource rankUpSound = null!;

    internal Text promotedText = null!;
    internal SceneObject Ceremony = null!;
    internal Image prevRankImage = null!;
    internal Image newRankImage = null!;
    internal Text rankText = null!;
    internal Image rankUpSlider = null!;
    internal Text rankUpXpText = null!;

    internal SceneObject Rewards = null!;
    internal Image FinalBadge = null!;
    internal Text newRankPromotedText = null!;
    internal Text rankupPanelEnergyValueText = null!;
    internal Text rankupPanelCoinValueText = null!;
    internal Text rankupPanelCashValueText = null!;
    internal SceneObject GunPlace = null!;
    internal Text lockedText = null!;
    internal RankUpGun rankUpGuns = null!;
    internal ScreenshotSignature Signature = null!;
    internal CanvasGroup WayOn = null!;
    internal Button rankupPanelNextButton = null!;
    internal Button rankupPanelReMatchButton = null!;

    /// <summary>Says that the opponent asks for a rematch.</summary>
    internal Text Invitation = null!;

    /// <summary>The steps of the ceremony that are still to come, and when.</summary>
    private readonly Queue<(float At, Action Step)> _steps = [];
    private float _time;
    private int _rank;

    public void triggerRankUp(int rank, int coins, int cash, bool canPlayAgain)
    {
        _rank = rank;
        rankupPanelEnergyValueText.Value = Numbers.Grouped(Main.MAX_FUEL_COUNT);
        rankupPanelCoinValueText.Value = $"+{Numbers.Grouped(coins)}";
        rankupPanelCashValueText.Value = $"+{Numbers.Grouped(cash)}";
        rankupPanelReMatchButton.Object.SetActive(canPlayAgain);
        Invitation.Value = "";

        Ceremony.SetActive(true);
        Rewards.SetActive(false);
        newRankImage.Object.SetActive(false);
        rankUpSlider.Object.Parent!.SetActive(false);
        prevRankImage.Sprite = RankBadges.Of(rank - 1);
        newRankImage.Sprite = FinalBadge.Sprite = RankBadges.Of(rank);
        prevRankImage.Object.SetActive(true);
        rankUpXpText.Value = "";
        rankText.Value = Main.achievements.LevelNames[Math.Max(rank - 1, 0)];
        newRankPromotedText.Value = Main.achievements.LevelNames[rank];

        _time = 0;
        _steps.Clear();
        _steps.Enqueue((0.4f, () => Grow(prevRankImage.Object)));
        _steps.Enqueue((1.2f, FillOldRank));
        _steps.Enqueue((3.4f, ShowNewRank));
        _steps.Enqueue((RewardsAt, ShowRewards));
        prevRankImage.Object.LocalScale = Vector3.UnitZ;
    }

    /// <summary>Skips the ceremony, or leaves the rewards for the menu.</summary>
    public bool GoBack()
    {
        if (_steps.Count == 0)
            rankupPanelNextButton.Press();
        else
            SkipCeremony();
        return true;
    }

    protected override void Enabled()
    {
        rankUpSound.Mute = !SoundSwitch.Music.IsOn || !SoundSwitch.Effects.IsOn;
        UIEffects.scaleElementFromZero(promotedText.Object, new Vector3(0.4f), Vector3.One, EntrySeconds, 0);
    }

    protected override void Disabled() => rankUpGuns.Hide();

    protected override void Frame()
    {
        _time += Time.Delta;
        WayOn.TakesPointer = _time - RewardsAt > DoubleClickSeconds;
        if (_time - (_steps.Count == 0 ? RewardsAt : 0) > DoubleClickSeconds)
        {
            if (World.Input.IsPressed(Key.Enter))
                GoBack();
            else if (World.Input.IsButtonDown(0))
                SkipCeremony();
        }
        while (_steps.TryPeek(out var next) && _time >= next.At)
            _steps.Dequeue().Step();
        if (rankupPanelReMatchButton.Object.IsActive)
            Invitation.Value = ResultHandlerScript.FollowOpponent(rankupPanelReMatchButton) ?? "";
    }

    private void SkipCeremony() => _time = Math.Max(_time, RewardsAt);

    private static void Grow(SceneObject item) => UIEffects.scaleElementFromZero(item, Vector3.UnitZ, Vector3.One, EntrySeconds, 0);

    private void FillOldRank()
    {
        var rank = Math.Max(_rank - 1, 0);
        FillBar(rank, Main.lastXp, RankProgress.Span(rank));
        // Experience beyond the old rank counts towards the new one.
        Main.xpRewardThisMatch = Math.Max(Main.xpRewardThisMatch + Main.lastXp - RankProgress.Span(rank), 0);
        Main.lastXp = 0;
    }

    private void ShowNewRank()
    {
        prevRankImage.Object.SetActive(false);
        newRankImage.Object.SetActive(true);
        Grow(newRankImage.Object);
        // On top of the fanfare, whose last chord is still in the air.
        if (!rankUpSound.Mute)
            World.Sound.PlayOnce(Sounds.BadgeStruck, default);
        rankText.Value = newRankPromotedText.Value;
        FillBar(_rank, 0, Main.GetTotalXP());
    }

    private void ShowRewards()
    {
        World.Tweens.Cancel(rankUpSlider.Object);
        Ceremony.SetActive(false);
        Rewards.SetActive(true);
        Grow(FinalBadge.Object);
        var gun = rankUpGuns.InitRankUpGun();
        GunPlace.SetActive(gun > 0);
        if (gun == 0)
            return;

        var isUnlocked = Main.gunLockLevels[gun] == _rank;
        lockedText.Color = isUnlocked ? Theme.Accent : Theme.Muted;
        if (!isUnlocked)
        {
            lockedText.Value = ScriptLocalization.Get("to unlock this gun", Main.achievements.LevelNames[Main.gunLockLevels[gun]]);
            return;
        }
        lockedText.Value = ScriptLocalization.Get("Rifle unlocked", ScriptLocalization.Get(Guns.All[gun].Term));
        Stored.SetBool($"Gun{gun}UnlockShown", true);
        rankUpGuns.Celebrate();
    }

    private void FillBar(int rank, int from, int to)
    {
        rankUpSlider.Object.Parent!.SetActive(true);
        World.Tweens.Cancel(rankUpSlider.Object);
        World.Tweens.Value(from, to, 1.4f, xp =>
        {
            rankUpSlider.FillAmount = RankProgress.Share(rank, xp);
            rankUpXpText.Value = RankProgress.Reading(rank, xp);
        }, rankUpSlider.Object).Ease(Ease.InOutQuad);
    }
}
