namespace Vostrel.Game;

/// <summary>How the computer opponent's level follows the player's matches.</summary>
public static class BotDifficulty
{
    private const int Streak = 3;
    private const int FirstFloor = 5;
    private const int LastFloor = 20;

    /// <summary>
    /// Three wins in a row raise the level by one. Below level 5, a single loss lowers it by one. From there on it takes
    /// three losses in a row, and the level never falls below the highest of 5, 10, 15 and 20 that was reached.
    /// </summary>
    /// <remarks>A streak that has had its effect is counted from zero again.</remarks>
    public static int After(int level, ref int wins, ref int losses)
    {
        level = Math.Max(level, 0);
        var isBeginner = level < FirstFloor;
        var floor = isBeginner ? 0 : Math.Min(level / 5 * 5, LastFloor);
        if (wins >= Streak)
        {
            wins = 0;
            level++;
        }
        if (losses >= (isBeginner ? 1 : Streak))
        {
            losses = 0;
            level = Math.Max(level - 1, floor);
        }
        return level;
    }
}
