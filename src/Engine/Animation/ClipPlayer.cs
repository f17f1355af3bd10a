using System.Runtime.InteropServices;

namespace Vostrel.Engine;

/// <summary>The playback state of a clip in one player.</summary>
public sealed class ClipState
{
    internal ClipState(AnimationClip clip) => Clip = clip;

    public AnimationClip Clip { get; }
    public string Name => Clip.Name;

    /// <summary>1 is the speed that the clip was made for.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds into the clip; 0 once it has ended.</summary>
    public float Time { get; set; }
}

/// <summary>
/// Plays one animation clip at a time, by name. The gun in the player's hands uses it. A clip runs on, and counts as
/// playing, while its object is hidden.
/// </summary>
public sealed class ClipPlayer : Component
{
    private List<ClipState> _states = [];
    private ClipState? _playing;
    private Pose? _pose;
    private bool _isNew;

    /// <summary>What <see cref="Play()"/> plays.</summary>
    public AnimationClip? Clip { get; set; }

    /// <summary>Every clip that this can play.</summary>
    public ReadOnlySpan<ClipState> States => CollectionsMarshal.AsSpan(_states);

    /// <returns>Null for a name that was never added.</returns>
    public ClipState? this[string name]
    {
        get
        {
            foreach (var state in _states)
            {
                if (state.Name == name)
                    return state;
            }
            return null;
        }
    }

    public ClipPlayer Add(AnimationClip clip)
    {
        _states.Add(new ClipState(clip));
        Clip ??= clip;
        return this;
    }

    /// <summary>Starts the current clip from its beginning.</summary>
    public void Play()
    {
        if (Clip != null)
            Play(Clip.Name);
    }

    /// <summary>Starts a clip from its beginning and stops the one before. An unknown name changes nothing.</summary>
    public void Play(string name)
    {
        if (this[name] is not { } state)
            return;

        Stop();
        _playing = state;
        _isNew = true;
        _pose ??= new Pose(Object);
        _pose.Begin(state.Clip);
        _pose.Apply(0, 1);
        if (!World.ClipPlayers.Contains(this))
            World.ClipPlayers.Add(this);
    }

    /// <param name="name">Null asks for any clip.</param>
    public bool IsPlaying(string? name = null) => _playing != null && (name == null || _playing.Name == name);

    /// <summary>Stops the clip and leaves the pose as it is.</summary>
    public void Stop()
    {
        if (_playing != null)
            _playing.Time = 0;
        _playing = null;
    }

    internal void Step(float delta)
    {
        if (_playing is not { } state || !IsEnabled)
            return;

        var from = state.Time;
        var to = from + delta * state.Speed;
        var (clip, isNew) = (state.Clip, _isNew);
        var ends = !clip.Loops && to >= clip.Length;
        _isNew = false;
        state.Time = clip.Loops ? to % clip.Length : Math.Min(to, clip.Length);
        _pose!.Apply(state.Time, 1);
        if (ends)
            Stop();
        clip.RaiseEvents(this, isNew ? -1 : from, to);
    }

    internal override void ResetCopy()
    {
        _states = _states.ConvertAll(state => new ClipState(state.Clip) { Speed = state.Speed });
        _playing = null;
        _pose = null;
    }
}
