namespace Vostrel.Game;

// Steady pills, thermal charges and the lock between two shots.
public sealed partial class Main
{
    public static ref bool steadyPillOn => ref _match.steadyPillOn;

    /// <summary>Below zero ends the pill: set so by the next shot or the end of the round.</summary>
    public static ref float steadyPillTimeCounter => ref _match.steadyPillTimeCounter;

    public static float steadyPillTotalTime = 4;

    /// <summary>A thermal charge is running.</summary>
    public static ref bool thermalActiveStatus => ref _match.thermalActiveStatus;

    /// <summary>The map shows in thermal vision, until the frame after the charge has ended.</summary>
    public static ref bool thermalOn => ref _match.thermalOn;

    /// <summary>The fire button is locked after a shot.</summary>
    public static ref bool fireRateIsOn => ref _match.fireRateIsOn;

    /// <summary>Seconds until the fire button unlocks.</summary>
    public static ref float fireRateCounter => ref _match.fireRateCounter;

    /// <summary>Never read.</summary>
    public static bool spotterOn;
}
