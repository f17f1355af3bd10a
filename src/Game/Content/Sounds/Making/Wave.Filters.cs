using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Vostrel.Game.Content;

// Filters, echoes and reverb.
internal sealed partial class Wave
{
    /// <summary>How much of the reverb is around the listener rather than in front.</summary>
    private const float SideOfReverb = 0.5f;

    public Wave LowPass(float hz, float resonance = 0.7f) => LowPass([(0, hz)], resonance);
    public Wave HighPass(float hz, float resonance = 0.7f) => Filter([(0, hz)], resonance, 1, -1, -1);
    public Wave BandPass(float hz, float resonance = 1) => BandPass([(0, hz)], resonance);

    /// <summary>A high shelf: adds more of what is above a frequency.</summary>
    public Wave HighShelf(float hz, float level) => Filter([(0, hz)], 0.7f, 1 + level, -level, -level);

    /// <summary>A low pass whose cutoff moves along a line of frequencies.</summary>
    public Wave LowPass(ReadOnlySpan<(float Time, float Hz)> line, float resonance = 0.7f) => Filter(line, resonance, 0, 0, 1);

    /// <summary>A band pass whose centre moves along a line of frequencies.</summary>
    public Wave BandPass(ReadOnlySpan<(float Time, float Hz)> line, float resonance = 1) => Filter(line, resonance, 0, 1, 0);

    /// <summary>A line of frequencies that wanders at random around a middle and comes back to where it began.</summary>
    public static (float Time, float Hz)[] Wander(float seconds, uint seed, float every, float hz, float octaves)
    {
        int steps = Math.Max(2, (int)(seconds / every));
        var line = new (float, float)[steps + 1];
        for (int i = 0; i < steps; i++)
            line[i] = (seconds * i / steps, hz * MathF.Pow(2, octaves * (Chance(ref seed) - 0.5f)));
        line[steps] = (seconds, line[0].Item2);
        return line;
    }

    /// <summary>Sound as it comes out of a mouth or a body: a mix of narrow bands.</summary>
    public Wave Formants(float resonance, params ReadOnlySpan<(float Hz, float Level)> bands)
    {
        var mix = new Wave(Seconds, Rate, Loops);
        foreach ((float hz, float level) in bands)
            mix.Add(Copy().BandPass(hz, resonance), 0, level);
        return mix;
    }

    // A state variable filter, which stays stable while its frequency moves: splits the sound into what is below the
    // frequency and what is around it, and mixes them with the whole.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private Wave Filter(ReadOnlySpan<(float Time, float Hz)> line, float resonance, float wholeLevel, float bandLevel, float lowLevel)
    {
        const int StretchLength = 64;
        float k = 1 / resonance;
        float band = 0, low = 0;
        int leg = 0;

        // Both parts of a sample lie halfway between the filter's state before it and the one after it.
        bandLevel *= k / 2;
        lowLevel /= 2;

        int start = Loops ? -Math.Min(Count, Rate / 2) : 0;
        while (start < Count)
        {
            int end = Math.Min(start + StretchLength, start < 0 ? 0 : Count);
            float time = (float)Math.Max(0, start) / Rate;
            while (leg < line.Length - 2 && time >= line[leg + 1].Time)
                leg++;
            (float fromTime, float fromHz) = line[leg];
            (float toTime, float toHz) = line[Math.Min(leg + 1, line.Length - 1)];
            float part = toTime > fromTime ? Math.Clamp((time - fromTime) / (toTime - fromTime), 0, 1) : 1;
            float hz = Math.Min(fromHz + (toHz - fromHz) * part, Rate * 0.45f);

            float g = MathF.Tan(MathF.PI * hz / Rate);
            float keep = 2 / (1 + g * (g + k));
            float pass = g * keep;
            float sink = g * pass;
            // These copies stay in registers. Variables that outlive the call of Tan do not, which would double the time.
            (float nowBand, float nowLow) = (band, low);
            foreach (ref float sample in _samples.AsSpan(start < 0 ? start + Count : start, end - start))
            {
                float input = sample;
                float nextBand = float.MultiplyAddEstimate(keep - 1, nowBand, float.MultiplyAddEstimate(-pass, nowLow, pass * input));
                float nextLow = float.MultiplyAddEstimate(1 - sink, nowLow, float.MultiplyAddEstimate(pass, nowBand, sink * input));
                if (start >= 0)
                    sample = wholeLevel * input + bandLevel * (nowBand + nextBand) + lowLevel * (nowLow + nextLow);
                (nowBand, nowLow) = (nextBand, nextLow);
            }
            (band, low) = (nowBand, nowLow);
            start = end;
        }
        return this;
    }

    /// <summary>Repeats that grow weaker and duller.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Echo(float delay, float feedback, float level, float dullness = 0.4f)
    {
        int length = (int)(delay * Rate);
        var line = new float[length];
        float dull = 0;
        int at = 0;
        int warmUp = Loops ? Math.Min(Count, length * 8) : 0;
        for (int i = -warmUp; i < Count; i++)
        {
            float input = _samples[i < 0 ? i + Count : i];
            float repeat = line[at];
            dull += (repeat - dull) * (1 - dullness);
            line[at] = input + dull * feedback;
            if (++at == length)
                at = 0;
            if (i >= 0)
                _samples[i] = input + dull * level;
        }
        return this;
    }

    /// <summary>The reverb of a room or a valley: a feedback delay network of eight paths between its walls.</summary>
    /// <param name="seconds">Time in which the sound falls by 60 decibels.</param>
    /// <param name="size">1 is a hall; the paths grow with it.</param>
    /// <param name="side">Gets what comes back louder on the left than on the right; has half the sample rate.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Reverb(float seconds, float level, float size = 1, float dullness = 0.35f, float dry = 1, Wave? side = null)
    {
        ReadOnlySpan<float> paths = [0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0531f, 0.0593f, 0.0677f, 0.0731f];
        var lines = new float[8][];
        Span<int> at = stackalloc int[8];
        Span<float> gains = stackalloc float[8];
        for (int line = 0; line < 8; line++)
        {
            lines[line] = new float[Math.Max(1, (int)(paths[line] * size * Rate))];
            gains[line] = MathF.Pow(10, -3 * paths[line] * size / seconds);
        }
        Vector256<float> gain = Vector256.Create<float>(gains);
        Vector256<float> signs = Vector256.Create(1f, -1, 1, -1, 1, -1, 1, -1) * level;
        Vector256<float> sides = Vector256.Create(1f, 1, -1, -1, 1, 1, -1, -1) * level * SideOfReverb;
        Vector256<float> dull = default;

        int warmUp = Loops ? Math.Min(Count, (int)(seconds * 0.7f * Rate)) : 0;
        float keep = 1 - dullness;
        for (int i = -warmUp; i < Count; i++)
        {
            float input = _samples[i < 0 ? i + Count : i];
            Vector256<float> arriving = Vector256.Create(
                lines[0][at[0]], lines[1][at[1]], lines[2][at[2]], lines[3][at[3]],
                lines[4][at[4]], lines[5][at[5]], lines[6][at[6]], lines[7][at[7]]);
            dull += (arriving - dull) * keep;
            Vector256<float> heard = dull * gain;
            Vector256<float> leaving = heard + Vector256.Create(input - Vector256.Sum(heard) * 0.25f);
            for (int line = 0; line < 8; line++)
            {
                float[] path = lines[line];
                int place = at[line];
                path[place] = leaving[line];
                at[line] = ++place == path.Length ? 0 : place;
            }
            if (i < 0)
                continue;
            _samples[i] = input * dry + Vector256.Dot(heard, signs);
            if (side != null)
                side._samples[Math.Min(i / 2, side.Count - 1)] += Vector256.Dot(heard, sides) * 0.5f;
        }
        return this;
    }
}
