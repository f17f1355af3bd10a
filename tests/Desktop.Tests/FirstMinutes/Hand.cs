using System.Runtime.InteropServices;

namespace Vostrel.Desktop.Tests;

/// <summary>A hand on the display's mouse and keyboard. The X server sends what it does to whichever window is under the pointer or has the focus.</summary>
internal sealed partial class Hand(string name) : IDisposable
{
    private readonly nint _display = OpenDisplay(name) is not 0 and var display ? display : throw new InvalidOperationException($"There is no display {name}.");

    public void Dispose() => _ = CloseDisplay(_display);

    public void MoveTo(Spot place) => Done(MovePointer(_display, -1, place.X, place.Y, 0));

    /// <summary>Puts the pointer there without a mouse, as some programs do.</summary>
    public void PutPointer(Spot place) => Done(WarpPointer(_display, 0, RootOf(_display), 0, 0, 0, 0, place.X, place.Y));

    public void MoveBy(int right, int down) => Done(MovePointerBy(_display, right, down, 0));

    /// <param name="button">1 left, 3 right, 4 a notch of the wheel away from the player.</param>
    public void SetButton(uint button, bool isDown) => Done(SendButton(_display, button, isDown ? 1 : 0, 0));

    /// <param name="key">The X server's name for it, such as space.</param>
    public void SetKey(string key, bool isDown) => Done(SendKey(_display, CodeOf(_display, SymbolOf(key)), isDown ? 1 : 0, 0));

    /// <summary>Presses the close button that a desktop draws at the top of the window in front.</summary>
    /// <returns>False when there is no such window.</returns>
    public unsafe bool CloseWindow()
    {
        const int ClientMessage = 33;
        _ = GetFocus(_display, out var window, out _);
        // 0 and 1 stand for no window, and Xlib would end this process over a message to them.
        if (window <= 1)
            return false;
        var message = stackalloc nint[24];
        new Span<nint>(message, 24).Clear();
        message[0] = ClientMessage;
        message[4] = window;
        message[5] = AtomOf(_display, "WM_PROTOCOLS", 0);
        message[6] = 32;
        message[7] = AtomOf(_display, "WM_DELETE_WINDOW", 0);
        Done(Send(_display, window, 0, 0, message));
        return true;
    }

    /// <summary>Does to the window in front what a desktop does to it when the player presses its button for that.</summary>
    public unsafe void SetMinimised(bool isMinimised)
    {
        const nint Normal = 1, Iconic = 3;
        _ = GetFocus(_display, out var window, out _);
        var state = stackalloc nint[] { isMinimised ? Iconic : Normal, 0 };
        var name = AtomOf(_display, "WM_STATE", 0);
        Done(SetProperty(_display, window, name, name, 32, 0, state, 2));
    }

    public void ResizeWindow(int width, int height)
    {
        _ = GetFocus(_display, out var window, out _);
        Done(Resize(_display, window, (uint)width, (uint)height));
    }

    private void Done(int status)
    {
        if (status == 0)
            throw new InvalidOperationException("The X server takes no events from programs.");
        _ = Sync(_display, 0);
    }

    private const string X11 = "libX11.so.6", Test = "libXtst.so.6";

    [LibraryImport(X11, EntryPoint = "XOpenDisplay", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint OpenDisplay(string name);

    [LibraryImport(X11, EntryPoint = "XCloseDisplay")]
    private static partial int CloseDisplay(nint display);

    [LibraryImport(X11, EntryPoint = "XSync")]
    private static partial int Sync(nint display, int discards);

    [LibraryImport(X11, EntryPoint = "XDefaultRootWindow")]
    private static partial nint RootOf(nint display);

    [LibraryImport(X11, EntryPoint = "XWarpPointer")]
    private static partial int WarpPointer(nint display, nint from, nint to, int fromX, int fromY, uint fromWidth, uint fromHeight, int x, int y);

    [LibraryImport(X11, EntryPoint = "XStringToKeysym", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint SymbolOf(string key);

    [LibraryImport(X11, EntryPoint = "XKeysymToKeycode")]
    private static partial byte CodeOf(nint display, nuint symbol);

    [LibraryImport(X11, EntryPoint = "XInternAtom", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint AtomOf(nint display, string name, int onlyIfExists);

    [LibraryImport(X11, EntryPoint = "XGetInputFocus")]
    private static partial int GetFocus(nint display, out nint window, out int revertsTo);

    [LibraryImport(X11, EntryPoint = "XResizeWindow")]
    private static partial int Resize(nint display, nint window, uint width, uint height);

    [LibraryImport(X11, EntryPoint = "XChangeProperty")]
    private static unsafe partial int SetProperty(nint display, nint window, nint name, nint type, int bits, int mode, nint* values, int count);

    [LibraryImport(X11, EntryPoint = "XSendEvent")]
    private static unsafe partial int Send(nint display, nint window, int propagates, nint mask, nint* message);

    [LibraryImport(Test, EntryPoint = "XTestFakeMotionEvent")]
    private static partial int MovePointer(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport(Test, EntryPoint = "XTestFakeRelativeMotionEvent")]
    private static partial int MovePointerBy(nint display, int x, int y, nuint delay);

    [LibraryImport(Test, EntryPoint = "XTestFakeButtonEvent")]
    private static partial int SendButton(nint display, uint button, int isDown, nuint delay);

    [LibraryImport(Test, EntryPoint = "XTestFakeKeyEvent")]
    private static partial int SendKey(nint display, uint code, int isDown, nuint delay);
}
