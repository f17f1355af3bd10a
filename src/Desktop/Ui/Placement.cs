using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Converts a rectangle's units to the window's pixels.</summary>
internal readonly struct Placement
{
    private readonly Vector2 _right;
    private readonly Vector2 _up;
    private readonly Vector2 _origin;

    public Placement(in InterfaceItem item)
    {
        ref readonly var matrix = ref item.Object.Matrix;
        _right = new Vector2(matrix.M11, matrix.M12) * item.Zoom;
        _up = new Vector2(matrix.M21, matrix.M22) * item.Zoom;
        _origin = new Vector2(matrix.M41, matrix.M42) * item.Zoom + item.Shift;
        IsUpright = _right.X > 0 && _up.Y > 0 && MathF.Abs(_right.Y) < 1e-4f && MathF.Abs(_up.X) < 1e-4f;
        Scale = new Vector2(_right.Length(), _up.Length());
    }

    /// <summary>Neither rotated nor mirrored.</summary>
    public bool IsUpright { get; }

    /// <summary>Pixels for each unit.</summary>
    public Vector2 Scale { get; }

    public Vector2 ToWindow(Vector2 point) => _origin + _right * point.X + _up * point.Y;

    public Vector2 DirectionToWindow(Vector2 way) => _right * way.X + _up * way.Y;
}

/// <summary>
/// The size at which a graphic is rasterised. While the graphic grows or shrinks its bitmaps are stretched, and
/// drawn again once it has come to rest, so that no animation fills the atlas.
/// </summary>
internal sealed class RasterSize
{
    private (Vector2 Size, Vector2 Exact) _last;

    public Vector2 Size { get; private set; }

    /// <param name="exact">The size before rounding: whole pixels stop changing before the graphic does.</param>
    /// <param name="min">The least size for the first time, since a graphic may appear by growing from nothing.</param>
    public void Follow(Vector2 size, Vector2 exact, Vector2 min)
    {
        if (Size == Vector2.Zero)
            Size = Vector2.Max(size, min);
        else if (_last == (size, exact))
            Size = size;
        _last = (size, exact);
    }
}
