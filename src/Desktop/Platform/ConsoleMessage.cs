using SDL;
using Vostrel.Engine;
using Vostrel.Game;
using static SDL.SDL3;

namespace Vostrel.Desktop;

/// <summary>What the program prints to the console. On Windows it has none, so a message box shows the text as well.</summary>
internal static unsafe class ConsoleMessage
{
    public static void Print(string text) => Print(Console.Out, text, SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION);

    /// <summary>Tells the player why the game can't start or has to close.</summary>
    public static void PrintError(string reason)
    {
        if (OperatingSystem.IsWindows())
            Log.WriteError(reason);
        Print(Console.Error, reason, SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR);
    }

    private static void Print(TextWriter console, string text, SDL_MessageBoxFlags kind)
    {
        console.WriteLine(text);
        if (OperatingSystem.IsWindows())
            SDL_ShowSimpleMessageBox(kind, GameTitle.Name, text, null);
    }
}
