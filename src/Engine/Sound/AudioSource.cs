using System.Numerics;

namespace Vostrel.Engine;

/// <summary>
/// Plays a clip from where its object is. Its position in the clip advances with the frames, so scripts may rely on it
/// without any sound device.
/// </summary>
public sealed class AudioSource : Component
{
    /// <summary>Seconds that the mixer may still need for a clip that has ended for the scripts.</summary>
    private const float Tail = 0.3f;

    /// <summary>From this distance on, a fully spatial sound is silent.</summary>
    private const float MaxDistance = 500;

    private AudioClip? _clip;
    private float _delay;
    private float _tail;
    private float _time;
    private float _startedAt;
    private long _start;

    /// <summary>Another clip ends the one that is playing.</summary>
    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            if (_clip == value)
                return;
            Stop();
            _clip = value;
        }
    }

    public float Volume { get; set; } = 1;

    /// <summary>Playback speed, and the pitch with it.</summary>
    public float Pitch { get; set; } = 1;

    public bool Loop { get; set; }

    /// <summary>Silences the sound, which plays on.</summary>
    public bool Mute { get; set; }

    public bool PlaysAtStart { get; set; }

    /// <summary>0 sounds the same everywhere; 1 is panned towards the object and fades with its distance.</summary>
    public float Spatial { get; set; }

    /// <summary>Up to this distance, a spatial sound has its full volume.</summary>
    public float MinDistance { get; set; } = 10;

    /// <summary>True from the call that starts it to the clip's end, also while the game's sound is paused.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Seconds into the clip.</summary>
    public float Time
    {
        get => _time;
        set
        {
            _time = Math.Clamp(value, 0, _clip?.Length ?? 0);
            Restart();
        }
    }

    /// <summary>The object was made for this one sound, and is destroyed after it.</summary>
    internal bool EndsWithClip { get; set; }

    internal bool IsSounding => IsAlive && (IsPlaying || _tail > 0);

    /// <summary>Starts the clip from its beginning, even if it is already playing.</summary>
    public void Play() => PlayDelayed(0);

    public void PlayDelayed(float seconds)
    {
        if (_clip == null || !IsRunning)
            return;

        IsPlaying = true;
        _delay = seconds;
        _time = 0;
        _tail = 0;
        Restart();
        World.Sound.Add(this);
    }

    public void Stop()
    {
        IsPlaying = false;
        _time = 0;
        _tail = 0;
    }

    internal override void Joined(World world)
    {
        if (PlaysAtStart)
            Play();
    }

    internal override void Left(World world) => Stop();

    internal override void ResetCopy() => Stop();

    internal void Step(float seconds)
    {
        if (!IsPlaying)
        {
            _tail -= seconds;
            if (_tail <= 0 && EndsWithClip)
                Object.Destroy();
            return;
        }
        if (_delay > 0)
        {
            _delay -= seconds;
            return;
        }

        var length = _clip!.Length;
        _time += seconds * Pitch;
        if (_time < length)
            return;
        if (Loop && length > 0)
        {
            _time %= length;
            return;
        }
        IsPlaying = false;
        _time = 0;
        _tail = Tail;
    }

    /// <returns>False while there is nothing to hear yet.</returns>
    internal bool Describe(Vector3 ear, Vector3 right, bool isPaused, out VoiceOrder order)
    {
        order = default;
        if (IsPlaying && _delay > 0)
            return false;

        var volume = Mute ? 0 : Volume;
        var pan = 0f;
        if (Spatial > 0)
        {
            var to = Object.Position - ear;
            var distance = to.Length();
            var near = distance >= MaxDistance ? 0 : MinDistance / MathF.Max(distance, MinDistance);
            volume *= 1 + (near - 1) * Spatial;
            // Close by, a sound is hardly panned.
            pan = Spatial * Vector3.Dot(to, right) / MathF.Max(distance, 1);
        }
        order = new VoiceOrder(
            _start,
            _clip!.Samples,
            _clip.Side,
            _clip.Rate,
            _startedAt,
            IsPlaying ? _time : _clip.Length,
            Pitch,
            volume * (1 - MathF.Max(pan, 0) * 0.7f),
            volume * (1 + MathF.Min(pan, 0) * 0.7f),
            Loop,
            isPaused);
        return true;
    }

    private void Restart()
    {
        _start = World.Sound.NextStart();
        _startedAt = _time;
    }
}
