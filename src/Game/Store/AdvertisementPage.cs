using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A few seconds with one of the maps and a piece of advice. It can be closed at any time, but pays only at its end.</summary>
internal sealed class AdvertisementPage : Behaviour
{
    private const float RewardedSeconds = 10, PlainSeconds = 6;

    /// <summary>Over everything but toasts, the connection's dialogs and the notice about saving.</summary>
    private const int Order = 800;

    private const float Hush = 0.3f;

    private static int _shown;

    /// <summary>Which map and hint are next. Each start of the game begins with another: most evenings see only one or two advertisements.</summary>
    private static int Turn => Main.sessionCount + _shown;

    private Action? _reward;
    private Countdown _countdown = null!;
    private float _seconds;
    private float _whole;

    /// <param name="reward">Called at the end of a rewarded advertisement; null shows a plain one.</param>
    public static AdvertisementPage Open(Action? reward)
    {
        var page = PageKit.HiddenCanvas("Advertisement", Order);
        page.KeepAcrossScenes();
        var shown = page.Add<AdvertisementPage>();
        shown._reward = reward;
        shown._seconds = shown._whole = reward == null ? PlainSeconds : RewardedSeconds;
        shown.Build(page);
        page.SetActive(true);
        return shown;
    }

    protected override void Enabled() => World.Sound.Volume = Hush;

    protected override void Disabled()
    {
        World.Sound.Volume = 1;
        Main.muteSound = 1;
    }

    protected override void Frame()
    {
        // A scene may load behind it: the hitch must not use up the advertisement's time.
        _seconds -= Math.Min(Time.RealDelta, 0.1f);
        _countdown.Show(_seconds, _whole);
        if (_seconds > 0)
            return;
        _reward?.Invoke();
        Object.Destroy();
    }

    private void Build(SceneObject page)
    {
        var thumbnail = Levels.Duels[Turn % Levels.Duels.Length].Thumbnail!;
        var picture = Ui.Picture(page, thumbnail, name: "Thumbnail");
        picture.TakesPointer = true;
        picture.Object.Add<AspectFitter>(fitter => (fitter.Aspect, fitter.Mode) = (thumbnail.Size.X / thumbnail.Size.Y, AspectMode.Covers));
        var shade = Ui.Rectangle(page, Theme.Night.WithAlpha(0), "Shade");
        shade.ColorBelow = Theme.Night.WithAlpha(0.9f);
        shade.Object.Rect!.Stretch(default, new(1, 0.5f), default, default);

        var frame = Ui.Column(page, 20, "Message").Fill(PageKit.Edge, 72, PageKit.Edge, PageKit.HeadTop).Object;
        var head = PageKit.Line(frame, PageKit.HeadHeight);
        var label = Ui.Rectangle(head, Theme.Night.WithAlpha(0.75f), "Time").Hug();
        label.CornerSize = Theme.CornerSize;
        var time = Ui.Row(label.Object, 14).Pad(20, 6).Object;
        PageKit.Label(time, "").Says(_reward == null ? "Advertisement" : "Reward in");
        _countdown = PageKit.Countdown(time);
        PageKit.Spring(head);
        PageKit.IconButton(head, Theme.Cross, Object.Destroy, name: "Close").Sized(PageKit.HeadHeight, PageKit.HeadHeight).LeadsBack(page);
        PageKit.Spring(frame);
        PageKit.Paragraph(frame, "", Theme.Large, Theme.Ink).Says(string.Create(CultureInfo.InvariantCulture, $"Hint_{Turn % LoadingScene.Hints + 1}"));
        _shown++;
    }
}
