using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Finds the graphics level for a machine that doesn't report its GPU memory, by the frame times of the menu's first seconds.</summary>
public sealed class GraphicsAutoDetect : Behaviour
{
    /// <summary>Warm-up: a scene's first frames are slower than the rest.</summary>
    private const float SettlingSeconds = 1;

    private const float Seconds = 2;
    private const int MinFrames = 8;
    private const float MaxFrameTime = 1 / 50f;

    private readonly List<float> _frames = [];
    private float _time;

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
            _time = 0;
            return;
        }
        _time += Time.RealDelta;
        if (_time < SettlingSeconds)
            return;
        _frames.Add(Time.RealDelta);
        if (_time < SettlingSeconds + Seconds || _frames.Count < MinFrames)
            return;

        _frames.Sort();
        Main.instance.ChangeGFXLevel(Main.LevelFor(_frames[_frames.Count / 2], MaxFrameTime));
        Object.Destroy();
    }
}
