using System.Runtime.InteropServices;
using Vostrel.Game;

namespace Vostrel.Desktop;

/// <summary>What the program prints to the console. On Windows it has none, so a message box shows the text as well.</summary>
internal static partial class ConsoleMessage
{
    private const uint NoIcon = 0, ErrorIcon = 0x10;

    public static void Print(string text) => Print(Console.Out, text, NoIcon);

    /// <summary>Tells the player why the game can't start or has to close.</summary>
    public static void PrintError(string reason) => Print(Console.Error, reason, ErrorIcon);

    private static void Print(TextWriter console, string text, uint icon)
    {
        console.WriteLine(text);
        if (OperatingSystem.IsWindows())
            _ = MessageBox(0, text, GameTitle.Name, icon);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string caption, uint kind);
}
