namespace Vostrel.Bench;

/// <summary>
/// The whole program in a process of its own: how soon it shows something, what it keeps in memory from the start to
/// the menu after three duels, and whether a duel ever stutters.
/// </summary>
internal static class WindowBench
{
    private const int Duels = 3;

    /// <summary>Each plays the same duels, to within a few frames.</summary>
    private const int Sessions = 3;

    /// <summary>Frames by which two sessions may differ, and some to spare.</summary>
    private const int Drift = 5;

    public static IEnumerable<Measurement> Run()
    {
        var sessions = Enumerable.Range(0, Sessions).Select(_ => Watch()).ToArray();
        var memory = sessions.Select(seen => seen["match-memory"].Concat(seen["menu-memory"]).Max());
        var frames = Enumerable.Range(0, Duels).Select(duel => sessions.Select(seen => seen[$"frame-of-duel-{duel}"].ToArray()).ToArray());
        return
        [
            new Measurement("first-frame", Middle(sessions.Select(seen => seen["first-frame"].First())), "s", 1.5),
            new Measurement("match-memory", Middle(memory), "MB", 450),
            new Measurement("worst-frame", frames.Max(Longest), "medians", 3),
            // Measured apart: worst-frame ignores what comes at a different frame in every session, as garbage collections do.
            new Measurement("worst-collection", Middle(sessions.Select(seen => seen["collecting"].Max())), "ms", 16),
        ];
    }

    private static ILookup<string, double> Watch()
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-bench").FullName;
        try
        {
            // This start only creates the saved game, which most players already have.
            PlaySession.Watch(folder, duels: 0);
            return PlaySession.Watch(folder, Duels);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// The game's own stutters come at the same place in every session. The stalls of a shared machine, of which there are
    /// many in a minute, come somewhere else each time.
    /// </summary>
    /// <param name="sessions">Frame times of the same duel in each session.</param>
    /// <returns>The longest frame, in medians.</returns>
    private static double Longest(double[][] sessions)
    {
        var longest = Enumerable.Range(0, sessions.Min(frames => frames.Length))
            .Max(at => sessions.Min(frames => frames[Math.Max(at - Drift, 0)..Math.Min(at + Drift + 1, frames.Length)].Max()));
        return longest / Middle(sessions.SelectMany(frames => frames));
    }

    private static double Middle(IEnumerable<double> values)
    {
        var sorted = values.Order().ToArray();
        return sorted[sorted.Length / 2];
    }
}
