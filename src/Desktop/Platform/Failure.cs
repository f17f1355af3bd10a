using System.Runtime.InteropServices;
using Vostrel.Game;

namespace Vostrel.Desktop;

/// <summary>Tells the player why there is no game, outside its window.</summary>
internal static partial class Failure
{
    private const uint ErrorIcon = 0x10;

    /// <summary>On Windows the game has no console of its own.</summary>
    public static void Tell(string reason)
    {
        Console.Error.WriteLine(reason);
        if (OperatingSystem.IsWindows())
            _ = MessageBox(0, reason, GameTitle.Name, ErrorIcon);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string caption, uint kind);
}
