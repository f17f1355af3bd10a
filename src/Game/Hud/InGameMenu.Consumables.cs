using Vostrel.Engine;

namespace Vostrel.Game;

// Steady pills and thermal charges.
public sealed partial class InGameMenu
{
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

    public void handleSteadyPillButton()
    {
    }

    public void handleThermalButton()
    {
    }
}
