namespace Vostrel.Game;

internal enum MatchEnd
{
    /// <summary>Nobody has won yet. When there is no further round, the match is lost with that.</summary>
    None,

    Won,

    /// <summary>The opponent has left, whatever the rounds say.</summary>
    WonByDeparture,

    Lost,
}

/// <summary>How a match stands for this side when a round is over, and who has won it with that.</summary>
/// <param name="Rounds">Of the whole match: 3, or up to 11 between friends.</param>
/// <param name="Next">The round that would follow, from 1.</param>
internal readonly record struct MatchStanding(int Rounds, int Next, int Won, int Lost)
{
    /// <summary>The first match of all has taught what it had to.</summary>
    public bool IsLessonOver { get; init; }

    /// <summary>Only the clock ends such a match, and places are worth more than rounds.</summary>
    public bool IsGlory { get; init; }
    public bool IsTimeUp { get; init; }

    /// <summary>The service has named the opponent as the winner.</summary>
    public bool IsGivenAway { get; init; }

    public bool HasOpponentLeft { get; init; }
    public bool HasPlayerLeft { get; init; }

    /// <summary>The player was away himself, and may have missed whose fault it was.</summary>
    public bool WasAway { get; init; }

    public bool IsWonByRounds => Won > Rounds / 2;
    public bool IsLostByRounds => Lost > Rounds / 2;

    /// <summary>The first case that fits.</summary>
    public MatchEnd End => this switch
    {
        { IsLessonOver: true } => MatchEnd.Won,
        { IsDecided: false, HasOpponentLeft: true } => WasAway ? MatchEnd.Lost : MatchEnd.WonByDeparture,
        { IsDecided: false, HasPlayerLeft: true } => MatchEnd.Lost,
        { IsGlory: true } => IsTimeUp ? MatchEnd.Won : MatchEnd.None,
        { IsGivenAway: true } => MatchEnd.Lost,
        { IsWonByRounds: true } => MatchEnd.Won,
        { IsLostByRounds: true, Rounds: > 3 } => MatchEnd.Lost,
        // Two lost rounds end a match of three early. The third one needs no case: it is the last.
        { Rounds: 3, Next: 3, Won: 0 } => MatchEnd.Lost,
        _ => MatchEnd.None,
    };

    /// <summary>Whoever leaves after the last kill changes nothing for either side.</summary>
    private bool IsDecided => !IsGlory && (IsGivenAway || IsWonByRounds || IsLostByRounds);
}
