using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The dark from which a match fades in: the view finds its place behind it. The HUD can already be read over it.</summary>
internal sealed class MatchCurtain : Behaviour
{
    /// <summary>Long enough for the first frames, which still look from elsewhere.</summary>
    private const float Closed = 0.1f;

    private const float Seconds = 0.4f;

    private Image _night = null!;
    private float _shown;

    public static SceneObject Build()
    {
        var canvas = Ui.Canvas("Curtain", -1);
        canvas.TakesPointer = false;
        canvas.Object.Add<MatchCurtain>(curtain => curtain._night = Ui.Rectangle(canvas.Object, Theme.Night, "Night"));
        canvas.Object.SetActive(false);
        return canvas.Object;
    }

    protected override void Enabled() => (_shown, _night.Color) = (0, Theme.Night);

    protected override void Frame()
    {
        _shown += Time.RealDelta;
        var dark = 1 - (_shown - Closed) / Seconds;
        _night.Color = Theme.Night.WithAlpha(Math.Clamp(dark, 0, 1));
        if (dark <= 0)
            Object.SetActive(false);
    }
}
