using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>A clearing in the fog behind the engine's widgets: shows at a glance that everything is rendered.</summary>
public static class ShowroomScene
{
    public static void Build(Scene scene)
    {
        var camera = new SceneObject("Camera") { Tag = "MainCamera", Position = new Vector3(0, 1.7f, -4.5f), Euler = new Vector3(4, 0, 0) };
        camera.Add<Camera>(view => view.FieldOfView = 38);
        SetAtmosphere(scene.World.Atmosphere);

        var ground = new MeshBuilder { Color = Color.FromHex("8A7A5C") };
        ground.At(new Vector3(0, -0.5f, 40)).Box(new Vector3(160, 1, 160));
        ground.Color = Color.FromHex("6E6552");
        var chance = new RandomSource(7);
        for (var stone = 0; stone < 90; stone++)
        {
            var size = chance.Range(0.15f, 2.4f);
            ground.At(
                new Vector3(chance.Range(-45f, 45f), size * 0.15f, chance.Range(4f, 90f)),
                new Vector3(chance.Range(-15f, 15f), chance.Range(0f, 360f), 0),
                new Vector3(size, size * 0.7f, size)).Ball(1, 7, 4);
        }
        new SceneObject("Ground").Add<MeshRenderer>(shape =>
        {
            shape.Mesh = ground.Build("clearing");
            shape.Materials = [new Material("stone")];
            shape.IsStatic = true;
        });

        GalleryScene.AddInterface(new SceneObject("Interface"));
    }

    private static void SetAtmosphere(Atmosphere atmosphere)
    {
        atmosphere.SunDirection = Vector3.Normalize(new Vector3(0.7f, -0.6f, 0.5f));
        atmosphere.SunColor = new Color(1.2f, 0.95f, 0.7f);
        atmosphere.SkyHorizon = new Color(0.86f, 0.72f, 0.56f);
        atmosphere.SkyZenith = new Color(0.35f, 0.45f, 0.6f);
        atmosphere.Fog = FogKind.Linear;
        atmosphere.FogColor = new Color(0.86f, 0.72f, 0.56f);
        atmosphere.FogStart = 8;
        atmosphere.FogEnd = 70;
    }
}
