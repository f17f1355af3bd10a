using Vostrel.Engine;

namespace Vostrel.Game;

// Fog and background of the map.
public sealed partial class MultiPlayerCamera
{
    public void SetRenderNFogSettingsForLevels() => SetRenderNFogSettingsForLevels_New();

    public void SetRenderNFogSettingsForLevels_New()
    {
        if (Levels.Of(mainScriptRef.GetLevelEnvironmentId()).Air is { } air)
            Set(air);
        if (Main.thermalOn)
            World.Atmosphere.HasFog = !Main.thermalActiveStatus;
    }

    private void Set(LevelAir level)
    {
        var air = World.Atmosphere;
        air.HasFog = true;
        (air.Fog, air.FogColor, air.FogEnd, air.FogDensity) = (level.Kind, level.Fog, level.End, level.Density);
        air.FogStart = (Main.thirtythreeOn ? level.StartWithMostHelp : Main.sixtySixOn ? level.StartWithHelp : null) ?? level.Start;
        _camera.Background = level.Background;
    }
}
