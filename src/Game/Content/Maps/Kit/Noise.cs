using System.Runtime.CompilerServices;

namespace Vostrel.Game.Content;

/// <summary>Deterministic value noise over a plane: the same on every machine, every time.</summary>
// Optimised at once, as are the other hot methods of map building: a map is made before tiered compilation gets to them.
internal static class Noise
{
    /// <returns>0 to 1, the same for the same cell.</returns>
    public static float Hash(int x, int y, int seed = 0)
    {
        var h = unchecked((uint)(x * 374761393 + y * 668265263 + seed * 1274126177));
        h = unchecked((h ^ h >> 13) * 1274126177);
        h ^= h >> 16;
        return (h & 0xffffff) / 16777215f;
    }

    /// <returns>-1 to 1, in waves about one unit long.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float At(float x, float y, int seed = 0)
    {
        var (cellX, cellY) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
        var (u, v) = (Smooth(x - cellX), Smooth(y - cellY));
        var low = Mix(Hash(cellX, cellY, seed), Hash(cellX + 1, cellY, seed), u);
        var high = Mix(Hash(cellX, cellY + 1, seed), Hash(cellX + 1, cellY + 1, seed), u);
        return Mix(low, high, v) * 2 - 1;
    }

    /// <summary>Fractal noise: waves with smaller waves upon them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Fractal(float x, float y, int octaves, int seed = 0)
    {
        float sum = 0, strength = 0.5f;
        for (var i = 0; i < octaves; i++)
        {
            sum += At(x, y, seed + i) * strength;
            (x, y, strength) = (x * 2.03f + 17.1f, y * 2.03f - 9.7f, strength * 0.5f);
        }
        return sum;
    }

    /// <returns>Smoothstep: 0 before the first edge, 1 after the second, a smooth way between.</returns>
    public static float Step(float from, float to, float value) => Smooth(Math.Clamp((value - from) / (to - from), 0, 1));

    public static float Mix(float a, float b, float share) => a + (b - a) * share;

    /// <summary>Turns a slope into ledges of the given height with steep faces between them.</summary>
    public static float Ledges(float height, float ledge, float face = 0.25f)
    {
        var whole = MathF.Floor(height / ledge);
        var rest = height / ledge - whole;
        return (whole + Step(1 - face, 1, rest)) * ledge;
    }

    private static float Smooth(float t) => t * t * (3 - 2 * t);
}
