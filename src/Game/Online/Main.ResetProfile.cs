using Vostrel.Engine;

namespace Vostrel.Game;

// Resets this device's progress to that of a new player.
public sealed partial class Main
{
    internal static readonly (string Stars, int Count)[] StarAchievements =
    [
        ("oneStar", Achievements.TOTAL_ONE_STAR_ACHV),
        ("twoStar", Achievements.TOTAL_TWO_STAR_ACHV),
        ("threeStar", Achievements.TOTAL_THREE_STAR_ACHV),
    ];

    private static readonly string[] ProgressKeys =
    [
        "achievedStars", "oneStarCurrentCounter", "twoStarCurrentCounter", "threeStarCurrentCounter",
        "tutorialOn", "buyUpgradeTutorialDone", "buyRifleTutorialDone", "windDistancetutorialOn", "EnergyTutorial",
        "scopeTutorialIsActivated", "SubsTrigger", "PlayerGamesPlayedCtr", "WinSpree", "buyUpgradeTutorialOn", "buyRifleTutorialOn",
        RankReward.DueKey, MultiplayerScript.CoinsDueKey, Play_With_Friends.Lesson, logicScript.WindLesson,
        BotAI.LevelKey, "Gun1UnlockShown", "Gun2UnlockShown", "Gun3UnlockShown", "Gun4UnlockShown",
    ];

    public void resetProfile()
    {
        RestoreRank(0, 0);
        SetTotalCoins(initialCoins);
        SetTotalCash(initialCash);
        SetTotalPills(initialPills);
        SetTotalThermalOwned(thermalInitialValue);
        ResetStatistics();
        ResetOwnedItems();
        UpgradeTimers.Reset();
        ResetProgress();

        Log.Write("Fuel Reset to MAX");
        fuelCount = MAX_FUEL_COUNT;
        StoreEnergy();
        promotionFlag = 1;
    }

    private static void ResetStatistics()
    {
        playerStats.SetTotalGamesPlayedinGlory(0);
        playerStats.SetHighestKillsinGlory(0);
        playerStats.SetTotalKillsinGlory(0);
        playerStats.SetTotalHeadShotsinGlory(0);
        playerStats.SetTotalGamesPlayed(0);
        playerStats.SetTotalWins(0);
        playerStats.SetTotalKills(0);
        playerStats.SetTotalHeadShots(0);
        playerStats.SetFastestKillTime(PlayerStats.NoKillTime);
        playerStats.SetTotalEarningsSoft(0);
        playerStats.SetTotalEarningsPremium(0);
    }

    private void ResetOwnedItems()
    {
        currentGunId = currentEquippedGunId = GUN_AP;
        InitializeGunsOwnedData();
        // The first gun is owned, whatever is stored.
        Stored.SetBool("GunsOwned0", false);
        LoadGunsOwnedData();
        InitializeArmorOwnedData();
        LoadArmorOwnedData();
        InitializeStanceOwnedData();
        // A rental left in memory would come back with the next save.
        LoadStanceOwnedData();
        EndSkinRentals();
        MAX_FUEL_COUNT = maxFuelCount;
    }

    private static void EndSkinRentals()
    {
        skin1BonusOn = skin2BonusOn = skin3BonusOn = false;
        for (var gun = 0; gun < NumGuns; gun++)
        {
            for (var skin = 1; skin <= NumSkins; skin++)
                Stored.SetBool($"skin{skin}BonusOn{gun}", false);
        }
    }

    private static void ResetProgress()
    {
        COrvikNetworkManager.ResetLists();
        foreach (var key in ProgressKeys.Concat(Guns.All.Select(gun => gun.UnlockKey).OfType<string>()))
            Stored.SetInt(key, 0);
        RankReward.HasOpenedRifle = false;
        tutorialOn = tutorialFirstPlayOn = true;
        windDistancetutorialOn = scopeTutorialIsActivated = false;
        currentAILevel = last3MatchesWinCount = last3MatchesLoseCount = 0;
        achievements.LoadAchievementsData();

        Array.Clear(numMatchesFovSS);
        Array.Clear(numMatchesStabilitySS);
        numMatchesWindDistance = 0;
        Stored.SetInt("numMatchesWindDistance", 0);
    }
}
