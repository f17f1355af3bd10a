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

    /// <summary>Seconds between two frames, where the GPU can't be measured.</summary>
    private const float MaxFrameTime = 1 / 50f;

    private readonly List<float> _frames = [];
    private float _time;

    /// <summary>Refreshes of the monitor, at most 60 a second, that the frames took.</summary>
    private float _refreshes;

    private Camera? _camera;
    private float _usualScale;

    private float MonitorPixels => (float)World.Device.MonitorWidth * World.Device.MonitorHeight;

    private float RefreshRate => World.Device.RefreshRate is > 0 and < 60 and var rate ? rate : 60;

    protected override void FirstFrame()
    {
        _camera = Camera.Main;
        _usualScale = _camera?.MinRenderScale ?? 0;
    }

    protected override void Disabled() => SetScale(_usualScale);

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
            _frames.Clear();
            (_time, _refreshes) = (0, 0);
            return;
        }
        var isMeasured = World.Screen.DrawTime is > 0 and < 1;
        if (isMeasured)
            SetScale(World.Screen.RenderScale * MathF.Sqrt(MathF.Max(MonitorPixels / World.Screen.Width / World.Screen.Height, 1)) * DuelSize);
        _time += Time.RealDelta;
        if (_time < SettlingSeconds)
            return;
        _frames.Add(isMeasured ? World.Screen.DrawTime : Time.RealDelta);
        // A long hitch is not the GPU's.
        _refreshes += Math.Min(Time.RealDelta * RefreshRate, 2);
        if (_time < SettlingSeconds + Seconds || _frames.Count < MinFrames)
            return;

        _frames.Sort();
        var time = _frames[_frames.Count / 2];
        // A GPU with little to do slows down, so while frames come on time, its own time says nothing.
        if (isMeasured && _refreshes < _frames.Count * 1.1f)
            time = 0;
        Main.instance.ChangeGFXLevel(isMeasured ? Main.LevelFor(time * WholeFrame, 1 / 60f) : Main.LevelFor(time, MaxFrameTime));
        Object.Destroy();
    }

    private void SetScale(float scale)
    {
        if (_camera.Alive() is { } camera)
            camera.MinRenderScale = scale;
    }
}
