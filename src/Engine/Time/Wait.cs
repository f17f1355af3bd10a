namespace Vostrel.Engine;

/// <summary>What a coroutine waits for before its next step.</summary>
public readonly struct Wait
{
    private Wait(float seconds, Func<bool>? until)
    {
        Seconds = seconds;
        Condition = until;
    }

    internal float Seconds { get; }
    internal Func<bool>? Condition { get; }

    public static Wait Frame => default;

    /// <summary>Scaled seconds.</summary>
    public static Wait For(float seconds) => new(seconds, null);

    public static Wait Until(Func<bool> condition) => new(0, condition);

    public static Wait Until(SceneLoad load) => new(0, () => load.IsDone);

    public static Wait Until(WebRequest request) => new(0, () => request.IsDone);
}

/// <summary>A coroutine, stepped once a frame until it ends, is stopped, or loses its owner.</summary>
public sealed class Coroutine
{
    private readonly IEnumerator<Wait> _steps;
    private readonly Component? _owner;
    private readonly int _startedIn;
    private readonly int _activation;
    private double _wakeAt;
    private Func<bool>? _condition;

    internal Coroutine(IEnumerator<Wait> steps, Component? owner, GameTime time)
    {
        _steps = steps;
        _owner = owner;
        _startedIn = time.Frame;
        // Started on an object that isn't active yet, it runs until that object is first deactivated.
        _activation = owner == null ? 0 : owner.Object.Activations + (owner.Object.IsActive ? 0 : 1);
        Advance(time);
    }

    public bool IsDone { get; private set; }

    public void Stop() => IsDone = true;

    internal void Step(GameTime time)
    {
        if (IsDone || _startedIn == time.Frame)
            return;
        if (_owner is { } owner && !(owner.IsAlive && owner.Object.IsActive && owner.Object.Activations == _activation))
        {
            IsDone = true;
            return;
        }
        if (time.Now < _wakeAt || _condition is { } ready && !ready())
            return;
        Advance(time);
    }

    private void Advance(GameTime time)
    {
        if (!_steps.MoveNext())
        {
            IsDone = true;
            return;
        }
        var wait = _steps.Current;
        _wakeAt = wait.Seconds > 0 ? time.Now + wait.Seconds : 0;
        _condition = wait.Condition;
    }
}

/// <summary>All running coroutines, in the order in which they were started.</summary>
public sealed class CoroutineList(GameTime time)
{
    private readonly List<Coroutine> _coroutines = [];

    /// <summary>Runs the coroutine up to its first wait at once.</summary>
    /// <param name="owner">The coroutine ends when this component's object is destroyed or deactivated.</param>
    public Coroutine Start(IEnumerator<Wait> steps, Component? owner = null)
    {
        var coroutine = new Coroutine(steps, owner, time);
        if (!coroutine.IsDone)
            _coroutines.Add(coroutine);
        return coroutine;
    }

    internal void Step()
    {
        for (var i = 0; i < _coroutines.Count; i++)
        {
            var coroutine = _coroutines[i];
            try
            {
                coroutine.Step(time);
            }
            catch (Exception failure)
            {
                coroutine.Stop();
                World.Current.Report("A coroutine", failure);
            }
        }
        for (var i = _coroutines.Count - 1; i >= 0; i--)
        {
            if (_coroutines[i].IsDone)
                _coroutines.RemoveAt(i);
        }
    }
}
