using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Tells scripts what the pointer does in its object's rectangle, children included.</summary>
public class PointerArea : Component
{
    public event Action? Entered;
    public event Action? Exited;
    public event Action? Pressed;

    /// <summary>The press ended, wherever the pointer is now.</summary>
    public event Action? Released;

    /// <summary>Pressed and released inside, or clicked with the keyboard or from code.</summary>
    public event Action? Clicked;

    /// <summary>Moved while pressed, in window pixels.</summary>
    public event Action<Vector2>? Dragged;

    public bool IsHovered { get; private set; }
    public bool IsPressed { get; private set; }

    /// <summary>False while the area is greyed out.</summary>
    internal virtual bool Responds => true;

    internal void Hover(bool hovered)
    {
        if (IsHovered == hovered)
            return;
        IsHovered = hovered;
        Raise(hovered ? Entered : Exited);
    }

    internal void Press(Vector2 point)
    {
        IsPressed = true;
        PointerDown(point);
        Raise(Pressed);
    }

    internal void Drag(Vector2 point, Vector2 delta)
    {
        // The page may have closed during the drag.
        if (!IsPressed)
            return;
        PointerMoved(point);
        Raise(Dragged, delta);
    }

    internal void Release()
    {
        if (!IsPressed)
            return;
        IsPressed = false;
        PointerUp();
        Raise(Released);
    }

    internal void Click()
    {
        Activated();
        Raise(Clicked);
    }

    internal virtual void PointerDown(Vector2 point)
    {
    }

    internal virtual void PointerMoved(Vector2 point)
    {
    }

    internal virtual void PointerUp()
    {
    }

    /// <summary>Called on a click, before the listeners of <see cref="Clicked"/>.</summary>
    internal virtual void Activated()
    {
    }

    internal override void Left(World world)
    {
        IsHovered = false;
        IsPressed = false;
    }

    internal override void ResetCopy()
    {
        IsHovered = false;
        IsPressed = false;
    }

    private protected void Raise(Action? happened)
    {
        if (happened != null)
            Guard(happened);
    }

    private protected void Raise<T>(Action<T>? happened, T what)
    {
        try
        {
            happened?.Invoke(what);
        }
        catch (Exception failure)
        {
            World.Report(this, failure);
        }
    }
}
