using Vostrel.Engine;

namespace Vostrel.Game.Content;

// Gunshots, with the echoes and the reverb of each map.
public static partial class Sounds
{
    /// <summary>The echoes and the reverb of a shot in one place.</summary>
    /// <param name="Echoes">Time, level and cutoff frequency of the echoes from single walls, slopes and ridges.</param>
    /// <param name="Roll">Length of the reverb in seconds.</param>
    private record Surroundings((float Time, float Level, float EdgeHz)[] Echoes, float Roll, float RollLevel, float RollEdgeHz);

    private static readonly Surroundings OpenDesert = new(
        [(0.1f, 0.36f, 3800), (0.23f, 0.3f, 3300), (0.47f, 0.29f, 1400), (1, 0.19f, 600), (1.9f, 0.09f, 300)], 4, 1.6f, 900);

    private static readonly Surroundings Snowfield = new(
        [(0.14f, 0.26f, 3200), (0.3f, 0.23f, 2700), (0.65f, 0.25f, 800), (1.2f, 0.17f, 400), (2, 0.08f, 300)], 3.4f, 1, 700);

    private static readonly Surroundings Quays = new(
        [(0.09f, 0.34f, 4500), (0.26f, 0.3f, 3600), (0.6f, 0.2f, 1000), (1.15f, 0.09f, 500)], 3.2f, 1.6f, 1100);

    private static readonly Surroundings Factories = new(
        [(0.05f, 0.43f, 6000), (0.11f, 0.41f, 5200), (0.19f, 0.36f, 4300), (0.31f, 0.26f, 3000)], 2.7f, 1.5f, 1600);

    private static readonly Surroundings BrokenWalls = new(
        [(0.05f, 0.4f, 4500), (0.11f, 0.4f, 3600), (0.24f, 0.34f, 2800), (0.62f, 0.2f, 900)], 2.9f, 1.6f, 1200);

    private static readonly Surroundings Streets = new(
        [(0.075f, 0.38f, 6000), (0.16f, 0.36f, 4800), (0.27f, 0.32f, 3800), (0.43f, 0.26f, 1600), (0.8f, 0.17f, 800)], 3.1f, 1.6f, 1500);

    /// <summary>Loudness of a shot in decibels. Nothing else in a match is as loud.</summary>
    private const float ShotLoudness = -9;

    /// <summary>Seconds until the echo from the ground beside the shooter.</summary>
    private const float GroundEcho = 0.005f;

    public static Soundscape Desert { get; } = Around(0, "desert", 0.27f, DesertAmbience, OpenDesert);
    public static Soundscape Snow { get; } = Around(1, "snow", 0.22f, SnowAmbience, Snowfield);
    public static Soundscape Harbour { get; } = Around(2, "harbour", 0.3f, HarbourAmbience, Quays);
    public static Soundscape Industry { get; } = Around(3, "industry", 0.22f, IndustryAmbience, Factories);
    public static Soundscape Ruins { get; } = Around(4, "ruins", 0.26f, RuinsAmbience, BrokenWalls);
    public static Soundscape Downtown { get; } = Around(5, "downtown", 0.19f, StreetAmbience, Streets);

    /// <summary>A bullet that just misses: the crack of its shock wave, the air closing behind it, and where it strikes.</summary>
    public static AudioClip NearMiss { get; } = Short(0.55f, () => new Wave(0.9f)
        .Add(Wave.Blast(0.01f, 0.0002f), 0, 2)
        .Add(Burst(0.03f, 12000, 61), 0, 3)
        .Add(Burst(0.045f, 5400, 62), GroundEcho, 1.5f)
        .Add(Burst(0.5f, 3000, 64), GroundEcho, 0.35f)
        .Add(Wave.Noise(0.22f, 63).BandPass([(0, 6500), (0.22f, 2200)]).Decay(0.22f, 0.004f), 0.003f, 0.9f)
        .Drive(1.5f)
        .Add(Burst(0.25f, 900, 71, attack: 0.002f), 0.16f, 0.35f)
        .Add(Wave.Grains(0.6f, 72, 90, 0.008f).Decay(0.6f), 0.17f, 0.35f));

    private static Soundscape Around(int number, string name, float peak, Func<StereoWave> ambience, Surroundings place) => new(
        Stereo(peak, ambience, $"Ambiences[{name}]"),
        [.. Guns.All.Select((rifle, gun) => new AudioClip($"RifleShots[{number}][{gun}]", () => Fired(rifle.Sound, place).ToLoudness(ShotLoudness)))],
        Long(0.24f, () => Incoming(place), $"IncomingShots[{number}]"));

    // The shooter also hears the first crack above everything else, and the action of a rifle that loads itself.
    private static Wave Fired(RifleSound rifle, Surroundings place)
    {
        Wave shot = Shot(rifle, place).Add(Burst(0.02f, rifle.Tone * 9000, 5), 0, 2);
        return rifle.Action == 0 ? shot : shot
            .Add(Steel(rifle.Action, 0.07f, 21), 0.06f, 0.2f)
            .Add(Steel(rifle.Action * 1.18f, 0.06f, 22), 0.112f, 0.16f);
    }

    // A distant shot has less treble, which the air swallows, and more reverb.
    // The high pass removes the DC offset that clipping leaves, which would click ahead of the bang.
    private static Wave Incoming(Surroundings place) => new Wave(place.Roll + 0.4f, Half)
        .Add(Shot(Guns.All[Main.GUN_SSX].Sound, place with { RollLevel = place.RollLevel * 2 }, Half).LowPass(5000, 0.5f).HighPass(25), 0.34f);

    private static Wave Shot(RifleSound rifle, Surroundings place, int rate = Wave.FullRate)
    {
        // The reverb's treble is up to the air and the land, not to the rifle.
        float edge = place.RollEdgeHz;
        Wave shot = new Wave(place.Roll, rate)
            .Add(Wave.Blast(0.1f, 1 / (MathF.Tau * rifle.ThumpHz), rate), 0, rifle.Weight * 0.7f)
            .Add(Burst(rifle.Roar, rifle.Tone * 3200, 1, rate), 0, 6)
            .Add(Burst(rifle.Roar, rifle.Tone * 2200, 2, rate), GroundEcho, 2.5f)
            .Add(Wave.Noise(place.Roll, 3, rate)
                .LowPass([(0, edge * 1.5f), (place.Roll * 0.3f, edge), (place.Roll, edge * 0.4f)], 0.35f)
                .Flutter(4, 0.03f, 0.6f)
                .Decay(place.Roll * 0.8f, 0.004f), GroundEcho, place.RollLevel);

        uint seed = 10;
        foreach ((float time, float level, float edgeHz) in place.Echoes)
        {
            // A far ridge is also a wide one, which spreads its echo over a longer time.
            shot.Add(Burst(0.3f * (1 + time), rifle.Tone * edgeHz, seed++, rate, 0.008f + 0.1f * time), time, level);
        }
        return shot.Add(shot.Copy().LowPass(160), 0, rifle.Weight * 0.5f).Drive(rifle.Weight * 3);
    }

    private static Wave Burst(float seconds, float edgeHz, uint seed, int rate = Wave.FullRate, float attack = 0.0001f) =>
        Wave.Noise(seconds, seed, rate).LowPass(edgeHz, 0.35f).Decay(seconds, attack);
}
