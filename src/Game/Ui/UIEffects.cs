using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Entry animations of UI elements.</summary>
public static class UIEffects
{
    /// <summary>Sets the first scale at once. After the delay, the element grows with a slight overshoot.</summary>
    public static void scaleElementFromZero(SceneObject obj, Vector3 fromScale, Vector3 toScale, float scaleTime, float delay)
    {
        obj.LocalScale = fromScale;
        World.Current.Tweens.Scale(obj, toScale, scaleTime).Delay(delay).Ease(Ease.OutBack);
    }
}
