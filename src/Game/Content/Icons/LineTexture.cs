using System.Numerics;

namespace Vostrel.Game.Content;

/// <summary>
/// A square texture of fine lines on a transparent background, for surfaces in the world. Coordinates run from
/// -0.5 to 0.5, y up, and widths are shares of the square.
/// </summary>
/// <param name="rim">Width in pixels of the outline around every line.</param>
/// <param name="isBlack">Black lines in a white outline, instead of the reverse.</param>
public sealed class LineTexture(int size, float rim = 0, bool isBlack = false)
{
    private const float RimLoss = 0.5f;

    private readonly float _rimStrength = isBlack ? 0.55f : 0.85f;

    /// <summary>The outline of digits is this many times as wide: it serves as their background, whatever lies behind them.</summary>
    private const float DigitRim = 2.5f;

    // Strokes of the digits in a box 1 high and 0.6 wide, from its lower left corner.
    private static readonly float[][][] Digits =
    [
        [[0, 0.2f, 0, 0.8f, 0.15f, 1, 0.45f, 1, 0.6f, 0.8f, 0.6f, 0.2f, 0.45f, 0, 0.15f, 0, 0, 0.2f]],
        [[0.1f, 0.8f, 0.35f, 1, 0.35f, 0]],
        [[0, 0.8f, 0.15f, 1, 0.45f, 1, 0.6f, 0.8f, 0.6f, 0.6f, 0, 0, 0.6f, 0]],
        [[0, 0.85f, 0.15f, 1, 0.45f, 1, 0.6f, 0.8f, 0.45f, 0.54f, 0.2f, 0.54f], [0.45f, 0.54f, 0.6f, 0.3f, 0.45f, 0, 0.15f, 0, 0, 0.15f]],
        [[0.45f, 0, 0.45f, 1, 0, 0.3f, 0.6f, 0.3f]],
        [[0.55f, 1, 0.05f, 1, 0.02f, 0.56f, 0.4f, 0.6f, 0.6f, 0.4f, 0.6f, 0.2f, 0.45f, 0, 0.15f, 0, 0, 0.15f]],
    ];

    private readonly byte[] _alpha = new byte[size * size];
    private readonly byte[] _rim = new byte[rim > 0 ? size * size : 0];

    public void Line(float fromX, float fromY, float toX, float toY, float width) =>
        Paint(new Vector2(fromX, fromY), new Vector2(toX, toY), width, 0, rim);

    public void Dot(float x, float y, float width) => Line(x, y, x, y, width);

    public void Ring(float x, float y, float radius, float width) => Paint(new Vector2(x, y), new Vector2(x, y), width, radius, rim);

    /// <summary>Draws a number centred on a point. Only the digits 0 to 5 exist.</summary>
    public void Number(string digits, float x, float y, float height, float width)
    {
        var at = x - (digits.Length * 0.85f - 0.25f) * height * 0.5f;
        foreach (var digit in digits)
        {
            foreach (var stroke in Digits[digit - '0'])
            {
                for (var i = 2; i < stroke.Length; i += 2)
                {
                    Paint(
                        new(at + stroke[i - 2] * height, y + (stroke[i - 1] - 0.5f) * height),
                        new(at + stroke[i] * height, y + (stroke[i + 1] - 0.5f) * height), width, 0, rim * DigitRim);
                }
            }
            at += 0.85f * height;
        }
    }

    /// <summary>Pixels for an alpha-only texture, white all over, so that the lines keep clean edges at any size. With a rim, a luminance byte comes before each.</summary>
    public byte[] ToAlpha()
    {
        if (rim <= 0)
            return _alpha;
        var pixels = new byte[_alpha.Length * 2];
        for (var i = 0; i < _alpha.Length; i++)
            (pixels[i * 2], pixels[i * 2 + 1]) = ((byte)(isBlack ? 255 - _alpha[i] : _alpha[i]), Math.Max(_alpha[i], _rim[i]));
        return pixels;
    }

    private void Paint(Vector2 from, Vector2 to, float width, float radius, float edge)
    {
        var scale = new Vector2(size, -size);
        var (a, b) = ((from + new Vector2(0.5f, -0.5f)) * scale, (to + new Vector2(0.5f, -0.5f)) * scale);
        // Scaled down, a fine line blends with its dark rim, so it is painted a little wider.
        var half = width * size * 0.5f + (rim > 0 ? RimLoss : 0);
        radius *= size;
        var reach = new Vector2(half + radius + edge + 1);
        var (min, max) = (Vector2.Min(a, b) - reach, Vector2.Max(a, b) + reach);
        var along = b - a;
        var length = along.LengthSquared();
        for (var y = Math.Max((int)min.Y, 0); y <= Math.Min((int)max.Y, size - 1); y++)
        {
            for (var x = Math.Max((int)min.X, 0); x <= Math.Min((int)max.X, size - 1); x++)
            {
                var point = new Vector2(x + 0.5f, y + 0.5f);
                var share = length < 1e-6f ? 0 : Math.Clamp(Vector2.Dot(point - a, along) / length, 0, 1);
                var distance = MathF.Abs(Vector2.Distance(point, a + along * share) - radius);
                var cover = (byte)(Math.Clamp(half + 0.5f - distance, 0, 1) * 255);
                ref var pixel = ref _alpha[y * size + x];
                pixel = Math.Max(pixel, cover);
                if (rim <= 0)
                    continue;
                ref var outline = ref _rim[y * size + x];
                outline = Math.Max(outline, (byte)(Math.Clamp(half + edge + 0.5f - distance, 0, 1) * _rimStrength * 255));
            }
        }
    }
}
