using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The rifles in the soldiers' hands, and the skins of all rifles.
public sealed partial class MultiplayerScript
{
    private const string RightHand =
        "mixamorig:Hips/mixamorig:Spine/mixamorig:Spine1/mixamorig:Spine2/mixamorig:RightShoulder/mixamorig:RightArm/mixamorig:RightForeArm/mixamorig:RightHand";

    public SceneObject gunPlayerObject = null!;
    public SceneObject gunOpponentObject = null!;

    /// <summary>Stance that the computer opponent's timing depends on. Its soldier may show another, from OpponentStanceOwned.</summary>
    public int opponentStanceId;

    // The standard look, then the three skins.
    public Texture[] zuzozureGunTextures = Finishes.Of(Main.GUN_AP);
    public Texture[] scottGunTextures = Finishes.Of(Main.GUN_SSX);
    public Texture[] marksmannGunTextures = Finishes.Of(Main.GUN_MM);
    public Texture[] vozuvezaGunTextures = Finishes.Of(Main.GUN_WM);
    public Texture[] t7GunTextures = Finishes.Of(Main.GUN_T7);

    /// <summary>Gives both soldiers their rifles, and the computer opponent its choice of gun and stance.</summary>
    public void InitGunObject()
    {
        var gun = isSinglePlayer ? GunOfComputer(Main.currentAILevel) : Main.opponentSelectedGunId;
        var stance = Stances.Of(Main.OpponentStanceOwned);
        if (isSinglePlayer)
        {
            Main.opponentSelectedGunId = gun;
            var wins = playerStoredWinsCountForCurrentMultiplayerMatch;
            opponentStanceId = stance = Stances.OfComputer(wins, Main.playerStats.totalWins, World.Random);
        }
        if (Guns.Find(gun) == null)
            gun = Main.GUN_AP;

        gunPlayerObject = Arm(soldierPlayerObj, Main.currentEquippedGunId, Main.GetGunPosition(Main.currentGunId, StanceOf(Player)));
        gunOpponentObject = Arm(soldierEnemyObj, gun, Main.GetGunPosition(gun, stance));
    }

    public void updateSkinCameraGun()
    {
        var gun = Main.currentEquippedGunId;
        var rifle = gun switch
        {
            Main.GUN_AP => gun1Obj,
            Main.GUN_SSX => gun2Obj,
            Main.GUN_MM => gun3Obj,
            Main.GUN_WM => gun4Obj,
            _ => gun5Obj,
        };
        Paint(rifle, gun, Main.BestLevel(gun, Main.SKIN), isCameraGun: true);
    }

    public void updateSkin() => Paint(gunPlayerObject, Main.currentGunId, Main.BestLevel(Main.currentGunId, Main.SKIN));

    /// <summary>The computer opponent's rifle has a random skin, a human opponent's the best that he owns.</summary>
    public void updateSkinOpponent()
    {
        var skin = isSinglePlayer ? 3 - World.Random.Range(0, 4) : Main.OpponentSkin;
        Paint(gunOpponentObject, Main.opponentSelectedGunId, skin);
    }

    /// <summary>Puts the chosen reticle into the scope, in the map's colour for it if there is one.</summary>
    public void SetQuadTex()
    {
        var material = scopeQuadObj.Get<MeshRenderer>()!.Materials[0];
        material.Texture = inGameMenuRefScript.currentScopeTex;
        if (Levels.Of(Main.instance.GetLevelEnvironmentId()).ScopeColor is { } color)
            material.Color = Reticles.TintFor(color);
    }

    /// <summary>A better computer opponent has a better gun.</summary>
    internal static int GunOfComputer(int level) => Guns.All.First(gun => level <= gun.ComputerLevel).Id;

    private SceneObject Arm(SceneObject soldier, int gun, Vector3 position)
    {
        var rifle = gunLoader.GetGunModel((CGunModels.GunModels)(2 * gun))!.Copy(active: true);
        rifle.LocalPosition = position;
        rifle.LocalRotation = Quaternion.Identity;
        rifle.SetParent(soldier.Find(RightHand));
        return rifle;
    }

    private void Paint(SceneObject? rifle, int gun, int skin, bool isCameraGun = false)
    {
        var skins = gun switch
        {
            Main.GUN_SSX => scottGunTextures,
            Main.GUN_MM => marksmannGunTextures,
            Main.GUN_WM => vozuvezaGunTextures,
            Main.GUN_T7 => t7GunTextures,
            _ => zuzozureGunTextures,
        };
        if (rifle?.Find("Body")?.Get<MeshRenderer>()?.Materials is not { Length: > 0 } materials)
            return;

        // Not everything is painted: the SSX also has a laser, and the MM in the player's hands bare metal.
        if (gun == Main.GUN_SSX && materials.Length > 1)
            materials[1].Texture = skins[skin];
        else if (gun == Main.GUN_MM && isCameraGun)
            materials[0].Texture = skins[skin];
        else
        {
            foreach (var material in materials)
                material.Texture = skins[skin];
        }
    }
}
