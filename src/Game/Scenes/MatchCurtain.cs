using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Fades a match in from the dark, which hides the view until the camera is in place. The HUD already shows over it.</summary>
internal sealed class MatchCurtain : Behaviour
{
    /// <summary>Seconds before the fade begins: in the first frames the camera is still elsewhere.</summary>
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
