using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>How much faster than real time a whole duel runs without a window, from the first banner to the result.</summary>
internal static class DuelBench
{
    /// <summary>Duels to play: the JIT takes some two seconds to optimise the code.</summary>
    private const int Duels = 80;

    public static IEnumerable<Measurement> Run()
    {
        Log.Enabled = false;
        var best = 0.0;
        for (var duel = 0; duel < Duels; duel++)
            best = Math.Max(best, PlayOne(seed: duel + 1));
        Log.Enabled = true;
        yield return new Measurement("duel-speed", best, "x", 750 / Calibration.Slowness(), HigherIsBetter: true);
    }

    private static double PlayOne(int seed)
    {
        using var world = new World(seed: seed) { UsesBackgroundWork = false };
        (Main.instance, MultiplayerScript.instance) = (null!, null!);
        Main.SetResultScreenOn(false);
        GameProgram.Start(world, "Duel");
        var player = new ScriptedPlayer(world);
        if (!player.Until(() => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true }, 10))
            throw new InvalidOperationException("The duel did not begin.");

        var (from, start) = (player.Played, new WorkTime());
        if (!player.Until(Main.GetIsResultScreenOn))
            throw new InvalidOperationException("The duel did not end.");
        return (player.Played - from) / start.Seconds;
    }
}
