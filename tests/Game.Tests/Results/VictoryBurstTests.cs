using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class VictoryBurstTests
{
    [Fact]
    public void EveryVictoryHasABurstThatPassesAndADefeatHasNone()
    {
        using var played = new QuietMatch();
        var match = played.Match;
        var page = match.resultPanelCanvas.Object;

        // Some pages are left before their burst, some in the middle of it.
        foreach (var (isWon, seconds, hasFlakes) in new[] { (true, 0.3f, false), (false, 1, false), (true, 1, true), (false, 0.1f, false), (true, 1, true) })
        {
            page.SetActive(false);
            match.playerWonTheMatch = isWon;
            match.resultHandler.SetupResult(match, canPlayAgain: false);
            page.SetActive(true);
            Assert.False(HasFlakes());
            played.Play(seconds);
            Assert.Equal(hasFlakes, HasFlakes());
        }
        played.Play(2);
        Assert.False(HasFlakes());

        bool HasFlakes() => match.resultHandler.Burst.Children.ToArray().Any(flake => flake.IsActive && flake.Get<Image>()!.Color.A > 0);
    }
}
