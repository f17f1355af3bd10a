using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vostrel.Game.Content;

/// <summary>
/// Paints the textures of what soldiers stand on: a small height map, from which each texel gets its brightness and its slope. The
/// ground is seen from afar through a scope, where a mere pattern would be a blur of streaks. What is raised out of it catches the sun.
/// </summary>
internal sealed class Relief
{
    /// <summary>Texels along each side.</summary>
    public const int Size = 1024;

    /// <summary>Heights per unit of the world. As shorts they leave half as much garbage as floats would.</summary>
    private const float Fineness = 50_000;

    private readonly float _texel;
    private readonly short[] _heights = new short[Size * Size];

    /// <summary>The brightness of each texel, and its slope once all is painted.</summary>
    private readonly byte[] _pixels = new byte[Size * Size * 2];
    private readonly Random _random;

    /// <param name="repeat">World size of the texture.</param>
    private Relief(float repeat, int seed)
    {
        _texel = repeat / Size;
        _random = new Random(seed);
    }

    /// <returns>Brightness and slope of each texel.</returns>
    public static byte[] Paint(Surface surface)
    {
        var relief = new Relief(Surfaces.Repeat(surface), (int)surface);
        switch (surface)
        {
            case Surface.Ground:
                relief.Sand();
                break;
            case Surface.Snow:
                relief.Snow();
                break;
            case Surface.Paving:
                relief.Setts();
                break;
            case Surface.Rubble:
                relief.Rubble();
                break;
            default:
                relief.Floor();
                break;
        }
        return relief.Pixels();
    }

    /// <summary>Ripples, with pebbles among them, and cracked clay where the wind has swept the sand away.</summary>
    private void Sand()
    {
        Fill([MethodImpl(MethodImplOptions.AggressiveOptimization)] (x, y, grain) =>
        {
            var tone = 0.92f + 0.02f * Wave(x, y, 9, 7) + 0.012f * grain;
            var cover = Wave(x, y, 4, 1) + Wave(x, y, 9, 2) * 0.5f;
            // The wind blows along x, as the sun shines on all maps. The crests lead away from whoever looks across the map.
            var phase = x * 24 + Wave(x, y, 5, 3) * 0.9f + Wave(x, y, 13, 4) * 0.3f;
            phase -= MathF.Floor(phase);
            var crest = phase < 0.66f ? phase / 0.66f : (1 - phase) / 0.34f;
            var ripple = crest * crest * (3 - 2 * crest) * Noise.Step(-0.5f, 0.4f, cover);
            var height = 0.013f * ripple + 0.0012f * grain;
            var bare = Noise.Step(0.45f, 0.6f, -cover);
            if (bare > 0)
            {
                var (edge, plate) = Plate(x, y, 34, 8);
                var crack = 1 - Noise.Step(0.03f, 0.11f, edge);
                height += bare * (0.006f * (1 - crack) + 0.004f * plate);
                tone += bare * (0.04f * (plate - 0.5f) - 0.2f * crack);
            }
            return (height, tone);
        });
        Stones(1700, 0.015f, 0.035f);
        Stones(150, 0.035f, 0.08f);
        Stones(12, 0.08f, 0.13f);
    }

    /// <summary>Long drifts that the wind has undercut, and a crust that has broken here and there.</summary>
    private void Snow()
    {
        Fill([MethodImpl(MethodImplOptions.AggressiveOptimization)] (x, y, grain) =>
        {
            var phase = x * 11 + Wave(x, y, 4, 1) * 1.1f + Wave(x, y, 11, 2) * 0.6f + Wave(x, y, 31, 11) * 0.12f;
            phase -= MathF.Floor(phase);
            var crest = phase < 0.82f ? phase / 0.82f : (1 - phase) / 0.18f;
            // Drifts end after a few steps, each somewhere else.
            var drift = crest * crest * Noise.Step(-0.15f, 0.75f, Wave(x, y, 8, 3) + 0.8f * Wave(x, y, 19, 4));
            var height = 0.06f * drift + 0.03f * Wave(x, y, 23, 9) + 0.0015f * grain;
            var tone = 0.925f + 0.05f * drift + 0.01f * grain;
            var crust = Noise.Step(0.55f, 0.7f, Wave(x, y, 5, 7) + 0.4f * Wave(x, y, 13, 8));
            if (crust > 0)
            {
                var (edge, plate) = Plate(x, y, 22, 10);
                var crack = crust * (1 - Noise.Step(0.02f, 0.09f, edge));
                height += crust * 0.012f * plate - 0.008f * crack;
                tone -= 0.05f * crack;
            }
            return (height, tone);
        });
        Stones(120, 0.02f, 0.06f, 0.95f, 1);
    }

    /// <summary>Cobbles in staggered rows, each worn and sunk in its own way, with dirt over some of them.</summary>
    private void Setts()
    {
        const int Rows = 44, Columns = 30;
        Fill([MethodImpl(MethodImplOptions.AggressiveOptimization)] (x, y, grain) =>
        {
            var across = y * Rows + 0.35f * Wave(x, y, 12, 8) + Rows;
            var row = (int)across % Rows;
            var along = x * Columns + (row % 2 == 0 ? 0 : 0.5f) + Noise.Hash(row, 0, 1) * 0.3f + 0.25f * Wave(x, y, 22, 9) + Columns;
            var column = (int)along % Columns;
            var (u, v) = (along - (int)along, across - (int)across);
            var (sunk, own) = (Noise.Hash(column, row, 2), Noise.Hash(column, row, 3));
            var rim = MathF.Min(MathF.Min(u, 1 - u) * 1.5f, MathF.Min(v, 1 - v));
            var dome = Noise.Step(0.03f, 0.22f, rim);
            var dirt = Noise.Step(-0.35f, 0.2f, Wave(x, y, 4, 4) + 0.5f * Wave(x, y, 11, 5) + 0.6f * (sunk - 0.5f));
            var height = dome * (0.01f + 0.025f * (own - 0.5f) * (u - 0.5f));
            var tone = 0.75f + dome * (0.14f + 0.09f * (own - 0.5f));
            return (Noise.Mix(height, 0.005f, dirt) + 0.0012f * grain, Noise.Mix(tone, 0.9f, dirt) + 0.015f * grain);
        });
        Stones(600, 0.015f, 0.04f, 0.8f, 1);
        Stones(40, 0.04f, 0.09f, 0.78f, 1);
    }

    /// <summary>Dust full of broken brick.</summary>
    private void Rubble()
    {
        Fill([MethodImpl(MethodImplOptions.AggressiveOptimization)] (x, y, grain) =>
        {
            return (0.03f * Wave(x, y, 14, 1) + 0.012f * Wave(x, y, 40, 2) + 0.002f * grain, 0.9f + 0.025f * Wave(x, y, 10, 3) + 0.02f * grain);
        });
        Stones(3200, 0.015f, 0.045f, 0.78f, 1.02f);
        Stones(420, 0.045f, 0.1f, 0.76f, 1.02f);
        Stones(36, 0.1f, 0.17f, 0.8f, 1);
    }

    /// <summary>Concrete in large slabs, with cracks, a few of them mended, and grit.</summary>
    private void Floor()
    {
        const int Slabs = 2;
        Fill([MethodImpl(MethodImplOptions.AggressiveOptimization)] (x, y, grain) =>
        {
            var (u, v) = (x * Slabs % 1, y * Slabs % 1);
            var slab = Noise.Hash((int)(x * Slabs), (int)(y * Slabs), 1);
            var joint = MathF.Min(MathF.Min(u, 1 - u), MathF.Min(v, 1 - v)) * 10 / Slabs;
            var groove = 1 - Noise.Step(0.012f, 0.035f, joint + 0.008f * Wave(x, y, 60, 2));
            var tone = 0.9f + 0.035f * (slab - 0.5f) + 0.02f * Wave(x, y, 7, 3) + 0.018f * grain - 0.25f * groove;
            var height = 0.0012f * grain - 0.012f * groove;
            // Crazed where the frost got in.
            var worn = Noise.Step(0.5f, 0.75f, Wave(x, y, 5, 4) + 0.4f * Wave(x, y, 12, 7));
            if (worn > 0)
            {
                var (edge, plate) = Plate(x, y, 26, 8);
                var crack = worn * (1 - Noise.Step(0.02f, 0.07f, edge));
                height += 0.004f * worn * plate - 0.008f * crack;
                tone -= 0.16f * crack;
            }
            return (height, tone);
        });
        for (var i = 0; i < 6; i++)
            Crack(4);
        Stones(500, 0.012f, 0.03f, 0.8f, 1);
        Stones(24, 0.03f, 0.06f, 0.8f, 1);
    }

    /// <summary>A crack that wanders through the concrete.</summary>
    private void Crack(float length)
    {
        var place = new Vector2(_random.NextSingle(), _random.NextSingle()) * Size;
        var heading = _random.NextSingle() * MathF.Tau;
        var angle = heading;
        for (var gone = 0f; gone < length; gone += _texel)
        {
            if (_random.Next(14) == 0)
                angle = heading + (_random.NextSingle() - 0.5f) * 2;
            var (sin, cos) = MathF.SinCos(angle);
            place += new Vector2(cos, sin);
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(0, 0), (1, 0), (0, 1)])
            {
                var at = ((int)(place.Y + Size) + y & Size - 1) * Size + ((int)(place.X + Size) + x & Size - 1);
                _heights[at] = (short)MathF.Max(_heights[at] - 0.006f * Fineness, -0.012f * Fineness);
                _pixels[at * 2] = Byte(0.72f);
            }
        }
    }

    /// <summary>Stones with a flat top and a few slanting sides, each in a little hollow that the light hardly reaches.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Stones(int count, float smallest, float largest, float darkest = 0.84f, float lightest = 1.02f)
    {
        const int Sides = 5;
        const float Hollow = 1.35f;
        Span<Vector2> sides = stackalloc Vector2[Sides];
        for (var i = 0; i < count; i++)
        {
            var radius = smallest + (largest - smallest) * MathF.Pow(_random.NextSingle(), 2);
            var (middleX, middleY) = (_random.Next(Size), _random.Next(Size));
            var tone = darkest + (lightest - darkest) * _random.NextSingle();
            var turn = _random.NextSingle();
            for (var side = 0; side < Sides; side++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (side + turn + 0.5f * _random.NextSingle()) / Sides);
                sides[side] = new Vector2(cos, sin) * _texel / (radius * (0.7f + 0.4f * _random.NextSingle()));
            }
            var reach = (int)(radius * 2 / _texel) + 1;
            for (var y = -reach; y <= reach; y++)
            {
                for (var x = -reach; x <= reach; x++)
                {
                    var edge = 0f;
                    foreach (var side in sides)
                        edge = MathF.Max(edge, x * side.X + y * side.Y);
                    if (edge >= Hollow)
                        continue;
                    var at = (middleY + y & Size - 1) * Size + (middleX + x & Size - 1);
                    if (edge >= 1)
                    {
                        _pixels[at * 2] = (byte)(_pixels[at * 2] * 0.93f);
                        continue;
                    }
                    _heights[at] += (short)(MathF.Min((1 - edge) * 1.6f, 0.8f) * radius * 0.6f * Fineness);
                    _pixels[at * 2] = Byte(tone);
                }
            }
        }
    }

    /// <summary>Uneven plates with cracks between them.</summary>
    /// <returns>How far the nearest crack is, in plates, and a number from 0 to 1 of the plate's own.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static (float Edge, float Plate) Plate(float x, float y, int across, int seed)
    {
        var (u, v) = (x * across, y * across);
        var (cellX, cellY) = ((int)u, (int)v);
        var (nearest, next, own) = (9f, 9f, 0f);
        for (var row = cellY - 1; row <= cellY + 1; row++)
        {
            for (var column = cellX - 1; column <= cellX + 1; column++)
            {
                var (wrappedX, wrappedY) = ((column + across) % across, (row + across) % across);
                var dx = column + 0.1f + 0.8f * Noise.Hash(wrappedX, wrappedY, seed) - u;
                var dy = row + 0.1f + 0.8f * Noise.Hash(wrappedX, wrappedY, seed + 1) - v;
                var distance = dx * dx + dy * dy;
                if (distance < nearest)
                    (next, nearest, own) = (nearest, distance, Noise.Hash(wrappedX, wrappedY, seed + 2));
                else
                    next = MathF.Min(next, distance);
            }
        }
        return (MathF.Sqrt(next) - MathF.Sqrt(nearest), own);
    }

    /// <param name="shape">Height and brightness at a place from 0 to 1, with a random number from -1 to 1 for each grain of it.</param>
    private void Fill(Func<float, float, float, (float Height, float Tone)> shape) => Parallel.For(0, Size, y =>
    {
        for (var x = 0; x < Size; x++)
        {
            var (height, tone) = shape((float)x / Size, (float)y / Size, Noise.Hash(x, y) * 2 - 1);
            (_heights[y * Size + x], _pixels[(y * Size + x) * 2]) = ((short)(height * Fineness), Byte(tone));
        }
    });

    private byte[] Pixels()
    {
        Parallel.For(0, Size, [MethodImpl(MethodImplOptions.AggressiveOptimization)] (y) =>
        {
            for (var x = 0; x < Size; x++)
            {
                var at = y * Size + x;
                var slope = (_heights[y * Size + (x - 1 & Size - 1)] - _heights[y * Size + (x + 1 & Size - 1)]) / (2 * _texel * Fineness);
                _pixels[at * 2 + 1] = (byte)(128.5f + 127 * Math.Clamp(slope, -1, 1));
            }
        });
        return _pixels;
    }

    private static byte Byte(float tone) => (byte)(255 * Math.Clamp(tone, 0, 1));

    /// <summary>Value noise that tiles, at a place from 0 to 1.</summary>
    /// <returns>-1 to 1.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static float Wave(float x, float y, int waves, int seed)
    {
        var (u, v) = (x * waves, y * waves);
        var (cellX, cellY) = ((int)u, (int)v);
        var (fx, fy) = (u - cellX, v - cellY);
        (fx, fy) = (fx * fx * (3 - 2 * fx), fy * fy * (3 - 2 * fy));
        var (nextX, nextY) = ((cellX + 1) % waves, (cellY + 1) % waves);
        var low = Noise.Mix(Noise.Hash(cellX, cellY, seed), Noise.Hash(nextX, cellY, seed), fx);
        var high = Noise.Mix(Noise.Hash(cellX, nextY, seed), Noise.Hash(nextX, nextY, seed), fx);
        return Noise.Mix(low, high, fy) * 2 - 1;
    }
}
