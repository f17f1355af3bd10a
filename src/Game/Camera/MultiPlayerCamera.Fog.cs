using Vostrel.Engine;

namespace Vostrel.Game;

// Fog and background of the map.
public sealed partial class MultiPlayerCamera
{
    public void SetRenderNFogSettingsForLevels() => SetRenderNFogSettingsForLevels_New();

    public void SetRenderNFogSettingsForLevels_New()
    {
        if (Levels.Of(mainScriptRef.GetLevelEnvironmentId()).Fog is { } fog)
            Set(fog);
        if (Main.thermalOn)
            World.Atmosphere.HasFog = !Main.thermalActiveStatus;
    }

    private void Set(LevelFog level)
    {
        var atmosphere = World.Atmosphere;
        atmosphere.HasFog = true;
        (atmosphere.Fog, atmosphere.FogColor, atmosphere.FogEnd, atmosphere.FogDensity) = (level.Kind, level.Color, level.End, level.Density);
        atmosphere.FogStart = (Main.thirtythreeOn ? level.StartWithMostHelp : Main.sixtySixOn ? level.StartWithHelp : null) ?? level.Start;
        _camera.Background = level.Background;
    }
}
