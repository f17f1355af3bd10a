using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vostrel.Game.Content;

/// <summary>
/// A piece of sound in the making. Small pieces are made, shaped and then mixed into longer ones.
/// A looping piece has no ends: what is mixed in past its end goes on at its start, and filters and reverb
/// have already been running when it begins, so it repeats without a seam.
/// </summary>
internal sealed partial class Wave
{
    public const int FullRate = 44100;
    public const int HalfRate = 22050;

    private readonly float[] _samples;

    public Wave(float seconds, int rate = FullRate, bool loops = false)
        : this(new float[(int)(seconds * rate)], rate, loops)
    {
    }

    public Wave(float[] samples, int rate, bool loops = false)
    {
        _samples = samples;
        Rate = rate;
        Loops = loops;
    }

    public int Rate { get; }
    public bool Loops { get; }
    public ReadOnlySpan<float> Samples => _samples;
    public int Count => _samples.Length;
    public float Seconds => (float)_samples.Length / Rate;

    /// <summary>Mixes another piece into this one, starting at a time in seconds.</summary>
    public Wave Add(Wave other, float at = 0, float level = 1)
    {
        Add(other._samples, (int)MathF.Round(at * Rate), level);
        return this;
    }

    public void Add(ReadOnlySpan<float> samples, int at, float level)
    {
        if (level == 0)
            return;
        if (Loops)
            at = (at % Count + Count) % Count;

        while (samples.Length > 0 && at < Count)
        {
            int run = Math.Min(samples.Length, Count - at);
            AddRun(samples[..run], _samples.AsSpan(at, run), level);
            samples = Loops ? samples[run..] : [];
            at = 0;
        }
    }

    /// <summary>Mixes in samples of twice this piece's sample rate.</summary>
    public void AddHalved(ReadOnlySpan<float> samples, int at, float level)
    {
        if (level == 0)
            return;
        at /= 2;
        if (Loops)
            at = (at % Count + Count) % Count;
        for (int i = 0; i + 1 < samples.Length; i += 2, at++)
        {
            if (at >= Count)
            {
                if (!Loops)
                    return;
                at = 0;
            }
            _samples[at] += (samples[i] + samples[i + 1]) * 0.5f * level;
        }
    }

    private static void AddRun(ReadOnlySpan<float> from, Span<float> to, float level)
    {
        int i = 0;
        for (; i <= from.Length - Vector<float>.Count; i += Vector<float>.Count)
            (new Vector<float>(to[i..]) + new Vector<float>(from[i..]) * level).CopyTo(to[i..]);
        for (; i < from.Length; i++)
            to[i] += from[i] * level;
    }

    public Wave Copy() => new((float[])_samples.Clone(), Rate, Loops);

    public Wave Gain(float level)
    {
        foreach (ref float sample in _samples.AsSpan())
            sample *= level;
        return this;
    }

    /// <summary>A short rise, then a fall by 60 decibels over the given time.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Decay(float seconds, float attack = 0.0005f)
    {
        int rise = Math.Max(1, (int)(attack * Rate));
        float level = 1;
        float step = MathF.Exp(-6.9f / (seconds * Rate));
        for (int i = 0; i < _samples.Length; i++)
        {
            if (i < rise)
            {
                _samples[i] *= (float)i / rise;
                continue;
            }
            _samples[i] *= level;
            level *= step;
        }
        return this;
    }

    /// <summary>An envelope: follows a line of levels through the given times, and holds the last one.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Envelope(params ReadOnlySpan<(float Time, float Level)> points)
    {
        int position = 0;
        float level = points[0].Level;
        foreach ((float time, float next) in points)
        {
            int end = Math.Min(Count, (int)(time * Rate));
            float step = end > position ? (next - level) / (end - position) : 0;
            for (; position < end; position++, level += step)
                _samples[position] *= level;
            level = next;
        }
        for (; position < Count; position++)
            _samples[position] *= level;
        return this;
    }

    /// <summary>Swells and fades at random, as wind does, towards a new level every few moments.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Flutter(uint seed, float every, float depth)
    {
        // A whole number of steps, the last of which leads back to the first.
        int steps = Math.Max(2, (int)(Seconds / every));
        seed = Scatter(seed);
        float first = 1 - depth * Chance(ref seed);
        float from = first;
        for (int step = 0; step < steps; step++)
        {
            float to = step == steps - 1 ? first : 1 - depth * Chance(ref seed);
            int start = (int)((long)Count * step / steps);
            int end = (int)((long)Count * (step + 1) / steps);
            for (int i = start; i < end; i++)
            {
                float x = (float)(i - start) / (end - start);
                _samples[i] *= from + (to - from) * x * x * (3 - 2 * x);
            }
            from = to;
        }
        return this;
    }

    /// <summary>Soft clipping, which makes the sound denser and rougher.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Drive(float amount)
    {
        for (int i = 0; i < _samples.Length; i++)
        {
            float x = Math.Clamp(_samples[i] * amount, -3, 3);
            _samples[i] = x * (27 + x * x) / (27 + 9 * x * x);
        }
        return this;
    }

    /// <summary>The finished samples, the loudest of them at the given level.</summary>
    public short[] ToSamples(float peak) => Scaled(peak / Loudest());

    /// <summary>The finished samples at a loudness, measured over their loudest tenth of a second. Peaks that would clip are limited.</summary>
    public short[] ToLoudness(float decibels)
    {
        const float Ceiling = 0.8f;
        const int Rounds = 6;
        var wanted = MathF.Pow(10, decibels / 20);
        var limited = Copy();
        var gain = wanted / LoudnessOf(Samples, Rate);
        // The limiter takes some of the loudness, which the next round gives back.
        for (var round = 0; round < Rounds; round++)
        {
            _samples.CopyTo(limited._samples);
            limited.Gain(gain).Limit(Ceiling);
            gain *= wanted / LoudnessOf(limited.Samples, Rate);
        }
        return limited.Scaled(1);
    }

    /// <returns>The root mean square of the loudest tenth of a second.</returns>
    public static float LoudnessOf(ReadOnlySpan<float> samples, int rate)
    {
        var length = Math.Min(rate / 10, samples.Length);
        var (sum, loudest) = (0.0, 0.0);
        for (var i = 0; i < samples.Length; i++)
        {
            sum += samples[i] * samples[i];
            if (i >= length)
                sum -= samples[i - length] * samples[i - length];
            loudest = Math.Max(loudest, sum);
        }
        return MathF.Max((float)Math.Sqrt(loudest / length), 1e-6f);
    }

    /// <summary>A limiter: leaves what is quiet, and bends what is loud so that it stays below the ceiling.</summary>
    private Wave Limit(float ceiling)
    {
        var knee = ceiling * 0.5f;
        foreach (ref float sample in _samples.AsSpan())
        {
            var size = MathF.Abs(sample);
            if (size > knee)
                sample = MathF.CopySign(knee + (ceiling - knee) * MathF.Tanh((size - knee) / (ceiling - knee)), sample);
        }
        return this;
    }

    public float Loudest()
    {
        float mean = Mean();
        float loudest = 1e-9f;
        foreach (float sample in _samples)
        {
            // Much faster than Math.Max, which also looks for NaN.
            float size = Math.Abs(sample - mean);
            if (size > loudest)
                loudest = size;
        }
        return loudest;
    }

    /// <summary>The finished samples with a fixed gain, which several waves can share.</summary>
    public short[] Scaled(float level)
    {
        float mean = Mean();
        int fade = Loops ? 0 : Math.Min(Count / 4, Rate / 100);
        float scale = level * short.MaxValue;
        var result = new short[Count];
        for (int i = 0; i < result.Length; i++)
        {
            float sample = (_samples[i] - mean) * scale;
            int left = result.Length - 1 - i;
            if (left < fade)
                sample *= (float)left / fade;
            result[i] = (short)Math.Clamp(sample, short.MinValue, short.MaxValue);
        }
        return result;
    }

    private float Mean()
    {
        double sum = 0;
        foreach (float sample in _samples)
            sum += sample;
        return (float)(sum / Count);
    }

    /// <returns>A seed whose first random value can be any. That of a small number is always close to 0.</returns>
    public static uint Scatter(uint seed) => seed * 2654435761 + 97;

    /// <returns>A random value from 0 to 1; advances the seed.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static float Chance(ref uint seed)
    {
        seed ^= seed << 13;
        seed ^= seed >> 17;
        seed ^= seed << 5;
        return (seed >> 8) * (1f / (1 << 24));
    }
}
