namespace Vostrel.Game.Tests;

public sealed class MatchScoreTests
{
    [Theory]
    [InlineData(2, 3, 2, 16500)]
    [InlineData(3, 3, 2, 16000)]
    [InlineData(4, 3, 2, 15500)]
    [InlineData(9, 3, 2, 14500)]
    [InlineData(2, 1, 2, 15500)]
    [InlineData(2, 2, 2, 16000)]
    [InlineData(2, 3, -4, 14500)]
    public void AWinCountsTimeAimRankAndStreak(int hits, int streak, int ranksAbove, int score)
    {
        using var run = new GameRun(starts: false);
        var match = new MatchScore
        {
            KillTimes = new[] { 6.8f, 9.2f, 0 },
            Heart = 1,
            Head = 1,
            FirstBlood = true,
            IsDominated = true,
            IsWon = true,
            Hits = hits,
            WinSpree = streak,
            RanksAbove = ranksAbove,
        };

        Assert.Equal(score, match.Lines().Sum(line => line.Points));
    }

    [Fact]
    public void ALossCountsWhatWasHitAndSlowRoundsTakeNothingAway()
    {
        using var run = new GameRun(starts: false);
        var lost = new MatchScore
        {
            KillTimes = new[] { 30f, 20, 10 },
            Heart = 1,
            Head = 1,
            Hits = 2,
            RanksAbove = 2,
            FirstBlood = true,
            WinSpree = 3,
        };

        Assert.Equal((4500, 0), (lost.Lines().Sum(line => line.Points), lost.Seconds));
    }
}
