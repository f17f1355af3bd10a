using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vostrel.Game.Content;

/// <summary>
/// Many players on one note. Each harmonic is a narrow band of frequencies in place of a line, which is
/// what a string section or a choir sounds like; the table repeats without a seam, so a note can last for ever.
/// </summary>
internal sealed class Ensemble
{
    private const int Size = 1 << 16;
    private const float TableHz = 110;
    private const int TableRate = 22050;

    public static readonly Lazy<Ensemble> Strings = new(() => new Ensemble(11, 34, n => MathF.Pow(n, -1.25f) * (n % 2 == 0 ? 0.8f : 1)));
    public static readonly Lazy<Ensemble> Choir = new(() => new Ensemble(23, 42, n => Bump(n * 220, 640, 260) + 0.45f * Bump(n * 220, 1150, 240) + 0.14f * Bump(n * 220, 2600, 420) + (n == 1 ? 0.4f : 0)));
    public static readonly Lazy<Ensemble> Brass = new(() => new Ensemble(37, 16, n => MathF.Pow(n, -0.7f) * MathF.Exp(-n * 0.09f)));

    private readonly float[] _table = new float[Size + 1];

    private Ensemble(uint seed, float spreadCents, Func<int, float> harmonic)
    {
        var spectrum = new Complex32[Size];
        const float BinHz = (float)TableRate / Size;
        for (int n = 1; n * TableHz < TableRate * 0.4f; n++)
        {
            float middle = n * TableHz;
            float width = middle * (MathF.Pow(2, spreadCents / 1200) - 1);
            float level = harmonic(n) / MathF.Sqrt(width);
            int from = (int)((middle - 2.5f * width) / BinHz);
            int to = Math.Min(Size / 2 - 1, (int)((middle + 2.5f * width) / BinHz));
            for (int bin = Math.Max(1, from); bin <= to; bin++)
            {
                float away = (bin * BinHz - middle) / width;
                float angle = Wave.Chance(ref seed) * MathF.Tau;
                float strength = level * MathF.Exp(-away * away);
                spectrum[bin] = new Complex32(strength * MathF.Cos(angle), strength * MathF.Sin(angle));
            }
        }
        Transform(spectrum);

        double power = 0;
        for (int i = 0; i < Size; i++)
            power += spectrum[i].Real * spectrum[i].Real;
        float scale = 0.25f / (float)Math.Sqrt(power / Size);
        for (int i = 0; i < Size; i++)
            _table[i] = spectrum[i].Real * scale;
        _table[Size] = _table[0];
    }

    private static float Bump(float hz, float middle, float width) => MathF.Exp(-(hz - middle) * (hz - middle) / (2 * width * width));

    /// <summary>One note that swells, holds and dies away.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public Wave Play(float hz, float seconds, float attack, float release, int rate)
    {
        var samples = new float[(int)((seconds + release) * rate)];
        float step = hz / TableHz * TableRate / rate;
        float position = hz * 977 % Size;
        int rise = (int)(attack * rate);
        int fall = samples.Length - (int)(release * rate);
        for (int i = 0; i < samples.Length; i++)
        {
            int whole = (int)position;
            float sample = _table[whole] + (_table[whole + 1] - _table[whole]) * (position - whole);
            if (i < rise)
            {
                float x = (float)i / rise;
                sample *= x * x * (3 - 2 * x);
            }
            if (i > fall)
            {
                float x = (float)(samples.Length - i) / (samples.Length - fall);
                sample *= x * x;
            }
            samples[i] = sample;
            position += step;
            if (position >= Size)
                position -= Size;
        }
        return Wave.Of(samples, rate);
    }

    private record struct Complex32(float Real, float Imaginary);

    // Fast Fourier transform in place; the length is a power of two.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Transform(Complex32[] data)
    {
        int bits = BitOperations.Log2((uint)data.Length);
        for (uint i = 0; i < data.Length; i++)
        {
            uint mirrored = 0;
            for (int bit = 0; bit < bits; bit++)
                mirrored |= (i >> bit & 1) << (bits - 1 - bit);
            if (mirrored > i)
                (data[i], data[mirrored]) = (data[mirrored], data[i]);
        }

        var turns = new Complex32[data.Length / 2];
        for (int i = 0; i < turns.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos(MathF.Tau * i / data.Length);
            turns[i] = new Complex32(cos, sin);
        }

        for (int half = 1; half < data.Length; half *= 2)
        {
            int stride = data.Length / (half * 2);
            for (int block = 0; block < data.Length; block += half * 2)
            {
                for (int i = 0; i < half; i++)
                {
                    Complex32 turn = turns[i * stride];
                    ref Complex32 upper = ref data[block + i];
                    ref Complex32 lower = ref data[block + i + half];
                    float real = lower.Real * turn.Real - lower.Imaginary * turn.Imaginary;
                    float imaginary = lower.Real * turn.Imaginary + lower.Imaginary * turn.Real;
                    lower = new Complex32(upper.Real - real, upper.Imaginary - imaginary);
                    upper = new Complex32(upper.Real + real, upper.Imaginary + imaginary);
                }
            }
        }
    }
}
