namespace Vostrel.Game;

// Steady pills, thermal charges and the lock between two shots.
public sealed partial class Main
{
    public static bool steadyPillOn;

    /// <summary>Below zero ends the pill: set so by the next shot or the end of the round.</summary>
    public static float steadyPillTimeCounter;

    public static float steadyPillTotalTime = 4;

    /// <summary>A thermal charge is running.</summary>
    public static bool thermalActiveStatus;

    /// <summary>The level wears its thermal materials, which outlasts the charge by a moment.</summary>
    public static bool thermalOn;

    /// <summary>The fire button is locked after a shot.</summary>
    public static bool fireRateIsOn;

    /// <summary>Seconds until it unlocks.</summary>
    public static float fireRateCounter;

    public static bool spotterOn;
}
