using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Vostrel.Game.Content;

// Noise, oscillators and the other sources that sounds are made of.
internal sealed partial class Wave
{
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Wave Noise(float seconds, uint seed, int rate = FullRate, bool loops = false)
    {
        var wave = new Wave(seconds, rate, loops);
        uint state = Scatter(seed);
        foreach (ref float sample in wave._samples.AsSpan())
            sample = Chance(ref state) * 2 - 1;
        return wave;
    }

    /// <summary>A sine wave that slides from one pitch to another, fast at first.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Wave Slide(float seconds, float fromHz, float toHz, float slideTime, int rate = FullRate)
    {
        var wave = new Wave(seconds, rate);
        float phase = 0;
        float extra = fromHz - toHz;
        float step = MathF.Exp(-1 / (slideTime * rate));
        foreach (ref float sample in wave._samples.AsSpan())
        {
            sample = MathF.Sin(phase * MathF.Tau);
            phase += (toHz + extra) / rate;
            phase -= (int)phase;
            extra *= step;
        }
        return wave;
    }

    /// <summary>
    /// A sawtooth along a line of pitches: the buzz of a throat, horn or engine, before a mouth or a pipe shapes it.
    /// Roughness lets the pitch stray from cycle to cycle.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Wave Buzz(float seconds, uint seed, float roughness, ReadOnlySpan<(float Time, float Hz)> pitch, int rate = FullRate)
    {
        var wave = new Wave(seconds, rate);
        float[] samples = wave._samples;
        float phase = 0;
        float stray = 1;
        int leg = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            float time = (float)i / rate;
            while (leg < pitch.Length - 2 && time >= pitch[leg + 1].Time)
                leg++;
            (float startTime, float startHz) = pitch[leg];
            (float endTime, float endHz) = pitch[Math.Min(leg + 1, pitch.Length - 1)];
            float part = endTime > startTime ? Math.Clamp((time - startTime) / (endTime - startTime), 0, 1) : 1;
            float step = (startHz + (endHz - startHz) * part) * stray / rate;

            phase += step;
            if (phase >= 1)
            {
                phase -= 1;
                stray = 1 + roughness * (Chance(ref seed) - 0.5f);
            }
            samples[i] = 2 * phase - 1 - SawCorner(phase, step);
        }
        return wave;
    }

    // Rounds off the jump of a sawtooth (polyBLEP), which would otherwise alias.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static float SawCorner(float phase, float step)
    {
        if (phase < step)
        {
            float t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step)
        {
            float t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }

    /// <summary>A struck thing: each of its tones rings and dies away by itself.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static Wave Struck(float seconds, ReadOnlySpan<(float Hz, float Decay, float Level)> tones, int rate = FullRate)
    {
        const int AtOnce = 8;
        var wave = new Wave(seconds, rate);
        Span<float> turns = stackalloc float[AtOnce], losses = stackalloc float[AtOnce], starts = stackalloc float[AtOnce];
        for (; tones.Length > 0; tones = tones[Math.Min(AtOnce, tones.Length)..])
        {
            float longest = 0;
            starts.Clear();
            for (int i = 0; i < AtOnce && i < tones.Length; i++)
            {
                (float hz, float decay, float level) = tones[i];
                if (hz > rate * 0.45f)
                    continue;

                // y[n] = 2 r cos(w) y[n-1] - r² y[n-2] is a dying sine wave.
                float w = MathF.Tau * hz / rate;
                float r = MathF.Exp(-6.9f / (decay * rate));
                (turns[i], losses[i], starts[i]) = (2 * r * MathF.Cos(w), -r * r, -level * MathF.Sin(w));
                longest = Math.Max(longest, decay);
            }
            Vector256<float> a = Vector256.Create<float>(turns), b = Vector256.Create<float>(losses);
            Vector256<float> before = Vector256.Create<float>(starts), now = default;
            foreach (ref float sample in wave._samples.AsSpan(0, Math.Min(wave.Count, (int)(longest * 1.2f * rate))))
            {
                sample += Vector256.Sum(now);
                (before, now) = (now, Vector256.MultiplyAddEstimate(a, now, b * before));
            }
        }
        return wave;
    }

    /// <summary>
    /// A struck thing without a pitch, such as a lock or a sheet of steel: its tones are many and scattered at random,
    /// and the high ones die first.
    /// </summary>
    public static Wave Clank(float seconds, int tones, float fromHz, float toHz, float decay, uint seed)
    {
        uint state = Scatter(seed);
        var scattered = new (float, float, float)[tones];
        for (int i = 0; i < tones; i++)
        {
            float hz = fromHz * MathF.Pow(toHz / fromHz, (i + Chance(ref state)) / tones);
            scattered[i] = (hz, decay * (0.4f + 0.6f * Chance(ref state)) * MathF.Sqrt(fromHz / hz), Chance(ref state) - 0.5f);
        }
        return Struck(seconds, scattered);
    }

    /// <summary>The push of air that an explosion sends out: a steep front, then a short suction.</summary>
    public static Wave Blast(float seconds, float push, int rate = FullRate)
    {
        var wave = new Wave(seconds, rate);
        for (int i = 0; i < wave.Count; i++)
        {
            float t = i / (push * rate);
            wave._samples[i] = (1 - t) * MathF.Exp(-t);
        }
        return wave;
    }

    /// <summary>Many small ticks at random moments: grit, embers, falling splinters.</summary>
    public static Wave Grains(float seconds, uint seed, float perSecond, float grainSeconds, int rate = FullRate, bool loops = false)
    {
        var wave = new Wave(seconds, rate, loops);
        Wave[] kinds = new Wave[6];
        for (uint i = 0; i < kinds.Length; i++)
            kinds[i] = Noise(grainSeconds, seed + i, rate).BandPass(1200 + 900 * i, 1.5f).Decay(grainSeconds, 0.0002f);
        int count = (int)(seconds * perSecond);
        for (int i = 0; i < count; i++)
        {
            float loudness = Chance(ref seed);
            wave.Add(kinds[i % kinds.Length], Chance(ref seed) * seconds, loudness * loudness);
        }
        return wave;
    }
}
