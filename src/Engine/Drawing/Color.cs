using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Vostrel.Engine;

/// <summary>A colour with each channel from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(0, 0, 0, 0);

    public static Color FromBytes(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <param name="text">"RRGGBB" or "RRGGBBAA".</param>
    public static Color FromHex(string text)
    {
        var value = uint.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        if (text.Length == 6)
            value = value << 8 | 0xff;
        return FromBytes((int)(value >> 24), (int)(value >> 16 & 0xff), (int)(value >> 8 & 0xff), (int)(value & 0xff));
    }

    public static Color Lerp(Color from, Color to, float share)
    {
        var start = from.ToVector();
        return Unsafe.BitCast<Vector4, Color>(start + (to.ToVector() - start) * share);
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public Vector4 ToVector() => Unsafe.BitCast<Color, Vector4>(this);

    /// <summary>A byte for each channel, red in the lowest.</summary>
    public uint ToBytes() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Brighter or darker; the alpha stays.</summary>
    public static Color operator *(Color a, float by) => new(a.R * by, a.G * by, a.B * by, a.A);

    private static uint Byte(float channel) => (uint)(Math.Clamp(channel, 0, 1) * 255 + 0.5f);
}
