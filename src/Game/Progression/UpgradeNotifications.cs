using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The bar that slides into the menu and says which upgrade is ready, or which one still runs, one after another.</summary>
public sealed class UpgradeNotifications : Behaviour
{
    private const float SlideSeconds = 0.5f;
    private const float ShownSeconds = 2;
    private const int NoUpgrade = -1;

    public static UpgradeNotifications instance = null!;

    public static readonly Vector3 Resting = new(0, 75, 0);

    public UiRect notifBar = null!;
    public CanvasGroup fading = null!;
    public Text messageText = null!;
    public Text timerText = null!;
    public logicScript logics = null!;

    /// <summary>A message is on its way or in view.</summary>
    public bool animationActive;

    /// <summary>Oldest first. The message in view stays in the list until it has left the screen.</summary>
    public List<string> notifList = [];

    /// <summary>Without an effect: <see cref="notifList"/> prevents repeats.</summary>
    public bool upgradeProgressNotIfInProgress;

    /// <summary>The upgrade whose time left is shown.</summary>
    public int iIndex = NoUpgrade;

    private int _secondsShown;

    public void addNotifications(string message) => notifList.Add(message);

    internal static string TimeLeft(TimeSpan left) =>
        $"{ScriptLocalization.Get("Time Left")}: {(left.TotalHours < 1 ? TimeText.Clock(left.TotalSeconds) : TimeText.Of(left))}";

    protected override void Created() => instance = this;

    protected override void FirstFrame() => notifBar.Object.SetActive(false);

    protected override void Frame()
    {
        if (!animationActive && notifList.Count > 0 && !logics.IsCovered)
        {
            animationActive = true;
            Show();
        }
        if (iIndex != NoUpgrade)
            ShowTimeLeft();
    }

    private void Show()
    {
        iIndex = RunningUpgrade();
        _secondsShown = -1;
        if (iIndex == NoUpgrade)
            timerText.Value = ScriptLocalization.Get("Complete!");
        messageText.Value = notifList[0];
        var bar = notifBar.Object;
        fading.Alpha = 0;
        bar.SetActive(true);
        // New gear leaves its own sound there.
        logics.purchase_sfx.Clip = Sounds.RifleBought;
        logics.purchase_sfx.Play();

        World.Tweens.MoveLocal(bar, Vector3.Zero, SlideSeconds).Ease(Ease.InOutQuad);
        World.Tweens.MoveLocal(bar, Resting, SlideSeconds).Ease(Ease.InOutQuad).Delay(ShownSeconds).Then(End);
        World.Tweens.Value(0, 1, SlideSeconds, Fade, bar);
        World.Tweens.Value(1, 0, SlideSeconds, Fade, bar).Delay(ShownSeconds);
        World.Tweens.Call(SlideSeconds, logics.updateExclamations, bar);
    }

    private void Fade(float alpha) => fading.Alpha = alpha;

    private void End()
    {
        notifList.Remove(messageText.Value);
        animationActive = false;
        notifBar.Object.SetActive(false);
        iIndex = NoUpgrade;
    }

    private void ShowTimeLeft()
    {
        var left = UpgradeTimers.GetTimeRemaining(iIndex);
        // Writing a text that stays the same would leave garbage in every frame.
        if ((int)left.TotalSeconds == _secondsShown)
            return;
        _secondsShown = (int)left.TotalSeconds;
        timerText.Value = TimeLeft(left);
    }

    private static int RunningUpgrade()
    {
        for (var id = 0; id < UpgradeTimers.arrayObjects.Count; id++)
        {
            if (UpgradeTimers.IsRunning(id))
                return id;
        }
        return NoUpgrade;
    }
}
