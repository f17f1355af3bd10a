using Vostrel.Engine;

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

    /// <summary>On a second computer, only the profile tells how many duels have been played.</summary>
    [Fact]
    public void AfterAMissionAStrangerIsMetOnAMapOfDuels()
    {
        using var run = new GameRun();
        Main.playerStats.totalGamesPlayed = 60;
        Main.playerSelectedEnvironmentId = run.Main.GetLevelSelectionForMission();

        run.Main.LevelSelection();

        Assert.Equal(Main.SNOW_LEVEL, Main.playerSelectedEnvironmentId);
    }

    [Fact]
    public void AMapStaysWithTheMatchForWhichItWasChosen()
    {
        using var run = new GameRun();
        run.Main.LevelSelection();

        run.Main.ChooseMatch(isGlory: true);
        Main.isSinglePlayer = true;
        run.Main.gloryRules.Level = Main.RUINS_LEVEL;
        run.Main.LevelSelection();
        Assert.Equal(Main.RUINS_LEVEL, run.Main.GetLevelEnvironmentId());

        run.Main.ChooseMatch();
        Main.isSinglePlayer = true;
        run.Main.LevelSelection();
        Assert.Equal(Main.DESERT_LEVEL, run.Main.GetLevelEnvironmentId());
    }

    /// <summary>A level whose row was copied, or leaves something out, would be played with another level's data.</summary>
    [Fact]
    public void EveryLevelOfDuelsIsWholeAndSharesNothing()
    {
        using var run = new GameRun();
        var match = new SceneObject("Match", active: false).Add<MultiplayerScript>();
        MatchSounds.Add(match, match.Object);
        foreach (var level in Levels.Duels)
            level.SpawnPoints(run.Main) = level.LockPlanes(match) = new SceneObject(level.Name);

        (string Name, Func<Level, object?> Of)[] own =
        [
            ("Id", level => level.Id), ("Term", level => level.Term), ("Key", level => level.Key), ("Scene", level => level.Scene),
            ("Thumbnail", level => level.Thumbnail), ("Landscape", level => level.Landscape), ("CounterKey", level => level.Areas!.CounterKey),
            ("SpawnPoints", level => level.SpawnPoints(run.Main)), ("LockPlanes", level => level.LockPlanes(match)),
        ];
        Assert.Empty(own.SelectMany(part => Levels.Duels.GroupBy(part.Of).Where(group => group.Key == null || group.Count() > 1)
            .Select(group => $"{part.Name} of {string.Join(" and ", group.Select(level => level.Id))}")));
        Assert.All(Levels.Duels, level =>
        {
            Assert.Contains(level.Term, Localization.Terms);
            Assert.NotEmpty(level.GunLights);
            Assert.True(level is { Fog: not null, Edges: not null });
            Assert.NotSame(match.sound_dock_ambience, level.Ambience(match));
            for (var turn = 0; turn < level.Areas!.Turns; turn++)
                Assert.All([true, false], isFirstSide => Assert.NotNull(level.StartYaws(isFirstSide, 2 * level.Areas.AreaInTurn(turn))));
        });
    }
}
