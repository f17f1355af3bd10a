using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Which lessons are due, what they change about a match, and how they end. Each has a flag of its own, and several can be set at once.</summary>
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

    /// <summary>The lobby teaches how to buy a rifle, and then a barrel.</summary>
    public static bool IsBuyingDue => Main.buyRifleTutorialOn || Main.buyUpgradeTutorialOn;

    /// <summary>The lobby teaches how to buy a scope, once a duel or a mission is over.</summary>
    public static bool IsScopeDue =>
        Main.playerStats.totalWins >= Main.winsUntilScopeTutorial && !Main.scopeTutorialIsActivated && logicScript.IsFirstScopeForSale;

    /// <summary>The next duel explains wind and distance. In a profile from another device, the lesson may already be done.</summary>
    public static bool IsWindDue =>
        Main.playerStats.totalWins >= Main.winsUntilWind && !Stored.GetBool(logicScript.WindLesson) && !Stored.GetBool("windDistancetutorialOn");

    /// <summary>The player has left the result page of his first match, which ends its lesson.</summary>
    public static bool IsFirstMatchDone => Stored.GetBool("tutorialOn");

    /// <summary>The lesson in which the player upgrades his first barrel is over, or was skipped.</summary>
    public static bool IsBarrelLessonDone
    {
        get => Stored.GetBool("buyUpgradeTutorialDone");
        set => Stored.SetBool("buyUpgradeTutorialDone", value);
    }

    /// <summary>The player has yet to upgrade his first barrel, and can't choose another part before that.</summary>
    public static bool IsBarrelLessonAhead => Stored.GetInt("buyUpgradeTutorialDone", 1) == 0;

    /// <summary>Reads at the start which lessons are due.</summary>
    public static void Load()
    {
        // The first match counts as played from its result page on, but its lesson is only over when the player leaves that page.
        if (!IsFirstMatchDone && Stored.GetInt("PlayerGamesPlayedCtr") > 1)
            Main.SkipLessons();
        Main.CreateMissing("tutorialOn", 0,
            "buyUpgradeTutorialDone", "buyUpgradeTutorialOn", "buyRifleTutorialDone", "buyRifleTutorialOn");
        // A saved game that is past the upgrade's lesson is not led back to the rifle's.
        if (IsBarrelLessonDone)
            Stored.SetBool("buyRifleTutorialDone", true);
        Main.tutorialOn = Main.tutorialFirstPlayOn = !IsFirstMatchDone;
        Main.buyUpgradeTutorialOn |= IsUnfinished("buyUpgradeTutorial");
        Main.buyRifleTutorialOn |= IsUnfinished("buyRifleTutorial");
        Main.windDistancetutorialOn = Main.LoadOrCreate("windDistancetutorialOn") == 1;

        static bool IsUnfinished(string tutorial) =>
            !Stored.GetBool($"{tutorial}Done") && Stored.GetBool($"{tutorial}On");
    }

    /// <summary>Ends the lesson of the first match. The one in which the player buys his first rifle follows it.</summary>
    public static void EndFirstMatch()
    {
        (Main.tutorialFirstPlayOnEnd, Main.buyRifleTutorialOn) = (false, true);
        Stored.SetBool("tutorialOn", true);
        Stored.SetBool("buyRifleTutorialOn", true);
        Stored.SetBool(logicScript.FirstRifleKey, false);
    }

    /// <summary>Ends the lesson in which the player buys his first rifle. The barrel's lesson follows it.</summary>
    public static void EndRifleLesson()
    {
        (Main.buyRifleTutorialOn, Main.buyUpgradeTutorialOn) = (false, true);
        Stored.SetBool("buyRifleTutorialDone", true);
        Stored.SetBool("buyUpgradeTutorialOn", true);
    }

    /// <summary>Ends the lesson on wind and distance.</summary>
    public static void EndWindLesson()
    {
        (Main.showWindDistancetutorial, Main.windDistancetutorialOn) = (false, true);
        Stored.SetBool("windDistancetutorialOn", true);
    }
}
