using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http;

namespace Vostrel.Services;

/// <summary>Registers online matches and counts their results, but no more than anybody can play: that limits cheating.</summary>
internal sealed class Matches(Database database, Players players, LeagueLadder ladder, LeagueDocument document, TimeProvider clock)
{
    public const string Schema =
        """
        CREATE TABLE IF NOT EXISTS secrets (name TEXT PRIMARY KEY, value BLOB NOT NULL);
        INSERT OR IGNORE INTO secrets (name, value) VALUES ('sessions', randomblob(32));
        CREATE TABLE IF NOT EXISTS glory (
            day INTEGER NOT NULL,
            player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
            points INTEGER NOT NULL,
            settled INTEGER NOT NULL DEFAULT 0,
            PRIMARY KEY (day, player)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS glory_by_player ON glory (player);
        CREATE INDEX IF NOT EXISTS glory_by_points ON glory (day, points);
        CREATE TABLE IF NOT EXISTS results (
            player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE,
            id TEXT NOT NULL,
            at INTEGER NOT NULL,
            PRIMARY KEY (player, id)) WITHOUT ROWID;
        CREATE INDEX IF NOT EXISTS results_by_time ON results (player, at);
        """;

    /// <summary>Results remembered for each player. Nobody plays that many within <see cref="Memory"/>.</summary>
    public const int MaxResults = 5000;

    /// <summary>Duels that a player may report at once, after having played offline.</summary>
    public const int MaxDuelsAtOnce = 40;

    /// <summary>Nobody keeps up a higher rate than this, with the search, the loading and the rounds.</summary>
    public const double DuelsPerSecond = 1 / 60.0;

    /// <summary>Limits for the name and the badge that the leaderboards show.</summary>
    public const int MaxNameLength = 24, MaxBadge = 22;

    private const int MaxIdLength = 64;

    /// <summary>
    /// A rematch reports under the session of the first match, and so does a game that missed our answer
    /// and tries again. Where results have no ids of their own, this tells them apart: no rematch is over as quickly.
    /// </summary>
    private static readonly TimeSpan RepeatWithin = TimeSpan.FromSeconds(20);

    /// <summary>How long a result is remembered. A game that missed our answer may repeat its report weeks later.</summary>
    private static readonly TimeSpan Memory = TimeSpan.FromDays(60);

    /// <summary>The most points that one Glory match can bring.</summary>
    private readonly int _bestOfGlory = document.gloryScores.Select(score => score.pointsToReward).DefaultIfEmpty().Max();

    private readonly TokenBuckets<long> _duels = new(MaxDuelsAtOnce, DuelsPerSecond);

    private readonly byte[] _key =
        database.Query("SELECT value FROM secrets WHERE name = 'sessions'", row => (byte[])row.GetValue(0))[0];

    /// <summary>Registers a match under a signed session id, which stays valid when the server restarts.</summary>
    public async Task<CSessionParentData> Register(RequestFields query)
    {
        var (caller, game) = (query.Caller(), query.Id("ugi"));
        if (game is not ("pvp" or "glory"))
            throw RequestException.BadRequest("ugi");

        await database.Transact(() => players.DemandOwn(caller));
        var number = RandomNumberGenerator.GetHexString(16, lowercase: true);
        return new(new(caller.UserId, caller.Device!, game, number + Proof(number, caller)));
    }

    public Task<CPostScore> PostDuel(RequestFields form)
    {
        var caller = form.Caller();
        var post = ReadPost(form, caller);
        return database.Transact(() =>
        {
            var player = players.Claim(caller);
            if (player.IsBot)
            {
                DemandTime(player);
                // Any game may report a bot's score, so a report raises it by the points of one Glory match at most.
                StoreDuel(player, post.sco, (int)Math.Min(post.sco.playerScore, player.Points + _bestOfGlory));
                return post;
            }

            var won = (post.sco.playerScore, post.sco.opponentScore) switch
            {
                (1, 0) => true,
                (0, 1) => false,
                _ => throw RequestException.BadRequest("uso"),
            };
            if (!IsRepeat(player, post.sco))
            {
                DemandTime(player);
                StoreDuel(player, post.sco, ladder.AfterDuel(player.Points, won));
            }

            return post;
        });
    }

    /// <summary>
    /// The game reports its new total and what the match brought. The board counts by the day, though, and a game that has not
    /// looked at today's board still adds to the last total that its computer knows. So the gain counts, up to what one match can
    /// bring and what the day has had time for. Bots and earlier versions send none: there, the rise since the last known total counts.
    /// </summary>
    public Task<CPostScore> PostGlory(RequestFields form)
    {
        var caller = form.Caller();
        var post = ReadPost(form, caller);
        var total = (int)post.sco.playerScore;
        return database.Transact(() =>
        {
            var player = players.Claim(caller);
            if (post.sco.resultID != null && IsRepeat(player, post.sco))
                return post;

            var held = database.Query("SELECT glory_held FROM players WHERE id = $0", row => row.GetInt32(0), player.Id)[0];
            // The total may be too low: other games may have reported for the same bot.
            var rise = Math.Clamp(post.sco.gain ?? (long)total - held, 0, _bestOfGlory);
            var time = GameCalendar.Of(clock);
            var matches = 1 + (long)(time.Now.TimeOfDay.TotalSeconds / Math.Max(document.gloryMatchDuration, 1));
            var points = database.Query(
                """
                INSERT INTO glory (day, player, points) VALUES ($0, $1, $2)
                ON CONFLICT DO UPDATE SET points = min(points + $2, $3)
                RETURNING points
                """,
                row => row.GetInt32(0), time.Day, player.Id, rise, matches * _bestOfGlory)[0];

            // A player's game goes on from the total it has reported, a bot's from the board alone.
            database.Execute(
                "UPDATE players SET glory_held = $1, name = $2, badge = $3 WHERE id = $0",
                player.Id, player.IsBot ? points : total, Name(post.sco), Badge(post.sco));
            return post;
        });
    }

    private CPostScore ReadPost(RequestFields form, Caller caller)
    {
        var score = form.Record("uso", Json.Of<CUserScore>());
        if (score.playerScore is < 0 or > int.MaxValue || score.resultID is { Length: > MaxIdLength })
            throw RequestException.BadRequest("uso");

        const int numberLength = 16;
        var session = score.sessionID;
        if (session.Length <= numberLength || !CryptographicOperations.FixedTimeEquals(
                Encoding.UTF8.GetBytes(session[numberLength..]),
                Encoding.UTF8.GetBytes(Proof(session[..numberLength], caller))))
        {
            throw new RequestException(StatusCodes.Status403Forbidden, "No such match session.");
        }

        return new(caller.UserId, caller.Device!, score);
    }

    /// <summary>Rate limit: the game keeps a result that comes too early, and reports it again.</summary>
    private void DemandTime(Player player)
    {
        var now = clock.GetUtcNow();
        if (!_duels.Of(player.Id, now).TryTake(1, now))
            throw new RequestException(StatusCodes.Status429TooManyRequests, "Too many results.");
    }

    private bool IsRepeat(Player player, CUserScore score)
    {
        var result = score.resultID ?? $"{score.sessionID} {score.playerScore}";
        var now = clock.GetUtcNow().ToUnixTimeSeconds();
        database.Execute(
            """
            DELETE FROM results WHERE player = $0
            AND at <= max($1, ifnull((SELECT at FROM results WHERE player = $0 ORDER BY at DESC LIMIT 1 OFFSET $2), 0))
            """,
            player.Id, now - (long)Memory.TotalSeconds, MaxResults);
        return database.Execute(
            """
            INSERT INTO results (player, id, at) VALUES ($0, $1, $2)
            ON CONFLICT DO UPDATE SET at = $2 WHERE NOT ($3 OR $2 - at BETWEEN 0 AND $4)
            """,
            player.Id, result, now, score.resultID != null, (long)RepeatWithin.TotalSeconds) == 0;
    }

    private void StoreDuel(Player player, CUserScore score, int points) =>
        database.Execute(
            "UPDATE players SET points = $1, duels = duels + 1, name = $2, badge = $3 WHERE id = $0",
            player.Id, points, Name(score), Badge(score));

    private string Proof(string number, Caller caller) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(_key, Encoding.UTF8.GetBytes($"{number}\n{caller.UserId}\n{caller.Device}")).AsSpan(0, 16));

    private static string Name(CUserScore score)
    {
        var name = string.Concat((score.playerName ?? "").Where(letter => !char.IsControl(letter)));
        return name.Length <= MaxNameLength ? name : name[..MaxNameLength];
    }

    private static int Badge(CUserScore score) =>
        int.TryParse(score.avatarID, NumberStyles.None, CultureInfo.InvariantCulture, out var badge)
            ? Math.Min(badge, MaxBadge)
            : 0;
}
