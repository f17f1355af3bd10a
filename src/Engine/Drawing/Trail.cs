using System.Numerics;

namespace Vostrel.Engine;

/// <summary>A place that a trail went through, and the seconds since.</summary>
public record struct TrailPoint(Vector3 Position, float Age);

/// <summary>A ribbon behind a moving object.</summary>
public sealed class Trail : Component
{
    private const int MaxPoints = 96;

    private TrailPoint[] _points = new TrailPoint[MaxPoints];
    private int _count;

    /// <summary>Seconds that each piece stays.</summary>
    public float Life { get; set; } = 0.5f;

    public float Width { get; set; } = 0.1f;
    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = new(1, 1, 1, 0);
    public bool Glows { get; set; }

    /// <summary>From the oldest to where the object is.</summary>
    public ReadOnlySpan<TrailPoint> Points => _points.AsSpan(0, _count);

    /// <summary>Forgets the path, as after a teleport.</summary>
    public void Clear() => _count = 0;

    internal override void Joined(World world)
    {
        Clear();
        world.Trails.Add(this);
    }

    internal override void Left(World world) => world.Trails.Remove(this);

    internal override void ResetCopy() => _points = new TrailPoint[MaxPoints];

    internal void Step(float delta)
    {
        var gone = 0;
        for (var i = 0; i < _count; i++)
        {
            _points[i].Age += delta;
            if (_points[i].Age >= Life)
                gone = i + 1;
        }
        if (_count - gone == MaxPoints)
            gone++;
        if (gone > 0)
        {
            Array.Copy(_points, gone, _points, 0, _count - gone);
            _count -= gone;
        }

        var position = Object.Position;
        if (_count == 0 || _points[_count - 1].Position != position)
            _points[_count++] = new TrailPoint(position, 0);
    }
}
