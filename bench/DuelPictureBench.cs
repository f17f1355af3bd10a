using System.Diagnostics;
using Raylib_cs;
using Vostrel.Desktop;
using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>A whole frame of a running duel at the lowest graphics level, even where the processor draws it.</summary>
internal static class DuelPictureBench
{
    private const int Frames = 90;

    public static IEnumerable<Figure> Run()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
        Raylib.InitWindow(1280, 720, GameTitle.Name);
        Log.Enabled = false;
        var times = Measure();
        Log.Enabled = true;
        Raylib.CloseWindow();
        Array.Sort(times);
        yield return new Figure("duel-picture", times[Frames / 2], "ms", 1000 / 30.0);
    }

    private static double[] Measure()
    {
        using var world = new World(seed: 3) { UsesBackgroundWork = false };
        world.Settings.SetInt("UserSelectedGFX", Main.LOW_END);
        world.Screen.SetSize(1280, 720);
        (Main.instance, MultiplayerScript.instance) = (null!, null!);
        Main.SetResultScreenOn(false);
        GameProgram.Start(world, "Duel");
        var player = new ScriptedPlayer(world);
        player.Until(() => MultiplayerScript.instance.Alive() is { binoCularStatus: true, roundStarted: false }, 20);

        using var picture = new WorldRenderer(world);
        using var ui = new UiRenderer(world);
        var times = new double[Frames];
        for (var frame = -20; frame < Frames; frame++)
        {
            var start = Stopwatch.GetTimestamp();
            world.Step(1 / 30f);
            Raylib.BeginDrawing();
            picture.Draw();
            ui.Draw();
            Raylib.EndDrawing();
            if (frame >= 0)
                times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        return times;
    }
}
