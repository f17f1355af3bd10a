using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>A player's folder with the saved game, locked by the one window that plays it.</summary>
internal sealed class Profile : IDisposable
{
    /// <summary>The system's error code for a file that another process has locked.</summary>
    private static readonly int LockedElsewhere =
        OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsMacOS() ? 35 : 11;

    private readonly FileStream _lock;

    private Profile(string folder, FileStream fileLock, DeviceInfo device, StoredSettings settings) =>
        (Folder, _lock, Device, Settings) = (folder, fileLock, device, settings);

    public string Folder { get; }
    public DeviceInfo Device { get; }
    public StoredSettings Settings { get; }

    /// <summary>Opens the profile. If something is in the way, tells the player, who can retry, play as another profile or quit.</summary>
    /// <exception cref="OperationCanceledException">The player gave up.</exception>
    public static Profile OpenOrAsk(Options options)
    {
        var language = Desktop.Device.Language;
        for (var name = options.Profile; ;)
        {
            string? next = null;
            string term, detail = "";
            try
            {
                if (Open(name) is { } profile)
                    return profile;
                (term, next) = ("Profile in use", FreeName(name));
            }
            catch (StorageException failure)
            {
                Log.Write($"The profile {name} could not be opened: {failure.Message}");
                (term, detail) = failure.Error switch
                {
                    StorageError.DiskFull => ("Disk full", ""),
                    StorageError.InUse => ("Saved game in use", ""),
                    StorageError.NotAllowed => ("Saved game not allowed", Desktop.Device.DataFolder(name)),
                    _ => ("Saved game out of reach", failure.Message),
                };
            }

            // Nobody answers a program that only takes a screenshot.
            if (options.Screenshot != null)
                throw new InvalidOperationException($"The profile {name} could not be opened: {term}.");
            if (Question.Ask(language, term, detail, next == null ? "Retry" : "Play as", "Quit", next) != 0)
                throw new OperationCanceledException();
            name = next ?? name;
        }
    }

    /// <summary>Unlocks the folder; the system does the same for a process that dies.</summary>
    public void Dispose() => _lock.Dispose();

    /// <returns>Null when another window plays this profile.</returns>
    internal static Profile? Open(string name)
    {
        var folder = Desktop.Device.DataFolder(name);
        FileStream? fileLock = null;
        SqliteSettingsFile? file = null;
        try
        {
            fileLock = Lock(folder);
            if (fileLock == null)
                return null;
            var device = Desktop.Device.Read(folder);
            if (OperatingSystem.IsWindows())
                ErrorLog.Open(folder, device);
            file = new SqliteSettingsFile(Path.Combine(folder, "settings.db"));
            return new Profile(folder, fileLock, device, new StoredSettings(file));
        }
        catch (Exception failure)
        {
            file?.Dispose();
            fileLock?.Dispose();
            if (failure is IOException or UnauthorizedAccessException)
                throw Disk.Explain(failure, folder);
            throw;
        }
    }

    /// <summary>The first profile beside this one that no window plays; a second window always gets the same second player.</summary>
    private static string FreeName(string name)
    {
        var stem = name == new Options().Profile ? "player" : name.TrimEnd([.. "0123456789"]).TrimEnd('-');
        for (var number = 2; ; number++)
        {
            var next = $"{stem}-{number}";
            using var fileLock = Lock(Desktop.Device.DataFolder(next));
            if (fileLock != null)
                return next;
        }
    }

    /// <returns>Null when another window has locked it.</returns>
    /// <exception cref="StorageException">The folder can't be made or written to.</exception>
    internal static FileStream? Lock(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException failure) when (failure.HResult == LockedElsewhere)
        {
            return null;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            throw Disk.Explain(failure, folder);
        }
    }
}
