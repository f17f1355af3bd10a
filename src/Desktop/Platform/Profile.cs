using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>A player's folder with the saved game, held for one window alone.</summary>
internal sealed class Profile : IDisposable
{
    /// <summary>How the system says that somebody else holds a file.</summary>
    private static readonly int Held =
        OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsMacOS() ? 35 : 11;

    private readonly FileStream _hold;

    private Profile(string folder, FileStream hold, DeviceInfo device, StoredSettings settings) =>
        (Folder, _hold, Device, Settings) = (folder, hold, device, settings);

    public string Folder { get; }
    public DeviceInfo Device { get; }
    public StoredSettings Settings { get; }

    /// <summary>Tells the player what keeps the profile closed, until it opens or they choose another one.</summary>
    /// <exception cref="OperationCanceledException">They gave up.</exception>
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
                (term, detail) = failure.Trouble switch
                {
                    StorageTrouble.DiskFull => ("Disk full", ""),
                    StorageTrouble.InUse => ("Saved game in use", ""),
                    StorageTrouble.NotAllowed => ("Saved game not allowed", Desktop.Device.DataFolder(name)),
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

    /// <summary>Lets go of the folder; the system does the same for a process that dies.</summary>
    public void Dispose() => _hold.Dispose();

    /// <returns>Null when another window plays this profile.</returns>
    internal static Profile? Open(string name)
    {
        var folder = Desktop.Device.DataFolder(name);
        FileStream? hold = null;
        SqliteSettingsFile? file = null;
        try
        {
            hold = Hold(folder);
            if (hold == null)
                return null;
            var device = Desktop.Device.Read(folder);
            file = new SqliteSettingsFile(Path.Combine(folder, "settings.db"));
            return new Profile(folder, hold, device, new StoredSettings(file));
        }
        catch (Exception failure)
        {
            file?.Dispose();
            hold?.Dispose();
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
            using var hold = Hold(Desktop.Device.DataFolder(next));
            if (hold != null)
                return next;
        }
    }

    internal static FileStream? Hold(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException failure) when (failure.HResult == Held)
        {
            return null;
        }
    }
}
