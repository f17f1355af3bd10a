using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// The display over the match: its buttons, messages, health, rounds and the marks of the scope.
/// It also starts the play of every round and asks for the next one.
/// </summary>
public sealed partial class InGameMenu : Behaviour
{
    public Main mainScriptRef = null!;
    public MultiplayerScript multiplayerScriptRef = null!;

    /// <summary>The level is there and the match is about to begin: nothing else is shown meanwhile.</summary>
    public bool delayStartStatus = true;
    public float delayStatusTimer;

    /// <summary>The game was minimised during this match, so a parting opponent is no victory.</summary>
    public bool applicationIsPause;

    /// <summary>The place of the round in the old intel panel; the rounds set it.</summary>
    public bool showIntelArea;
    public float showIntelAreaTimeCounter;

    /// <summary>Photographed for the result.</summary>
    public SceneObject ssObj = null!;
}
