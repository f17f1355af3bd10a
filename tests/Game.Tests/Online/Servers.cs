using Vostrel.Engine;
using Vostrel.Services;

namespace Vostrel.Game.Tests;

/// <summary>The real servers on a folder of their own, and a network to them that can be made to fail.</summary>
public sealed class Servers : IHttpTransport, IAsyncDisposable
{
    public const string AccountKey = "0123456789";

    private readonly ServiceHost _host;
    private readonly HttpTransport _network;

    private Servers(ServiceHost host)
    {
        _host = host;
        _network = new HttpTransport(() => Task.FromResult(host.Address), AccountKey);
    }

    /// <summary>Answers in the server's place, or spoils its answer; null lets a request through.</summary>
    public Func<HttpRequest, Task<HttpResponse>?> Fault { get; set; } = _ => null;

    /// <summary>What the game asked for, without the values.</summary>
    public List<string> Paths { get; } = [];

    public Uri Address => _host.Address;

    public static async Task<Servers> Start(string folder, TimeProvider? clock = null, int port = 0) => new(await ServiceHost.StartAsync(
        new ServiceOptions { DataFolder = folder, GameData = GameDataDocument.Shipped, Clock = clock ?? TimeProvider.System, Port = port }));

    public Task<HttpResponse> Send(HttpRequest request, CancellationToken cancel)
    {
        lock (Paths)
            Paths.Add($"{(request.Form == null ? "GET" : "POST")} {request.Address.Split('?')[0]}");
        return Fault(request) ?? _network.Send(request, cancel);
    }

    public async ValueTask DisposeAsync()
    {
        _network.Dispose();
        await _host.DisposeAsync();
    }
}
