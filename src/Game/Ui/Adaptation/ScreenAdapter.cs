using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Keeps its element adapted to the window's aspect ratio.</summary>
public abstract class ScreenAdapter : Behaviour
{
    private const float LongPhone = 2;
    private const float NarrowestPad = 1.3f;
    private const float WidestPad = 1.5f;

    public abstract void OnAspectRatioChanged();

    protected static T Choose<T>(T longPhone, T normalPhone, T pad) => Main.aspectRatio switch
    {
        >= LongPhone => longPhone,
        >= NarrowestPad and <= WidestPad => pad,
        _ => normalPhone,
    };

    protected override void Enabled() => Main.changedRatio.Add(OnAspectRatioChanged);

    protected override void Disabled() => Main.changedRatio.Remove(OnAspectRatioChanged);

    protected override void FirstFrame() => OnAspectRatioChanged();
}

/// <summary>Scales its element.</summary>
public sealed class RectTransformResizerScript : ScreenAdapter
{
    public float _ScaleValForLongPhone;
    public float _ScaleValForNormalPhone;
    public float _ScaleValForPad;

    public override void OnAspectRatioChanged() =>
        Object.LocalScale = new Vector3(Choose(_ScaleValForLongPhone, _ScaleValForNormalPhone, _ScaleValForPad));
}

/// <summary>Sets whether its canvas follows the window's width (0) or height (1).</summary>
public sealed class CanvasResizerScript : ScreenAdapter
{
    public float _valForLongPhone;
    public float _valForNormalPhone;
    public float _valForPad;

    public override void OnAspectRatioChanged() =>
        Object.Get<Canvas>()!.MatchHeight = Choose(_valForLongPhone, _valForNormalPhone, _valForPad);
}

/// <summary>Moves its element, or sets its left and upper margin when it is stretched.</summary>
public sealed class panelMoverScript : ScreenAdapter
{
    public bool isStretchedOut;
    public Vector3 _valForLongPhone;
    public Vector3 _valForNormalPhone;
    public Vector3 _valForPad;

    public override void OnAspectRatioChanged()
    {
        var rect = Object.Rect!;
        var place = Choose(_valForLongPhone, _valForNormalPhone, _valForPad);
        if (isStretchedOut)
            rect.Stretch(rect.AnchorMin, rect.AnchorMax, new Vector2(place.X, 0), new Vector2(0, -place.Y));
        else
            rect.AnchoredPosition = new Vector2(place.X, place.Y);
    }
}
