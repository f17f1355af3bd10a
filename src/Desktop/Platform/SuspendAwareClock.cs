using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Vostrel.Desktop;

/// <summary>A monotonic clock that goes on while the machine is suspended. On Linux and macOS, the runtime's own stops.</summary>
internal static partial class SuspendAwareClock
{
    // CLOCK_BOOTTIME and its equivalent on macOS, which also run while the system is suspended.
    private const int LinuxClock = 7;
    private const int MacClock = 6;

    public static double Seconds()
    {
        var clock = OperatingSystem.IsLinux() ? LinuxClock : OperatingSystem.IsMacOS() ? MacClock : -1;
        return clock >= 0 && ReadClock(clock, out var time) == 0
            ? time.Seconds + time.Nanoseconds * 1e-9
            : Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out Moment time);

    private readonly record struct Moment(nint Seconds, nint Nanoseconds);
}
