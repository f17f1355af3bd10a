using System.Diagnostics;
using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Bench;

/// <summary>
/// Proves that a refactoring has changed nothing: plays many games with fixed seeds, records the whole game state in each
/// frame, and compares that with another recording.
/// </summary>
internal static class FrameBench
{
    public const string Command = "frames";

    /// <param name="arguments">A folder to record into; or two recordings to compare, and any fields that are meant to differ. "play" records a single game.</param>
    /// <returns>False when two recordings differ or a game could not be played.</returns>
    public static bool Run(string[] arguments)
    {
        switch (arguments)
        {
            case [var folder] when !folder.StartsWith('-'):
                return Record(folder);
            case ["play", var game, var file]:
                return Play(game, file);
            case [var before, var after, .. var changed]:
                return Compare(before, after, changed);
            default:
                Console.WriteLine("bench frames FOLDER           records all games\nbench frames BEFORE AFTER     compares two recordings; fields that are meant to differ can follow, as Main.playerName");
                return false;
        }
    }

    /// <summary>Each game runs in a process of its own, so that none starts with static state that another has left.</summary>
    private static bool Record(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var old in Directory.GetFiles(folder, "*.frames"))
            File.Delete(old);
        var isComplete = true;
        Parallel.ForEach(RecordedGames.All.Keys, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, game =>
        {
            using var process = Process.Start("dotnet", ["exec", typeof(FrameBench).Assembly.Location, Command, "play", game, FileOf(folder, game)]);
            process.WaitForExit();
            if (process.ExitCode != 0)
                isComplete = false;
        });
        return isComplete;
    }

    private static bool Play(string game, string file)
    {
        Log.Enabled = false;
        using var player = new RecordedPlayer();
        RecordedGames.All[game](player);
        player.Recording.Save(file);
        Console.WriteLine($"{game}: {player.Recording.Frames} frames{(World.Current.ErrorCount > 0 ? $", {World.Current.ErrorCount} errors" : "")}");
        return true;
    }

    private static bool Compare(string before, string after, string[] changed)
    {
        if (Array.Find([before, after], folder => !Directory.Exists(folder)) is { } missing)
        {
            Console.Error.WriteLine($"There is no recording in {missing}. Make one with: bench frames {missing}");
            return false;
        }

        string[] Games(string folder) => [.. Directory.GetFiles(folder, "*.frames").Select(file => Path.GetFileNameWithoutExtension(file)).Order(StringComparer.Ordinal)];

        var games = Games(before).Intersect(Games(after)).ToArray();
        var (same, frames) = (0, 0);
        foreach (var game in games)
        {
            var (first, second) = (new RecordedGame(FileOf(before, game)), new RecordedGame(FileOf(after, game)));
            if (RecordedGame.Compare(first, second, changed) is { } difference)
            {
                Console.WriteLine($"{game}: differs from frame {difference.Frame} on, in {string.Join(", ", difference.Fields.Take(12))}{(difference.Fields.Length > 12 ? " …" : "")}");
                continue;
            }
            same++;
            frames += first.Frames;
        }
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{same} of {games.Length} games are the same, over {frames:N0} frames."));
        return same == games.Length;
    }

    private static string FileOf(string folder, string game) => Path.Combine(folder, game + ".frames");
}
