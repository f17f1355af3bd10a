using System.Globalization;
using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Spawn points: where the soldiers stand in each round.
public sealed partial class Main
{
    /// <summary>Rounds for which positions are picked.</summary>
    public const int NumPositions = 11;

    private static readonly Vector3 TutorialOwn = new(-2.08f, 31.052f, -176.57f);
    private static readonly Vector3 TutorialOpponent = new(-3.38f, -14.88f, 176.38f);
    private static readonly Vector3 SnowTutorialOwn = new(-0.6f, 105, -175.5f);
    private static readonly Vector3 SnowTutorialOpponent = new(-6, 113.08f, 175.5f);
    private static readonly Vector3 RifleOwn = new(-30.913f, -14.367f, 190.78f);
    private static readonly Vector3 RifleOpponent = new(24, -13.99f, 188.37f);

    /// <summary>Where a new player's first opponents stand in the desert.</summary>
    internal static readonly Vector3[] EarlyPlaces = [new(5.28f, -14.89f, 154.97f), new(-3.06f, -14.89f, 176.37f)];

    /// <summary>
    /// In each of a new player's first games another of the level's points comes first, and that game's rounds all begin there: the same places
    /// of the opponent have to be found in a new view. Listed by their x, five for the desert and five for the mountain. Game 0 is the lesson, which
    /// has a place of its own: the first of them only serves duels that begin without it.
    /// </summary>
    private static readonly float[] FirstPoints = [2, -1.6f, -8.8f, 9.2f, 24.6f, -0.6f, 11.6f, -7.8f, 5.4f, -17.2f];

    internal static readonly Vector3[] SecondLevelList =
    [
        new(28.75f, 109.468f, 176.91f), new(6, 113, 175.354f), new(11.66f, 103.65f, 168.8f),
        new(-15, 103.65f, 168), new(-2.2f, 113.1f, 175.751f), new(0, 103.555f, 168),
    ];

    // The order in which a few candidates take turns, for three of them and for four.
    private static readonly int[][] MasterTurns = [[0, 1, 2, 2, 1, 0, 1, 2, 0, 1, 2], [0, 1, 3, 1, 3, 0, 3, 1, 0, 1, 3]];
    private static readonly int[][] GuestTurns = [[0, 1, 2, 1, 2, 0, 2, 0, 1, 0, 2], [0, 1, 3, 3, 1, 0, 1, 3, 0, 1, 3]];
    private static readonly int[][] ComputerTurns = [[0, 1, 2, 0, 1, 2, 0, 1, 2, 0, 1], [0, 2, 3, 2, 3, 0, 3, 0, 2, 0, 3]];
    private static readonly int[][] SwappedOwnTurns = [[0, 1, 2, 1, 2, 0, 2, 1, 0, 2, 1], [0, 2, 3, 2, 3, 0, 2, 0, 3, 0, 2]];
    private static readonly int[][] SwappedOpponentTurns = [[0, 1, 2, 0, 1, 2, 0, 1, 2, 0, 1], [0, 2, 3, 2, 0, 3, 0, 2, 3, 0, 2]];

    /// <summary>Level of the very first match; only snow and desert have positions for it.</summary>
    public int firstMatchLevelId = SNOW_LEVEL;

    /// <summary>This match's copy of the level's spawn points.</summary>
    public SceneObject? spawnPoints;

    // All points of a side and stance, and those in the area of the match.
    public SceneObject[] spawnObjAllPointsPlayer = [];
    public SceneObject[] spawnObjAllPointsEnemy = [];
    public List<SceneObject> spawnObjPlayer = [];
    public List<SceneObject> spawnObjEnemy = [];

    // How many points the area has. Never read.
    public int totalPlayerPoints;
    public int totalEnemyPoints;

    /// <summary>The level for which the soldiers' positions were picked.</summary>
    public int PositionsLevelId { get; private set; } = -1;

    /// <summary>Chooses the level's play area and picks the positions of all rounds.</summary>
    /// <param name="_val">True for a duel, where each device picks for its own soldier.</param>
    /// <param name="_rematch">True to stay on the current level.</param>
    public void SetupLevelMultiplayer(bool _val, bool _rematch)
    {
        var level = ChoosePositionsLevel(_val, _rematch);
        PositionsLevelId = level;
        // Among people in a Glory room, the room's rules apply to all. The match has taken them over at its start.
        if (!isGloryModeOn || !gloryModeManager!.HasPeople)
            ChooseHelp(_val ? Math.Min(playerStartWinMatches, opponentTotalWins) : playerStartWinMatches);

        // Destroyed at once, so that the search by tag below finds only the new points.
        spawnPoints.Alive()?.DestroyNow();
        spawnPoints = SpawnPointsOf(level).Copy(active: true);

        var (playerStance, enemyStance) = (Stances.Of(StanceOwned), Stances.Of(OpponentStanceOwned));
        spawnObjAllPointsPlayer = Tagged(level, isEnemy: false, playerStance);
        spawnObjAllPointsEnemy = Tagged(level, isEnemy: true, enemyStance);
        spawnObjPlayer = [];
        spawnObjEnemy = [];
        Set3366Variations(level, _rematch);
        FillUp(spawnObjPlayer, spawnObjAllPointsPlayer, level, isEnemy: false);
        FillUp(spawnObjEnemy, spawnObjAllPointsEnemy, level, isEnemy: true);

        if (!isSinglePlayer)
            Pick((playerPositionsArray, playerServerStatus ? spawnObjPlayer : spawnObjEnemy, playerServerStatus ? MasterTurns : GuestTurns));
        else if (playerServerStatus)
            PickAgainstComputer(level);
        else
            Pick((playerPositionsArray, spawnObjEnemy, SwappedOwnTurns), (enemyPositionArray, spawnObjPlayer, SwappedOpponentTurns));

        Log.Write(string.Create(CultureInfo.InvariantCulture, $"Player 0:{playerPositionsArray[0]} 1:{playerPositionsArray[1]} 2:{playerPositionsArray[2]}"));
        Log.Write(string.Create(CultureInfo.InvariantCulture, $"ENEMY 0:{enemyPositionArray[0]} 1:{enemyPositionArray[1]} 2:{enemyPositionArray[2]}"));
    }

    /// <summary>Players with few wins get help: the fewer wins, the more help.</summary>
    public static void ChooseHelp(int wins)
    {
        thirtythreeOn = wins <= thirtythreeWinMatchesCount;
        sixtySixOn = !thirtythreeOn && wins <= sixtysixWinMatchesCount;
    }

    private int ChoosePositionsLevel(bool isDuel, bool isRematch)
    {
        var level = playerSelectedEnvironmentId;
        if (!isDuel)
            Log.Write($"############## LEVEL ID :: {level}");
        else
        {
            isSinglePlayer = false;
            if (isRematch)
                level = currentLevelId;
            else if (FollowsPeer())
                level = opponentSelectedEnvironmentId;
        }

        if (tutorialOn)
            SetLeveEnvironmentlId(level = firstMatchLevelId);
        if (buyRifleTutorialOn)
            SetLeveEnvironmentlId(level = rifleBuyTutorialLevelId);
        return level;
    }

    private SceneObject SpawnPointsOf(int level) => Levels.Of(level).SpawnPoints(this) ??= Maps.SpawnPoints(level, Object);

    public static string SpawnTag(int level, bool isEnemy, int stance) =>
        string.Format(CultureInfo.InvariantCulture, Levels.Of(level).SpawnTag, isEnemy ? "Enemy" : "Player", Stances.Names[stance]);

    private SceneObject[] Tagged(int level, bool isEnemy, int stance) => [.. World.FindAllTagged(SpawnTag(level, isEnemy, stance))];

    /// <summary>A side without a spawn point in the play area takes any for its stance, or else any of its side.</summary>
    private void FillUp(List<SceneObject> kept, SceneObject[] all, int level, bool isEnemy)
    {
        if (kept.Count > 0)
            return;

        Log.Write($"No {(isEnemy ? "enemy" : "player")} spawn point in the area of level {level}.");
        kept.AddRange(all);
        for (var stance = 0; stance < Stances.Names.Length && kept.Count == 0; stance++)
            kept.AddRange(Tagged(level, isEnemy, stance));
    }

    private void PickAgainstComputer(int level)
    {
        var games = playerStats.totalGamesPlayed;
        // The fixed positions only fit the ground of their own level.
        var isDesert = level == DESERT_LEVEL;
        var isSnow = level == SNOW_LEVEL;
        if (tutorialOn)
        {
            Array.Fill(playerPositionsArray, isSnow ? SnowTutorialOwn : TutorialOwn);
            Array.Fill(enemyPositionArray, isSnow ? SnowTutorialOpponent : TutorialOpponent);
        }
        else if (games < easyPositionNumberMatchCount && !isGloryModeOn && (isDesert || isSnow) && spawnObjPlayer.Count > 0)
        {
            StandOnFirstPoint(games);
            for (var i = 0; i < NumPositions; i++)
                enemyPositionArray[i] = isSnow ? SecondLevelList[0] : EarlyPlaces[World.Random.Range(0, 4) == 1 ? 1 : 0];
        }
        else if (buyRifleTutorialOn && isDesert)
        {
            Array.Fill(playerPositionsArray, RifleOwn);
            Array.Fill(enemyPositionArray, RifleOpponent);
        }
        else if (isSnow && games < snowLevelPositionEasy && !isGloryModeOn && spawnObjPlayer.Count > 0)
        {
            Log.Write($"SHADOW Games Played ::  {games} :: // ::  Easy pos Count :: {easyPositionNumberMatchCount} :: // :: snowLevelPositionEasy :: {snowLevelPositionEasy}");
            StandOnFirstPoint(games);
            var first = World.Random.Range(0, 4);
            for (var i = 0; i < NumPositions; i++)
                enemyPositionArray[i] = SecondLevelList[i < 3 ? first + i : World.Random.Range(0, SecondLevelList.Length)];
        }
        else
            Pick((playerPositionsArray, spawnObjPlayer, ComputerTurns), (enemyPositionArray, spawnObjEnemy, ComputerTurns));
    }

    /// <summary>Puts the player on the point whose turn it is to come first.</summary>
    private void StandOnFirstPoint(int games)
    {
        spawnObjPlayer = [.. spawnObjPlayer.OrderBy(point => MathF.Abs(point.Position.X - FirstPoints[games % FirstPoints.Length]))];
        Array.Fill(playerPositionsArray, spawnObjPlayer[0].Position);
    }

    /// <summary>Picks at random from five candidates or more, never the same twice in a row; fewer take turns.</summary>
    private void Pick(params ReadOnlySpan<(Vector3[] Table, List<SceneObject> Candidates, int[][] Turns)> sides)
    {
        Span<int> last = [-1, -1];
        for (var round = 0; round < NumPositions; round++)
        {
            for (var side = 0; side < sides.Length; side++)
            {
                var (table, candidates, turns) = sides[side];
                var count = candidates.Count;
                if (count == 0)
                    continue;

                int next;
                if (count >= 5)
                {
                    do
                        next = World.Random.Range(0, count);
                    while (next == last[side]);
                }
                else
                    next = count < 3 ? round % count : turns[count - 3][round];
                last[side] = next;
                table[round] = candidates[next].Position;
            }
        }
    }
}
