using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The player's eye in a match.</summary>
public sealed partial class MultiPlayerCamera : Behaviour
{
    public static MultiPlayerCamera instance = null!;

    /// <summary>The kill cam is on.</summary>
    public bool cameraCloseAnim;

    protected override void Created() => instance = this;

    public static void SetCameAngleAgain(bool value)
    {
    }

    public void setScopeCamStatus(bool _status)
    {
    }

    public void SetCameraCloseAnim(bool value) => cameraCloseAnim = value;

    public void SetCameraCloseAnimParameters()
    {
    }

    public void ResetCameraOnPlayerParams()
    {
    }

    public void SetDoOnceSetCameraPosition()
    {
    }

    public void SetStartRotationAngle(float angle)
    {
    }

    public void SetRenderNFogSettingsForLevels()
    {
    }

    public void SetScopeFOV()
    {
    }
}
