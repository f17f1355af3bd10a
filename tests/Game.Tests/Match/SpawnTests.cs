using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class SpawnTests
{
    [Theory]
    [InlineData(Main.DESERT_LEVEL, 30, 0, 4, -78, 112)]
    [InlineData(Main.DESERT_LEVEL, 30, 14, 8, -200, 10)]
    [InlineData(Main.DESERT_LEVEL, 3, 1, 4, -78, 112)]
    [InlineData(Main.SNOW_LEVEL, 6, 1, 4, -30, 180)]
    [InlineData(Main.SNOW_LEVEL, 12, 1, 6, 6, 285)]
    [InlineData(Main.DOWNTOWN_LEVEL, 30, 0, 4, -90, 135)]
    public void BeginnersPlayInAreasThatTakeTurns(int level, int games, int counter, int offset, float left, int right)
    {
        using var run = new GameRun();
        var key = Levels.Of(level).Areas!.CounterKey;
        run.Settings.SetInt(key, counter);
        Main.tutorialOn = false;
        Main.isSinglePlayer = true;
        Main.thirtythreeOn = true;
        Main.playerStats.totalGamesPlayed = games;

        run.Main.Set3366Variations(level);

        Assert.Equal((offset, left, right), (Main.areaIdForAngles, Main.lockPlaneLeftX, Main.lockPlaneRightX));
        Assert.Equal(counter == 14 ? 0 : counter + 1, run.Settings.GetInt(key));
    }

    [Fact]
    public void BothDevicesOfADuelPlayTheSameAreaInARematchToo()
    {
        // The peer brought counter 13 of a level with 15 areas; the match goes to one with 12.
        var master = AreasOfDuel(isMaster: true, ownCounter: 13, peerCounter: 2);
        var guest = AreasOfDuel(isMaster: false, ownCounter: 2, peerCounter: 13);

        Assert.Equal(master, guest);
    }

    [Theory]
    [InlineData(1, new[] { 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0 })]
    [InlineData(2, new[] { 0, 1, 0, 1, 0, 1, 0, 1, 0, 1, 0 })]
    [InlineData(3, new[] { 0, 1, 2, 0, 1, 2, 0, 1, 2, 0, 1 })]
    [InlineData(4, new[] { 0, 2, 3, 2, 3, 0, 3, 0, 2, 0, 3 })]
    public void AFewPlacesTakeTurnsByRound(int count, int[] order)
    {
        using var run = Computer(games: 30, playerPoints: count, enemyPoints: 6);

        run.Main.SetupLevelMultiplayer(false, false);

        Assert.Equal(order, Main.playerPositionsArray.Select(place => (int)place.X));
        Assert.All(Enumerable.Range(1, 10), round => Assert.NotEqual(Main.enemyPositionArray[round], Main.enemyPositionArray[round - 1]));
        Assert.All(Main.enemyPositionArray, place => Assert.Equal(200, place.Z));
    }

    [Fact]
    public void PointsOutsideTheAreaServeWhenThereIsNoOther()
    {
        using var run = Computer(games: 30, playerPoints: 0, enemyPoints: 1);
        Point(run.Main.desertSpawnPoints!, isEnemy: false, Main.STANCE_PRONE, new Vector3(150, 0, -200));

        run.Main.SetupLevelMultiplayer(false, false);

        Assert.All(Main.playerPositionsArray, place => Assert.Equal(150, place.X));
    }

    [Fact]
    public void ARematchFindsEachPointOnce()
    {
        using var run = Computer(games: 30, playerPoints: 3, enemyPoints: 3);
        run.Main.SetLeveEnvironmentlId(Main.DESERT_LEVEL);

        run.Main.SetupLevelMultiplayer(true, false);
        run.Main.SetupLevelMultiplayer(true, true);

        Assert.Equal(3, run.Main.spawnObjAllPointsPlayer.Length);
    }

    [Fact]
    public void EachOfTheFirstDuelsHasAnotherViewInWhichNothingHidesTheOpponent()
    {
        using var run = new GameRun();
        (Main.tutorialOn, Main.isSinglePlayer, Main.playerServerStatus) = (false, true, true);
        foreach (var (level, firstGame, places) in new[] { (Main.DESERT_LEVEL, 0, Main.EarlyPlaces), (Main.SNOW_LEVEL, 5, Main.SecondLevelList) })
        {
            var (rules, views) = (new SpawnRules(level), new List<float>());
            Main.playerSelectedEnvironmentId = level;
            for (var game = firstGame; game < firstGame + 5; game++)
            {
                Main.playerStats.totalGamesPlayed = game;
                run.Main.SetupLevelMultiplayer(false, false);

                var view = Assert.Single(Main.playerPositionsArray.Distinct()).X / 2;
                Assert.All(views, other => Assert.True(MathF.Abs(view - other) > 1.5f, $"Game {game} is seen from {view}, another from {other}."));
                Assert.All(places, place => Assert.True(rules.ShowsHeadAndChest(new Vector3(view, place.Y + 15, 100), place), $"Game {game}: {place} is hidden."));
                // In the desert a round begins straight ahead, so he is in the first picture.
                if (level == Main.DESERT_LEVEL)
                    Assert.All(places, place => Assert.InRange((place.X - view) / (place.Z - 100), -0.21f, 0.21f));
                views.Add(view);
            }
        }
    }

    private static GameRun Computer(int games, int playerPoints, int enemyPoints)
    {
        var run = new GameRun();
        Main.tutorialOn = false;
        Main.isSinglePlayer = true;
        Main.playerServerStatus = true;
        Main.playerSelectedEnvironmentId = Main.DESERT_LEVEL;
        Main.playerStats.totalGamesPlayed = games;
        Main.playerStartWinMatches = 100;
        var points = run.Main.desertSpawnPoints = new SceneObject("Points", null, active: false);
        for (var i = 0; i < playerPoints; i++)
            Point(points, isEnemy: false, Main.STANCE_STAND, new Vector3(i, 0, -200));
        for (var i = 0; i < enemyPoints; i++)
            Point(points, isEnemy: true, Main.STANCE_STAND, new Vector3(i, 0, 200));
        return run;
    }

    private static void Point(SceneObject points, bool isEnemy, int stance, Vector3 place) =>
        new SceneObject("Point", points) { Position = place, Tag = Main.SpawnTag(Main.DESERT_LEVEL, isEnemy, stance) };

    private static List<int> AreasOfDuel(bool isMaster, int ownCounter, int peerCounter)
    {
        using var run = new GameRun();
        Main.tutorialOn = false;
        Main.playerServerStatus = isMaster;
        Main.playerStartWinMatches = Main.opponentTotalWins = 3;
        Main.playerSelectedEnvironmentId = isMaster ? Main.SNOW_LEVEL : Main.DESERT_LEVEL;
        Main.opponentSelectedEnvironmentId = isMaster ? Main.DESERT_LEVEL : Main.SNOW_LEVEL;
        Main.lockPlaneID = peerCounter;
        run.Settings.SetInt(Levels.Of(Main.playerSelectedEnvironmentId).Areas!.CounterKey, ownCounter);

        var areas = new List<int>();
        run.Main.SetupLevelMultiplayer(true, false);
        areas.Add(Main.areaIdForAngles);
        run.Main.SetLeveEnvironmentlId(Main.INDUSTRY_LEVEL);
        for (var rematch = 0; rematch < 3; rematch++)
        {
            run.Main.SetupLevelMultiplayer(true, true);
            areas.Add(Main.areaIdForAngles);
        }
        return areas;
    }
}
