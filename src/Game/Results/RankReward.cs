using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The reward for a new rank. It is paid once: at the ceremony, or in the lobby if the game was closed before that.</summary>
internal static class RankReward
{
    internal const string DueKey = "RankRewardDue";

    // Defaults, where the game data has no values.
    private const int RankCoins = 500, RankCash = 5;

    public static bool IsDue
    {
        get => Stored.GetBool(DueKey);
        set => Stored.SetBool(DueKey, value);
    }

    /// <summary>A rank has opened a rifle that the player hasn't yet looked for in the armoury.</summary>
    public static bool HasOpenedRifle
    {
        get => Stored.GetBool("GunUnlockedThisGame");
        set => Stored.SetBool("GunUnlockedThisGame", value);
    }

    /// <param name="isDouble">The player rose by two ranks at once, and both are paid.</param>
    public static (int Coins, int Cash) Pay(bool isDouble = false)
    {
        IsDue = false;
        var rank = Main.achievements.levelNumber;
        if (Array.IndexOf(Main.gunLockLevels, rank, 1) > 0)
            HasOpenedRifle = true;

        Main.FillEnergy();

        var steps = isDouble ? 2 * rank - 1 : rank;
        var coins = steps * (Main.instance.rankUpCoinsMultiplier is not 0 and var perCoins ? perCoins : RankCoins);
        var cash = steps * (Main.instance.rankUpGoldMultiplier is not 0 and var perCash ? perCash : RankCash)
            + Main.rankUpGoldBonus * (isDouble ? 2 : 1);
        Main.EarnCoins(coins);
        Main.EarnCash(cash);
        return (coins, cash);
    }
}
