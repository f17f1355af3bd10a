using System.Diagnostics;

namespace Vostrel.Bench;

/// <summary>
/// Times a piece of work, leaving out what others do on the machine meanwhile: they lengthen the time by the clock, and
/// waiting for them can lengthen that of the processors, but seldom both.
/// </summary>
internal readonly struct WorkTime()
{
    private readonly long _start = Stopwatch.GetTimestamp();
    private readonly TimeSpan _worked = Environment.CpuUsage.TotalTime;

    public double Seconds => Math.Min(Stopwatch.GetElapsedTime(_start).TotalSeconds, Processors);

    /// <summary>Of all processors together.</summary>
    public double Processors => (Environment.CpuUsage.TotalTime - _worked).TotalSeconds;
}
