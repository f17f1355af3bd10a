namespace Vostrel.Services;

/// <summary>A token bucket, for rate limits: it allows a burst, and after that only as much as has been refilled.</summary>
internal sealed class TokenBucket(double capacity, double refillPerSecond)
{
    private double _left = double.PositiveInfinity;
    private DateTimeOffset _last = DateTimeOffset.MaxValue;

    public double RefillPerSecond => refillPerSecond;

    /// <returns>Negative when more was taken than there was.</returns>
    public double Left(DateTimeOffset now)
    {
        // A clock that has been set back takes nothing away.
        var passed = Math.Max((now - _last).TotalSeconds, 0);
        _last = now;
        return _left = Math.Min(_left + passed * refillPerSecond, capacity);
    }

    public void Take(double amount) => _left -= amount;

    /// <returns>False when there is not enough left.</returns>
    public bool TryTake(double amount, DateTimeOffset now)
    {
        if (amount > Left(now))
            return false;
        Take(amount);
        return true;
    }
}

/// <summary>A token bucket for each caller. Full ones are forgotten, since a new one is full as well.</summary>
internal sealed class TokenBuckets<TKey>(double capacity, double refillPerSecond) where TKey : notnull
{
    private const int MinToForget = 1000;

    private readonly Dictionary<TKey, TokenBucket> _known = [];
    private int _maxKnown = MinToForget;

    public TokenBucket Of(TKey key, DateTimeOffset now)
    {
        if (_known.TryGetValue(key, out var known))
            return known;
        if (_known.Count >= _maxKnown)
        {
            foreach (var whole in _known.Where(entry => entry.Value.Left(now) >= capacity).ToList())
                _known.Remove(whole.Key);
            _maxKnown = Math.Max(MinToForget, 2 * _known.Count);
        }
        return _known[key] = new TokenBucket(capacity, refillPerSecond);
    }
}
