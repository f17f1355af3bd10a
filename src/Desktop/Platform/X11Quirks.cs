using System.Numerics;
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
    private const int ButtonPress = 4, ButtonRelease = 5, Motion = 6, RawMotion = 17;
    private const int LastButton = 3;

    /// <summary>The device that last moved the pointer, its values as the X server passed them on, and the pointer's place afterwards.</summary>
    private static (int Device, Vector2 Values, Vector2 Place) s_mover;

    /// <summary>The pointer was last moved by positions, not by movements. SDL would take each for a long movement.</summary>
    public static bool HasPositions { get; private set; }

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
            // Whatever a mouse does comes from the mouse itself and again from the pointer that it moves. SDL reads both, so it would count
            // clicks twice, take one for the copy of another, and miss the wheel's first notch. The pointer alone tells all.
            case Motion or ButtonPress or ButtonRelease when mouse->Device == mouse->Source:
                if (message->Kind == Motion)
                {
                    var place = FirstTwo(((PointerEvent*)mouse)->Axes, ((PointerEvent*)mouse)->Values);
                    // A position puts the pointer exactly there, a movement takes it exactly that much further. If both are true, as from the
                    // corner (0, 0), or neither, as at an edge, the last answer stands.
                    if (s_mover.Values != default && place != default && s_mover.Place != default)
                        HasPositions = place == s_mover.Values || HasPositions && place - s_mover.Place != s_mover.Values;
                    // As long as no device has moved the pointer, it is another program that says where it goes, such as xdotool.
                    HasPositions |= s_mover.Device == 0;
                    s_mover.Place = place;
                }
                return false;
            // A wheel also has an axis, which SDL would read here as well. 0 is no device.
            case Motion:
                mouse->Source = 0;
                break;
            // SDL would ignore a pen's clicks, and the wheel's, which are marked as copies of its axis.
            case ButtonPress or ButtonRelease:
                mouse->Source = mouse->Device;
                if (mouse->Button > LastButton)
                    ((PointerEvent*)mouse)->Flags = 0;
                break;
            // SDL asks each device only once whether it reports movements or positions. The pointer reports what its present mouse does, so SDL
            // is given the mouse itself. XWayland, for one, has a mouse of each kind.
            case RawMotion:
                mouse->Device = mouse->Source;
                var raw = (RawEvent*)mouse;
                // A virtual machine's wheel may be a device of its own.
                if ((*(byte*)raw->Axes.Data & 3) == 0)
                    break;
                // Movements may be negative, positions aren't. XWayland's positions don't count, since its pointer can be captured. They are
                // passed on far larger than they were sent.
                var (sent, values) = (FirstTwo(raw->Axes, raw->Sent), FirstTwo(raw->Axes, raw->Values));
                HasPositions &= mouse->Source == s_mover.Device && sent is { X: >= 0, Y: >= 0 };
                (s_mover.Device, s_mover.Values) = (mouse->Source, Vector2.Distance(values, sent) < sent.Length() ? values : default);
                break;
        }
        return true;
    }

    /// <returns>Zero unless both axes have changed on which a mouse moves.</returns>
    private static Vector2 FirstTwo(Bits axes, nint values) =>
        (*(byte*)axes.Data & 3) == 3 ? new((float)((double*)values)[0], (float)((double*)values)[1]) : default;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int IgnoreError(nint display, nint error) => 0;

    /// <summary>XGenericEventCookie, for an event of XInput 2.</summary>
    private readonly record struct Event(int Type, nuint Serial, int IsSent, nint Display, int Extension, int Kind, uint Cookie, nint Data);

    /// <summary>The beginning of XIDeviceEvent and of XIRawEvent.</summary>
    private record struct MouseEvent(int Type, nuint Serial, int IsSent, nint Display, int Extension, int Kind, nuint Time, int Device, int Source, int Button);

    /// <summary>XIDeviceEvent, as far as the axes that have changed and their values.</summary>
    private record struct PointerEvent(
        MouseEvent Mouse, nint Root, nint Window, nint Child, double RootX, double RootY, double X, double Y, int Flags, Bits Buttons, Bits Axes, nint Values);

    /// <summary>XIRawEvent. What the device sent comes after what the X server made of it.</summary>
    private record struct RawEvent(MouseEvent Mouse, Bits Axes, nint Values, nint Sent);

    private record struct Bits(int Bytes, nint Data);
}
