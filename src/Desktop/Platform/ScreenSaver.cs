using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Keeps the screen awake while the game runs: whoever looks through binoculars may not touch a key for a minute.</summary>
internal sealed partial class ScreenSaver : IDisposable
{
    private const uint Continuous = 0x80000000;
    private const uint DisplayRequired = 0x00000002;

    private readonly nint _display;

    public ScreenSaver()
    {
        try
        {
            if (OperatingSystem.IsWindows())
            {
                _ = SetThreadExecutionState(Continuous | DisplayRequired);
            }
            else if (OperatingSystem.IsLinux() && (_display = XOpenDisplay(null)) != 0)
            {
                XScreenSaverSuspend(_display, 1);
                _ = XFlush(_display);
            }
            else if (OperatingSystem.IsMacOS())
            {
                // This program ends with the game.
                Process.Start("caffeinate", ["-d", "-w", $"{Environment.ProcessId}"]).Dispose();
            }
        }
        catch (Exception missing) when (missing is DllNotFoundException or Win32Exception)
        {
            Log.Write("The screen may go dark by itself: the system's screen saver library is missing.");
        }
    }

    /// <summary>The system takes the request back with the connection, even after a crash.</summary>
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
    private static partial void XScreenSaverSuspend(nint display, int suspend);
}
