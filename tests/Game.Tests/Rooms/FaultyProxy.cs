using System.Net;
using System.Net.Sockets;

namespace Vostrel.Game.Tests;

/// <summary>A proxy between one game and the servers, which can add latency or lose the connection.</summary>
public sealed class FaultyProxy : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly Uri _server;
    private readonly List<Socket> _ends = [];

    public FaultyProxy(Uri server)
    {
        _server = server;
        _listener.Start();
        _ = Accept();
    }

    /// <summary>The address at which the game finds the servers.</summary>
    public Uri Address => new($"http://{_listener.LocalEndpoint}/");

    /// <summary>Latency, each way.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>Refuses new connections.</summary>
    public bool IsDead { get; set; }

    /// <summary>Holds everything back, to deliver it later.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Breaks the current connections, but not the next ones.</summary>
    public void Cut()
    {
        lock (_ends)
        {
            _ends.ForEach(end => end.Close(0));
            _ends.Clear();
        }
    }

    public void Dispose()
    {
        _listener.Dispose();
        Cut();
    }

    private async Task Accept()
    {
        while (true)
        {
            Socket near;
            try
            {
                near = await _listener.AcceptSocketAsync();
            }
            catch (Exception end) when (end is SocketException or ObjectDisposedException)
            {
                return;
            }
            var far = new Socket(SocketType.Stream, ProtocolType.Tcp);
            try
            {
                if (!IsDead)
                    await far.ConnectAsync(_server.Host, _server.Port);
            }
            catch (SocketException)
            {
                // The servers are down.
            }
            if (!far.Connected)
            {
                near.Close(0);
                continue;
            }
            near.NoDelay = far.NoDelay = true;
            lock (_ends)
                _ends.AddRange([near, far]);
            _ = Carry(near, far);
            _ = Carry(far, near);
        }
    }

    private async Task Carry(Socket from, Socket to)
    {
        var last = Task.CompletedTask;
        try
        {
            while (true)
            {
                var bytes = new byte[16 * 1024];
                var count = await from.ReceiveAsync(bytes);
                last = Deliver(last, Task.Delay(Delay), to, bytes.AsMemory(0, count));
                if (count == 0)
                    break;
            }
        }
        catch (Exception end) when (end is SocketException or ObjectDisposedException)
        {
            to.Close(0);
        }
    }

    private async Task Deliver(Task last, Task delay, Socket to, Memory<byte> bytes)
    {
        await Task.WhenAll(last, delay);
        while (IsSilent)
            await Task.Delay(1);
        try
        {
            if (bytes.Length == 0)
                to.Shutdown(SocketShutdown.Send);
            else
                await to.SendAsync(bytes);
        }
        catch (Exception end) when (end is SocketException or ObjectDisposedException)
        {
            // The connection was cut.
        }
    }
}
