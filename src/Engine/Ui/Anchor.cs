using System.Numerics;

namespace Vostrel.Engine;

/// <summary>A corner, an edge's middle or the centre of a rectangle.</summary>
public enum Anchor
{
    TopLeft, Top, TopRight,
    Left, Center, Right,
    BottomLeft, Bottom, BottomRight,
}

public static class Anchors
{
    /// <summary>As a share of the rectangle from its lower left corner.</summary>
    public static Vector2 ToVector(this Anchor anchor) => new((int)anchor % 3 * 0.5f, 1 - (int)anchor / 3 * 0.5f);
}
