using System.Globalization;

namespace Vostrel.Services;

/// <summary>The all-time leaderboards, one for wins and one for kills.</summary>
internal sealed class AllTimeLeaderboards(Database database, Players players, TimeProvider clock)
{
    public const string Schema =
        """
        CREATE TABLE IF NOT EXISTS totals (
            board TEXT NOT NULL,
            player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
            score INTEGER NOT NULL,
            name TEXT NOT NULL,
            badge INTEGER NOT NULL,
            PRIMARY KEY (board, player)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS totals_by_score ON totals (board, score);
        CREATE INDEX IF NOT EXISTS totals_by_player ON totals (player);
        """;

    private const int Length = 50;

    /// <summary>Kills that win the longest duel: eleven rounds, among friends.</summary>
    private const int KillsPerDuel = 6;

    /// <summary>
    /// The most wins that are credited at once from a player's profile, as after a change of server; few have more.
    /// Nothing proves them, so they must not be enough to lead the board.
    /// </summary>
    private const int MaxWinsBrought = 500;

    private const int KillsPerWin = 3;

    private readonly TokenBuckets<long> _wins = new(Matches.MaxDuelsAtOnce, Matches.DuelsPerSecond);
    private readonly TokenBuckets<long> _kills = new(Matches.MaxDuelsAtOnce * KillsPerDuel, Matches.DuelsPerSecond * KillsPerDuel);

    /// <summary>Stores a player's total. Whoever starts over keeps the old one, and a rise faster than anybody can play is credited over several posts.</summary>
    public Task<string> Post(RequestFields form)
    {
        var caller = form.Caller();
        var (board, name) = (Board(form), form.Text("una"));
        var (score, badge) = (Number(form, "usc", int.MaxValue), Number(form, "uba", Matches.MaxBadge));
        if (name.Length > Matches.MaxNameLength || caller.IsBot)
            throw RequestException.BadRequest("una");
        return database.Transact(() =>
        {
            var player = players.Claim(caller).Id;
            database.Execute(
                """
                INSERT INTO totals (board, player, score, name, badge) VALUES ($0, $1, $2, $3, $4)
                ON CONFLICT DO UPDATE SET score = max(score, $2), name = $3, badge = $4
                """,
                board, player, Believed(board, player, score), name, badge);
            return "Score Saved";
        });
    }

    /// <summary>The top rows, plus the viewer's own if it is further down.</summary>
    public Task<LeaderboardData> Get(RequestFields query)
    {
        var (caller, board) = (query.Caller(), Board(query));
        var rivals = SimulatedPlayers.OfAllTime(GameCalendar.Of(clock).Day, countsKills: board == "kills").ToList();
        return database.Transact(() =>
        {
            var viewer = players.FindOwn(caller);
            List<LeaderboardEntry> Read(string rows, long? player) => database.Query(
                $"""
                SELECT totals.badge, totals.name, score, (SELECT count(*) FROM totals AS better WHERE better.board = $0 AND better.score > totals.score) + 1,
                    CASE WHEN player = $1 THEN uid ELSE public_id END
                FROM totals JOIN players ON id = player WHERE totals.board = $0 AND {rows}
                """,
                row => new LeaderboardEntry(
                    row.GetString(0), row.GetString(1), row.GetInt32(2), row.GetInt32(3) + RivalsAbove(row.GetInt32(2)), "",
                    row.GetString(4), board, 0, 0, ""),
                board, player);
            var humans = Read($"true ORDER BY score DESC, player LIMIT {Length}", viewer?.Id);
            var simulated = rivals.Select(rival => new LeaderboardEntry(
                rival.Badge.ToString(CultureInfo.InvariantCulture), rival.Name, rival.Points,
                1 + RivalsAbove(rival.Points) + humans.Count(row => row.playerScore > rival.Points), "", rival.UserId, board, 0, 0, ""));
            var best = humans.Concat(simulated).OrderByDescending(row => row.playerScore).Take(Length).ToList();
            if (viewer != null && !best.Exists(row => row.userID == viewer.UserId))
                best.AddRange(Read("player = $1", viewer.Id));
            return new LeaderboardData(best);
        });

        int RivalsAbove(int score) => rivals.Count(rival => rival.Points > score);
    }

    private int Believed(string board, long player, int score)
    {
        var isWins = board == "wins";
        var known = database.Query(
            """
            SELECT max(
                ifnull((SELECT score FROM totals WHERE board = $0 AND player = $1), 0),
                min(ifnull(profile ->> $2, 0), $3))
            FROM players WHERE id = $1
            """,
            row => row.GetInt32(0), board, player, isWins ? "totalWins" : "totalKills", isWins ? MaxWinsBrought : MaxWinsBrought * KillsPerWin)[0];
        if (score <= known)
            return score;

        var now = clock.GetUtcNow();
        var bucket = (isWins ? _wins : _kills).Of(player, now);
        var rise = Math.Min(score - known, (int)bucket.Left(now));
        bucket.Take(rise);
        return known + rise;
    }

    private static string Board(RequestFields fields) =>
        fields.Id("ubo") is "wins" or "kills" ? fields.Id("ubo") : throw RequestException.BadRequest("ubo");

    private static int Number(RequestFields fields, string name, int max) =>
        int.TryParse(fields.Id(name), NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number <= max
            ? number
            : throw RequestException.BadRequest(name);
}
