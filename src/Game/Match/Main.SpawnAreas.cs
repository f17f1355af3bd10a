using Vostrel.Engine;

namespace Vostrel.Game;

// The play area: the part of the level that a match is played in.
public sealed partial class Main
{
    /// <summary>The area of a new player's first matches.</summary>
    private const int FirstArea = 2;

    // Range of x in which the player's and the opponent's soldiers spawn.
    public float _leftPlaXCap = -200;
    public float _rightPlaXCap = 200;
    public float _leftEneXCap = -200;
    public float _rightEneXCap = 200;

    /// <summary>The same as <see cref="areaIdForAngles"/>. Never read.</summary>
    public int _arrId;

    /// <summary>Counts the areas of a duel. Both devices begin with the same number, whatever level it came from.</summary>
    private int _duelAreaCounter;

    /// <summary>Chooses the area and keeps the spawn points that lie in it.</summary>
    /// <param name="isRematch">A rematch goes on with the duel's count of areas.</param>
    public void Set3366Variations(int _lvlId, bool isRematch = false)
    {
        Log.Write($"3366 : Level Id {_lvlId}");
        foreach (var level in Levels.All)
        {
            if (level.Areas != null)
                LoadOrCreate(level.Areas.CounterKey);
        }

        if (Levels.Of(_lvlId).Areas is { } areas)
        {
            var counter = Stored.GetInt(areas.CounterKey);
            Log.Write($"{areas.Name} : {counter}3366full {thirtythreeOn}{sixtySixOn}isSinglePlayer{isSinglePlayer}Main.playerServerStatus{playerServerStatus}Main.lockPlaneID{lockPlaneID}");
            if (!isSinglePlayer && !isRematch)
                _duelAreaCounter = FollowsPeer() ? lockPlaneID : counter;

            var number = 0;
            if (thirtythreeOn)
                number = !isSinglePlayer ? areas.AreaInTurn(_duelAreaCounter) : IsFirstAreaFixed(_lvlId) ? FirstArea : areas.AreaInTurn(counter);
            areaIdForAngles = _arrId = 2 * number;

            var area = areas.Area(number, thirtythreeOn, sixtySixOn);
            (_leftPlaXCap, _rightPlaXCap) = (_leftEneXCap, _rightEneXCap) = (area.From, area.To);
            (lockPlaneLeftX, lockPlaneRightX) = (area.LockLeft, area.LockRight);
            CountArea(areas, counter);
        }

        Keep(spawnObjAllPointsPlayer, spawnObjPlayer, _leftPlaXCap, _rightPlaXCap);
        Keep(spawnObjAllPointsEnemy, spawnObjEnemy, _leftEneXCap, _rightEneXCap);
        totalPlayerPoints = spawnObjPlayer.Count;
        totalEnemyPoints = spawnObjEnemy.Count;
    }

    /// <summary>The player with fewer wins sets the play area; between equals, the room master does.</summary>
    private static bool FollowsPeer() =>
        opponentTotalWins < playerStartWinMatches || opponentTotalWins == playerStartWinMatches && !playerServerStatus;

    private bool IsFirstAreaFixed(int level)
    {
        if (level == DOWNTOWN_LEVEL)
            return false;
        // The first lesson's soldiers always stand there, also for a player who starts over.
        if (tutorialOn)
            return true;
        if (isGloryModeOn)
            return playerStats.Glory_totalGamesPlayed <= 2;

        var games = playerStats.totalGamesPlayed;
        return level == DESERT_LEVEL && games < easyPositionNumberMatchCount
            || level == SNOW_LEVEL && games >= easyPositionNumberMatchCount && games < snowLevelPositionEasy;
    }

    private void CountArea(LevelAreas areas, int counter)
    {
        if (!tutorialOn && !buyRifleTutorialOn)
            counter++;
        Stored.SetInt(areas.CounterKey, counter >= areas.Turns || counter < 0 ? 0 : counter);
        if (isSinglePlayer)
            return;
        _duelAreaCounter++;
        lockPlaneID = lockPlaneID + 1 >= areas.Turns ? 0 : lockPlaneID + 1;
    }

    private static void Keep(SceneObject[] all, List<SceneObject> kept, float from, float to)
    {
        foreach (var point in all)
        {
            if (point.Position.X > from && point.Position.X < to)
                kept.Add(point);
        }
    }
}
