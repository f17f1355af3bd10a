using Vostrel.Engine;

namespace Vostrel.Game;

// Coins, cash, pills, thermal charges, experience and rank. All but the rank live in the stored settings alone.
public sealed partial class Main
{
    // The top bar clears these when it has shown the new balance.
    public static bool totalCoinsChanged;
    public static bool totalCashChanged;
    public static bool totalPillsChanged;
    public static bool totalThermalOwnedChanged;

    public static int GetTotalCoins() => Stored.GetInt("totalCoins");

    public static void SetTotalCoins(int value)
    {
        Stored.SetInt("totalCoins", value);
        totalCoinsChanged = true;
    }

    /// <summary>Pays coins to the player, and adds them to the profile's total earnings.</summary>
    internal static void EarnCoins(int amount)
    {
        SetTotalCoins(GetTotalCoins() + amount);
        playerStats.SetTotalEarningsSoft(playerStats.GetTotalEarningsSoft() + amount);
    }

    public static int GetTotalCash() => Stored.GetInt("totalCash");

    public static void SetTotalCash(int value)
    {
        Stored.SetInt("totalCash", value);
        totalCashChanged = true;
    }

    /// <summary>Pays cash to the player, and adds it to the profile's total earnings.</summary>
    internal static void EarnCash(int amount)
    {
        SetTotalCash(GetTotalCash() + amount);
        playerStats.SetTotalEarningsPremium(playerStats.GetTotalEarningsPremium() + amount);
    }

    public static int GetTotalPills() => Stored.GetInt("totalPills");

    public static void SetTotalPills(int value)
    {
        Stored.SetInt("totalPills", value);
        totalPillsChanged = true;
    }

    public static int GetTotalThermalOwned() => Stored.GetInt("totalThermalOwned");

    public static void SetTotalThermalOwned(int value)
    {
        Stored.SetInt("totalThermalOwned", value);
        totalThermalOwnedChanged = true;
    }

    /// <summary>Experience collected within the current rank.</summary>
    public static int GetTotalXP() => Stored.GetInt("totalXP");

    /// <summary>Sets the experience within the current rank, which may bring the player to the next one.</summary>
    public static void SetTotalXP(int value) => CheckLevelUp(value);

    public static int GetLevelNumber() => Stored.GetInt("levelNumber");

    /// <summary>Sets a rank and its experience directly, without the check for the next rank.</summary>
    public static void RestoreRank(int levelNumber, int xp)
    {
        levelNumber = Math.Clamp(levelNumber, 0, Achievements.NumRanks - 1);
        Stored.SetInt("levelNumber", levelNumber);
        Stored.SetInt("totalXP", xp);
        achievements.levelNumber = levelNumber;
    }

    /// <summary>
    /// Stores the experience and raises the player by one rank at most. What is left over counts from the next call on.
    /// At the highest rank nothing is stored.
    /// </summary>
    public static void CheckLevelUp(int value)
    {
        var rank = achievements.levelNumber;
        if (rank >= achievements.MAX_LEVEL_NUMBER - 1)
            return;

        Log.Write("$$$$$ 2");
        var step = rank == 0 ? xpRequired[0] : xpRequired[rank] - xpRequired[rank - 1];
        if (value < step)
        {
            Stored.SetInt("totalXP", value);
            return;
        }

        Stored.SetInt("totalXP", value - step);
        SetLevelUp(true);
        achievements.levelNumber++;
        Stored.SetInt("levelNumber", achievements.levelNumber);
        RankReward.IsDue = true;
    }

    /// <param name="val">Not used: a rank only ever goes up.</param>
    public static void SetLevelUp(bool val) => achievements.levelUp = true;
}
