using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Protocol;

namespace Vostrel.Desktop;

/// <summary>The native window: feeds the world with time and input, and shows and plays what it holds.</summary>
internal sealed class GameWindow : IDisposable
{
    /// <summary>Seconds for which the screen stays awake after the player has aimed.</summary>
    private const double AwakeTime = 10;

    private readonly Options _options;
    private readonly WindowInput _input;
    private readonly WorldRenderer _worldRenderer;
    private readonly UiRenderer _interface;
    private readonly SoundOutput _sound;
    private readonly ScreenshotAlbum _album;
    private readonly Profile _profile;
    private readonly LocalServices? _services;
    private readonly HttpTransport _network;
    private int _framesSinceLoad = int.MaxValue;
    private bool _isMinimised;
    private bool _isFullscreen;
    private double _aimedAt = double.NegativeInfinity;

    public GameWindow(Options options)
    {
        _options = options;
        Fonts.Prepare();
        NativeWindow.Open(options.Size);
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
        var (width, height) = NativeWindow.Size;
        World.Screen.SetSize(width, height);

        _input = new WindowInput(World);
        _worldRenderer = new WorldRenderer(World);
        _interface = new UiRenderer(World);
        _sound = new SoundOutput(World);

        Task<Uri> Server() => _services?.Address() ?? Task.FromResult(options.Server!);
    }

    public World World { get; }

    /// <summary>A fixed time step in seconds, so that a run can be repeated; null follows the clock.</summary>
    public float? Step { get; init; }

    public void Run()
    {
        var limiter = new FrameLimiter();
        var sceneSince = 0d;
        while (!CloseRequest.IsNew() && !World.IsQuitting)
        {
            // While the player is in another window, this one may still be in sight, but need not wear out a laptop's battery.
            var passed = limiter.Next(rests: _isMinimised || !World.IsFocused && Step == null);
            _input.Read();
            FollowWindow();
            World.Step(Step ?? passed);
            if (_isMinimised)
                continue;

            _worldRenderer.Draw();
            _interface.Draw();
            _album.TakeIfWanted();
            NativeWindow.SwapBuffers();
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
        _sound.Dispose();
        _interface.Dispose();
        _worldRenderer.Dispose();
        NativeWindow.Close();
        World.Live.Close();
        _network.Dispose();
        _services?.Dispose();
        _profile.Dispose();
    }

    /// <summary>Whether a loading screen covers the scene.</summary>
    private bool IsLoading => World.Sound.IsPaused;

    /// <summary>Whether the scene that --shows names is loaded, with no loading screen over it. Always true without that option.</summary>
    private bool HasScene() =>
        _options.Shows == null
        || !IsLoading && World.Scenes.All.Any(scene => scene.Name.StartsWith(_options.Shows, StringComparison.OrdinalIgnoreCase));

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
        // The loading screen is dark for the first 0.6 seconds, which is 36 frames at 60 Hz.
        const int IsShown = 3, IsOldFreed = 6, HasHud = 30;
        if (_framesSinceLoad >= HasHud)
            return;
        // Otherwise the last scene's glyphs would fill up the atlas in the middle of a match.
        if (_framesSinceLoad++ == 0)
            _interface.MakeRoom();
        else if (_framesSinceLoad == IsShown)
            CollectGarbage();
        else if (_framesSinceLoad == IsOldFreed)
        {
            _worldRenderer.FreeForgotten();
            NativeMemory.GiveBack();
        }
        else if (_framesSinceLoad == HasHud && IsLoading)
        {
            // What it took to draw the scope, and what the map's ray tree now holds as well.
            _worldRenderer.ForgetTriangles();
            CollectGarbage();
            NativeMemory.GiveBack();
        }

        static void CollectGarbage() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    private void FollowWindow()
    {
        // The window manager switches full screen as well, and so does the green button on a Mac.
        if (NativeWindow.IsFullscreen != _isFullscreen)
            FullScreen.IsOn = _isFullscreen = !_isFullscreen;
        else if (World.Screen.WantsFullscreen != _isFullscreen)
            NativeWindow.SetFullscreen(_isFullscreen = !_isFullscreen);
        var (width, height) = NativeWindow.Size;
        World.Screen.SetSize(width, height);

        var minimised = NativeWindow.IsMinimised;
        if (minimised != _isMinimised)
        {
            _isMinimised = minimised;
            World.SetPaused(minimised);
        }

        var focused = NativeWindow.IsFocused;
        // A search through the binoculars can take a minute without a key press. A game that is merely left open must let the screen turn off.
        // Some desktops take a moment to answer, so a pointer that is freed for a moment changes nothing.
        if (focused && !minimised && World.Input.WantsCapture)
            _aimedAt = World.Time.RealNow;
        NativeWindow.KeepScreenAwake(World.Time.RealNow < _aimedAt + AwakeTime);
        if (focused == World.IsFocused)
            return;
        if (!focused)
            World.Input.Release();
        World.SetFocused(focused);
    }
}
