namespace Vostrel.Engine;

/// <summary>The running scripts in execution order: by <see cref="World.StepOrder"/>, then by when they first ran.</summary>
internal sealed class BehaviourList
{
    private readonly List<Behaviour> _running = [];
    private Behaviour[] _snapshot = [];
    private long _serial;

    public Type[] Order { get; set; } = [];

    public void Add(Behaviour behaviour)
    {
        if (behaviour.Serial == 0)
        {
            behaviour.Serial = ++_serial;
            var place = Array.FindIndex(Order, type => type.IsInstanceOfType(behaviour));
            behaviour.Order = place < 0 ? Order.Length : place;
        }

        var index = _running.Count;
        while (index > 0 && Comes(behaviour, _running[index - 1]))
            index--;
        _running.Insert(index, behaviour);
    }

    public void Remove(Behaviour behaviour) => _running.Remove(behaviour);

    /// <summary>A copy of the running scripts, to loop over while scripts come and go.</summary>
    public ReadOnlySpan<Behaviour> Snapshot()
    {
        var count = _running.Count;
        if (_snapshot.Length < count)
            _snapshot = new Behaviour[Math.Max(count, _snapshot.Length * 2)];
        else
            Array.Clear(_snapshot, count, _snapshot.Length - count);
        _running.CopyTo(_snapshot);
        return _snapshot.AsSpan(0, count);
    }

    private static bool Comes(Behaviour first, Behaviour second) =>
        first.Order != second.Order ? first.Order < second.Order : first.Serial < second.Serial;
}
