using System.Diagnostics;
using static SDL.SDL3;

namespace Vostrel.Desktop;

/// <summary>Measures frame times, and keeps the frame rate to the monitor's, also where the driver ignores vsync.</summary>
internal sealed class FrameLimiter
{
    /// <summary>Hertz, where the system doesn't tell.</summary>
    private const int UsualRefreshRate = 60;

    private const int FramesToJudge = 60;

    /// <summary>Seconds between two steps while the player is elsewhere: short enough that the game's time does not fall behind.</summary>
    private const double RestingStep = 0.05;

    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private readonly FrameQueue _queue = new();
    private double _last;
    private double _judgedSince;
    private int _frames;
    private bool _isLimited;

    /// <param name="rests">The player is elsewhere, so sleep until <see cref="RestingStep"/> has passed.</param>
    /// <returns>Seconds since the last frame, drawn or not.</returns>
    public float Next(bool rests = false)
    {
        if (rests)
            Thread.Sleep(Until(_last + RestingStep));
        else
            _queue.Wait();
        if (_isLimited)
            SDL_DelayPrecise((ulong)Until(_last + 1.0 / MaxPerSecond).TotalNanoseconds);
        var now = _clock.Elapsed.TotalSeconds;
        var seconds = now - _last;
        _last = now;
        if (!_isLimited)
            Judge(now);
        if (!rests)
            _queue.Judge((float)seconds, RefreshRate);
        return (float)seconds;
    }

    /// <summary>Some remote desktops claim a slow monitor.</summary>
    private static float MaxPerSecond => Math.Max(RefreshRate, UsualRefreshRate);

    private static float RefreshRate => NativeWindow.Monitor.RefreshRate is > 0 and var rate ? rate : UsualRefreshRate;

    private TimeSpan Until(double time) => TimeSpan.FromSeconds(Math.Max(time - _clock.Elapsed.TotalSeconds, 0));

    private void Judge(double now)
    {
        if (_frames == 0)
            _judgedSince = now;
        if (_frames++ < FramesToJudge)
            return;

        var perSecond = FramesToJudge / (now - _judgedSince);
        _frames = 0;
        _isLimited = perSecond >= MaxPerSecond * 1.1;
    }
}
