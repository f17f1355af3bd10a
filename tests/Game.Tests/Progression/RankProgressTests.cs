namespace Vostrel.Game.Tests;

public sealed class RankProgressTests
{
    [Theory]
    [InlineData(0, 5, 0.25f)]
    [InlineData(2, 60, 0.5f)]
    [InlineData(20, 0, 1)]
    [InlineData(22, 0, 1)]
    public void ARankThatTakesNoExperienceIsDone(int rank, int xp, float share) => Assert.Equal(share, RankProgress.Share(rank, xp));
}
