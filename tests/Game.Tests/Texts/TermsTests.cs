using System.Text.RegularExpressions;

namespace Vostrel.Game.Tests;

public partial class TermsTests
{
    public static TheoryData<int> LanguageIds => new(Enumerable.Range(0, Localization.Languages.Count));

    [Theory]
    [MemberData(nameof(LanguageIds))]
    public void EveryTermHasATextWithTheEnglishPlaceholders(int language)
    {
        var broken = Localization.Terms.Where(term =>
            string.IsNullOrWhiteSpace(Localization.Translate(term, language))
            || Placeholders(Localization.Translate(term, language)) != Placeholders(Localization.Translate(term, 0)));

        Assert.Empty(broken);
    }

    [Theory]
    [MemberData(nameof(LanguageIds))]
    public void TextsThatTheArmouryComparesDiffer(int language)
    {
        string[] terms = ["Select", "Equipped", "LOCKED", "Fully Upgraded"];

        Assert.Distinct(terms.Select(term => Localization.Translate(term, language)));
    }

    private static string Placeholders(string text) =>
        string.Concat(Placeholder().Matches(text).Select(match => match.Value).Order());

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Placeholder();
}
