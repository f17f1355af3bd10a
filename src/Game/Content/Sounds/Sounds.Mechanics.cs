using Vostrel.Engine;

namespace Vostrel.Game.Content;

// Things of metal, glass and cloth in the player's hands, and what bullets do to the world.
public static partial class Sounds
{
    /// <summary>The bolt unlocked and drawn back against its stop.</summary>
    public static AudioClip BoltOpen { get; } = Short(0.5f, () => new Wave(0.4f)
        .Add(Clack(2300, 0.04f, 64), 0.01f, 0.6f)
        .Add(Rub(0.1f, 3600, 1700, 65), 0.07f, 0.4f)
        .Add(Clack(1150, 0.07f, 66), 0.175f, 0.9f)
        .Add(Thud(170, 0.06f, 67), 0.175f, 0.6f)
        .Reverb(0.25f, 0.05f, 0.3f));

    /// <summary>The catch pressed, and an empty magazine drawn out of its well.</summary>
    public static AudioClip MagazineOut { get; } = Short(0.45f, () => new Wave(0.4f)
        .Add(Clack(1900, 0.035f, 68), 0, 0.8f)
        .Add(Rub(0.13f, 2400, 1300, 69), 0.02f, 0.4f)
        .Add(Clack(720, 0.05f, 70), 0.14f, 0.5f)
        .Reverb(0.25f, 0.05f, 0.3f));

    /// <summary>A full magazine pushed home.</summary>
    public static AudioClip MagazineIn { get; } = Short(0.5f, () => new Wave(0.5f)
        .Add(Rub(0.11f, 1500, 2600, 31), 0, 0.3f)
        .Add(Clack(950, 0.07f, 32), 0.105f, 1)
        .Add(Thud(150, 0.09f, 33), 0.106f, 0.9f)
        .Add(Clack(2100, 0.04f, 34), 0.148f, 0.55f)
        .Reverb(0.25f, 0.05f, 0.3f));

    /// <summary>The bolt running forward and locking, after a breath of silence.</summary>
    public static AudioClip BoltHome { get; } = Short(0.6f, () => new Wave(0.55f)
        .Add(Rub(0.07f, 1900, 3800, 35), 0.036f, 0.35f)
        .Add(Clack(1350, 0.08f, 36), 0.1f, 1.1f)
        .Add(Thud(190, 0.07f, 37), 0.1f, 0.8f)
        .Add(Clack(2500, 0.05f, 38), 0.165f, 0.7f)
        .Reverb(0.3f, 0.06f, 0.3f));

    /// <summary>The rifle brought up to the eye: sling, cloth, and a hand closing on the grip.</summary>
    public static AudioClip RifleUp { get; } = Short(0.4f, () => new Wave(0.5f)
        .Add(Cloth(0.28f, 41), 0, 1)
        .Add(Clack(1700, 0.03f, 42), 0.13f, 0.22f)
        .Add(Thud(130, 0.08f, 43), 0.24f, 0.55f)
        .Add(Clack(800, 0.04f, 44), 0.245f, 0.3f));

    /// <summary>The scope's covers snapping out of the way.</summary>
    public static AudioClip Scope { get; } = Short(0.45f, () => new Wave(0.35f)
        .Add(Clack(2900, 0.03f, 45), 0, 0.8f)
        .Add(Rub(0.09f, 3200, 5200, 46), 0.012f, 0.22f)
        .Add(Clack(1900, 0.05f, 47), 0.085f, 1)
        .Add(Thud(240, 0.04f, 48), 0.085f, 0.4f)
        .Reverb(0.2f, 0.05f, 0.2f));

    /// <summary>Binoculars raised and their hinge set.</summary>
    public static AudioClip Binoculars { get; } = Short(0.4f, () => new Wave(0.45f)
        .Add(Cloth(0.2f, 51), 0, 0.8f)
        .Add(Clack(1200, 0.035f, 52), 0.16f, 0.5f)
        .Add(Thud(210, 0.05f, 53), 0.16f, 0.5f)
        .Add(Clack(2300, 0.02f, 54), 0.215f, 0.35f)
        .Add(Clack(2450, 0.02f, 55), 0.245f, 0.25f));

    /// <summary>A bullet into sand or earth.</summary>
    public static AudioClip ImpactEarth { get; } = Short(0.55f, () => new Wave(0.9f)
        .Add(Thud(95, 0.16f, 56), 0, 1)
        .Add(Wave.Noise(0.5f, 57).LowPass([(0, 5000), (0.1f, 1600), (0.5f, 500)]).Decay(0.4f, 0.001f), 0, 0.8f)
        .Add(Wave.Grains(0.8f, 58, 160, 0.006f).Decay(0.8f), 0.06f, 0.5f));

    /// <summary>A bullet into brick or concrete, with splinters falling.</summary>
    public static AudioClip ImpactStone { get; } = Short(0.6f, () => new Wave(1.1f)
        .Add(Wave.Noise(0.08f, 59).HighPass(900).Decay(0.07f, 0.0002f), 0, 1.3f)
        .Add(Thud(170, 0.09f, 60), 0, 0.9f)
        .Add(Wave.Grains(1, 61, 70, 0.012f).Decay(1), 0.07f, 0.8f)
        .Reverb(0.6f, 0.08f, 0.5f));

    /// <summary>A bullet against steel, and the whine of what is left of it.</summary>
    public static AudioClip ImpactMetal { get; } = Short(0.6f, () => new Wave(1.3f)
        .Add(Wave.Struck(1, [(523, 0.8f, 0.7f), (911, 0.7f, 0.9f), (1490, 0.6f, 0.9f), (2270, 0.45f, 0.8f), (3410, 0.3f, 0.7f), (5120, 0.2f, 0.5f)]), 0, 0.5f)
        .Add(Wave.Noise(0.03f, 62).HighPass(1500).Decay(0.03f, 0.0002f), 0, 1.4f)
        .Add(Wave.Buzz(0.7f, 63, 0.3f, [(0, 2300), (0.25f, 1750), (0.7f, 900)]).BandPass([(0, 2500), (0.7f, 1000)], 5).Envelope((0, 0), (0.05f, 1), (0.3f, 0.6f), (0.7f, 0)), 0.03f, 0.3f)
        .Reverb(0.9f, 0.07f, 0.6f));

    // Two hard parts meeting: a tick, and the short ring of both.
    private static Wave Clack(float hz, float ring, uint seed) => Wave.Struck(ring * 1.3f, [
            (hz, ring, 0.6f), (hz * 1.43f, ring * 0.8f, 0.55f), (hz * 2.17f, ring * 0.6f, 0.5f), (hz * 3.31f, ring * 0.45f, 0.4f), (hz * 4.7f, ring * 0.3f, 0.3f)])
        .Add(Wave.Noise(0.012f, seed).HighPass(hz).Decay(0.01f, 0.0001f), 0, 0.9f);

    private static Wave Thud(float hz, float ring, uint seed) => Wave.Slide(ring * 1.4f, hz * 1.9f, hz, 0.012f).Decay(ring, 0.0008f)
        .Add(Wave.Noise(ring, seed).LowPass(hz * 5).Decay(ring * 0.6f, 0.0008f), 0, 0.9f);

    // Metal sliding along metal.
    private static Wave Rub(float seconds, float fromHz, float toHz, uint seed) => Wave.Noise(seconds, seed)
        .BandPass([(0, fromHz), (seconds, toHz)], 2.5f)
        .Flutter(seed, 0.008f, 0.7f)
        .Envelope((0, 0), (seconds * 0.3f, 1), (seconds * 0.9f, 0.8f), (seconds, 0));

    private static Wave Cloth(float seconds, uint seed) => Wave.Noise(seconds, seed)
        .BandPass([(0, 900), (seconds * 0.5f, 2100), (seconds, 1100)], 0.8f)
        .Flutter(seed, 0.02f, 0.8f)
        .Envelope((0, 0), (seconds * 0.4f, 1), (seconds, 0));
}
