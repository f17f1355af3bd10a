using System.Text;
using SkiaSharp;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>The glyph that a typeface has for a letter.</summary>
/// <param name="Advance">To the next letter, as a share of the font size.</param>
internal readonly record struct FaceGlyph(byte Face, ushort Glyph, float Advance);

/// <summary>The typefaces, with fallbacks for letters that they lack.</summary>
internal sealed class Fonts : ITextMeasurer, IDisposable
{
    /// <summary>Widths are read at this size, free of rounding.</summary>
    private const float MeasuredAt = 1000;

    // In the order of FontFace, then the fallbacks.
    private static readonly string[] Files =
        ["Sans-Medium", "Display-Bold", "Display-Medium", "Japanese-Bold", "Korean-Bold"];

    private const int FirstFallback = 3;

    private readonly SKFont?[] _fonts = new SKFont?[Files.Length];
    private readonly Dictionary<int, FaceGlyph> _glyphs = [];
    private readonly float[] _capitals = new float[FirstFallback];

    /// <summary>
    /// Lets Skia open the system's fonts on another thread while the window opens. It needs them before it draws anything, and
    /// takes a second where there are thousands.
    /// </summary>
    public static void Prepare() => Task.Run(() => SKFontManager.Default);

    public bool Has(FontFace face, Rune letter) => Find(face, letter).Glyph != 0;

    public float Advance(FontFace face, Rune letter) => Find(face, letter).Advance;

    public float CapitalHeight(FontFace face)
    {
        ref var height = ref _capitals[(int)face];
        if (height == 0)
            height = Font((int)face).Metrics.CapHeight / MeasuredAt;
        return height;
    }

    public FaceGlyph Find(FontFace face, Rune letter)
    {
        var key = (int)face << 24 | letter.Value;
        if (_glyphs.TryGetValue(key, out var known))
            return known;

        var at = (int)face;
        var glyph = Font(at).GetGlyph(letter.Value);
        for (var i = FirstFallback; i < Files.Length && glyph == 0; i++)
        {
            glyph = Font(i).GetGlyph(letter.Value);
            at = glyph == 0 ? (int)face : i;
        }
        Span<float> width = stackalloc float[1];
        Font(at).GetGlyphWidths([glyph], width, [], null);
        // Joiners and the like are invisible, not missing.
        var isInvisible = Rune.GetUnicodeCategory(letter) is System.Globalization.UnicodeCategory.Format or System.Globalization.UnicodeCategory.NonSpacingMark;
        return _glyphs[key] = new FaceGlyph((byte)at, glyph, glyph == 0 && isInvisible ? 0 : width[0] / MeasuredAt);
    }

    /// <returns>Null for letters without ink. The caller disposes of it.</returns>
    public SKPath? Outline(in FaceGlyph glyph, float size)
    {
        var path = Font(glyph.Face).GetGlyphPath(glyph.Glyph);
        if (path == null || path.IsEmpty)
        {
            path?.Dispose();
            return null;
        }
        path.Transform(SKMatrix.CreateScale(size / MeasuredAt, size / MeasuredAt));
        return path;
    }

    public void Dispose()
    {
        foreach (var font in _fonts)
        {
            font?.Typeface?.Dispose();
            font?.Dispose();
        }
    }

    private SKFont Font(int face)
    {
        if (_fonts[face] is { } font)
            return font;

        var file = Path.Combine(AppContext.BaseDirectory, "Fonts", Files[face] + ".ttf");
        var typeface = SKTypeface.FromFile(file) ?? throw new FileNotFoundException("A font of the game is missing.", file);
        return _fonts[face] = new SKFont(typeface, MeasuredAt)
        {
            Subpixel = true,
            LinearMetrics = true,
            Hinting = SKFontHinting.None,
        };
    }
}
