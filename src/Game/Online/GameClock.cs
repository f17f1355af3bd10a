using System.Diagnostics;

namespace Vostrel.Game;

/// <summary>The time that every timer of the game runs on: the server's once it is known, so changing the device's clock gains nothing.</summary>
public static class GameClock
{
    private static DateTime? _serverTime;
    private static double _arrivedAt;

    /// <summary>The device's own UTC time.</summary>
    public static Func<DateTime> DeviceTime { get; set; } = () => DateTime.UtcNow;

    /// <summary>Seconds on a monotonic clock.</summary>
    public static Func<double> Elapsed { get; set; } = () => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    public static bool HasServerTime => _serverTime != null;

    public static DateTime Now => _serverTime is { } time
        ? time.AddSeconds(Elapsed() - _arrivedAt)
        : DeviceTime().Add(CZozadiTime.AheadOfUtc);

    /// <summary>Sets the clock by the server's time; null forgets it.</summary>
    public static void SetServerTime(DateTime? time)
    {
        _serverTime = time;
        _arrivedAt = Elapsed();
    }
}
