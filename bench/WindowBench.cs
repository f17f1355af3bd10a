namespace Vostrel.Bench;

/// <summary>
/// The whole program in a process of its own: how soon it shows something, what it keeps in memory from the start to
/// the menu after three duels, and whether a duel ever stutters.
/// </summary>
internal static class WindowBench
{
    private const int Duels = 3;

    /// <summary>Each plays the same duels, to within a few frames.</summary>
    private const int Visits = 3;

    /// <summary>Frames by which two visits may differ, and some to spare.</summary>
    private const int Drift = 5;

    public static IEnumerable<Figure> Run()
    {
        var visits = Enumerable.Range(0, Visits).Select(_ => Watch()).ToArray();
        var memory = visits.Select(seen => seen["match-memory"].Concat(seen["menu-memory"]).Max());
        var frames = Enumerable.Range(0, Duels).Select(duel => visits.Select(seen => seen[$"frame-of-duel-{duel}"].ToArray()).ToArray());
        return
        [
            new Figure("first-frame", Middle(visits.Select(seen => seen["first-frame"].First())), "s", 1.5),
            new Figure("match-memory", Middle(memory), "MB", 450),
            new Figure("worst-frame", frames.Max(Longest), "medians", 3),
            // Garbage collections come at another frame in every visit.
            new Figure("worst-collection", Middle(visits.Select(seen => seen["collecting"].Max())), "ms", 16),
        ];
    }

    private static ILookup<string, double> Watch()
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-bench").FullName;
        try
        {
            // This start only creates the saved game, which most players already have.
            Visit.Watch(folder, duels: 0);
            return Visit.Watch(folder, Duels);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// The game's own stutters come at the same place in every visit. The stalls of a shared machine, of which there are
    /// many in a minute, come somewhere else each time.
    /// </summary>
    /// <param name="visits">Frame times of the same duel in each visit.</param>
    /// <returns>The longest frame, in medians.</returns>
    private static double Longest(double[][] visits)
    {
        var longest = Enumerable.Range(0, visits.Min(frames => frames.Length))
            .Max(at => visits.Min(frames => frames[Math.Max(at - Drift, 0)..Math.Min(at + Drift + 1, frames.Length)].Max()));
        return longest / Middle(visits.SelectMany(frames => frames));
    }

    private static double Middle(IEnumerable<double> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
