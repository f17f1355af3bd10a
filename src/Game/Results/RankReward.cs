using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>What a new rank brings, once: at its ceremony, or in the lobby when the window was closed before that.</summary>
internal static class RankReward
{
    internal const string DueKey = "RankRewardDue";

    // Where the game data names none.
    private const int RankCoins = 500, RankCash = 5;

    public static bool IsDue
    {
        get => Stored.GetInt(DueKey) == 1;
        set => Stored.SetInt(DueKey, value ? 1 : 0);
    }

    private static StoredSettings Stored => World.Current.Settings;

    /// <param name="isDouble">Two ranks at once are paid as both.</param>
    public static (int Coins, int Cash) Pay(bool isDouble = false)
    {
        IsDue = false;
        var rank = Main.achievements.levelNumber;
        if (Array.IndexOf(Main.gunLockLevels, rank, 1) > 0)
            Stored.SetInt("GunUnlockedThisGame", 1);

        Main.fuelCount = Math.Max(Main.fuelCount, Main.MAX_FUEL_COUNT);
        Stored.SetInt("TotalFuel", Main.fuelCount);
        Stored.SetString("LastFuelTime", "0");

        var steps = isDouble ? 2 * rank - 1 : rank;
        var coins = steps * (Main.instance.rankUpCoinsMultiplier is not 0 and var perCoins ? perCoins : RankCoins);
        var cash = steps * (Main.instance.rankUpGoldMultiplier is not 0 and var perCash ? perCash : RankCash)
            + Main.rankUpGoldBonus * (isDouble ? 2 : 1);
        Main.EarnCoins(coins);
        Main.SetTotalCash(Main.GetTotalCash() + cash);
        var stats = Main.playerStats;
        stats.SetTotalEarningsPremium(stats.GetTotalEarningsPremium() + cash);
        return (coins, cash);
    }
}
