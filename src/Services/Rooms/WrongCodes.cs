namespace Vostrel.Services;

/// <summary>Counts the codes that led nowhere. Nobody mistypes as many as it takes to find a stranger's room.</summary>
internal sealed class WrongCodes(TimeProvider clock)
{
    public const int MostOfPlayer = 60;

    /// <summary>Room for a school behind one address.</summary>
    public const int MostOfNetwork = 300;

    private static readonly TimeSpan Period = TimeSpan.FromHours(1);

    /// <summary>By player and by network.</summary>
    private readonly Dictionary<object, int> _counts = [];
    private DateTimeOffset _end;

    public bool AreTooMany(RoomGuest guest)
    {
        if (clock.GetUtcNow() is var now && now >= _end)
        {
            _counts.Clear();
            _end = now + Period;
        }
        return _counts.GetValueOrDefault(guest.UserId) >= MostOfPlayer
            || guest.Network != null && _counts.GetValueOrDefault(guest.Network) >= MostOfNetwork;
    }

    public void Count(RoomGuest guest)
    {
        _counts[guest.UserId] = _counts.GetValueOrDefault(guest.UserId) + 1;
        if (guest.Network != null)
            _counts[guest.Network] = _counts.GetValueOrDefault(guest.Network) + 1;
    }
}
