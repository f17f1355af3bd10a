using System.Numerics;

namespace Vostrel.Engine;

/// <summary>The keyframes of one property of one object in a clip.</summary>
internal sealed class Track
{
    private readonly float[] _times;
    private readonly Vector4[] _values;
    private readonly Vector4[] _slopes;
    private readonly bool _isEuler;

    /// <param name="loopLength">Length of a clip that loops, or null. If the keys span all of it, its end flows into its start.</param>
    public Track(string path, AnimatedProperty property, (float Time, Vector4 Value)[] keys, bool isEuler, float? loopLength)
    {
        if (keys.Length == 0)
            throw new ArgumentException($"The track for \"{path}\" has no keys.");

        Path = path;
        Property = property;
        _isEuler = isEuler;
        _times = Array.ConvertAll(keys, key => key.Time);
        _values = Array.ConvertAll(keys, key => key.Value);
        for (var i = 1; i < _times.Length; i++)
        {
            if (_times[i] <= _times[i - 1])
                throw new ArgumentException($"The keys for \"{path}\" are not in order of time.");
        }
        _slopes = Slopes(loopLength is { } length && _times[0] <= 0 && _times[^1] >= length - 1e-4f);
    }

    public string Path { get; }
    public AnimatedProperty Property { get; }

    public Vector4 Sample(float time)
    {
        var value = At(time);
        if (Property != AnimatedProperty.Rotation)
            return value;
        return _isEuler ? AnimatedProperty.ToVector(Angles.FromEuler(value.AsVector3())) : Vector4.Normalize(value);
    }

    private Vector4 At(float time)
    {
        if (time <= _times[0])
            return _values[0];
        if (time >= _times[^1])
            return _values[^1];

        var next = 1;
        while (_times[next] <= time)
            next++;
        var last = next - 1;
        if (Property.IsStepped)
            return _values[last];

        var span = _times[next] - _times[last];
        var t = (time - _times[last]) / span;
        var (t2, t3) = (t * t, t * t * t);
        return _values[last] * (2 * t3 - 3 * t2 + 1)
            + _slopes[last] * (span * (t3 - 2 * t2 + t))
            + _values[next] * (3 * t2 - 2 * t3)
            + _slopes[next] * (span * (t3 - t2));
    }

    private Vector4[] Slopes(bool wraps)
    {
        var slopes = new Vector4[_times.Length];
        for (var i = 1; i < slopes.Length - 1; i++)
            slopes[i] = Between(Rise(i), Rise(i + 1));
        if (wraps && slopes.Length > 1)
            slopes[0] = slopes[^1] = Between(Rise(slopes.Length - 1), Rise(1));
        return slopes;
    }

    private Vector4 Rise(int to) => (_values[to] - _values[to - 1]) / (_times[to] - _times[to - 1]);

    /// <summary>The slope at a key: flat at a turning point, else the harmonic mean, which keeps the curve from overshooting.</summary>
    private static Vector4 Between(Vector4 before, Vector4 after)
    {
        return new Vector4(Mean(before.X, after.X), Mean(before.Y, after.Y), Mean(before.Z, after.Z), Mean(before.W, after.W));

        static float Mean(float a, float b) => a * b <= 0 ? 0 : 2 * a * b / (a + b);
    }
}
