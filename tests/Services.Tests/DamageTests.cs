using System.Net;
using Microsoft.Data.Sqlite;

namespace Vostrel.Services.Tests;

public class DamageTests : IAsyncLifetime
{
    private const int Page = 4096;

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
    public async Task A_damaged_database_is_put_aside_and_players_come_back(int from, int pages, bool whileStopped, int mostLost)
    {
        // More than the database keeps in memory.
        for (var i = 0; i < 60; i++)
            await _services.Save($"ann{i}", "ann-pc", RunningServices.Profile.Replace("Zo", new string('x', 60_000), StringComparison.Ordinal));

        if (whileStopped)
            await _services.Stop();
        Damage(from * Page, pages * Page);
        if (whileStopped)
            await _services.Start();

        var lost = 0;
        for (var i = 0; i < 60; i++)
        {
            var (status, profile) = await _services.Get($"/getZozadiPlayerProfile?uid=ann{i}&udi=ann-pc");
            Assert.Equal(HttpStatusCode.OK, status);
            lost += profile == Answers.ProfileNotFound ? 1 : 0;
        }
        Assert.InRange(lost, 0, mostLost);
        Assert.Equal(HttpStatusCode.OK, (await _services.Save("ann", "ann-pc")).Status);
        Assert.True(File.Exists(Database + ".damaged"));
    }

    private void Damage(int from, int length)
    {
        using (var connection = new SqliteConnection($"Data Source={Database};Pooling=False"))
        {
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = "PRAGMA wal_checkpoint(TRUNCATE)";
            command.ExecuteNonQuery();
        }
        using var file = new FileStream(Database, FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
        var junk = new byte[Math.Min(length, file.Length - from)];
        Array.Fill(junk, (byte)0xAB);
        file.Position = from;
        file.Write(junk);
    }
}
