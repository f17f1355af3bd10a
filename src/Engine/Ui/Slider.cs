using System.Numerics;

namespace Vostrel.Engine;

/// <summary>A number between two bounds, set by dragging or with the arrow keys.</summary>
public sealed class Slider : Widget
{
    private const float KeySteps = 20;

    private float _min;
    private float _max = 1;
    private float _value;
    private float _shown = -1;
    private Color? _offColor;

    /// <summary>The value changed, by the player or in code.</summary>
    public event Action<float>? Changed;

    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            Value = _value;
        }
    }

    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            Value = _value;
        }
    }

    /// <summary>Always within the bounds.</summary>
    public float Value
    {
        get => _value;
        set
        {
            var bounded = MathF.Max(_min, MathF.Min(value, _max));
            if (IsWhole)
                bounded = MathF.Round(bounded);
            if (bounded == _value || float.IsNaN(bounded))
                return;
            _value = bounded;
            Raise(Changed, bounded);
        }
    }

    public bool IsWhole { get; set; }

    /// <summary>False leaves the value to the listeners of <see cref="PointerArea.Clicked"/>, as for a switch.</summary>
    public bool MovesOnClick { get; set; } = true;

    /// <summary>The filled part, a child of the track. Its right anchor follows the value.</summary>
    public UiRect? Bar { get; set; }

    public UiRect? Handle { get; set; }

    /// <summary>The face takes on this colour as the value rises, for switches.</summary>
    public Color? OnColor { get; set; }

    private float Share => _max > _min ? (_value - _min) / (_max - _min) : 0;

    internal override void PointerDown(Vector2 point) => PointerMoved(point);

    internal override void PointerMoved(Vector2 point)
    {
        if (!MovesOnClick || Object.Rect is not { } rect)
            return;
        var local = Object.ToLocal(new Vector3(point, 0));
        Value = _min + (_max - _min) * Math.Clamp((local.X - rect.Min.X) / MathF.Max(rect.Size.X, 1), 0, 1);
    }

    internal override bool Steer(Vector2 direction)
    {
        if (!MovesOnClick || direction.X == 0)
            return false;
        Value += direction.X * (IsWhole ? 1 : (_max - _min) / KeySteps);
        return true;
    }

    internal override void Show(float seconds)
    {
        base.Show(seconds);
        if (_shown == Share)
            return;

        _offColor ??= Face?.Color;
        // A switch's handle slides across; a slider's must stay under the pointer.
        _shown = MovesOnClick || _shown < 0
            ? Share
            : _shown + Math.Clamp(Share - _shown, -seconds * 8, seconds * 8);
        if (Bar != null)
            Bar.AnchorMax = new Vector2(_shown, Bar.AnchorMax.Y);
        if (Handle != null)
        {
            Handle.AnchorMin = new Vector2(_shown, Handle.AnchorMin.Y);
            Handle.AnchorMax = new Vector2(_shown, Handle.AnchorMax.Y);
        }
        if (OnColor is { } on && Face != null && _offColor is { } off)
            Face.Color = Color.Lerp(off, on, _shown);
    }

    internal override void ResetCopy()
    {
        base.ResetCopy();
        _shown = -1;
    }
}
