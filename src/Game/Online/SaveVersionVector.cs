namespace Vostrel.Game;

/// <summary>
/// Tells by which saves progress has come to what it is: a mark for each run of the game that has saved, the latest last, with the
/// number of that run's saves, as in "3fa85f64:12 9b3e780b:2". They go with the progress, to other computers and servers.
/// </summary>
internal static class SaveVersionVector
{
    private const int MostMarks = 500;

    /// <summary>For a run of the game. It is random: a copy of the saved game that is played beside this one gets others.</summary>
    public static string NewRun() => Guid.NewGuid().ToString("N")[..8];

    /// <returns>Empty when nothing has been saved.</returns>
    public static string Last(string marks) => Split(marks).LastOrDefault("");

    public static string WithNextSave(string marks, string run)
    {
        var last = Split(marks).FirstOrDefault(mark => Parse(mark).Run == run, $"{run}:0");
        return Join(Split(marks).Where(mark => mark != last).Append($"{run}:{Parse(last).Saves + 1}"));
    }

    /// <summary>For progress that takes the place of another copy.</summary>
    public static string Join(string replaced, string marks) => Join(Split(replaced).Union(Split(marks)));

    /// <summary>Whether they have come by this save.</summary>
    public static bool Reach(string marks, string save)
    {
        var (run, saves) = Parse(save);
        return save.Length == 0 || Split(marks).Select(Parse).Any(mark => mark.Run == run && mark.Saves >= saves);
    }

    private static string Join(IEnumerable<string> marks) => string.Join(' ', marks.TakeLast(MostMarks));

    /// <summary>Without the runs that have not saved, which were noted too at first.</summary>
    private static IEnumerable<string> Split(string marks) => marks.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(mark => !mark.EndsWith(":0"));

    private static (string Run, int Saves) Parse(string mark) =>
        mark.Split(':') is [var run, var number] && int.TryParse(number, out var saves) ? (run, saves) : (mark, 0);
}
