using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Puts a finished landscape into the world.</summary>
internal static class MapScene
{
    public static void Build(Scene scene, Landscape landscape)
    {
        var root = new SceneObject($"{scene.Name} landscape") { Tag = "Environment" };
        var materials = Enum.GetValues<Surface>().ToDictionary(surface => surface, Surfaces.Fresh);
        Add(root, landscape.Pieces);
        if (landscape.Dressings is { } dressings)
        {
            var (old, other) = (new SceneObject("old", root), new SceneObject("new", root));
            Add(old, dressings.Old);
            Add(other, dressings.New);
            root.Add<desertToggleBetween>(toggle => (toggle.oldDesertObj, toggle.newDesertObj) = (old, other));
        }

        foreach (var lamp in landscape.Lamps)
        {
            new SceneObject("lamp", root) { Position = lamp.Position }.Add<PointLight>(light =>
                (light.Color, light.Range, light.Strength) = (lamp.Color, lamp.Range, lamp.Strength));
        }
        foreach (var fire in landscape.Fires)
            MapEffects.Fire(root, fire);
        MapEffects.Air(root, landscape.Air.Weather, landscape.Air.Wind);
        Apply(landscape.Air, root.World.Atmosphere);

        void Add(SceneObject parent, List<MapPiece> pieces)
        {
            foreach (var piece in pieces)
            {
                // Thermal vision looks through the parts of this name.
                new SceneObject(piece.IsSeeThrough ? "alpha" : piece.Mesh.Name, parent).Add<MeshRenderer>(renderer =>
                {
                    renderer.Mesh = piece.Mesh;
                    renderer.Materials = [.. piece.Surfaces.Select(surface => materials[surface])];
                    renderer.IsStatic = true;
                });
            }
        }
    }

    private static void Apply(MapAir air, Atmosphere atmosphere)
    {
        atmosphere.SunDirection = air.Sun;
        atmosphere.SunColor = air.SunColor;
        atmosphere.SkyLight = air.SkyLight;
        atmosphere.GroundLight = air.GroundLight;
        atmosphere.SkyHorizon = air.Horizon;
        atmosphere.SkyZenith = air.Zenith;
        atmosphere.Clouds = air.Clouds;
        atmosphere.HasFog = true;
        atmosphere.Fog = FogKind.Linear;
        atmosphere.FogColor = air.FogColor;
        atmosphere.FogStart = air.FogStart;
        atmosphere.FogEnd = air.FogEnd;
        atmosphere.Wind = air.Wind;
    }
}
