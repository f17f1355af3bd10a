using Vostrel.Engine;

namespace Vostrel.Game.Content;

// Things of metal, glass and cloth in the player's hands, and what bullets do to the world.
public static partial class Sounds
{
    /// <summary>The bolt unlocked and drawn back against its stop.</summary>
    public static AudioClip BoltOpen { get; } = Short(0.3f, OpenBolt);

    /// <summary>The catch pressed, and an empty magazine drawn out of its well.</summary>
    public static AudioClip MagazineOut { get; } = Short(0.29f, () => new Wave(0.4f)
        .Add(Steel(2900, 0.05f, 569), 0, 0.8f)
        .Add(Glide(0.13f, 2400, 570), 0.02f, 0.6f)
        .Add(Steel(1100, 0.09f, 571), 0.14f, 0.6f));

    /// <summary>A full magazine pushed home.</summary>
    public static AudioClip MagazineIn { get; } = Short(0.32f, () => new Wave(0.5f)
        .Add(Glide(0.11f, 2400, 431), 0, 0.6f)
        .Add(Steel(1600, 0.14f, 432), 0.105f)
        .Add(Thud(150, 0.09f, 433), 0.106f, 0.4f)
        .Add(Steel(2700, 0.07f, 434), 0.14f, 0.8f));

    /// <summary>The bolt running forward and locking.</summary>
    public static AudioClip BoltHome { get; } = Short(0.3f, CloseBolt);

    /// <summary>The rifle brought up to the eye: cloth, the sling's swivels, the stock against the shoulder, a hand closing on the grip.</summary>
    public static AudioClip RifleUp { get; } = Short(0.42f, () => new Wave(0.5f)
        .Add(Cloth(0.3f, 41).Flutter(41, 0.07f, 0.9f), 0, 0.6f)
        .Add(Steel(2600, 0.05f, 42), 0.12f, 0.25f)
        .Add(Steel(2300, 0.05f, 41), 0.155f, 0.15f)
        .Add(Blow(900, 0.05f, 0.15f, 43), 0.24f, 1.5f)
        .Add(Steel(1200, 0.06f, 44), 0.25f, 0.4f));

    /// <summary>
    /// The scope's covers snapping out of the way. The silence at the end lasts until the rifle is up:
    /// the match plays this sound again then, unless it is still playing.
    /// </summary>
    public static AudioClip Scope { get; } = Short(0.32f, () => new Wave(0.5f)
        .Add(Steel(3400, 0.04f, 45), 0, 0.8f)
        .Add(Glide(0.09f, 4200, 46), 0.012f, 0.3f)
        .Add(Steel(2400, 0.05f, 47), 0.085f, 1)
        .Add(Thud(240, 0.04f, 48), 0.085f, 0.3f));

    /// <summary>Binoculars raised and their hinge set.</summary>
    public static AudioClip Binoculars { get; } = Short(0.32f, () => new Wave(0.45f)
        .Add(Cloth(0.2f, 51), 0, 0.8f)
        .Add(Steel(1600, 0.05f, 52), 0.16f, 0.5f)
        .Add(Thud(210, 0.05f, 53), 0.16f, 0.5f)
        .Add(Steel(3000, 0.03f, 54), 0.215f, 0.35f)
        .Add(Steel(3200, 0.03f, 55), 0.245f, 0.25f));

    /// <summary>A bullet into sand or earth: a dull blow, and what it threw up falling back.</summary>
    public static AudioClip ImpactEarth { get; } = Short(0.65f, () => new Wave(0.9f)
        .Add(Thud(95, 0.15f, 56), 0, 0.8f)
        .Add(Blow(2500, 0.1f, 0.25f, 57), 0, 2)
        .Add(Wave.Grains(0.8f, 58, 220, 0.005f).LowPass(3000).Envelope((0, 0), (0.1f, 1), (0.3f, 0.5f), (0.8f, 0)), 0.08f, 0.8f));

    /// <summary>A bullet into brick or concrete, with splinters falling.</summary>
    public static AudioClip ImpactStone { get; } = Short(0.5f, () => new Wave(1.1f)
        .Add(Wave.Noise(0.3f, 59).BandPass([(0, 2800), (0.05f, 1700), (0.3f, 850)], 0.5f).Decay(0.22f, 0.0002f))
        .Add(Blow(2500, 0.05f, 0.12f, 60), 0, 3)
        .Add(Wave.Grains(1, 61, 60, 0.025f).Decay(1.2f), 0.07f, 1.7f)
        .Reverb(0.6f, 0.08f, 0.5f));

    /// <summary>A bullet against steel, and the whine of what is left of it.</summary>
    public static AudioClip ImpactMetal { get; } = Short(0.7f, () => new Wave(1.3f)
        .Add(Wave.Clank(0.9f, 64, 230, 8000, 0.7f, 62), 0, 0.6f)
        .Add(Wave.Noise(0.06f, 63).HighPass(1200).Decay(0.05f, 0.0002f), 0, 1.2f)
        .Add(Thud(140, 0.08f, 64), 0, 0.5f)
        .Add(Wave.Buzz(0.6f, 65, 0.5f, [(0, 900), (0.06f, 620), (0.2f, 480), (0.6f, 380)])
            .BandPass([(0, 6500), (0.05f, 4200), (0.15f, 2800), (0.6f, 1700)], 4)
            .Envelope((0, 0), (0.03f, 1), (0.2f, 0.5f), (0.6f, 0)), 0.03f, 0.1f)
        .Reverb(0.9f, 0.07f, 0.6f));

    private static Wave OpenBolt() => new Wave(0.4f)
        .Add(Steel(2800, 0.07f, 564), 0.004f, 0.4f)
        .Add(Steel(2300, 0.08f, 565), 0.048f, 0.6f)
        .Add(Glide(0.11f, 3000, 566), 0.065f, 0.7f)
        .Add(Steel(1700, 0.16f, 567), 0.175f)
        .Add(Thud(170, 0.06f, 568), 0.175f, 0.4f);

    private static Wave CloseBolt() => new Wave(0.55f)
        .Add(Glide(0.13f, 3200, 335), 0.036f, 0.6f)
        .Add(Steel(2900, 0.07f, 336), 0.095f, 0.35f)
        .Add(Steel(1900, 0.16f, 337), 0.165f, 1.1f)
        .Add(Thud(190, 0.07f, 338), 0.165f, 0.4f)
        .Add(Steel(1600, 0.13f, 339), 0.222f, 0.8f)
        .Add(Thud(150, 0.07f, 340), 0.222f, 0.3f);

    // Heavy parts of steel meeting: they touch three times within milliseconds, and ring too densely to have a pitch.
    private static Wave Steel(float hz, float ring, uint seed)
    {
        Wave touch = Wave.Noise(ring * 1.2f, seed).BandPass(hz * 1.2f, 0.4f).Decay(ring, 0.0003f)
            .Add(Wave.Clank(ring * 1.2f, 32, hz * 0.25f, hz * 4, ring * 1.5f, seed), 0, 0.35f);
        return new Wave(ring * 1.4f).Add(touch).Add(touch, ring * 0.04f, 0.6f).Add(touch, ring * 0.11f, 0.35f);
    }

    private static Wave Thud(float hz, float ring, uint seed) => Wave.Slide(ring * 1.4f, hz * 1.9f, hz, 0.012f).Decay(ring, 0.0008f)
        .Add(Wave.Noise(ring, seed).LowPass(hz * 5).Decay(ring * 0.6f, 0.0008f), 0, 0.9f);

    // Something hard hitting something soft: bright for an instant, then dull.
    private static Wave Blow(float hz, float fall, float seconds, uint seed) => Wave.Noise(seconds, seed)
        .LowPass([(0, hz), (fall, hz * 0.2f)], 0.6f)
        .Decay(seconds, 0.0004f);

    // Oiled steel sliding in its guide.
    private static Wave Glide(float seconds, float hz, uint seed) => Wave.Noise(seconds, seed)
        .BandPass(hz, 1)
        .Flutter(seed, 0.004f, 0.9f)
        .Envelope((0, 0), (seconds * 0.3f, 0.7f), (seconds * 0.85f, 1), (seconds, 0));

    private static Wave Cloth(float seconds, uint seed) => Wave.Noise(seconds, seed)
        .BandPass([(0, 900), (seconds * 0.5f, 2100), (seconds, 1100)], 0.8f)
        .Flutter(seed, 0.02f, 0.8f)
        .Envelope((0, 0), (seconds * 0.4f, 1), (seconds, 0));
}
