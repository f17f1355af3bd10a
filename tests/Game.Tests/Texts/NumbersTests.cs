using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public class NumbersTests
{
    [Theory]
    [InlineData("English", "12,500", "35.03", "60%")]
    [InlineData("French", "12\u00a0500", "35,03", "60\u00a0%")]
    [InlineData("Japanese", "12,500", "35.03", "60%")]
    [InlineData("German", "12.500", "35,03", "60%")]
    [InlineData("Russian", "12\u00a0500", "35,03", "60%")]
    public void NumbersFollowTheLanguage(string language, string grouped, string exact, string percent)
    {
        using var world = new World(seed: 1);
        Localization.CurrentLanguage = language;

        Assert.Equal((grouped, exact, percent), (Numbers.Grouped(12500), Numbers.Exact(35.03f, 2), Numbers.Percent(60)));
    }
}
