using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// The match controller: runs one match from the loaded level to its result. The shots, the hands and the
/// figures of the same class are in the Combat folder.
/// </summary>
public sealed partial class MultiplayerScript : Behaviour
{
    public static MultiplayerScript instance = null!;

    public Main mainScriptRef = null!;
    public InGameMenu inGameMenuRefScript = null!;
    public BotAI botAIScriptRef = null!;

    /// <summary>Puts the player on the far side of the map against the computer.</summary>
    public bool MAKE_PLAYER_OPPONENT;

    /// <summary>The opponent is the computer, as is everybody in a Glory match.</summary>
    public bool isSinglePlayer;

    // The player's standing when the match began.
    public int playerStoredWinsCountForCurrentMultiplayerMatch;
    public int levelAtStart;

    /// <summary>Leaving was the player's choice, so nobody needs to hear that the other side has gone.</summary>
    public bool dontDisplayDisconnectMessage;

    /// <summary>An advertisement is due on the way out.</summary>
    public bool ShouldShowads;

    public bool backButtonPopUp;
    public bool showLoadingText;

    public Text energyDecreText = null!;

    /// <summary>The note about a finished mission; its first child is the note itself.</summary>
    public SceneObject notificationDisplayPanel = null!;

    protected override void Created() => instance = this;
}
