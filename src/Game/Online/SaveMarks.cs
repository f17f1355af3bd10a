namespace Vostrel.Game;

/// <summary>
/// Tells where a profile comes from: a mark for each run of the game that has led to it, the latest last,
/// with the number of that run's saves, as in "3fa85f64:12 9b3e780b:2". Earlier versions signed with one name and no number.
/// </summary>
internal static class SaveMarks
{
    private const int MostMarks = 500;

    public static string Last(string marks) => marks[(marks.LastIndexOf(' ') + 1)..];

    /// <summary>The name is random: a copy of the saved game has all the old ones too.</summary>
    public static string WithNewRun(string marks) => string.Join(' ', Split(marks).Append($"{Guid.NewGuid().ToString("N")[..8]}:0").TakeLast(MostMarks));

    public static string WithNextSave(string marks)
    {
        var last = Last(marks);
        var (run, saves) = Parse(last);
        return $"{marks[..^last.Length]}{run}:{saves + 1}";
    }

    /// <summary>Whether they have come by this save.</summary>
    public static bool Reach(string marks, string save)
    {
        var (run, saves) = Parse(save);
        return Split(marks).Select(Parse).Any(mark => mark.Run == run && mark.Saves >= saves);
    }

    private static string[] Split(string marks) => marks.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static (string Run, int Saves) Parse(string mark) =>
        mark.Split(':') is [var run, var number] && int.TryParse(number, out var saves) ? (run, saves) : (mark, 0);
}
