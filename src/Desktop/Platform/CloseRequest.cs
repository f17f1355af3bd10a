using System.Runtime.InteropServices;

namespace Vostrel.Desktop;

/// <summary>A request to end the game: the window's close button, Ctrl+C in its terminal, or the system shutting down.</summary>
internal static class CloseRequest
{
    private static readonly PosixSignalRegistration[] Signals =
        [PosixSignalRegistration.Create(PosixSignal.SIGINT, Take), PosixSignalRegistration.Create(PosixSignal.SIGTERM, Take)];

    private static bool _isNew;

    /// <summary>From here on a signal no longer ends the process by itself.</summary>
    public static void Listen() => GC.KeepAlive(Signals);

    public static void Make() => Volatile.Write(ref _isNew, true);

    /// <returns>True only once for each request, since the player may then be asked about it.</returns>
    public static bool IsNew() => Interlocked.Exchange(ref _isNew, false);

    private static void Take(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Make();
    }
}
