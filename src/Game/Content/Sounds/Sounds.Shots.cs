using Vostrel.Engine;

namespace Vostrel.Game.Content;

// Gunshots, with the echo and reverb of each map.
public static partial class Sounds
{
    /// <summary>The reverb of a place: early reflections from single walls, then the roll of everything further away.</summary>
    /// <param name="Walls">Time, level and cutoff frequency of the echoes that can be told apart.</param>
    /// <param name="Roll">Seconds until the roll has died.</param>
    /// <param name="Spread">Echoes in the roll, per second.</param>
    /// <param name="Swells">Where a far ridge or street gives the roll back once more.</param>
    private record Surroundings((float Time, float Level, float EdgeHz)[] Walls, float Roll, float RollLevel, float RollEdgeHz, int Spread, (float Time, float Level)[] Swells)
    {
        public float MetalRing { get; init; }
        public float Muffle { get; init; }
    }

    private static readonly Surroundings OpenDesert = new(
        [(0.011f, 0.3f, 3000), (0.42f, 0.10f, 1500)],
        4.2f, 0.34f, 1500, 90, [(0.55f, 0.5f), (1.25f, 0.75f), (2.2f, 0.5f)]);

    private static readonly Surroundings Snowfield = new(
        [(0.014f, 0.12f, 900)],
        3.4f, 0.17f, 650, 110, [(1.1f, 0.8f), (1.9f, 0.45f)])
    { Muffle = 4200 };

    private static readonly Surroundings Quays = new(
        [(0.05f, 0.3f, 4000), (0.19f, 0.26f, 2500), (0.47f, 0.16f, 1800)],
        3.2f, 0.26f, 1700, 100, [(0.9f, 0.6f)])
    { MetalRing = 0.05f };

    private static readonly Surroundings Factories = new(
        [(0.028f, 0.42f, 6000), (0.061f, 0.36f, 5200), (0.104f, 0.3f, 4600), (0.171f, 0.24f, 3800), (0.262f, 0.17f, 3000)],
        2.7f, 0.3f, 2300, 150, [(0.5f, 0.5f)])
    { MetalRing = 0.13f };

    private static readonly Surroundings BrokenWalls = new(
        [(0.022f, 0.36f, 4500), (0.047f, 0.24f, 3200), (0.093f, 0.3f, 2700), (0.21f, 0.2f, 1900)],
        2.9f, 0.29f, 1600, 130, [(0.62f, 0.6f), (1.3f, 0.35f)]);

    private static readonly Surroundings Streets = new(
        [(0.074f, 0.5f, 6500), (0.149f, 0.42f, 5000), (0.226f, 0.33f, 4000), (0.302f, 0.26f, 3200), (0.377f, 0.2f, 2600), (0.455f, 0.15f, 2100)],
        3.1f, 0.3f, 2100, 120, [(0.78f, 0.6f), (1.5f, 0.35f)]);

    /// <summary>Loudness of a shot in decibels. Nothing else in a match is as loud.</summary>
    private const float ShotLoudness = -9;

    public static Soundscape Desert { get; } = Around(0, "desert", 0.22f, DesertAmbience, OpenDesert);
    public static Soundscape Snow { get; } = Around(1, "snow", 0.2f, SnowAmbience, Snowfield);
    public static Soundscape Harbour { get; } = Around(2, "harbour", 0.22f, HarbourAmbience, Quays);
    public static Soundscape Industry { get; } = Around(3, "industry", 0.22f, IndustryAmbience, Factories);
    public static Soundscape Ruins { get; } = Around(4, "ruins", 0.22f, RuinsAmbience, BrokenWalls);
    public static Soundscape Downtown { get; } = Around(5, "downtown", 0.22f, StreetAmbience, Streets);

    /// <summary>A bullet that just misses: the snap of its shock wave and the air closing behind it.</summary>
    public static AudioClip NearMiss { get; } = Short(0.75f, () => new Wave(0.9f)
        .Add(Passing())
        .Add(Wave.Noise(0.3f, 71).LowPass(900).Decay(0.25f, 0.002f), 0.16f, 0.5f)
        .Add(Wave.Grains(0.6f, 72, 90, 0.008f).Decay(0.6f), 0.17f, 0.35f));

    private static Soundscape Around(int number, string name, float peak, Func<StereoWave> ambience, Surroundings place) => new(
        Stereo(peak, ambience, $"Ambiences[{name}]"),
        [.. Guns.All.Select((rifle, gun) => new AudioClip($"RifleShots[{number}][{gun}]", () => AddReverb(Muzzle(rifle.Sound), place).ToLoudness(ShotLoudness)))],
        Short(0.41f, () => Incoming(place), $"IncomingShots[{number}]"));

    private static Wave Muzzle(RifleSound rifle) => new Wave(0.5f)
        .Add(Wave.Blast(0.05f, rifle.Push), 0, 3)
        .Add(Wave.Noise(0.09f, 1).HighPass(1700).Decay(0.07f, 0.0002f), 0.0002f, rifle.Crack * 1.8f)
        .Add(Wave.Noise(0.3f, 2).BandPass([(0, 1500), (0.12f, 520)], 0.6f).Decay(0.15f, 0.0005f), 0.0006f, 3.8f)
        .Add(Wave.Noise(0.4f, 3).LowPass(320).Decay(0.26f, 0.002f), 0.001f, 3f * rifle.Weight)
        .Add(Wave.Slide(0.3f, rifle.ThumpHz * 3.2f, rifle.ThumpHz, 0.025f).Decay(0.2f, 0.001f), 0.001f, 1f * rifle.Weight)
        .Drive(1.6f)
        .LowPass(rifle.EdgeHz)
        .Add(Working(rifle.Action), 0.06f, 0.14f);

    private static Wave Working(float hz) => hz == 0 ? new Wave(0) : new Wave(0.12f)
        .Add(Clack(hz, 0.05f, 21))
        .Add(Clack(hz * 1.18f, 0.04f, 22), 0.052f, 0.8f);

    private static Wave AddReverb(Wave shot, Surroundings place)
    {
        Wave returning = shot.Copy().HighPass(130);
        var roll = new Wave(place.Roll);
        uint seed = 4711;
        int echoes = (int)(place.Roll * place.Spread);
        for (int i = 0; i < echoes; i++)
        {
            // More echoes early on, before the sound has spread over the whole landscape.
            float part = Wave.Chance(ref seed);
            float time = 0.03f + part * MathF.Sqrt(part) * (place.Roll - 0.55f);
            float level = MathF.Exp(-3.4f * time / place.Roll);
            foreach ((float swellTime, float swellLevel) in place.Swells)
                level += swellLevel * MathF.Exp(-MathF.Pow((time - swellTime) / 0.17f, 2) - 2.2f * time / place.Roll);
            roll.Add(returning, time, (Wave.Chance(ref seed) - 0.5f) * level);
        }
        // The longer the way, the less treble is left.
        float edge = place.RollEdgeHz;
        roll.LowPass([(0, edge * 2.5f), (0.35f, edge * 1.3f), (1.2f, edge * 0.6f), (place.Roll, edge * 0.25f)]);

        var heard = new Wave(place.Roll);
        heard.Add(shot);
        foreach ((float time, float level, float edgeHz) in place.Walls)
            heard.Add(returning.Copy().LowPass(edgeHz), time, level);
        if (place.MetalRing > 0)
        {
            heard.Add(Wave.Struck(1.5f, [
                (311, 1.4f, 0.9f), (467, 1.2f, 1), (741, 1, 0.9f), (1187, 0.8f, 0.7f), (1663, 0.6f, 0.5f), (2390, 0.4f, 0.4f)]), 0.035f, place.MetalRing);
        }
        heard.Add(roll, 0, place.RollLevel * 1.6f);
        return place.Muffle > 0 ? heard.LowPass(place.Muffle) : heard;
    }

    private static Wave Passing() => new Wave(0.4f)
        .Add(Wave.Blast(0.02f, 0.00025f), 0, 1.6f)
        .Add(Wave.Blast(0.02f, 0.0002f), 0.0011f, -1.2f)
        .Add(Wave.Noise(0.06f, 61).HighPass(2500).Decay(0.045f, 0.0002f), 0, 1.1f)
        .Add(Wave.Noise(0.35f, 62).BandPass([(0, 5200), (0.09f, 2300), (0.35f, 700)], 3).Decay(0.3f, 0.006f), 0.004f, 0.9f);

    private static Wave Incoming(Surroundings place) =>
        new Wave(place.Roll + 0.4f).Add(AddReverb(Muzzle(Guns.All[Main.GUN_SSX].Sound).LowPass(1100), place), 0.34f);
}
