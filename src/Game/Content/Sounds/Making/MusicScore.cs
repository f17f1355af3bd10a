namespace Vostrel.Game.Content;

/// <summary>
/// A piece of music in the making. Times are in beats, pitches in semitones with 60 as middle C.
/// Instruments write to the dry track or to the far one, which gets the reverb of a hall at the end.
/// </summary>
internal sealed class MusicScore(float beatsPerMinute, float beats, bool loops, int rate = Wave.HalfRate)
{
    // Drums, shakers and basses stay in the middle; these stand beside them.
    private const float BellPan = -0.6f;
    private const float RailPan = -0.5f;

    /// <summary>Below this frequency the mix is mono: no ear could tell the side.</summary>
    private const float SideFrom = 140;

    private readonly float _beat = 60 / beatsPerMinute;
    private readonly Wave _near = new(beats * 60 / beatsPerMinute, rate, loops);
    private readonly StereoWave _far = new(beats * 60 / beatsPerMinute, rate, loops);
    private readonly Dictionary<(string, float), Wave> _struck = [];

    public static float Hz(float pitch) => 440 * MathF.Pow(2, (pitch - 69) / 12);

    /// <summary>A held chord of strings, choir or brass.</summary>
    public MusicScore Hold(Ensemble players, float at, float length, float level, ReadOnlySpan<int> chord, float attack = 1.2f, float release = 2.2f)
    {
        float middle = 0;
        foreach (int pitch in chord)
            middle += (float)pitch / chord.Length;
        foreach (int pitch in chord)
            players.Play(_far, at * _beat, Hz(pitch), length * _beat, attack, release, level, Seat(pitch - middle));
        return this;
    }

    /// <summary>A felt-covered piano.</summary>
    public MusicScore Piano(float at, int pitch, float level)
    {
        Wave note = Once("piano", pitch, () =>
        {
            float hz = Hz(pitch);
            float ring = 5.5f - pitch * 0.04f;
            Wave strings = Wave.Struck(ring, [
                (hz, ring, 1), (hz * 1.0012f, ring * 0.7f, 0.5f), (hz * 2.002f, ring * 0.6f, 0.55f), (hz * 3.006f, ring * 0.4f, 0.32f),
                (hz * 4.014f, ring * 0.28f, 0.18f), (hz * 5.028f, ring * 0.2f, 0.1f), (hz * 6.05f, ring * 0.14f, 0.06f)], rate);
            Wave felt = Wave.Noise(0.05f, 3, rate).LowPass(900).Decay(0.05f, 0.002f);
            return strings.Add(felt, 0, 0.35f).Envelope((0, 0), (0.004f, 1), (ring * 0.9f, 1), (ring, 0));
        });
        return Lay(note, at, level * 0.45f, level, Key(pitch));
    }

    /// <summary>A short muted string, for patterns that run underneath.</summary>
    public MusicScore Pluck(float at, int pitch, float level)
    {
        Wave note = Once("pluck", pitch, () =>
        {
            float hz = Hz(pitch);
            return Wave.Struck(0.5f, [
                (hz, 0.45f, 1), (hz * 2, 0.3f, 0.55f), (hz * 3, 0.2f, 0.4f), (hz * 4, 0.14f, 0.25f), (hz * 5, 0.1f, 0.18f), (hz * 7, 0.06f, 0.1f)], rate)
                .Envelope((0, 0), (0.002f, 1), (0.4f, 1), (0.5f, 0));
        });
        return Lay(note, at, level, level * 0.5f, -Key(pitch));
    }

    /// <summary>A bell-like plate of metal, far away.</summary>
    public MusicScore Bell(float at, int pitch, float level)
    {
        Wave note = Once("bell", pitch, () =>
        {
            float hz = Hz(pitch);
            return Wave.Struck(6, [(hz, 6, 1), (hz * 2.01f, 4, 0.5f), (hz * 2.41f, 3, 0.4f), (hz * 3.01f, 2.5f, 0.25f), (hz * 4.53f, 1.4f, 0.16f), (hz * 5.43f, 0.8f, 0.1f)], rate)
                .Envelope((0, 0), (0.003f, 1), (5, 1), (6, 0));
        });
        return Lay(note, at, 0, level, BellPan);
    }

    /// <summary>A low, round bass note.</summary>
    public MusicScore Bass(float at, float length, int pitch, float level)
    {
        float hz = Hz(pitch);
        float seconds = length * _beat;
        Wave note = Once("bass" + length, pitch, () => Wave.Slide(seconds, hz, hz, 1, rate)
            .Add(Wave.Slide(seconds, hz * 2, hz * 2, 1, rate), 0, 0.3f)
            .Drive(1.3f)
            .Envelope((0, 0), (0.02f, 1), (seconds * 0.6f, 0.65f), (seconds, 0)));
        return Lay(note, at, level, 0);
    }

    /// <summary>A drum skin; the higher the pitch, the smaller the drum.</summary>
    public MusicScore Drum(float at, float hz, float level, float ring = 0.7f)
    {
        Wave hit = Once("drum" + ring, hz, () => Wave.Slide(ring, hz * 2.1f, hz, 0.035f, rate).Decay(ring, 0.002f).Drive(1.6f).Gain(0.7f)
            .Add(Wave.Noise(0.12f, 5, rate).BandPass(hz * 9, 0.8f).Decay(0.09f), 0, 1.1f)
            .Add(Wave.Noise(ring, 6, rate).LowPass(hz * 5).Decay(ring * 0.5f, 0.002f), 0, 0.9f)
            .Drive(1.2f));
        return Lay(hit, at, level, level * 0.35f);
    }

    /// <summary>A shaker or a brushed cymbal.</summary>
    public MusicScore Shake(float at, float level, float seconds = 0.09f)
    {
        Wave hiss = Once("shake", seconds, () => Wave.Noise(seconds, 9, rate).HighPass(5200).Envelope((0, 0), (seconds * 0.2f, 1), (seconds, 0)));
        return Lay(hiss, at, level, level * 0.3f);
    }

    /// <summary>A length of rail struck with a hammer.</summary>
    public MusicScore Clang(float at, float hz, float level)
    {
        Wave hit = Once("clang", hz, () => Wave.Struck(1.6f, [
            (hz, 1.4f, 0.7f), (hz * 1.51f, 1, 0.6f), (hz * 2.37f, 0.8f, 0.6f), (hz * 3.13f, 0.5f, 0.4f), (hz * 4.61f, 0.3f, 0.3f), (hz * 6.7f, 0.2f, 0.3f)], rate)
            .Add(Wave.Noise(0.03f, 4, rate).HighPass(2000).Decay(0.03f), 0, 0.8f));
        return Lay(hit, at, level * 0.4f, level, RailPan);
    }

    /// <summary>Mixes any other sound into the far track, so that it starts on the given beat.</summary>
    public MusicScore Sound(float at, Wave sound, float level)
    {
        return Lay(sound, at, 0, level);
    }

    private MusicScore Lay(Wave sound, float at, float near, float far, float pan = 0)
    {
        _near.Add(sound, at * _beat, near);
        _far.Middle.Add(sound, at * _beat, far);
        _far.AddToSide(sound, at * _beat, (near + far) * pan);
        return this;
    }

    public StereoWave Mix(float hallSeconds = 3.5f, float hallLevel = 0.3f, float drive = 1)
    {
        StereoWave mix = _far.Reverb(hallSeconds, hallLevel, 1.5f, 0.25f, 0.8f).Add(_near);
        Brighten(mix.Middle.HighPass(42)).Drive(drive);
        Brighten(mix.Side.HighPass(SideFrom)).Gain(drive);
        return mix;

        // Small loudspeakers lose the drums' low end, so what is above it has to carry the piece. The treble doesn't: more of it would hiss.
        static Wave Brighten(Wave wave) => wave.HighShelf(850, 0.8f).HighShelf(4000, -0.6f).Gain(0.5f);
    }

    // As an orchestra sits: the high notes of a chord on the left, its low ones on the right, so that every chord is as loud in both ears.
    private static float Seat(float aboveMiddle) => Math.Clamp(aboveMiddle / 18, -0.5f, 0.5f);

    // As a pianist hears it: low keys on the left.
    private static float Key(int pitch) => Math.Clamp((68 - pitch) / 20f, -0.45f, 0.45f);

    private Wave Once(string instrument, float pitch, Func<Wave> make)
    {
        if (!_struck.TryGetValue((instrument, pitch), out Wave? note))
            _struck[(instrument, pitch)] = note = make();
        return note;
    }
}
