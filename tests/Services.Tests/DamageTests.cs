using System.Net;
using Microsoft.Data.Sqlite;

namespace Vostrel.Services.Tests;

public class DamageTests : IAsyncLifetime
{
    private const int Page = 4096, Players = 60;

    private readonly RunningServices _services = new();

    private string Database => Path.Combine(_services.Folder, "services.db");

    public Task InitializeAsync() => _services.InitializeAsync();

    public Task DisposeAsync() => _services.DisposeAsync();

    [Theory]
    [InlineData(0, 1000, true, 60)]
    [InlineData(3, 1000, true, 60)]
    [InlineData(1, 1000, false, 60)]
    [InlineData(400, 1, true, 2)]
    [InlineData(400, 1, false, 2)]
    public async Task ADamagedDatabaseIsPutAsideAndPlayersComeBack(int from, int pages, bool whileStopped, int maxLost)
    {
        await SavePlayers();
        if (whileStopped)
            await _services.Stop();
        Damage(from * Page, pages * Page);
        if (whileStopped)
            await _services.Start();

        Assert.InRange(await CountLost(), 0, maxLost);
        Assert.Equal(HttpStatusCode.OK, (await _services.Save("ann", "ann-pc")).Status);
        Assert.True(File.Exists(Database + ".damaged"));
        Assert.Contains(_services.Faults, fault => fault.Message.Contains(Database + ".damaged", StringComparison.Ordinal));
    }

    /// <summary>Header bytes whose damage makes the file look read-only, or like a newer format.</summary>
    [Theory]
    [InlineData(18)]
    [InlineData(47)]
    public async Task AHeaderThatForbidsWritingKeepsNobodyOut(int at)
    {
        await _services.Save("ann", "ann-pc");
        await _services.Stop();
        Damage(at, 1);
        await _services.Start();
        Assert.Equal(HttpStatusCode.OK, (await _services.Save("ann", "ann-pc")).Status);
    }

    /// <summary>After a downgrade, the servers run if they still find their own columns, and never discard what the later version added.</summary>
    [Fact]
    public async Task ALaterVersionsDatabaseIsNotPutAside()
    {
        await _services.Stop();
        Run("ALTER TABLE secrets ADD COLUMN since INTEGER");
        await _services.Start();

        await _services.Stop();
        Run("ALTER TABLE secrets RENAME COLUMN value TO secret");
        await Assert.ThrowsAsync<SqliteException>(_services.Start);
        Assert.False(File.Exists(Database + ".damaged"));

        Run("ALTER TABLE secrets RENAME COLUMN secret TO value; ALTER TABLE secrets DROP COLUMN since");
        await _services.Start();
    }

    /// <summary>SQLite's integrity check doesn't look inside texts.</summary>
    [Theory]
    [InlineData("}", "x")]
    [InlineData("12000", "12.00")]
    public async Task AProfileThatHasBecomeUnreadableCountsAsLost(string was, string became)
    {
        await _services.Save("ann", "ann-pc");
        Run($"UPDATE players SET profile = replace(profile, '{was}', '{became}')");
        Assert.Equal((HttpStatusCode.OK, TextResponses.ProfileNotFound), await _services.Get("/getZozadiPlayerProfile?uid=ann&udi=ann-pc"));
    }

    /// <summary>First a file cut short, as by a crash of the machine; then one half-way through its replacement, as by a crash of the game.</summary>
    [Fact]
    public async Task AFileWithoutItsEndAndOneOnTheMoveKeepTheirPlayers()
    {
        await SavePlayers();
        await _services.Stop();
        using (var file = File.OpenWrite(Database))
            file.SetLength(file.Length / 2);
        await _services.Start();
        var lost = await CountLost();
        Assert.InRange(lost, 1, 40);

        await _services.Stop();
        File.Copy(Database, Database + ".new");
        File.Move(Database, Database + ".damaged", overwrite: true);
        await _services.Start();
        Assert.Equal(lost, await CountLost());
    }

    [Fact]
    public void AFullDiskDoesNotPassForLostRows()
    {
        using var source = Open("CREATE TABLE players (name TEXT); INSERT INTO players VALUES (hex(zeroblob(50000))), (hex(zeroblob(50000)))");
        using var target = Open("CREATE TABLE players (name TEXT); PRAGMA max_page_count = 30");
        Assert.Throws<SqliteException>(new DatabaseRecovery(source, target).Run);

        static SqliteConnection Open(string sql)
        {
            var connection = new SqliteConnection("Data Source=:memory:");
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = sql;
            command.ExecuteNonQuery();
            return connection;
        }
    }

    [Fact]
    public async Task JobsAreStoredOnceWhenOneOfThemMeetsDamage()
    {
        using (var database = new Database(Path.Combine(_services.Folder, "wins.db"), "CREATE TABLE IF NOT EXISTS wins (id INTEGER)"))
        using (var queued = new ManualResetEventSlim())
        {
            const int corrupt = 11;
            var isDamaged = true;
            Task[] jobs =
            [
                database.Transact(() => { queued.Wait(); return 0; }),
                database.Transact(() => database.Execute("INSERT INTO wins VALUES (1)")),
                database.Transact(() =>
                {
                    if (!isDamaged)
                        return 0;
                    isDamaged = false;
                    throw new SqliteException("A damaged page.", corrupt);
                }),
            ];
            queued.Set();
            await Task.WhenAll(jobs);
            Assert.Equal([1], await database.Transact(() => database.Query("SELECT id FROM wins", row => row.GetInt32(0))));
        }
    }

    [Fact]
    public async Task AFullDiskDelaysTheRescueOfPlayersAndLosesNone()
    {
        var path = Path.Combine(_services.Folder, "names.db");
        const string schema = "CREATE TABLE IF NOT EXISTS players (name TEXT); DELETE FROM players WHERE name IS NULL;";
        using (var whole = new Database(path, schema))
            await whole.Transact(() => whole.Execute("INSERT INTO players VALUES (hex(zeroblob(50000))), (hex(zeroblob(50000)))"));
        using (var file = File.OpenWrite(path))
        {
            // From now on nobody may write to it.
            file.Position = 18;
            file.WriteByte(0xAB);
        }

        Assert.Throws<SqliteException>(() => new Database(path, schema + "PRAGMA max_page_count = 30"));
        using var saved = new Database(path, schema);
        Assert.Equal([2], await saved.Transact(() => saved.Query("SELECT count(*) FROM players", row => row.GetInt32(0))));
    }

    /// <summary>The game relies on the report to send the data again.</summary>
    [Fact]
    public async Task WhatCannotBeStoredIsReportedAndLeavesNoTrace()
    {
        // The missing friend is noticed when the transaction is committed, and not before.
        using var database = new Database(Path.Combine(_services.Folder, "friends.db"),
            "CREATE TABLE IF NOT EXISTS players (id INTEGER PRIMARY KEY, friend INTEGER REFERENCES players DEFERRABLE INITIALLY DEFERRED)");
        await Assert.ThrowsAsync<SqliteException>(() => database.Transact(() => database.Execute("INSERT INTO players VALUES (1, 2)")));
        Assert.Equal(1, await database.Transact(() => database.Execute("INSERT INTO players VALUES (1, NULL)")));
    }

    /// <summary>Saves more than the database keeps in memory.</summary>
    private async Task SavePlayers()
    {
        for (var i = 0; i < Players; i++)
            await _services.Save($"ann{i}", "ann-pc", RunningServices.Profile.Replace("Zo", new string('x', 60_000), StringComparison.Ordinal));
    }

    private async Task<int> CountLost()
    {
        var lost = 0;
        for (var i = 0; i < Players; i++)
        {
            var (status, profile) = await _services.Get($"/getZozadiPlayerProfile?uid=ann{i}&udi=ann-pc");
            Assert.Equal(HttpStatusCode.OK, status);
            lost += profile == TextResponses.ProfileNotFound ? 1 : 0;
        }
        return lost;
    }

    private void Run(string sql)
    {
        using var connection = new SqliteConnection($"Data Source={Database};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    private void Damage(int from, int length)
    {
        Run("PRAGMA wal_checkpoint(TRUNCATE)");
        using var file = new FileStream(Database, FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
        var junk = new byte[Math.Min(length, file.Length - from)];
        Array.Fill(junk, (byte)0xAB);
        file.Position = from;
        file.Write(junk);
    }
}
