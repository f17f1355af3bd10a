using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Bench;

/// <summary>How long the slowest map takes to load.</summary>
internal static class MapBench
{
    /// <summary>The fastest round of each map counts.</summary>
    private const int Rounds = 5;

    private static readonly string[] Names = ["desert", "snow", "industry", "ruins", "downtown"];

    public static IEnumerable<Measurement> Run()
    {
        // The maps take turns, since the last one stays cached.
        var rounds = Enumerable.Range(0, Rounds).Select(_ => Names.Select(Load).ToArray()).ToArray();
        var longest = Names.Select((_, map) => rounds.Min(times => times[map])).Max();
        yield return new Measurement("map-load", longest, "ms", 125 * Calibration.Slowness());
    }

    private static double Load(string name)
    {
        var world = new World(seed: 1) { UsesBackgroundWork = false };
        Maps.Define(world.Scenes);
        var start = new WorkTime();
        var load = world.Scenes.Load(name, LoadMode.Additive);
        while (!load.IsDone)
            world.Step(1 / 60f);
        return 1000 * start.Seconds;
    }
}
