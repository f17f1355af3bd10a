namespace Vostrel.Engine;

/// <summary>
/// An animation state machine for a character or a part of the interface: each state plays a clip. When the animator is
/// enabled, it starts the state that was last asked for while it was disabled, or else its default state.
/// </summary>
public sealed class Animator : Component
{
    private readonly List<State> _states = [];
    private readonly List<Transition> _transitions = [];
    private Dictionary<string, int> _parameters = [];
    private State? _default;
    private State? _state;
    private State? _waiting;
    private State? _before;
    private Pose? _pose;
    private float _time;
    private float _fadeTime;
    private float _fadeLength;
    private bool _isNew;
    private bool _hasEnded;

    /// <summary>A state's clip has ended. Its last pose stays unless another state follows.</summary>
    public event Action<string>? Ended;

    public float Speed { get; set; } = 1;

    /// <summary>The running state, or null before the first one.</summary>
    public string? Current => _state?.Name;

    /// <summary>The state in which the animator starts when it is enabled. Null leaves everything as it is.</summary>
    public string? DefaultState
    {
        get => _default?.Name;
        set
        {
            _default = Find(value);
            if (IsRunning && _state == null && _default != null)
                Begin(_default, 0);
        }
    }

    /// <summary>Adds a state, or replaces the one of the same name.</summary>
    /// <param name="next">The state that follows when the clip has ended.</param>
    /// <param name="fade">Seconds of blending into the next state.</param>
    public Animator Add(string state, AnimationClip clip, string? next = null, float fade = 0.15f)
    {
        _states.RemoveAll(known => known.Name == state);
        _states.Add(new State(state, clip, next, fade));
        return this;
    }

    /// <summary>Adds a state that is named like its clip.</summary>
    public Animator Add(AnimationClip clip) => Add(clip.Name, clip);

    /// <summary>Goes to a state whenever the parameter takes this value.</summary>
    public Animator When(string parameter, int value, string state, float fade = 0.15f)
    {
        _transitions.Add(new Transition(parameter, value, state, fade, Returns: false));
        return this;
    }

    /// <summary>Stays in a state while the parameter is true, then returns to the previous one, or to the state that follows that.</summary>
    /// <param name="from">The states from which it goes there; null for any.</param>
    public Animator While(string parameter, string state, float fade = 0.15f, string[]? from = null)
    {
        _transitions.Add(new Transition(parameter, 1, state, fade, Returns: true, from));
        return this;
    }

    public bool IsIn(string state) => _state?.Name == state;

    /// <summary>Switches to a state at once and from its beginning. An unknown one changes nothing.</summary>
    public void Play(string state) => CrossFade(state);

    /// <summary>Blends into a state, which starts from its beginning.</summary>
    /// <param name="seconds">0 switches at once.</param>
    public void CrossFade(string state, float seconds = 0)
    {
        if (Find(state) is not { } next)
            return;
        if (IsRunning)
            Begin(next, seconds);
        else
            _waiting = next;
    }

    /// <summary>Like <see cref="CrossFade"/>, with the blending time as a share of the running state's length.</summary>
    public void CrossFadeShare(string state, float share) => CrossFade(state, share * (_state?.Clip.Length ?? 0));

    public void SetBool(string parameter, bool value) => SetInt(parameter, value ? 1 : 0);

    public int GetInt(string parameter) => _parameters.GetValueOrDefault(parameter);

    public void SetInt(string parameter, int value)
    {
        var old = GetInt(parameter);
        if (old == value && _parameters.ContainsKey(parameter))
            return;

        _parameters[parameter] = value;
        foreach (var transition in _transitions)
        {
            if (transition.Parameter != parameter)
                continue;
            if (transition.Value == value)
            {
                if (transition.From != null && !transition.From.Contains(Current))
                    continue;
                if (transition.Returns && !IsIn(transition.State))
                    _before = _state;
                CrossFade(transition.State, transition.Fade);
            }
            else if (transition.Returns && transition.Value == old && IsIn(transition.State) && _before is { } before)
            {
                // A state that leads to another plays only once: go on to that one instead of repeating it.
                CrossFade(before.Next ?? before.Name, transition.Fade);
            }
        }
    }

    internal override void Joined(World world)
    {
        world.Animators.Add(this);
        var first = _waiting ?? _default;
        _waiting = null;
        _state = null;
        if (first != null)
            Begin(first, 0);
    }

    internal override void Left(World world) => world.Animators.Remove(this);

    internal override void ResetCopy()
    {
        _parameters = new Dictionary<string, int>(_parameters);
        _pose = null;
        _state = _before = null;
        Ended = null;
    }

    internal void Step(float delta)
    {
        if (_state is not { } state || _hasEnded && _fadeTime >= _fadeLength)
            return;

        var clip = state.Clip;
        var from = _isNew ? -1 : _time;
        var to = _time + delta * Speed;
        _isNew = false;
        _fadeTime += delta * Speed;
        _time = clip.Loops ? to % clip.Length : Math.Min(to, clip.Length);
        _pose!.Apply(_time, _fadeTime >= _fadeLength ? 1 : _fadeTime / _fadeLength);
        if (_hasEnded)
            return;

        _hasEnded = !clip.Loops && to >= clip.Length;
        var ends = _hasEnded;
        clip.RaiseEvents(this, from, to);
        if (!ends)
            return;
        try
        {
            Ended?.Invoke(state.Name);
        }
        catch (Exception failure)
        {
            World.Report(this, failure);
        }
        // A listener may have asked for another state already.
        if (_state == state && _hasEnded && state.Next != null)
            CrossFade(state.Next, state.Fade);
    }

    private void Begin(State state, float fade)
    {
        _state = state;
        _time = 0;
        _isNew = true;
        _hasEnded = false;
        _fadeTime = 0;
        _fadeLength = fade;
        _pose ??= new Pose(Object);
        _pose.Begin(state.Clip);
        if (fade <= 0)
            _pose.Apply(0, 1);
    }

    private State? Find(string? name)
    {
        foreach (var state in _states)
        {
            if (state.Name == name)
                return state;
        }
        return null;
    }

    private sealed record State(string Name, AnimationClip Clip, string? Next, float Fade);

    private readonly record struct Transition(string Parameter, int Value, string State, float Fade, bool Returns, string[]? From = null);
}
