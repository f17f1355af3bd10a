using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Animates the scope's tube, which closes in around the view from all sides and leaves the same way.</summary>
internal sealed class ScopeRim : Behaviour
{
    private const float Seconds = 0.2f;

    /// <summary>0 at the eye, 1 out of sight.</summary>
    private float _way = 1;

    public SceneObject Tube { get; set; } = null!;

    /// <summary>Copy of the tube that moves out of sight after the match has hidden the tube itself.</summary>
    public SceneObject Leaving { get; set; } = null!;

    protected override void LateFrame()
    {
        var isUp = Tube.IsActive;
        // A kill slows time down, not the hands.
        var step = Time.RealDelta / Seconds;
        // The tube begins its way out at its current size, the only one at which it has been rasterised.
        // A fallen player is seen from outside, where there is no scope.
        _way = Main.cameraOnPlayer && !isUp ? 1 : Math.Clamp(_way + (isUp ? -step : Leaving.IsActive ? step : 0), 0, 1);
        Leaving.SetActive(!isUp && _way < 1);
        // Away, the tube just touches the window's corners: from further out it would come late, when the rifle is gone.
        var window = new Vector2(World.Screen.Width, World.Screen.Height);
        var away = window.Length() / window.Y;
        var size = 1 + (away - 1) * _way * _way + MultiPlayerCamera.instance.Swell;
        Tube.LocalScale = Leaving.LocalScale = new Vector3(size, size, 1);
    }
}
