namespace Vostrel.Game;

internal enum MatchEnd
{
    /// <summary>Nobody has won yet. If there is no further round, the match counts as lost.</summary>
    None,

    Won,

    /// <summary>The opponent left before the match was decided.</summary>
    WonByDeparture,

    Lost,
}

/// <summary>The score of a match after a round, from this side's view, and who has won the match if it is over.</summary>
/// <param name="Rounds">In the whole match: 3, 5 or 11.</param>
/// <param name="Next">The round that would follow, from 1.</param>
internal readonly record struct MatchStanding(int Rounds, int Next, int Won, int Lost)
{
    /// <summary>The lesson of the very first match is complete.</summary>
    public bool IsLessonOver { get; init; }

    /// <summary>Only the clock ends a Glory match, and its result is a place in the ranking.</summary>
    public bool IsGlory { get; init; }
    public bool IsTimeUp { get; init; }

    /// <summary>The service has named the opponent as the winner.</summary>
    public bool IsGivenAway { get; init; }

    public bool HasOpponentLeft { get; init; }
    public bool HasPlayerLeft { get; init; }

    /// <summary>The player has minimised the game, so the disconnection may be his own fault.</summary>
    public bool WasAway { get; init; }

    public bool IsWonByRounds => Won > Rounds / 2;
    public bool IsLostByRounds => Lost > Rounds / 2;

    /// <summary>How the match stands: the first case that fits decides.</summary>
    public MatchEnd End => this switch
    {
        { IsLessonOver: true } => MatchEnd.Won,
        { IsDecided: false, HasOpponentLeft: true } => WasAway ? MatchEnd.Lost : MatchEnd.WonByDeparture,
        { IsDecided: false, HasPlayerLeft: true } => MatchEnd.Lost,
        { IsGlory: true } => IsTimeUp ? MatchEnd.Won : MatchEnd.None,
        { IsGivenAway: true } => MatchEnd.Lost,
        { IsWonByRounds: true } => MatchEnd.Won,
        { IsLostByRounds: true, Rounds: > 3 } => MatchEnd.Lost,
        // Two lost rounds end a match of three early. A loss in the third needs no case: no round follows it.
        { Rounds: 3, Next: 3, Won: 0 } => MatchEnd.Lost,
        _ => MatchEnd.None,
    };

    /// <summary>The match is decided: a player who leaves now changes nothing for either side.</summary>
    private bool IsDecided => !IsGlory && (IsGivenAway || IsWonByRounds || IsLostByRounds);
}
