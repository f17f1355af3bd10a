using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The looks of the rifles' bodies: for each gun the standard one and three skins, as repeating textures.</summary>
public static class Finishes
{
    private const int Size = 256;

    private enum Pattern
    {
        Plain,
        Wood,
        Patches,
        Squares,
        Shards,
        Stripes,
        Cells,
        Contours,
    }

    private static readonly (Pattern Pattern, string[] Colors)[][] Looks =
    [
        [
            (Pattern.Wood, ["7A4B2A", "5C3620", "96633A"]),
            (Pattern.Patches, ["6B7048", "4A4F34", "8D8A5C", "3A3426"]),
            (Pattern.Stripes, ["D9D2BF", "B7AE97", "4C5560"]),
            (Pattern.Contours, ["3B1F24", "7C2A2E", "D9A441"]),
        ],
        [
            (Pattern.Plain, ["A9ADA6", "9A9E97"]),
            (Pattern.Squares, ["5C6672", "434B56", "7D8894", "2D333B"]),
            (Pattern.Shards, ["E4E7EA", "BFC7CE", "8FA3B3", "5B7286"]),
            (Pattern.Cells, ["1F2A36", "2C3D4F", "38C6E8"]),
        ],
        [
            (Pattern.Plain, ["6A6F52", "5F644A"]),
            (Pattern.Squares, ["B09A6E", "8C7850", "CBB88C", "6B5A3C"]),
            (Pattern.Stripes, ["4E5B3A", "39452B", "1F251A"]),
            (Pattern.Shards, ["C8902F", "E0B04A", "2A2622", "8A5E1C"]),
        ],
        [
            (Pattern.Plain, ["A08A66", "94805E"]),
            (Pattern.Patches, ["8A5A3C", "B98B5C", "5C4030", "D2B286"]),
            (Pattern.Squares, ["DADCDD", "B3B9BE", "7F8890", "F2F3F3"]),
            (Pattern.Stripes, ["C2451E", "E2702A", "221E1C"]),
        ],
        [
            (Pattern.Plain, ["4A515E", "434955"]),
            (Pattern.Cells, ["D8DDE2", "BBC3CC", "2FBFA8"]),
            (Pattern.Shards, ["3A1D52", "5E2B86", "A13FC0", "22132F"]),
            (Pattern.Contours, ["11151B", "1C232D", "FF5A36"]),
        ],
    ];

    private static readonly Texture[][] Textures = [.. Looks.Select((looks, gun) => looks.Select((look, skin) => Make(gun, skin, look.Pattern, look.Colors)).ToArray())];

    /// <param name="skin">0 the standard look, 1 to 3 the skins.</param>
    public static Texture Get(int gun, int skin) => Textures[gun][skin];

    /// <summary>All four looks of a gun: the standard one, then the skins.</summary>
    public static Texture[] Of(int gun) => [.. Textures[gun]];

    private static Texture Make(int gun, int skin, Pattern pattern, string[] colors) =>
        new($"gun {gun} finish {skin}", Size, Size, () => Paint(pattern, Array.ConvertAll(colors, Color.FromHex), gun * 31 + skin * 7));

    private static byte[] Paint(Pattern pattern, Color[] colors, int seed)
    {
        var noise = new Noise(seed);
        var pixels = new byte[Size * Size * 4];
        Parallel.For(0, Size, y =>
        {
            for (var x = 0; x < Size; x++)
            {
                var (u, v) = ((x + 0.5f) / Size, (y + 0.5f) / Size);
                var color = At(pattern, colors, noise, u, v);
                // Worn by use: fine grain, and scratches that show lighter metal.
                var grain = 0.965f + 0.07f * noise.At(u, v, 96);
                var scratch = noise.At(u, v * 0.999f, 9, 150);
                color *= scratch > 0.93f ? 1.16f : grain;
                var at = (y * Size + x) * 4;
                pixels[at] = Byte(color.R);
                pixels[at + 1] = Byte(color.G);
                pixels[at + 2] = Byte(color.B);
                pixels[at + 3] = 255;
            }
        });
        return pixels;
    }

    private static byte Byte(float value) => (byte)Math.Clamp(value * 255, 0, 255);

    private static Color At(Pattern pattern, Color[] colors, Noise noise, float u, float v)
    {
        switch (pattern)
        {
            case Pattern.Wood:
                var bend = noise.At(u, v, 3) * 1.6f;
                var rings = 0.5f + 0.5f * MathF.Sin((v * 9 + bend) * MathF.Tau);
                var pores = noise.At(u, v, 10, 110);
                return Color.Lerp(Color.Lerp(colors[0], colors[1], rings * 0.75f), pores > 0.6f ? colors[1] * 0.8f : colors[2], pores > 0.6f ? 0.55f : 0.25f * (1 - rings));
            case Pattern.Patches:
                var (a, b, c) = (noise.Fractal(u, v, 5), noise.Fractal(u + 0.37f, v + 0.11f, 6), noise.Fractal(u + 0.71f, v + 0.53f, 8));
                return c > 0.63f ? colors[3] : b > 0.56f ? colors[2] : a > 0.5f ? colors[1] : colors[0];
            case Pattern.Squares:
                const float Cells = 32;
                var (s, t) = (MathF.Floor(u * Cells) / Cells + 0.01f, MathF.Floor(v * Cells) / Cells + 0.01f);
                var (d, e) = (noise.Fractal(s, t, 5), noise.Fractal(s + 0.43f, t + 0.29f, 7));
                return e > 0.64f ? colors[3] : e > 0.53f ? colors[2] : d > 0.5f ? colors[1] : colors[0];
            case Pattern.Shards:
                var (shard, edge) = noise.Cell(u, v, 7, 1.7f);
                return colors[shard % colors.Length] * (edge < 0.02f ? 0.82f : 1);
            case Pattern.Stripes:
                var wave = MathF.Sin((u * 5 + noise.Fractal(u, v, 4) * 1.9f) * MathF.Tau) + 0.25f * noise.At(u, v, 24);
                return wave > 0.62f ? colors[2] : wave > -0.1f ? colors[0] : colors[1];
            case Pattern.Cells:
                var (cell, rim) = noise.Cell(u, v, 9, 1);
                return rim < 0.035f ? colors[2] : colors[cell % 2];
            case Pattern.Contours:
                var height = noise.Fractal(u, v, 4) * 9;
                var line = MathF.Abs(height - MathF.Round(height));
                return line < 0.07f ? colors[2] : (int)MathF.Round(height) % 2 == 0 ? colors[0] : colors[1];
            default:
                return Color.Lerp(colors[0], colors[1], noise.Fractal(u, v, 6));
        }
    }

    /// <summary>Noise that tiles.</summary>
    private sealed class Noise(int seed)
    {
        /// <summary>Value noise, from 0 to 1.</summary>
        public float At(float u, float v, int cells, int? rows = null)
        {
            var down = rows ?? cells;
            var (x, y) = (u * cells, v * down);
            var (i, j) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
            var (s, t) = (Ease(x - i), Ease(y - j));
            return float.Lerp(
                float.Lerp(Hash(i, j, cells, down), Hash(i + 1, j, cells, down), s),
                float.Lerp(Hash(i, j + 1, cells, down), Hash(i + 1, j + 1, cells, down), s), t);
        }

        public float Fractal(float u, float v, int cells) =>
            At(u, v, cells) * 0.6f + At(u, v, cells * 2) * 0.27f + At(u, v, cells * 5) * 0.13f;

        /// <summary>The Voronoi cell at a place: its number, and how near its border is.</summary>
        public (int Number, float Border) Cell(float u, float v, int cells, float stretch)
        {
            var (x, y) = (u * cells, v * cells);
            var (i, j) = ((int)MathF.Floor(x), (int)MathF.Floor(y));
            var (nearest, second, number) = (9f, 9f, 0);
            for (var q = j - 2; q <= j + 2; q++)
            {
                for (var p = i - 2; p <= i + 2; p++)
                {
                    var (px, py) = (p + Hash(p, q, cells, cells), q + Hash(p + 61, q + 17, cells, cells));
                    var distance = MathF.Sqrt((px - x) * (px - x) + (py - y) * (py - y) * stretch);
                    if (distance < nearest)
                        (second, nearest, number) = (nearest, distance, (int)(Hash(p + 5, q + 91, cells, cells) * 997));
                    else if (distance < second)
                        second = distance;
                }
            }
            return (number, second - nearest);
        }

        private static float Ease(float t) => t * t * (3 - 2 * t);

        private float Hash(int x, int y, int cells, int rows)
        {
            x = (x % cells + cells) % cells;
            y = (y % rows + rows) % rows;
            var hash = (uint)(x * 374761393 + y * 668265263 + seed * 974634777 + cells * 31);
            hash = (hash ^ hash >> 13) * 1274126177;
            return (hash ^ hash >> 16) / (float)uint.MaxValue;
        }
    }
}
