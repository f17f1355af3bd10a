namespace Vostrel.Game;

/// <summary>What the lessons change about a match. Each lesson has a flag of its own, and several can be set at once.</summary>
internal static class Lessons
{
    /// <summary>The HUD teaches looking, aiming and firing, in the very first match.</summary>
    public static bool LeadPlayer => Main.tutorialOn || Main.tutorialFirstPlayOn;

    /// <summary>The player can't leave before the match ends.</summary>
    public static bool HoldPlayer => Main.tutorialOn || Main.tutorialFirstPlayOnEnd || Main.buyRifleTutorialOn || Main.showWindDistancetutorial;

    /// <summary>The opponent does hardly any harm.</summary>
    public static bool SparePlayer => Main.buyRifleTutorialOn || Main.buyUpgradeTutorialOn || Main.showWindDistancetutorial;

    /// <summary>The match costs no energy.</summary>
    public static bool AreFree => Main.tutorialOn || Main.buyUpgradeTutorialOn || Main.scopeTutorialOn || Main.showWindDistancetutorial;

    /// <summary>The scope's zoom and sway are fixed, whatever the rifle and its wear.</summary>
    public static bool SteadyRifle => Main.tutorialOn || Main.showWindDistancetutorial;
}
