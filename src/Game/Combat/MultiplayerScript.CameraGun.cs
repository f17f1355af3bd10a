using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The view model: the rifle in the player's hands.
public sealed partial class MultiplayerScript
{
    public readonly int GET_IDLE_ANIM = 0;
    public readonly int GET_AIM_TO_IDLE = 1;
    public readonly int GET_IDLE_TO_AIM = 3;
    public readonly int GET_RELOAD = 4;

    public CGunsLoader gunLoader = null!;

    /// <summary>Holds the rifle in front of the camera.</summary>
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

    /// <summary>Where the rifle's own light belongs.</summary>
    public SceneObject? parentOfPointLight;

    /// <summary>Sets the rifle's distance from the camera, and makes the rifle on first use.</summary>
    /// <returns>Null when the equipped gun is none of the five.</returns>
    public SceneObject? GetPlayerGunModel()
    {
        if (Guns.Find(Main.currentEquippedGunId) is not { } gun)
            return null;

        var band = Main.thirtythreeOn ? 0 : Main.sixtySixOn ? 1 : 2;
        rotationGun.LocalPosition = rotationGun.LocalPosition with { Z = gun.HolderDepths[band] };
        if (gunAnimationsModel != null)
            return gunAnimationsModel;

        var template = gunLoader.GetGunModel((CGunModels.GunModels)(2 * gun.Id + 1))!;
        return gunAnimationsModel = template.Copy(rotationGun, active: true);
    }

    /// <summary>Finds the equipped rifle and its scopes and barrels.</summary>
    public void InitializeGunsBarrelsScopeMagazine()
    {
        switch (Main.currentEquippedGunId)
        {
            case Main.GUN_AP:
                FindParts("CameraGunAP", out gun1Obj, out cameraGunZuzOzureScopes, out cameraGunZuzOzureBarrels);
                break;
            case Main.GUN_SSX:
                FindParts("CameraGunSX", out gun2Obj, out cameraGunScottScopes, out cameraGunScottBarrels);
                break;
            case Main.GUN_MM:
                FindParts("CameraGunMM", out gun3Obj, out cameraGunMarksManScopes, out cameraGunMarksManBarrels);
                break;
            case Main.GUN_WM:
                FindParts("CameraGunWM", out gun4Obj, out cameraGunVozuvezaScopes, out cameraGunVozuvezaBarrels);
                break;
            case Main.GUN_T7:
                FindParts("CameraGunT7", out gun5Obj, out cameraGunT7Scopes, out cameraGunT7Barrels);
                break;
        }
    }

    /// <summary>Shows the best scope, barrel and magazine that the player owns, and destroys the other scopes and barrels.</summary>
    public void SetScopeBarrelOfCameraGun()
    {
        var (scopes, barrels) = Main.currentEquippedGunId switch
        {
            Main.GUN_AP => (cameraGunZuzOzureScopes, cameraGunZuzOzureBarrels),
            Main.GUN_SSX => (cameraGunScottScopes, cameraGunScottBarrels),
            Main.GUN_MM => (cameraGunMarksManScopes, cameraGunMarksManBarrels),
            Main.GUN_WM => (cameraGunVozuvezaScopes, cameraGunVozuvezaBarrels),
            _ => (cameraGunT7Scopes, cameraGunT7Barrels),
        };
        KeepBest(scopes, Main.SCOPE);
        KeepBest(barrels, Main.BARREL);
        if (GetPlayerGunModel()?.Find("Clip")?.Get<MeshRenderer>() is { } magazine)
            magazine.Mesh = Rifles.Magazine(Main.currentEquippedGunId, Main.BestLevel(Main.currentEquippedGunId, Main.CLIP));
    }

    /// <param name="kind">One of the GET_ constants above.</param>
    /// <returns>The name of the equipped rifle's animation; empty if there is none.</returns>
    public string GetPlayerGunAnim(int kind)
    {
        if (Guns.Find(Main.currentEquippedGunId) is not { } gun)
            return "";
        var movement = kind switch
        {
            0 => "Idle",
            1 => "AimToIdle",
            3 => "IdleToAim",
            4 => gun.ReloadAnimation,
            _ => null,
        };
        return movement == null ? "" : $"{gun.Title}_{movement}";
    }

    public bool IsIdleAnimationOn() => animGun?.IsPlaying(_idleClip) == true;

    public void setGunLightsStatus(bool on) => gunattachobj.SetActive(on);

    /// <summary>Puts the rifle's light back where it belongs; <see cref="UnparentLightFromGun"/> then leaves it standing there.</summary>
    public void ParentLightOfGun()
    {
        if (parentOfPointLight.Alive() is not { } place || GetPlayerGunModel()?.Get<CGunHelper>() is not { LightObj: { } light } helper)
            return;
        light.SetParent(place);
        helper.ResetLightProperties();
    }

    public void UnparentLightFromGun()
    {
        if (GetPlayerGunModel()?.Get<CGunHelper>()?.LightObj is not { } light)
            return;
        parentOfPointLight = light.Parent;
        light.SetParent(null);
    }

    private void FindParts(string tag, out SceneObject? gun, out SceneObject?[] scopes, out SceneObject?[] barrels)
    {
        gun = World.FindTagged(tag);
        scopes = PartsOf(gun, "Scope");
        barrels = PartsOf(gun, "Barrel");
    }

    private static SceneObject?[] PartsOf(SceneObject? gun, string part)
    {
        var parts = new SceneObject?[Main.GunUpgradeLevelCount(Main.currentEquippedGunId) + 1];
        for (var i = 0; i < parts.Length; i++)
            parts[i] = gun?.Find($"{part}_{i:00}");
        return parts;
    }

    private static void KeepBest(SceneObject?[] models, int part)
    {
        var shown = Main.BestLevel(Main.currentEquippedGunId, part);
        for (var i = 0; i < models.Length; i++)
        {
            if (i == shown)
                models[i]?.SetActive(true);
            else
                models[i]?.DestroyNow();
        }
    }
}
