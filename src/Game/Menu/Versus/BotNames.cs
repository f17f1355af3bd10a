using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The names under which the computer plays, so that it looks like somebody.</summary>
public static class BotNames
{
    /// <summary>The table's first name and its last two are never drawn.</summary>
    private const int First = 1, End = 500;

    private static readonly Lazy<string[]> Names = new(() =>
    {
        using var reader = new StreamReader(typeof(BotNames).Assembly.GetManifestResourceStream("names.txt")!);
        return reader.ReadToEnd().ReplaceLineEndings("\n").Split('\n', StringSplitOptions.RemoveEmptyEntries);
    });

    public static string Any(RandomSource random) => Names.Value[random.Range(First, End)];
}
