using Raylib_cs;

namespace Vostrel.Desktop;

/// <summary>Measures frame times, and caps the frame rate at 60 where the driver ignores vsync.</summary>
internal sealed class FrameLimiter
{
    private const int MaxPerSecond = 60;
    private const int FramesToJudge = 60;

    /// <summary>Seconds between two steps while the player is elsewhere: short enough that the game's time does not fall behind.</summary>
    private const double RestingStep = 0.05;

    private double _last = Raylib.GetTime();
    private double _judgedSince;
    private int _frames;
    private bool _isLimited;

    /// <param name="rests">The player is elsewhere, so sleep until <see cref="RestingStep"/> has passed.</param>
    /// <returns>Seconds since the last frame, drawn or not.</returns>
    public float Next(bool rests = false)
    {
        if (rests)
            Thread.Sleep(TimeSpan.FromSeconds(Math.Max(_last + RestingStep - Raylib.GetTime(), 0)));
        var now = Raylib.GetTime();
        var seconds = now - _last;
        _last = now;
        if (!_isLimited)
            Judge(now);
        return (float)seconds;
    }

    private void Judge(double now)
    {
        if (_frames == 0)
            _judgedSince = now;
        if (_frames++ < FramesToJudge)
            return;

        var perSecond = FramesToJudge / (now - _judgedSince);
        _frames = 0;
        var refresh = Math.Max(Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()), MaxPerSecond);
        if (perSecond < refresh * 1.1)
            return;
        _isLimited = true;
        Raylib.SetTargetFPS(MaxPerSecond);
    }
}
