using System.Text.RegularExpressions;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public partial class TermsTests
{
    public static TheoryData<int> LanguageIds => new(Enumerable.Range(0, Localization.Languages.Count));

    [Theory]
    [MemberData(nameof(LanguageIds))]
    public void EveryTermHasATextWithTheEnglishPlaceholders(int language)
    {
        var plurals = Localization.Languages[language] switch { "Russian" => 3, "Japanese" or "Korean" => 1, _ => 2 };
        var broken = Localization.Terms.Where(term =>
        {
            var forms = Localization.Translate(term, language).Split('|');
            var placeholders = Placeholders(Localization.Translate(term, 0).Split('|')[0]);
            return (forms.Length != 1 && forms.Length != plurals)
                || forms.Any(form => string.IsNullOrWhiteSpace(form) || Placeholders(form) != placeholders);
        });

        Assert.Empty(broken);
    }

    [Theory]
    [InlineData("English", "Play X Matches", 5, "Play 5 matches")]
    [InlineData("French", "ThermalPack", 0, "0 charge")]
    [InlineData("Spanish", "ThermalPack", 1, "1 carga")]
    [InlineData("German", "CoinsPack", 27500, "27.500 Münzen")]
    [InlineData("Japanese", "Use X Pills", 2, "安定剤を2個使用")]
    [InlineData("Korean", "X Pelvis Shots", 4, "골반 4회 명중")]
    [InlineData("Russian", "Play X Matches", 21, "Сыграйте 21 матч")]
    [InlineData("Russian", "Play X Matches", 3, "Сыграйте 3 матча")]
    [InlineData("Russian", "Play X Matches", 5, "Сыграйте 5 матчей")]
    [InlineData("Russian", "Play X Matches", 12, "Сыграйте 12 матчей")]
    public void ANumberStandsInItsPlaceAndChoosesThePlural(string language, string term, int number, string text)
    {
        using var world = new World(seed: 1);
        Localization.CurrentLanguage = language;

        Assert.Equal(text, ScriptLocalization.Get(term, number));
    }

    [Theory]
    [MemberData(nameof(LanguageIds))]
    public void MissionsAndAchievementsAreFinishedTexts(int language)
    {
        using var world = new World(seed: 1);
        Localization.CurrentLanguage = Localization.Languages[language];
        NewAchievements.resetAchievementArray();
        var missions = new NewAchievements();
        var texts = achvScript.Shown.Select(achvScript.TextOf).ToList();
        for (var set = 0; set < NewAchievements.NumDays; set++)
        {
            missions.SetCurrentSetId(set);
            texts.AddRange([missions.GetOneStarAchievement(0), missions.GetTwoStarAchievement(0), missions.GetThreeStarAchievement(0)]);
        }

        // Words with a single space between them, and none of the table's own special characters.
        Assert.All(texts, text => Assert.Matches(@"^[^\s{}|]+( [^\s{}|]+)*$", text));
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

    [GeneratedRegex(@"\{\d.*?\}")]
    private static partial Regex Placeholder();
}
