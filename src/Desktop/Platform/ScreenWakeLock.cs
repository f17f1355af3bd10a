using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Keeps the screen awake while the player aims: a search through the binoculars can take a minute without a key press.</summary>
internal sealed partial class ScreenWakeLock : IDisposable
{
    private const uint Continuous = 0x80000000;
    private const uint DisplayRequired = 0x00000002;

    private nint _display;
    private Process? _waker;
    private bool _isHeld;
    private bool _isMissing;

    /// <summary>Takes or releases the lock: a game that is merely left open must let the screen turn off and the desktop lock itself.</summary>
    public void Hold(bool isHeld)
    {
        if (isHeld == _isHeld || _isMissing)
            return;
        _isHeld = isHeld;
        try
        {
            if (OperatingSystem.IsWindows())
            {
                _ = SetThreadExecutionState(isHeld ? Continuous | DisplayRequired : Continuous);
            }
            else if (OperatingSystem.IsLinux() && (_display != 0 || (_display = XOpenDisplay(null)) != 0))
            {
                // A Wayland session has no X screen saver, and each request would say so in the terminal.
                if (XScreenSaverQueryExtension(_display, out _, out _) != 0)
                    XScreenSaverSuspend(_display, isHeld ? 1 : 0);
                _ = XFlush(_display);
            }
            else if (OperatingSystem.IsMacOS())
            {
                _waker?.Kill();
                _waker?.Dispose();
                // With -w, caffeinate ends together with the game.
                _waker = isHeld ? Process.Start("caffeinate", ["-d", "-w", $"{Environment.ProcessId}"]) : null;
            }
        }
        catch (Exception missing) when (missing is DllNotFoundException or Win32Exception)
        {
            _isMissing = true;
            Log.Write("The screen may go dark by itself: the system's screen saver library is missing.");
        }
    }

    /// <summary>On Linux the request ends with the connection, even after a crash; on a Mac, caffeinate ends by itself.</summary>
    public void Dispose()
    {
        if (_display != 0)
            _ = XCloseDisplay(_display);
        else if (OperatingSystem.IsWindows())
            _ = SetThreadExecutionState(Continuous);
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint state);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libXss.so.1")]
    private static partial int XScreenSaverQueryExtension(nint display, out int firstEvent, out int firstError);

    [LibraryImport("libXss.so.1")]
    private static partial void XScreenSaverSuspend(nint display, int suspend);
}
