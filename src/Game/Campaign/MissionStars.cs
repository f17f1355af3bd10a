using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The stars of a mission: one for success, one for missing no shot, one for a headshot.</summary>
internal static class MissionStars
{
    /// <summary>What each star is given for.</summary>
    public static readonly string[] Terms = ["Mission complete", "No shot missed", "A hit in the head"];

    /// <returns>By star, whether it was earned.</returns>
    public static bool[] Earned(bool hasWon, int shots, int hits, bool hasHeadShot) => [hasWon, hasWon && shots <= hits, hasWon && hasHeadShot];

    /// <returns>By star, whether any success so far has earned it.</returns>
    public static bool[] Kept(int mission)
    {
        var stored = World.Current.Settings;
        // Earlier versions store only the number of stars, and the player may still use one on another computer.
        var earlier = stored.GetInt($"MissionStars_{mission}");
        return [.. Terms.Select((_, star) => star < earlier || stored.GetInt(Key(mission, star)) == 1)];
    }

    public static void Keep(int mission, bool[] earned)
    {
        for (var star = 0; star < earned.Length; star++)
        {
            if (earned[star])
                World.Current.Settings.SetInt(Key(mission, star), 1);
        }
    }

    /// <summary>Each star has a key of its own: where two saved games are merged, the higher number stays.</summary>
    private static string Key(int mission, int star) => $"MissionStar{star}_{mission}";
}
