using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace Vostrel.Services;

/// <summary>A player as the leaderboard server knows them, in the current season.</summary>
/// <param name="Owner">A device's id, or a digest of the account's key.</param>
internal sealed record Player(long Id, string UserId, string Owner, int Points)
{
    public bool IsBot => Owner == UserId + "_device";
}

/// <summary>Keeps one row for each user id; it belongs to the account whose key came with it, or else to the device that first wrote to it.</summary>
internal sealed class Players(Database database, LeagueLadder ladder, PendingNotifications notifications, TimeProvider clock)
{
    /// <summary>SQL for <see cref="Player.IsBot"/>.</summary>
    public const string OfBot = "device = uid || '_device'";

    public const string Schema =
        $"""
        CREATE TABLE IF NOT EXISTS players (
            id INTEGER PRIMARY KEY,
            uid TEXT NOT NULL UNIQUE,
            device TEXT NOT NULL,
            public_id TEXT NOT NULL,
            season INTEGER NOT NULL,
            points INTEGER NOT NULL DEFAULT 0,
            duels INTEGER NOT NULL DEFAULT 0,
            glory_held INTEGER NOT NULL DEFAULT 0,
            name TEXT,
            badge INTEGER NOT NULL DEFAULT 0,
            push_token TEXT,
            profile TEXT);
        CREATE INDEX IF NOT EXISTS bots ON players (id) WHERE {OfBot};
        CREATE INDEX IF NOT EXISTS players_by_points ON players (season, points) WHERE name IS NOT NULL;
        """;

    /// <summary>Several times as many as the game has.</summary>
    private const int MaxBots = 100;

    private readonly NewPlayerLimiter _newPlayers = new(clock);

    public Player? Find(string userId)
    {
        var found = database.Query(
            "SELECT id, uid, device, points, season, duels FROM players WHERE uid = $0",
            row => (Player: Read(row), Season: row.GetInt32(4), Duels: row.GetInt32(5)),
            userId);
        if (found is not [var (player, season, duels)])
            return null;

        return season < GameCalendar.Of(clock).Season ? EnterSeason(player, duels) : player;
    }

    /// <returns>Null for somebody else's player too: a starting game goes on without it.</returns>
    public Player? FindOwn(Caller caller) => Find(caller.UserId) is { } player && caller.Owns(player) ? player : null;

    /// <summary>Finds the caller's own player, or none; somebody else's is refused.</summary>
    public Player? DemandOwn(Caller caller)
    {
        var player = Find(caller.UserId);
        return (player == null ? caller.MayBeUser : caller.Owns(player)) ? player : throw RequestException.Forbidden();
    }

    public Player Claim(Caller caller)
    {
        if (DemandOwn(caller) is { } player)
        {
            if (player.Owner != caller.Owner)
                database.Execute("UPDATE players SET device = $1 WHERE id = $0", player.Id, caller.Owner);

            return player with { Owner = caller.Owner };
        }

        if (caller.IsBot ? CountBots() >= MaxBots : !_newPlayers.Admit(caller.Address))
            throw new RequestException(StatusCodes.Status429TooManyRequests, "Too many new players.");

        // Other players see the public id: the user id may be all that proves who somebody is.
        database.Execute(
            "INSERT INTO players (uid, device, public_id, season) VALUES ($0, $1, $2, $3)",
            caller.UserId, caller.Owner, Guid.NewGuid().ToString("N"), GameCalendar.Of(clock).Season);
        return Find(caller.UserId)!;
    }

    private int CountBots() =>
        database.Query($"SELECT count(*) FROM players WHERE {OfBot}", row => row.GetInt32(0))[0];

    private Player EnterSeason(Player player, int duels)
    {
        var time = GameCalendar.Of(clock);
        if (duels > 0)
            notifications.AddSeasonReward(player, ladder.At(player.Points));

        var points = ladder.AfterSeason(player.Points);
        database.Execute(
            "UPDATE players SET season = $1, points = $2, duels = 0 WHERE id = $0", player.Id, time.Season, points);
        return player with { Points = points };
    }

    private static Player Read(SqliteDataReader row) =>
        new(row.GetInt64(0), row.GetString(1), row.GetString(2), row.GetInt32(3));
}
