using Xunit;

namespace Vostrel.Game.Tests;

public sealed class LevelChoiceTests
{
    [Theory]
    [InlineData(0, 0, Main.DESERT_LEVEL)]
    [InlineData(4, 0, Main.DESERT_LEVEL)]
    [InlineData(5, 0, Main.SNOW_LEVEL)]
    [InlineData(10, 0, Main.INDUSTRY_LEVEL)]
    [InlineData(15, 0, Main.RUINS_LEVEL)]
    [InlineData(24, 0, Main.DOWNTOWN_LEVEL)]
    [InlineData(25, 0, Main.SNOW_LEVEL)]
    [InlineData(25, 1, Main.DESERT_LEVEL)]
    [InlineData(25, 4, Main.DOWNTOWN_LEVEL)]
    [InlineData(25, 5, Main.SNOW_LEVEL)]
    public void NewLevelsOpenWithTheGamesPlayedAndThenTakeTurns(int games, int turn, int expected)
    {
        using var run = new GameRun();
        Main.isSinglePlayer = true;
        Main.playerStats.totalGamesPlayed = games;
        run.Settings.SetInt("levelSequentialId", turn);

        run.Main.LevelSelection();
        Main.playerStats.totalGamesPlayed = 7;
        run.Main.LevelSelection();

        Assert.Equal(expected, Main.playerSelectedEnvironmentId);
        Assert.Equal(expected, run.Main.GetLevelEnvironmentId());
        Assert.Equal(turn % 5 + 1, run.Settings.GetInt("levelSequentialId"));
    }
}
