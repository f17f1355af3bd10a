namespace Vostrel.Engine.Tests;

public sealed class StoredSettingsTests
{
    [Fact]
    public void AFullDiskLosesNothing()
    {
        var disk = new Disk();
        using var settings = new StoredSettings(disk);
        settings.SetInt("coins", 1);
        settings.SetInt("gold", 5);
        disk.IsFull = true;
        settings.Flush();
        Assert.Equal(StorageError.DiskFull, settings.Fault?.Error);

        // The game goes on while a flush tries the disk.
        disk.Tried = () =>
        {
            settings.SetInt("coins", 2);
            settings.EndFrame();
        };
        settings.Flush();
        disk.IsFull = false;
        settings.Flush();

        Assert.Null(settings.Fault);
        Assert.Equal((2, 5), (disk.Saved["coins"], disk.Saved["gold"]));
    }

    [Fact]
    public void NaNAndInfinityAreNeitherKeptNorInTheWay()
    {
        var disk = new Disk { Saved = { ["aim"] = float.PositiveInfinity, ["speed"] = 0.5f } };
        using var settings = new StoredSettings(disk);
        settings.SetFloat("speed", float.NaN);
        settings.SetInt("coins", 2);
        settings.Flush();

        Assert.Equal((false, 0.5f), (settings.Has("aim"), settings.GetFloat("speed")));
        Assert.Equal((null, 0.5f, 2), (disk.Saved["aim"], disk.Saved["speed"], disk.Saved["coins"]));
    }

    /// <summary>As when the game is killed.</summary>
    [Fact]
    public void WhatIsWonIsStoredLongBeforeTheGameEnds()
    {
        using var stored = new ManualResetEventSlim();
        using var world = new World(new StoredSettings(new Disk { Tried = stored.Set }));
        world.Settings.SetInt("coins", 1);
        world.Step(0.1f);
        Assert.True(stored.Wait(TimeSpan.FromSeconds(10)));
    }

    private sealed class Disk : ISettingsFile
    {
        public volatile bool IsFull;

        public Action? Tried { get; set; }

        public Dictionary<string, object?> Saved { get; } = [];

        public IReadOnlyDictionary<string, object> Load() => Saved.ToDictionary(entry => entry.Key, entry => entry.Value!);

        public void Commit(IReadOnlyDictionary<string, object?> changes)
        {
            Tried?.Invoke();
            if (IsFull)
                throw new StorageException(StorageError.DiskFull, new IOException("No room"));
            foreach (var (key, value) in changes)
                Saved[key] = value;
        }

        public void Dispose()
        {
        }
    }
}
