using System.Globalization;
using System.Net;
using Microsoft.AspNetCore.Connections;

namespace Vostrel.Services;

/// <summary>Refuses new connections while there are too many: without a file handle left, or without memory, everybody's duel would end.</summary>
internal sealed class ConnectionLimiter(int max)
{
    /// <summary>Room for a school behind one address.</summary>
    public const int MaxPerNetwork = 500;

    /// <summary>Far more than a whole school needs when it comes back at once.</summary>
    private const int MaxNegotiationsAtOnce = 2 * MaxPerNetwork, NegotiationsPerSecond = 50;

    private readonly Lock _lock = new();
    private readonly Dictionary<IPAddress, int> _networks = [];
    private readonly TokenBuckets<IPAddress> _negotiations = new(MaxNegotiationsAtOnce, NegotiationsPerSecond);
    private int _count;

    /// <summary>A limiter that leaves a quarter of the process's file handles for everything else.</summary>
    public static ConnectionLimiter ForThisProcess()
    {
        const string limits = "/proc/self/limits", name = "Max open files";
        // Other systems have no limit that callers would reach.
        var line = File.Exists(limits) ? File.ReadLines(limits).FirstOrDefault(line => line.StartsWith(name, StringComparison.Ordinal)) : null;
        var value = line?[name.Length..].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0];
        return new ConnectionLimiter(int.TryParse(value, CultureInfo.InvariantCulture, out var handles) ? handles / 4 * 3 : int.MaxValue);
    }

    public async Task Receive(ConnectionContext caller, ConnectionDelegate next)
    {
        var network = Networks.Of((caller.RemoteEndPoint as IPEndPoint)?.Address);
        if (!TryEnter(network))
        {
            caller.Abort();
            return;
        }
        try
        {
            await next(caller);
        }
        finally
        {
            Leave(network);
        }
    }

    /// <param name="network">Null for a caller on this machine.</param>
    public bool TryEnter(IPAddress? network)
    {
        lock (_lock)
        {
            if (_count >= max || network != null && _networks.GetValueOrDefault(network) >= MaxPerNetwork)
                return false;
            _count++;
            if (network != null)
                _networks[network] = _networks.GetValueOrDefault(network) + 1;
            return true;
        }
    }

    /// <summary>Counts a negotiation with the room service, which keeps memory for the connection for seconds, even if it never comes.</summary>
    /// <returns>False when too many have come from the network.</returns>
    public bool TryNegotiate(IPAddress? network, DateTimeOffset now)
    {
        lock (_lock)
            return network == null || _negotiations.Of(network, now).TryTake(1, now);
    }

    public void Leave(IPAddress? network)
    {
        lock (_lock)
        {
            _count--;
            if (network != null && --_networks[network] == 0)
                _networks.Remove(network);
        }
    }
}
