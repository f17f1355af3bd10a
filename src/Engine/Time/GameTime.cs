namespace Vostrel.Engine;

/// <summary>Time as the running game feels it. It is scaled for all but sounds, widgets, the room clock and the game clock.</summary>
public sealed class GameTime
{
    /// <summary>Longest step in one frame; after a stall the game goes on instead of leaping.</summary>
    private const float LongestStep = 0.1f;

    public float Scale { get; set; } = 1;

    /// <summary>Nothing goes on but what follows the wall clock; the scale is kept for afterwards.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Seconds since the last frame, scaled.</summary>
    public float Delta { get; private set; }

    /// <summary>Seconds since the last frame on the player's wall clock.</summary>
    public float RealDelta { get; private set; }

    /// <summary>Scaled seconds since the start.</summary>
    public double Now { get; private set; }

    /// <summary>Wall-clock seconds since the start.</summary>
    public double RealNow { get; private set; }

    public int Frame { get; private set; }

    internal void Advance(float seconds)
    {
        RealDelta = seconds;
        Delta = IsPaused ? 0 : Math.Min(seconds, LongestStep) * Scale;
        Now += Delta;
        RealNow += seconds;
        Frame++;
    }
}
