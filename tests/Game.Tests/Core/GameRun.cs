using Vostrel.Desktop;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>One launch of the game without a window: a fresh process as far as the game can tell, with the manager in it.</summary>
public sealed class GameRun : IDisposable
{
    private static readonly DateTime FirstDay = new(2030, 5, 4, 12, 0, 0);

    private double _seconds;

    /// <param name="file">Where the settings live; null keeps them in memory.</param>
    /// <param name="starts">False leaves the manager before its start-up.</param>
    public GameRun(string? file = null, bool starts = true, DeviceInfo? device = null, Action<StoredSettings>? prepare = null, DateTime? now = null)
    {
        Log.Enabled = false;
        FirstValues.Restore();
        GameClock.Elapsed = () => _seconds;
        GameClock.SetServerTime(now ?? FirstDay);

        World = new World(new StoredSettings(file == null ? null : new SqliteSettingsFile(file)), seed: 1, device);
        // A request must not time out because the test machine stalls for a while.
        World.Web.Timeout = TimeSpan.FromMinutes(2);
        prepare?.Invoke(World.Settings);
        Main = AddManager();
        Step();
        Step();
        if (starts)
            Main.StartMain();
    }

    public World World { get; }
    public Main Main { get; }
    public StoredSettings Settings => World.Settings;

    public Main AddManager()
    {
        var holder = new SceneObject("GameManager") { Tag = "MainScript" };
        return holder.Add<Main>(main => main.qualitySettingObj = holder.Add<COrvikDeviceQuality>());
    }

    /// <summary>Sets a name and marks the daily bonus as claimed, so that the menu goes straight to the lobby.</summary>
    public static void GreetPlayer()
    {
        Engine.World.Current.Settings.SetString("PlayerName", "Wren");
        Main.bonusClaimed = 2;
    }

    /// <summary>Lets frames pass; the game clock stands still.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            World.Step(1 / 60f);
    }

    /// <summary>Moves the game clock on, without a frame.</summary>
    public void Wait(TimeSpan time) => _seconds += time.TotalSeconds;

    public void Dispose()
    {
        World.Dispose();
        GameClock.SetServerTime(null);
        Log.Enabled = true;
    }
}
