using System.Net;
using System.Text.Json.Nodes;

namespace Vostrel.Services.Tests;

public class AllTimeLeaderboardTests : IAsyncLifetime
{
    private readonly RunningServices _services = new();

    public Task InitializeAsync() => _services.InitializeAsync();

    public Task DisposeAsync() => _services.DisposeAsync();

    [Fact]
    public async Task EverybodyStandsByTheBestTotalAndSeesOnlyTheirOwnId()
    {
        await Post("ann", "wins", "12");
        await Post("bob", "wins", "30");
        await Post("bob", "wins", "3");
        await Post("cid", "wins", "12");
        await Post("ann", "kills", "99");

        var rows = JsonNode.Parse((await _services.Get("/totalScore?uid=ann&udi=ann-pc&ubo=wins")).Text)!["m_leaderboard"]!.AsArray();

        Assert.Equal([("bob", 30), ("ann", 12), ("cid", 12)], rows.Where(row => !IsRival(row!)).Select(row =>
            ((string)row!["playerName"]!, Score(row))));
        Assert.All(rows, row => Assert.Equal(1 + rows.Count(other => Score(other!) > Score(row!)), (int)row!["playerRank"]!));
        Assert.Equal(["ann"], rows.Where(row => !IsRival(row!)).Select(row => (string)row!["userID"]!).Where(id => id.Length < 10));

        // Fifty others fill the board, and she still learns her place.
        await Task.WhenAll(Enumerable.Range(0, 50).Select(other => Post($"other{other}", "wins", "13")));
        Assert.Equal(51 + rows.Count(row => Score(row!) > 12), (int)(await _services.OwnRow("/totalScore?uid=ann&udi=ann-pc&ubo=wins", "ann"))!["playerRank"]!);

        static int Score(JsonNode row) => (int)row["playerScore"]!;
        static bool IsRival(JsonNode row) => ((string)row["userID"]!).StartsWith("rival-", StringComparison.Ordinal);
    }

    /// <summary>Any total can be claimed. The server believes the saved profile up to a usual number of wins, and the rest as time passes.</summary>
    [Fact]
    public async Task NobodyLeadsByAMereClaim()
    {
        await Post("eve", "wins", "2147483647");
        await Post("eve", "wins", "2147483647");
        Assert.Equal(Matches.MaxDuelsAtOnce, await Total("eve", "wins"));
        _services.Clock.Now += TimeSpan.FromMinutes(3);
        await Post("eve", "wins", "2147483647");
        Assert.Equal(Matches.MaxDuelsAtOnce + 3, await Total("eve", "wins"));

        // A player who has played on another server brings wins and kills along.
        await _services.Save("ann", "ann-pc", RunningServices.Profile.Replace("\"totalWins\":1,", "\"totalWins\":321,").Replace("\"totalKills\":5,", "\"totalKills\":1200,"));
        await Post("ann", "wins", "322");
        await Post("ann", "kills", "1201");
        Assert.Equal((322, 1201), (await Total("ann", "wins"), await Total("ann", "kills")));
        await _services.Save("eve", "eve-pc", RunningServices.Profile.Replace("\"totalWins\":1,", "\"totalWins\":2147483647,"));
        await Post("eve", "wins", "2147483647");
        Assert.InRange(await Total("eve", "wins"), 400, 600);
    }

    [Theory]
    [InlineData("losses", "1")]
    [InlineData("wins", "-1")]
    [InlineData("wins", "99999999999")]
    public async Task NonsenseIsRefused(string board, string score) =>
        Assert.Equal(HttpStatusCode.BadRequest, await Post("ann", board, score));

    private async Task<int> Total(string user, string board) =>
        (int)(await _services.OwnRow($"/totalScore?uid={user}&udi={user}-pc&ubo={board}", user))!["playerScore"]!;

    private async Task<HttpStatusCode> Post(string user, string board, string score) =>
        (await _services.Post("/totalScore", ("uid", user), ("udi", $"{user}-pc"), ("ubo", board), ("usc", score), ("una", user), ("uba", "4"))).Status;
}
