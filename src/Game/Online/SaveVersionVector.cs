namespace Vostrel.Game;

/// <summary>
/// The version vector of the player's progress: an entry for each run of the game that has saved it, the latest last, with the
/// number of that run's saves, as in "3fa85f64:12 9b3e780b:2". It goes with the progress, to other computers and servers.
/// </summary>
internal static class SaveVersionVector
{
    private const int MaxEntries = 500;

    /// <summary>An id for a run of the game. It is random: a copy of the saved game that is played beside this one gets another.</summary>
    public static string NewRun() => Guid.NewGuid().ToString("N")[..8];

    /// <returns>Empty when nothing has been saved.</returns>
    public static string Last(string vector) => Split(vector).LastOrDefault("");

    public static string WithNextSave(string vector, string run)
    {
        var last = Split(vector).FirstOrDefault(entry => Parse(entry).Run == run, $"{run}:0");
        return Join(Split(vector).Where(entry => entry != last).Append($"{run}:{Parse(last).Saves + 1}"));
    }

    /// <summary>The vector of progress that replaces another copy.</summary>
    public static string Join(string replaced, string vector) => Join(Split(replaced).Union(Split(vector)));

    /// <summary>Whether progress with this vector includes this save.</summary>
    public static bool Includes(string vector, string save)
    {
        var (run, saves) = Parse(save);
        return save.Length == 0 || Split(vector).Select(Parse).Any(entry => entry.Run == run && entry.Saves >= saves);
    }

    private static string Join(IEnumerable<string> entries) => string.Join(' ', entries.TakeLast(MaxEntries));

    /// <summary>Leaves out runs that have saved nothing, which an earlier version listed, too.</summary>
    private static IEnumerable<string> Split(string vector) => vector.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(entry => !entry.EndsWith(":0"));

    private static (string Run, int Saves) Parse(string entry) =>
        entry.Split(':') is [var run, var number] && int.TryParse(number, out var saves) ? (run, saves) : (entry, 0);
}
