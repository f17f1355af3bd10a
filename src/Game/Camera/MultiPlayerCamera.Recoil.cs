using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Recoil throws the view about, while the aim behind it stands still.
public sealed partial class MultiPlayerCamera
{
    private float _sinceShot = float.PositiveInfinity;

    /// <summary>How much nearer than at rest the scope's tube is, as a share of its size.</summary>
    internal float Swell { get; private set; }

    internal void StartRecoil() => _sinceShot = 0;

    private void StepRecoil()
    {
        // A kill slows time down, not the shoulder.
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
