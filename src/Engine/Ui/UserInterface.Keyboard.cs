using System.Numerics;

namespace Vostrel.Engine;

// Keyboard navigation: Tab starts it, the arrow keys move the focus, Enter and Space click. Until then, Enter clicks a dialog's default button.
public sealed partial class UserInterface
{
    private void StepKeyboard(Input input)
    {
        var wasTyping = IsTyping;
        if (Focused is InputField field)
        {
            // What was typed may open a dialog, and the second half of a double press must not answer it.
            if (input.IsPressed(Key.Enter))
                _sinceClick = 0;
            field.ReadKeys(input);
        }

        if (input.IsPressed(Key.Tab) && !input.WantsCapture)
        {
            input.Consume(Key.Tab);
            Walk(input.IsHeld(Key.Shift) ? -1 : 1);
        }
        if (Focused is not { } focused || !ShowsFocus || focused is InputField)
        {
            if (!wasTyping && !input.WantsCapture && input.IsPressed(Key.Enter))
                ClickDefaultButton(input);
            return;
        }
        if (!focused.Responds || !CanReach(focused))
        {
            Focus(null);
            return;
        }

        foreach (var (key, direction) in Arrows)
        {
            if (!input.IsPressed(key))
                continue;
            input.Consume(key);
            if (!focused.Steer(direction))
                Move(focused, direction);
        }
        if (input.IsPressed(Key.Enter) || input.IsPressed(Key.Space))
        {
            input.Consume(Key.Enter);
            input.Consume(Key.Space);
            Click(focused, Middle(focused));
        }
    }

    private static readonly (Key Key, Vector2 Direction)[] Arrows =
    [
        (Key.Left, -Vector2.UnitX), (Key.Right, Vector2.UnitX), (Key.Up, Vector2.UnitY), (Key.Down, -Vector2.UnitY),
    ];

    private void ClickDefaultButton(Input input)
    {
        if (_widgets.Find(widget => widget is Button { IsDefault: true } && CanReach(widget)) is not { } answer)
            return;
        input.Consume(Key.Enter);
        // A key press has no position, so the second half of a double press is recognised by its time alone.
        if (!IsStrayDoubleClick(answer, _clickedAt))
            Click(answer, _clickedAt);
    }

    private void Walk(int step)
    {
        var count = _widgets.Count;
        var from = Focused == null ? -1 : _widgets.IndexOf(Focused);
        if (from < 0 && step < 0)
            from = 0;
        for (var i = 1; i <= count; i++)
        {
            var widget = _widgets[((from + step * i) % count + count) % count];
            if (!CanReach(widget))
                continue;
            Choose(widget);
            return;
        }
    }

    private void Move(Widget from, Vector2 direction)
    {
        Widget? best = null;
        var nearest = float.MaxValue;
        var start = Middle(from);
        foreach (var widget in _widgets)
        {
            var way = Middle(widget) - start;
            var along = Vector2.Dot(way, direction);
            var aside = MathF.Abs(way.X * direction.Y) + MathF.Abs(way.Y * direction.X);
            var cost = along + aside * 2.5f;
            if (widget == from || along < 1 || aside > along * 3 || cost >= nearest || !CanReach(widget))
                continue;
            (best, nearest) = (widget, cost);
        }
        if (best != null)
            Choose(best);
    }

    private void Choose(Widget widget)
    {
        ShowsFocus = true;
        Focus(widget);
        if (Above<ScrollView>(widget.Object) is { } list && widget.Object.Rect is { } rect)
            list.ScrollIntoView(rect);
    }

    /// <summary>True when a click on the widget would arrive: nothing greyed out, covered or hidden gets the focus.</summary>
    private bool CanReach(Widget widget)
    {
        if (!widget.TakesFocus || !widget.Responds || !widget.IsRunning)
            return false;
        if (IsOver(widget.Object, Middle(widget)))
            return true;

        // A row that is scrolled out of its list can be reached when the list can.
        return Above<ScrollView>(widget.Object) is { Object.Rect: { } view } list
            && !view.Contains(Middle(widget))
            && IsOver(list.Object, MiddleOf(view));
    }

    private bool IsOver(SceneObject item, Vector2 point)
    {
        for (var at = Hit(point); at != null; at = at.Parent)
        {
            if (at == item)
                return true;
        }
        return false;
    }

    private static Vector2 Middle(Widget widget) => widget.Object.Rect is { } rect ? MiddleOf(rect) : default;

    private static Vector2 MiddleOf(UiRect rect)
    {
        var middle = rect.Object.ToWorld(new Vector3((rect.Min + rect.Max) * 0.5f, 0));
        return new Vector2(middle.X, middle.Y);
    }
}
