using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Places the active children of its object, and goes on doing so as they change.</summary>
public abstract class Layout : Component
{
    /// <summary>Left, bottom, right and top.</summary>
    public Vector4 Padding { get; set; }

    internal override void Joined(World world) => world.Layouts.Add(this);

    internal override void Left(World world) => world.Layouts.Remove(this);

    internal abstract void Arrange(UiRect room);

    /// <summary>Gives buttons beside each other one font size: the largest that fits on every one of them.</summary>
    internal void EvenLabels()
    {
        if (this is VerticalLayout)
            return;
        foreach (var child in Object.Children)
        {
            if (LabelOf(child) is not { } label)
                continue;
            var size = float.MaxValue;
            foreach (var other in Object.Children)
            {
                if (LabelOf(other) is { } neighbour && neighbour.Size == label.Size)
                    size = MathF.Min(size, neighbour.Layout.FittingSize);
            }
            label.MaxSize = size;
        }

        static Text? LabelOf(SceneObject part) =>
            IsPlaced(part) && part.Get<Button>()?.Label is { Object.IsActiveSelf: true } label ? label : null;
    }

    /// <summary>Puts a child's lower left corner at this offset from its parent's.</summary>
    private protected static void Put(UiRect child, Vector2 corner, Vector2 size)
    {
        child.Resize(size);
        var anchor = child.Object.Parent!.Rect!.Size * (child.AnchorMin + (child.AnchorMax - child.AnchorMin) * child.Pivot);
        child.AnchoredPosition = corner + size * child.Pivot - anchor;
    }

    /// <summary>How wide a part would be with all its texts at full size.</summary>
    private protected static float WidthNeeded(SceneObject part)
    {
        if (part.Get<Text>() is { } text)
            return MathF.Ceiling(text.Layout.FullWidth);
        if (part.Get<HorizontalLayout>() is { } row)
        {
            var sum = row.Padding.X + row.Padding.Z - row.Spacing;
            foreach (var child in part.Children)
            {
                if (IsPlaced(child))
                    sum += row.Spacing + (child.Rect!.Hugs ? WidthNeeded(child) : child.Rect.Size.X);
            }
            return MathF.Max(sum, 0);
        }
        var widest = 0f;
        foreach (var child in part.Children)
        {
            if (child.IsActiveSelf && child.Rect is { AnchorMin.X: 0, AnchorMax.X: 1 } rect)
                widest = MathF.Max(widest, WidthNeeded(child) - rect.SizeDelta.X);
        }
        return widest;
    }

    private protected static bool IsPlaced(SceneObject child) => child.IsActiveSelf && child.Rect is { IgnoresLayout: false };
}

/// <summary>Children beside or below each other.</summary>
public abstract class Row : Layout
{
    public float Spacing { get; set; }

    /// <summary>Where the children lie when there is room to spare.</summary>
    public Anchor Align { get; set; } = Anchor.TopLeft;

    /// <summary>Children take the full width of a column, or height of a row.</summary>
    public bool Stretches { get; set; }

    /// <summary>Children share the length evenly.</summary>
    public bool SharesLength { get; set; }

    /// <summary>The object becomes as long as its children need.</summary>
    public bool FitsLength { get; set; }

    private protected abstract bool IsVertical { get; }

    internal override void Arrange(UiRect room)
    {
        var (count, length, yielding, shares) = Measure();
        var (before, after) = IsVertical ? (Padding.W, Padding.Y) : (Padding.X, Padding.Z);
        var gaps = Spacing * Math.Max(count - 1, 0);
        if (FitsLength)
        {
            var needed = length + gaps + before + after;
            room.Resize(IsVertical ? room.Size with { Y = needed } : room.Size with { X = needed });
        }

        var free = Along(room.Size) - before - after - gaps;
        var kept = yielding > 0 ? Math.Clamp(1 - (length - free) / yielding, 0, 1) : 1;
        free -= length - yielding * (1 - kept);
        var align = Align.ToVector();
        var at = before + (shares > 0 ? 0 : free * (IsVertical ? 1 - align.Y : align.X));
        foreach (var child in Object.Children)
        {
            if (!IsPlaced(child))
                continue;
            var share = ShareOf(child);
            var own = share > 0 ? free / shares * share : OwnLength(child) * (Hugs(child) ? kept : 1);
            Place(child.Rect!, room.Size, at, own);
            at += own + Spacing;
        }
    }

    /// <returns>How many children there are, the length of those without a share, how much of it yields where room is short, and the sum of the shares.</returns>
    private (int Count, float Length, float Yielding, float Shares) Measure()
    {
        var (count, length, yielding, shares) = (0, 0f, 0f, 0f);
        foreach (var child in Object.Children)
        {
            if (!IsPlaced(child))
                continue;
            count++;
            var share = ShareOf(child);
            var own = share > 0 ? 0 : OwnLength(child);
            shares += share;
            length += own;
            yielding += Hugs(child) ? own : 0;
        }
        return (count, length, yielding, shares);
    }

    /// <param name="at">Where the child begins along the row, from its first end.</param>
    private void Place(UiRect child, Vector2 room, float at, float length)
    {
        var align = Align.ToVector();
        if (IsVertical)
        {
            var across = room.X - Padding.X - Padding.Z;
            var width = Stretches ? across : child.Size.X;
            Put(child, new Vector2(Padding.X + (across - width) * align.X, room.Y - at - length), new Vector2(width, length));
        }
        else
        {
            var across = room.Y - Padding.Y - Padding.W;
            var height = Stretches ? across : child.Size.Y;
            Put(child, new Vector2(at, Padding.Y + (across - height) * align.Y), new Vector2(length, height));
        }
    }

    private float ShareOf(SceneObject child) => SharesLength ? 1 : child.Rect!.Share;

    private bool Hugs(SceneObject child) => !IsVertical && child.Rect!.Hugs;

    private float OwnLength(SceneObject child) => Hugs(child) ? WidthNeeded(child) : Along(child.Rect!.Size);

    private float Along(Vector2 size) => IsVertical ? size.Y : size.X;
}

/// <summary>Children beside each other, the first at the left.</summary>
public sealed class HorizontalLayout : Row
{
    private protected override bool IsVertical => false;
}

/// <summary>Children below each other, the first at the top.</summary>
public sealed class VerticalLayout : Row
{
    private protected override bool IsVertical => true;
}

/// <summary>Children in cells of one size, row by row from the top left.</summary>
public sealed class GridLayout : Layout
{
    public Vector2 CellSize { get; set; } = new(100, 100);
    public Vector2 Spacing { get; set; }

    /// <summary>0 takes as many as fit.</summary>
    public int Columns { get; set; }

    /// <summary>Cells grow so that the columns fill the width. If <see cref="Columns"/> is 0, they are also spread evenly over the rows.</summary>
    public bool FillsWidth { get; set; }

    /// <summary>The object becomes as high as its rows need.</summary>
    public bool FitsHeight { get; set; }

    internal override void Arrange(UiRect room)
    {
        var width = room.Size.X - Padding.X - Padding.Z;
        var count = 0;
        foreach (var child in Object.Children)
            count += IsPlaced(child) ? 1 : 0;
        var columns = Columns > 0 ? Columns : Math.Max((int)((width + Spacing.X) / MathF.Max(CellSize.X + Spacing.X, 1)), 1);
        if (FillsWidth && Columns == 0 && count > columns)
        {
            var rows = (count + columns - 1) / columns;
            columns = (count + rows - 1) / rows;
        }
        var cell = FillsWidth ? CellSize with { X = (width - Spacing.X * (columns - 1)) / columns } : CellSize;
        if (FitsHeight)
        {
            var rows = (count + columns - 1) / columns;
            room.Resize(room.Size with { Y = Padding.Y + Padding.W + rows * cell.Y + Math.Max(rows - 1, 0) * Spacing.Y });
        }

        var index = 0;
        foreach (var child in Object.Children)
        {
            if (!IsPlaced(child))
                continue;
            var (row, column) = Math.DivRem(index++, columns);
            var step = cell + Spacing;
            Put(child.Rect!, new Vector2(Padding.X + column * step.X, room.Size.Y - Padding.W - row * step.Y - cell.Y), cell);
        }
    }
}

/// <summary>Keeps its object's aspect ratio whatever its parent's.</summary>
public sealed class AspectFitter : Layout
{
    /// <summary>Width for each unit of height.</summary>
    public float Aspect { get; set; } = 1;

    public AspectMode Mode { get; set; }

    internal override void Arrange(UiRect room)
    {
        var parent = Object.Parent?.Rect?.Size ?? room.Size;
        var widthFirst = Mode switch
        {
            AspectMode.WidthDecides => true,
            AspectMode.HeightDecides => false,
            _ => parent.X / Aspect >= parent.Y,
        };
        var from = Mode == AspectMode.Covers ? parent : room.Size;
        room.Resize(widthFirst ? new Vector2(from.X, from.X / Aspect) : new Vector2(from.Y * Aspect, from.Y));
    }
}

/// <summary>How a rectangle with a fixed aspect ratio gets its size.</summary>
public enum AspectMode
{
    WidthDecides,
    HeightDecides,

    /// <summary>Just large enough to cover the parent.</summary>
    Covers,
}
