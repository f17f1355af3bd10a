using Vostrel.Engine;

namespace Vostrel.Game.Content;

// Breath, heart and hits.
public static partial class Sounds
{
    public static AudioClip InhaleSlow { get; } = Short(0.22f, () => Breath(0.85f, inwards: true, 81));
    public static AudioClip ExhaleSlow { get; } = Short(0.24f, () => Breath(0.95f, inwards: false, 82));
    public static AudioClip InhaleFast { get; } = Short(0.28f, () => Breath(0.42f, inwards: true, 83));
    public static AudioClip ExhaleFast { get; } = Short(0.3f, () => Breath(0.46f, inwards: false, 84));

    /// <summary>One beat of the heart, both halves, as the ears hear it from inside.</summary>
    public static AudioClip Heartbeat { get; } = Short(0.7f, () => new Wave(0.7f)
        .Add(HeartValve(52, 0.17f))
        .Add(HeartValve(66, 0.13f), 0.27f, 0.6f)
        .LowPass(260));

    /// <summary>A bullet into a soldier.</summary>
    public static AudioClip BodyHit { get; } = Short(0.5f, () => new Wave(0.5f)
        .Add(Thud(82, 0.16f, 85), 0, 1.2f)
        .Add(Wave.Noise(0.14f, 86).BandPass([(0, 1500), (0.12f, 420)], 1.4f).Decay(0.12f, 0.0006f), 0.002f, 1.5f)
        .Add(Wave.Grains(0.14f, 87, 260, 0.006f).LowPass(2600).Decay(0.14f), 0.008f, 0.7f)
        .Add(Cloth(0.22f, 88), 0.09f, 0.25f)
        .Drive(1.4f));

    /// <summary>A bullet into the player: a blow, and then ringing ears.</summary>
    public static AudioClip PlayerHit { get; } = Short(0.6f, () => new Wave(1.9f)
        .Add(Thud(58, 0.3f, 89), 0, 1.5f)
        .Add(Wave.Noise(0.12f, 90).BandPass(1100, 0.9f).Decay(0.1f, 0.0004f), 0, 1.4f)
        .Drive(1.5f)
        .Add(Wave.Struck(1.8f, [(3910, 1.9f, 0.6f), (3934, 1.7f, 0.5f), (5870, 1.1f, 0.16f)]).Envelope((0, 0), (0.09f, 1), (1.2f, 0.6f), (1.8f, 0)), 0.02f, 0.07f)
        .Add(HeartValve(50, 0.17f), 0.62f, 0.35f)
        .Add(HeartValve(63, 0.13f), 0.86f, 0.22f));

    private static Wave HeartValve(float hz, float ring) =>
        Wave.Slide(ring * 1.5f, hz * 1.7f, hz, 0.025f).Decay(ring, 0.006f).Add(Wave.Noise(0.05f, 80).LowPass(180).Decay(0.05f, 0.004f), 0, 1.2f);

    // Air through a half-open mouth. Going in it is thin and rises; going out it is warmer and sinks.
    private static Wave Breath(float seconds, bool inwards, uint seed)
    {
        Wave air = Wave.Noise(seconds, seed).Flutter(seed, 0.03f, 0.25f);
        Wave mouth = inwards
            ? air.Copy().BandPass([(0, 1250), (seconds, 1900)], 2.2f).Add(air.Copy().BandPass(3400, 2), 0, 0.45f)
            : air.Copy().BandPass([(0, 1050), (seconds, 620)], 1.8f).Add(air.Copy().BandPass([(0, 2500), (seconds, 1700)], 2), 0, 0.35f);
        mouth.LowPass(inwards ? 5200 : 3400);
        return inwards
            ? mouth.Envelope((0, 0), (seconds * 0.55f, 0.8f), (seconds * 0.82f, 1), (seconds, 0))
            : mouth.Envelope((0, 0), (seconds * 0.12f, 1), (seconds * 0.45f, 0.6f), (seconds, 0));
    }
}
