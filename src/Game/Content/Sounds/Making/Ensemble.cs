using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vostrel.Game.Content;

/// <summary>
/// Many players on one note. Each harmonic is a narrow band of frequencies in place of a line, which is
/// what a string section or a choir sounds like; the wavetable repeats without a seam, so a note can last for ever.
/// </summary>
internal sealed class Ensemble
{
    private const int Size = 1 << 16;
    private const float TableHz = 110;
    private const int TableRate = 22050;

    public static readonly Lazy<Ensemble> Strings = new(() => new Ensemble(11, 34, n => MathF.Pow(n, -0.9f) * (n % 2 == 0 ? 0.8f : 1)));
    public static readonly Lazy<Ensemble> Choir = new(() => new Ensemble(23, 42, n => Bump(n * 220, 640, 260) + 0.45f * Bump(n * 220, 1150, 240) + 0.14f * Bump(n * 220, 2600, 420) + (n == 1 ? 0.4f : 0)));
    public static readonly Lazy<Ensemble> Brass = new(() => new Ensemble(37, 16, n => MathF.Pow(n, -0.35f) * MathF.Exp(-n * 0.08f)));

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

    /// <summary>Mixes one note into a piece: it swells, holds, and dies away after the given seconds.</summary>
    /// <param name="pan">See <see cref="StereoWave.Add(Wave, float, float, float)"/>.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Play(StereoWave onto, float at, float hz, float seconds, float attack, float release, float level, float pan)
    {
        // Fixed point: the upper 16 bits are the index into the table, the lower ones the fraction; it wraps by itself.
        uint step = (uint)(hz / TableHz * TableRate / onto.Rate * 65536);
        uint position = (uint)(hz * 977) << 16;
        float[] table = _table;

        int count = (int)((seconds + release) * onto.Rate);
        float rise = 1 / (attack * onto.Rate);
        float fall = 1 / (release * onto.Rate);
        int start = (int)MathF.Round(at * onto.Rate);
        Span<float> block = stackalloc float[2048];
        for (int done = 0; done < count; done += block.Length)
        {
            Span<float> part = block[..Math.Min(block.Length, count - done)];
            for (int i = 0; i < part.Length; i++)
            {
                int entry = (int)(position >> 16);
                float here = table[entry];
                float sample = here + (table[entry + 1] - here) * ((position & 0xFFFF) * (1f / 65536));
                position += step;

                float swell = Math.Min(1, (done + i) * rise);
                float left = Math.Min(1, (count - done - i) * fall);
                part[i] = sample * swell * swell * (3 - 2 * swell) * left * left;
            }
            onto.Add(part, start + done, level, pan);
        }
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
