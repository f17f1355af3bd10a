using System.Runtime.InteropServices;

namespace Vostrel.Desktop;

/// <summary>
/// Tells the window manager of an X11 desktop about full screen, as Raylib only makes the window as large as the monitor.
/// It then keeps the window in front of the panels, behind the one that the player switches to, and on a monitor that is still there.
/// </summary>
internal static unsafe partial class WindowManager
{
    private const int ClientMessage = 33;

    /// <summary>SubstructureRedirectMask and SubstructureNotifyMask: the events that window managers listen to.</summary>
    private const int ToManager = 0x180000;

    /// <summary>Some window managers, such as GNOME's, set the state by themselves, but never remove it.</summary>
    public static void SetFullscreen(bool isOn)
    {
        if (!OperatingSystem.IsLinux())
            return;
        var display = XOpenDisplay(0);
        if (display == 0)
            return;
        // Until the display is closed, no window can disappear: asking for one that is gone would end the game.
        _ = XGrabServer(display);
        var root = XDefaultRootWindow(display);
        var message = new XClientMessage
        {
            Type = ClientMessage,
            // Raylib doesn't tell which one it opened, and another program's may have the focus.
            Window = Read(display, root, "_NET_CLIENT_LIST")
                .FirstOrDefault(window => Read(display, window, "_NET_WM_PID").Contains(Environment.ProcessId)),
            Name = XInternAtom(display, "_NET_WM_STATE", 0),
            Format = 32,
            IsAdded = isOn ? 1 : 0,
            State = XInternAtom(display, "_NET_WM_STATE_FULLSCREEN", 0),
        };
        _ = XSendEvent(display, root, 0, ToManager, ref message);
        _ = XCloseDisplay(display);
    }

    /// <returns>The numbers in a window's property; none if it doesn't have it.</returns>
    private static nint[] Read(nint display, nint window, string property)
    {
        const int most = 4096, anyType = 0;
        var name = XInternAtom(display, property, 0);
        _ = XGetWindowProperty(display, window, name, 0, most, 0, anyType, out _, out _, out var count, out _, out var values);
        var numbers = new ReadOnlySpan<nint>(values, (int)count).ToArray();
        _ = XFree(values);
        return numbers;
    }

    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct XClientMessage
    {
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display;
        public nint Window;
        public nint Name;
        public int Format;
        public nint IsAdded;
        public nint State;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XGrabServer(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowProperty(
        nint display, nint window, nint name, nint start, nint length, int deletes, nint wantedType,
        out nint type, out int format, out nint count, out nint left, out void* values);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(nint display, nint window, int propagates, nint mask, ref XClientMessage message);
}
