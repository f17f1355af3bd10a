namespace Vostrel.Services.Tests;

public sealed class SimulatedPlayerTests : IAsyncLifetime
{
    private readonly RunningServices _services = new();

    public Task InitializeAsync() => _services.InitializeAsync();

    public Task DisposeAsync() => _services.DisposeAsync();

    [Fact]
    public async Task ARivalHasOneRankOnEveryBoard()
    {
        _services.Clock.Now = _services.Clock.Now.AddHours(16);
        var boards = new List<Dictionary<string, string>>();
        foreach (var path in new[] { "/getZozadiDailyScore?uid=ann&udi=ann-pc", "/getZozadiDailyGloryScore?uid=ann&udi=ann-pc&ugi=glory", "/totalScore?uid=ann&udi=ann-pc&ubo=wins" })
            boards.Add((await _services.Read(path))["m_leaderboard"]!.AsArray().ToDictionary(row => (string)row!["playerName"]!, row => (string)row!["playergpID"]!));

        var all = boards.SelectMany(board => board).ToList();
        Assert.True(boards[0].Keys.Intersect(boards[1].Keys).Any());
        Assert.All(all.GroupBy(row => row.Key), rows => Assert.Single(rows.Select(row => row.Value).Distinct()));
    }
}
