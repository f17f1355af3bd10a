using Vostrel.Engine;

namespace Vostrel.Game.Content;

// Buttons, pages, purchases and rewards: the sound of good equipment, never of a toy.
public static partial class Sounds
{
    public static AudioClip Click { get; } = Short(0.42f, () => new Wave(0.16f)
        .Add(Clack(1500, 0.03f, 101), 0, 1)
        .Add(Thud(210, 0.05f, 102), 0, 0.8f)
        .Add(Clack(2200, 0.018f, 103), 0.042f, 0.3f));

    /// <summary>A lighter click, for steps back and small choices.</summary>
    public static AudioClip SoftClick { get; } = Short(0.3f, () => new Wave(0.12f)
        .Add(Clack(2100, 0.02f, 104), 0, 0.8f)
        .Add(Thud(280, 0.035f, 105), 0, 0.6f));

    /// <summary>A rifle taken from the rack and its bolt tried.</summary>
    public static AudioClip RifleChosen { get; } = Short(0.22f, () => new Wave(0.9f)
        .Add(Cloth(0.2f, 106), 0, 0.4f)
        .Add(OpenBolt(), 0.06f)
        .Add(CloseBolt(), 0.24f)
        .Reverb(0.5f, 0.07f, 0.5f));

    /// <summary>A page sliding across.</summary>
    public static AudioClip Sweep { get; } = Short(0.22f, () => new Wave(0.5f)
        .Add(Wave.Noise(0.4f, 112).BandPass([(0, 350), (0.17f, 2400), (0.4f, 700)], 1.3f).Envelope((0, 0), (0.15f, 1), (0.4f, 0)))
        .Add(Thud(110, 0.1f, 113), 0.26f, 0.35f));

    /// <summary>Something bought: a stamp, and two notes in harmony.</summary>
    public static AudioClip Purchase { get; } = Short(0.42f, () => new Wave(1.5f)
        .Add(Thud(120, 0.12f, 117), 0, 0.9f)
        .Add(Clack(1700, 0.06f, 118), 0, 0.6f)
        .Add(Chime(587.3f), 0.07f, 0.5f)
        .Add(Chime(880), 0.17f, 0.6f)
        .Reverb(1.2f, 0.08f, 0.8f));

    /// <summary>A rifle or a part of it becomes the player's: the bolt driven home, and two notes in harmony.</summary>
    public static AudioClip RifleBought { get; } = Short(0.31f, () => new Wave(1.7f)
        .Add(CloseBolt(), 0.06f, 0.7f)
        .Add(Thud(110, 0.16f, 134), 0.225f, 1.1f)
        .Add(Chime(440), 0.26f, 0.45f)
        .Add(Chime(659.3f), 0.37f, 0.55f)
        .Reverb(1.3f, 0.09f, 0.9f));

    /// <summary>Gear fitted: a buckle, a strap, one note.</summary>
    public static AudioClip GearFitted { get; } = Short(0.4f, () => new Wave(1.1f)
        .Add(Cloth(0.16f, 119), 0, 0.6f)
        .Add(Clack(1900, 0.04f, 120), 0.14f, 0.8f)
        .Add(Thud(160, 0.08f, 121), 0.14f, 0.7f)
        .Add(Chime(698.5f), 0.18f, 0.4f)
        .Reverb(0.9f, 0.07f, 0.7f));

    /// <summary>A message being typed out; repeats for as long as the typing lasts.</summary>
    public static AudioClip Typing { get; } = Short(0.16f, () =>
    {
        var keys = new Wave(1.2f, loops: true);
        uint seed = 122;
        for (int i = 0; i < 20; i++)
            keys.Add(Clack(2300 + 700 * Wave.Chance(ref seed), 0.016f, 123), i * 0.06f + 0.012f * Wave.Chance(ref seed), 0.4f + 0.6f * Wave.Chance(ref seed));
        return keys;
    });

    /// <summary>A notice: two low knocks on glass.</summary>
    public static AudioClip Notice { get; } = Short(0.3f, () => new Wave(1)
        .Add(Chime(440), 0, 0.7f)
        .Add(Chime(659.3f), 0.11f, 0.7f)
        .Reverb(0.9f, 0.06f, 0.7f));

    /// <summary>A badge struck into metal.</summary>
    public static AudioClip BadgeStruck { get; } = Short(0.65f, () => new Wave(2)
        .Add(Thud(62, 0.35f, 124), 0, 1.4f)
        .Add(Clack(520, 0.3f, 125), 0, 0.8f)
        .Add(Chime(293.7f), 0.02f, 0.4f)
        .Add(Chime(440), 0.02f, 0.35f)
        .Add(Wave.Noise(1.2f, 126).HighPass(6000).Decay(0.9f, 0.05f), 0.02f, 0.06f)
        .Reverb(1.9f, 0.12f, 1.1f));

    /// <summary>The first, second and third reward of a won duel, each higher than the last.</summary>
    public static IReadOnlyList<AudioClip> Rewards { get; } = [.. new[] { 587.3f, 740, 880 }.Select((hz, reward) => Short(0.45f, () => new Wave(1.4f)
        .Add(Thud(140, 0.1f, 127), 0, 0.7f)
        .Add(Chime(hz), 0, 0.8f)
        .Add(Chime(hz * 1.5f), 0.05f, 0.35f)
        .Reverb(1.2f, 0.09f, 0.8f), $"Rewards[{reward}]"))];

    /// <summary>One second less on a running clock.</summary>
    public static AudioClip Tick { get; } = Short(0.25f, () => new Wave(0.12f).Add(Clack(1250, 0.035f, 128)).Add(Thud(330, 0.03f, 129), 0, 0.5f));

    // Two small hard parts meeting: a tick, and the short ring of both.
    private static Wave Clack(float hz, float ring, uint seed) => Wave.Struck(ring * 1.3f, [
            (hz, ring, 0.6f), (hz * 1.43f, ring * 0.8f, 0.55f), (hz * 2.17f, ring * 0.6f, 0.5f), (hz * 3.31f, ring * 0.45f, 0.4f), (hz * 4.7f, ring * 0.3f, 0.3f)])
        .Add(Wave.Noise(0.012f, seed).HighPass(hz).Decay(0.01f, 0.0001f), 0, 0.9f);

    private static Wave Chime(float hz) => Wave.Struck(1.2f, [
        (hz, 1.1f, 0.8f), (hz * 2.003f, 0.7f, 0.3f), (hz * 2.76f, 0.35f, 0.16f), (hz * 5.4f, 0.12f, 0.1f)]).Envelope((0, 0), (0.003f, 1), (1, 1), (1.2f, 0));
}
