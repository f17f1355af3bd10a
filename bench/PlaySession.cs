using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using Vostrel.Desktop;
using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>
/// A play session in the game's own window: from the start to the menu, and from there to some duels and back.
/// It runs in a process of its own, which prints its figures, a line each. Every session goes the same way.
/// </summary>
internal static class PlaySession
{
    public const string Command = "session";

    private const string Menu = MenuScene.Name;

    /// <summary>Seconds that the player rests in the menu.</summary>
    private const float Rest = 3;

    private static bool _isComplete;
    private static ScriptedPlayer _player = null!;
    private static IEnumerator<bool> _course = null!;

    /// <param name="duels">Played one after another, with a rest in the menu before each and after the last.</param>
    /// <returns>False when something failed on the way.</returns>
    public static bool Play(int duels)
    {
        using var window = new GameWindow(new Options { Profile = "session", Size = (1280, 720) }) { Step = 1 / 60f };
        using var world = window.World;
        world.Settings.SetInt("UserSelectedGFX", Main.LOW_END);
        // An experienced player: no question, tutorial or daily bonus gets in the way.
        world.Settings.SetString("PlayerName", "Wren");
        Main.SkipLessons();
        Main.bonusClaimed = 2;
        GameProgram.Start(world);
        _player = new ScriptedPlayer(world);
        _course = Course(world, duels).GetEnumerator();
        world.Post(Step);
        window.Run();
        return _isComplete;
    }

    /// <returns>The session's figures by name, in the order in which it printed them.</returns>
    public static ILookup<string, double> Watch(string folder, int duels)
    {
        // With the game's own settings for the garbage collector.
        var settings = Path.ChangeExtension(typeof(WorldRenderer).Assembly.Location, ".runtimeconfig.json");
        var start = new ProcessStartInfo("dotnet", ["exec", "--runtimeconfig", settings, typeof(PlaySession).Assembly.Location, Command, $"{duels}"])
        {
            RedirectStandardOutput = true,
            Environment = { ["VOSTREL_DATA"] = folder },
        };
        using var process = Process.Start(start)!;
        var lines = process.StandardOutput.ReadToEnd().Split('\n');
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new InvalidOperationException("The session ended early.");
        return lines.Where(line => line.StartsWith("session ", StringComparison.Ordinal))
            .Select(line => line.Split(' '))
            .ToLookup(words => words[1], words => double.Parse(words[2], CultureInfo.InvariantCulture));
    }

    private static void Step()
    {
        var hasMore = false;
        try
        {
            _player.Act();
            hasMore = _course.MoveNext();
            _isComplete = !hasMore;
        }
        finally
        {
            if (hasMore)
                World.Current.Post(Step);
            else
                World.Current.Quit();
        }
    }

    /// <summary>The session as a coroutine: each step lasts one frame.</summary>
    private static IEnumerable<bool> Course(World world, int duels)
    {
        for (var isShown = false; !isShown;)
        {
            world.Album!.Capture(frame => isShown = ShowsSomething(frame));
            yield return true;
        }
        using (var process = Process.GetCurrentProcess())
            Tell("first-frame", (DateTime.Now - process.StartTime).TotalSeconds);

        foreach (var frame in RestInMenu(world))
            yield return frame;
        Tell("menu-memory", Memory());
        for (var duel = 0; duel < duels; duel++)
        {
            world.Random.Restart(duel + 1);
            DuelStart.AgainstComputer();
            while (MultiplayerScript.instance.Alive() is not { doonceLoadingCanvas: true })
                yield return true;

            world.Random.Restart(duel + 1);
            var times = new List<double>();
            var (start, memory) = (Stopwatch.GetTimestamp(), 0.0);
            var (collections, collecting) = (GC.CollectionCount(0), 0.0);
            while (!Main.GetIsResultScreenOn())
            {
                yield return true;
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
                start = Stopwatch.GetTimestamp();
                if (GC.CollectionCount(0) is var count && count != collections)
                {
                    collections = count;
                    collecting = Math.Max(collecting, GC.GetGCMemoryInfo(GCKind.Any).PauseDurations[0].TotalMilliseconds);
                }
                if (times.Count % 60 == 0)
                    memory = Math.Max(memory, Memory());
            }
            foreach (var time in times)
                Tell($"frame-of-duel-{duel}", time);
            Tell("collecting", collecting);
            Tell("match-memory", memory);

            while (world.Scenes.Find(Menu) == null)
            {
                if (MultiplayerScript.instance.Alive() is { doonceresultsscreen: true } && world.Time.Frame % 60 == 0)
                    UIManager.GoBack();
                yield return true;
            }
            foreach (var frame in RestInMenu(world))
                yield return frame;
            Tell("menu-memory", Memory());
        }
    }

    private static IEnumerable<bool> RestInMenu(World world)
    {
        while (world.Scenes.Find(Menu) == null)
            yield return true;
        for (var end = world.Time.RealNow + Rest; world.Time.RealNow < end;)
            yield return true;
    }

    /// <summary>Whether a frame has more than one colour.</summary>
    private static bool ShowsSomething(Texture frame)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(frame.MakePixels());
        return pixels.ContainsAnyExcept(pixels[0]);
    }

    private static double Memory()
    {
        using var process = Process.GetCurrentProcess();
        return process.WorkingSet64 / 1e6;
    }

    private static void Tell(string name, double value) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"session {name} {value:0.00}"));
}
