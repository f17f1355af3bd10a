using System.Diagnostics;

namespace Vostrel.Bench;

/// <summary>
/// Times a piece of work, whatever else the machine is doing: other programs can lengthen its wall-clock time or its CPU
/// time, but seldom both, so the shorter one counts.
/// </summary>
internal readonly struct WorkTime()
{
    private readonly long _start = Stopwatch.GetTimestamp();
    private readonly TimeSpan _worked = Environment.CpuUsage.TotalTime;

    public double Seconds => Math.Min(Stopwatch.GetElapsedTime(_start).TotalSeconds, Processors);

    /// <summary>Seconds of CPU time, all cores together.</summary>
    public double Processors => (Environment.CpuUsage.TotalTime - _worked).TotalSeconds;
}
