namespace Vostrel.Game;

/// <summary>A stretch of a level where soldiers may stand, and how far the player can look to both sides of it.</summary>
/// <param name="From">World x; soldiers stand between From and To.</param>
/// <param name="LockLeft">Local x of the left limit of the view.</param>
public readonly record struct SpawnArea(float From, float To, float LockLeft, int LockRight);

/// <summary>All areas of one level, by the help that the players get.</summary>
public sealed class LevelAreas(string name, string counterKey, SpawnArea open, SpawnArea middle, SpawnArea[] narrow, int[] turns)
{
    public string Name => name;

    /// <summary>Where the level's place in its sequence of areas is stored.</summary>
    public string CounterKey => counterKey;

    /// <summary>Length of the sequence, in matches.</summary>
    public int Turns => turns.Length;

    /// <returns>The number of a narrow area. Any counter will do: it may come from another device.</returns>
    public int AreaInTurn(int counter) => turns[(int)((uint)counter % (uint)turns.Length)];

    /// <param name="number">Counts among the narrow areas; the other modes have one area.</param>
    public SpawnArea Area(int number, bool isNarrow, bool isMiddle) => isNarrow ? narrow[number] : isMiddle ? middle : open;
}
