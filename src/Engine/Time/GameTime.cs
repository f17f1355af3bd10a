namespace Vostrel.Engine;

/// <summary>The game's time, both scaled and on the wall clock. Sounds, widgets and the room clock follow the wall clock.</summary>
public sealed class GameTime
{
    /// <summary>Longest step in one frame; after a stall the game goes on instead of leaping.</summary>
    private const float MaxDelta = 0.1f;

    public float Scale { get; set; } = 1;

    /// <summary>Stops scaled time, while the wall clock runs on; the scale is kept for afterwards.</summary>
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
        Delta = IsPaused ? 0 : Math.Min(seconds, MaxDelta) * Scale;
        Now += Delta;
        RealNow += seconds;
        Frame++;
    }
}
