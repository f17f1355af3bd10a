using System.Numerics;

namespace Vostrel.Engine;

/// <summary>A window onto content larger than itself, moved by wheel and by dragging.</summary>
public sealed class ScrollView : PointerArea
{
    private const float WheelStep = 120, Glide = 5, Softness = 16, Grip = 30;

    private float _target;
    private float _speed;
    private bool _isHeld;
    private bool _isBarHeld;

    /// <summary>The content that scrolls; it can be replaced at any time.</summary>
    public UiRect? Content { get; set; }

    /// <summary>The scroll bar, whose length and place show the part in view.</summary>
    public UiRect? Bar { get; set; }

    /// <summary>The scroll position: 1 is the top, 0 the bottom.</summary>
    public float Position
    {
        get => Reach <= 0 ? 1 : 1 - Offset / Reach;
        set => Offset = (1 - Math.Clamp(value, 0, 1)) * Reach;
    }

    /// <summary>Units scrolled from the top.</summary>
    public float Offset
    {
        get => Content == null ? 0 : Content.Object.LocalPosition.Y + Content.Max.Y - Object.Rect!.Max.Y;
        set
        {
            _speed = 0;
            MoveTo(value);
            _target = Offset;
        }
    }

    /// <summary>How far the content can move.</summary>
    private float Reach => Content == null || Object.Rect is not { } view
        ? 0
        : MathF.Max(Content.Size.Y - view.Size.Y, 0);

    /// <summary>Scrolls just far enough to show a part of the content.</summary>
    public void ScrollIntoView(UiRect part)
    {
        if (Object.Rect is not { } view)
            return;
        var low = Object.ToLocal(part.Object.ToWorld(new Vector3(part.Min, 0)));
        var high = Object.ToLocal(part.Object.ToWorld(new Vector3(part.Max, 0)));
        var by = MathF.Max(view.Min.Y - low.Y, 0) - MathF.Max(high.Y - view.Max.Y, 0);
        if (by != 0)
            _target = Math.Clamp(Offset + by, 0, Reach);
    }

    /// <summary>A page that is opened again begins at its top.</summary>
    internal override void Joined(World world) => Offset = 0;

    internal void Turn(float wheel)
    {
        _speed = 0;
        _target = Math.Clamp(_target - wheel * WheelStep, 0, Reach);
    }

    /// <summary>A press here may become a drag: of the bar, which lies beside the content, or of the content itself.</summary>
    /// <param name="point">In window pixels.</param>
    internal void Take(Vector2 point) => _isBarHeld = Content != null && point.X > Content.WorldBounds.Z;

    /// <param name="delta">In window pixels.</param>
    internal void Pull(Vector2 delta, float seconds)
    {
        _isHeld = true;
        var by = delta.Y / Object.Scale.Y;
        if (_isBarHeld)
        {
            Offset -= by * Content!.Size.Y / Object.Rect!.Size.Y;
            return;
        }
        MoveTo(Offset + by);
        _target = Offset;
        if (seconds > 0)
            _speed += (by / seconds - _speed) * (1 - MathF.Exp(-Grip * seconds));
    }

    internal void LetGo() => _isHeld = false;

    internal void Show(float seconds)
    {
        if (Content == null || Object.Rect == null)
            return;

        if (!_isHeld)
        {
            if (MathF.Abs(_speed) > 5)
            {
                _target = Math.Clamp(_target + _speed * seconds, 0, Reach);
                _speed *= MathF.Exp(-Glide * seconds);
            }
            else
            {
                _target = Math.Clamp(_target, 0, Reach);
            }
            var rest = _target - Offset;
            MoveTo(MathF.Abs(rest) < 0.5f ? _target : Offset + rest * (1 - MathF.Exp(-Softness * seconds)));
        }

        if (Bar is not { } bar)
            return;
        var seen = Reach <= 0 ? 1 : Object.Rect.Size.Y / Content.Size.Y;
        bar.Object.SetActive(seen < 1);
        var low = (1 - seen) * Position;
        (bar.AnchorMin, bar.AnchorMax) = (new Vector2(0, low), new Vector2(1, low + seen));
    }

    private void MoveTo(float offset)
    {
        if (Content == null || Object.Rect == null)
            return;
        var by = Math.Clamp(offset, 0, Reach) - Offset;
        if (by != 0)
            Content.AnchoredPosition += new Vector2(0, by);
    }
}
