namespace Vostrel.Game;

// Each side of a duel counts the rounds by itself, and a lost connection leaves one behind. So the service names the winner, to both.
public sealed partial class PhotonNetworkManager
{
    /// <summary>The match being played in this room, from 1.</summary>
    private int _match;

    /// <summary>The last match in this room that this player has won, according to the service.</summary>
    private int _lastWin;

    private string? _winnerId;

    /// <summary>This player has won enough rounds to claim the match. Late messages don't change that; only the service can.</summary>
    internal bool HasClaimed { get; private set; }

    internal bool HasWon => _winnerId == myPlayerId;

    internal bool HasLost => _winnerId != null && !HasWon;

    private bool AwaitsWinner => HasClaimed && _winnerId == null;

    internal void BeginMatch()
    {
        _match++;
        _winnerId = null;
        HasClaimed = false;
    }

    internal void ClaimMatch()
    {
        HasClaimed = true;
        if (!IsMigrating)
            World.Live.Send(new ClaimMatch(_match));
    }

    private void OnMatchWon(MatchWon news)
    {
        if (news.UserId == myPlayerId)
            _lastWin = news.Match;
        if (news.Match == _match)
            _winnerId ??= news.UserId;
    }
}
