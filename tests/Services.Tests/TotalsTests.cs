using System.Net;
using System.Text.Json.Nodes;

namespace Vostrel.Services.Tests;

public class TotalsTests : IAsyncLifetime
{
    private readonly RunningServices _services = new();

    public Task InitializeAsync() => _services.InitializeAsync();

    public Task DisposeAsync() => _services.DisposeAsync();

    [Fact]
    public async Task Everybody_stands_by_the_best_total_and_sees_only_their_own_id()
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

        static int Score(JsonNode row) => (int)row["playerScore"]!;
        static bool IsRival(JsonNode row) => ((string)row["userID"]!).StartsWith("rival-", StringComparison.Ordinal);
    }

    /// <summary>Any total can be claimed. The server believes the saved profile up to a usual number of wins, and the rest as time passes.</summary>
    [Fact]
    public async Task Nobody_leads_by_a_mere_claim()
    {
        await Post("eve", "wins", "2147483647");
        await Post("eve", "wins", "2147483647");
        Assert.Equal(Matches.MaxDuelsAtOnce, await Wins("eve"));
        _services.Clock.Now += TimeSpan.FromMinutes(3);
        await Post("eve", "wins", "2147483647");
        Assert.Equal(Matches.MaxDuelsAtOnce + 3, await Wins("eve"));

        // A player who has played on another server brings the wins along.
        await _services.Save("ann", "ann-pc", RunningServices.Profile.Replace("\"totalWins\":1,", "\"totalWins\":321,"));
        await Post("ann", "wins", "322");
        Assert.Equal(322, await Wins("ann"));
        await _services.Save("eve", "eve-pc", RunningServices.Profile.Replace("\"totalWins\":1,", "\"totalWins\":2147483647,"));
        await Post("eve", "wins", "2147483647");
        Assert.InRange(await Wins("eve"), 400, 600);
    }

    [Theory]
    [InlineData("losses", "1")]
    [InlineData("wins", "-1")]
    [InlineData("wins", "99999999999")]
    public async Task Nonsense_is_refused(string board, string score) =>
        Assert.Equal(HttpStatusCode.BadRequest, await Post("ann", board, score));

    private async Task<int> Wins(string user) =>
        (int)(await _services.OwnRow($"/totalScore?uid={user}&udi={user}-pc&ubo=wins", user))!["playerScore"]!;

    private async Task<HttpStatusCode> Post(string user, string board, string score) =>
        (await _services.Post("/totalScore", ("uid", user), ("udi", $"{user}-pc"), ("ubo", board), ("usc", score), ("una", user), ("uba", "4"))).Status;
}
