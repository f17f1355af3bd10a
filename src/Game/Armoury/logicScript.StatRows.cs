using Vostrel.Engine;

namespace Vostrel.Game;

// The widgets of the seven stats beside the soldier. Each row has the current value and the best one, as numbers and as
// bars, and the gain of the next level, also as a bar and a number. Bars are scaled along x, and 1 is their full length.
public sealed partial class logicScript
{
    public Text powerNewUIVal = null!;
    public Text powerMaxUIVal = null!;
    public SceneObject powerNewUIMaxUpgValObj = null!;
    public Slider powerNewUICurrentUpgValObj = null!;
    public SceneObject powerNewUIIncreUpgValObj = null!;
    public Text displayPowerIncreText = null!;

    public Text stabilityNewUIVal = null!;
    public Text stabilityMaxUIVal = null!;
    public SceneObject stabilityNewUIMaxUpgValObj = null!;
    public Slider stabilityNewUICurrentUpgValObj = null!;
    public SceneObject stabilityNewUIIncreUpgValObj = null!;
    public Text displayStabilityIncreText = null!;

    public Text zoomNewUIVal = null!;
    public Text zoomMaxUIVal = null!;
    public SceneObject zoomNewUIMaxUpgValObj = null!;
    public Slider zoomNewUICurrentUpgValObj = null!;
    public SceneObject zoomNewUIIncreUpgValObj = null!;
    public Text displayZoomIncreText = null!;

    public Text capacityNewUIVal = null!;
    public Text capacityMaxUIVal = null!;
    public SceneObject capacityNewUIMaxUpgValObj = null!;
    public Slider capacityNewUICurrentUpgValObj = null!;
    public SceneObject capacityNewUIIncreUpgValObj = null!;
    public Text displayCapacityIncreText = null!;

    public Text rtNewUIVal = null!;
    public Text rtMaxUIVal = null!;
    public SceneObject rtNewUIMaxUpgValObj = null!;
    public Slider rtNewUICurrentUpgValObj = null!;
    public SceneObject rtNewUIIncreUpgValObj = null!;
    public Text displayReloadIncreText = null!;

    public Text frNewUIVal = null!;
    public Text frMaxUIVal = null!;
    public SceneObject frNewUIMaxUpgValObj = null!;
    public Slider frNewUICurrentUpgValObj = null!;
    public SceneObject frNewUIIncreUpgValObj = null!;
    public Text displayFireRateIncreText = null!;

    public Text healthNewUIVal = null!;
    public Text healthMaxUIVal = null!;
    public SceneObject healthNewUIMaxUpgValObj = null!;
    public Slider healthNewUICurrentUpgValObj = null!;
    public SceneObject healthNewUIIncreUpgValObj = null!;
    public Text displayHealthIncreText = null!;

    /// <summary>In the order of the parameters in the tables of guns, with the health at the end.</summary>
    private StatRow[] StatRows => field ??=
    [
        new(powerNewUIVal, powerMaxUIVal, powerNewUIMaxUpgValObj, powerNewUICurrentUpgValObj, powerNewUIIncreUpgValObj, displayPowerIncreText),
        new(stabilityNewUIVal, stabilityMaxUIVal, stabilityNewUIMaxUpgValObj, stabilityNewUICurrentUpgValObj, stabilityNewUIIncreUpgValObj, displayStabilityIncreText),
        new(zoomNewUIVal, zoomMaxUIVal, zoomNewUIMaxUpgValObj, zoomNewUICurrentUpgValObj, zoomNewUIIncreUpgValObj, displayZoomIncreText),
        new(capacityNewUIVal, capacityMaxUIVal, capacityNewUIMaxUpgValObj, capacityNewUICurrentUpgValObj, capacityNewUIIncreUpgValObj, displayCapacityIncreText),
        new(rtNewUIVal, rtMaxUIVal, rtNewUIMaxUpgValObj, rtNewUICurrentUpgValObj, rtNewUIIncreUpgValObj, displayReloadIncreText),
        new(frNewUIVal, frMaxUIVal, frNewUIMaxUpgValObj, frNewUICurrentUpgValObj, frNewUIIncreUpgValObj, displayFireRateIncreText),
        new(healthNewUIVal, healthMaxUIVal, healthNewUIMaxUpgValObj, healthNewUICurrentUpgValObj, healthNewUIIncreUpgValObj, displayHealthIncreText),
    ];
}
