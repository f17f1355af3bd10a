namespace Vostrel.Game;

// What other subsystems add to the steps of a match. Each fills in its part in a file of its own;
// a step that nobody fills in does not happen.
public sealed partial class MultiplayerScript
{
    /// <summary>Shows the display of a Glory match and draws up what its bots will do, or hides it.</summary>
    partial void StartGlory();

    /// <summary>The clock of a Glory match, and its end.</summary>
    partial void StepGlory();

    /// <summary>The help modes of a Glory room hold for everybody in it.</summary>
    partial void AskForGloryHelp(ref bool thirtythree, ref bool sixtySix);

    /// <summary>How fast the rifle moves at rest in a Glory match.</summary>
    partial void AskForGlorySpeed(ref float speed);

    partial void CloseGloryRanking();
}
