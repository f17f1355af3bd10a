using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Desktop.Tests;

public sealed class FontsTests
{
    /// <summary>The fonts are cut down, so a new translation may need a letter that was left out.</summary>
    [Fact]
    public void EveryLetterOfEveryTextHasAGlyph()
    {
        using var fonts = new Fonts();
        var letters = Localization.Terms
            .SelectMany(term => Enumerable.Range(0, Localization.Languages.Count).SelectMany(language => Localization.Translate(term, language).EnumerateRunes()))
            .Distinct();

        Assert.All(letters, letter => Assert.All(Enum.GetValues<FontFace>(), face => Assert.True(fonts.Has(face, letter), $"{face} lacks {letter}")));
    }
}
