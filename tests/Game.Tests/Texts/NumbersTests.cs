using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public class NumbersTests
{
    [Theory]
    [InlineData("English", "12,500", "35.03")]
    [InlineData("Japanese", "12,500", "35.03")]
    [InlineData("German", "12.500", "35,03")]
    [InlineData("Russian", "12\u00a0500", "35,03")]
    public void NumbersFollowTheLanguage(string language, string grouped, string exact)
    {
        using var world = new World(seed: 1);
        Localization.CurrentLanguage = language;

        Assert.Equal((grouped, exact), (Numbers.Grouped(12500), Numbers.Exact(35.03f, 2)));
    }
}
