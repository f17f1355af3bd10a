using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// A match that brought a new rank ends with its ceremony.
public sealed partial class MultiplayerScript
{
    // Of a server that says nothing of them.
    private const int RankCoins = 500, RankCash = 5;

    public RankUpCanvas rankUpCanvas = null!;
    public bool rankUpPanelNextButtonClicked;
    public bool rankUpPanelRematchButtonClicked;

    public void handleRankUpPanelNext() => rankUpPanelNextButtonClicked = true;

    public void handleRankUpPanelRematch() => rankUpPanelRematchButtonClicked = true;

    /// <summary>One frame of the ceremony.</summary>
    public void updateRankUpScreen()
    {
        if (!showRankUpScreenStatus)
            return;
        if (doOnceSetUpRank)
        {
            doOnceSetUpRank = false;
            BeginRankUp();
        }

        ShareWhenAsked();
        if (rankUpPanelNextButtonClicked)
        {
            rankUpPanelNextButtonClicked = false;
            if (Main.buyRifleTutorialOn)
                (Main.buyRifleTutorialOn, Main.buyUpgradeTutorialOn) = (false, true);
            LeaveMatch();
            mainScriptRef.saveProfileForRestore();
            ADsLogic();
        }
        else if (rankUpPanelRematchButtonClicked)
        {
            rankUpPanelRematchButtonClicked = false;
            setResultScreenStatus(false);
            handleMultiplayerMusicSound();
            AskForRematch();
            mainScriptRef.saveProfileForRestore();
        }
    }

    private void BeginRankUp()
    {
        var rank = Main.achievements.levelNumber;
        var gun = Array.IndexOf(Main.gunLockLevels, rank, 1);
        if (gun > 0)
            Stored.SetInt("GunUnlockedThisGame", 1);
        Main.logEventWithParams("RankUp", new Dictionary<string, object> { ["levelid"] = rank.ToString(CultureInfo.InvariantCulture) });

        Main.fuelCount = Math.Max(Main.fuelCount, Main.MAX_FUEL_COUNT);
        Stored.SetInt("TotalFuel", Main.fuelCount);
        Stored.SetString("LastFuelTime", "0");
        var (coins, cash) = PayRank(rank);
        rankUpCanvas.triggerRankUp(rank, coins, cash, !isSinglePlayer && HasEnergyForRematch);
        rankupPanelCanvas.Object.SetActive(true);
        // The map is silent for the ceremony.
        foreach (var source in MusicSources)
            source.Mute = true;
    }

    private (int Coins, int Cash) PayRank(int rank)
    {
        // Two ranks at once are paid as both.
        var isDouble = levelAtStart < rank - 1;
        var steps = isDouble ? 2 * rank - 1 : rank;
        var coins = steps * (mainScriptRef.rankUpCoinsMultiplier is not 0 and var perCoins ? perCoins : RankCoins);
        var cash = steps * (mainScriptRef.rankUpGoldMultiplier is not 0 and var perCash ? perCash : RankCash)
            + Main.rankUpGoldBonus * (isDouble ? 2 : 1);

        Main.SetTotalCoins(Main.GetTotalCoins() + coins);
        Main.SetTotalCash(Main.GetTotalCash() + cash);
        var stats = Main.playerStats;
        stats.SetTotalEarningsSoft(stats.GetTotalEarningsSoft() + coins);
        stats.SetTotalEarningsPremium(stats.GetTotalEarningsPremium() + cash);
        return (coins, cash);
    }
}
