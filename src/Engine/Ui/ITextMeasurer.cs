using System.Text;

namespace Vostrel.Engine;

/// <summary>The typefaces of the interface. Characters that one lacks come from a Japanese or Korean fallback font.</summary>
public enum FontFace
{
    Sans,
    Display,
    DisplayMedium,
}

/// <summary>Measures letters, as a share of the font size.</summary>
public interface ITextMeasurer
{
    /// <summary>Whether the typeface or a fallback font has the letter.</summary>
    bool Has(FontFace face, Rune letter);

    /// <summary>The distance to the next letter.</summary>
    float Advance(FontFace face, Rune letter);

    float CapitalHeight(FontFace face);
}

/// <summary>Estimates the size of letters: good enough to lay out pages where nothing is drawn.</summary>
internal sealed class RoughMeasurer : ITextMeasurer
{
    public bool Has(FontFace face, Rune letter) => letter.IsBmp;

    public float Advance(FontFace face, Rune letter)
    {
        if (letter.Value >= 0x1100)
            return 1;
        var isDisplay = face is FontFace.Display or FontFace.DisplayMedium;
        return Rune.IsUpper(letter) ? isDisplay ? 0.5f : 0.65f : isDisplay ? 0.43f : 0.53f;
    }

    public float CapitalHeight(FontFace face) => 0.72f;
}
