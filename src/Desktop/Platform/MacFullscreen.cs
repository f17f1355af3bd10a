using System.Runtime.InteropServices;
using Raylib_cs;

namespace Vostrel.Desktop;

/// <summary>
/// The full screen of macOS itself, which the window's green button switches as well. Raylib's would lie behind the menu bar and the Dock.
/// </summary>
internal static unsafe partial class MacFullscreen
{
    private const string Runtime = "/usr/lib/libobjc.A.dylib";

    /// <summary>NSWindowStyleMaskFullScreen.</summary>
    private const nint FullscreenStyle = 1 << 14;

    public static void Set(bool isOn)
    {
        var window = (nint)Raylib.GetWindowHandle();
        var wasOn = (Send(window, FindSelector("styleMask"), 0) & FullscreenStyle) != 0;
        if (wasOn != isOn)
            _ = Send(window, FindSelector("toggleFullScreen:"), 0);
    }

    [LibraryImport(Runtime, EntryPoint = "sel_registerName", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindSelector(string name);

    [LibraryImport(Runtime, EntryPoint = "objc_msgSend")]
    private static partial nint Send(nint receiver, nint selector, nint argument);
}
