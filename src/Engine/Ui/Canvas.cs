using System.Numerics;

namespace Vostrel.Engine;

/// <summary>
/// The root of a part of the interface. While it is disabled, it and all below it draw nothing and take no clicks.
/// Inside another canvas, it keeps the scale of that one and only has an order of its own.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>The window size at which a unit of the interface is a pixel.</summary>
    public static readonly Vector2 Reference = new(1920, 1080);

    /// <summary>Higher ones lie on top.</summary>
    public int Order { get; set; }

    /// <summary>False lets the pointer through all of it.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>
    /// 0 scales with the window's width, 1 with its height, values between them with both. Null takes the smaller scale,
    /// so that <see cref="Room"/> always fits.
    /// </summary>
    public float? MatchHeight { get; set; }

    /// <summary>The size in units that fits into any window. A smaller width makes everything larger in narrow windows.</summary>
    public Vector2 Room { get; set; } = Reference;

    public float PixelsPerUnit { get; private set; } = 1;

    internal bool IsTop => Object.Parent?.Rect == null;

    internal override void Joined(World world)
    {
        world.Canvases.Add(this);
        Fit();
    }

    internal override void Left(World world) => world.Canvases.Remove(this);

    /// <summary>Scales the canvas to the window, so that the interface's world units are window pixels.</summary>
    internal void Fit()
    {
        if (!IsTop || Object.Rect is not { } rect)
            return;

        var window = new Vector2(World.Screen.Width, World.Screen.Height);
        var ratio = window / Reference;
        PixelsPerUnit = MatchHeight is { } match
            ? MathF.Pow(ratio.X, 1 - match) * MathF.Pow(ratio.Y, match)
            : MathF.Min(window.X / Room.X, window.Y / Room.Y);
        var size = window / PixelsPerUnit;
        if (rect.Size == size && rect.AnchoredPosition == window * 0.5f)
            return;
        Object.LocalScale = new Vector3(PixelsPerUnit, PixelsPerUnit, 1);
        rect.At(Vector2.Zero, window * 0.5f, size, new Vector2(0.5f));
    }
}

/// <summary>Fades, greys out or lets the pointer through everything below its object.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>At 0 nothing is drawn or clicked.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>False greys out every widget.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>False lets the pointer through to what lies behind.</summary>
    public bool TakesPointer { get; set; } = true;
}

/// <summary>Clips everything below its object to the object's rectangle.</summary>
public sealed class Mask : Component;
