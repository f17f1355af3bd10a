using Vostrel.Engine;

namespace Vostrel.Game.Content;

// The ambience of each map, the wind over it, and what lives and works out of sight.
public static partial class Sounds
{
    private const int Half = Wave.HalfRate;

    /// <summary>Hot wind carrying sand.</summary>
    public static AudioClip DesertGust { get; } = Long(0.3f, () => Gust(6.5f, 201, 420, 1.1f)
        .Add(Wave.Noise(6.5f, 202, Half).HighPass(4200).Flutter(202, 0.12f, 0.8f).Envelope((0, 0), (2.4f, 0.16f), (3.4f, 0.1f), (6.5f, 0))));

    /// <summary>Wind over bare rock, which makes it howl; three of them.</summary>
    public static IReadOnlyList<AudioClip> MountainGusts { get; } =
    [
        Long(0.3f, () => Gust(6, 211, 520, 5), "MountainGusts[0]"),
        Long(0.3f, () => Gust(7, 212, 390, 7), "MountainGusts[1]"),
        Long(0.3f, () => Gust(8, 213, 640, 4), "MountainGusts[2]"),
    ];

    /// <summary>Waves running up against a quay; four of them.</summary>
    public static IReadOnlyList<AudioClip> Waves { get; } =
        [.. Enumerable.Range(0, 4).Select(i => Long(0.28f, () => Surge(4.5f + 0.5f * i, 221 + (uint)i * 7), $"Waves[{i}]"))];

    /// <summary>The wind shifts: heard in the scope at most once a match, as a hint to read the wind.</summary>
    public static AudioClip WindShift { get; } = Long(0.4f, () => Gust(3.6f, 231, 700, 6)
        .Add(Wave.Noise(2.6f, 232, Half).BandPass(230, 1).Flutter(233, 0.055f, 1).Envelope((0, 0), (0.9f, 0.9f), (2.6f, 0)), 0.3f));

    /// <summary>Dogs far behind the houses, each with its own size and temper.</summary>
    public static IReadOnlyList<AudioClip> Dogs { get; } =
    [
        Long(0.15f, () => Dog(2.2f, 430, 0.19f, 241, [0, 0.36f]), "Dogs[0]"),
        Long(0.14f, () => Dog(2.4f, 330, 0.24f, 242, [0, 0.5f, 0.92f]), "Dogs[1]"),
        Long(0.12f, () => Dog(1.9f, 620, 0.12f, 243, [0, 0.21f, 0.43f, 0.62f]), "Dogs[2]"),
        Long(0.13f, () => Dog(1.6f, 290, 0.27f, 244, [0]), "Dogs[3]"),
        Long(0.13f, () => Dog(2.7f, 380, 0.2f, 245, [0, 0.33f, 1.2f]), "Dogs[4]"),
        Long(0.12f, () => Dog(2.1f, 520, 0.15f, 246, [0, 0.7f]), "Dogs[5]"),
    ];

    /// <summary>A few goats on their way, with bells of old tin.</summary>
    public static AudioClip GoatBells { get; } = Long(0.12f, () =>
    {
        var herd = new Wave(4.5f, Half);
        uint seed = 247;
        Wave[] bells = [.. new[] { 610f, 735, 890 }.Select(hz => HalfStruck(0.5f, [(hz, 0.45f, 1), (hz * 1.47f, 0.3f, 0.7f), (hz * 2.6f, 0.2f, 0.4f)]))];
        for (int i = 0; i < 17; i++)
            herd.Add(bells[i % 3], 0.1f + 3.4f * Wave.Chance(ref seed), 0.3f + 0.7f * Wave.Chance(ref seed));
        return herd.Reverb(1.2f, 0.1f, 1.8f).LowPass(2400);
    });

    /// <summary>A loose shutter that the wind plays with.</summary>
    public static AudioClip Shutter { get; } = Long(0.14f, () =>
    {
        Wave creak = Wave.Buzz(0.7f, 248, 0.5f, [(0, 105), (0.4f, 165), (0.7f, 120)], Half).BandPass(680, 4).Envelope((0, 0), (0.3f, 1), (0.7f, 0));
        Wave knock = Wave.Noise(0.16f, 249, Half).BandPass(310, 1.6f).Decay(0.14f, 0.002f);
        return new Wave(3.2f, Half).Add(creak, 0, 0.3f).Add(knock, 0.72f, 1).Add(knock, 0.93f, 0.45f).Add(creak, 1.2f, 0.2f).Add(knock, 1.95f, 0.7f)
            .Reverb(1, 0.1f, 1.5f).LowPass(1900);
    });

    /// <summary>An eagle, a flock of small birds, and a raven.</summary>
    public static IReadOnlyList<AudioClip> Birds { get; } =
    [
        Long(0.24f, () => Far(3, Wave.Buzz(0.75f, 251, 0.05f, [(0, 2300), (0.1f, 3000), (0.75f, 2100)], Half)
            .Add(Wave.Noise(0.75f, 254, Half), 0, 0.8f)
            .BandPass([(0, 2700), (0.75f, 2200)], 2.5f).Envelope((0, 0), (0.04f, 1), (0.3f, 0.7f), (0.75f, 0)), [0, 0.95f]), "Birds[0]"),
        Long(0.2f, Flock, "Birds[1]"),
        Long(0.26f, () => Far(2.6f, Wave.Buzz(0.3f, 253, 0.9f, [(0, 520), (0.08f, 610), (0.3f, 430)], Half)
            .Formants(3, (1150, 1), (1900, 0.8f), (3100, 0.3f)).Envelope((0, 0), (0.03f, 1), (0.2f, 0.8f), (0.3f, 0)), [0, 0.42f, 0.9f]), "Birds[2]"),
    ];

    /// <summary>A wolf, and another that answers from the next valley.</summary>
    public static AudioClip Wolves { get; } = Long(0.3f, () => new Wave(8, Half)
        .Add(Howl(3.4f, 262, 395, 261))
        .Add(Howl(3, 294, 466, 262).LowPass(900), 2.5f, 0.45f)
        .Reverb(3.2f, 0.28f, 2.2f));

    /// <summary>Hammers on steel in the distance.</summary>
    public static AudioClip Construction { get; } = Long(0.28f, () =>
    {
        var site = new Wave(4.2f, Half);
        Wave blow = HalfStruck(0.6f, [(610, 0.5f, 1), (977, 0.4f, 0.8f), (1640, 0.3f, 0.7f), (2710, 0.16f, 0.5f)]);
        foreach (float at in (ReadOnlySpan<float>)[0, 0.47f, 0.95f, 1.41f, 2.3f, 2.52f])
            site.Add(blow, at, 0.8f);
        return site.Add(Wave.Buzz(1.2f, 263, 0.25f, [(0, 48), (0.2f, 92), (1.2f, 88)], Half).BandPass(900, 1).Envelope((0, 0), (0.1f, 0.25f), (1.1f, 0.25f), (1.2f, 0)), 2.8f)
            .Echo(0.31f, 0.3f, 0.4f).Reverb(1.8f, 0.16f, 1.6f).LowPass(3200);
    });

    public static AudioClip ShipBell { get; } = Long(0.3f, () =>
    {
        Wave stroke = HalfStruck(3, [(784, 3, 1), (789, 2.6f, 0.5f), (1580, 1.8f, 0.6f), (2090, 1.2f, 0.5f), (3290, 0.7f, 0.35f), (4600, 0.35f, 0.2f)]);
        return new Wave(5, Half).Add(stroke).Add(stroke, 0.42f, 0.8f).Add(stroke, 1.5f, 0.9f).Add(stroke, 1.92f, 0.7f).Reverb(1.8f, 0.12f, 1.8f);
    });

    public static AudioClip ShipHorn { get; } = Long(0.3f, () => new Wave(6, Half)
        .Add(Horn(3.1f, 87.3f, 271))
        .Add(Horn(3.1f, 110, 272), 0, 0.7f)
        .Echo(0.73f, 0.25f, 0.35f, 0.6f)
        .Reverb(3, 0.25f, 2.4f));

    public static AudioClip SignalBuzzer { get; } = Long(0.2f, () =>
    {
        Wave burst = Wave.Buzz(0.42f, 273, 0.02f, [(0, 415), (0.42f, 415)], Half).BandPass(1250, 1.3f).Envelope((0, 0), (0.01f, 1), (0.4f, 1), (0.42f, 0));
        return Far(3.4f, burst, [0, 0.7f, 1.4f]);
    });

    /// <summary>A lorry that comes, changes gear and goes.</summary>
    public static AudioClip Lorry { get; } = Long(0.34f, () => new Wave(6.5f, Half)
        .Add(Wave.Buzz(6.5f, 274, 0.3f, [(0, 38), (2, 62), (2.25f, 44), (4.6f, 71), (6.5f, 66)], Half).Formants(1.6f, (95, 1.3f), (240, 1), (620, 0.4f)))
        .Add(Wave.Noise(6.5f, 275, Half).BandPass(700, 0.6f), 0, 0.16f)
        .LowPass([(0, 350), (3, 2200), (6.5f, 300)])
        .Envelope((0, 0), (2.9f, 1), (3.6f, 0.9f), (6.5f, 0)));

    private static StereoWave DesertAmbience() => Loop(20)
        .Add(Wind(20, 301, 300, 1.2f))
        .Add(Wind(20, 302, 1500, 1).Gain(0.22f))
        .Add(Insects(20, 4300, 303), 0, 0.028f, 0.5f)
        .AddToSide(Wind(20, 304, 420, 1), 0, 0.45f);

    private static StereoWave SnowAmbience() => Loop(20)
        .Add(Wind(20, 311, 210, 1))
        .Add(Wind(20, 312, 640, 7).Gain(0.5f), pan: -0.4f)
        .Add(Wind(20, 313, 3600, 0.8f).Gain(0.07f))
        .AddToSide(Wind(20, 314, 330, 1), 0, 0.45f);

    private static StereoWave HarbourAmbience()
    {
        StereoWave ambience = Loop(20).Add(Wind(20, 321, 240, 0.8f).Gain(0.6f)).AddToSide(Wind(20, 323, 380, 0.8f), 0, 0.26f);
        for (uint i = 0; i < 6; i++)
            ambience.Add(Surge(4.6f, 322 + i * 5), i * 3.33f, 0.5f, i % 2 == 0 ? 0.6f : -0.6f);
        Wave rope = Wave.Buzz(0.9f, 329, 0.6f, [(0, 90), (0.5f, 130), (0.9f, 105)], Half).BandPass(520, 4).Envelope((0, 0), (0.3f, 1), (0.9f, 0));
        return ambience.Add(rope, 5.2f, 0.12f, 0.5f).Add(rope, 14.7f, 0.09f, -0.5f);
    }

    private static StereoWave IndustryAmbience()
    {
        // Every hum has a whole number of cycles in 16 seconds.
        StereoWave ambience = Loop(16).Add(Wind(16, 331, 260, 0.8f).Gain(0.8f)).AddToSide(Wind(16, 334, 380, 0.8f), 0, 0.34f);
        foreach ((float hz, float level) in (ReadOnlySpan<(float, float)>)[(50, 0.10f), (100, 0.08f), (150, 0.03f), (199.875f, 0.02f), (300, 0.012f)])
            ambience.Add(Wave.Slide(16, hz, hz, 1, Half), 0, level);
        Wave pump = Wave.Noise(0.5f, 332, Half).LowPass(420).Decay(0.4f, 0.03f);
        Wave clank = HalfStruck(0.8f, [(402, 0.7f, 1), (655, 0.6f, 0.8f), (1120, 0.4f, 0.5f)]).LowPass(1500);
        for (int i = 0; i < 16; i++)
            ambience.Add(pump, i, i % 2 == 0 ? 0.5f : 0.32f, 0.4f);
        Wave steam = Wave.Noise(2.2f, 333, Half).BandPass(2700, 0.7f).Envelope((0, 0), (0.08f, 1), (1.2f, 0.5f), (2.2f, 0));
        return ambience.Add(clank, 3.1f, 0.05f, -0.6f).Add(clank, 10.6f, 0.07f, 0.6f).Add(steam, 6.3f, 0.05f, -0.5f).Reverb(1.6f, 0.08f, 1.5f);
    }

    private static StereoWave RuinsAmbience() => Loop(20)
        .Add(Wind(20, 341, 230, 1.6f))
        .Add(Wind(20, 342, 480, 6).Gain(0.35f), pan: 0.5f)
        .Add(Wave.Grains(20, 343, 16, 0.011f, Half, loops: true), 0, 0.45f, -0.4f)
        .Add(Wave.Noise(20, 344, Half, loops: true).BandPass(150, 0.8f).Flutter(345, 0.13f, 0.7f), 0, 0.6f)
        .AddToSide(Wind(20, 346, 350, 1.2f), 0, 0.45f);

    private static StereoWave StreetAmbience()
    {
        StereoWave ambience = Loop(20)
            .Add(Wind(20, 351, 170, 0.7f))
            .Add(Wind(20, 352, 560, 3).Gain(0.3f), pan: 0.4f)
            .AddToSide(Wind(20, 354, 320, 0.8f), 0, 0.38f);
        Wave passing = Wave.Noise(5, 353, Half).BandPass([(0, 260), (2.4f, 620), (5, 240)], 0.8f).Envelope((0, 0), (2.4f, 1), (5, 0));
        Wave siren = Wave.Slide(1.5f, 620, 940, 0.5f, Half).Envelope((0, 0), (0.3f, 1), (1.2f, 1), (1.5f, 0)).LowPass(900);
        ambience.Add(passing, 1.5f, 0.5f, 0.5f).Add(passing, 8.8f, 0.35f, -0.6f).Add(passing, 14.4f, 0.45f, 0.2f);
        for (int i = 0; i < 4; i++)
            ambience.Add(siren, 10.5f + i * 1.4f, 0.014f * (1 + i % 3), -0.6f);
        return ambience.Reverb(2.2f, 0.1f, 2);
    }

    private static StereoWave Loop(float seconds) => new(seconds, loops: true);

    // Steady wind around one pitch, never quite the same and never ending.
    private static Wave Wind(float seconds, uint seed, float hz, float resonance) => Wave.Noise(seconds, seed, Half, loops: true)
        .BandPass(Wave.Wander(seconds, seed, 1.7f, hz, 1.1f), resonance)
        .LowPass(hz * 3)
        .Flutter(seed + 1, 2.3f, 0.6f);

    private static Wave Gust(float seconds, uint seed, float hz, float howl)
    {
        Wave body = Wave.Noise(seconds, seed, Half).BandPass([(0, hz * 0.5f), (seconds * 0.4f, hz * 1.2f), (seconds, hz * 0.45f)], 0.9f);
        Wave voice = Wave.Noise(seconds, seed + 1, Half).BandPass([(0, hz * 0.9f), (seconds * 0.45f, hz * 1.9f), (seconds * 0.6f, hz * 1.6f), (seconds, hz * 0.8f)], howl * 2.5f);
        return body.Add(voice, 0, 0.5f + howl * 0.12f)
            .LowPass(hz * 4)
            .Flutter(seed + 2, 0.35f, 0.45f)
            .Envelope((0, 0), (seconds * 0.25f, 0.45f), (seconds * 0.42f, 1), (seconds * 0.6f, 0.7f), (seconds, 0));
    }

    private static Wave Surge(float seconds, uint seed) => Wave.Noise(seconds, seed, Half)
        .LowPass([(0, 300), (seconds * 0.3f, 2600), (seconds * 0.5f, 1500), (seconds, 350)])
        .HighPass(120)
        .Flutter(seed + 1, 0.09f, 0.4f)
        .Envelope((0, 0), (seconds * 0.2f, 0.35f), (seconds * 0.32f, 1), (seconds * 0.5f, 0.4f), (seconds, 0));

    private static Wave Insects(float seconds, float hz, uint seed)
    {
        Wave chirp = Wave.Slide(0.016f, hz, hz * 0.98f, 0.01f, Half).Envelope((0, 0), (0.006f, 1), (0.016f, 0));
        var song = new Wave(seconds, Half, loops: true);
        for (float at = 0; at < seconds; at += 0.034f)
        {
            // They sing in phrases, with a pause between.
            if (at % 2.5f < 1.7f)
                song.Add(chirp, at, 0.7f + 0.3f * Wave.Chance(ref seed));
        }
        return song;
    }

    private static Wave Dog(float seconds, float hz, float length, uint seed, ReadOnlySpan<float> times) =>
        Far(seconds, Bark(hz, length, seed), times).LowPass(1700);

    private static Wave Bark(float hz, float seconds, uint seed) => Wave.Buzz(seconds, seed, 0.5f, [(0, hz * 0.75f), (seconds * 0.25f, hz), (seconds, hz * 0.55f)], Half)
        .Add(Wave.Noise(seconds, seed, Half), 0, 0.5f)
        .Formants(3.5f, (hz * 1.7f, 1), (1450, 0.75f), (2600, 0.3f))
        .Envelope((0, 0), (seconds * 0.12f, 1), (seconds * 0.55f, 0.7f), (seconds, 0));

    private static Wave Howl(float seconds, float lowHz, float highHz, uint seed) => Wave.Buzz(seconds, seed, 0.012f,
            [(0, lowHz), (0.5f, highHz), (1, highHz * 1.03f), (1.5f, highHz * 0.985f), (2, highHz * 1.01f), (seconds * 0.75f, highHz * 0.97f), (seconds, lowHz * 0.85f)], Half)
        .Formants(3, (highHz, 1.2f), (highHz * 2, 0.45f), (1500, 0.1f))
        .Envelope((0, 0), (0.5f, 0.8f), (1.4f, 1), (seconds * 0.7f, 0.8f), (seconds, 0));

    private static Wave Horn(float seconds, float hz, uint seed) => Wave.Buzz(seconds, seed, 0.004f, [(0, hz * 0.96f), (0.15f, hz), (seconds, hz)], Half)
        .LowPass([(0, 200), (0.25f, 750), (seconds, 600)])
        .Envelope((0, 0), (0.15f, 1), (seconds - 0.3f, 1), (seconds, 0));

    private static Wave Flock()
    {
        var flock = new Wave(3.2f, Half);
        uint seed = 252;
        for (int bird = 0; bird < 22; bird++)
        {
            float hz = 3000 + 1900 * Wave.Chance(ref seed);
            Wave chirp = Wave.Slide(0.09f, hz * 1.25f, hz * 0.8f, 0.04f, Half).Envelope((0, 0), (0.015f, 1), (0.09f, 0));
            float at = 2.2f * Wave.Chance(ref seed);
            float loudness = 0.25f + 0.75f * Wave.Chance(ref seed);
            flock.Add(chirp, at, loudness).Add(chirp, at + 0.12f, loudness * 0.8f);
        }
        return flock.Reverb(1.3f, 0.14f, 1.8f);
    }

    // The same call several times, heard across a few streets or a valley.
    private static Wave Far(float seconds, Wave call, ReadOnlySpan<float> times)
    {
        var heard = new Wave(seconds, Half);
        float level = 1;
        foreach (float at in times)
        {
            heard.Add(call, at, level);
            level *= 0.85f;
        }
        return heard.Echo(0.24f, 0.25f, 0.3f, 0.6f).Reverb(1.4f, 0.1f, 1.8f).LowPass(3400);
    }

    private static Wave HalfStruck(float seconds, ReadOnlySpan<(float, float, float)> tones) =>
        Wave.Struck(seconds, tones, Half).Envelope((0, 0), (0.0015f, 1), (seconds * 0.9f, 1), (seconds, 0));
}
