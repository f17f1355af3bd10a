using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Recoil throws the view about, while the aim behind it stands still.
public sealed partial class MultiPlayerCamera
{
    private float _sinceShot = float.PositiveInfinity;

    /// <summary>How much nearer than at rest the scope's tube is, as a share of its size.</summary>
    internal float Swell { get; private set; }

    internal void StartKick() => _sinceShot = 0;

    private void StepKick()
    {
        // A kill slows time down, not the shoulder.
        _sinceShot += Time.RealDelta;
        var kick = Guns.All[Main.currentEquippedGunId].Kick;
        var isAtEye = multiplayerScriptRef.scopeStatus && !ShowsKill;
        var strength = isAtEye ? kick.At(_sinceShot) : 0;
        Swell = kick.Swell * Math.Max(strength, 0);
        _camera.Jolt = strength == 0
            ? Quaternion.Identity
            : Angles.FromEuler(new Vector3(-kick.Up * _camera.FieldOfView, kick.Aside * _camera.FieldOfView, -kick.Roll) * strength);
    }
}
