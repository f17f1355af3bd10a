using Vostrel.Engine;

namespace Vostrel.Game.Content;

// Everything in D minor or close to it, so that one piece can follow another at any moment.
public static partial class Sounds
{
    private static Ensemble Strings => Ensemble.Strings.Value;
    private static Ensemble Choir => Ensemble.Choir.Value;
    private static Ensemble Brass => Ensemble.Brass.Value;

    /// <summary>The menu: 80 seconds that grow from a heartbeat to a full orchestra and sink back; repeats.</summary>
    public static AudioClip MenuMusic { get; } = Stereo(0.36f, MakeMenuMusic);

    /// <summary>Eight seconds that open the menu the first time, before its music.</summary>
    public static AudioClip OpeningMusic { get; } = Stereo(0.5f, () => new MusicScore(72, 10, loops: false)
        .Sound(0, Wave.Noise(1.6f, 401, Half).BandPass([(0, 200), (1.6f, 3500)], 1).Envelope((0, 0), (1.55f, 0.5f), (1.6f, 0)), 0.5f)
        .Drum(1.9f, 48, 1.6f, 1.8f).Drum(1.9f, 70, 1, 0.9f).Clang(1.9f, 147, 0.25f)
        .Hold(Brass, 1.9f, 1.6f, 0.5f, [38, 45, 50, 57], 0.06f, 2.4f)
        .Hold(Strings, 1.9f, 4.5f, 0.5f, [38, 50, 57, 62, 64], 0.3f, 2)
        .Drum(4.9f, 52, 0.9f, 1.2f).Drum(5.4f, 52, 1.1f, 1.2f)
        .Hold(Choir, 4.4f, 2, 0.4f, [62, 65, 69], 0.8f, 1.6f)
        .Piano(5.9f, 81, 0.4f).Piano(6.4f, 77, 0.3f)
        .Mix());

    /// <summary>A won match.</summary>
    public static AudioClip Victory { get; } = Stereo(0.45f, () => new MusicScore(92, 11, loops: false)
        .Drum(0, 55, 1.2f, 1.2f).Drum(0.75f, 62, 0.8f).Drum(1, 55, 1.4f, 1.2f)
        .Hold(Brass, 0, 0.6f, 0.45f, [50, 57, 62], 0.04f, 0.35f)
        .Hold(Brass, 1, 0.9f, 0.5f, [46, 58, 62, 65], 0.04f, 0.4f)
        .Hold(Brass, 2, 0.9f, 0.5f, [48, 60, 64, 67], 0.04f, 0.4f)
        .Hold(Brass, 3, 3, 0.6f, [38, 50, 57, 62, 66, 69], 0.05f, 2.4f)
        .Hold(Strings, 0, 3, 0.35f, [50, 62, 65], 0.2f, 0.6f)
        .Hold(Strings, 3, 4, 0.5f, [50, 62, 66, 69, 74], 0.2f, 2.4f)
        .Drum(2, 62, 0.8f).Drum(2.5f, 62, 0.9f).Drum(3, 46, 1.8f, 1.8f)
        .Shake(3, 0.35f, 1.8f)
        .Bell(3, 74, 0.2f).Bell(3.5f, 81, 0.14f)
        .Mix(2.8f, 0.3f));

    /// <summary>A lost match.</summary>
    public static AudioClip Defeat { get; } = Stereo(0.45f, () => new MusicScore(60, 8, loops: false)
        .Drum(0, 42, 1.5f, 2).Drum(0.06f, 58, 0.8f, 1)
        .Hold(Strings, 0, 1.8f, 0.5f, [38, 50, 57, 65], 0.15f, 1)
        .Hold(Strings, 1.9f, 1.6f, 0.45f, [37, 49, 56, 64], 0.3f, 1)
        .Hold(Choir, 3.6f, 1.6f, 0.5f, [34, 46, 53, 62], 0.5f, 2.4f)
        .Hold(Strings, 3.6f, 1.6f, 0.4f, [34, 46, 53, 57], 0.5f, 2.4f)
        .Piano(0.5f, 69, 0.5f).Piano(1.3f, 65, 0.45f).Piano(2.2f, 64, 0.45f).Piano(3.8f, 62, 0.55f)
        .Drum(3.6f, 40, 1, 2)
        .Mix(3.2f, 0.3f));

    /// <summary>A promotion to a new rank.</summary>
    public static AudioClip RankUp { get; } = Stereo(0.45f, () => new MusicScore(84, 9, loops: false)
        .Drum(0, 58, 1, 0.9f).Drum(0.5f, 58, 0.7f).Drum(1, 58, 0.9f).Drum(1.5f, 58, 1).Drum(2, 44, 1.7f, 1.8f)
        .Hold(Strings, 0, 2, 0.4f, [50, 57, 62, 65], 1.2f, 0.3f)
        .Hold(Brass, 2, 2.6f, 0.55f, [46, 58, 62, 65, 70], 0.05f, 2)
        .Hold(Choir, 2, 2.8f, 0.4f, [62, 65, 70], 0.2f, 2)
        .Bell(2, 77, 0.25f).Bell(2.5f, 82, 0.2f).Bell(3, 86, 0.15f)
        .Shake(2, 0.3f, 1.6f)
        .Mix(2.6f, 0.3f));

    /// <summary>Before the first shot of a round, in the desert and in the ruins; repeats.</summary>
    public static AudioClip DesertWaiting { get; } = Stereo(0.24f, () => DesertTheme(awake: false));
    /// <summary>After the first shot, in the desert and in the ruins; repeats.</summary>
    public static AudioClip DesertFighting { get; } = Stereo(0.32f, () => DesertTheme(awake: true));
    /// <summary>Before the first shot of a round, in the snow; repeats.</summary>
    public static AudioClip MountainWaiting { get; } = Stereo(0.125f, () => MountainTheme(awake: false));
    /// <summary>After the first shot, in the snow; repeats.</summary>
    public static AudioClip MountainFighting { get; } = Stereo(0.2f, () => MountainTheme(awake: true));
    /// <summary>Before the first shot of a round, in ports and in the city; repeats.</summary>
    public static AudioClip DockWaiting { get; } = Stereo(0.2f, () => DockTheme(awake: false));
    /// <summary>After the first shot, in ports and in the city; repeats.</summary>
    public static AudioClip DockFighting { get; } = Stereo(0.4f, () => DockTheme(awake: true));

    private static StereoWave MakeMenuMusic()
    {
        const int Bar = 4;
        var score = new MusicScore(72, 24 * Bar, loops: true);

        // Two bars each. The last four are darker: lower, with wider chords, and a way back to the start.
        (int Bass, int[] Chord, int[] Run)[] harmony =
        [
            (38, [53, 57, 60, 64], [62, 69, 65, 69]), (34, [53, 57, 62], [62, 70, 65, 70]), (31, [53, 58, 62, 69], [62, 70, 67, 70]), (33, [52, 57, 62], [64, 69, 62, 69]),
            (29, [52, 57, 60, 67], [60, 69, 65, 69]), (28, [55, 60, 64], [60, 67, 64, 67]), (38, [53, 57, 64], [62, 69, 65, 69]), (34, [53, 58, 64], [62, 70, 64, 70]),
            (31, [50, 58, 62, 65], [62, 70, 67, 70]), (29, [50, 57, 62], [62, 69, 65, 69]), (28, [50, 55, 58, 62], [62, 70, 64, 70]), (33, [49, 55, 58, 64], [61, 70, 64, 70]),
        ];

        for (int block = 0; block < harmony.Length; block++)
        {
            (int bass, int[] chord, int[] run) = harmony[block];
            float at = block * 2 * Bar;
            int act = block / 4;

            score.Hold(Strings, at - 0.4f, 7.6f, 0.12f + 0.035f * act, chord);
            score.Hold(Strings, at - 0.2f, 7.6f, 0.14f, [bass, bass + 12]);
            if (act > 0)
                score.Hold(Choir, at, 7, act == 2 ? 0.14f : 0.09f, [chord[^1], chord[^2] + 12], 2, 2.6f);

            for (int bar = 0; bar < 2; bar++)
            {
                float start = at + bar * Bar;
                score.Drum(start, 46, act == 0 ? 0.3f : 0.42f, 0.8f).Drum(start + 0.42f, 52, 0.2f, 0.6f);
                if (act == 0)
                    continue;

                score.Bass(start, 1.4f, bass, 0.2f).Bass(start + 2.5f, 1.2f, bass, 0.14f);
                for (int step = 0; step < 16; step++)
                {
                    // The accents fall in threes against the four of the bar.
                    float accent = step % 3 == 0 ? 1 : 0.5f;
                    float growth = block % 4 == 0 && bar == 0 ? step / 16f : 1;
                    score.Pluck(start + step * 0.25f, run[step % 4] - (act == 2 ? 12 : 0), 0.085f * accent * growth);
                }
                for (int step = 0; step < 8; step++)
                    score.Shake(start + step * 0.5f, step % 2 == 1 ? 0.09f : 0.04f);
                score.Clang(start + 2, 392, act == 2 ? 0.022f : 0.012f);
                if (act == 2 && block < 11)
                    score.Drum(start + 1.5f, 64, 0.3f).Drum(start + 2.75f, 58, 0.36f).Drum(start + 3.5f, 58, 0.28f);
            }
        }

        // One melody for the whole piece, with long rests, so that the ear waits for it rather than tires of it.
        foreach ((float at, int pitch, float level) in (ReadOnlySpan<(float, int, float)>)[
            (1, 69, 0.5f), (2.5f, 74, 0.42f), (3, 76, 0.5f), (5, 77, 0.4f), (6.5f, 76, 0.34f), (7, 69, 0.4f),
            (10, 74, 0.42f), (11, 72, 0.4f), (11.5f, 70, 0.36f), (13, 69, 0.46f),
            (18, 70, 0.4f), (19, 74, 0.42f), (20.5f, 81, 0.36f), (22, 79, 0.36f), (23, 77, 0.34f),
            (25, 76, 0.46f), (27, 74, 0.4f), (29, 73, 0.4f),
            (41, 79, 0.3f), (43, 76, 0.34f), (44.5f, 72, 0.34f), (49, 76, 0.34f), (50.5f, 77, 0.34f), (53, 69, 0.4f), (58, 76, 0.34f), (60, 74, 0.38f),
            (82, 74, 0.34f), (84, 70, 0.34f), (89, 73, 0.36f), (91, 76, 0.36f), (93, 70, 0.3f), (94.5f, 69, 0.4f)])
            score.Piano(at, pitch, level * 0.36f);

        // The melody of the last third belongs to the strings.
        foreach ((float at, float length, int pitch) in (ReadOnlySpan<(float, float, int)>)[
            (64, 3, 74), (67, 1, 76), (68, 3.5f, 77), (72, 3, 76), (75, 1, 74), (76, 3.5f, 69), (80, 3, 70), (83, 1, 74), (84, 3.5f, 79), (88, 3.5f, 76)])
            score.Hold(Strings, at, length, 0.22f, [pitch], 0.35f, 0.9f);

        score.Bell(0, 62, 0.07f).Bell(32, 69, 0.07f).Bell(64, 62, 0.1f);
        Wave rise = Wave.Noise(3.2f, 402, Half).BandPass([(0, 400), (3.2f, 4200)], 1.2f).Envelope((0, 0), (3.1f, 1), (3.2f, 0));
        return score.Sound(28.16f, rise, 0.05f).Sound(60.16f, rise, 0.09f).Mix(3.8f, 0.26f, 1.1f);
    }

    // Frame drums and a string tuned to an old scale: D, E flat, F sharp, G, A, B flat.
    private static StereoWave DesertTheme(bool awake)
    {
        var score = new MusicScore(awake ? 96 : 64, 32, loops: true);
        for (int bar = 0; bar < 8; bar++)
        {
            float at = bar * 4;
            score.Hold(Strings, at - 0.2f, 4, 0.34f, bar % 4 == 3 ? [39, 46, 51] : [38, 45, 50], 1, 1.6f);
            if (!awake)
            {
                score.Drum(at, 60, 0.5f, 1);
                if (bar % 2 == 1)
                    score.Drum(at + 2.5f, 96, 0.24f).Drum(at + 3, 90, 0.3f);
                continue;
            }
            foreach ((float beat, float hz, float level) in (ReadOnlySpan<(float, float, float)>)[(0, 56, 1), (0.75f, 130, 0.4f), (1.5f, 130, 0.5f), (2, 62, 0.85f), (2.75f, 130, 0.4f), (3, 112, 0.5f), (3.5f, 130, 0.5f)])
                score.Drum(at + beat, hz, level * 0.8f, hz < 100 ? 0.8f : 0.3f);
            for (int step = 0; step < 16; step++)
                score.Shake(at + step * 0.25f, step % 4 == 2 ? 0.09f : 0.04f).Pluck(at + step * 0.25f, step % 8 == 3 ? 51 : step % 8 == 6 ? 54 : 50, step % 4 == 0 ? 0.12f : 0.07f);
            score.Bass(at, 1.5f, bar % 4 == 3 ? 39 : 38, 0.3f).Bass(at + 2, 1.5f, bar % 4 == 3 ? 39 : 38, 0.24f);
        }
        foreach ((float at, int pitch) in (ReadOnlySpan<(float, int)>)[(4.5f, 62), (5, 63), (5.75f, 66), (7, 63), (8, 62), (20.5f, 69), (21.25f, 70), (22, 69), (22.75f, 67), (23.5f, 66), (25, 63), (26, 62)])
            score.Pluck(at, pitch, awake ? 0.2f : 0.26f);
        return score.Mix(2.6f, 0.24f);
    }

    // Choir over ice, and deep drums from the other side of the valley.
    private static StereoWave MountainTheme(bool awake)
    {
        var score = new MusicScore(awake ? 88 : 60, 32, loops: true);
        ReadOnlySpan<int> roots = [38, 38, 34, 36];
        for (int bar = 0; bar < 8; bar++)
        {
            float at = bar * 4;
            int root = roots[bar / 2];
            score.Hold(Choir, at - 0.3f, 4, 0.3f, [root + 12, root + 19, bar % 2 == 0 ? root + 24 : root + 26], 1.6f, 2);
            score.Hold(Strings, at - 0.3f, 4, 0.3f, [root], 1, 1.6f);
            score.Drum(at, 40, awake ? 1 : 0.45f, 1.4f);
            if (!awake)
                continue;
            score.Drum(at + 1, 52, 0.5f).Drum(at + 1.5f, 52, 0.65f).Drum(at + 2.5f, 44, 0.9f, 1.1f).Drum(at + 3.25f, 60, 0.45f).Drum(at + 3.5f, 60, 0.6f);
            for (int step = 0; step < 8; step++)
                score.Hold(Strings, at + step * 0.5f, 0.2f, step % 4 == 0 ? 0.34f : 0.22f, [root + 12, root + 19], 0.02f, 0.12f);
            score.Shake(at + 1, 0.09f, 0.14f).Shake(at + 3, 0.09f, 0.14f);
        }
        score.Bell(3, 86, 0.07f).Bell(9, 81, 0.06f).Bell(14.5f, 89, 0.05f).Bell(21, 84, 0.06f).Bell(27, 79, 0.06f);
        return score.Mix(4, 0.3f);
    }

    // A machine's pulse, struck rails, and one interval that will not settle.
    private static StereoWave DockTheme(bool awake)
    {
        var score = new MusicScore(awake ? 104 : 70, 32, loops: true);
        for (int bar = 0; bar < 8; bar++)
        {
            float at = bar * 4;
            int root = bar < 4 ? 38 : bar < 6 ? 41 : 37;
            score.Hold(Strings, at - 0.2f, 4, 0.3f, [root, root + 7, root + 13], 1.2f, 1.4f);
            score.Clang(at + (bar % 2 == 0 ? 3 : 2.5f), bar % 2 == 0 ? 233 : 277, awake ? 0.1f : 0.05f);
            for (int step = 0; step < 8; step++)
                score.Bass(at + step * 0.5f, 0.45f, step == 7 ? root + 1 : root, awake ? 0.34f : step % 4 == 0 ? 0.2f : 0.07f);
            if (!awake)
                continue;
            score.Drum(at, 50, 1, 0.5f).Drum(at + 1.75f, 50, 0.7f, 0.5f).Drum(at + 2.5f, 50, 0.9f, 0.5f);
            score.Clang(at + 1, 620, 0.1f).Clang(at + 3, 620, 0.12f);
            for (int step = 0; step < 16; step++)
                score.Shake(at + step * 0.25f, step % 4 == 0 ? 0.08f : 0.04f, 0.05f);
        }
        return score.Mix(2.4f, 0.22f);
    }
}
