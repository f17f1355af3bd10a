using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>How well a mission was done: one star for success, one for no wasted round, one for a hit in the head.</summary>
internal static class MissionStars
{
    /// <summary>What each star is given for.</summary>
    public static readonly string[] Terms = ["Mission complete", "No shot missed", "A hit in the head"];

    /// <returns>By star, whether it was earned.</returns>
    public static bool[] Earned(bool hasWon, int shots, int hits, bool hasHeadShot) => [hasWon, hasWon && shots <= hits, hasWon && hasHeadShot];

    public static int Best(int mission) => World.Current.Settings.GetInt(Key(mission));

    public static void Keep(int mission, int stars) => World.Current.Settings.SetInt(Key(mission), Math.Max(stars, Best(mission)));

    private static string Key(int mission) => $"MissionStars_{mission}";
}
