namespace Vostrel.Engine;

/// <summary>The game's random number generator. The same seed replays a whole match.</summary>
public sealed class RandomSource(int seed)
{
    private Random _random = new(seed);

    /// <summary>Starts again from a seed, so that what follows can be repeated within a longer run.</summary>
    public void Restart(int seed) => _random = new Random(seed);

    /// <returns>A whole number from min up to, but not including, max; min when there is nothing between them.</returns>
    public int Range(int min, int max) => max <= min ? min : _random.Next(min, max);

    /// <returns>A number from min to max, both included.</returns>
    public float Range(float min, float max) => min + (max - min) * (float)(_random.Next() / (double)(int.MaxValue - 1));
}
