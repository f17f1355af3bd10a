namespace Vostrel.Services;

/// <summary>
/// Limits how much a player says: far more than any match needs, and so little that another game can always follow.
/// </summary>
internal sealed class Breath
{
    /// <summary>Characters at once.</summary>
    public const int Most = 64 * 1024;

    private const int BackInSecond = Most / 2;

    private double _left = Most;
    private DateTimeOffset _last = DateTimeOffset.MaxValue;

    /// <returns>False when there is not enough left.</returns>
    public bool TryTake(int length, DateTimeOffset now)
    {
        var passed = Math.Max((now - _last).TotalSeconds, 0);
        _last = now;
        _left = Math.Min(_left + passed * BackInSecond, Most);
        if (length > _left)
            return false;
        _left -= length;
        return true;
    }
}
