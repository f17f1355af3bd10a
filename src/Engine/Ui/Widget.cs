using System.Numerics;

namespace Vostrel.Engine;

/// <summary>A control that the pointer and the keyboard can use, and that shows its state.</summary>
public abstract class Widget : PointerArea
{
    private const float FadeSeconds = 0.09f;
    private const float DisabledAlpha = 0.38f;

    private float _hover;
    private float _press;
    private float _disabled;
    private Color _faceBorder;
    private bool _knowsBorder;
    private bool _isShown;

    /// <summary>False greys it out. To ignore clicks without looking different, switch off <see cref="Component.IsEnabled"/> instead.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>The graphic that lights up under the pointer.</summary>
    public Image? Face { get; set; }

    /// <summary>Colour laid over the face while the pointer is over it.</summary>
    public Color HoverWash { get; set; } = new(1, 1, 1, 0.12f);

    public Color PressWash { get; set; } = new(0, 0, 0, 0.25f);

    /// <summary>Colour of the face's border under the pointer; null leaves it as it is.</summary>
    public Color? HoverBorder { get; set; }

    public float PressScale { get; set; } = 0.97f;

    /// <summary>The keyboard can reach it.</summary>
    public bool TakesFocus { get; set; } = true;

    public bool IsFocused => World.Interface.Focused == this;

    /// <summary>All canvas groups above it are interactable.</summary>
    internal bool IsReachable { get; set; } = true;

    internal override bool Responds => IsInteractable && IsReachable;

    /// <summary>Looks as if the pointer were over it.</summary>
    private protected virtual bool StaysLit => false;

    internal float ShownScale => 1 + (PressScale - 1) * _press;
    internal float ShownAlpha => 1 + (DisabledAlpha - 1) * _disabled;

    /// <summary>Handles an arrow key while focused.</summary>
    /// <returns>True when the widget used it for itself.</returns>
    internal virtual bool Steer(Vector2 direction) => false;

    internal virtual void FocusChanged(bool focused)
    {
    }

    /// <summary>Called once a frame while visible.</summary>
    internal virtual void Show(float seconds)
    {
        var step = seconds / FadeSeconds;
        Approach(ref _hover, Responds && (IsHovered || IsPressed || StaysLit) ? 1 : 0, step);
        Approach(ref _press, Responds && IsPressed ? 1 : 0, step * 1.5f);
        Approach(ref _disabled, Responds ? 0 : 1, _isShown ? step : 1);
        _isShown = true;
        if (Face == null)
            return;

        if (HoverBorder is { } border)
        {
            if (_hover > 0)
            {
                if (!_knowsBorder)
                    (_faceBorder, _knowsBorder) = (Face.BorderColor, true);
                Face.BorderColor = Color.Lerp(_faceBorder, border, _hover);
            }
            else if (_knowsBorder)
            {
                Face.BorderColor = _faceBorder;
                _knowsBorder = false;
            }
        }
        var wash = HoverWash.WithAlpha(HoverWash.A * _hover);
        Face.Wash = Color.Lerp(wash, PressWash, _press);
    }

    internal override void Left(World world)
    {
        base.Left(world);
        if (_hover > 0 && Face != null)
        {
            Face.Wash = Color.Clear;
            if (_knowsBorder)
                Face.BorderColor = _faceBorder;
        }
        _hover = _press = 0;
        _knowsBorder = _isShown = false;
        world.Interface.Forget(this);
    }

    private static void Approach(ref float value, float target, float step) =>
        value = value < target ? MathF.Min(value + step, target) : MathF.Max(value - step, target);
}

/// <summary>Does something when clicked: see <see cref="PointerArea.Clicked"/>.</summary>
public sealed class Button : Widget
{
    public Text? Label { get; set; }

    /// <summary>The default button of a dialog: Enter clicks it while no other widget has the focus.</summary>
    public bool IsDefault { get; set; }

    /// <summary>Clicks the button from code. While it is hidden or greyed out, nothing happens.</summary>
    public void Press()
    {
        if (IsRunning && Responds)
            Click();
    }
}

/// <summary>A checkbox.</summary>
public sealed class Toggle : Widget
{
    public event Action<bool>? Changed;

    /// <summary>Shown while on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Setting it in code tells the listeners as well.</summary>
    public bool IsOn
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Mark?.SetActive(value);
            Raise(Changed, value);
        }
    }

    internal override void Activated() => IsOn = !IsOn;
}
