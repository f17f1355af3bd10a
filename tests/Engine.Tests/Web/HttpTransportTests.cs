using System.Net;
using System.Net.Sockets;

namespace Vostrel.Engine.Tests;

public sealed class HttpTransportTests
{
    /// <summary>A game looks for its server before the player has agreed to an unencrypted connection.</summary>
    [Theory]
    [InlineData("/", false)]
    [InlineData("/profile", true)]
    public async Task LookingForTheServerGivesNoKeyAway(string address, bool takesKey)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var heard = Hear(listener);
        using var network = new HttpTransport(() => Task.FromResult(new Uri($"http://{listener.LocalEndpoint}")), "secret");

        Assert.Null((await network.Send(new HttpRequest(address), default)).Error);
        Assert.Equal(takesKey, (await heard).Contains("secret"));
    }

    private static async Task<string> Hear(TcpListener listener)
    {
        using var caller = await listener.AcceptTcpClientAsync();
        var stream = caller.GetStream();
        using var reader = new StreamReader(stream);
        var request = "";
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
            request += line;
        await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n"u8.ToArray());
        return request;
    }
}
