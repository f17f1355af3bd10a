using System.Buffers.Binary;
using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using Vostrel.Game;
using static SDL.SDL3;

namespace Vostrel.Desktop;

/// <summary>
/// The program's one window, with its OpenGL context. Sizes are in pixels, unless they are called points: on a Mac's Retina display,
/// a point is two pixels wide.
/// </summary>
internal static unsafe partial class NativeWindow
{
    private const int UsualWidth = 1280;
    private const int UsualHeight = 720;

    /// <summary>With its borders, the window fits into half of a monitor that is 1920 wide.</summary>
    private const int MinWidth = 940;

    private const int MinHeight = 600;
    private const int TitleBarHeight = 40;

    /// <summary>Held while the sound's thread starts SDL's audio. SDL must not read events at the moments when that begins and ends.</summary>
    public static readonly Lock EventLock = new();

    private static readonly TimeSpan SoundTimeout = TimeSpan.FromSeconds(2);

    /// <summary>Runs while events have to wait for the sound.</summary>
    private static Stopwatch? s_soundWait;

    private static SDL_Window* s_window;
    private static SDL_GLContextState* s_context;
    private static SDL_Cursor* s_hand;

    /// <summary>The window's place before full screen.</summary>
    private static SDL_Rect? s_placeBefore;

    /// <summary>The monitor that the window went to fill.</summary>
    private static SDL_Rect? s_monitorBefore;

    private static bool s_wasMaximised;

    /// <summary>The window only covers the monitor, since there is no window manager, or one that knows no full screen.</summary>
    private static bool s_coversMonitor;

    public static (int Width, int Height) Size
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(s_window, &width, &height);
            return (width, height);
        }
    }

    private static bool IsWaylandSession => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>In points, without the title bar.</summary>
    private static SDL_Rect Place
    {
        get
        {
            SDL_Rect place;
            SDL_GetWindowPosition(s_window, &place.x, &place.y);
            SDL_GetWindowSize(s_window, &place.w, &place.h);
            return place;
        }
        set
        {
            SDL_SetWindowSize(s_window, value.w, value.h);
            SDL_SetWindowPosition(s_window, value.x, value.y);
        }
    }

    private static SDL_Rect MonitorPlace
    {
        get
        {
            SDL_Rect place;
            SDL_GetDisplayBounds(SDL_GetDisplayForWindow(s_window), &place);
            return place;
        }
    }

    /// <summary>Pixels for each point.</summary>
    public static float Density => SDL_GetWindowPixelDensity(s_window);

    public static bool IsFocused => Has(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);
    public static bool IsMinimised => Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    /// <summary>The size of the window's monitor, and its refresh rate in hertz; 0 where the system doesn't tell.</summary>
    public static (int Width, int Height, float RefreshRate) Monitor
    {
        get
        {
            var mode = SDL_GetDesktopDisplayMode(SDL_GetDisplayForWindow(s_window));
            return mode == null ? default : ((int)(mode->w * mode->pixel_density), (int)(mode->h * mode->pixel_density), mode->refresh_rate);
        }
    }

    public static bool IsFullscreen => Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) || s_coversMonitor;

    /// <summary>
    /// The pointer goes where a virtual machine, a remote desktop or a drawing tablet says, and can't be put elsewhere. XWayland's can always
    /// be captured.
    /// </summary>
    public static bool HasPointerPositions => X11Quirks.HasPositions && !IsWaylandSession;

    /// <param name="size">In points; null for the usual one, enlarged as much as the desktop enlarges everything else.</param>
    /// <exception cref="InvalidOperationException">There is no desktop, or no OpenGL 3.3.</exception>
    public static void Open((int Width, int Height)? size = null, bool isHidden = false)
    {
        SetHints();
        if (OperatingSystem.IsLinux())
            X11Quirks.Install();
        Require(SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO));
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);
        // The world is drawn into a framebuffer of its own.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);

        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        var monitor = SDL_GetPrimaryDisplay();
        var scale = MathF.Max(SDL_GetDisplayContentScale(monitor), 1);
        var (width, height) = size ?? ((int)(UsualWidth * scale), (int)(UsualHeight * scale));
        // What the desktop's own bars leave free.
        SDL_Rect room;
        if (!isHidden && SDL_GetDisplayUsableBounds(monitor, &room) && (width >= room.w || height >= room.h - TitleBarHeight * scale))
        {
            flags |= SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;
            (width, height) = (Math.Min(width, room.w), Math.Min(height, room.h - (int)(TitleBarHeight * scale)));
        }

        s_window = SDL_CreateWindow(GameTitle.Name, width, height, flags);
        Require(s_window != null);
        // Some window managers would put it into a corner.
        if ((flags & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) == 0)
            SDL_SetWindowPosition(s_window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);
        s_context = SDL_GL_CreateContext(s_window);
        Require(s_context != null);
        SDL_GL_SetSwapInterval(1);
        SDL_SetWindowMinimumSize(s_window, Math.Min(MinWidth, width), Math.Min(MinHeight, height));
        s_hand = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);
        SetTextInput(true);
        SetIcon();
        // Only now: without a window manager, SDL waits a second for each change of a maximised window in sight.
        if (!isHidden)
            SDL_ShowWindow(s_window);
    }

    public static void Close()
    {
        SDL_DestroyCursor(s_hand);
        SDL_GL_DestroyContext(s_context);
        SDL_DestroyWindow(s_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <returns>An OpenGL function's address; 0 if the driver doesn't have it.</returns>
    public static nint FindFunction(string name) => SDL_GL_GetProcAddress(name);

    /// <summary>Shows the frame that has been drawn.</summary>
    public static void SwapBuffers() => SDL_GL_SwapWindow(s_window);

    public static void SetFullscreen(bool isOn)
    {
        var (before, isMaximised) = (Place, Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED));
        SDL_SetWindowFullscreen(s_window, isOn);
        var isAnswered = IsSoon(() => Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == isOn, seconds: 1);
        s_coversMonitor = isOn && !isAnswered;
        if (isOn)
        {
            (s_placeBefore, s_monitorBefore, s_wasMaximised) = (before, MonitorPlace, isMaximised);
            if (s_coversMonitor)
                Place = MonitorPlace;
            // Sway gives the window its tile's size first, and the monitor's when asked again a little later.
            for (var tries = 0; tries < 3 && IsWaylandSession && !IsSoon(() => FillsMonitor, seconds: 0.3); tries++)
                AskForSize(MonitorPlace);
            return;
        }

        // GNOME forgets the place of a window that hardly fits the monitor. Without a window manager, nobody remembers it.
        if (s_placeBefore is { } place && !IsSoon(() => Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) || Place.Equals(place), seconds: 0.2))
            Place = place;
        KeepOn(monitor: before);
        // If the window is maximised already, SDL would wait a second for that at the next full screen. A Mac maximises it by itself a moment
        // later; asking as well would undo that.
        if (s_wasMaximised && !Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) && !OperatingSystem.IsMacOS())
            SDL_MaximizeWindow(s_window);
        (s_placeBefore, s_monitorBefore, s_wasMaximised) = (null, null, false);
    }

    /// <returns>False when nothing more has happened.</returns>
    public static bool TryReadEvent(out SDL_Event next)
    {
        next = default;
        if (EventLock.TryEnter())
            s_soundWait = null;
        // If the system's sound hangs, the player can still play and quit.
        else if ((s_soundWait ??= Stopwatch.StartNew()).Elapsed < SoundTimeout)
            return false;
        try
        {
            fixed (SDL_Event* read = &next)
                return SDL_PollEvent(read);
        }
        finally
        {
            if (EventLock.IsHeldByCurrentThread)
                EventLock.Exit();
        }
    }

    /// <summary>Hides the pointer and takes all that the mouse does, or shows it again, in the middle.</summary>
    public static void CapturePointer(bool isOn)
    {
        // A pointer that follows a tablet can't be held in the middle of the window, only inside it.
        var staysFree = HasPointerPositions;
        SDL_SetWindowMouseGrab(s_window, isOn && staysFree);
        _ = isOn && staysFree ? SDL_HideCursor() : SDL_ShowCursor();
        // SDL only captures a pointer that is over the window, and XWayland only moves a hidden one.
        if (IsFocused && !staysFree)
            SDL_WarpMouseInWindow(s_window, Place.w / 2f, Place.h / 2f);
        SDL_SetWindowRelativeMouseMode(s_window, isOn && !staysFree);
    }

    /// <summary>Which edges of the window a place in it touches: 1 for the right or upper one, -1 for the left or lower one.</summary>
    public static Vector2 EdgeAt(float x, float y) => new(x < 1 ? -1 : x >= Place.w - 1 ? 1 : 0, y < 1 ? 1 : y >= Place.h - 1 ? -1 : 0);

    /// <param name="isHand">A pointing hand, as over a button; otherwise the desktop's usual pointer.</param>
    public static void SetCursor(bool isHand) => SDL_SetCursor(isHand ? s_hand : SDL_GetDefaultCursor());

    /// <summary>Keys type text, through the player's input method if there is one. Otherwise they are only keys.</summary>
    public static void SetTextInput(bool isOn)
    {
        if (isOn)
            SDL_StartTextInput(s_window);
        else
            SDL_StopTextInput(s_window);
    }

    /// <summary>Keeps the screen from turning off by itself.</summary>
    public static void KeepScreenAwake(bool isOn)
    {
        if (isOn)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }

    private static void SetHints()
    {
        SDL_SetAppMetadata(GameTitle.Name, null, GameTitle.Name);
        // X11 first, in a Wayland session through XWayland: GNOME gives Wayland's windows no title bar, and Wayland never reports a
        // minimised one. Without a session, Wayland's library would print an error.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, IsWaylandSession ? "x11,wayland" : "x11");
        // Otherwise KDE takes away the whole desktop's shadows and transparency.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"u8);
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        // The click that brings the window to the front also presses the button under it.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // On a Mac, the view turns as fast as the pointer would move. Elsewhere, it follows the mouse itself, without the pointer's acceleration.
        if (OperatingSystem.IsMacOS())
            SDL_SetHint(SDL_HINT_MOUSE_RELATIVE_SYSTEM_SCALE, "1"u8);
    }

    /// <summary>
    /// Brings the window back onto the monitor, smaller if need be, when it is elsewhere or a new resolution has cut it off.
    /// Its own monitor may have been switched off, which SDL doesn't notice.
    /// </summary>
    private static void KeepOn(SDL_Rect monitor)
    {
        var place = Place;
        var middle = new SDL_Point { x = place.x + place.w / 2, y = place.y + place.h / 2 };
        SDL_Rect seen;
        SDL_GetRectIntersection(&place, &monitor, &seen);
        var isResized = s_monitorBefore is { } old && (old.w, old.h) != (monitor.w, monitor.h);
        if (SDL_PointInRect(&middle, &monitor) && (!isResized || seen.Equals(place)))
            return;
        // The title bar stays in sight.
        (place.w, place.h) = (Math.Min(place.w, monitor.w), Math.Min(place.h, monitor.h - TitleBarHeight));
        (place.x, place.y) = (monitor.x + (monitor.w - place.w) / 2, monitor.y + Math.Max((monitor.h - place.h) / 2, TitleBarHeight));
        Place = place;
    }

    /// <summary>Asks the window manager for a size, which SDL doesn't in full screen.</summary>
    private static void AskForSize(SDL_Rect place)
    {
        var properties = SDL_GetWindowProperties(s_window);
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display != 0)
            _ = XResizeWindow(display, (nint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0), (uint)place.w, (uint)place.h);
    }

    private static bool FillsMonitor => (Place.w, Place.h) == (MonitorPlace.w, MonitorPlace.h);

    /// <summary>Waits for the window manager.</summary>
    private static bool IsSoon(Func<bool> isDone, double seconds)
    {
        for (var wait = Stopwatch.StartNew(); !isDone() && wait.Elapsed.TotalSeconds < seconds; SDL_Delay(1))
            SDL_SyncWindow(s_window);
        return isDone();
    }

    private static bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(s_window) & flag) != 0;

    private static void Require(bool works)
    {
        if (!works)
            throw new InvalidOperationException($"No window could be opened: this needs a desktop with OpenGL 3.3. ({SDL_GetError()})");
    }

    /// <summary>Shows the program's icon in the taskbar and in the list of windows. On Windows, SDL finds it in the program by itself.</summary>
    private static void SetIcon()
    {
        if (OperatingSystem.IsWindows())
            return;
        using var resource = typeof(NativeWindow).Assembly.GetManifestResourceStream("Vostrel.ico")!;
        var file = new byte[resource.Length];
        resource.ReadExactly(file);

        // A table of 16 bytes for each size, which ends with the place of its PNG. SDL only passes on one size, so it gets the largest, the last.
        var sizes = BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(4));
        var start = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(2 + 16 * sizes));
        fixed (byte* png = &file[start])
        {
            var icon = SDL_LoadPNG_IO(SDL_IOFromConstMem((nint)png, (nuint)(file.Length - start)), true);
            SDL_SetWindowIcon(s_window, icon);
            SDL_DestroySurface(icon);
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XResizeWindow(nint display, nint window, uint width, uint height);
}
