using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The names under which the computer plays, so that it looks like somebody.</summary>
public static class BotNames
{
    /// <summary>At the table's beginning and at its end: they are never picked.</summary>
    private const int SkippedFirst = 1, SkippedLast = 2;

    private static readonly Lazy<string[]> Names = new(() =>
    {
        using var reader = new StreamReader(typeof(BotNames).Assembly.GetManifestResourceStream("names.txt")!);
        return reader.ReadToEnd().ReplaceLineEndings("\n").Split('\n', StringSplitOptions.RemoveEmptyEntries);
    });

    public static string Any(RandomSource random) => Names.Value[random.Range(SkippedFirst, Names.Value.Length - SkippedLast)];
}
