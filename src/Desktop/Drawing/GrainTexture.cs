using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;
using Vostrel.Engine;
using static Vostrel.Desktop.GraphicsCard;

namespace Vostrel.Desktop;

/// <summary>The surfaces' detail texture. Each channel is one kind of grain: how much lighter or darker a spot is.</summary>
internal sealed class GrainTexture : IDisposable
{
    private const int Size = 512;

    // Painted while the first scene loads, as nobody sees it before looking through a scope.
    private readonly Task<byte[]> _pixels = Task.Run(Paint);
    private uint _id;

    public bool IsPainted => _pixels.IsCompleted;

    public static Vector4 Channel(Grain grain) => grain switch
    {
        Grain.Stone => new(1.25f, 0, 0, 0),
        Grain.Sand => new(0.5f, 0.6f, 0, 0),
        Grain.Snow => new(0, 0.9f, 0, 0),
        Grain.Wood => new(0, 0, 1.2f, 0),
        Grain.Metal => new(0, 0, 0, 0.8f),
        _ => default,
    };

    public void Bind()
    {
        if (_id == 0)
        {
            _id = Gl.GenTexture();
            Gl.BindTexture(TextureTarget.Texture2D, _id);
            Mipmaps.Upload(_pixels.Result, Size, Size, 4);
            SetSampling(hasMipmaps: true, repeats: true);
            Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, -0.6f);
        }
        Gl.BindTexture(TextureTarget.Texture2D, _id);
    }

    public void Dispose()
    {
        if (_id != 0)
            Gl.DeleteTexture(_id);
    }

    private static byte[] Paint()
    {
        var pixels = new byte[Size * Size * 4];
        foreach (var (channel, height) in new Func<float, float, float>[] { Stone, Snow, Wood, Metal }.Index())
        {
            var heights = new float[Size * Size];
            for (var i = 0; i < heights.Length; i++)
                heights[i] = height(i % Size / (float)Size, i / Size / (float)Size);
            for (var i = 0; i < heights.Length; i++)
            {
                // Lit from the top left, like everything that is drawn to look raised.
                var slope = heights[i] - heights[(i / Size + Size - 1) % Size * Size + (i + Size - 1) % Size];
                pixels[i * 4 + channel] = (byte)(255 * Math.Clamp(0.5f + heights[i] * 0.16f + slope * 0.5f, 0, 1));
            }
        }
        return pixels;
    }

    private static float Stone(float x, float y)
    {
        var grain = Noise(x, y, 24, 24, 1) * 0.35f + Noise(x, y, 70, 70, 2) * 0.4f + Noise(x, y, 170, 170, 3) * 0.45f;
        var pit = Noise(x, y, 56, 56, 4) > 0.66f ? -0.7f : 0;
        // Cracks follow the lines where the noise crosses zero, here and there.
        var line = MathF.Abs(Noise(x, y, 6, 6, 5) + Noise(x, y, 28, 28, 6) * 0.22f);
        var crack = line < 0.022f && Noise(x, y, 5, 5, 7) > 0.3f ? -1.2f : 0;
        return grain + pit + crack;
    }

    private static float Snow(float x, float y) =>
        Noise(x, y, 9, 14, 8) * 0.9f + Noise(x, y, 30, 44, 9) * 0.5f + Noise(x, y, 110, 110, 10) * 0.4f + (Noise(x, y, 150, 150, 11) > 0.86f ? 1.2f : 0);

    private static float Wood(float x, float y) =>
        Noise(x, y, 90, 4, 12) * 0.7f + Noise(x, y, 200, 9, 13) * 0.5f + (Noise(x, y, 40, 2, 14) > 0.7f ? -0.8f : 0);

    private static float Metal(float x, float y)
    {
        var flaking = Noise(x, y, 9, 9, 15) + Noise(x, y, 40, 40, 16) * 0.5f > 0.72f ? -1 : 0;
        return flaking + Noise(x, y, 180, 180, 17) * 0.25f + (Noise(x, y, 8, 220, 18) > 0.8f ? 0.5f : 0);
    }

    /// <summary>Value noise that tiles.</summary>
    /// <returns>-1 to 1.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float Noise(float x, float y, int across, int down, int seed)
    {
        var (u, v) = (x * across, y * down);
        var (cellX, cellY) = ((int)u, (int)v);
        var (fx, fy) = (u - cellX, v - cellY);
        (fx, fy) = (fx * fx * (3 - 2 * fx), fy * fy * (3 - 2 * fy));
        var (nextX, nextY) = ((cellX + 1) % across, (cellY + 1) % down);
        var low = float.Lerp(Hash(cellX, cellY, seed), Hash(nextX, cellY, seed), fx);
        var high = float.Lerp(Hash(cellX, nextY, seed), Hash(nextX, nextY, seed), fx);
        return float.Lerp(low, high, fy) * 2 - 1;
    }

    private static float Hash(int x, int y, int seed)
    {
        var h = unchecked((uint)(x * 374761393 + y * 668265263 + seed * 1274126177));
        h = unchecked((h ^ h >> 13) * 1274126177);
        return ((h ^ h >> 16) & 0xffff) / 65535f;
    }
}
