using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Spins its object about its own length, as a rifled barrel does.</summary>
public sealed class rotatebackbullet : Behaviour
{
    private const float DegreesPerSecond = 200;

    private float _rotVal;

    protected override void Frame()
    {
        Object.LocalEuler = new Vector3(0, 0, _rotVal);
        _rotVal += DegreesPerSecond * Time.Delta;
    }
}
