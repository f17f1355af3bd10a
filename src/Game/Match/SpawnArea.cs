namespace Vostrel.Game;

/// <summary>A stretch of a level where soldiers may stand, and how far the player can look to both sides of it.</summary>
/// <param name="From">World x; soldiers stand between the two.</param>
/// <param name="LockLeft">Local x of the left limit of the view.</param>
public readonly record struct SpawnArea(float From, float To, float LockLeft, int LockRight);

/// <summary>All areas of one level, by the help that the players get.</summary>
public sealed class LevelAreas(string name, string counterKey, SpawnArea open, SpawnArea middle, SpawnArea[] narrow, int[] turns)
{
    /// <summary>In the order in which their counters are kept.</summary>
    public static readonly IReadOnlyList<(int Level, LevelAreas Areas)> All =
    [
        (Main.DESERT_LEVEL, new("DESERT", "desertAreaSequenceCounter",
            new(-90, 130, -200, 280),
            new(-40, 55, -130, 170),
            [new(70, 130, 0, 200), new(30, 70, -35, 150), new(-10, 30, -78, 112), new(-50, -10, -130, 55), new(-130, -50, -200, 10)],
            [2, 0, 4, 3, 1, 0, 2, 4, 1, 3, 0, 2, 1, 3, 4])),
        (Main.INDUSTRY_LEVEL, new("INDUSTRY", "industryAreaSequenceCounter",
            new(-101, 56, -170, 250),
            new(-50, 5, -130, 170),
            [new(-118, -18, -75, 105), new(-50, 20, -75, 195), new(0, 70, -25, 215), new(18, 118, 0, 320)],
            [2, 3, 1, 0, 1, 0, 2, 3, 0, 2, 3, 1])),
        (Main.DOWNTOWN_LEVEL, new("DOWNTOWN", "downtownAreaSequenceCounter",
            new(-131, 66, -250, 230),
            new(-70, 15, -150, 150),
            [new(-131, -80, -225, 31), new(-80, -40, -150, 85), new(-40, 0, -90, 135), new(-10, 30, -60, 178), new(0, 66, -12, 188)],
            [2, 1, 4, 3, 0, 1, 4, 3, 0, 2, 0, 2, 3, 1, 4])),
        (Main.RUINS_LEVEL, new("RUINS", "ruinsAreaSequenceCounter",
            new(-105, 70, -200, 225),
            new(-50, 20, -110, 150),
            [new(-106, -30, -178, 85), new(-50, 20, -110, 130), new(0, 60, -100, 170), new(20, 107, -80, 260)],
            [2, 1, 3, 0, 1, 3, 0, 2, 0, 2, 1, 3])),
        (Main.SNOW_LEVEL, new("SNOW", "snowAreaSequenceCounter",
            new(-106, 114, -377, 400),
            new(-20, 50, -52, 280),
            [new(-106, -60, -490, 90), new(-60, -20, -164, 115), new(-20, 20, -30, 180), new(20, 65, 6, 285), new(65, 114, 70, 430)],
            [2, 3, 1, 0, 4, 3, 1, 4, 0, 2, 4, 0, 2, 3, 1])),
    ];

    public string Name => name;

    /// <summary>Where the level's place in its sequence of areas is stored.</summary>
    public string CounterKey => counterKey;

    /// <summary>Matches until the sequence begins again.</summary>
    public int Turns => turns.Length;

    public static LevelAreas? Of(int level)
    {
        foreach (var (id, areas) in All)
        {
            if (id == level)
                return areas;
        }
        return null;
    }

    /// <returns>The number of a narrow area. Any counter will do: it may come from another device.</returns>
    public int AreaInTurn(int counter) => turns[(int)((uint)counter % (uint)turns.Length)];

    /// <param name="number">Counts among the narrow areas; the other modes have one area.</param>
    public SpawnArea Area(int number, bool isNarrow, bool isMiddle) => isNarrow ? narrow[number] : isMiddle ? middle : open;
}
