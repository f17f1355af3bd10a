using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Draws the world from where its object is, looking along the object's z axis.</summary>
public sealed class Camera : Component
{
    /// <summary>Vertical, in degrees.</summary>
    public float FieldOfView { get; set; } = 60;

    public float Near { get; set; } = 0.1f;
    public float Far { get; set; } = 5000;

    /// <summary>Cameras draw from the lowest to the highest.</summary>
    public float Depth { get; set; }

    /// <summary>One bit for each layer that it sees.</summary>
    public int Mask { get; set; } = ~0;

    /// <summary>Part of the window from 0 to 1: x, y, width, height, from the bottom left.</summary>
    public Vector4 Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Shifts the whole frame sideways, in halves of its width, to leave room for a panel.</summary>
    public float LensShift { get; set; }

    /// <summary>The least share of the window's resolution to draw at, however little <see cref="Screen.RenderScale"/> asks for.</summary>
    public float MinRenderScale { get; set; }

    /// <summary>Rotates what is drawn and nothing else: the camera's object, its rays and its screen positions stay as they are.</summary>
    public Quaternion Shake { get; set; } = Quaternion.Identity;

    public Color Background { get; set; } = Color.Black;

    /// <summary>Where the camera draws instead of the window, for the interface to show.</summary>
    public RenderTarget? Target { get; set; }

    /// <summary>The first running camera with the tag "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in World.Current.Cameras)
            {
                if (camera.Object.Tag == "MainCamera")
                    return camera;
            }
            return null;
        }
    }

    /// <returns>Pixels from the bottom left, and the distance along the view; negative behind the camera.</returns>
    public Vector3 ToScreen(Vector3 point)
    {
        var seen = Vector3.Transform(point - Object.Position, Quaternion.Inverse(Object.Rotation));
        var screen = World.Screen;
        var focal = FocalLength;
        var depth = MathF.Abs(seen.Z) < 1e-6f ? 1e-6f : seen.Z;
        return new Vector3(
            screen.Width * 0.5f + seen.X / depth * focal * screen.Height * 0.5f,
            screen.Height * 0.5f + seen.Y / depth * focal * screen.Height * 0.5f,
            seen.Z);
    }

    /// <param name="point">Pixels from the bottom left, and the distance along the view.</param>
    public Vector3 ToWorld(Vector3 point)
    {
        var screen = World.Screen;
        var half = screen.Height * 0.5f * FocalLength;
        var seen = new Vector3((point.X - screen.Width * 0.5f) / half, (point.Y - screen.Height * 0.5f) / half, 1) * point.Z;
        return Object.Position + Vector3.Transform(seen, Object.Rotation);
    }

    public Ray RayThrough(Vector2 point)
    {
        var from = Object.Position;
        return new Ray(from, Vector3.Normalize(ToWorld(new Vector3(point, 1)) - from));
    }

    private float FocalLength => 1 / MathF.Tan(FieldOfView * 0.5f * Angles.ToRadians);

    internal override void Joined(World world) => world.Cameras.Add(this);

    internal override void Left(World world) => world.Cameras.Remove(this);
}

/// <summary>What a camera sees, as a texture for the interface.</summary>
public sealed class RenderTarget(int width, int height)
{
    public int Width { get; } = width;
    public int Height { get; } = height;

    /// <summary>The renderer's handle.</summary>
    public object? Handle { get; set; }

    /// <summary>It won't be shown again, so the renderer may free it even if something still refers to it.</summary>
    public bool IsOver { get; set; }
}
