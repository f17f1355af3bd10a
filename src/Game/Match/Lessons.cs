using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>What the lessons change about a match, and how they end. Each lesson has a flag of its own, and several can be set at once.</summary>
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

    /// <summary>The player has upgraded his first barrel, which ends the lessons on buying.</summary>
    public static bool IsBarrelLessonDone
    {
        get => Stored.GetInt("buyUpgradeTutorialDone") != 0;
        set => Stored.SetInt("buyUpgradeTutorialDone", value ? 1 : 0);
    }

    /// <summary>Ends the lesson in which the player buys his first rifle. The barrel's lesson follows it.</summary>
    public static void EndRifleLesson()
    {
        (Main.buyRifleTutorialOn, Main.buyUpgradeTutorialOn) = (false, true);
        Stored.SetInt("buyRifleTutorialDone", 1);
        Stored.SetInt("buyUpgradeTutorialOn", 1);
    }

    /// <summary>Ends the lesson on wind and distance.</summary>
    public static void EndWindLesson()
    {
        (Main.showWindDistancetutorial, Main.windDistancetutorialOn) = (false, true);
        Stored.SetInt("windDistancetutorialOn", 1);
    }
}
