using System.Numerics;

namespace Vostrel.Engine;

/// <summary>All that can be heard: the sources that play, and the mixer that a sound device pulls samples from.</summary>
public sealed class SoundState
{
    /// <summary>Longest step in one frame, so that a sound started while a scene loads doesn't jump ahead by the loading time.</summary>
    private const float MaxStep = 0.1f;

    private readonly List<AudioSource> _playing = [];
    private readonly List<VoiceOrder> _orders = [];
    private readonly Mixer _mixer = new();
    private long _starts;

    /// <summary>Pauses every sound where it is. Those started meanwhile begin when the pause ends.</summary>
    public bool IsPaused { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>The sources that are playing or have just ended, in the order of their starts.</summary>
    public IReadOnlyList<AudioSource> Voices => _playing;

    /// <summary>Plays a clip once at this position, whatever becomes of the caller.</summary>
    /// <param name="spatial">See <see cref="AudioSource.Spatial"/>.</param>
    public void PlayOnce(AudioClip clip, Vector3 position, float volume = 1, float spatial = 0)
    {
        var place = new SceneObject(clip.Name) { Position = position };
        place.Add<AudioSource>(source =>
        {
            (source.Clip, source.Volume, source.Spatial) = (clip, volume, spatial);
            source.PlaysAtStart = true;
            source.EndsWithClip = true;
        });
    }

    /// <summary>Fills a buffer with interleaved left and right samples. One other thread may call this while the game runs.</summary>
    /// <param name="rate">Sample rate: pairs a second.</param>
    public void Mix(Span<float> stereo, int rate) => _mixer.Mix(stereo, rate);

    internal long NextStart() => ++_starts;

    internal void Add(AudioSource source)
    {
        _playing.Remove(source);
        _playing.Add(source);
    }

    internal void Step(float seconds)
    {
        var listener = Camera.Main?.Object;
        var (ear, right) = (listener?.Position ?? Vector3.Zero, listener?.Right ?? Vector3.UnitX);

        _playing.RemoveAll(static source => !source.IsSounding);
        _orders.Clear();
        foreach (var source in _playing)
        {
            if (source.Describe(ear, right, IsPaused, out var order))
                _orders.Add(order);
        }
        _mixer.Order(_orders, Volume);
        if (IsPaused)
            return;
        foreach (var source in _playing)
            source.Step(MathF.Min(seconds, MaxStep));
    }
}
