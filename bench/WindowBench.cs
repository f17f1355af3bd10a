namespace Vostrel.Bench;

/// <summary>
/// The whole program in a process of its own: how soon it shows something, what it keeps in memory from the start to
/// the menu after three duels, and whether a duel ever stops for a moment.
/// </summary>
internal static class WindowBench
{
    private const int Duels = 3;

    public static IEnumerable<Figure> Run()
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-bench").FullName;
        try
        {
            // The second start is that of everybody who has played before.
            Visit.Watch(folder, duels: 0);
            var seen = Visit.Watch(folder, Duels);
            return
            [
                new Figure("first-frame", seen["first-picture"].First(), "s", 1.5),
                new Figure("match-memory", seen["match-memory"].Concat(seen["menu-memory"]).Max(), "MB", 420),
                new Figure("worst-frame", seen["longest-frame"].Zip(seen["median-frame"], (longest, median) => longest / median).Max(), "medians", 3),
            ];
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
