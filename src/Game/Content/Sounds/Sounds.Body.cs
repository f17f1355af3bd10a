using Vostrel.Engine;

namespace Vostrel.Game.Content;

// Breath, heart and hits.
public static partial class Sounds
{
    public static AudioClip InhaleSlow { get; } = Long(0.11f, () => Breath(0.85f, inwards: true, 81));
    public static AudioClip ExhaleSlow { get; } = Long(0.105f, () => Breath(0.95f, inwards: false, 82));
    public static AudioClip InhaleFast { get; } = Long(0.125f, () => Breath(0.42f, inwards: true, 83));
    public static AudioClip ExhaleFast { get; } = Long(0.14f, () => Breath(0.46f, inwards: false, 84));

    /// <summary>One beat of the heart, both halves, as the ears hear it from inside.</summary>
    // Small loudspeakers play only its harmonics.
    public static AudioClip Heartbeat { get; } = Short(0.55f, () => new Wave(0.7f)
        .Add(HeartValve(52, 0.17f).Drive(5))
        .Add(HeartValve(66, 0.13f).Drive(5), 0.27f, 0.6f)
        .LowPass(450));

    /// <summary>A bullet into a soldier.</summary>
    public static AudioClip BodyHit { get; } = Short(0.7f, () => new Wave(0.5f)
        .Add(Thud(100, 0.14f, 85))
        .Add(Blow(1800, 0.06f, 0.15f, 86), 0, 2.5f)
        .Add(Wave.Grains(0.14f, 87, 500, 0.004f).LowPass(2600).Decay(0.13f, 0.015f), 0.015f, 0.5f)
        .Add(Cloth(0.22f, 88), 0.1f, 0.12f)
        .Drive(1.3f));

    /// <summary>A bullet into the player: a blow, and then ringing ears.</summary>
    public static AudioClip PlayerHit { get; } = Short(0.6f, () => new Wave(1.9f)
        .Add(Thud(58, 0.3f, 89).Gain(1.5f).Add(Blow(1800, 0.06f, 0.3f, 90), 0, 4).Drive(1.5f))
        .Add(Wave.Struck(1.8f, [(3910, 1.9f, 0.6f), (3934, 1.7f, 0.5f), (5870, 1.1f, 0.16f)]).Envelope((0, 0), (0.09f, 1), (1.2f, 0.6f), (1.8f, 0)), 0.02f, 0.05f)
        .Add(HeartValve(50, 0.17f), 0.62f, 0.35f)
        .Add(HeartValve(63, 0.13f), 0.86f, 0.22f));

    private static Wave HeartValve(float hz, float ring) =>
        Wave.Slide(ring * 1.5f, hz * 1.7f, hz, 0.025f).Decay(ring, 0.006f).Add(Wave.Noise(0.05f, 80).LowPass(180).Decay(0.05f, 0.004f), 0, 1.2f);

    // Air through a half-open mouth, whose resonances tell a breath from wind. Going in it is bright and swells; going out it is warm and sinks.
    private static Wave Breath(float seconds, bool inwards, uint seed)
    {
        Wave air = Wave.Noise(seconds, seed, Half).Flutter(seed, 0.08f, 0.3f);
        return inwards
            ? air.Formants(5, (240, 0.5f), (700, 0.8f), (1600, 1), (2700, 0.6f), (3800, 0.45f), (5000, 0.3f), (6800, 0.2f)).LowPass(6000)
                .Envelope((0, 0), (seconds * 0.25f, 0.6f), (seconds * 0.65f, 1), (seconds * 0.87f, 0.4f), (seconds, 0))
            : air.Formants(5, (200, 0.8f), (560, 1), (1400, 0.6f), (2450, 0.35f), (3500, 0.2f), (4600, 0.13f)).LowPass(4000)
                .Envelope((0, 0), (seconds * 0.15f, 1), (seconds * 0.4f, 0.7f), (seconds * 0.7f, 0.25f), (seconds, 0));
    }
}
