using System.Diagnostics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>Launches the game against the real servers, up to the moment at which the menu would load.</summary>
public abstract class OnlineTest : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel").FullName;

    /// <summary>Always signed in to the same account, whatever the device's id.</summary>
    protected DeviceInfo Device { get; set; } = new() { AccountKey = Servers.AccountKey };

    /// <summary>The servers' clock.</summary>
    protected virtual TimeProvider Clock => TimeProvider.System;

    protected Servers Servers { get; private set; } = null!;
    protected string SettingsFile => Path.Combine(_folder, "settings.db");

    protected static COrvikNetworkManager Network => COrvikNetworkManager.instance;
    protected static CommonNoInternetDialog Dialog => CommonNoInternetDialog.instance;
    protected static bool IsDialogUp => Dialog.noInternetObj.IsActive;

    public async Task InitializeAsync() => Servers = await Servers.Start(Path.Combine(_folder, "services"), Clock);

    public async Task DisposeAsync()
    {
        await Servers.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>A launch up to the sign-in; <see cref="Until"/> lets it go on.</summary>
    protected GameRun Launch(Action? prepare = null) =>
        Launch(SettingsFile, Device with { DataFolder = _folder }, Servers, prepare);

    internal static GameRun Launch(string settings, DeviceInfo device, IHttpTransport network, Action? prepare = null)
    {
        var run = new GameRun(settings, starts: false, device);
        run.World.Web.Transport = network;
        OnlineObjects.Build();
        new SceneObject("Start").Add<Starter>();
        prepare?.Invoke();
        run.Main.registerPlayServicesListeners();
        return run;
    }

    protected GameRun LaunchToMenu()
    {
        var run = Launch();
        Until(run, () => Main.calledStartMain);
        return run;
    }

    protected static void Until(GameRun run, Func<bool> condition)
    {
        var start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < TimeSpan.FromMinutes(2), "The game waits for ever.");
            run.Step();
            Thread.Sleep(1);
        }
    }

    /// <summary>Saves the profile and waits until the server has it.</summary>
    protected static void Save(GameRun run)
    {
        Network.UpdateProfile();
        Until(run, () => run.Settings.GetInt("ProfileUnsaved") == 0);
    }

    protected static Task<HttpResponse> Answer(string text) => Task.FromResult(new HttpResponse(System.Text.Encoding.UTF8.GetBytes(text)));

    /// <summary>What the start scene does in its frames.</summary>
    private sealed class Starter : Behaviour
    {
        private bool _hasCalled;

        protected override void Frame()
        {
            var main = Main.instance;
            if (StartScript.NETWORK_STATUS != 0 && !_hasCalled)
            {
                _hasCalled = true;
                if (StartScript.NETWORK_STATUS == 2 && !main.HasZozadiUserID())
                    main.SetOrvikZozadiUserID(main.GetOrvikZozadiDeviceID());
                Network.InitStartCalls();
            }
            if (!main.startLoadingMainSceneFromStartScene)
                return;

            main.startLoadingMainSceneFromStartScene = false;
            main.StartMain();
            if (Network.callResetProfileAfterMain)
                main.resetProfile();
        }
    }
}
