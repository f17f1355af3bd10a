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
        Assert.Equal(StorageTrouble.DiskFull, settings.Fault?.Trouble);

        settings.SetInt("coins", 2);
        settings.Flush();
        disk.IsFull = false;
        settings.Flush();

        Assert.Null(settings.Fault);
        Assert.Equal((2, 5), (disk.Saved["coins"], disk.Saved["gold"]));
    }

    private sealed class Disk : ISettingsFile
    {
        public volatile bool IsFull;

        public Dictionary<string, object?> Saved { get; } = [];

        public IReadOnlyDictionary<string, object> Load() => new Dictionary<string, object>();

        public void Commit(IReadOnlyDictionary<string, object?> changes)
        {
            if (IsFull)
                throw new StorageException(StorageTrouble.DiskFull, new IOException("No room"));
            foreach (var (key, value) in changes)
                Saved[key] = value;
        }

        public void Dispose()
        {
        }
    }
}
