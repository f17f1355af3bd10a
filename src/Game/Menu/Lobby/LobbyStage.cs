using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>
/// Where the player's soldier waits between matches: a ledge above the desert, late in the day. Soldier, rifles and
/// camera have their places in the stage's own space, whatever the landscape around it.
/// </summary>
internal static class LobbyStage
{
    /// <summary>The soldier's scale, which brings his rifle to where the camera looks for its parts.</summary>
    private const float Size = 0.76f;

    /// <summary>A soldier who fills the screen and hardly moves needs smooth edges more than a high frame rate.</summary>
    private const float MinRenderScale = 0.8f;

    private static readonly Vector3 Ledge = new(-9, 30.89f, -148);
    private static readonly Vector3 SoldierPlace = new(0.47f, 0, 3.06f);

    private static readonly Vector3 RiflePlace = new(0.75f, 0.93f, 3);

    /// <summary>Across the versus screen from the player's soldier.</summary>
    private static readonly Vector3 OpponentPlace = new(2.18f, 0, 4.05f);

    /// <summary>Where the camera looks when the player chooses bullets.</summary>
    private static readonly Vector3 AmmunitionPlace = new(1.13f, 0, 3);

    /// <summary>The direction of the view, in degrees: from the soldier over the edge, towards the stone arch.</summary>
    private const float Yaw = 12;

    private static bool IsRich => !Main.shouldLoadLowEndAssets();

    private static float GroundHeight => Maps.GroundHeight(Maps.Desert, Ledge.X, Ledge.Z);

    /// <summary>Makes the landscape, which the first duels need as well, and whatever stands in front of it.</summary>
    public static void Prepare()
    {
        Maps.Get(Maps.Desert, IsRich);
        // The first query of the ground's height is slow, so it is made here.
        _ = GroundHeight;
        Rifles.PrepareDisplays();
        Soldier.Prepare();
        ArmourMesh.Get(0, 0, 0);
        Ammunition.Prepare();
    }

    public static SceneObject Build(Scene scene)
    {
        var quality = MapScene.Build(scene, Maps.Get(Maps.Desert, IsRich), isMatch: false);
        SetLight(scene.World.Atmosphere);

        var ground = Ledge with { Y = GroundHeight };
        var turn = Angles.FromEuler(0, Yaw, 0);
        var stage = new SceneObject("Stage") { Position = ground - Vector3.Transform(SoldierPlace, turn), Rotation = turn };
        AddSoldier(stage);
        Ammunition.Add(stage, AmmunitionPlace);
        AddLamps(quality, stage);

        var eye = new SceneObject("Camera", stage) { Tag = "MainCamera" };
        // Close enough to read the engraving on a barrel.
        eye.Add<Camera>(camera => (camera.FieldOfView, camera.Near, camera.MinRenderScale) = (LobbyViews.Field, 0.01f, MinRenderScale));
        return stage;
    }

    /// <summary>Hands the stage's objects to the menu's controller.</summary>
    public static void Bind(logicScript menu, SceneObject stage)
    {
        menu.stage = stage;
        menu.eye = stage.Find("Camera")!;
        menu.soldierObj = stage.Find("Turntable/Soldier")!;
        menu.turning = stage.Find("Turntable")!.Get<GunRotation>()!;
        menu.standShadow = menu.soldierObj.Find("StandShadow")!;
        menu.crouchShadow = menu.soldierObj.Find("CrouchShadow")!;
        var hand = menu.soldierObj.Find(Skeleton.Paths[(int)Joint.RightHand])!;
        (menu._gun1Obj, menu._gun2Obj, menu._gun3Obj, menu._gun4Obj, menu._gun5Obj) = (Gun(0), Gun(1), Gun(2), Gun(3), Gun(4));
        menu.opponentObj = AddOpponent(stage);
        menu.armourObj = Soldier.AddArmour(menu.soldierObj);
        menu.bulletObj = stage.Find("Ammunition/Bullets")!.Get<MeshRenderer>()!;
        menu.purchaseFX = new SceneObject("Purchase", stage).Add<ParticleSystem>(sparks =>
            (sparks.Burst, sparks.Size, sparks.Speed, sparks.Growth) = (40, (0.004f, 0.012f), (0.1f, 0.5f), 0.2f));

        SceneObject Gun(int gun) => hand.Find(Rifles.Designs[gun].Name)!;
    }

    private static void AddSoldier(SceneObject stage)
    {
        // The soldier turns around the rifle's middle.
        var turntable = new SceneObject("Turntable", stage) { LocalPosition = RiflePlace };
        turntable.Add<GunRotation>();
        var soldier = Soldier.CreateTemplate(turntable);
        (soldier.LocalPosition, soldier.LocalEuler, soldier.LocalScale) = (SoldierPlace - RiflePlace, new(0, 90, 0), new(Size));
        var animator = soldier.Get<Animator>()!;
        animator.Add("crouchidle", LobbyAnimations.Ready);
        animator.Add(LobbyAnimations.Dressed);
        // The crouch of a match, for the page of stances. The lobby's own is half upright.
        animator.Add("kneel", SoldierAnimations.CrouchIdle);
        animator.DefaultState = "crouchidle";
        soldier.SetActive(true);

        var hand = soldier.Find(Skeleton.Paths[(int)Joint.RightHand])!;
        for (var gun = 0; gun < Main.NumGuns; gun++)
            Rifles.PutDisplayInHand(Rifles.Display(gun, hand));
    }

    /// <summary>Adds the opponent's soldier, hidden and without a rifle. The versus screen shows and arms him.</summary>
    private static SceneObject AddOpponent(SceneObject stage)
    {
        var opponent = Soldier.CreateTemplate(stage);
        opponent.Name = "Opponent";
        (opponent.LocalPosition, opponent.LocalEuler, opponent.LocalScale) = (OpponentPlace, new(0, 210, 0), new(Size));
        var place = opponent.Position;
        opponent.Position = place with { Y = Maps.GroundHeight(Maps.Desert, place.X, place.Z) };
        Soldier.DressAsOpponent(opponent);
        Soldier.AddArmour(opponent);
        var animator = opponent.Get<Animator>()!;
        animator.Add("crouchidle", LobbyAnimations.Ready);
        animator.DefaultState = "crouchidle";
        return opponent;
    }

    private static void AddLamps(qualitysettingScript quality, SceneObject stage)
    {
        var cool = new MapLamp(stage.ToWorld(new(-0.6f, 1.7f, 3.9f)), new Color(0.6f, 0.82f, 1), 1.8f, 2.2f);
        var warm = new MapLamp(stage.ToWorld(new(1.4f, 1.8f, 2.1f)), new Color(1, 0.8f, 0.58f), 2, 1.5f);
        MapScene.AddLamp(quality.lightForLowEnd_1!, cool);
        MapScene.AddLamp(quality.pointLightsHIGH_1!, cool);
        MapScene.AddLamp(quality.pointLightsVERYHIGH_1!, cool);
        MapScene.AddLamp(quality.pointLightsVERYHIGH_1!, warm);
    }

    private static void SetLight(Atmosphere atmosphere)
    {
        atmosphere.SunDirection = Vector3.Normalize(new Vector3(-0.62f, -0.42f, 0.66f));
        atmosphere.SunColor = new Color(1.5f, 1.08f, 0.7f);
        // Warm sand bounces light back at him: a soldier who fills the screen must not be black on one side.
        atmosphere.SkyLight = new Color(0.48f, 0.5f, 0.64f);
        atmosphere.GroundLight = new Color(0.85f, 0.62f, 0.46f);
        atmosphere.SkyHorizon = atmosphere.FogColor = new Color(0.93f, 0.75f, 0.56f);
        atmosphere.SkyZenith = new Color(0.34f, 0.48f, 0.63f);
        atmosphere.FogStart = 40;
        atmosphere.FogEnd = 900;
        // As far as a soldier's own shadow falls: the less ground the shadow map covers, the sharper it is.
        atmosphere.ShadowDistance = 6;
    }
}
