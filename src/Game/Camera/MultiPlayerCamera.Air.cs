using Vostrel.Engine;

namespace Vostrel.Game;

// Fog and light of the map, as the far side is seen through them.
public sealed partial class MultiPlayerCamera
{
    public void SetRenderNFogSettingsForLevels() => SetRenderNFogSettingsForLevels_New();

    public void SetRenderNFogSettingsForLevels_New()
    {
        switch (mainScriptRef.GetLevelEnvironmentId())
        {
            case Main.DESERT_LEVEL:
                Set(FogKind.Linear, Color.FromBytes(208, 199, 168), Color.FromBytes(131, 124, 109), 50, 450, 0.01f);
                break;
            case Main.SNOW_LEVEL:
                Set(FogKind.Linear, Color.White, Color.FromBytes(186, 186, 186), 20, 400, 0.02f);
                break;
            case Main.HARBOUR_LEVEL:
                Set(FogKind.Exponential, Color.FromBytes(174, 218, 223), Color.FromBytes(174, 218, 223), 300, 600, 0.0005f);
                break;
            case Main.INDUSTRY_LEVEL:
                Set(FogKind.Linear, Color.FromBytes(233, 228, 174), Color.FromBytes(111, 116, 146), 40, 500, 0.004334f);
                break;
            case Main.RUINS_LEVEL:
                Set(FogKind.Linear, Color.FromBytes(193, 168, 122), Color.FromBytes(96, 88, 84), 30, 450, 0.02f);
                break;
            case Main.DOWNTOWN_LEVEL:
                var start = Main.thirtythreeOn ? 80 : Main.sixtySixOn ? 100 : 120;
                Set(FogKind.Linear, Color.FromBytes(217, 217, 217), Color.FromBytes(202, 208, 255), start, 500, 0.01f);
                break;
        }
        if (Main.thermalOn)
            World.Atmosphere.HasFog = !Main.thermalActiveStatus;
    }

    private void Set(FogKind kind, Color fog, Color background, float start, float end, float density)
    {
        var air = World.Atmosphere;
        air.HasFog = true;
        (air.Fog, air.FogColor, air.FogStart, air.FogEnd, air.FogDensity) = (kind, fog, start, end, density);
        _camera.Background = background;
    }
}
