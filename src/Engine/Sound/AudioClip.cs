namespace Vostrel.Engine;

/// <summary>A sound as mono 16-bit samples, made or decoded the first time it is asked for.</summary>
public sealed class AudioClip(string name, Func<short[]> make, int rate = 44100)
{
    private readonly Lazy<short[]> _samples = new(make);

    public string Name { get; } = name;
    public int Rate { get; } = rate;
    public short[] Samples => _samples.Value;
    public float Length => (float)Samples.Length / Rate;
}
