using System.Net;

namespace Vostrel.Services.Tests;

public class DataServerTests : IClassFixture<RunningServices>
{
    private readonly RunningServices _services;

    public DataServerTests(RunningServices services) => _services = services;

    [Fact]
    public async Task Time_is_the_games_own_and_carries_maintenance()
    {
        Assert.Equal("""{"m_version":1.1,"m_serverTime":"01/08/2030 12:00:00","m_maintenance":0}""",
            (await _services.Get("/getZozadiTime")).Text);

        _services.Options.Maintenance = true;
        Assert.Equal(1, (int)(await _services.Read("/getZozadiTime"))["m_maintenance"]!);
        _services.Options.Maintenance = false;
    }

    [Fact]
    public async Task Documents_arrive_as_they_are()
    {
        Assert.Equal((HttpStatusCode.OK, """{"document":2}"""), await _services.Get("/getJSONData?udr=sniperdata2&uvr=1.1"));
        Assert.Equal(HttpStatusCode.NotFound, (await _services.Get("/getJSONData?udr=../services.db&uvr=1.1")).Status);
    }

    [Theory]
    [InlineData("Origin", "https://example.org")]
    [InlineData("Sec-Fetch-Site", "cross-site")]
    public async Task Web_pages_are_turned_away(string header, string value)
    {
        var request = new HttpRequestMessage(HttpMethod.Get, new Uri("/getZozadiTime", UriKind.Relative));
        request.Headers.Add(header, value);

        Assert.Equal(HttpStatusCode.Forbidden, (await _services.Send(request)).Status);
    }
}
