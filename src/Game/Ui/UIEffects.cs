using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The way in which parts of the interface appear.</summary>
public static class UIEffects
{
    /// <summary>Gives the element its first scale at once and lets it grow, with a slight overshoot.</summary>
    public static void scaleElementFromZero(SceneObject obj, Vector3 fromScale, Vector3 toScale, float scaleTime, float delay)
    {
        obj.LocalScale = fromScale;
        World.Current.Tweens.Scale(obj, toScale, scaleTime).Delay(delay).Ease(Ease.OutBack);
    }
}
