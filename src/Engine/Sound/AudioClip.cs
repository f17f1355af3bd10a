namespace Vostrel.Engine;

/// <summary>A sound as 16-bit samples, made or decoded the first time it is asked for.</summary>
public sealed class AudioClip
{
    private readonly Func<(short[] Mid, short[]? Side)> _make;
    private Lazy<(short[] Mid, short[]? Side)> _samples;

    public AudioClip(string name, Func<short[]> make, int rate = 44100)
        : this(name, () => (make(), null!), rate)
    {
    }

    /// <param name="make">See <see cref="Samples"/> and <see cref="Side"/>.</param>
    public AudioClip(string name, Func<(short[] Mid, short[] Side)> make, int rate)
    {
        (Name, Rate) = (name, rate);
        _make = () => make();
        _samples = new(_make);
    }

    public string Name { get; }
    public int Rate { get; }

    /// <summary>The mid channel of a stereo sound, or all of a mono one.</summary>
    public short[] Samples => _samples.Value.Mid;

    /// <summary>The side channel of a stereo sound, at half the rate; null for a mono one.</summary>
    public short[]? Side => _samples.Value.Side;

    /// <summary>Frees the memory of a sound that will not be heard for a while; it is made again when somebody asks for it.</summary>
    public void Forget() => _samples = new(_make);

    public float Length => (float)Samples.Length / Rate;
}
