using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Player names for the computer opponent, so that it passes for a human.</summary>
public static class BotNames
{
    /// <summary>Names at the beginning and the end of the table that are never picked.</summary>
    private const int SkippedFirst = 1, SkippedLast = 2;

    private static readonly Lazy<string[]> Names = new(() =>
    {
        using var reader = new StreamReader(typeof(BotNames).Assembly.GetManifestResourceStream("names.txt")!);
        return reader.ReadToEnd().ReplaceLineEndings("\n").Split('\n', StringSplitOptions.RemoveEmptyEntries);
    });

    public static string Any(RandomSource random) => Names.Value[random.Range(SkippedFirst, Names.Value.Length - SkippedLast)];
}
