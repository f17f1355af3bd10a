using System.Diagnostics;

namespace Vostrel.Bench;

/// <summary>
/// Calibrates the benchmarks' bounds: a fixed piece of work shows how slow this machine is compared with the one where they were set.
/// So the bounds can be tight: code that takes twice as long misses them, on a fast machine as on a slow one.
/// </summary>
internal static class Calibration
{
    private const int Runs = 300;

    /// <summary>Milliseconds that the work takes where the bounds were set.</summary>
    private const double Usual = 0.42;

    private static double _best = double.PositiveInfinity;

    public static double Slowness()
    {
        var random = new Random(1);
        var numbers = Enumerable.Range(0, 10_000).Select(_ => random.Next()).ToArray();
        var work = new int[numbers.Length];
        for (var run = 0; run < Runs; run++)
        {
            numbers.CopyTo(work, 0);
            var start = Stopwatch.GetTimestamp();
            Array.Sort(work);
            _best = Math.Min(_best, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return _best / Usual;
    }
}
