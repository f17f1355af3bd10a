namespace Vostrel.Game;

/// <summary>What goes on in a match, in the order in which it happens.</summary>
internal enum MatchPhase
{
    /// <summary>The match hasn't begun: a level is still loading, here or on the opponent's device, or the start is yet to come.</summary>
    Loading,

    /// <summary>The round is announced; nobody can shoot.</summary>
    Banner,

    Play,

    /// <summary>Somebody has died. The camera shows it, and then the HUD tells who won the round.</summary>
    Kill,

    Result,

    /// <summary>This side would like to play again.</summary>
    Rematch,

    Leaving,
}
