using System.Numerics;

namespace Vostrel.Engine;

/// <summary>
/// The rectangle of a part of the user interface, hung from its parent's by two anchors. Units are those of
/// the canvas: pixels of a 1920 by 1080 window, y up.
/// </summary>
public sealed class UiRect : Component
{
    private Vector2 _anchorMin = new(0.5f, 0.5f);
    private Vector2 _anchorMax = new(0.5f, 0.5f);
    private Vector2 _pivot = new(0.5f, 0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100, 100);
    private Vector2 _placedPivot;
    private bool _isPlaced;

    /// <summary>Lower left anchor as a share of the parent.</summary>
    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Change(ref _anchorMin, value);
    }

    /// <summary>Upper right anchor as a share of the parent.</summary>
    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Change(ref _anchorMax, value);
    }

    /// <summary>The point of the rectangle that its position refers to, as a share of its size.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set => Change(ref _pivot, value);
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set => Change(ref _anchoredPosition, value);
    }

    /// <summary>Size beyond the distance between the anchors.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => Change(ref _sizeDelta, value);
    }

    public Vector2 Size { get; private set; } = new(100, 100);

    /// <summary>Its share of the free space in a row or column; 0 keeps its own length.</summary>
    public float Share { get; set; }

    /// <summary>In a row, it is as wide as its content, and shrinks where there is too little room.</summary>
    public bool Hugs { get; set; }

    /// <summary>Limits a rectangle that stretches with the window, so that its text stays readable in a wide window.</summary>
    public float MaxWidth
    {
        get;
        set
        {
            field = value;
            Place();
        }
    } = float.MaxValue;

    /// <summary>Its parent's layout leaves it alone.</summary>
    public bool IgnoresLayout { get; set; }

    /// <summary>Counts changes of any rectangle, so that layouts know when they have come to rest.</summary>
    internal static int Changes { get; private set; }

    /// <summary>Lower left corner from the pivot.</summary>
    public Vector2 Min => -Size * _pivot;

    /// <summary>Upper right corner from the pivot.</summary>
    public Vector2 Max => Size * (Vector2.One - _pivot);

    /// <summary>Fixed size at a point of the parent.</summary>
    public UiRect At(Vector2 anchor, Vector2 position, Vector2 size, Vector2? pivot = null)
    {
        (_anchorMin, _anchorMax, _anchoredPosition, _sizeDelta) = (anchor, anchor, position, size);
        _pivot = pivot ?? _pivot;
        Place();
        return this;
    }

    /// <summary>Fixed size, with a corner, edge or the centre anchored to the same point of the parent.</summary>
    public UiRect At(Anchor anchor, float x, float y, float width, float height) =>
        At(anchor.ToVector(), new Vector2(x, y), new Vector2(width, height), anchor.ToVector());

    /// <summary>Takes this size and keeps its anchors.</summary>
    public void Resize(Vector2 size)
    {
        if (Vector2.DistanceSquared(size, Size) > 1e-6f)
            SizeDelta += size - Size;
    }

    /// <summary>Fills the parent but for these margins.</summary>
    public UiRect Fill(float left = 0, float bottom = 0, float right = 0, float top = 0) =>
        Stretch(Vector2.Zero, Vector2.One, new Vector2(left, bottom), new Vector2(-right, -top));

    /// <summary>Stretches between two anchors, with its corners moved by these offsets.</summary>
    public UiRect Stretch(Vector2 anchorMin, Vector2 anchorMax, Vector2 offsetMin, Vector2 offsetMax)
    {
        (_anchorMin, _anchorMax) = (anchorMin, anchorMax);
        _sizeDelta = offsetMax - offsetMin;
        _anchoredPosition = offsetMin + _sizeDelta * _pivot;
        Place();
        return this;
    }

    /// <summary>True when the point, in window pixels, is inside.</summary>
    public bool Contains(Vector2 point)
    {
        var local = Object.ToLocal(new Vector3(point, 0));
        var (min, max) = (Min, Max);
        return local.X >= min.X && local.X <= max.X && local.Y >= min.Y && local.Y <= max.Y;
    }

    /// <summary>Left, bottom, right and top of its axis-aligned bounding box, in window pixels.</summary>
    public Vector4 WorldBounds
    {
        get
        {
            ref readonly var matrix = ref Object.Matrix;
            var (min, max) = (Min, Max);
            var middle = Vector2.Transform((min + max) * 0.5f, matrix);
            var half = (max - min) * 0.5f;
            var reach = new Vector2(
                MathF.Abs(matrix.M11) * half.X + MathF.Abs(matrix.M21) * half.Y,
                MathF.Abs(matrix.M12) * half.X + MathF.Abs(matrix.M22) * half.Y);
            return new Vector4(middle - reach, middle.X + reach.X, middle.Y + reach.Y);
        }
    }

    /// <summary>Works out the rectangle's size and place, and then its children's if they are affected.</summary>
    internal void Place()
    {
        var parent = Object.Parent?.Rect;
        var parentSize = parent?.Size ?? Vector2.Zero;
        var size = parentSize * (_anchorMax - _anchorMin) + _sizeDelta;
        size.X = MathF.Min(size.X, MaxWidth);
        var anchor = parentSize * (_anchorMin + (_anchorMax - _anchorMin) * _pivot) - parentSize * (parent?._pivot ?? Vector2.Zero);
        Object.SetLocalPosition(new Vector3(anchor + _anchoredPosition, Object.LocalPosition.Z));
        Changes++;
        // Children are placed relative to this rectangle, so they follow a mere change of position by themselves.
        if (_isPlaced && size == Size && _pivot == _placedPivot)
            return;
        (_isPlaced, Size, _placedPivot) = (true, size, _pivot);
        foreach (var child in Object.Children)
            child.Rect?.Place();
    }

    /// <summary>Updates <see cref="AnchoredPosition"/> when the object is moved directly.</summary>
    internal void MovedTo(Vector3 local)
    {
        var by = local - Object.LocalPosition;
        _anchoredPosition += new Vector2(by.X, by.Y);
    }

    internal override void Joined(World world)
    {
        if (!_isPlaced)
            Place();
    }

    internal override void ResetCopy() => _isPlaced = false;

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;
        field = value;
        Place();
    }
}
