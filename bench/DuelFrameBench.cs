using System.Diagnostics;
using Vostrel.Desktop;
using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>
/// What a frame of a duel costs at the lowest graphics level, through the binoculars and through the scope. The duel is in the desert's
/// salt works, the dearer of its two looks. The bounds hold for software rendering, too.
/// </summary>
internal static class DuelFrameBench
{
    private const int Frames = 60;
    private const int Rounds = 5;
    private const float Frame = 1 / 60f;

    /// <summary>60 frames a second on the machine where the bounds were set.</summary>
    private const double MaxBinocularFrame = 1000 / 60.0;
    private const double MaxScopeFrame = 13;

    public static IEnumerable<Measurement> Run()
    {
        DrawBench.OpenWindow();
        Log.Enabled = false;
        var figures = Measure();
        Log.Enabled = true;
        NativeWindow.Close();
        return figures;
    }

    private static Measurement[] Measure()
    {
        using var world = new World(seed: 3) { UsesBackgroundWork = false };
        world.Settings.SetInt("UserSelectedGFX", Main.LOW_END);
        world.Settings.SetInt("OldDesertToLoad", 1);
        world.Screen.SetSize(1280, 720);
        (Main.instance, MultiplayerScript.instance) = (null!, null!);
        Main.SetResultScreenOn(false);
        GameProgram.Start(world, "Duel");
        var player = new ScriptedPlayer(world);
        using var renderer = new WorldRenderer(world);
        using var ui = new UiRenderer(world);

        player.Until(() => MultiplayerScript.instance.Alive() is { binoCularStatus: true, roundStarted: false }, 20);
        var binoculars = Typical(Show);
        var garbage = DrawBench.Garbage(Frames, Show);
        player.Until(() => MultiplayerScript.instance.scopeStatus, 20);
        var scope = Typical(Show);
        garbage = Math.Max(garbage, DrawBench.Garbage(Frames, Show));
        return
        [
            new Measurement("duel-frame", binoculars, "ms", MaxBinocularFrame * Calibration.Slowness()),
            new Measurement("scope-frame", scope, "ms", MaxScopeFrame * Calibration.Slowness()),
            new Measurement("duel-garbage", garbage, "bytes", 0),
        ];

        void Show()
        {
            world.Step(Frame);
            renderer.Draw();
            ui.Draw();
            NativeWindow.SwapBuffers();
        }
    }

    /// <returns>The median frame time of the fastest round, since other programs slow down the rest.</returns>
    private static double Typical(Action show)
    {
        var best = double.PositiveInfinity;
        var times = new double[Frames];
        for (var round = 0; round < Rounds; round++)
        {
            for (var frame = 0; frame < Frames; frame++)
            {
                var start = Stopwatch.GetTimestamp();
                show();
                times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            Array.Sort(times);
            best = Math.Min(best, times[Frames / 2]);
        }
        return best;
    }
}
