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
    private const int MinFrames = 8;

    /// <summary>Height and width are enlarged by this as well, as a duel has a third more to draw than the menu.</summary>
    private const float DuelSize = 1.15f;

    /// <summary>What the GPU needs for a frame, in times of the 3D scene: post-processing and the interface come on top.</summary>
    private const float WholeFrame = 1.35f;

    /// <summary>Render scale of a cross-check: frames that take as long with so much less to draw wait for the CPU or a frame rate limit.</summary>
    private const float LightScale = 0.65f;

    /// <summary>Frames have become faster when they take less than this share of their earlier time.</summary>
    private const float MaxShare = 0.75f;

    /// <summary>Seconds between two frames, where the GPU can't be measured.</summary>
    private const float MaxFrameTime = 1 / 50f;

    private readonly List<float> _frames = [];
    private readonly List<float> _drawTimes = [];
    private float _time;

    /// <summary>Frame time and GPU time as large as in full screen, if frames were late there; the cross-check follows.</summary>
    private (float Frame, float Draw)? _slow;

    private float MonitorPixels => (float)World.Device.MonitorWidth * World.Device.MonitorHeight;

    /// <summary>At most 60 hertz.</summary>
    private float RefreshRate => World.Device.RefreshRate is > 0 and < 60 and var rate ? rate : 60;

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
            (World.Screen.TestScale, _slow) = (0, null);
            Restart(0);
            return;
        }
        var isMeasured = World.Screen.DrawTime is > 0 and < 1;
        World.Screen.TestScale = !isMeasured ? World.Screen.RenderScale : _slow == null ? FullScreenScale : LightScale;
        _time += Time.RealDelta;
        if (_time < SettlingSeconds)
            return;
        _frames.Add(Time.RealDelta);
        _drawTimes.Add(World.Screen.DrawTime);
        if (_time < SettlingSeconds + Seconds || _frames.Count < MinFrames)
            return;

        var frame = Median(_frames);
        if (!isMeasured)
            Finish(frame, MaxFrameTime);
        else if (_slow is { } slow)
            Finish(IsOnTime || frame < slow.Frame * MaxShare ? slow.Draw * WholeFrame : 0, 1 / RefreshRate);
        // A GPU with little to do slows down, so while frames come on time, its own time says nothing.
        else if (IsOnTime)
            Finish(0, 1 / RefreshRate);
        else
        {
            _slow = (frame, Median(_drawTimes));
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
