using System.Net;
using Microsoft.Data.Sqlite;

namespace Vostrel.Services.Tests;

public class EarlierVersionTests : IAsyncLifetime
{
    /// <summary>
    /// The first version's tables. Never change them here: players have such a database, and no CREATE TABLE IF NOT EXISTS
    /// changes it. Whatever else a later version needs, it has to add to these tables when it starts.
    /// </summary>
    private const string FirstTables =
        """
        CREATE TABLE players (id INTEGER PRIMARY KEY, uid TEXT NOT NULL UNIQUE, device TEXT NOT NULL, public_id TEXT NOT NULL, season INTEGER NOT NULL,
            points INTEGER NOT NULL DEFAULT 0, duels INTEGER NOT NULL DEFAULT 0, glory_held INTEGER NOT NULL DEFAULT 0, name TEXT,
            badge INTEGER NOT NULL DEFAULT 0, push_token TEXT, profile TEXT);
        CREATE TABLE secrets (name TEXT PRIMARY KEY, value BLOB NOT NULL);
        CREATE TABLE glory (day INTEGER NOT NULL, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, points INTEGER NOT NULL,
            settled INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (day, player)) WITHOUT ROWID;
        CREATE TABLE results (player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, id TEXT NOT NULL, at INTEGER NOT NULL,
            PRIMARY KEY (player, id)) WITHOUT ROWID;
        CREATE TABLE notices (id TEXT PRIMARY KEY, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, type INTEGER NOT NULL,
            header TEXT NOT NULL, body TEXT NOT NULL, reward TEXT NOT NULL, argument TEXT NOT NULL, confirmed INTEGER NOT NULL DEFAULT 0);
        CREATE TABLE totals (board TEXT NOT NULL, player INTEGER NOT NULL REFERENCES players ON DELETE CASCADE, score INTEGER NOT NULL,
            name TEXT NOT NULL, badge INTEGER NOT NULL, PRIMARY KEY (board, player)) WITHOUT ROWID;
        """;

    private readonly RunningServices _services = new();

    public Task InitializeAsync() => _services.InitializeAsync();

    public Task DisposeAsync() => _services.DisposeAsync();

    [Fact]
    public async Task PlayersOfTheFirstVersionGoOnWithWhatTheyHave()
    {
        await _services.Stop();
        foreach (var file in Directory.GetFiles(_services.Folder, "services.db*"))
            File.Delete(file);
        Run(FirstTables + $"""
            INSERT INTO players VALUES (1, 'ann', 'ann-pc', 'p1', 0, 130, 4, 0, 'Ann', 7, NULL, '{RunningServices.Profile}');
            INSERT INTO glory VALUES (1, 1, 5000, 0);
            INSERT INTO totals VALUES ('wins', 1, 12, 'Ann', 7);
            """);
        await _services.Start();

        Assert.Equal(12000, (int)(await _services.Read("/getZozadiPlayerProfile?uid=ann&udi=ann-pc"))["coins"]!);
        // One reward for the season, and one for the day in Glory.
        Assert.Equal(2, (await _services.Read("/getZozadiNotification?uid=ann"))["m_notifications"]!.AsArray().Count);
        Assert.Equal(12, (int)(await _services.OwnRow("/totalScore?uid=ann&udi=ann-pc&ubo=wins", "ann"))!["playerScore"]!);
        Assert.Equal(HttpStatusCode.OK, (await _services.Save("ann", "ann-pc")).Status);
        Assert.Equal(HttpStatusCode.OK, (await _services.PostScore("/getZozadiDailyScore", "ann", "ann-pc", await _services.Session("ann", "ann-pc"), 1, 0, "first")).Status);
        Assert.Equal(125, (int)(await _services.OwnRow("/getZozadiDailyScore?uid=ann&udi=ann-pc", "ann"))!["playerScore"]!);
    }

    private void Run(string sql)
    {
        using var connection = new SqliteConnection($"Data Source={Path.Combine(_services.Folder, "services.db")};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
