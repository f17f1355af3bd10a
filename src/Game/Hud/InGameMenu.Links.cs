namespace Vostrel.Game;

// What the display asks of parts of the game that not every match has. They fill in the steps below.
public sealed partial class InGameMenu
{
    /// <summary>Every player of the Glory room is there and its start has come.</summary>
    partial void AskForGloryStart(ref bool mayBegin);

    /// <summary>The speed at which guns are reloaded in a Glory match.</summary>
    partial void AskForGloryReloadSpeed(ref float speed);

    partial void ShowGloryPanel();

    partial void StartGloryRound();

    partial void LeaveGlory();
}
