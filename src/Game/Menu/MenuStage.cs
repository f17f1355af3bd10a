using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The living picture behind the menu: the player's soldier on a ledge above the desert, late in the day.</summary>
internal static class MenuStage
{
    private static readonly Vector3 Ledge = new(-9, 30.89f, -148);

    /// <summary>Makes the landscape, which the first duels need as well.</summary>
    public static void Prepare() => Maps.Get(Maps.Desert, IsRich);

    private static bool IsRich => !Main.shouldLoadLowEndAssets();

    public static void Build(Scene scene)
    {
        var quality = MapScene.Build(scene, Maps.Get(Maps.Desert, IsRich));
        SetLight(scene.World.Atmosphere);

        var place = Ledge with { Y = Maps.GroundHeight(Maps.Desert, Ledge.X, Ledge.Z) };
        var soldier = Soldier.CreateTemplate();
        soldier.Position = place;
        soldier.Euler = new Vector3(0, 215, 0);
        soldier.Get<Animator>()!.DefaultState = "stand_idle_right";
        soldier.Find("SoldierRoundShadow")!.SetActive(true);
        soldier.SetActive(true);
        Soldier.Arm(soldier, (CGunModels.GunModels)(2 * Main.currentEquippedGunId));

        AddLamps(quality, place);

        var eye = new SceneObject("Camera") { Tag = "MainCamera" };
        eye.Add<Camera>(camera => (camera.FieldOfView, camera.Near) = (30, 0.2f));
        eye.Add<MenuCamera>(drift => drift.Subject = place + new Vector3(0, 1.25f, 0));
    }

    /// <summary>Behind the soldier's shoulders, so that his outline stands out from the land.</summary>
    private static void AddLamps(qualitysettingScript quality, Vector3 place)
    {
        var cool = new MapLamp(place + new Vector3(1.5f, 1.9f, 0.6f), new Color(0.6f, 0.82f, 1), 1.5f, 2.4f);
        var warm = new MapLamp(place + new Vector3(0.3f, 2.7f, 0.9f), new Color(1, 0.72f, 0.42f), 1.6f, 2.6f);
        MapScene.AddLamp(quality.pointLightsHIGH_1!, cool);
        MapScene.AddLamp(quality.pointLightsVERYHIGH_1!, cool);
        MapScene.AddLamp(quality.pointLightsVERYHIGH_1!, warm);
    }

    private static void SetLight(Atmosphere air)
    {
        air.SunDirection = Vector3.Normalize(new Vector3(0.8f, -0.3f, 0.1f));
        air.SunColor = new Color(1.5f, 1.08f, 0.7f);
        air.SkyHorizon = air.FogColor = new Color(0.93f, 0.75f, 0.56f);
        air.SkyZenith = new Color(0.34f, 0.48f, 0.63f);
        air.FogStart = 40;
        air.FogEnd = 900;
        air.ShadowDistance = 60;
    }
}

/// <summary>Looks past the soldier into the distance, never quite still, and leaves the left of any window to the menu.</summary>
internal sealed class MenuCamera : Behaviour
{
    private const float Distance = 3.3f;

    // Over the edge towards the stone arch.
    private const float Yaw = 12;
    private const float Pitch = 3;

    /// <summary>Where the soldier stands between the middle and the right edge of the picture.</summary>
    private const float Aside = 0.36f;

    public Vector3 Subject { get; set; }

    protected override void LateFrame()
    {
        var time = (float)(Time.RealNow % 3600);
        var yaw = Yaw + 3 * MathF.Sin(time * 0.07f);
        var pitch = Pitch + 0.8f * MathF.Sin(time * 0.11f + 1);
        var way = Angles.FromEuler(pitch, yaw, 0);
        var height = MathF.Tan(Object.Get<Camera>()!.FieldOfView * 0.5f * Angles.ToRadians);
        var aside = Distance * height * World.Screen.Aspect * Aside;
        Object.Rotation = way;
        Object.Position = Subject - Vector3.Transform(new Vector3(aside, 0, Distance), way);
    }
}
