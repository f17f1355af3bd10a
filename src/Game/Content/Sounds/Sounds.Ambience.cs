using Vostrel.Engine;

namespace Vostrel.Game.Content;

// The ambience of each map, the wind over it, and what lives and works out of sight.
public static partial class Sounds
{
    /// <summary>Seconds by which the wind at the sides lags behind the one in the middle. In noise, nobody hears that it is the same.</summary>
    private const float WindLag = 1.3f;

    /// <summary>Hot wind carrying sand.</summary>
    public static AudioClip DesertGust { get; } = Long(0.4f, () => Gust(6.5f, 201, 380, 1.2f)
        .Add(Wave.Noise(6.5f, 202, Half).HighPass(4200).Flutter(202, 0.12f, 0.8f).Envelope((0, 0), (2.4f, 0.015f), (3.4f, 0.01f), (6.5f, 0))));

    /// <summary>Wind over bare rock, which makes it howl; three of them.</summary>
    public static IReadOnlyList<AudioClip> MountainGusts { get; } =
    [
        Long(0.4f, () => Gust(6, 211, 360, 1.5f), "MountainGusts[0]"),
        Long(0.4f, () => Gust(7, 212, 330, 1.8f), "MountainGusts[1]"),
        Long(0.4f, () => Gust(8, 213, 390, 1.3f), "MountainGusts[2]"),
    ];

    /// <summary>Waves running up against a quay; four of them.</summary>
    public static IReadOnlyList<AudioClip> Waves { get; } =
        [.. Enumerable.Range(0, 4).Select(i => Long(0.3f, () => Surge(4.5f + 0.5f * i, 221 + (uint)i * 7), $"Waves[{i}]"))];

    /// <summary>The wind shifts: heard in the scope at most once a match, as a hint to read the wind.</summary>
    public static AudioClip WindShift { get; } = Long(0.42f, () => Gust(3.6f, 231, 390, 1.2f));

    /// <summary>Dogs far behind the houses, each with its own size and temper.</summary>
    public static IReadOnlyList<AudioClip> Dogs { get; } =
    [
        Long(0.16f, () => Dog(2.2f, 430, 0.13f, 241, [0, 0.36f]), "Dogs[0]"),
        Long(0.16f, () => Dog(2.4f, 330, 0.17f, 242, [0, 0.5f, 0.92f]), "Dogs[1]"),
        Long(0.13f, () => Dog(1.9f, 620, 0.12f, 243, [0, 0.21f, 0.43f, 0.62f]), "Dogs[2]"),
        Long(0.16f, () => Dog(1.6f, 290, 0.19f, 244, [0, 0.6f]), "Dogs[3]"),
        Long(0.15f, () => Dog(2.7f, 380, 0.14f, 245, [0, 0.33f, 1.2f]), "Dogs[4]"),
        Long(0.14f, () => Dog(2.1f, 520, 0.11f, 246, [0, 0.7f]), "Dogs[5]"),
    ];

    /// <summary>A few goats on their way, with bells of old tin.</summary>
    public static AudioClip GoatBells { get; } = Long(0.12f, () =>
    {
        var herd = new Wave(4.5f, Half);
        uint seed = 247;
        foreach (float hz in (ReadOnlySpan<float>)[1400, 1700, 2100])
        {
            Wave bell = Clang(hz, 0.7f, 0.5f, seed);
            for (float at = 0.9f * Wave.Chance(ref seed); at < 3.4f; at += 0.25f + 0.6f * Wave.Chance(ref seed))
                herd.Add(bell, at, 0.3f + 0.7f * Wave.Chance(ref seed));
        }
        return herd.Reverb(1.2f, 0.05f, 1.8f).LowPass(5000);
    });

    /// <summary>A loose shutter that the wind plays with.</summary>
    public static AudioClip Shutter { get; } = Long(0.28f, () =>
    {
        var shutter = new Wave(3.2f, Half);
        uint seed = 249;
        foreach ((float at, float level) in (ReadOnlySpan<(float, float)>)[(0.05f, 0.35f), (0.72f, 1), (0.95f, 0.5f), (1.1f, 0.2f), (1.95f, 0.8f), (2.15f, 0.35f)])
        {
            float hz = About(320, 0.05f, ref seed);
            Wave boards = Wave.Noise(0.2f, seed, Half).Formants(5, (hz, 1), (hz * 2.3f, 1), (hz * 4.2f, 0.8f), (hz * 7, 0.5f)).Decay(0.11f);
            Wave wall = Wave.Noise(0.2f, seed + 1, Half).LowPass(150, 1).Decay(0.2f, 0.002f);
            shutter.Add(boards.Add(wall), at, level);
        }
        return shutter.Reverb(1, 0.05f, 1.5f).LowPass(6000);
    });

    /// <summary>An eagle, a flock of small birds, and a raven.</summary>
    public static IReadOnlyList<AudioClip> Birds { get; } =
    [
        Long(0.09f, () => Far(3, 251, [0, 0.31f, 0.47f, 0.64f, 0.79f, 1.02f, 1.4f, 1.95f], Yelp), "Birds[0]"),
        Long(0.11f, Flock, "Birds[1]"),
        Long(0.17f, () => Far(2.6f, 253, [0, 0.55f, 1.15f], Croak), "Birds[2]"),
    ];

    /// <summary>A wolf, and another that joins in from the next valley.</summary>
    public static AudioClip Wolves { get; } = Long(0.12f, () => new Wave(6.5f, Half)
        .Add(Howl(2.8f, 600, 261))
        .Add(Howl(2.7f, 520, 262), 2.2f, 0.6f)
        .Reverb(3.2f, 0.04f, 2.2f));

    /// <summary>Hammers on steel in the distance, then a saw.</summary>
    public static AudioClip Construction { get; } = Long(0.22f, () =>
    {
        var site = new Wave(4.2f, Half);
        uint seed = 263;
        for (float at = 0; at < 2; at += 0.42f + 0.1f * Wave.Chance(ref seed))
            site.Add(Clang(1760, 0.5f, 6, seed), at, 0.6f + 0.4f * Wave.Chance(ref seed));

        // The saw screams while it runs free, and growls in the wood.
        Wave saw = Wave.Buzz(1.6f, 264, 0.05f, [(0, 300), (0.25f, 1500), (0.4f, 1500), (0.5f, 1250), (1, 1200), (1.1f, 1500), (1.6f, 600)], Half)
            .Add(Wave.Noise(1.6f, 265, Half).BandPass(3500, 0.5f), 0, 2)
            .Envelope((0, 0), (0.25f, 0.3f), (0.4f, 0.3f), (0.5f, 1), (1, 1), (1.1f, 0.3f), (1.6f, 0));
        return site.Add(saw, 2.3f, 0.8f).Echo(0.31f, 0.2f, 0.1f).Reverb(1.8f, 0.05f, 1.6f).LowPass(4500);
    });

    public static AudioClip ShipBell { get; } = Long(0.14f, () =>
    {
        Wave stroke = Ring(3, [(784, 3, 1), (789, 2.6f, 0.5f), (1580, 1.8f, 0.6f), (2090, 1.2f, 0.5f), (3290, 0.7f, 0.35f), (4600, 0.35f, 0.2f)]);
        return new Wave(5, Half).Add(stroke).Add(stroke, 0.42f, 0.8f).Add(stroke, 1.5f, 0.9f).Add(stroke, 1.92f, 0.7f).Reverb(1.8f, 0.12f, 1.8f);
    });

    /// <summary>Two horns that nearly agree on a pitch.</summary>
    public static AudioClip ShipHorn { get; } = Long(0.3f, () => new Wave(6, Half)
        .Add(Horn(140, 271).Add(Horn(140.7f, 272), 0, 0.8f)
            .Formants(1.2f, (280, 1), (760, 1.5f))
            .LowPass([(0, 200), (0.2f, 1200), (3.1f, 950)])
            .Envelope((0, 0), (0.12f, 0.9f), (0.4f, 1), (2.85f, 0.95f), (3.1f, 0)))
        .Echo(0.73f, 0.25f, 0.25f, 0.6f)
        .Reverb(3, 0.15f, 2.4f));

    /// <summary>Three blasts of two tones that clash, as a warning should.</summary>
    public static AudioClip SignalBuzzer { get; } = Long(0.3f, () => Far(3.4f, 273, [0, 0.7f, 1.4f], seed =>
        Wave.Buzz(0.42f, seed, 0.02f, [(0, 300)], Half)
            .Add(Wave.Buzz(0.42f, seed + 10, 0.02f, [(0, 315)], Half))
            .Formants(1.5f, (720, 0.4f), (1800, 1), (3780, 0.6f))
            .Envelope((0, 0), (0.01f, 1), (0.4f, 1), (0.42f, 0))));

    /// <summary>A lorry that comes, changes gear and goes.</summary>
    public static AudioClip Lorry { get; } = Long(0.28f, () => Wave.Buzz(6.5f, 274, 0.03f, [(0, 40), (2, 67), (2.3f, 48), (5, 72), (6.5f, 69)], Half)
        // No two cylinders fire alike.
        .Flutter(275, 0.012f, 0.3f)
        // The exhaust pipe.
        .Echo(0.005f, 0.7f, 0.7f)
        // The tyres, and the hiss of the clutch.
        .Add(Wave.Noise(6.5f, 276, Half).LowPass(3000, 0.5f), 0, 0.8f)
        .Add(Wave.Noise(0.5f, 278, Half).BandPass(3800, 0.7f).Decay(0.45f, 0.03f), 2.05f)
        .LowPass([(0, 500), (3, 3200), (6.5f, 500)], 0.5f)
        .Envelope((0, 0), (2.9f, 1), (3.6f, 0.9f), (6.5f, 0)));

    private static StereoWave DesertAmbience()
    {
        var speed = Breeze(20, 301, 0.25f);
        Wave wind = Wind(speed, 302, 350);
        Wave rocks = Whistle(speed, 303, 520, 4).Flutter(303, 3, 0.9f);
        Wave sand = Whistle(speed, 304, 4300, 0.7f);
        return Loop(20)
            .Add(wind)
            .Add(rocks, 0, 0.6f, 0.3f)
            .Add(sand, 0, 0.012f, -0.3f)
            .Add(Cricket(4150, 0.6f, 305), 0, 0.02f, 0.5f)
            .Add(Cricket(4480, 0.5f, 306), 0, 0.012f, -0.7f)
            .AddToSide(wind, WindLag, 0.45f);
    }

    private static StereoWave SnowAmbience()
    {
        var speed = Breeze(20, 311, 0.25f);
        Wave wind = Wind(speed, 312, 310);
        Wave cables = Whistle(speed, 313, 610, 9).Flutter(313, 3, 0.9f);
        Wave snow = Whistle(speed, 314, 3400, 0.7f);
        return Loop(20)
            .Add(wind)
            .Add(cables, 0, 0.5f, -0.4f)
            .Add(snow, 0, 0.008f)
            .AddToSide(wind, WindLag, 0.45f);
    }

    private static StereoWave HarbourAmbience()
    {
        Wave rope = Wave.Buzz(0.9f, 329, 0.6f, [(0, 90), (0.5f, 130), (0.9f, 105)], Half).BandPass(520, 4).Envelope((0, 0), (0.3f, 1), (0.9f, 0));
        return AddRipples(Loop(20), 20, 1)
            .Add(Wind(Breeze(20, 321, 0.4f), 322, 600), 0, 0.05f)
            .Add(rope, 5.2f, 0.06f, 0.5f)
            .Add(rope, 14.7f, 0.045f, -0.5f);
    }

    // The container port: water at the quay and the ships' generators.
    private static StereoWave IndustryAmbience()
    {
        // Two engines that are never quite in step. Both have a whole number of cycles in 16 seconds.
        Wave engines = new Wave(16, Half, loops: true)
            .Add(Wave.Buzz(16, 1, 0, [(0, 49.75f)], Half))
            .Add(Wave.Buzz(16, 1, 0, [(0, 49.5f)], Half), 0, 0.4f)
            .BandPass(140, 0.8f)
            .Add(Wave.Noise(16, 333, Half, loops: true).BandPass(500, 0.8f).LowPass(1500), 0, 0.6f);
        return AddRipples(Loop(16), 16, 0.8f)
            .Add(Wind(Breeze(16, 331, 0.4f), 332, 600), 0, 0.06f)
            .Add(engines, 0, 0.03f)
            .Reverb(1.6f, 0.08f, 1.5f);
    }

    private static StereoWave AddRipples(StereoWave ambience, float seconds, float level)
    {
        Wave[] laps = [.. Enumerable.Range(0, 16).Select(i => Lap(0.5f + 0.03f * i, 331 + (uint)i * 7))];
        uint seed = 327;
        for (float swell = 0; swell < seconds - 2; swell += 2.8f + 1.4f * Wave.Chance(ref seed))
        {
            float height = level * (0.4f + 0.6f * Wave.Chance(ref seed));
            ambience.Add(Wave.Noise(2.4f, seed, Half).BandPass(700, 0.5f).Envelope((0, 0), (0.7f, 1), (2.4f, 0)), swell, height * 0.04f);
            for (int i = 0; i < 10; i++)
                ambience.Add(laps[(int)(16 * Wave.Chance(ref seed))], swell + 0.2f + 2.4f * Wave.Chance(ref seed), height * (0.3f + 0.4f * Wave.Chance(ref seed)), 1.6f * Wave.Chance(ref seed) - 0.8f);
        }
        return ambience;
    }

    private static StereoWave RuinsAmbience()
    {
        var speed = Breeze(20, 341, 0.25f);
        Wave wind = Wind(speed, 342, 320);
        Wave doorways = Whistle(speed, 343, 310, 6).Flutter(343, 3, 0.9f);
        Wave windows = Whistle(speed, 344, 470, 7).Flutter(344, 2.5f, 0.9f);
        Wave dust = Whistle(speed, 347, 2500, 0.7f);
        Wave fires = Wave.Grains(20, 345, 9, 0.012f, Half, loops: true).LowPass(2500);
        return Loop(20)
            .Add(wind)
            .Add(doorways, 0, 0.8f, 0.5f)
            .Add(windows, 0, 0.6f, -0.5f)
            .Add(dust, 0, 0.008f)
            .Add(fires, 0, 0.3f, -0.4f)
            .AddToSide(wind, WindLag, 0.45f);
    }

    private static StereoWave StreetAmbience()
    {
        Wave engines = Wave.Noise(20, 351, Half, loops: true).LowPass(130).Flutter(352, 2.5f, 0.4f);
        StereoWave ambience = Loop(20).Add(engines);
        Wave[] cars = [Car(5, 140, 353), Car(7, 110, 354), Car(9, 85, 355), Car(12, 52, 356)];
        // None stands out with this seed. Each passes once in each of five places from left to right.
        uint seed = 361;
        for (int i = 0; i < 20; i++)
            ambience.Add(cars[i % 4], i + Wave.Chance(ref seed), 0.2f + 0.8f * Wave.Chance(ref seed), (i * 2 % 5 - 2) * 0.35f);
        return ambience.Reverb(2.2f, 0.2f, 2);
    }

    private static StereoWave Loop(float seconds) => new(seconds, loops: true);

    // The speed of wind around 1: long gusts, and ever shorter and weaker ones within them.
    private static (float Time, float Speed)[] Breeze(float seconds, uint seed, float octaves)
    {
        // Steps of a third to half a second. Their number is a power of two, as gusts are halved down to them.
        int steps = 1 << (int)MathF.Log2(seconds * 3.2f);
        var line = new (float Time, float Speed)[steps + 1];
        seed = Wave.Scatter(seed);
        for (int span = steps / 2; span > 0; span /= 2, octaves *= 0.8f)
        {
            for (int i = span; i < steps; i += span * 2)
                line[i].Speed = (line[i - span].Speed + line[i + span].Speed) / 2 + octaves * (Wave.Chance(ref seed) * 2 - 1);
        }
        for (int i = 0; i <= steps; i++)
            line[i] = (seconds * i / steps, MathF.Pow(2, line[i].Speed));
        return line;
    }

    // Wind over open land: the faster, the louder and the brighter.
    private static Wave Wind((float Time, float Speed)[] speed, uint seed, float hz) => Wave.Noise(speed[^1].Time, seed, Half, loops: true)
        .LowPass(Array.ConvertAll(speed, now => (now.Time, now.Speed * hz)))
        .HighPass(110)
        .Envelope(Array.ConvertAll(speed, now => (now.Time, now.Speed * now.Speed)));

    // Wind that whistles at edges and in gaps, or carries sand: hardly heard until it blows hard.
    private static Wave Whistle((float Time, float Speed)[] speed, uint seed, float hz, float resonance) => Wave.Noise(speed[^1].Time, seed, Half, loops: true)
        .BandPass(Array.ConvertAll(speed, now => (now.Time, MathF.Sqrt(now.Speed) * hz)), resonance)
        .Envelope(Array.ConvertAll(speed, now => (now.Time, MathF.Pow(now.Speed, 3))));

    private static Wave Gust(float seconds, uint seed, float hz, float howl)
    {
        var speed = Breeze(seconds, seed, 0.4f);
        for (int i = 0; i < speed.Length; i++)
        {
            float part = speed[i].Time / seconds;
            speed[i].Speed *= 2 * MathF.Sqrt(part * (1 - part));
        }
        return new Wave(seconds, Half)
            .Add(Wind(speed, seed + 1, hz))
            .Add(Whistle(speed, seed + 2, hz * 1.3f, 8), 0, howl)
            .Add(Whistle(speed, seed + 3, 2500, 0.7f), 0, 0.008f);
    }

    // Water along a wall: it fills and leaves holes of all sizes, whose pitch rises and falls with it.
    private static Wave Water(float seconds, uint seed) => new Wave(seconds, Half, loops: true)
        .Add(Gurgle(seconds, seed, 400, 0.03f))
        .Add(Gurgle(seconds, seed + 1, 1000, 0.015f), 0, 0.5f)
        .Add(Gurgle(seconds, seed + 2, 2500, 0.01f), 0, 0.25f)
        .Flutter(seed, 0.8f, 0.95f)
        .Flutter(seed + 1, 0.15f, 0.65f);

    private static Wave Gurgle(float seconds, uint seed, float hz, float every) =>
        Wave.Noise(seconds, seed, Half, loops: true).BandPass(Wave.Wander(seconds, seed, every, hz, 2), 5);

    // A ripple slaps stone or a hull, and runs off.
    private static Wave Lap(float seconds, uint seed) =>
        Water(seconds, seed).LowPass(3000, 0.5f).Envelope((0, 0), (0.15f, 1), (seconds * 0.4f, 0.45f), (seconds, 0));

    // A wave runs up against a quay: a heavy blow, foam, and water that gurgles back.
    private static Wave Surge(float seconds, uint seed) => new Wave(seconds, Half)
        .Add(Wave.Noise(seconds, seed, Half).BandPass(160, 0.8f).Flutter(seed, 0.2f, 0.7f), 0, 0.4f)
        .Add(Wave.Noise(seconds, seed + 1, Half).LowPass([(0, 200), (seconds * 0.35f, 3000), (seconds * 0.5f, 2000), (seconds, 350)]).Flutter(seed + 1, 0.09f, 0.5f), 0, 0.2f)
        .Add(Water(seconds, seed + 2))
        .Envelope((0, 0), (seconds * 0.25f, 0.4f), (seconds * 0.38f, 1), (seconds * 0.6f, 0.4f), (seconds, 0));

    // A car on a street far below: its engine and its tyres. The farther away, the longer it takes to pass, and the duller it sounds.
    private static Wave Car(float seconds, float hz, uint seed) => Wave.Buzz(seconds, seed, 0.2f, [(seconds * 0.4f, hz), (seconds * 0.6f, hz * 0.94f)], Half).BandPass(250)
        .Add(Wave.Noise(seconds, seed, Half).BandPass(1100), 0, 3)
        .LowPass(14000 / seconds, 0.5f)
        .Envelope((0, 0), (seconds * 0.3f, 0.15f), (seconds * 0.5f, 1), (seconds * 0.7f, 0.15f), (seconds, 0));

    private static Wave Cricket(float hz, float every, uint seed)
    {
        Wave pulse = Wave.Slide(0.025f, hz * 0.975f, hz * 1.025f, 0.025f, Half).Envelope((0, 0), (0.012f, 1), (0.025f, 0));
        Wave chirp = new Wave(0.12f, Half).Add(pulse, 0, 0.6f).Add(pulse, 0.04f, 0.8f).Add(pulse, 0.08f);
        var song = new Wave(20, Half, loops: true);
        for (float at = 0; at < 19.5f; at += every * (0.85f + 0.3f * Wave.Chance(ref seed)))
            song.Add(chirp, at, 0.7f + 0.3f * Wave.Chance(ref seed));
        return song.Flutter(seed, 4, 0.8f);
    }

    private static Wave Dog(float seconds, float hz, float length, uint seed, ReadOnlySpan<float> times) =>
        Far(seconds, seed, times, seed => Bark(About(hz, 0.06f, ref seed), length, seed)).LowPass(2600);

    private static Wave Bark(float hz, float seconds, uint seed)
    {
        Wave cords = Wave.Buzz(seconds, seed, 0.2f, [(0, hz * 0.8f), (seconds * 0.3f, hz), (seconds * 0.5f, hz), (seconds, hz * 0.42f)], Half);
        // The mouth opens and snaps shut.
        return cords.Copy().BandPass([(0, 630), (seconds * 0.3f, 1050), (seconds, 520)], 2.5f)
            .Add(cords.Formants(4, (1600, 0.5f), (2700, 0.25f)))
            .Envelope((0, 0), (seconds * 0.1f, 0.8f), (seconds * 0.3f, 1), (seconds * 0.8f, 0.25f), (seconds, 0));
    }

    // The voice rises to a clear tone, holds it, then breaks into a hoarse one that sinks.
    // On the way up its harmonics are strong: a clear tone that slides would be a siren.
    private static Wave Howl(float seconds, float hz, uint seed)
    {
        float turn = seconds * 0.36f;
        Wave cords = Wave.Buzz(seconds, seed, 0.025f,
            [
                (0, hz * 0.58f), (0.2f, hz * 0.7f), (0.4f, hz * 0.98f), (0.6f, hz), (turn, hz * 0.98f),
                (turn + 0.2f, hz * 0.72f), (turn + 0.45f, hz * 0.67f), (turn + 0.9f, hz * 0.61f), (seconds, hz * 0.55f),
            ], Half);
        Wave mouth = cords.Copy().BandPass(1200, 5).BandPass(1200, 5).Flutter(seed, 0.02f, 0.7f)
            .Envelope((0, 8), (0.2f, 8), (0.45f, 0.6f), (turn, 0.6f), (turn + 0.1f, 2));
        Wave breath = Wave.Noise(seconds, seed, Half);
        return cords.LowPass(hz, 1).LowPass(hz, 1).Add(mouth).Add(breath, 0, 0.025f)
            .Envelope((0, 0), (0.3f, 0.5f), (0.7f, 1), (turn * 0.9f, 1), (turn + 0.1f, 0.55f), (turn + 0.5f, 0.7f), (seconds - 0.25f, 0.17f), (seconds, 0));
    }

    private static Wave Yelp(uint seed)
    {
        float hz = About(2100, 0.15f, ref seed);
        return Wave.Buzz(0.1f, seed, 0.1f, [(0, hz * 0.72f), (0.03f, hz), (0.1f, hz * 0.66f)], Half)
            .LowPass(hz * 1.2f)
            .Envelope((0, 0), (0.02f, 1), (0.06f, 0.8f), (0.1f, 0));
    }

    private static Wave Croak(uint seed)
    {
        float hz = About(530, 0.04f, ref seed);
        // A bird has two voices, one on each side of its windpipe. A raven's are out of tune, which makes it hoarse.
        Wave cords = Voice(hz, seed).Add(Voice(hz * 1.13f, seed + 1));
        return cords.Copy().BandPass([(0, 1100), (0.06f, 1600), (0.32f, 1200)], 3)
            .Add(cords.BandPass(3800, 3), 0, 0.5f)
            .Envelope((0, 0), (0.02f, 0.9f), (0.1f, 1), (0.22f, 0.7f), (0.32f, 0));

        static Wave Voice(float hz, uint seed) => Wave.Buzz(0.32f, seed, 0.2f, [(0, hz * 0.8f), (0.05f, hz), (0.2f, hz), (0.32f, hz * 0.75f)], Half);
    }

    private static Wave Flock()
    {
        var flock = new Wave(3.2f, Half);
        uint seed = 252;
        for (int bird = 0; bird < 7; bird++)
        {
            float hz = 3300 + 2000 * Wave.Chance(ref seed);
            float loudness = 0.2f + 0.8f * Wave.Chance(ref seed);
            float pause = 0.11f + 0.1f * Wave.Chance(ref seed);
            float start = 1.9f * Wave.Chance(ref seed);
            for (float at = start; at < start + 0.6f; at += pause)
            {
                Wave chirp = Wave.Slide(0.06f, hz * 1.3f, About(hz, 0.02f, ref seed), 0.012f, Half).Envelope((0, 0), (0.008f, 1), (0.036f, 0.7f), (0.06f, 0));
                flock.Add(chirp, at, loudness);
            }
        }
        return flock.Reverb(1.3f, 0.1f, 1.8f);
    }

    private static Wave Horn(float hz, uint seed) => Wave.Buzz(3.1f, seed, 0.004f, [(0, hz * 0.9f), (0.12f, hz), (2.9f, hz), (3.1f, hz * 0.93f)], Half);

    // Several calls, heard across a few streets or a valley. Each has a seed of its own, as no animal repeats itself exactly.
    private static Wave Far(float seconds, uint seed, ReadOnlySpan<float> times, Func<uint, Wave> call)
    {
        var heard = new Wave(seconds, Half);
        foreach (float at in times)
        {
            seed = Wave.Scatter(seed);
            heard.Add(call(seed), at, 0.7f + 0.3f * Wave.Chance(ref seed));
        }
        return heard.Echo(0.24f, 0.25f, 0.15f, 0.6f).Reverb(1.4f, 0.1f, 1.8f).LowPass(3800);
    }

    private static float About(float hz, float stray, ref uint seed) => hz * (1 + stray * (2 * Wave.Chance(ref seed) - 1));

    // A blow on steel or tin: the body knocks, the surface rings, and differently wherever it is struck.
    private static Wave Clang(float hz, float ring, float crack, uint seed)
    {
        return Ring(ring,
            [
                (hz * 0.37f, ring * 0.2f, Level()),
                (hz, ring, Level()), (hz * 1.92f, ring, Level()), (hz * 2.25f, ring, Level()), (hz * 2.7f, ring, Level()), (hz * 3.9f, ring, Level()),
            ])
            .Add(Wave.Noise(0.1f, seed, Half).BandPass(2500, 0.5f).Decay(0.1f), 0, crack);

        float Level() => 0.3f + 0.7f * Wave.Chance(ref seed);
    }

    private static Wave Ring(float seconds, ReadOnlySpan<(float, float, float)> tones) =>
        Wave.Struck(seconds, tones, Half).Envelope((0, 0), (0.0015f, 1), (seconds * 0.9f, 1), (seconds, 0));
}
