namespace Vostrel.Engine;

/// <summary>Something drawn in an interface rectangle.</summary>
public abstract class Graphic : Component
{
    public Color Color { get; set; } = Color.White;

    /// <summary>True keeps the pointer from what lies behind.</summary>
    public bool TakesPointer { get; set; }

    /// <summary>A colour laid over the graphic's own, as strong as its alpha: how a widget shows its state.</summary>
    public Color Wash { get; set; } = Color.Clear;

    /// <summary>The renderer's own data.</summary>
    public object? Handle { get; set; }

    internal override void ResetCopy() => Handle = null;
}

/// <summary>Which way an image fills up.</summary>
public enum FillDirection
{
    None,

    /// <summary>From the left.</summary>
    Horizontal,

    /// <summary>From the bottom.</summary>
    Vertical,

    /// <summary>Clockwise from the top.</summary>
    Radial,
}

[Flags]
public enum Corners
{
    None = 0,
    TopLeft = 1,
    TopRight = 2,
    BottomRight = 4,
    BottomLeft = 8,
    All = 15,
}

/// <summary>A sprite or a plain rectangle, with corners, border, gradient and shadow. Lengths are in units.</summary>
public sealed class Image : Graphic
{
    /// <summary>Null leaves a plain rectangle.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>The sprite keeps its aspect ratio and stays in the middle.</summary>
    public bool PreservesAspect { get; set; }

    /// <summary>Colour at the lower edge of a gradient, which begins with the main colour at the upper edge.</summary>
    public Color? ColorBelow { get; set; }

    public float CornerSize { get; set; }
    public Corners Corners { get; set; } = Corners.All;

    public float Border { get; set; }
    public Color BorderColor { get; set; } = Color.White;

    /// <summary>How far the shadow reaches; 0 for none.</summary>
    public float Shadow { get; set; }

    public Color ShadowColor { get; set; } = new(0, 0, 0, 0.5f);

    /// <summary>How far the shadow lies below the rectangle.</summary>
    public float ShadowDrop { get; set; }

    public FillDirection Fill { get; set; }

    /// <summary>Part that is drawn, from 0 to 1.</summary>
    public float FillAmount
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = 1;

    /// <summary>Fills from the other end, or anticlockwise.</summary>
    public bool FillsBackwards { get; set; }
}
