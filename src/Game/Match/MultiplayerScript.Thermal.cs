using Vostrel.Engine;

namespace Vostrel.Game;

// Thermal vision: a dark level in which the opponent glows.
public sealed partial class MultiplayerScript
{
    /// <summary>The name of leaves and nets, which thermal vision darkens.</summary>
    private const string SeeThrough = "alpha";

    private List<MeshRenderer> _levelRenderers = [];

    private IEnumerable<SceneObject> WarmBodies =>
        Main.MissionBasedGamePlay ? CMissionGameManager.instance.Characters : [soldierEnemyObj];

    /// <summary>The level still has to get its thermal look.</summary>
    public bool doOnceSetMaterial;

    /// <summary>The level looks thermal and has to change back.</summary>
    public bool restoreLevelMats;

    public void InitThermalEffect()
    {
        level ??= World.FindTagged("Environment");
        Log.Write($"Level {level?.Name}");
        // Only people are warm, so the player's own rifle is as cold as the land.
        _levelRenderers = [.. level?.GetAllBelow<MeshRenderer>() ?? [], .. animGun.Alive()?.Object.GetAllBelow<MeshRenderer>() ?? []];
        doOnceSetMaterial = true;
    }

    /// <summary>
    /// Shows one frame in thermal vision, behind the loading screen; the next frame changes it back. Drivers only finish compiling a shader
    /// when it is first used, which would otherwise stop the match at the player's first look.
    /// </summary>
    public void WarmUpThermal()
    {
        InitThermalEffect();
        ShowLevelThermal();
        ShowOpponentHot(true);
        Main.thermalOn = restoreLevelMats = true;
    }

    /// <summary>Called by the HUD when the charge is used up. There is nothing to do: the next frame notices by itself.</summary>
    public void ThermalEffectComplete()
    {
    }

    /// <summary>One frame of thermal vision, until everything looks normal again.</summary>
    public void updateThermalEffect()
    {
        if (showMissionScreenStatus || MultiPlayerCamera.instance.ShowsKill)
            inGameMenuRefScript.EndThermal();

        if (Main.thermalActiveStatus)
        {
            if (doOnceSetMaterial)
            {
                doOnceSetMaterial = false;
                ShowLevelThermal();
            }
            ShowOpponentHot(true);
            restoreLevelMats = true;
        }
        else if (restoreLevelMats)
        {
            restoreLevelMats = false;
            Main.thermalOn = false;
            foreach (var renderer in _levelRenderers)
                (renderer.Override, renderer.Tint) = (null, Color.White);
            _levelRenderers.Clear();
            ShowOpponentHot(false);
            MultiPlayerCamera.instance.SetRenderNFogSettingsForLevels();
        }
        else
            Main.thermalOn = false;
    }

    private void ShowLevelThermal()
    {
        var grey = Levels.Of(mainScriptRef.GetLevelEnvironmentId()).ThermalGrey;
        foreach (var renderer in _levelRenderers)
        {
            renderer.Override = Shading.ThermalCold;
            if (renderer.Object.Name == SeeThrough)
                renderer.Tint = new Color(grey, grey, grey);
        }
    }

    private void ShowOpponentHot(bool isHot)
    {
        // The rifle hangs on the soldier and is as bright.
        foreach (var renderer in WarmBodies.SelectMany(body => body.GetAllBelow<MeshRenderer>()))
        {
            // The soldier's shadow on the ground stays cold.
            if (renderer.Materials is not [{ Shading: Shading.Transparent }])
                renderer.Override = isHot ? Shading.ThermalHot : null;
        }
    }
}
