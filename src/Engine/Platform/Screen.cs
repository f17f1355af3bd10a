using System.Numerics;

namespace Vostrel.Engine;

/// <summary>The window's drawing area, in pixels. Points have their origin at the bottom left.</summary>
public sealed class Screen
{
    public int Width { get; private set; } = 1920;
    public int Height { get; private set; } = 1080;
    public float Aspect => (float)Width / Height;
    public Vector2 Center => new(Width * 0.5f, Height * 0.5f);

    /// <summary>Share of the window's resolution at which the 3D scene is rendered.</summary>
    public float RenderScale { get; set; } = 1;

    /// <summary>While above 0, the 3D scene is rendered at this scale instead, and the GPU is timed.</summary>
    public float TestScale { get; set; }

    /// <summary>Seconds that the GPU needed for the 3D scene when it was last timed, some frames ago; 0 where that isn't possible.</summary>
    public float DrawTime { get; set; }

    /// <summary>Bloom, deeper colours, a vignette and finer antialiasing.</summary>
    public bool HasPostProcessing { get; set; } = true;

    /// <summary>True asks the program for full screen, false for a window.</summary>
    public bool WantsFullscreen { get; set; }

    public event Action? Resized;

    public void SetSize(int width, int height)
    {
        width = Math.Max(width, 1);
        height = Math.Max(height, 1);
        if (width == Width && height == Height)
            return;
        Width = width;
        Height = height;
        Resized?.Invoke();
    }
}
