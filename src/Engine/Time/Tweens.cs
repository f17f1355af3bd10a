using System.Numerics;

namespace Vostrel.Engine;

/// <summary>An animated value. Set its easing, delay and callback right after starting it.</summary>
public sealed class Tween
{
    private readonly Action<float>? _apply;
    private readonly float _seconds;
    private Ease _ease;
    private float _delay;
    private float _passed;
    private Action? _started;
    private Action? _done;
    private bool _running;

    internal Tween(SceneObject? target, float seconds, Action<float>? apply)
    {
        Target = target;
        _seconds = seconds;
        _apply = apply;
    }

    public SceneObject? Target { get; }
    public bool IsDone { get; private set; }

    public Tween Ease(Ease ease)
    {
        _ease = ease;
        return this;
    }

    public Tween Delay(float seconds)
    {
        _delay = seconds;
        return this;
    }

    public Tween Then(Action done)
    {
        _done += done;
        return this;
    }

    public void Cancel() => IsDone = true;

    /// <summary>Reads the value to start from once the delay has passed.</summary>
    internal Tween From(Action started)
    {
        _started = started;
        return this;
    }

    internal void Step(float delta)
    {
        if (Target is { IsAlive: false })
            IsDone = true;
        if (IsDone)
            return;

        _passed += delta;
        if (_passed < _delay)
            return;

        if (!_running)
        {
            _running = true;
            _started?.Invoke();
        }
        var share = _seconds <= 0 ? 1 : Math.Min((_passed - _delay) / _seconds, 1);
        _apply?.Invoke(share >= 1 ? 1 : _ease.Apply(share));
        if (share < 1)
            return;

        IsDone = true;
        _done?.Invoke();
    }
}

/// <summary>
/// Moves values over time. Tweens run on while their object is hidden, several may run on one object,
/// and they end quietly when it is destroyed.
/// </summary>
public sealed class Tweens
{
    private readonly List<Tween> _tweens = [];

    public Tween Value(float from, float to, float seconds, Action<float> apply, SceneObject? target = null) =>
        Add(new Tween(target, seconds, share => apply(from + (to - from) * share)));

    /// <summary>Calls back after this many scaled seconds, unless the owner has been destroyed by then.</summary>
    public Tween Call(float delay, Action action, SceneObject? owner = null) =>
        Add(new Tween(owner, 0, null)).Delay(delay).Then(action);

    public Tween MoveLocal(SceneObject target, Vector3 to, float seconds) =>
        Between(target, seconds, to, () => target.LocalPosition, value => target.LocalPosition = value);

    public Tween Move(SceneObject target, Vector3 to, float seconds) =>
        Between(target, seconds, to, () => target.Position, value => target.Position = value);

    public Tween Scale(SceneObject target, Vector3 to, float seconds) =>
        Between(target, seconds, to, () => target.LocalScale, value => target.LocalScale = value);

    /// <summary>Rotates to local Euler angles, component by component.</summary>
    public Tween RotateLocal(SceneObject target, Vector3 to, float seconds) =>
        Between(target, seconds, to, () => target.LocalEuler, value => target.LocalEuler = value);

    public void Cancel(SceneObject target)
    {
        foreach (var tween in _tweens)
        {
            if (tween.Target == target)
                tween.Cancel();
        }
    }

    /// <summary>Jumps to the end of everything that runs on an object.</summary>
    public void Finish(SceneObject target)
    {
        foreach (var tween in _tweens.FindAll(tween => tween.Target == target))
            tween.Step(float.PositiveInfinity);
    }

    internal void Step(float delta)
    {
        var count = _tweens.Count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                _tweens[i].Step(delta);
            }
            catch (Exception failure)
            {
                _tweens[i].Cancel();
                World.Current.Report("A tween", failure);
            }
        }

        var kept = 0;
        for (var i = 0; i < _tweens.Count; i++)
        {
            if (!_tweens[i].IsDone)
                _tweens[kept++] = _tweens[i];
        }
        _tweens.RemoveRange(kept, _tweens.Count - kept);
    }

    private Tween Between(SceneObject target, float seconds, Vector3 to, Func<Vector3> read, Action<Vector3> write)
    {
        var from = Vector3.Zero;
        return Add(new Tween(target, seconds, share => write(from + (to - from) * share)).From(() => from = read()));
    }

    private Tween Add(Tween tween)
    {
        _tweens.Add(tween);
        return tween;
    }
}
