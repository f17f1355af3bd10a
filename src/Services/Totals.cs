using System.Globalization;

namespace Vostrel.Services;

/// <summary>Everybody's wins and kills of a whole career, one board for each.</summary>
internal sealed class Totals(Database database, Players players, TimeProvider clock)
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
    private const int LongestName = 24;
    private const int HighestBadge = 22;

    /// <summary>Who starts over keeps what was reached.</summary>
    public Task<string> Post(RequestFields form)
    {
        var caller = form.Caller();
        var (board, name) = (Board(form), form.Text("una"));
        var (score, badge) = (Number(form, "usc", int.MaxValue), Number(form, "uba", HighestBadge));
        if (name.Length > LongestName || caller.IsBot)
            throw Refusal.Garbled("una");
        return database.Transact(() =>
        {
            database.Execute(
                """
                INSERT INTO totals (board, player, score, name, badge) VALUES ($0, $1, $2, $3, $4)
                ON CONFLICT DO UPDATE SET score = max(score, $2), name = $3, badge = $4
                """,
                board, players.Claim(caller).Id, score, name, badge);
            return "Score Saved";
        });
    }

    /// <summary>The best of all, and the viewer's own row should it lie further down.</summary>
    public Task<LeaderboardData> Get(RequestFields query)
    {
        var (caller, board) = (query.Caller(), Board(query));
        var rivals = Rivals.OfAllTime(GameTime.Of(clock).Day, countsKills: board == "kills").ToList();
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
            var house = rivals.Select(rival => new LeaderboardEntry(
                rival.Badge.ToString(CultureInfo.InvariantCulture), rival.Name, rival.Points,
                1 + RivalsAbove(rival.Points) + humans.Count(row => row.playerScore > rival.Points), "", rival.UserId, board, 0, 0, ""));
            var best = humans.Concat(house).OrderByDescending(row => row.playerScore).Take(Length).ToList();
            if (viewer != null && !best.Exists(row => row.userID == viewer.UserId))
                best.AddRange(Read("player = $1", viewer.Id));
            return new LeaderboardData(best);
        });

        int RivalsAbove(int score) => rivals.Count(rival => rival.Points > score);
    }

    private static string Board(RequestFields fields) =>
        fields.Id("ubo") is "wins" or "kills" ? fields.Id("ubo") : throw Refusal.Garbled("ubo");

    private static int Number(RequestFields fields, string name, int most) =>
        int.TryParse(fields.Id(name), NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number <= most
            ? number
            : throw Refusal.Garbled(name);
}
