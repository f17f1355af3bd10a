namespace Vostrel.Game.Content;

/// <summary>
/// Stereo sound as mid and side: the mid is all that a single loudspeaker plays, the side is what the left ear
/// hears more of, and the right one less.
/// </summary>
internal sealed class StereoWave(float seconds, int rate = Wave.HalfRate, bool loops = false)
{
    public Wave Middle { get; } = new(seconds, rate, loops);

    /// <summary>Ears need little of its treble, so it has half the sample rate.</summary>
    public Wave Side { get; } = new(seconds, rate / 2, loops);

    public int Rate => rate;

    /// <param name="pan">From 1, all on the left, to -1, all on the right.</param>
    public StereoWave Add(Wave sound, float at = 0, float level = 1, float pan = 0)
    {
        Middle.Add(sound, at, level);
        return AddToSide(sound, at, level * pan);
    }

    public void Add(ReadOnlySpan<float> samples, int at, float level, float pan)
    {
        Middle.Add(samples, at, level);
        Side.AddHalved(samples, at, level * pan);
    }

    /// <summary>
    /// Mixes a sound into the side alone: stereo width for one that is in the mid as well, or wind and water all around,
    /// which are never quite the same in both ears.
    /// </summary>
    public StereoWave AddToSide(Wave sound, float at, float level)
    {
        Side.AddHalved(sound.Samples, (int)MathF.Round(at * Rate), level);
        return this;
    }

    /// <summary>See <see cref="Wave.Reverb"/>: the walls are heard from all sides.</summary>
    public StereoWave Reverb(float seconds, float level, float size = 1, float dullness = 0.35f, float dry = 1)
    {
        Middle.Reverb(seconds, level, size, dullness, dry, Side);
        return this;
    }

    /// <summary>The finished samples.</summary>
    public (short[] Middle, short[] Side) ToSamples(float peak)
    {
        float level = peak / Middle.Loudest();
        return (Middle.Scaled(level), Side.Scaled(level));
    }
}
