using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A light that sweeps over its surroundings, on request or again and again at random intervals.</summary>
public sealed class Shiner : Behaviour
{
    /// <summary>Local positions between which the light moves.</summary>
    public Vector3 startPos;
    public Vector3 endPos;
    public float shineTime = 0.3f;

    // Bounds of the pause between two sweeps.
    public float triggerTimeMin = 2;
    public float triggerTimeMax = 4;

    public bool shouldLoop = true;
    public bool autoTrigger = true;

    public void makeItShine()
    {
        if (!IsAlive)
            return;
        if (!Object.IsActive)
        {
            shouldLoop = false;
            return;
        }

        Object.LocalPosition = startPos;
        World.Tweens.MoveLocal(Object, endPos, shineTime).Then(() =>
        {
            Object.LocalPosition = startPos;
            if (shouldLoop)
                World.Tweens.Call(World.Random.Range(triggerTimeMin, triggerTimeMax), makeItShine, Object);
        });
    }

    protected override void Enabled()
    {
        World.Tweens.Cancel(Object);
        if (autoTrigger)
            makeItShine();
    }

    protected override void Disabled() => World.Tweens.Cancel(Object);
}

/// <summary>One sweep of light on request.</summary>
public sealed class Shine : Component
{
    public SceneObject mask = null!;
    public Vector3 maskStartPosition;
    public Vector3 maskEndPosition;
    public float shineTime;

    public void makeItShine()
    {
        mask.LocalPosition = maskStartPosition;
        World.Tweens.MoveLocal(mask, maskEndPosition, shineTime).Then(() => mask.LocalPosition = maskStartPosition);
    }
}
