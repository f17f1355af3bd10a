using System.Numerics;

namespace Vostrel.Engine;

/// <summary>The waypoint graph that characters walk on: points, and the links between them as pairs of indices.</summary>
public sealed class WaypointGraph(Vector3[] points, (int A, int B)[] links)
{
    private readonly float[] _costs = new float[points.Length];
    private readonly int[] _before = new int[points.Length];

    /// <summary>The shortest path along the links, with straight steps onto the first one and off the last.</summary>
    public void FindPath(Vector3 from, Vector3 to, List<Vector3> path)
    {
        path.Clear();
        if (links.Length > 0)
        {
            var (entry, start) = Nearest(from);
            var (exit, end) = Nearest(to);
            path.Add(start);
            if (entry != exit)
                AddPoints(links[entry], start, links[exit], end, path);
            path.Add(end);
        }
        path.Add(to);
    }

    private void AddPoints((int A, int B) entry, Vector3 start, (int A, int B) exit, Vector3 end, List<Vector3> path)
    {
        Array.Fill(_costs, float.PositiveInfinity);
        Array.Fill(_before, -1);
        _costs[entry.A] = Vector3.Distance(start, points[entry.A]);
        _costs[entry.B] = Vector3.Distance(start, points[entry.B]);
        for (var changed = true; changed;)
        {
            changed = false;
            foreach (var (a, b) in links)
                changed |= Relax(a, b) | Relax(b, a);
        }

        var last = _costs[exit.A] + Vector3.Distance(points[exit.A], end) <= _costs[exit.B] + Vector3.Distance(points[exit.B], end)
            ? exit.A
            : exit.B;
        if (float.IsInfinity(_costs[last]))
            return;
        var place = path.Count;
        for (var at = last; at >= 0; at = _before[at])
            path.Insert(place, points[at]);
    }

    private bool Relax(int from, int to)
    {
        var cost = _costs[from] + Vector3.Distance(points[from], points[to]);
        if (cost >= _costs[to])
            return false;
        _costs[to] = cost;
        _before[to] = from;
        return true;
    }

    private (int Link, Vector3 Point) Nearest(Vector3 place)
    {
        var (best, link, found) = (float.PositiveInfinity, 0, place);
        for (var i = 0; i < links.Length; i++)
        {
            var a = points[links[i].A];
            var along = points[links[i].B] - a;
            var share = Math.Clamp(Vector3.Dot(place - a, along) / MathF.Max(along.LengthSquared(), 1e-9f), 0, 1);
            var point = a + along * share;
            var distance = Vector3.DistanceSquared(point, place);
            if (distance < best)
                (best, link, found) = (distance, i, point);
        }
        return (link, found);
    }
}
