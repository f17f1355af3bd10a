namespace Vostrel.Game.Content;

/// <summary>
/// Sound with a left and a right. The middle is all that a single loudspeaker plays; the side is what the left ear
/// hears more of, and the right one less.
/// </summary>
internal sealed class Panorama(float seconds, int rate = Wave.HalfRate, bool loops = false)
{
    public Wave Middle { get; } = new(seconds, rate, loops);
    public Wave Side { get; } = new(seconds, rate, loops);
    public int Rate => rate;

    /// <param name="place">From 1, all on the left, to -1, all on the right.</param>
    public Panorama Add(Wave sound, float at = 0, float level = 1, float place = 0)
    {
        Middle.Add(sound, at, level);
        if (place != 0)
            Side.Add(sound, at, level * place);
        return this;
    }

    public void Add(ReadOnlySpan<float> samples, int at, float level, float place)
    {
        Middle.Add(samples, at, level);
        Side.Add(samples, at, level * place);
    }

    /// <summary>Wind or water all around: of the same kind as the middle, but never the same on both sides.</summary>
    public Panorama Surround(Wave sound, float level)
    {
        Side.Add(sound, 0, level);
        return this;
    }

    /// <summary>See <see cref="Wave.Room"/>: its walls answer from all sides.</summary>
    public Panorama Room(float seconds, float level, float size = 1, float dullness = 0.35f, float dry = 1)
    {
        Middle.Room(seconds, level, size, dullness, dry, Side);
        return this;
    }

    /// <summary>The finished samples. Ears need little of the side's top, so it has half the rate.</summary>
    public (short[] Middle, short[] Side) ToSamples(float peak)
    {
        float level = peak / Middle.Loudest();
        return (Middle.Scaled(level), Side.Halved().Scaled(level));
    }
}
