namespace Vostrel.Game;

/// <summary>Game-data document 1: rewards, ranks, packs, advertisements, and which versions of the others to use.</summary>
/// <remarks>What Main.Unread.cs takes over from it has no effect.</remarks>
public sealed class CZozadiData1
{
    public int scoreTimeMultiPlier = 100;
    public int scoreHeartMultiPlier = 2000;
    public int scoreLungsMultiPlier = 1800;
    public int scoreHeadMultiPlier = 1500;
    public int scorePelvisMultiPlier = 1200;
    public int scoreTorsoMultiPlier = 800;
    public int scoreLimbsMultiPlier = 200;
    public int scoreShotsHitMultiPlier1 = 2500;
    public int scoreShotsHitMultiPlier2 = 2000;
    public int scoreShotsHitMultiPlier3 = 1500;
    public int scoreShotsHitMultiPlier4 = 500;
    public int scoreRankDiffMultiPlier = 1000;
    public int scoreFirstBloodMultiPlier = 1000;
    public int scoreComeBackKillMultiPlier = 1500;
    public int scoreWinSpreeMultiPlier = 500;
    public int scoreDominanceMultiPlier = 1500;
    public int scoreFastestKillMultiPlier = 3000;
    public int scoreWinBonusMultiPlier = 2000;
    public int thirtythreeWinMatchesCount = 20;
    public int sixtysixWinMatchesCount = 40;
    public int triggerNotificationDialogMatches = 4;

    [AtLeast(23)]
    public List<int> guardsRankLockLevel = [];

    [AtLeast(23)]
    public List<int> vestsRankLockLevel = [];

    [AtLeast(23)]
    public List<int> helmetRankLockLevel = [];

    [AtLeast(23)]
    public List<int> xpPerBattle = [];

    [AtLeast(23)]
    public List<int> xpRequired = [];

    [AtLeast(23)]
    public List<int> xpWinBonus = [];

    public int winBonusValue = 500;
    public int headShotBonusValue = 500;
    public int rankBonusValue = 500;
    public int rankUpGoldBonus = 5;

    // The store's tables may be incomplete: entries that are missing keep their value.
    [Within(0, 100)]
    public List<int> goldDiscountVal = [];

    [Within(0, 100)]
    public List<int> coinsDiscountVal = [];

    [Within(0, 100)]
    public List<int> pillsDiscountVal = [];

    public float losePercentage = 0.4f;

    [AtLeast(3)]
    public List<int> StanceTimer = [];

    [AtLeast(3)]
    public List<int> StanceCost = [];

    public int bubblesOn;
    public int sessionsBeforeBubbles = 2;
    public int bubblesTriggeredUpon = 2;
    public int consecutiveTriggers = 2;
    public int bubblesNoEnergy;
    public int advertOn;
    public int sessionsBeforeAd = 2;
    public int adTriggeredUpon = 2;
    public int consecutiveAdTriggers = 1;
    public int subsequentAdTriggers = 1;
    public int secsBetweenAds = 30;
    public int thermalOnVideoAd = 1;
    public int FACEBOOK_CONNECTED_GOLD = 25;
    public int sessionsBeforeRewardedAd = 2;
    public int adRewardValue = 3;

    public List<int> goldIAP = [];

    public List<int> pillsIAP = [];

    public List<int> pillsCostGold = [];

    public int thermalIapPackCount = 2;
    public int subsequentTriggers = 1;

    public List<int> coinsIAP = [];

    public int maxFuelCount = 10;
    public int maxFuelCountStance = 20;
    public int SD2;
    public int SD3;
    public int SD4;
    public int SD5;
}
