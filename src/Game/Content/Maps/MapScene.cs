using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Puts a finished landscape into the world, with the lamps and effects of each graphics level.</summary>
internal static class MapScene
{
    /// <param name="isMatch">Matches change between a map's two looks; anything else has the new one.</param>
    public static qualitysettingScript Build(Scene scene, Landscape landscape, bool isMatch = true)
    {
        var root = new SceneObject($"{scene.Name} landscape") { Tag = "Environment" };
        var materials = Enum.GetValues<Surface>().ToDictionary(surface => surface, Surfaces.Fresh);
        var atmosphere = landscape.Atmosphere;
        if (landscape.Looks is { } looks)
        {
            var (old, other) = (new SceneObject("old", root, active: false), new SceneObject("new", root));
            var look = isMatch && desertToggleBetween.IsOldNext(root.World) ? looks.Old : looks.New;
            landscape.Show(look);
            atmosphere = look.Atmosphere;
            foreach (var (surface, tint) in look.Tints)
                materials[surface].Color = tint;
            Add(old, looks.Old.Pieces);
            Add(other, looks.New.Pieces);
            if (isMatch)
                root.Add<desertToggleBetween>(toggle => (toggle.oldDesertObj, toggle.newDesertObj) = (old, other));
        }
        Add(root, landscape.Pieces);

        var finery = new SceneObject("finery", root);
        var haze = new SceneObject("haze", finery);
        finery.Add<ThermalClearing>(clearing => clearing.Haze = haze);
        if (landscape.Marks is { } marks)
        {
            new SceneObject("marks", haze).Add<MeshRenderer>(renderer =>
                (renderer.Mesh, renderer.Materials, renderer.IsStatic, renderer.CastsShadow) = (marks, [GroundMarks.Material], true, false));
        }
        foreach (var fire in landscape.Fires)
        {
            MapEffects.Fire(root, haze, fire);
            MapEffects.Halo(haze, fire.Position + new Vector3(0, fire.Size * 0.6f, 0), fire.Size * 5, new Color(1, 0.45f, 0.14f, 0.3f));
        }
        foreach (var lamp in landscape.Lamps.Where(lamp => lamp.HasHalo))
            MapEffects.Halo(haze, lamp.Position, lamp.Range * 0.07f, lamp.Color.WithAlpha(0.25f * (1 - Brightness(atmosphere.Horizon))));
        MapEffects.Haze(haze, atmosphere.Haze, atmosphere.Fog.Color);
        MapEffects.WeatherParticles(haze, atmosphere.Weather, atmosphere.Wind);
        Apply(atmosphere, root.World.Atmosphere);
        return AddLamps(root, finery, landscape);

        void Add(SceneObject parent, List<MapPiece> pieces)
        {
            foreach (var piece in pieces)
            {
                // Thermal vision finds leaves and nets by this name, and darkens them.
                new SceneObject(piece.IsSeeThrough ? "alpha" : piece.Mesh.Name, parent).Add<MeshRenderer>(renderer =>
                {
                    renderer.Mesh = piece.Mesh;
                    renderer.Materials = [.. piece.Surfaces.Select(surface => materials[surface])];
                    renderer.IsStatic = true;
                });
            }
        }
    }

    /// <summary>Brightness of the sky: lamps hardly glow by day.</summary>
    private static float Brightness(Color sky) => Math.Clamp(sky.R * 0.3f + sky.G * 0.6f + sky.B * 0.1f, 0, 1);

    /// <summary>Of each pair, the first group lights the map's near end, the second its far end.</summary>
    private static qualitysettingScript AddLamps(SceneObject root, SceneObject finery, Landscape landscape)
    {
        MapLamp[] all = [.. landscape.Lamps, .. landscape.Fires.Select(fire => new MapLamp(fire.Position, new Color(1, 0.5f, 0.18f), fire.Size * 9, 1.6f))];
        var near = all.Where(lamp => lamp.Position.Z < 0).ToArray();
        var far = all.Except(near).ToArray();
        return root.Add<qualitysettingScript>(quality =>
        {
            quality.alphaObjs = finery;
            (quality.pointLightsVERYHIGH_1, quality.pointLightsVERYHIGH_2) = (Group(near), Group(far));
            (quality.pointLightsHIGH_1, quality.pointLightsHIGH_2) = (Group(near.Where(IsPlain)), Group(far.Where(IsPlain)));
            (quality.lightForLowEnd_1, quality.lightForLowEnd_2) = (Group(Strongest(near)), Group(Strongest(far)));
        });

        static bool IsPlain(MapLamp lamp) => !lamp.IsExtra;

        static IEnumerable<MapLamp> Strongest(MapLamp[] lamps) => lamps.OrderByDescending(lamp => lamp.Range * lamp.Strength).Take(1);

        SceneObject Group(IEnumerable<MapLamp> lamps)
        {
            var group = new SceneObject("lamps", root, active: false);
            foreach (var lamp in lamps)
                AddLamp(group, lamp);
            return group;
        }
    }

    public static void AddLamp(SceneObject group, MapLamp lamp) =>
        new SceneObject("lamp", group) { Position = lamp.Position }.Add<PointLight>(light =>
            (light.Color, light.Range, light.Strength) = (lamp.Color, lamp.Range, lamp.Strength));

    private static void Apply(MapAtmosphere map, Atmosphere atmosphere)
    {
        atmosphere.SunDirection = map.Sun;
        atmosphere.SunColor = map.SunColor;
        atmosphere.SkyLight = map.SkyLight;
        atmosphere.GroundLight = map.GroundLight;
        atmosphere.SkyHorizon = map.Horizon;
        atmosphere.SkyZenith = map.Zenith;
        atmosphere.Clouds = map.Clouds;
        atmosphere.HasFog = true;
        atmosphere.Fog = FogKind.Linear;
        atmosphere.FogColor = map.Fog.Color;
        atmosphere.FogStart = map.Fog.Start;
        atmosphere.FogEnd = map.Fog.End;
        atmosphere.Wind = map.Wind;
        // The menu leaves a short shadow distance behind, for its soldier alone.
        atmosphere.ShadowDistance = 120;
    }
}
