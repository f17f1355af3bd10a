namespace Vostrel.Game;

/// <summary>Why the next level of something cannot be bought yet.</summary>
public static class UpgradeLocks
{
    private const int FirstWithRequirement = 2;
    private const int LastWithRequirement = 11;

    /// <summary>The level that the other parts of a gun must have reached, or 0 when it does not matter.</summary>
    public static int Requirement(int owned) => owned is >= FirstWithRequirement and <= LastWithRequirement ? owned : 0;

    /// <summary>Another part is one level short. With nothing owned a part counts as being at level 1.</summary>
    public static bool FallsShort(int owned, int requirement) => requirement > 0 && owned + 1 == requirement - 1;

    /// <summary>The player owns as much armour of a kind as his rank allows.</summary>
    /// <param name="allowed">Levels by rank.</param>
    public static bool NeedsRank(int[] allowed, int rank, int owned) => owned >= allowed[rank];

    /// <summary>The rank, counted from 1, at which more is allowed than now.</summary>
    public static int UnlockingRank(int[] allowed, int rank)
    {
        for (var next = rank; next < allowed.Length; next++)
        {
            if (allowed[next] != allowed[rank])
                return next + 1;
        }
        return allowed.Length;
    }
}
