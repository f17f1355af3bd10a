namespace Vostrel.Game;

/// <summary>What goes on in a match, in the order in which it happens.</summary>
internal enum MatchPhase
{
    /// <summary>Something is still missing, be it the level, the opponent's or the moment of the start.</summary>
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
