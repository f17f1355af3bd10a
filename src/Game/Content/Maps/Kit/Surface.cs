using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>What a map's meshes are made of. Their colour comes from the vertices.</summary>
internal enum Surface
{
    Ground,
    Snow,
    Paving,
    Rubble,
    Floor,
    Rock,
    Plaster,
    Brick,
    Concrete,
    Metal,
    Sheet,
    Wood,
    Cloth,
    Facade,
    Flats,
    Slabs,
    Water,
    Lamp,
    Glass,

    // From here on, leaves and nets: they don't block a line of sight, and thermal vision darkens them.
    Leaves,
    Net,
}

/// <summary>The materials of the surfaces. Vertex colours tint their textures.</summary>
internal static class Surfaces
{
    public const Surface FirstSeeThrough = Surface.Leaves;

    private const int Size = 256;

    /// <summary>World size of one repeat of the detail texture.</summary>
    private const float GrainSize = 1.3f;

    private static readonly Material[] All = [.. Enum.GetValues<Surface>().Select(Make)];

    /// <summary>World size of one repeat of the surface's texture.</summary>
    public static float Repeat(Surface surface) => surface switch
    {
        Surface.Ground or Surface.Snow or Surface.Rubble or Surface.Floor => 10,
        Surface.Paving => 8,
        Surface.Rock => 5,
        Surface.Concrete => 4,
        // Flakes of plaster would show as a pattern along a wall if the texture repeated sooner.
        Surface.Plaster => 12,
        Surface.Brick => 2.4f,
        Surface.Facade or Surface.Flats => 14,
        Surface.Slabs => 7,
        Surface.Sheet => 2,
        Surface.Water => 22,
        _ => 2.5f,
    };

    /// <summary>A copy of the surface's material, which a scene may change.</summary>
    public static Material Fresh(Surface surface) => All[(int)surface].Copy();

    private static Material Make(Surface surface)
    {
        var material = new Material($"map {surface}")
        {
            Texture = TextureOf(surface),
            Grain = GrainOf(surface),
            GrainRepeats = Repeat(surface) / GrainSize,
        };
        switch (surface)
        {
            case Surface.Metal or Surface.Sheet:
                material.Gloss = 0.35f;
                break;
            case Surface.Snow:
                material.Gloss = 0.12f;
                material.HasSnow = true;
                break;
            case Surface.Facade or Surface.Flats or Surface.Glass or Surface.Water:
                material.Gloss = 0.9f;
                material.MirrorsSky = true;
                break;
            case Surface.Lamp:
                material.Emission = new Color(1, 0.8f, 0.5f);
                break;
            case Surface.Leaves:
                material.Sway = 0.06f;
                material.IsDoubleSided = true;
                break;
            case Surface.Cloth:
                material.Sway = 0.04f;
                material.IsDoubleSided = true;
                break;
            case Surface.Net:
                material.IsDoubleSided = true;
                break;
        }
        return material;
    }

    private static Grain GrainOf(Surface surface) => surface switch
    {
        Surface.Ground or Surface.Rubble => Grain.Sand,
        Surface.Paving or Surface.Floor or Surface.Rock or Surface.Plaster or Surface.Brick or Surface.Concrete or Surface.Flats or Surface.Slabs => Grain.Stone,
        Surface.Snow => Grain.Snow,
        Surface.Wood => Grain.Wood,
        Surface.Metal or Surface.Sheet => Grain.Metal,
        _ => Grain.None,
    };

    private static Texture? TextureOf(Surface surface) => surface switch
    {
        Surface.Lamp or Surface.Leaves or Surface.Net => null,
        Surface.Snow => new($"map {surface}", Relief.Size, Relief.Size, PaintSnow) { HasRelief = true },
        Surface.Ground or Surface.Paving or Surface.Rubble or Surface.Floor => new($"map {surface}", Relief.Size, Relief.Size, () => Relief.Paint(surface)) { HasRelief = true },
        // The windows are large: at a lower resolution their edges would be soft in the scope.
        Surface.Facade or Surface.Flats => Painted(surface, 4),
        Surface.Plaster or Surface.Slabs => Painted(surface, 2),
        _ => Painted(surface, 1),
    };

    private static Texture Painted(Surface surface, int sharpness) =>
        new($"map {surface}", Size * sharpness, Size * sharpness, () => Paint(surface, sharpness));

    private static byte[] Paint(Surface surface, int sharpness)
    {
        var size = Size * sharpness;
        var hasMirrors = surface is Surface.Facade or Surface.Flats or Surface.Glass or Surface.Water;
        var step = hasMirrors ? 4 : 1;
        var pixels = new byte[size * size * step];
        Parallel.For(0, size, y =>
        {
            for (var x = 0; x < size; x++)
            {
                var at = (y * size + x) * step;
                pixels[at] = Byte(Light(surface, (float)x / sharpness, (float)y / sharpness));
                if (!hasMirrors)
                    continue;
                var (share, lean) = Mirror(surface, (float)x / sharpness, (float)y / sharpness);
                (pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (Byte(share), Byte(lean), 255);
            }
        });
        return pixels;

        static byte Byte(float light) => (byte)(255 * Math.Clamp(light, 0, 1));
    }

    /// <summary>Relief, with the rock under the snow in the blue channel.</summary>
    private static byte[] PaintSnow()
    {
        const int Sharpness = Relief.Size / Size;
        var (relief, rock) = (Relief.Paint(Surface.Snow), Paint(Surface.Rock, 1));
        var pixels = new byte[relief.Length * 2];
        for (var at = 0; at < relief.Length / 2; at++)
        {
            var (x, y) = (at % Relief.Size / Sharpness, at / Relief.Size / Sharpness);
            (pixels[at * 4], pixels[at * 4 + 1], pixels[at * 4 + 2], pixels[at * 4 + 3]) = (relief[at * 2], relief[at * 2 + 1], rock[y * Size + x], 255);
        }
        return pixels;
    }

    private static float Light(Surface surface, float exactX, float exactY)
    {
        var (x, y) = ((int)exactX, (int)exactY);
        var grain = Tiled(exactX, exactY, 64, 1) * 0.05f + Tiled(exactX, exactY, 128, 2) * 0.05f;
        var blotch = Tiled(exactX, exactY, 4, 3) * 0.06f + Tiled(exactX, exactY, 12, 4) * 0.05f;
        switch (surface)
        {
            case Surface.Rock:
                // Thin uneven layers, with chips broken out of them.
                var bend = (int)(Tiled(x, y, 5, 7) * 9);
                var layer = Tiled(x / 8, (y + bend + Size) % Size, 32, 6);
                var chip = Tiled(x, y, 26, 13) > 0.66f ? -0.07f : 0;
                return 0.88f + grain * 1.2f + blotch * 1.2f + layer * 0.1f + (layer > 0.6f ? -0.08f : 0) + chip;
            case Surface.Water:
                return 0.86f + Tiled(x, y * 2 % Size, 24, 17) * 0.07f + Tiled(x, y, 9, 18) * 0.07f;
            case Surface.Plaster:
                var flaking = Tiled(exactX, exactY, 27, 8) + Tiled(exactX, exactY, 90, 14) * 0.4f > 0.62f ? -0.09f : 0;
                return 0.93f + Tiled(exactX, exactY, 192, 1) * 0.05f + blotch + flaking;
            case Surface.Concrete:
                var seam = x % 128 < 2 || y % 128 < 2 ? -0.2f : 0;
                var hole = (x % 128 - 20) * (x % 128 - 20) + (y % 128 - 20) * (y % 128 - 20) < 12 ? -0.25f : 0;
                return 0.9f + grain + blotch + seam + hole;
            case Surface.Brick:
                var row = y / 16;
                var along = (x + row % 2 * 16) % Size;
                var joint = y % 16 < 2 || along % 32 < 2 ? -0.2f : Noise.Hash(along / 32, row, 9) * 0.16f - 0.08f;
                return 0.88f + grain + blotch + joint;
            case Surface.Sheet:
                var wave = MathF.Sin(x * MathF.Tau / 32) * 0.13f;
                return 0.84f + wave + blotch + grain * 0.4f + (y < 3 ? -0.2f : 0);
            case Surface.Wood:
                var board = x / 32;
                var fibre = Tiled(x * 2 % Size, y / 8, 64, 10 + board) * 0.07f;
                return 0.88f + fibre + Noise.Hash(board, 0, 11) * 0.12f - 0.06f + (x % 32 < 2 ? -0.3f : 0);
            case Surface.Slabs:
                // Dirt that the rain washes out of the joints.
                var from = exactY % 128 / 128;
                var streak = Math.Clamp(Tiled(exactX, 0, 48, 23) + Tiled(exactX, 0, 9, 24) - 0.1f, 0, 1);
                return Slab(exactX, exactY, 128) - 0.16f * streak * MathF.Max(1 - from * (1.3f + Tiled(exactX, 0, 32, 25) * 0.6f), 0);
            case Surface.Facade:
                // An office front: spandrels, and dark panes between thin mullions.
                var (column, storey) = (x / 32, y / 64);
                var pane = 0.35f + Noise.Hash(column, storey, 12) * 0.15f;
                return y % 64 > 50 ? x % 32 < 1 ? 0.8f : 0.95f : x % 32 < 3 ? 0.92f : pane;
            case Surface.Flats:
                // Walls with a window every few steps, some with drawn blinds.
                var (inX, inY) = (exactX % 64, exactY % 64);
                var window = Noise.Hash(x / 64, y / 64, 19);
                if (inY is > 48 and < 52 && inX is > 15 and < 49)
                    return 1;
                if (inX is < 18 or > 46 || inY is < 14 or > 48)
                {
                    // Rain runs off both ends of a sill, and leaves a little dirt below it all.
                    var below = (inY + 12) % 64;
                    var runs = MathF.Max(1 - MathF.Abs(MathF.Abs(inX - 32) - 15) / 2.5f, inX is > 17 and < 47 ? 0.3f : 0);
                    var stain = below < 40 ? runs * (1 - below / 40) * (0.6f + 0.4f * window) : 0;
                    return Slab(exactX, exactY, 64) - 0.2f * stain;
                }
                return inX is < 20 or > 44 or > 31 and < 33 || inY < 16 ? 0.8f : inY < 16 + 30 * window * window ? 0.74f : 0.26f + window * 0.12f;
            default:
                return 0.93f + grain * 0.5f + blotch * 0.8f;
        }
    }

    /// <summary>Brightness of a wall of precast slabs: each has its own tone, and a dark joint around it.</summary>
    private static float Slab(float x, float y, float size) =>
        x % size < 1 || y % size < 1 ? 0.72f : 0.92f + Noise.Hash((int)(x / size), (int)(y / size), 26) * 0.05f;

    /// <summary>How much of the sky a surface mirrors, and how far it leans back. No two panes lean alike, so each mirrors another piece of it.</summary>
    private static (float Share, float Lean) Mirror(Surface surface, float x, float y)
    {
        switch (surface)
        {
            case Surface.Facade:
                return y % 64 > 50 || x % 32 < 3 ? default : (1, 0.09f + Noise.Hash((int)x / 32, (int)y / 64, 12) * 0.16f + (1 - y % 64 / 50) * 0.12f);
            case Surface.Flats:
                var (inX, inY) = (x % 64, y % 64);
                return inX is < 20 or > 44 or > 31 and < 33 || inY is < 16 or > 48
                    ? default
                    : (1, 0.09f + Noise.Hash((int)x / 64, (int)y / 64, 19) * 0.16f + (48 - inY) / 32 * 0.12f);
            case Surface.Water:
                return (0.75f + Tiled(x, y * 2 % Size, 24, 17) * 0.1f, 0);
            default:
                // A pane spans the whole height, see Site.Pane.
                return (0.8f, 0.14f + 0.22f * (1 - y / Size) + Tiled(x, 0, 16, 22) * 0.05f);
        }
    }

    private static float Tiled(float x, float y, int waves, int seed) => Relief.Wave(x / Size, y / Size, waves, seed);
}
