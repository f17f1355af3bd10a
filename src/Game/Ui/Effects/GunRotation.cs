using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Turns a model as the player drags across the view, and lets it spring back.</summary>
public sealed class GunRotation : Behaviour
{
    private const float SpringSeconds = 0.4f;

    /// <summary>How fast the model follows the pointer.</summary>
    private const float Follow = 12;

    // Degrees that the model turns for each hundredth of the window dragged.
    private const float Across = 1.4f, Up = 0.2f;

    // How far it can be turned, in degrees.
    private const float MaxYaw = 32, MinPitch = -5, MaxPitch = 1.2f;

    /// <summary>Where a drag has to begin; null for anywhere.</summary>
    public PointerArea? Area;

    private Vector3 originalRotation;
    private Vector3 shownRotation;
    private Vector2 startPosition;
    private bool isPressed;

    protected override void FirstFrame() => originalRotation = shownRotation = Signed(Object.LocalEuler);

    protected override void Frame()
    {
        var input = World.Input;
        if (input.IsButtonDown(0) && Area is not { IsHovered: false })
        {
            (isPressed, startPosition) = (true, input.Pointer);
            World.Tweens.Cancel(Object);
        }
        if (!isPressed)
            return;
        if (input.IsButtonHeld(0))
            Drag(input.Pointer - startPosition);
        else
            Release();
    }

    /// <summary>Lets the model spring to another direction, and from now on back to that one.</summary>
    public void TurnTo(Vector3 rotation)
    {
        if (originalRotation == rotation)
            return;
        originalRotation = rotation;
        Release();
    }

    /// <returns>Where a point of the model is while nobody turns it, in its parent's space.</returns>
    public Vector3 AtRest(Vector3 point) => Object.LocalPosition + Vector3.Transform(Object.ToLocal(point), Angles.FromEuler(originalRotation));

    private void Drag(Vector2 way)
    {
        var yaw = Math.Clamp(-way.X / World.Screen.Width * 100 * Across, -MaxYaw, MaxYaw);
        var pitch = Math.Clamp(-way.Y / World.Screen.Height * 100 * Up, MinPitch, MaxPitch);
        Show(Vector3.Lerp(shownRotation, originalRotation + new Vector3(pitch, yaw, 0), Math.Min(Follow * Time.Delta, 1)));
    }

    private void Release()
    {
        isPressed = false;
        var from = shownRotation;
        World.Tweens.Value(0, 1, SpringSeconds, share => Show(Vector3.Lerp(from, originalRotation, share)), Object).Ease(Ease.InOutQuad);
    }

    // Keeps the angles: read back from the object, one below zero would be just below 360, and the model would spin.
    private void Show(Vector3 rotation) => Object.LocalEuler = shownRotation = rotation;

    /// <returns>Angles from -180 to 180.</returns>
    private static Vector3 Signed(Vector3 euler) => new(Angles.Difference(0, euler.X), Angles.Difference(0, euler.Y), Angles.Difference(0, euler.Z));
}
