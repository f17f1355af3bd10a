using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Gives a scene the lights and the post-processing of the graphics level it was loaded with.</summary>
public sealed class qualitysettingScript : Behaviour
{
    public SceneObject? alphaObjs;
    public SceneObject? pointLightsHIGH_1;
    public SceneObject? pointLightsHIGH_2;
    public SceneObject? pointLightsVERYHIGH_1;
    public SceneObject? pointLightsVERYHIGH_2;
    public SceneObject? lightForLowEnd_1;
    public SceneObject? lightForLowEnd_2;

    /// <summary>1 ultra to 4 low.</summary>
    public int qualitySetting = 1;

    protected override void FirstFrame()
    {
        checkForQualitySettings();
        Log.Write($"<color=red>checkForQualitySettings {qualitySetting}</color>");
    }

    private void checkForQualitySettings()
    {
        qualitySetting = 1 + Main.ULTRA_END - Main.GraphicsLevel;
        World.Screen.HasPostProcessing = Main.EnablePostProcessing;
        alphaObjs.Alive()?.SetActive(qualitySetting != 4);
        Switch(pointLightsVERYHIGH_1, pointLightsVERYHIGH_2, qualitySetting == 1);
        Switch(pointLightsHIGH_1, pointLightsHIGH_2, qualitySetting is 2 or 3);
        Switch(lightForLowEnd_1, lightForLowEnd_2, qualitySetting == 4);
    }

    private static void Switch(SceneObject? first, SceneObject? second, bool on)
    {
        first.Alive()?.SetActive(on);
        second.Alive()?.SetActive(on);
    }
}
