using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Knows where the point light beside a first-person gun belongs.</summary>
public sealed class CGunHelper : Component
{
    public Vector3 pointLightChildLocalPosition = new(-1.216f, 0.185f, -0.336f);
    public SceneObject? LightObj;

    public void ResetLightProperties()
    {
        if (LightObj == null)
            return;
        LightObj.LocalScale = Vector3.One;
        LightObj.LocalRotation = Quaternion.Identity;
        LightObj.LocalPosition = pointLightChildLocalPosition;
    }
}
