using System.Diagnostics;
using System.Globalization;
using Vostrel.Desktop;

namespace Vostrel.Bench;

/// <summary>The whole program in a process of its own: how soon it shows something, and what a match keeps in memory.</summary>
internal static class WindowBench
{
    private const int MatchSeconds = 12;

    public static IEnumerable<Figure> Run()
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-bench").FullName;
        Start(folder, "Start", 1, _ => { });
        var firstPicture = 0.0;
        Start(folder, "Start", 1, line =>
        {
            if (line.StartsWith("First picture after ", StringComparison.Ordinal))
                firstPicture = double.Parse(line.Split(' ')[3], CultureInfo.InvariantCulture);
        });
        yield return new Figure("first-frame", firstPicture / 1000, "s", 1.5);

        var memory = Start(folder, "Duel", MatchSeconds, _ => { });
        yield return new Figure("match-memory", memory / 1e6, "MB", 400);
        Directory.Delete(folder, recursive: true);
    }

    /// <returns>The most memory that the process kept during its last seconds.</returns>
    private static long Start(string folder, string scene, int seconds, Action<string> read)
    {
        var program = typeof(WorldRenderer).Assembly.Location;
        var start = new ProcessStartInfo("dotnet", [program, "--scene", scene, "--after", $"{seconds}", "--screenshot", Path.Combine(folder, "last.png")])
        {
            RedirectStandardOutput = true,
            Environment = { ["VOSTREL_DATA"] = folder },
        };
        using var process = Process.Start(start)!;
        process.OutputDataReceived += (_, line) => read(line.Data ?? "");
        process.BeginOutputReadLine();
        var memory = 0L;
        while (!process.WaitForExit(200))
        {
            process.Refresh();
            if (!process.HasExited && DateTime.Now - process.StartTime > TimeSpan.FromSeconds(seconds * 0.7))
                memory = Math.Max(memory, process.WorkingSet64);
        }
        process.WaitForExit();
        return memory;
    }
}
