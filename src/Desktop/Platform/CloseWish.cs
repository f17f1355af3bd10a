using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vostrel.Desktop;

/// <summary>The wish to end the game, by the window's close button, Ctrl+C in its terminal, or the system that shuts down.</summary>
internal static class CloseWish
{
    private static readonly PosixSignalRegistration[] Signals =
        [PosixSignalRegistration.Create(PosixSignal.SIGINT, Take), PosixSignalRegistration.Create(PosixSignal.SIGTERM, Take)];

    private static bool _isSignalled;

    /// <summary>From here on a signal no longer ends the process by itself.</summary>
    public static void Listen() => GC.KeepAlive(Signals);

    /// <returns>True once for each wish: the player may still be asked something.</returns>
    public static bool IsNew() => Raylib.WindowShouldClose() | Interlocked.Exchange(ref _isSignalled, false);

    private static void Take(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Volatile.Write(ref _isSignalled, true);
    }
}
