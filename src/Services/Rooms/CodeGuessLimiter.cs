using System.Net;

namespace Vostrel.Services;

/// <summary>
/// Slows down players who guess room codes: nobody mistypes as many as it takes to find a stranger's room. Others behind the
/// same address still get in, at worst a moment later. A guess counts until its code turns out to be right.
/// </summary>
internal sealed class CodeGuessLimiter(TimeProvider clock)
{
    public const int MaxPerPlayer = 60;

    /// <summary>Room for a school behind one address.</summary>
    public const int MaxPerNetwork = 300;

    /// <summary>A little less than the time for which a game tries to resume a lost room.</summary>
    public static readonly TimeSpan MaxDelay = TimeSpan.FromSeconds(15);

    private readonly Lock _lock = new();
    private readonly TokenBuckets<string> _players = new(MaxPerPlayer, refillPerSecond: 0.5);
    private readonly TokenBuckets<IPAddress> _networks = new(MaxPerNetwork, refillPerSecond: 2);

    /// <returns>How long this guess has to wait.</returns>
    public TimeSpan Take(RoomGuest guest)
    {
        var now = clock.GetUtcNow();
        lock (_lock)
        {
            var all = Of(guest, now);
            // The debt is capped, so that players who come after an attack don't wait for all of it.
            guest.Paid = all.FindAll(bucket => bucket.Left(now) > -MaxDelay.TotalSeconds * bucket.RefillPerSecond);
            guest.Paid.ForEach(bucket => bucket.Take(1));
            return TimeSpan.FromSeconds(all.Max(bucket => Math.Clamp(-bucket.Left(now) / bucket.RefillPerSecond, 0, MaxDelay.TotalSeconds)));
        }
    }

    /// <returns>False for a guess that would have to wait.</returns>
    public bool TryTake(RoomGuest guest)
    {
        var now = clock.GetUtcNow();
        lock (_lock)
        {
            var all = Of(guest, now);
            if (all.Exists(bucket => bucket.Left(now) < 1))
                return false;
            all.ForEach(bucket => bucket.Take(1));
            return true;
        }
    }

    /// <summary>Refunds the last guess, since its code was right.</summary>
    public void GiveBack(RoomGuest guest)
    {
        lock (_lock)
        {
            guest.Paid.ForEach(bucket => bucket.Take(-1));
            guest.Paid = [];
        }
    }

    private List<TokenBucket> Of(RoomGuest guest, DateTimeOffset now) =>
        guest.Network == null ? [_players.Of(guest.UserId, now)] : [_players.Of(guest.UserId, now), _networks.Of(guest.Network, now)];
}
