using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vostrel.Desktop;

/// <summary>A request to end the game: the window's close button, Ctrl+C in its terminal, or the system shutting down.</summary>
internal static class CloseRequest
{
    private static readonly PosixSignalRegistration[] Signals =
        [PosixSignalRegistration.Create(PosixSignal.SIGINT, Take), PosixSignalRegistration.Create(PosixSignal.SIGTERM, Take)];

    private static bool _isSignalled;

    /// <summary>From here on a signal no longer ends the process by itself.</summary>
    public static void Listen() => GC.KeepAlive(Signals);

    /// <returns>True only once for each request, since the player may then be asked about it.</returns>
    public static bool IsNew() => Raylib.WindowShouldClose() | Interlocked.Exchange(ref _isSignalled, false);

    private static void Take(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Volatile.Write(ref _isSignalled, true);
    }
}
