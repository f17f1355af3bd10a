using System.Net;

namespace Vostrel.Services;

/// <summary>Keeps one caller from filling the database with made-up players.</summary>
internal sealed class NewPlayerLimiter(TimeProvider clock)
{
    /// <summary>Room for a school behind one address.</summary>
    public const int MaxPerDay = 60;

    private readonly Dictionary<IPAddress, int> _today = [];
    private int _day;

    /// <returns>False when enough new players have come from this address today.</returns>
    public bool Admit(IPAddress? address)
    {
        if (Networks.Of(address) is not { } network)
            return true;

        var day = GameCalendar.Of(clock).Day;
        if (day != _day)
        {
            _today.Clear();
            _day = day;
        }

        _today.TryGetValue(network, out var count);
        _today[network] = Math.Min(count, MaxPerDay) + 1;
        return count < MaxPerDay;
    }
}
