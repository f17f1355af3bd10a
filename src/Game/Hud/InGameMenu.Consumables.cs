using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Steady pills and thermal charges.
public sealed partial class InGameMenu
{
    /// <summary>Font size of the numbers that tell how many are left.</summary>
    internal const float CountSize = 24;

    private const float SparkFrom = -53, SparkTo = 30, SparkSpeed = 30;

    /// <summary>How far the spark has moved when it reaches the trace's peak and the heartbeat sounds.</summary>
    private const float BeatStart = 44;

    private const float HeartLoudness = 0.6f;

    /// <summary>Heights of the heartbeat trace, each up to an x.</summary>
    private static readonly (float UpTo, float Height)[] Beat =
        [(-28, -20), (-18, 0), (-9, -37), (4, 16), (12, -30), (float.MaxValue, -20)];

    public SceneObject panelSteadyPillButtonObj = null!;
    public Text steadyPillText = null!;

    // The same button while a pill acts, with a heartbeat running over it.
    public SceneObject panelSteadyPillButtonObjHB = null!;
    public Text steadyPillTextHB = null!;
    public SceneObject sparkObj = null!;
    public float movexheartbeat;

    public SceneObject thermalButton = null!;

    /// <summary>The used part of the charge, from 0 to 1.</summary>
    public Slider thermalSlider = null!;
    public Text totalThermalCountText = null!;

    /// <summary>Takes a steady pill, which slows the scope's sway until the next shot or the end of the round.</summary>
    public void handleSteadyPillButton()
    {
        if (Main.steadyPillOn || Main.GetTotalPills() < 1)
            return;

        Main.steadyPillOn = true;
        Main.playerStats.AddTotalPillsUsed(1);
        Main.steadyPillTimeCounter = Main.steadyPillTotalTime;
        Show(panelSteadyPillButtonObjHB, sparkObj);
        Play(panelSteadyPillButtonObjHB, "SteadyPillHBFadeInAnim");
        Play(panelSteadyPillButtonObj, "SteadyPillFadeOutAnim");
        SetInteractable(panelSteadyPillButtonObj, false);
        Main.SetTotalPills(Main.GetTotalPills() - 1);
        steadyPillTextHB.Value = $"{Main.GetTotalPills()}";
        SteadyPillTaken();
    }

    /// <summary>Uses a thermal charge: some seconds of thermal vision, without fog.</summary>
    public void handleThermalButton()
    {
        if (Main.thermalActiveStatus || Main.GetTotalThermalOwned() < 1)
            return;

        Main.SetTotalThermalOwned(Main.GetTotalThermalOwned() - 1);
        ThermalUsed();
        ShowThermalCount();
        World.Atmosphere.HasFog = false;
        multiplayerScriptRef.thermalUsed = true;
        multiplayerScriptRef.thermalUsedThisRound++;
        Main.thermalOn = Main.thermalActiveStatus = true;
        multiplayerScriptRef.InitThermalEffect();
    }

    /// <summary>Height of the heartbeat trace at x.</summary>
    internal static float HeartbeatAt(float x)
    {
        var step = 0;
        while (x >= Beat[step].UpTo)
            step++;
        return Beat[step].Height;
    }

    private void StepThermal()
    {
        if (!Main.thermalActiveStatus)
            return;

        thermalSlider.Value += Time.Delta / Math.Max(Main.thermalTimeCounter, 1);
        if (thermalSlider.Value < 1)
            return;
        EndThermal();
        multiplayerScriptRef.ThermalEffectComplete();
    }

    /// <summary>Ends a charge, used up or not.</summary>
    internal void EndThermal()
    {
        SetInteractable(thermalButton, Main.GetTotalThermalOwned() > 0);
        ShowThermalCount();
        thermalSlider.Value = 0;
        Main.thermalActiveStatus = false;
        // The thermal view had no fog, and not every level has fog of its own to bring it back.
        World.Atmosphere.HasFog = true;
    }

    private void ShowThermalCount()
    {
        var owned = Main.GetTotalThermalOwned();
        totalThermalCountText.Value = $"{owned}";
        totalThermalCountText.Size = owned >= 100 ? CountSize * 0.75f : CountSize;
    }

    private void StepPill()
    {
        if (!Main.steadyPillOn || Main.steadyPillTimeCounter >= 0)
            return;

        Main.logEvent("SteadyPill");
        SteadyPillEnded();
        Main.steadyPillTimeCounter = 0;
        Main.steadyPillOn = false;

        Play(panelSteadyPillButtonObjHB, "SteadyPillHBFadeOutAnim");
        Hide(sparkObj);
        steadyPillText.Value = $"{Main.GetTotalPills()}";
        steadyPillTextHB.Value = " ";
        Show(panelSteadyPillButtonObj);
        Play(panelSteadyPillButtonObj, "SteadyPillFadeInAnim");
        SetInteractable(panelSteadyPillButtonObj, Main.GetTotalPills() > 0);
    }

    private void StepHeartbeat()
    {
        if (!Main.steadyPillOn || multiplayerScriptRef.currentViewId != multiplayerScriptRef.SCOPE_VIEW)
            return;

        var before = movexheartbeat;
        movexheartbeat = sparkObj.LocalPosition.X > SparkTo ? 0 : movexheartbeat + SparkSpeed * Time.Delta;
        var x = SparkFrom + movexheartbeat;
        sparkObj.LocalPosition = new Vector3(x, HeartbeatAt(x), 0);
        if (before < BeatStart && movexheartbeat >= BeatStart)
            multiplayerScriptRef.PlayOnce(Sounds.Heartbeat, HeartLoudness);
    }
}
