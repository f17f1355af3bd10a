using System.Numerics;

namespace Vostrel.Engine;

/// <summary>A pathfinding agent: walks its object to a destination. While disabled, it leaves the object alone.</summary>
public sealed class WalkAgent : Component
{
    private List<Vector3> _path = [];
    private int _next;
    private Vector3 _destination;

    /// <summary>Null walks straight to the destination.</summary>
    public WaypointGraph? Waypoints { get; set; }

    /// <summary>Units a second.</summary>
    public float Speed { get; set; } = 3.5f;

    /// <summary>Degrees a second.</summary>
    public float AngularSpeed { get; set; } = 120;

    public Vector3 Destination
    {
        get => _destination;
        set
        {
            _destination = value;
            IsPathPending = true;
        }
    }

    /// <summary>The path to the destination is not known yet.</summary>
    public bool IsPathPending { get; private set; }

    /// <summary>Along the path; 0 on arrival.</summary>
    public float RemainingDistance { get; private set; }

    internal override void Joined(World world) => world.WalkAgents.Add(this);

    internal override void Left(World world) => world.WalkAgents.Remove(this);

    internal override void ResetCopy() => _path = [];

    internal void Step(float delta)
    {
        if (IsPathPending)
        {
            IsPathPending = false;
            _next = 0;
            _path.Clear();
            if (Waypoints is { } waypoints)
                waypoints.FindPath(Object.Position, _destination, _path);
            else
                _path.Add(_destination);
        }
        if (_next >= _path.Count)
            return;

        var from = Object.Position;
        var at = from;
        var left = Speed * delta;
        while (_next < _path.Count)
        {
            var to = _path[_next] - at;
            var distance = to.Length();
            if (distance > left)
            {
                at += to * (left / distance);
                break;
            }
            at += to;
            left -= distance;
            _next++;
        }
        Turn(at - from, delta);
        Object.Position = at;
        RemainingDistance = Measure(at);
    }

    private void Turn(Vector3 step, float delta)
    {
        step.Y = 0;
        if (step.LengthSquared() > 1e-10f)
            Object.Rotation = Angles.RotateTowards(Object.Rotation, Angles.Look(step), AngularSpeed * delta);
    }

    private float Measure(Vector3 at)
    {
        var sum = 0f;
        for (var i = _next; i < _path.Count; i++)
        {
            sum += Vector3.Distance(at, _path[i]);
            at = _path[i];
        }
        return sum;
    }
}
