using System.Runtime.CompilerServices;

namespace Vostrel.Desktop;

/// <summary>
/// Ever smaller versions of a picture, for surfaces seen from afar. Made here, since the first ones would take a
/// driver without a graphics card a tenth of a second.
/// </summary>
internal static unsafe class Mipmaps
{
    /// <summary>Fills the bound texture with a picture of four bytes a point, and with all smaller ones.</summary>
    public static void Upload(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var level = 0;
        while (true)
        {
            fixed (byte* data = pixels)
                Gl.TexImage2D(GlName.Texture2D, level++, (int)GlName.Rgba8, width, height, 0, GlName.Rgba, GlName.UnsignedByte, data);
            if (width == 1 && height == 1)
                return;
            pixels = Halve(pixels, width, height);
            (width, height) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static byte[] Halve(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var (halfWidth, halfHeight) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
        var result = new byte[halfWidth * halfHeight * 4];
        var right = width > 1 ? 4 : 0;
        var below = height > 1 ? width * 4 : 0;
        for (var y = 0; y < halfHeight; y++)
        {
            for (var x = 0; x < halfWidth; x++)
            {
                var from = (y * 2 * width + x * 2) * 4;
                var to = (y * halfWidth + x) * 4;
                for (var i = 0; i < 4; i++, from++)
                    result[to + i] = (byte)((pixels[from] + pixels[from + right] + pixels[from + below] + pixels[from + right + below] + 2) / 4);
            }
        }
        return result;
    }
}
