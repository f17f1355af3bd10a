using System.Net;
using System.Text.Json.Nodes;
using Microsoft.Data.Sqlite;

namespace Vostrel.Services.Tests;

public class MatchTests : IAsyncLifetime
{
    private const string LeagueBoard = "/getZozadiDailyScore?uid=ann&udi=ann-pc";
    private const string GloryBoard = "/getZozadiDailyGloryScore?uid=ann&ugi=glory";

    private readonly RunningServices _services = new();

    public Task InitializeAsync() => _services.InitializeAsync();

    public Task DisposeAsync() => _services.DisposeAsync();

    [Fact]
    public async Task DuelsMoveLeaguePointsOnceEach()
    {
        var session = await _services.Session("ann", "ann-pc");
        await Duel(session, won: true, points: 30);
        await Duel(session, won: true, points: 30);

        Pass(TimeSpan.FromMinutes(2));
        await Duel(session, won: true, points: 60);
        await Duel(session, won: false, points: 40);
        Pass(TimeSpan.FromMinutes(2));
        await Duel(session, won: false, points: 20);
        Pass(TimeSpan.FromMinutes(2));
        await Duel(session, won: false, points: 0);
        await _services.Restart();
        Pass(TimeSpan.FromMinutes(2));
        await Duel(session, won: false, points: 0);

        Assert.Equal(HttpStatusCode.Forbidden, await _services.PostDuel("bob", "bob-pc", session, won: true));
        Assert.Equal(HttpStatusCode.BadRequest,
            (await _services.PostScore("/getZozadiDailyScore", "ann", "ann-pc", session, 1, 1)).Status);
        Assert.Equal(0, (int)(await _services.OwnRow(LeagueBoard, "ann"))!["playerScore"]!);
    }

    /// <summary>Duels played offline arrive all at once. Those beyond the rate limit are not lost: the game reports them again later.</summary>
    [Fact]
    public async Task NoMoreDuelsCountThanThereWasTimeFor()
    {
        var session = await _services.Session("ann", "ann-pc");
        var due = new Queue<int>(Enumerable.Range(0, Matches.MaxDuelsAtOnce + 3));
        Assert.Equal(3, await Send());
        Assert.Equal(3, await Send());
        Pass(TimeSpan.FromMinutes(2));
        Assert.Equal(1, await Send());
        Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(0, await Send());
        // Four wins bring 120 points, and each of the others ten.
        Assert.Equal(120 + 10 * (Matches.MaxDuelsAtOnce - 1), await Points(LeagueBoard));

        // Nor can a game put a bot in the lead by claiming a huge score.
        await _services.PostScore("/getZozadiDailyScore", "rook", "rook_device", await _services.Session("rook", "rook_device"), 2_000_000_000, 0);
        Assert.Equal(50, (int)(await _services.OwnRow("/getZozadiDailyScore?uid=rook&udi=rook_device", "rook"))!["playerScore"]!);

        async Task<int> Send()
        {
            while (due.Count > 0 && (await _services.PostScore("/getZozadiDailyScore", "ann", "ann-pc", session, 1, 0, $"{due.Peek()}")).Status == HttpStatusCode.OK)
                due.Dequeue();
            return due.Count;
        }
    }

    /// <summary>The server looks through all that it keeps for each new result of the player, while everybody else waits.</summary>
    [Fact]
    public async Task ResultsMadeUpByTheThousandAreNotAllKept()
    {
        var session = await _services.Session("ann", "ann-pc");
        await _services.PostScore("/getZozadiDailyScore", "ann", "ann-pc", session, 1, 0, "first");
        using var database = new SqliteConnection($"Data Source={Path.Combine(_services.Folder, "services.db")};Pooling=False");
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = """
            WITH RECURSIVE made(up) AS (SELECT 1 UNION ALL SELECT up + 1 FROM made WHERE up < 20000)
            INSERT INTO results SELECT player, up, at - up FROM results, made
            """;
        command.ExecuteNonQuery();

        foreach (var result in new[] { "first", "next" })
            await _services.PostScore("/getZozadiDailyScore", "ann", "ann-pc", session, 1, 0, result);
        command.CommandText = "SELECT count(*) FROM results";
        Assert.InRange((long)command.ExecuteScalar()!, 1000, Matches.MaxResults + 2);
        Assert.Equal(60, await Points(LeagueBoard));
    }

    [Fact]
    public async Task AResultReportedAgainMuchLaterCountsOnce()
    {
        var session = await _services.Session("ann", "ann-pc");
        // The player's other computer may have reported something in between.
        foreach (var (result, points) in new[] { ("first", 30), ("first", 30), ("rematch", 60), ("first", 60), ("rematch", 60) })
        {
            await _services.PostScore("/getZozadiDailyScore", "ann", "ann-pc", session, 1, 0, result);
            Assert.Equal(points, await Points(LeagueBoard));
            Pass(TimeSpan.FromHours(1));
        }

        var glory = await _services.Session("ann", "ann-pc", "glory");
        foreach (var (result, total, points) in new[] { ("glory", 50, 50), ("more", 80, 80), ("glory", 50, 80) })
        {
            await _services.PostScore("/getZozadiDailyGloryScore", "ann", "ann-pc", glory, total, 0, result);
            Assert.Equal(points, await Points(GloryBoard));
        }
        // Nor does the next result count from the repeated one.
        foreach (var (result, total) in new[] { ("glory", 50), ("last", 90) })
            await _services.PostScore("/getZozadiDailyGloryScore", "ann", "ann-pc", glory, total, 0, result);
        Assert.Equal(90, await Points(GloryBoard));
    }

    [Fact]
    public async Task TheBoardShowsThePlayersLeagueInOrderWithoutGivingAwayIds()
    {
        await Win("ann", 2);
        await Win("bob", 2);
        await Win("cid", 1);
        await Win("dan", 4);

        var board = await _services.Read(LeagueBoard);
        var rows = board["m_leaderboard"]!.AsArray();
        Assert.Equal((2, "Bronze 2"), ((int)board["tierID"]!, (string)board["tierDescription"]!));
        Assert.Equal(rows.Select(row => (int)row!["playerScore"]!).OrderDescending(), rows.Select(row => (int)row!["playerScore"]!));
        Assert.Equal(Enumerable.Range(1, rows.Count), rows.Select(row => (int)row!["playerRank"]!));
        Assert.All(rows, row => Assert.InRange((int)row!["playerScore"]!, 50, 99));
        Assert.Contains(rows, row => ((string)row!["playerName"]!, (string)row["playergpID"]!) == ("bob", "7") && (string)row["userID"]! != "bob");
        Assert.DoesNotContain(rows, row => (string)row!["playerName"]! == "cid");
        Assert.True(rows.Count > 10);

        // Sixty others fill the board, and she still learns her place.
        await Task.WhenAll(Enumerable.Range(0, 60).Select(other => Win($"other{other}", 3)));
        Assert.Equal(61 + rows.Count(row => (int)row!["playerScore"]! > 60), (int)(await _services.OwnRow(LeagueBoard, "ann"))!["playerRank"]!);

        // In a new season, the board only has players who have come back.
        Pass(TimeSpan.FromDays(14));
        rows = (await _services.Read(LeagueBoard))["m_leaderboard"]!.AsArray();
        Assert.Equal(["ann"], rows.Select(row => (string)row!["userID"]!).Where(id => !id.StartsWith("rival-", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task ASeasonEndsWithARewardAndAFreshStartInTheSameLeague()
    {
        await Win("ann", 6);
        await PlayGlory("ann", 2000);
        Assert.Equal(140, await Points(LeagueBoard));
        Assert.Equal("01/14/2030 00:00:00", (string)(await _services.Read(LeagueBoard))["seasonEndDate"]!);

        Pass(TimeSpan.FromDays(14));
        // Three defeats above the lowest points of the league.
        Assert.Equal(115, await Points(LeagueBoard));
        var notices = await Notices();
        Assert.Equal([(2, "1,1000"), (3, "2,15")], notices.Select(notice => ((int)notice!["notifType"]!, (string)notice["notifParam3"]!)));
        Assert.Equal("2030-01-27", (string)notices[0]!["notifParam4"]!);

        await Win("bob", 1);
        var id = (string)notices[0]!["notifID"]!;
        Assert.Equal(HttpStatusCode.NotFound, (await _services.Get($"/updateZozadiNotification?uid=bob&uni={id}")).Status);
        Assert.Equal(2, (await Notices()).Count);
        Assert.Equal(HttpStatusCode.OK, (await _services.Get($"/updateZozadiNotification?uid=ann&uni={id}")).Status);
        Assert.Equal(HttpStatusCode.OK, (await _services.Get($"/updateZozadiNotification?uid=ann&uni={id}")).Status);
        // The prize still waits, and a season without a duel brings nothing, but one with a single duel does.
        Pass(TimeSpan.FromDays(14));
        Assert.Equal("2,15", (string)Assert.Single(await Notices())!["notifParam3"]!);
        Assert.Equal(("1,500", "2030-02-10"), await SeasonNotice("bob"));
        // Whoever sees the reward seasons later is told of the present one.
        Pass(TimeSpan.FromDays(28));
        Assert.Equal(("1,500", "2030-03-10"), await SeasonNotice("bob"));
    }

    [Fact]
    public async Task GloryCountsByTheDayAndPaysTheBestThree()
    {
        var session = await _services.Session("ann", "ann-pc", "glory");
        Assert.Null(await _services.OwnRow(GloryBoard, "ann"));
        foreach (var (total, points) in new[] { (30, 30), (80, 80), (80, 80), (9000, 130), (140, 140) })
        {
            Assert.Equal(HttpStatusCode.OK, await _services.PostGlory("ann", "ann-pc", session, total));
            Assert.Equal(points, await Points(GloryBoard));
        }
        // More points than the day has had time for.
        for (var total = 150; total < 5000; total += 50)
            await _services.PostGlory("ann", "ann-pc", session, total);
        Assert.Equal(49 * 50, await Points(GloryBoard));
        await PlayGlory("bob", 2000);
        await PlayGlory("cid", 1800);
        await PlayGlory("dan", 1600);

        Pass(TimeSpan.FromDays(1));
        Assert.Null(await _services.OwnRow(GloryBoard, "ann"));
        foreach (var (user, prizes) in new[] { ("ann", "2,15"), ("bob", "2,10"), ("cid", "2,5"), ("dan", ""), ("ann", "2,15") })
            Assert.Equal(prizes, string.Join(' ', (await Notices(user)).Select(notice => (string)notice!["notifParam3"]!)));

        // The game has not seen today's board and still adds to yesterday's total.
        await _services.PostGlory("ann", "ann-pc", session, 2480);
        await _services.PostGlory("ann", "ann-pc", session, 2510);
        Assert.Equal(60, await Points(GloryBoard));
        await _services.PostGlory("ann", "ann-pc", session, 90);
        Assert.Equal(90, await Points(GloryBoard));

        // That is no prize: the simulated players have more.
        Pass(TimeSpan.FromDays(1));
        Assert.Single(await Notices());
    }

    [Fact]
    public async Task BotsStandOnTheBoardButLeavePlayersTheirPlacesAndPrizes()
    {
        await PlayGlory("ann", 2000);
        var status = HttpStatusCode.OK;
        // Two games may report the same bot without knowing of each other.
        var rook = await _services.Session("rook", "rook_device", "glory");
        foreach (var total in new[] { 50, 100, 50, 100 })
            await _services.PostGlory("rook", "rook_device", rook, total);
        for (var i = 0; i < 200 && status == HttpStatusCode.OK; i++)
            status = await _services.PostGlory($"bot{i}", $"bot{i}_device", await _services.Session($"bot{i}", $"bot{i}_device", "glory"), 9999);

        Assert.Equal(HttpStatusCode.TooManyRequests, status);
        var rows = (await _services.Read(GloryBoard))["m_leaderboard"]!.AsArray();
        var names = rows.Select(row => (string)row!["playerName"]!).ToList();
        Assert.Contains("ann", names);
        Assert.Equal(100, (int)rows[names.IndexOf("rook")]!["playerScore"]!);
        Assert.InRange(names.Count(name => name.StartsWith("bot", StringComparison.Ordinal)), 1, 10);

        Pass(TimeSpan.FromDays(1));
        Assert.Equal("2,15", (string)Assert.Single(await Notices())!["notifParam3"]!);
    }

    private void Pass(TimeSpan time) => _services.Clock.Now += time;

    private async Task Duel(string session, bool won, int points)
    {
        Assert.Equal(HttpStatusCode.OK, await _services.PostDuel("ann", "ann-pc", session, won));
        Assert.Equal(points, await Points(LeagueBoard));
    }

    private async Task Win(string user, int times)
    {
        for (var i = 0; i < times; i++)
            await _services.PostDuel(user, user + "-pc", await _services.Session(user, user + "-pc"), won: true);
    }

    private async Task PlayGlory(string user, int points)
    {
        var session = await _services.Session(user, user + "-pc", "glory");
        for (var total = 50; total <= points; total += 50)
            await _services.PostGlory(user, user + "-pc", session, total);
    }

    private async Task<int> Points(string board) => (int)(await _services.OwnRow(board, "ann"))!["playerScore"]!;

    private async Task<(string Reward, string Until)> SeasonNotice(string user)
    {
        var notice = Assert.Single(await Notices(user))!;
        return ((string)notice["notifParam3"]!, (string)notice["notifParam4"]!);
    }

    private async Task<JsonArray> Notices(string user = "ann") =>
        (await _services.Read($"/getZozadiNotification?uid={user}"))["m_notifications"]!.AsArray();
}
