using Microsoft.Data.Sqlite;
using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Desktop.Tests;

public sealed class SavedGameTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel-saved").FullName;
    private readonly string _file;

    public SavedGameTests()
    {
        _file = Path.Combine(_folder, "settings.db");
        using var file = new SqliteSettingsFile(_file);
        file.Load();
        file.Commit(new Dictionary<string, object?> { ["coins"] = 12000, ["aim"] = 0.5f, ["name"] = "Shrike" });
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void ALockedFileStaysWhereItIs()
    {
        using (var other = new SqliteConnection($"Data Source={_file};Pooling=False"))
        {
            other.Open();
            using var hold = other.CreateCommand();
            hold.CommandText = "BEGIN IMMEDIATE";
            hold.ExecuteNonQuery();
            using var file = new SqliteSettingsFile(_file);
            Assert.Equal(StorageError.InUse, Assert.Throws<StorageException>(() => file.Load()).Error);
        }

        Assert.Equal([12000, 0.5f, "Shrike"], Read("coins", "aim", "name"));
        Assert.Empty(Directory.GetFiles(_folder, "*damaged*"));
    }

    [Fact]
    public void ADamagedFileIsKeptBesideANewOne()
    {
        File.WriteAllBytes(_file, [.. Enumerable.Repeat((byte)7, 4096)]);

        Assert.Equal([null], Read("coins"));
        Assert.Equal(4096, new FileInfo(Assert.Single(Directory.GetFiles(_folder, "*damaged*"))).Length);
    }

    /// <summary>Damaged bytes that SQLite overlooks, takes for write protection, and takes for a newer file format.</summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(18, 9)]
    [InlineData(47, 77)]
    public void DamageInOnePlaceNeitherPassesForWholeNorLocksOut(int place, byte value)
    {
        using (var file = new SqliteSettingsFile(_file))
        {
            file.Load();
            file.Commit(Enumerable.Range(0, 2000).ToDictionary(number => $"key {number}", number => (object?)number));
        }
        var bytes = File.ReadAllBytes(_file);
        if (place < 0)
            Array.Clear(bytes, bytes.Length - 4096, 4096);
        else
            bytes[place] = value;
        File.WriteAllBytes(_file, bytes);

        Assert.Equal([null], Read("coins"));
        Assert.Equal(bytes, File.ReadAllBytes(Assert.Single(Directory.GetFiles(_folder, "*damaged*"))));
        Assert.Empty(Directory.GetFiles(_folder, "*trial*"));
    }

    /// <summary>An update that looked elsewhere would begin anew with every player.</summary>
    [LinuxFact]
    public void SavedGamesAreWhereTheReadmeSays()
    {
        // Most players have chosen no folder.
        foreach (var choice in new[] { "VOSTREL_DATA", "XDG_DATA_HOME" })
            Environment.SetEnvironmentVariable(choice, null);

        // A build server's user may have no home yet.
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
        Assert.Equal(Path.Combine(home, ".local/share/Vostrel/default"), Device.DataFolder(new Options().Profile));
    }

    [Fact]
    public void AProfileIsLockedByOneWindow()
    {
        using (Profile.Lock(_folder))
            Assert.Null(Profile.Lock(_folder));

        using var later = Profile.Lock(_folder);
        Assert.NotNull(later);
        // A file is in the way. The dialog that explains it only knows this exception.
        Assert.Throws<StorageException>(() => Profile.Lock(Path.Combine(_folder, "lock")));
    }

    [Fact]
    public void TheAccountStaysThePlayersOwn()
    {
        var key = Device.OwnSecret(_folder, "account");

        Assert.Equal(key, Device.OwnSecret(_folder, "account"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(_folder, "account")));
    }

    [Fact]
    public void ProgressThatCannotBeSavedIsOnlyLostWhenThePlayerSaysSo()
    {
        var disk = new FullDisk();
        using var world = new World(new StoredSettings(disk));
        world.Settings.SetInt("coins", 1);
        // The player tries again, and then quits or closes the window.
        foreach (var last in new[] { 1, -1 })
        {
            var answers = new Queue<int>([0, 0, last]);
            GameWindow.SaveOrAsk(world, _ => answers.Dequeue());
            Assert.Empty(answers);
        }
        Assert.Equal(0, disk.Saved);

        var retries = 0;
        GameWindow.SaveOrAsk(world, _ =>
        {
            disk.HasRoom = ++retries == 2;
            return 0;
        });
        Assert.Equal((2, 1), (retries, disk.Saved));
    }

    [Fact]
    public void ThePlayerReadsOfAFullDiskUnlessHeAims()
    {
        using var world = new World(new StoredSettings(new FullDisk()));
        SavingNotice.Build();
        world.Settings.SetInt("coins", 1);
        world.Settings.Flush();

        foreach (var aims in (ReadOnlySpan<bool>)[false, true])
        {
            world.Input.WantsCapture = aims;
            world.Step(0.1f);
            world.Step(0.1f);
            Assert.Equal(!aims, world.FindNamed("Saving")!.Children[0].IsActive);
        }
    }

    private object?[] Read(params string[] keys)
    {
        using var file = new SqliteSettingsFile(_file);
        var values = file.Load();
        return [.. keys.Select(key => values.GetValueOrDefault(key))];
    }

    private sealed class FullDisk : ISettingsFile
    {
        public volatile bool HasRoom;

        public int Saved { get; private set; }

        public IReadOnlyDictionary<string, object> Load() => new Dictionary<string, object>();

        public void Commit(IReadOnlyDictionary<string, object?> changes)
        {
            if (!HasRoom)
                throw new StorageException(StorageError.DiskFull, new IOException("No room"));
            Saved = (int)changes["coins"]!;
        }

        public void Dispose()
        {
        }
    }
}
