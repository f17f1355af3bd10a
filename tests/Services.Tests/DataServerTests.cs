using System.Diagnostics;
using System.Net;

namespace Vostrel.Services.Tests;

public class DataServerTests : IClassFixture<RunningServices>
{
    private readonly RunningServices _services;

    public DataServerTests(RunningServices services) => _services = services;

    [Fact]
    public async Task TimeIsTheGamesOwnAndCarriesMaintenance()
    {
        Assert.Equal("""{"m_version":1.1,"m_serverTime":"01/08/2030 12:00:00","m_maintenance":0}""",
            (await _services.Get("/getZozadiTime")).Text);

        _services.Options.Maintenance = true;
        Assert.Equal(1, (int)(await _services.Read("/getZozadiTime"))["m_maintenance"]!);
        _services.Options.Maintenance = false;
    }

    [Fact]
    public async Task DocumentsArriveAsTheyAre()
    {
        Assert.Equal((HttpStatusCode.OK, """{"document":2}"""), await _services.Get("/getJSONData?udr=sniperdata2&uvr=1.1"));
        Assert.Equal(HttpStatusCode.NotFound, (await _services.Get("/getJSONData?udr=../services.db&uvr=1.1")).Status);
    }

    /// <summary>As in a container: the program finds all that it needs in its environment.</summary>
    [Fact]
    public async Task TheProgramTakesItsSettingsFromTheEnvironment()
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-program-").FullName;
        var data = Path.Combine(folder, "players");
        await File.WriteAllTextAsync(Path.Combine(folder, "ServerData1.json"), """{"document":"own"}""");
        using var program = Process.Start(new ProcessStartInfo("dotnet", [typeof(ServiceHost).Assembly.Location])
        {
            Environment =
            {
                ["VOSTREL_ADDRESS"] = "0.0.0.0", ["VOSTREL_PORT"] = "0", ["VOSTREL_DATA"] = data,
                ["VOSTREL_GAME_DATA"] = folder, ["VOSTREL_MAINTENANCE"] = "1",
            },
            RedirectStandardOutput = true,
        })!;
        try
        {
            var greeting = await program.StandardOutput.ReadLineAsync() ?? "";
            Assert.EndsWith(data, greeting, StringComparison.Ordinal);
            var address = new Uri(greeting.Split(' ').First(word => word.StartsWith("http://0.0.0.0:", StringComparison.Ordinal)));
            using var http = new HttpClient { BaseAddress = new Uri($"http://127.0.0.1:{address.Port}") };
            Assert.Equal("""{"document":"own"}""", await http.GetStringAsync(new Uri("/getJSONData?udr=sniperdata1&uvr=1.1", UriKind.Relative)));
            Assert.EndsWith("\"m_maintenance\":1}", await http.GetStringAsync(new Uri("/getZozadiTime", UriKind.Relative)), StringComparison.Ordinal);
        }
        finally
        {
            program.Kill();
            await program.WaitForExitAsync();
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>A new user has no folder for application data yet. Players kept where the program is started would be gone after a start elsewhere.</summary>
    [Fact]
    public async Task PlayersAreKeptInTheUsersOwnFolder()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var home = Directory.CreateTempSubdirectory("vostrel-home-").FullName;
        using var program = Process.Start(new ProcessStartInfo("dotnet", [typeof(ServiceHost).Assembly.Location])
        {
            Environment = { ["XDG_DATA_HOME"] = Path.Combine(home, "new"), ["VOSTREL_DATA"] = null, ["VOSTREL_PORT"] = "0" },
            WorkingDirectory = home,
            RedirectStandardOutput = true,
        })!;
        try
        {
            Assert.EndsWith($" {home}/new/Vostrel/services", await program.StandardOutput.ReadLineAsync(), StringComparison.Ordinal);
        }
        finally
        {
            program.Kill();
            await program.WaitForExitAsync();
            Directory.Delete(home, recursive: true);
        }
    }

    [Theory]
    [InlineData("Origin", "https://example.org")]
    [InlineData("Sec-Fetch-Site", "cross-site")]
    public async Task WebPagesAreTurnedAway(string header, string value)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, new Uri("/getZozadiTime", UriKind.Relative));
        request.Headers.Add(header, value);

        Assert.Equal(HttpStatusCode.Forbidden, (await _services.Send(request)).Status);
    }
}
