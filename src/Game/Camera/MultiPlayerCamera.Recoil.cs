using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Recoil shakes the view, but not the aim.
public sealed partial class MultiPlayerCamera
{
    private float _sinceShot = float.PositiveInfinity;

    /// <summary>How much larger than at rest the scope's tube is drawn, as a fraction of its normal size.</summary>
    internal float Swell { get; private set; }

    internal void StartRecoil() => _sinceShot = 0;

    private void StepRecoil()
    {
        // In real time, so that the slow motion of a kill doesn't slow the recoil.
        _sinceShot += Time.RealDelta;
        var recoil = Guns.All[Main.currentEquippedGunId].Recoil;
        var isAtEye = multiplayerScriptRef.scopeStatus && !ShowsKill;
        var strength = isAtEye ? recoil.At(_sinceShot) : 0;
        Swell = recoil.Swell * Math.Max(strength, 0);
        _camera.Shake = strength == 0
            ? Quaternion.Identity
            : Angles.FromEuler(new Vector3(-recoil.Up * _camera.FieldOfView, recoil.Aside * _camera.FieldOfView, -recoil.Roll) * strength);
    }
}
