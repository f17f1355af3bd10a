using System.Net;
using System.Net.Sockets;

namespace Vostrel.Services.Tests;

public sealed class SharedServicesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel-shared-").FullName;
    private readonly HttpClient _http = new();

    public void Dispose()
    {
        _http.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task TheFirstGameHostsTheNextJoinsAndCarriesOnWhenItLeaves()
    {
        using var stranger = new TcpListener(IPAddress.Loopback, 0);
        stranger.Start();
        var first = Game(((IPEndPoint)stranger.LocalEndpoint).Port);
        await using var second = Game();

        var addresses = await Task.WhenAll(first.Address(), first.Address());
        Assert.Equal(addresses[0], await second.Address());
        Assert.Equal((true, false), (first.IsHost, second.IsHost));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(_folder, "host")));
        await Save(await second.Address());

        await first.DisposeAsync();
        var next = await second.Address();
        Assert.True(second.IsHost);
        Assert.Contains("12000", await _http.GetStringAsync(new Uri(next, "/getZozadiPlayerProfile?uid=ann&udi=ann-pc")), StringComparison.Ordinal);
    }

    [Fact]
    public async Task AProgramThatOnlyListensAtTheHostsAddressIsNotJoined()
    {
        // Another user's servers, and a host of ours that is still starting.
        await using var stranger = new SharedServices(new ServiceOptions { DataFolder = Path.Combine(_folder, "stranger") });
        var wrong = await stranger.Address();
        await File.WriteAllTextAsync(Path.Combine(_folder, "host"), $"1 {wrong} 0123");
        var starting = new FileStream(Path.Combine(_folder, "host.lock"), FileMode.Create, FileAccess.ReadWrite, FileShare.None);

        await using var game = Game();
        var search = game.Address();
        await Task.Delay(200);
        Assert.False(search.IsCompleted);
        await starting.DisposeAsync();
        Assert.NotEqual(wrong, await search);
        Assert.True(game.IsHost);
    }

    [Fact]
    public async Task AHostThatNobodyCouldFindDoesNotRunOn()
    {
        // Bound but not listening, this socket keeps the port from programs that take any free one, but not from servers that ask for it.
        using var place = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        place.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        var port = ((IPEndPoint)place.LocalEndPoint!).Port;
        // A folder of this name keeps the host from writing its note.
        Directory.CreateDirectory(Path.Combine(_folder, "host.new"));

        await using var game = Game(port);
        await Assert.ThrowsAnyAsync<Exception>(game.Address);
        await Assert.ThrowsAsync<HttpRequestException>(() => _http.GetStringAsync(new Uri($"http://127.0.0.1:{port}")));
        Directory.Delete(Path.Combine(_folder, "host.new"));
        await game.Address();
        Assert.True(game.IsHost);
    }

    private SharedServices Game(int port = 0) => new(new ServiceOptions { DataFolder = _folder, Port = port });

    private async Task Save(Uri address)
    {
        using var form = new FormUrlEncodedContent([new("uid", "ann"), new("udi", "ann-pc"), new("upo", RunningServices.Profile)]);
        using var answer = await _http.PostAsync(new Uri(address, "/getZozadiPlayerProfile"), form);
        Assert.Equal(HttpStatusCode.OK, answer.StatusCode);
    }
}
