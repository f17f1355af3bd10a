using System.Numerics;
using Raylib_cs;
using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Protocol;

namespace Vostrel.Desktop;

/// <summary>The native window: feeds the world with time and input, and shows and plays what it holds.</summary>
internal sealed class GameWindow : IDisposable
{
    private const int UsualWidth = 1280;
    private const int UsualHeight = 720;
    private const int MinWidth = 1024;
    private const int MinHeight = 600;

    private readonly Options _options;
    private readonly WindowInput _input;
    private readonly WorldRenderer _worldRenderer;
    private readonly UiRenderer _interface;
    private readonly SoundOutput _sound;
    private readonly ScreenshotAlbum _album;
    private readonly ScreenWakeLock _wakeLock = new();
    private readonly Profile _profile;
    private readonly LocalServices? _services;
    private readonly HttpTransport _network;
    private int _framesSinceLoad = int.MaxValue;
    private bool _isMinimised;
    private bool _isFullscreen;
    private (int Width, int Height) _sizeBefore;

    /// <summary>Of the monitor on which the window was before full screen.</summary>
    private Vector2 _cornerBefore;

    /// <summary>In Raylib's seconds; infinite once the window has asked for its size again.</summary>
    private double _leftFullscreen = double.PositiveInfinity;

    public GameWindow(Options options)
    {
        _options = options;
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        if (!HasDesktop)
            throw new InvalidOperationException("There is no desktop to open a window on.");

        Fonts.Prepare();
        var size = options.Size ?? (UsualWidth, UsualHeight);
        NativeWindow.Open(size.Width, size.Height);
        // A Mac enlarges windows itself.
        if (options.Size == null && !OperatingSystem.IsMacOS())
            size = FollowScaling();
        FitMonitor(size);
        var (width, height) = RoomOnMonitor();
        Raylib.SetWindowMinSize(Math.Min(MinWidth, width), Math.Min(MinHeight, height));
        Raylib.SetExitKey(KeyboardKey.Null);

        GraphicsCard.Load();
        CloseRequest.Listen();

        _profile = Profile.OpenOrAsk(options);
        var (folder, device) = (_profile.Folder, _profile.Device);
        if (options.Server == null)
            _services = new LocalServices(Device.SharedFolder(folder));
        else
            device = device with { AccountKey = PlayerKey.For(device.AccountKey, options.Server) };
        _network = new HttpTransport(Server, device.AccountKey);
        World = new World(_profile.Settings, device: device);
        World.Web.Transport = _network;
        World.Live.Transport = new SignalRTransport(Server, device.AccountKey);
        World.Web.IsPrivate = options.Server is not { IsLoopback: false, Scheme: "http" };
        World.Web.Server = options.Server?.Authority ?? WebClient.HomeServer;
        // The first scene has none before it to forget, and a garbage collection would hold up what loads while the intro plays.
        World.Scenes.Loaded += (scene, _) => _framesSinceLoad = scene.Name == SceneList.First ? int.MaxValue : 0;
        World.OpenLink = Device.OpenLink;
        World.Notify = DesktopNotification.Show;
        World.Album = _album = new ScreenshotAlbum(World);
        World.Screen.SetSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

        _input = new WindowInput(World);
        _worldRenderer = new WorldRenderer(World);
        _interface = new UiRenderer(World);
        _sound = new SoundOutput(World);

        Task<Uri> Server() => _services?.Address() ?? Task.FromResult(options.Server!);
    }

    /// <summary>Whether there is a display to open a window on. Without one, Raylib would end the process.</summary>
    public static bool HasDesktop =>
        !OperatingSystem.IsLinux()
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
        || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    public World World { get; }

    /// <summary>A fixed time step in seconds, so that a run can be repeated; null follows the clock.</summary>
    public float? Step { get; init; }

    public void Run()
    {
        var limiter = new FrameLimiter();
        var sceneSince = 0d;
        while (!CloseRequest.IsNew() && !World.IsQuitting)
        {
            FollowWindow();
            _input.Read();
            // While the player is in another window, this one may still be in sight, but need not wear out a laptop's battery.
            var passed = limiter.Next(rests: _isMinimised || !World.IsFocused && Step == null);
            World.Step(Step ?? passed);
            if (_isMinimised)
            {
                Raylib.PollInputEvents();
                continue;
            }

            Raylib.BeginDrawing();
            _worldRenderer.Draw();
            _interface.Draw();
            _album.Capture();
            Raylib.EndDrawing();
            ForgetLastScene();

            if (!HasScene())
                sceneSince = World.Time.RealNow;
            if (_options.Screenshot is { } path && World.Time.RealNow >= sceneSince + _options.After)
            {
                Screenshot.Save(Screenshot.Take(), path);
                return;
            }
        }
        var language = Localization.CurrentCode;
        SaveOrAsk(World, reason => Question.Ask(language, "Quit unsaved", reason, "Retry", "Quit"));
    }

    public void Dispose()
    {
        _input.Dispose();
        _wakeLock.Dispose();
        _sound.Dispose();
        _interface.Dispose();
        _worldRenderer.Dispose();
        Raylib.CloseWindow();
        World.Live.Close();
        _network.Dispose();
        _services?.Dispose();
        _profile.Dispose();
    }

    /// <summary>Enlarges the window as much as the desktop does everything else on this monitor, such as to 200% on a small one with many pixels.</summary>
    /// <returns>Its new size, which may be more than the monitor has room for.</returns>
    private static (int Width, int Height) FollowScaling()
    {
        // Some desktops report less than 1, for small letters, or even 0.
        var scale = Math.Max(1, Raylib.GetWindowScaleDPI().X);
        var size = (Width: (int)(UsualWidth * scale), Height: (int)(UsualHeight * scale));
        var before = Raylib.GetWindowPosition();
        Raylib.SetWindowSize(size.Width, size.Height);
        // It stays in the middle.
        Raylib.SetWindowPosition((int)before.X - (size.Width - UsualWidth) / 2, (int)before.Y - (size.Height - UsualHeight) / 2);
        return size;
    }

    /// <summary>Maximises a window that fits the monitor barely or not at all, as only the desktop knows what its bars leave free.</summary>
    /// <param name="wanted">The size that the window should have. After full screen, the window itself reports it only some frames later.</param>
    private static void FitMonitor((int Width, int Height) wanted)
    {
        var (width, height) = RoomOnMonitor();
        if (wanted.Width < width && wanted.Height < height)
            return;
        var size = (Width: Math.Min(wanted.Width, width), Height: Math.Min(wanted.Height, height));
        var monitor = Raylib.GetCurrentMonitor();
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowSize(size.Width, size.Height);
        // Windows puts the title bar above this place, where a window that is no longer maximised needs it.
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y + (Raylib.GetMonitorHeight(monitor) - size.Height) / 2);
        Raylib.MaximizeWindow();
    }

    /// <returns>What the desktop's own bars are likely to leave free; no limit when the monitor's size is unknown.</returns>
    private static (int Width, int Height) RoomOnMonitor()
    {
        const float forBars = 0.1f;
        var monitor = Raylib.GetCurrentMonitor();
        var (width, height) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        return width <= 0 || height <= 0 ? (int.MaxValue, int.MaxValue) : (width, (int)(height * (1 - forBars)));
    }

    /// <summary>Whether the scene that --shows names is loaded, with no loading screen over it. Always true without that option.</summary>
    private bool HasScene() =>
        _options.Shows == null
        || !World.Sound.IsPaused && World.Scenes.All.Any(scene => scene.Name.StartsWith(_options.Shows, StringComparison.OrdinalIgnoreCase));

    /// <summary>Saves the progress. If that fails, as on a full disk, the player decides whether to quit without it.</summary>
    /// <param name="ask">Tells the player the reason; returns 0 to try again.</param>
    internal static void SaveOrAsk(World world, Func<string, int> ask)
    {
        while (!world.TryEnd())
        {
            if (ask(ScriptLocalization.Get(SavingNotice.Term(world.Settings.Fault))) != 0)
                return;
        }
    }

    /// <summary>
    /// Once the new scene's meshes are on the GPU, frees the memory that loading needed and that the old scene held.
    /// That takes a moment, which nobody notices behind a match's loading screen or before the menu has moved.
    /// </summary>
    private void ForgetLastScene()
    {
        const int IsShown = 3, IsOldFreed = 6;
        if (_framesSinceLoad >= IsOldFreed)
            return;
        // Otherwise the last scene's glyphs would fill up the atlas in the middle of a match.
        if (_framesSinceLoad++ == 0)
            _interface.MakeRoom();
        else if (_framesSinceLoad == IsShown)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        else if (_framesSinceLoad == IsOldFreed)
        {
            _worldRenderer.FreeForgotten();
            NativeMemory.GiveBack();
        }
    }

    private void SwitchFullscreen()
    {
        _isFullscreen = !_isFullscreen;
        if (OperatingSystem.IsMacOS())
        {
            MacFullscreen.Set(_isFullscreen);
            return;
        }

        var monitor = Raylib.GetCurrentMonitor();
        var corner = Raylib.GetMonitorPosition(monitor);
        // Taken first, since Windows restores a window at once.
        if (_isFullscreen)
            (_sizeBefore, _cornerBefore) = ((Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), corner);
        else
            WindowManager.SetFullscreen(false);
        // A maximised window can't be resized.
        if (Raylib.IsWindowMaximized())
            Raylib.RestoreWindow();
        Raylib.ToggleBorderlessWindowed();
        // Raylib puts full screen in front of all windows, even of the one that the player switches to.
        Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
        if (_isFullscreen)
        {
            WindowManager.SetFullscreen(true);
            return;
        }

        // The window's old place is out of sight if its monitor has been switched off.
        if (corner != _cornerBefore)
        {
            var (left, top) = (Raylib.GetMonitorWidth(monitor) - _sizeBefore.Width, Raylib.GetMonitorHeight(monitor) - _sizeBefore.Height);
            Raylib.SetWindowPosition((int)corner.X + left / 2, (int)corner.Y + top / 2);
        }
        FitMonitor(_sizeBefore);
        _leftFullscreen = Raylib.GetTime();
    }

    /// <summary>
    /// Sway answers the first requests as if the window were still in full screen, and leaves it larger than its tile,
    /// which cuts the menu's buttons off. The next request, whatever its size, gives the window that of the tile.
    /// </summary>
    private void AskSizeAgain()
    {
        const double untilSettled = 0.5;
        if (!OperatingSystem.IsLinux() || Raylib.GetTime() < _leftFullscreen + untilSettled)
            return;
        _leftFullscreen = double.PositiveInfinity;
        if (!_isFullscreen)
            Raylib.SetWindowSize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
    }

    private void FollowWindow()
    {
        if (World.Screen.WantsFullscreen != _isFullscreen)
            SwitchFullscreen();
        AskSizeAgain();
        // The window doesn't report every change of its size.
        World.Screen.SetSize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

        var minimised = Raylib.IsWindowMinimized();
        if (minimised != _isMinimised)
        {
            _isMinimised = minimised;
            World.SetPaused(minimised);
        }

        var focused = Raylib.IsWindowFocused();
        _wakeLock.Hold(focused && !minimised && World.Input.WantsCapture);
        if (focused == World.IsFocused)
            return;
        if (!focused)
            World.Input.Release();
        World.SetFocused(focused);
    }
}
