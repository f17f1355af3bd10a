using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Vostrel.Engine;
using static SDL.SDL3;

namespace Vostrel.Desktop;

/// <summary>Works around what SDL does wrong on X11.</summary>
internal static unsafe class X11Quirks
{
    private const int Extended = 35;
    private const int ButtonPress = 4, ButtonRelease = 5, RawMotion = 17;
    private const int LastButton = 3;

    /// <summary>Call this before SDL connects to the X server.</summary>
    public static void Install()
    {
        SDL_SetX11EventHook(&CorrectMouse, 0);
        // As the window closes, SDL asks for the frame around it, which the window manager may have removed. By default, that ends the program.
        if (NativeLibrary.TryLoad("libX11.so.6", out var library) && NativeLibrary.TryGetExport(library, "XSetErrorHandler", out var setHandler))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<nint, nint, int>, nint>)setHandler)(&IgnoreError);
        // Without it, SDL only reports where the pointer is.
        if (!NativeLibrary.TryLoad("libXi.so.6", out _))
            Log.Write("libXi is missing: while you aim, the view stops turning as soon as the pointer reaches the window's edge.");
    }

    /// <returns>False if SDL must not read the event.</returns>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool CorrectMouse(nint data, nint next)
    {
        var message = (Event*)next;
        if (message->Type != Extended)
            return true;
        var mouse = (MouseEvent*)message->Data;
        switch (message->Kind)
        {
            // Each click comes from the mouse and again from the pointer that it moves. If both presses come before the first release, or
            // both releases after it, SDL counts two. It reads the wheel's clicks only from the mouse.
            case ButtonPress or ButtonRelease when mouse->Button <= LastButton:
                if (mouse->Device == mouse->Source)
                    return false;
                // SDL wouldn't read the pointer's click either if it came from a pen.
                mouse->Source = mouse->Device;
                break;
            // SDL asks only once whether a device reports movements or positions, but the pointer does as the mouse that moves it. XWayland
            // has one of each.
            case RawMotion:
                mouse->Device = mouse->Source;
                break;
        }
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int IgnoreError(nint display, nint error) => 0;

    /// <summary>XGenericEventCookie, for an event of XInput 2.</summary>
    private readonly record struct Event(int Type, nuint Serial, int IsSent, nint Display, int Extension, int Kind, uint Cookie, nint Data);

    /// <summary>The beginning of XIDeviceEvent and of XIRawEvent.</summary>
    private record struct MouseEvent(int Type, nuint Serial, int IsSent, nint Display, int Extension, int Kind, nuint Time, int Device, int Source, int Button);
}
