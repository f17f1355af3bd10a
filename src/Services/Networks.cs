using System.Net;
using System.Net.Sockets;

namespace Vostrel.Services;

/// <summary>Tells callers apart by network address, for connection and rate limits: anybody can make new keys, but not new addresses.</summary>
internal static class Networks
{
    /// <summary>With IPv6 every home has a whole /64, which counts as one.</summary>
    /// <returns>Null for a caller on this machine, or when the address is not known.</returns>
    public static IPAddress? Of(IPAddress? address)
    {
        if (address == null || IPAddress.IsLoopback(address))
            return null;
        if (address.IsIPv4MappedToIPv6)
            return address.MapToIPv4();
        if (address.AddressFamily != AddressFamily.InterNetworkV6)
            return address;

        var bytes = address.GetAddressBytes();
        Array.Clear(bytes, 8, 8);
        return new IPAddress(bytes);
    }
}
