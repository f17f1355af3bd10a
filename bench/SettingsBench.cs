using System.Diagnostics;
using Vostrel.Desktop;
using Vostrel.Engine;

namespace Vostrel.Bench;

/// <summary>What a frame pays for writing many settings at once.</summary>
internal static class SettingsBench
{
    private const int Writes = 300;

    public static IEnumerable<Measurement> Run()
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-bench").FullName;
        using (var settings = new StoredSettings(new SqliteSettingsFile(Path.Combine(folder, "settings.db"))))
        {
            var times = new double[50];
            var keys = Enumerable.Range(0, Writes).Select(number => $"Gun{number}Upgrade").ToArray();
            for (var round = 0; round < times.Length; round++)
            {
                var start = Stopwatch.GetTimestamp();
                foreach (var key in keys)
                    settings.SetInt(key, round);
                settings.EndFrame();
                times[round] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                Thread.Sleep(5);
            }
            Array.Sort(times);
            yield return new Measurement("settings-burst", times[0], "ms", 0.05 * Calibration.Slowness());
        }
        Directory.Delete(folder, recursive: true);
    }
}
