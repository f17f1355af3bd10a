using Vostrel.Engine;

namespace Vostrel.Game;

// Applies the five game-data documents, which hold the game's balance, each whole or not at all.
public sealed partial class Main
{
    // Versions of documents 2 to 5 that the server offers. Up to 1, the copies that ship with the game are used.
    public int targetData2 { get; private set; }
    public int targetData3 { get; private set; }
    public int targetData4 { get; private set; }
    public int targetData5 { get; private set; }

    /// <summary>1 makes matchmaking pair only players of the same league, in duels.</summary>
    public int matchmakingEnable { get; private set; }

    // Games after which matchmaking no longer keeps a beginner away from other players.
    public int numMatchesBotGlory { get; private set; }
    public int numMatchesBotPvp { get; private set; }

    public int energyPerMatchGlory { get; private set; }

    // Energy and thermal charges that the shop gives for a rewarded advertisement.
    public int LifeAdRefill { get; private set; }
    public int ThermalAdRefill { get; private set; }

    public List<COrvikGloryModeScoreHelper> gloryScores = [];
    public float gloryReloadTime;

    /// <summary>Length of a Glory match, in seconds of the room's shared clock.</summary>
    public double gloryDuration;

    // Matches between two interstitial advertisements.
    public int TotalPVPADsCounter;
    public int TotalGloryAdsCounter;
    public int TotalPWFADsCounter;

    /// <summary>Matchmaking timeout of a duel, in seconds; then the computer steps in. Shorter for beginners, and when nobody else is online.</summary>
    public int matchmakingWaitTime = 10;

    // Reward for a new rank, multiplied by the rank's number.
    public int rankUpCoinsMultiplier;
    public int rankUpGoldMultiplier;

    /// <summary>Applies all five documents as they ship with the game.</summary>
    internal void ApplyShippedValues()
    {
        ApplyValuesFromServerData1(GameDataDocument.ReadShipped<CZozadiData1>(1));
        ApplyValuesFromServerData2(GameDataDocument.ReadShipped<CZozadiData2>(2));
        ApplyValuesFromServerData3(GameDataDocument.ReadShipped<CZozadiData3>(3));
        ApplyValuesFromServerData4(GameDataDocument.ReadShipped<CZozadiData4>(4));
        ApplyValuesFromServerData5(GameDataDocument.ReadShipped<CZozadiData5>(5));
    }

    public void ApplyValuesFromServerData1(CZozadiData1 data)
    {
        if (!IsValid(1, data))
            return;

        scoreTimeMultiPlier = data.scoreTimeMultiPlier;
        scoreHeartMultiPlier = data.scoreHeartMultiPlier;
        scoreLungsMultiPlier = data.scoreLungsMultiPlier;
        scoreHeadMultiPlier = data.scoreHeadMultiPlier;
        scorePelvisMultiPlier = data.scorePelvisMultiPlier;
        scoreTorsoMultiPlier = data.scoreTorsoMultiPlier;
        scoreLimbsMultiPlier = data.scoreLimbsMultiPlier;
        scoreShotsHitMultiPlier1 = data.scoreShotsHitMultiPlier1;
        scoreShotsHitMultiPlier2 = data.scoreShotsHitMultiPlier2;
        scoreShotsHitMultiPlier3 = data.scoreShotsHitMultiPlier3;
        scoreShotsHitMultiPlier4 = data.scoreShotsHitMultiPlier4;
        scoreRankDiffMultiPlier = data.scoreRankDiffMultiPlier;
        scoreFirstBloodMultiPlier = data.scoreFirstBloodMultiPlier;
        scoreComeBackKillMultiPlier = data.scoreComeBackKillMultiPlier;
        scoreWinSpreeMultiPlier = data.scoreWinSpreeMultiPlier;
        scoreDominanceMultiPlier = data.scoreDominanceMultiPlier;
        scoreFastestKillMultiPlier = data.scoreFastestKillMultiPlier;
        scoreWinBonusMultiPlier = data.scoreWinBonusMultiPlier;
        thirtythreeWinMatchesCount = data.thirtythreeWinMatchesCount;
        sixtysixWinMatchesCount = data.sixtysixWinMatchesCount;
        triggerNotificationDialogMatches = data.triggerNotificationDialogMatches;
        guardsRankLockLevel = [.. data.guardsRankLockLevel];
        vestsRankLockLevel = [.. data.vestsRankLockLevel];
        helmetRankLockLevel = [.. data.helmetRankLockLevel];
        xpPerBattle = [.. data.xpPerBattle];
        xpRequired = [.. data.xpRequired];
        xpWinBonus = [.. data.xpWinBonus];
        winBonusValue = data.winBonusValue;
        headShotBonusValue = data.headShotBonusValue;
        rankBonusValue = data.rankBonusValue;
        rankUpGoldBonus = data.rankUpGoldBonus;
        goldDiscountVal = FillMissing(data.goldDiscountVal, goldDiscountVal);
        coinsDiscountVal = FillMissing(data.coinsDiscountVal, coinsDiscountVal);
        pillsDiscountVal = FillMissing(data.pillsDiscountVal, pillsDiscountVal);
        losePercentage = data.losePercentage;
        StanceTimer = [.. data.StanceTimer];
        StanceCost = [.. data.StanceCost];
        bubblesOn = data.bubblesOn;
        sessionsBeforeBubbles = data.sessionsBeforeBubbles;
        bubblesTriggeredUpon = data.bubblesTriggeredUpon;
        consecutiveTriggers = data.consecutiveTriggers;
        bubblesNoEnergy = data.bubblesNoEnergy;
        advertOn = data.advertOn;
        sessionsBeforeAd = data.sessionsBeforeAd;
        adTriggeredUpon = data.adTriggeredUpon;
        consecutiveAdTriggers = data.consecutiveAdTriggers;
        subsequentAdTriggers = data.subsequentAdTriggers;
        secsBetweenAds = data.secsBetweenAds;
        thermalOnVideoAd = data.thermalOnVideoAd;
        FACEBOOK_CONNECTED_GOLD = data.FACEBOOK_CONNECTED_GOLD;
        sessionsBeforeRewardedAd = data.sessionsBeforeRewardedAd;
        adRewardValue = data.adRewardValue;
        goldIAP = FillMissing(data.goldIAP, goldIAP);
        pillsIAP = FillMissing(data.pillsIAP, pillsIAP);
        pillsCostGold = FillMissing(data.pillsCostGold, pillsCostGold);
        thermalIapPackCount = data.thermalIapPackCount;
        subsequentTriggers = data.subsequentTriggers;
        coinsIAP = FillMissing(data.coinsIAP, coinsIAP);
        maxFuelCount = data.maxFuelCount;
        MAX_FUEL_COUNT = maxFuelCount;
        maxFuelCountStance = data.maxFuelCountStance;

        targetData2 = data.SD2;
        targetData3 = data.SD3;
        targetData4 = data.SD4;
        targetData5 = data.SD5;
    }

    public void ApplyValuesFromServerData2(CZozadiData2 data)
    {
        if (!IsValid(2, data))
            return;

        UpgradeTimers.TakeOver(data.TimeDateData, UpgradeTimers.TimeDateData);
        UpgradeTimers.TakeOver(data.PremiumCurrencyData, UpgradeTimers.PremiumCurrencyData);
        nextKillTimeArray = [.. data.nextKillTimeArray];
        opponentHealthArray = [.. data.opponentHealthArray];
        opponentPowerArray = [.. data.opponentPowerArray];
        fireRateArray = [.. data.fireRateArray];
        reloadTimeArray = [.. data.reloadTimeArray];
        capacityArray = [.. data.capacityArray];
        gunLockLevels = [.. data.gunLockLevels];
        minMaxFOVForGuns = [.. data.minMaxFOVForGuns];
        scopeMaxFOVMatchesZuzozure = [.. data.scopeMaxFOVMatchesZuzozure];
        scopeMaxFOVMatchesScott = [.. data.scopeMaxFOVMatchesScott];
        scopeMaxFOVMatchesMarksman = [.. data.scopeMaxFOVMatchesMarksman];
        scopeMaxFOVMatchesVozuveza = [.. data.scopeMaxFOVMatchesVozuveza];
        scopeMaxFOVMatchesT7 = [.. data.scopeMaxFOVMatchesT7];
        stabilityMaxMatchesZuzozure = [.. data.stabilityMaxMatchesZuzozure];
        stabilityMaxMatchesScott = [.. data.stabilityMaxMatchesScott];
        stabilityMaxMatchesMarksman = [.. data.stabilityMaxMatchesMarksman];
        stabilityMaxMatchesVozuveza = [.. data.stabilityMaxMatchesVozuveza];
        stabilityMaxMatchesT7 = [.. data.stabilityMaxMatchesT7];
        initialCoins = data.initialCoins;
        initialCash = data.initialCash;
        initialPills = data.initialPills;
        initialEnergy = data.initialEnergy;
        energyRefillTime = data.energyRefillTime;
        energyCost = data.energyCost;
        thermalCost = data.thermalCost;
        energyPerMatch = data.energyPerMatch;
        thermalInitialValue = data.thermalInitialValue;
        thermalTimeCounter = data.thermalTimeCounter;
        windDifficultyWinsMatchesTutorial = [.. data.windDifficultyWinsMatchesTutorial];
        windDifficultyAfterTutorial = [.. data.windDifficultyAfterTutorial];
        winsUntilWind = data.winsUntilWind;
        winsUntilScopeTutorial = data.winsUntilScopeTutorial;
        GunsCost = [.. data.GunsCost];
        rifleBuyTutorialLevelId = data.rifleBuyTutorialLevelId;
        Log.Write($"%%% thermalCost {thermalCost}");
    }

    public void ApplyValuesFromServerData3(CZozadiData3 data)
    {
        if (!IsValid(3, data))
            return;

        for (var gun = 0; gun < NumGuns; gun++)
        {
            for (var part = 0; part < NumUpgradeableParts; part++)
            {
                for (var level = 0; level < MaxUpgradeLevels; level++)
                {
                    var gains = data.gundata.m_lstOfGuns[gun].m_lstOfItems[part].m_lstOfItems[level].m_lstOFSubitems;
                    for (var parameter = 0; parameter < NumParameters; parameter++)
                        GunParameters[gun, part, level, parameter] = gains[parameter];
                }
            }
        }
    }

    public void ApplyValuesFromServerData4(CZozadiData4 data)
    {
        if (!IsValid(4, data))
            return;

        ForEachGunLevel((gun, part, level) =>
            GunsUpgradeCostData[gun, part, level] = data.GunsUpgradeCostData.Gun[gun].Level[part].m_UpgradeCost[level]);
        Fill(ArmorData, (level, column) => data.ArmorData.m_lstOfArmor[level].m_data[column]);
        Fill(ArmorCost, (level, piece) => data.ArmorCost.m_lstOfArmor[level].m_data[piece]);
        Fill(GunSkinPercentage, (gun, skin) => data.GunSkinPercentage.m_keys[gun].m_values[skin]);
        Fill(GunSkinTimer, (gun, skin) => data.GunSkinTimer.m_keys[gun].m_values[skin]);
        Fill(GunDefaultValues, (gun, parameter) => data.GunDefaultValues.m_lstOfGuns[gun].Values[parameter]);
    }

    public void ApplyValuesFromServerData5(CZozadiData5 data)
    {
        if (!IsValid(5, data))
            return;

        if (CLeagueManager.instance is { } ladder)
            ladder.leagues = data.allLeagueData;
        else
            Log.Write("There is no league manager to take over the ladder.");

        gloryScores = data.gloryScores;
        EnergyAdCooldown = data.energyAdCooldown;
        ThermalAdCooldown = data.thermalAdCooldown;
        TotalPVPADsCounter = data.TotalPVPADsCounter;
        TotalGloryAdsCounter = data.TotalGloryAdsCounter;
        TotalPWFADsCounter = data.TotalPWFADsCounter;
        matchmakingWaitTime = data.matchmakingWaitTime;
        rankUpCoinsMultiplier = data.rankUpCoinsMultiplier;
        rankUpGoldMultiplier = data.rankUpGoldMultiplier;
        gloryReloadTime = data.gloryMatchReloadTime;
        gloryCutSceneAnimSpeed = data.gloryMatchCutsceneTime;
        gloryDuration = data.gloryMatchDuration;
        missionEnable = data.missionEnable;
        adsEnable = data.adsEnable;
        matchmakingEnable = data.matchmakingBucketEnable;
        liveGads = data.liveGads;
        numMatchesBotGlory = data.numMatchesBotGlory;
        numMatchesBotPvp = data.numMatchesBotPvp;
        energyPerMatchGlory = data.energyPerMatchGlory;
        LifeAdRefill = data.LivesRefillAd;
        ThermalAdRefill = data.ThermalRefillAd;
    }

    /// <summary>Refuses a document that is incomplete, and replaces single numbers that are out of range with the built-in ones.</summary>
    private static bool IsValid<T>(int number, T document) where T : class
    {
        var fault = GameDataDocument.FindFault(document, document.GetType().Name);
        if (fault != null)
        {
            Log.WriteError($"A game-data document is not applied: {fault}.");
            return false;
        }

        if (BuiltInValues.Restore(document, () => GameDataDocument.ReadShipped<T>(number)) is var count and > 0)
            Log.WriteError($"Game-data document {number} has {count} numbers out of range.");
        return true;
    }

    private static int[] FillMissing(List<int> values, int[] known) => [.. values, .. known.Skip(values.Count)];

    private static void Fill<T>(T[,] table, Func<int, int, T> value)
    {
        for (var row = 0; row < table.GetLength(0); row++)
        {
            for (var column = 0; column < table.GetLength(1); column++)
                table[row, column] = value(row, column);
        }
    }
}
