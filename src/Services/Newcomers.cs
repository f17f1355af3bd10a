using System.Net;
using System.Net.Sockets;

namespace Vostrel.Services;

/// <summary>Keeps one caller from filling the database with players that nobody is. Keys cost nothing, network addresses do.</summary>
internal sealed class Newcomers(TimeProvider clock)
{
    /// <summary>Room for a school behind one address.</summary>
    public const int MostADay = 60;

    private readonly Dictionary<IPAddress, int> _today = [];
    private int _day;

    /// <returns>False when this address has brought enough new players for today.</returns>
    public bool Admit(IPAddress? address)
    {
        if (address == null || IPAddress.IsLoopback(address))
            return true;

        var day = GameTime.Of(clock).Day;
        if (day != _day)
        {
            _today.Clear();
            _day = day;
        }

        var network = Network(address);
        _today.TryGetValue(network, out var count);
        _today[network] = Math.Min(count, MostADay) + 1;
        return count < MostADay;
    }

    /// <summary>Of the newer kind of address every home has a whole range.</summary>
    private static IPAddress Network(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        if (address.AddressFamily != AddressFamily.InterNetworkV6)
            return address;

        var bytes = address.GetAddressBytes();
        Array.Clear(bytes, 8, 8);
        return new IPAddress(bytes);
    }
}
