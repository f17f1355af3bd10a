using System.Numerics;

namespace Vostrel.Game;

/// <summary>
/// A change between the lobby's pages. First the camera moves. Once it has arrived, the button's handler runs a second
/// time, and opens or closes the page.
/// </summary>
internal sealed class PageTransition(Vector3 direction, float speed, float yawFirmness, Action complete)
{
    /// <summary>Where the camera turns to.</summary>
    public Vector3 Direction { get; } = direction;

    public float Speed { get; } = speed;
    public float YawFirmness { get; } = yawFirmness;
    public bool IsRunning { get; private set; }

    /// <summary>The camera has arrived, and the page has yet to change.</summary>
    public bool HasArrived { get; private set; }

    public bool IsUnderWay => IsRunning || HasArrived;

    public void Begin() => IsRunning = true;

    public void Arrive()
    {
        IsRunning = false;
        HasArrived = true;
        complete();
    }

    public void Forget() => HasArrived = false;
}
