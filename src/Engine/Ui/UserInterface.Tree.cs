using System.Numerics;
using System.Runtime.InteropServices;

namespace Vostrel.Engine;

/// <summary>Something to draw or to click, with the opacity, scale and clipping that it inherits.</summary>
public struct InterfaceItem
{
    public SceneObject Object;

    /// <summary>Null where there is only something to click.</summary>
    public Graphic? Graphic;

    public float Alpha;

    /// <summary>How a pressed widget shrinks: a world point p is shown at p * Zoom + Shift.</summary>
    public float Zoom;

    public Vector2 Shift;

    /// <summary>Left, bottom, right and top of the part of the window that it may be drawn in.</summary>
    public Vector4 Clip;

    /// <summary>It keeps the pointer from what lies behind.</summary>
    public bool TakesPointer;
}

// Walks the canvases from back to front.
public sealed partial class UserInterface
{
    /// <summary>Layouts inside layouts need a few rounds until all sizes agree.</summary>
    private const int LayoutRounds = 5;

    private readonly List<InterfaceItem> _items = [];
    private readonly List<Widget> _widgets = [];
    private readonly List<ScrollView> _scrollViews = [];

    /// <summary>Brings sizes up to date and lists everything visible from back to front, for this frame.</summary>
    public ReadOnlySpan<InterfaceItem> Prepare()
    {
        Arrange();
        Collect();
        return CollectionsMarshal.AsSpan(_items);
    }

    private void Arrange()
    {
        foreach (var canvas in _world.Canvases)
            canvas.Fit();

        for (var round = 0; round < LayoutRounds; round++)
        {
            var before = UiRect.Changes;
            foreach (var text in _world.Texts)
                text.FitRect();
            // Inner layouts first: they are made last, and the sizes of the outer ones depend on theirs.
            for (var i = _world.Layouts.Count - 1; i >= 0; i--)
            {
                var layout = _world.Layouts[i];
                if (layout.Object.Rect is { } rect)
                    layout.Arrange(rect);
            }
            if (UiRect.Changes == before)
                break;
        }
        foreach (var layout in _world.Layouts)
            layout.EvenLabels();
    }

    private void Collect()
    {
        _items.Clear();
        _widgets.Clear();
        _scrollViews.Clear();

        var canvases = CollectionsMarshal.AsSpan(_world.Canvases);
        // Insertion sort leaves canvases of equal order as they are, and costs next to nothing once they are sorted.
        for (var i = 1; i < canvases.Length; i++)
        {
            for (var at = i; at > 0 && canvases[at].Order < canvases[at - 1].Order; at--)
                (canvases[at], canvases[at - 1]) = (canvases[at - 1], canvases[at]);
        }

        foreach (var canvas in canvases)
        {
            var context = new Context
            {
                Alpha = 1,
                Zoom = 1,
                Clip = new Vector4(0, 0, _world.Screen.Width, _world.Screen.Height),
                IsInteractable = true,
                TakesPointer = true,
            };
            if (TakeOver(canvas.Object.Parent, ref context))
                Visit(canvas.Object, context, canvas);
        }
    }

    /// <summary>Applies to an inner canvas what it inherits from its parents.</summary>
    /// <returns>False when they hide it.</returns>
    private static bool TakeOver(SceneObject? parent, ref Context context)
    {
        for (var at = parent; at != null; at = at.Parent)
        {
            if (at.LocalScale.X == 0 || at.LocalScale.Y == 0)
                return false;
            foreach (var component in at.Components)
            {
                if (component is Canvas { IsRunning: false })
                    return false;
                if (component.IsRunning && component is Canvas or CanvasGroup or Mask)
                    Apply(component, at, ref context);
            }
        }
        return context.Alpha > 0;
    }

    private static void Apply(Component component, SceneObject item, ref Context context)
    {
        switch (component)
        {
            case Canvas canvas:
                context.TakesPointer &= canvas.TakesPointer;
                break;
            case CanvasGroup group:
                context.Alpha *= group.Alpha;
                context.IsInteractable &= group.IsInteractable;
                context.TakesPointer &= group.TakesPointer;
                break;
            case Mask when item.Rect is { } rect:
                var bounds = rect.WorldBounds;
                context.Clip = new Vector4(
                    MathF.Max(context.Clip.X, bounds.X),
                    MathF.Max(context.Clip.Y, bounds.Y),
                    MathF.Min(context.Clip.Z, bounds.Z),
                    MathF.Min(context.Clip.W, bounds.W));
                break;
        }
    }

    private void Visit(SceneObject item, Context context, Canvas root)
    {
        var scale = item.LocalScale;
        if (!item.IsActiveSelf || scale.X == 0 || scale.Y == 0)
            return;

        PointerArea? area = null;
        var graphics = 0;
        foreach (var component in item.Components)
        {
            if (component is Graphic)
            {
                graphics += component.IsRunning ? 1 : 0;
                continue;
            }
            if (component is Canvas canvas && canvas != root)
                return;
            if (!component.IsRunning || component is UiRect)
                continue;
            if (component is PointerArea found)
            {
                area = found;
                Add(found, item, ref context);
            }
            else
            {
                Apply(component, item, ref context);
            }
        }
        if (context.Alpha <= 0)
            return;

        if (area != null || graphics > 0)
            AddItems(item, area != null, graphics, context);
        foreach (var child in item.Children)
            Visit(child, context, root);
    }

    private void Add(PointerArea area, SceneObject item, ref Context context)
    {
        if (area is ScrollView scrollView)
            _scrollViews.Add(scrollView);
        if (area is not Widget widget)
            return;

        _widgets.Add(widget);
        widget.IsReachable = context.IsInteractable;
        context.Alpha *= widget.ShownAlpha;
        if (widget.ShownScale != 1 && item.Rect is { } rect)
        {
            var middle = item.ToWorld(new Vector3((rect.Min + rect.Max) * 0.5f, 0));
            context.Shift += new Vector2(middle.X, middle.Y) * (1 - widget.ShownScale) * context.Zoom;
            context.Zoom *= widget.ShownScale;
        }
    }

    private void AddItems(SceneObject item, bool hasArea, int graphics, in Context context)
    {
        var entry = new InterfaceItem
        {
            Object = item,
            Alpha = context.Alpha,
            Zoom = context.Zoom,
            Shift = context.Shift,
            Clip = context.Clip,
            TakesPointer = hasArea && context.TakesPointer,
        };
        if (graphics == 0)
        {
            _items.Add(entry);
            return;
        }
        foreach (var component in item.Components)
        {
            if (component is not Graphic { IsRunning: true } graphic)
                continue;
            entry.Graphic = graphic;
            entry.TakesPointer = context.TakesPointer && (hasArea || graphic.TakesPointer);
            _items.Add(entry);
        }
    }

    private struct Context
    {
        public float Alpha;
        public float Zoom;
        public Vector2 Shift;
        public Vector4 Clip;
        public bool IsInteractable;
        public bool TakesPointer;
    }
}
