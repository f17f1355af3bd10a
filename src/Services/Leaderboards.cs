using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Vostrel.Services;

internal sealed record BoardRow(string UserId, string Name, int Badge, int Points);

/// <summary>The leaderboards of the player's league and of the day's Glory tournament.</summary>
internal sealed class Leaderboards(
    Database database, Players players, LeagueLadder ladder, List<COrvikGloryModeScoreHelper> gloryRewards, TimeProvider clock)
{
    private const int Length = 50;

    /// <summary>Any game can report scores for bots, so the boards list only a few of them, and no player loses a prize to one.</summary>
    private const int MaxBots = 8;

    private const string Humans = $"players WHERE NOT {Players.OfBot}";

    /// <summary>Without the hint, SQLite would scan the whole table for them.</summary>
    private const string Bots = $"players INDEXED BY bots WHERE {Players.OfBot}";

    /// <summary>Only its owner sees a user id, which may be all that proves who somebody is; the Glory mode's bots have nothing to hide.</summary>
    private const string Columns =
        $"CASE WHEN id = $0 OR {Players.OfBot} THEN uid ELSE public_id END, name, badge";

    /// <param name="Above">How many players and listed bots have more points than the viewer.</param>
    private sealed record Standings(LeagueStep League, List<BoardRow> Best, BoardRow? Own, int Above);

    public async Task<PVPLeaderboardData> League(RequestFields query)
    {
        var caller = query.Caller();
        var time = GameCalendar.Of(clock);
        var standings = await database.Transact(() =>
        {
            var viewer = players.FindOwn(caller);
            var league = ladder.At(viewer?.Points ?? 0);
            var highest = league.Highest ?? int.MaxValue;
            List<BoardRow> Best(string who, int count) => database.Query(
                $"""
                SELECT {Columns}, points FROM {who} AND season = $1 AND points BETWEEN $2 AND $3 AND name IS NOT NULL
                ORDER BY points DESC LIMIT $4
                """,
                Read, viewer?.Id, time.Season, league.Lowest, highest, count);
            var own = database.Query(
                $"SELECT {Columns}, points FROM players WHERE id = $0 AND name IS NOT NULL", Read, viewer?.Id).FirstOrDefault();
            return Stand(league, Best(Humans, Length), Best(Bots, MaxBots), own, points => database.Query(
                $"SELECT count(*) FROM {Humans} AND season = $0 AND points > $1 AND points <= $2 AND name IS NOT NULL",
                row => row.GetInt32(0), time.Season, points, highest)[0]);
        });
        return new PVPLeaderboardData(
            GameCalendar.Text(time.SeasonEnd), time.ToString(), standings.League.Number, standings.League.Name,
            Rows(standings, SimulatedPlayers.InLeague(standings.League, time), "pvp", time));
    }

    public async Task<LeaderboardData> Glory(RequestFields query)
    {
        var caller = query.Caller(device: null);
        if (query.Id("ugi") != "glory")
            throw RequestException.BadRequest("ugi");

        var time = GameCalendar.Of(clock);
        var standings = await database.Transact(() =>
        {
            var viewer = players.FindOwn(caller);
            List<BoardRow> Best(string who, int count) => database.Query(
                $"""
                SELECT {Columns}, glory.points FROM glory, {who} AND id = player AND day = $1 ORDER BY glory.points DESC LIMIT $2
                """,
                Read, viewer?.Id, time.Day, count);
            var own = database.Query(
                $"SELECT {Columns}, glory.points FROM glory JOIN players ON id = player WHERE day = $1 AND player = $0",
                Read, viewer?.Id, time.Day).FirstOrDefault();

            // The game takes its own row's points as its new total.
            if (own != null)
                database.Execute("UPDATE players SET glory_held = $1 WHERE id = $0 AND glory_held <> $1", viewer!.Id, own.Points);

            return Stand(
                ladder.At(viewer?.Points ?? 0), Best(Humans, Length), Best(Bots, MaxBots), own, points => PlayersAbove(time.Day, points));
        });
        var rivals = SimulatedPlayers.InGlory(gloryRewards, standings.League, time.Day, time.ShareOfDayGone);
        return new LeaderboardData(Rows(standings, rivals, "glory", time));
    }

    /// <returns>The player's place when that day was over.</returns>
    public int FinalGloryPlace(int day, int points) =>
        1 + SimulatedPlayers.InGlory(gloryRewards, ladder.At(0), day, shareOfDayGone: 1).Count(rival => rival.Points > points) + PlayersAbove(day, points);

    private int PlayersAbove(int day, int points) =>
        database.Query(
            $"SELECT count(*) FROM glory, {Humans} AND id = player AND day = $0 AND glory.points > $1",
            row => row.GetInt32(0), day, points)[0];

    private static Standings Stand(
        LeagueStep league, List<BoardRow> players, List<BoardRow> bots, BoardRow? own, Func<int, int> countAbove)
    {
        var above = own == null ? 0
            : bots.Count(row => row.Points > own.Points) +
                (players.Contains(own) ? players.Count(row => row.Points > own.Points) : countAbove(own.Points));
        return new Standings(league, [.. players, .. bots], own, above);
    }

    /// <summary>The top rows, plus the viewer's own with its real place if it is further down.</summary>
    private static List<LeaderboardEntry> Rows(Standings standings, IEnumerable<BoardRow> simulated, string game, GameCalendar time)
    {
        var rivals = simulated.ToList();
        var now = time.ToString();
        var rows = rivals.Concat(standings.Best)
            .OrderByDescending(row => row.Points)
            .Take(Length)
            .Select((row, index) => Entry(row, index + 1))
            .ToList();
        if (standings.Own is { } own && !rows.Exists(row => row.userID == own.UserId))
            rows.Add(Entry(own, 1 + rivals.Count(rival => rival.Points > own.Points) + standings.Above));

        return rows;

        LeaderboardEntry Entry(BoardRow row, int place) =>
            new(row.Badge.ToString(CultureInfo.InvariantCulture), row.Name, row.Points, place, now,
                row.UserId, game, standings.League.Number, time.Season, standings.League.Name);
    }

    private static BoardRow Read(SqliteDataReader row) =>
        new(row.GetString(0), row.GetString(1), row.GetInt32(2), row.GetInt32(3));
}
