using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>
/// Counts how often each mouse button goes down, and how far the wheel turns. The window itself only knows how a button is now,
/// and misses a click between two polls; the system reports every press.
/// </summary>
internal sealed unsafe partial class PressCounter : IDisposable
{
    /// <summary>Presses that nobody has taken yet: primary, secondary and middle button.</summary>
    private static readonly int[] Counts = new int[Input.Buttons];

    /// <summary>Notches of the wheel that nobody has taken yet; away from the player is positive. It stays 0 on macOS.</summary>
    private static float _turned;

    private readonly nint _display;
    private readonly uint[] _macCounts = new uint[Input.Buttons];

    public PressCounter()
    {
        Array.Clear(Counts);
        _turned = 0;
        try
        {
            if (OperatingSystem.IsWindows())
                ListenToWindow((nint)Raylib.GetWindowHandle());
            else if (OperatingSystem.IsMacOS())
                TakeMacCounts();
            else if (OperatingSystem.IsLinux())
                _display = ListenToX();
        }
        catch (Exception failure) when (failure is DllNotFoundException or EntryPointNotFoundException)
        {
            Log.Write($"Very short clicks may go unnoticed: {failure.Message}");
        }
    }

    /// <returns>Presses since the last call.</returns>
    public int Take(int button)
    {
        if (_display != 0)
            ReadX();
        else if (OperatingSystem.IsMacOS())
            TakeMacCounts();
        var count = Counts[button];
        Counts[button] = 0;
        return count;
    }

    /// <returns>Notches since the last call.</returns>
    public float TakeWheel()
    {
        if (_display != 0)
            ReadX();
        var turned = _turned;
        _turned = 0;
        return turned;
    }

    public void Dispose()
    {
        if (_display != 0)
            _ = XCloseDisplay(_display);
    }

    // Windows: every message passes through the window procedure, which can be replaced.

    private const int WindowProcedure = -4;
    private const uint LeftDown = 0x201, RightDown = 0x204, MiddleDown = 0x207, WheelTurned = 0x20A;
    private const float WheelNotch = 120;

    /// <summary>The window's original procedure. It is replaced once, for as long as the window lives.</summary>
    private static nint _windowBefore;

    private static void ListenToWindow(nint window)
    {
        if (_windowBefore == 0)
            _windowBefore = SetWindowLong(window, WindowProcedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Receive);
    }

    [UnmanagedCallersOnly]
    private static nint Receive(nint window, uint message, nint first, nint second)
    {
        var button = message switch { LeftDown => 0, RightDown => 1, MiddleDown => 2, _ => -1 };
        if (button >= 0)
            Counts[button]++;
        else if (message == WheelTurned)
            _turned += (short)(first >> 16) / WheelNotch;
        return CallWindowProcedure(_windowBefore, window, message, first, second);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLong(nint window, int index, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProcedure(nint procedure, nint window, uint message, nint first, nint second);

    // macOS: the login session keeps its own counters.

    private static readonly uint[] MacPresses = [1, 3, 25];

    private void TakeMacCounts()
    {
        for (var button = 0; button < Input.Buttons; button++)
        {
            var count = CountMacEvents(0, MacPresses[button]);
            if (_macCounts[button] != 0)
                Counts[button] += (int)(count - _macCounts[button]);
            _macCounts[button] = count;
        }
    }

    [LibraryImport("/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices", EntryPoint = "CGEventSourceCounterForEventType")]
    private static partial uint CountMacEvents(int session, uint type);

    // X11: the window's button events go to GLFW's connection alone, but raw presses go to every program that asks.

    private const int GenericEvent = 35, RawButtonPress = 15, AllPointers = 1;

    /// <summary>Each notch of the wheel is a press of one of these buttons.</summary>
    private const int WheelUp = 4, WheelDown = 5;

    /// <returns>0 where the X server doesn't report raw presses.</returns>
    private static nint ListenToX()
    {
        var display = XOpenDisplay(0);
        if (display == 0)
            return 0;

        // Since XInput 2.1, raw presses also arrive while a window has grabbed the pointer, as this one does for aiming.
        int major = 2, minor = 1;
        if (XQueryExtension(display, "XInputExtension", out _, out _, out _) == 0
            || XIQueryVersion(display, ref major, ref minor) != 0 || major * 10 + minor < 21)
        {
            _ = XCloseDisplay(display);
            return 0;
        }
        var bits = stackalloc byte[4];
        bits[RawButtonPress >> 3] = 1 << (RawButtonPress & 7);
        var mask = new XEventMask(AllPointers, 4, (nint)bits);
        _ = XISelectEvents(display, XDefaultRootWindow(display), ref mask, 1);
        _ = XFlush(display);
        return display;
    }

    private void ReadX()
    {
        XEvent next = default;
        var names = stackalloc byte[16];
        while (XPending(_display) > 0)
        {
            _ = XNextEvent(_display, ref next);
            if (next.Type != GenericEvent || XGetEventData(_display, ref next) == 0)
                continue;
            var pressed = ((XRawEvent*)next.Data)->Button;
            XFreeEventData(_display, ref next);

            // The event has the number of the physical button, and left-handed players may have swapped the buttons.
            var known = XGetPointerMapping(_display, names, 16);
            var name = pressed <= known && pressed is > 0 and <= 16 ? names[pressed - 1] : pressed;
            var button = name switch { 1 => 0, 3 => 1, 2 => 2, _ => -1 };
            if (button >= 0)
                Counts[button]++;
            else if (name is WheelUp or WheelDown)
                _turned += name == WheelUp ? 1 : -1;
        }
    }

    private readonly record struct XEventMask(int Device, int Length, nint Bits);

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct XEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(48)] public nint Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct XRawEvent
    {
        [FieldOffset(56)] public int Button;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int code, out int firstEvent, out int firstError);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, ref XEvent next);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, ref XEvent next);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, ref XEvent next);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetPointerMapping(nint display, byte* names, int count);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, ref int major, ref int minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, ref XEventMask mask, int count);
}
