using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Makes its element pop up on request.</summary>
public sealed class scaleIn : Component
{
    public float scaleTime = 1;
    public float delayTime;

    public void trigger() => UIEffects.scaleElementFromZero(Object, Vector3.Zero, Vector3.One, scaleTime, delayTime);
}
