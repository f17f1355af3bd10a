using System.Diagnostics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Bench;

/// <summary>The longest that any map takes from its name to its finished scene.</summary>
internal static class MapBench
{
    private static readonly string[] Names = ["desert", "snow", "industry", "ruins", "downtown"];

    public static IEnumerable<Figure> Run()
    {
        var longest = 0.0;
        foreach (var name in Names)
        {
            var world = new World(seed: 1) { UsesBackgroundWork = false };
            Maps.Define(world.Scenes);
            var start = Stopwatch.GetTimestamp();
            var load = world.Scenes.Load(name, LoadMode.Additive);
            while (!load.IsDone)
                world.Step(1 / 60f);
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        yield return new Figure("map-load", longest, "ms", 500);
    }
}
