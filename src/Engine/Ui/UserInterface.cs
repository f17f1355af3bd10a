using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Passes the player's input to the widgets, before any script steps.</summary>
public sealed partial class UserInterface
{
    /// <summary>Drag threshold, in pixels of a 1080 high window. A press that moves further scrolls the list instead of clicking.</summary>
    private const float DragThreshold = 12;

    /// <summary>
    /// A press this soon after a click, at the same place, is the second half of a double click. It is meant for what was clicked,
    /// not for what has appeared there since.
    /// </summary>
    private const float DoubleClickSeconds = 0.3f;

    /// <summary>The most that a slow frame adds to the time since a click: both halves of a double click may have waited for it.</summary>
    private const float MaxFrameTime = 0.1f;

    private readonly World _world;
    private PointerArea? _hovered;
    private PointerArea? _pressed;
    private ScrollView? _scrolled;
    private Vector2 _pressedAt;
    private bool _isScrolling;
    private Widget? _clicked;
    private Vector2 _clickedAt;
    private float _sinceClick = DoubleClickSeconds;

    internal UserInterface(World world) => _world = world;

    /// <summary>The widget with the keyboard focus.</summary>
    public Widget? Focused { get; private set; }

    /// <summary>The player moves through the widgets with the keyboard, so the focused one is marked.</summary>
    public bool ShowsFocus { get; private set; }

    /// <summary>A widget or panel is under the pointer, or holds the present press: the game behind ignores the pointer.</summary>
    public bool IsPointerOverWidget { get; private set; }

    /// <summary>The pointer is over something that answers a click.</summary>
    public bool IsPointerOverButton => _hovered is Widget { Responds: true };

    /// <summary>The player is writing into a field.</summary>
    public bool IsTyping => Focused is InputField;

    /// <summary>Gives the keyboard focus to a widget, or to none.</summary>
    public void Focus(Widget? widget)
    {
        if (Focused == widget)
            return;
        var old = Focused;
        Focused = widget;
        old?.FocusChanged(false);
        if (Focused == widget)
            widget?.FocusChanged(true);
    }

    internal void Forget(Widget widget)
    {
        if (Focused == widget)
            Focus(null);
        if (_clicked == widget)
            _clicked = null;
    }

    internal void Step()
    {
        Prepare();
        var input = _world.Input;
        _sinceClick += MathF.Min(_world.Time.RealDelta, MaxFrameTime);
        if (input.WantsCapture)
            LetGo();
        else
            StepPointer(input);
        StepKeyboard(input);

        var seconds = _world.Time.RealDelta;
        for (var i = 0; i < _widgets.Count; i++)
        {
            if (_widgets[i].IsRunning)
                _widgets[i].Show(seconds);
        }
        for (var i = 0; i < _scrollViews.Count; i++)
        {
            if (_scrollViews[i].IsRunning)
                _scrollViews[i].Show(seconds);
        }
    }

    private void LetGo()
    {
        _hovered?.Hover(false);
        _pressed?.Release();
        _scrolled?.LetGo();
        (_hovered, _pressed, _scrolled) = (null, null, null);
        IsPointerOverWidget = false;
        ShowsFocus = false;
        Focus(null);
    }

    private void StepPointer(Input input)
    {
        var point = input.Pointer;
        var hit = Hit(point);
        var area = AreaOf(hit);

        // A press that began on the game behind stays there, and one that began on a widget stays with it.
        var isSamePress = input.IsButtonHeld(0) && !input.IsButtonDown(0) || input.IsButtonUp(0) && !input.IsButtonDown(0);
        if (!isSamePress)
            IsPointerOverWidget = hit != null;

        Hover(_pressed == null || _pressed == area ? area : null);
        if (input.IsButtonUp(0) && _pressed != null)
            Release(area);
        if (input.IsButtonDown(0))
            Press(hit, area, point);
        // A list also has to hear that the hand rests: let go then, it stays where it is.
        else if (input.IsButtonHeld(0) && (_isScrolling || input.PointerDelta != Vector2.Zero))
            Drag(point, input.PointerDelta);
        if (input.IsButtonUp(0))
            Release(area);

        if (input.Wheel != 0 && hit != null)
            Above<ScrollView>(hit)?.Turn(input.Wheel);
        if (input.PointerDelta != Vector2.Zero && !IsTyping)
            ShowsFocus = false;
    }

    private void Hover(PointerArea? area)
    {
        if (area is { Responds: false })
            area = null;
        if (_hovered == area)
            return;
        var old = _hovered;
        _hovered = area;
        old?.Hover(false);
        area?.Hover(true);
    }

    private void Press(SceneObject? hit, PointerArea? area, Vector2 point)
    {
        ShowsFocus = false;
        var isStray = IsStrayDoubleClick(area, point);
        // Typing ends before any button hears of the press.
        if (Focused != area && !isStray)
            Focus(null);

        _pressedAt = point;
        _isScrolling = false;
        _scrolled = hit == null ? null : Above<ScrollView>(hit);
        _scrolled?.Take(point);
        if (area is not { Responds: true, IsRunning: true } || isStray)
            return;
        _pressed = area;
        area.Press(point);
    }

    private void Click(PointerArea area, Vector2 point)
    {
        // Only widgets count: a click on a backdrop or between a list's rows opens nothing.
        if (area is Widget widget)
            (_clicked, _clickedAt, _sinceClick) = (widget, point, 0);
        area.Click();
    }

    private bool IsStrayDoubleClick(PointerArea? area, Vector2 point) =>
        (area == null || area != _clicked) && _sinceClick < DoubleClickSeconds && !IsBeyondThreshold(point, _clickedAt);

    private bool IsBeyondThreshold(Vector2 to, Vector2 from) => Vector2.Distance(to, from) > DragThreshold * _world.Screen.Height / Canvas.Reference.Y;

    private void Drag(Vector2 point, Vector2 delta)
    {
        if (_scrolled != null && !_isScrolling && _pressed is not (Slider or InputField) && IsBeyondThreshold(point, _pressedAt))
        {
            _isScrolling = true;
            var pressed = _pressed;
            _pressed = null;
            pressed?.Release();
        }
        if (_isScrolling)
            _scrolled?.Pull(delta, _world.Time.RealDelta);
        else
            _pressed?.Drag(point, delta);
    }

    private void Release(PointerArea? over)
    {
        _scrolled?.LetGo();
        _scrolled = null;
        _isScrolling = false;
        var pressed = _pressed;
        _pressed = null;
        if (pressed is not { IsPressed: true })
            return;
        pressed.Release();
        if (pressed == over && pressed.IsRunning && pressed.Responds)
            Click(pressed, _pressedAt);
    }

    /// <summary>The topmost object under a point of the window that keeps the pointer from what lies behind.</summary>
    private SceneObject? Hit(Vector2 point)
    {
        for (var i = _items.Count - 1; i >= 0; i--)
        {
            var item = _items[i];
            if (!item.TakesPointer || !item.Object.IsActive)
                continue;
            var clip = item.Clip;
            if (point.X >= clip.X && point.Y >= clip.Y && point.X < clip.Z && point.Y < clip.W
                && item.Object.Rect is { } rect && rect.Contains(point))
                return item.Object;
        }
        return null;
    }

    private static PointerArea? AreaOf(SceneObject? hit) => hit == null ? null : Above<PointerArea>(hit);

    private static T? Above<T>(SceneObject item) where T : PointerArea
    {
        for (var at = item; at != null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (component is T { IsRunning: true } found)
                    return found;
            }
        }
        return null;
    }
}
