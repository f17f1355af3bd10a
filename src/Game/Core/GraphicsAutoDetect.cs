using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// Lowers a new game's graphics level where it is too much for the machine. Where the GPU can be measured, the menu's first seconds draw the 3D
/// scene as large as in full screen, since many players go there later.
/// </summary>
public sealed class GraphicsAutoDetect : Behaviour
{
    /// <summary>Warm-up: a scene's first frames are slower than the rest.</summary>
    private const float SettlingSeconds = 1;

    private const float Seconds = 2;

    /// <summary>The most that a single frame counts towards those seconds. Loading the menu would use them up.</summary>
    private const float MaxStep = 0.25f;

    /// <summary>Height and width are enlarged by this as well, as a duel has a third more to draw than the menu.</summary>
    private const float DuelSize = 1.15f;

    /// <summary>What the GPU needs for a frame, in times of the 3D scene: post-processing and the interface come on top.</summary>
    private const float WholeFrame = 1.35f;

    /// <summary>Shrinks height and width for a cross-check: frames that take as long with so much less to draw don't wait for the GPU.</summary>
    private const float LightSize = 0.4f;

    /// <summary>A GPU that needs more seconds for a frame is too slow at any clock rate.</summary>
    private const float HopelessTime = 0.25f;

    /// <summary>Frames have become faster when they take less than this share of their earlier time.</summary>
    private const float MaxShare = 0.75f;

    /// <summary>Refreshes of the monitor between two frames, where the GPU can't be measured.</summary>
    private const float MaxRefreshes = 1.2f;

    private readonly List<float> _frames = [];
    private readonly List<float> _drawTimes = [];
    private float _time;

    /// <summary>Frame time and GPU time in the size of full screen, if frames were late there; the cross-check follows.</summary>
    private (float Frame, float Draw)? _slow;

    private float MonitorPixels => (float)World.Device.MonitorWidth * World.Device.MonitorHeight;

    /// <summary>At most 60 hertz. Some remote desktops claim a monitor that is slower than any.</summary>
    private float RefreshRate => World.Device.RefreshRate is > 23 and < 60 and var rate ? rate : 60;

    /// <summary>
    /// Seconds for a frame. A GPU that just misses a refresh of the monitor may have to wait for the next. Where 60 frames a second would then become
    /// fewer than 50, such as 37 at 75 hertz, it has to be ready one refresh earlier. At 100 hertz (49, as they are often 99.98) it has two refreshes:
    /// a lower level would only be faster if it took less than one.
    /// </summary>
    private float MaxDrawTime => World.Device.RefreshRate is > 60 and var rate
        ? MathF.Min(MathF.Floor(rate / 49) / rate, MathF.Max(2 / rate, 1 / RefreshRate))
        : 1 / RefreshRate;

    private float FullScreenScale =>
        World.Screen.RenderScale * MathF.Sqrt(MathF.Max(MonitorPixels / World.Screen.Width / World.Screen.Height, 1)) * DuelSize;

    /// <summary>A long hitch counts as one lost refresh of the monitor.</summary>
    private bool IsOnTime => _frames.Sum(frame => MathF.Min(frame * RefreshRate, 2)) < _frames.Count * 1.1f;

    protected override void Disabled() => World.Screen.TestScale = 0;

    protected override void Frame()
    {
        if (!Main.IsGraphicsLevelOpen)
        {
            Object.Destroy();
            return;
        }
        // A game that is minimised or behind other windows rests between its frames.
        if (!World.IsFocused)
        {
            World.Screen.TestScale = 0;
            Restart(0);
            return;
        }
        var isMeasured = World.Screen.DrawTime is > 0 and < 1;
        World.Screen.TestScale = !isMeasured ? World.Screen.RenderScale : _slow == null ? FullScreenScale : FullScreenScale * LightSize;
        _time += MathF.Min(Time.RealDelta, MaxStep);
        if (_time < SettlingSeconds)
            return;
        _frames.Add(Time.RealDelta);
        _drawTimes.Add(World.Screen.DrawTime);
        if (_time < SettlingSeconds + Seconds)
            return;

        var (frame, draw) = (Median(_frames), Median(_drawTimes) * WholeFrame);
        if (!isMeasured)
            Finish(frame, MaxRefreshes / RefreshRate);
        else if (_slow is { } slow)
        {
            if (IsOnTime || frame < slow.Frame * MaxShare)
                Finish(slow.Draw, MaxDrawTime);
            // The CPU or a frame rate limit, such as a laptop's on battery, hides what the GPU can do.
            else
                Main.PostponeGraphicsLevel();
        }
        // A GPU with little to do slows down, so while frames come on time, its own time says nothing.
        else if (IsOnTime)
            Finish(0, MaxDrawTime);
        // A short time isn't what delays them. With a hopeless one, frames in the driver's queue would outlast the cross-check.
        else if (draw <= MaxDrawTime || draw > HopelessTime)
            Finish(draw, MaxDrawTime);
        else
        {
            _slow = (frame, draw);
            Restart(SettlingSeconds + Seconds / 2);
        }
    }

    private static float Median(List<float> values)
    {
        values.Sort();
        return values[values.Count / 2];
    }

    private void Restart(float time)
    {
        _frames.Clear();
        _drawTimes.Clear();
        _time = time;
    }

    /// <param name="seconds">The time for a frame at the present level.</param>
    private void Finish(float seconds, float wished)
    {
        Main.instance.ChangeGFXLevel(Main.LevelFor(seconds, wished));
        Object.Destroy();
    }
}
