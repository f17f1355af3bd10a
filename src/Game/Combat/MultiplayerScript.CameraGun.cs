using Vostrel.Engine;

namespace Vostrel.Game;

// The rifle in the player's hands.
public sealed partial class MultiplayerScript
{
    public readonly int GET_IDLE_ANIM = 0;
    public readonly int GET_AIM_TO_IDLE = 1;
    public readonly int GET_IDLE_TO_AIM = 3;
    public readonly int GET_RELOAD = 4;

    public CGunsLoader gunLoader = null!;

    /// <summary>Holds the rifle before the camera.</summary>
    public SceneObject rotationGun = null!;

    /// <summary>The rifle itself, made once for a match scene.</summary>
    public SceneObject? gunAnimationsModel;
    public ClipPlayer? animGun;

    // Only the equipped one is looked up.
    public SceneObject? gun1Obj;
    public SceneObject? gun2Obj;
    public SceneObject? gun3Obj;
    public SceneObject? gun4Obj;
    public SceneObject? gun5Obj;

    // The standard part, then one for each upgrade.
    public SceneObject?[] cameraGunZuzOzureScopes = [];
    public SceneObject?[] cameraGunZuzOzureBarrels = [];
    public SceneObject?[] cameraGunScottScopes = [];
    public SceneObject?[] cameraGunScottBarrels = [];
    public SceneObject?[] cameraGunMarksManScopes = [];
    public SceneObject?[] cameraGunMarksManBarrels = [];
    public SceneObject?[] cameraGunVozuvezaScopes = [];
    public SceneObject?[] cameraGunVozuvezaBarrels = [];
    public SceneObject?[] cameraGunT7Scopes = [];
    public SceneObject?[] cameraGunT7Barrels = [];

    /// <summary>Light that is on while the rifle can be seen.</summary>
    public SceneObject gunattachobj = null!;

    /// <summary>Where the rifle's own lamp belongs.</summary>
    public SceneObject? parentOfPointLight;

    public SceneObject? GetPlayerGunModel() => gunAnimationsModel;

    public void InitializeGunsBarrelsScopeMagazine()
    {
    }

    public void SetScopeBarrelOfCameraGun()
    {
    }

    public string GetPlayerGunAnim(int clip) => "";

    public bool IsIdleAnimationOn() => false;

    public void setGunLightsStatus(bool on)
    {
    }

    public void ParentLightOfGun()
    {
    }

    public void UnparentLightFromGun()
    {
    }
}
