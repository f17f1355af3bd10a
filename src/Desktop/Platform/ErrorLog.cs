using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>
/// A small text file with the errors that the game has survived, and with what made it close. On Windows the game has no
/// console to print them to.
/// </summary>
internal sealed class ErrorLog
{
    public const string FileName = "errors.txt";

    /// <summary>The file's limit in characters. Beyond it, the older half is dropped.</summary>
    internal const int MaxLength = 64 * 1024;

    /// <summary>The limit of one error, so that a long one can't push out all others.</summary>
    internal const int MaxErrorLength = 8 * 1024;

    /// <summary>An empty line between two errors, since a stack trace has many lines.</summary>
    private const string Separator = "\n\n";

    private static Action<string>? _write;

    private readonly string _path;
    private readonly (string Text, string Mask)[] _private;
    private readonly Lock _writing = new();
    private string _last = "";

    private ErrorLog(string folder, DeviceInfo device)
    {
        _path = Path.Combine(folder, FileName);
        // Paths name the user, and an address may hold the player's key.
        _private =
        [
            .. new[] { (device.AccountKey, "(key)"), (device.Id, "(id)"), (Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "~") }
                .Where(entry => entry.Item1.Length > 1),
        ];
    }

    /// <summary>Writes all errors from now on to a file in this folder, until the process ends or another one is opened.</summary>
    public static void Open(string folder, DeviceInfo device)
    {
        // A profile that can't be opened is often tried again.
        Log.ErrorWritten -= _write;
        Log.ErrorWritten += _write = new ErrorLog(folder, device).Add;
    }

    private void Add(string error)
    {
        foreach (var (text, mask) in _private)
            error = error.Replace(text, mask, StringComparison.OrdinalIgnoreCase);
        error = error.ReplaceLineEndings("\n").Replace(Separator, "\n").Trim();
        if (error.Length > MaxErrorLength)
            error = error[..MaxErrorLength];

        // Errors come from several threads, and some come again in every frame.
        lock (_writing)
        {
            if (error == _last)
                return;
            _last = error;
            try
            {
                var time = DateTime.Now.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
                var text = (File.Exists(_path) ? File.ReadAllText(_path) : "") + $"{time} {error}{Separator}";
                if (text.Length > MaxLength)
                    text = text[(text.IndexOf(Separator, text.Length - MaxLength / 2, StringComparison.Ordinal) + Separator.Length)..];
                File.WriteAllText(_path, text);
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // A full disk, which the game reports elsewhere.
            }
        }
    }
}
