using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Tilts a model as the player drags over the picture, and lets it spring back.</summary>
public sealed class GunRotation : Behaviour
{
    private const float SpringSeconds = 0.4f;
    private const float FollowSeconds = 0.01f;
    private const float swipeFactorLeft = 0.01f, swipeFactorRight = 0.01f, swipeFactorUp = 0.001f, swipeFactorDown = 0.001f;

    // How far a drag must reach to count, as shares of the window.
    private const float LeastAcross = 0.005f, LeastUp = 0.01f;

    // Degrees at which the model springs back.
    private const float MinYaw = -6, MaxYaw = 8, MinPitch = -5, MaxPitch = 1.2f;

    private Vector3 originalRotation;
    private Vector3 currentRotation;
    private Vector3 shownRotation;
    private Vector2 startPosition;
    private double startTime;
    private bool isPressed;
    private bool paused;

    protected override void FirstFrame() => originalRotation = shownRotation = Signed(Object.LocalEuler);

    protected override void Frame()
    {
        var input = World.Input;
        if (input.IsButtonDown(0))
            Press(input.Pointer);
        else if (input.IsButtonHeld(0) && isPressed)
            Drag(input.Pointer);
        if (!input.IsButtonUp(0))
            return;
        isPressed = false;
        SpringBack();
    }

    private void Press(Vector2 point)
    {
        isPressed = true;
        Begin(point);
        World.Tweens.Cancel(Object);
    }

    private void Begin(Vector2 point)
    {
        startPosition = point;
        startTime = Time.Now;
        currentRotation = originalRotation;
    }

    private void Drag(Vector2 point)
    {
        var way = point - startPosition;
        var (pitch, yaw) = (currentRotation.X, currentRotation.Y);
        if (-way.X > LeastAcross * World.Screen.Width)
            yaw = Bound(yaw + swipeFactorLeft * -way.X / ((2.2f - yaw) * -2), MinYaw, float.PositiveInfinity);
        if (way.X > LeastAcross * World.Screen.Width)
            yaw = Bound(yaw + swipeFactorRight * way.X / (yaw * 2), float.NegativeInfinity, MaxYaw);
        if (-way.Y > LeastUp * World.Screen.Height)
            pitch = Bound(pitch + swipeFactorDown * -way.Y, float.NegativeInfinity, MaxPitch);
        if (way.Y > LeastUp * World.Screen.Height)
            pitch = Bound(pitch - swipeFactorUp * way.Y, MinPitch, float.PositiveInfinity);
        currentRotation = currentRotation with { X = pitch, Y = yaw };

        if (Time.Now - startTime > SpringSeconds)
        {
            Begin(point);
            World.Tweens.Cancel(Object);
            paused = true;
            SpringBack();
        }
        if (paused)
        {
            World.Tweens.Call(SpringSeconds, () => paused = false);
            return;
        }
        World.Tweens.Cancel(Object);
        Turn(currentRotation, FollowSeconds);
    }

    private float Bound(float angle, float min, float max)
    {
        if (angle >= min && angle <= max)
            return angle;
        paused = true;
        SpringBack();
        return Math.Clamp(angle, min, max);
    }

    private void SpringBack() => Turn(originalRotation, SpringSeconds).Ease(Ease.InOutQuad);

    // Read back from the object, an angle below zero would be one below 360, and the model would spin.
    private Tween Turn(Vector3 to, float seconds)
    {
        var from = shownRotation;
        return World.Tweens.Value(0, 1, seconds, share => Object.LocalEuler = shownRotation = Vector3.Lerp(from, to, share), Object);
    }

    /// <summary>The limits are about zero.</summary>
    private static Vector3 Signed(Vector3 euler) => new(Angles.Difference(0, euler.X), Angles.Difference(0, euler.Y), Angles.Difference(0, euler.Z));
}
