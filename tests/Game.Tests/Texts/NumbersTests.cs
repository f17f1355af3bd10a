using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public class NumbersTests
{
    [Theory]
    [InlineData("English", "12,500", "35.03", "60%", "January\u00a08,\u00a02027")]
    [InlineData("French", "12\u00a0500", "35,03", "60\u00a0%", "08/01/2027")]
    [InlineData("Spanish", "12.500", "35,03", "60%", "08/01/2027")]
    [InlineData("Italian", "12.500", "35,03", "60%", "08/01/2027")]
    [InlineData("Japanese", "12,500", "35.03", "60%", "2027年1月8日")]
    [InlineData("German", "12.500", "35,03", "60%", "08.01.2027")]
    [InlineData("Korean", "12,500", "35.03", "60%", "2027년\u00a01월\u00a08일")]
    [InlineData("Russian", "12\u00a0500", "35,03", "60%", "08.01.2027")]
    public void NumbersFollowTheLanguage(string language, string grouped, string exact, string percent, string date)
    {
        using var world = new World(seed: 1);
        Localization.CurrentLanguage = language;

        Assert.Equal((grouped, exact, percent, date), (Numbers.Grouped(12500), Numbers.Exact(35.03f, 2), Numbers.Percent(60), Numbers.Date(new(2027, 1, 8))));
    }
}
