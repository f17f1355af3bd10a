namespace Vostrel.Game;

// Economy: what a new player starts with, prices, and the experience and score of a match.
// Balance.cs overrides xpPerBattle and xpWinBonus from the fifth rank on.
public sealed partial class Main
{
    public static int initialCoins = 12000;
    public static int initialCash = 40;
    public static int initialPills = 3;
    public static int thermalInitialValue = 4;

    /// <summary>Cash for one purchase of energy.</summary>
    public static int energyCost = 8;

    public static int numEnergyPerBuy = 10;

    /// <summary>Cash for one pack of thermal charges.</summary>
    public static int thermalCost = 2;

    public static int thermalIapPackCount = 2;

    /// <summary>Seconds that a thermal charge lasts in a match.</summary>
    public static int thermalTimeCounter = 7;

    /// <summary>Total experience at which each rank ends.</summary>
    public static int[] xpRequired =
    [
        20, 60, 180, 540, 1620, 2916, 5249, 9448, 17006, 30611, 58161, 110506,
        209961, 398926, 757959, 1061142, 1485599, 2079839, 2911774, 4076484, 4076484, 4076484, 4076484,
    ];

    /// <summary>Experience for a finished duel, won or lost, by rank. Duels between friends pay none.</summary>
    public static int[] xpPerBattle =
    [
        10, 15, 23, 34, 51, 81, 130, 207, 332, 531, 902, 1534, 2608, 4434, 7537, 9045, 10854, 13024, 15629, 18755, 18755, 18755, 18755,
    ];

    /// <summary>Extra experience for a win, by rank.</summary>
    public static int[] xpWinBonus =
    [
        5, 8, 11, 17, 25, 61, 97, 156, 249, 398, 902, 1534, 2608, 4434, 7537, 13567, 16280, 19536, 23444, 28132, 28132, 28132, 28132,
    ];

    public static int rankUpGoldBonus = 5;

    // Points of a match's score.
    public static int scoreTimeMultiPlier = 100;
    public static int scoreHeartMultiPlier = 2000;
    public static int scoreLungsMultiPlier = 1800;
    public static int scoreHeadMultiPlier = 1500;
    public static int scorePelvisMultiPlier = 1200;
    public static int scoreTorsoMultiPlier = 800;
    public static int scoreLimbsMultiPlier = 200;
    public static int scoreShotsHitMultiPlier1 = 2500;
    public static int scoreShotsHitMultiPlier2 = 2000;
    public static int scoreShotsHitMultiPlier3 = 1500;
    public static int scoreShotsHitMultiPlier4 = 500;
    public static int scoreRankDiffMultiPlier = 1000;
    public static int scoreFirstBloodMultiPlier = 1000;
    public static int scoreComeBackKillMultiPlier = 1500;
    public static int scoreWinSpreeMultiPlier = 500;
    public static int scoreDominanceMultiPlier = 1500;
    public static int scoreFastestKillMultiPlier = 3000;
    public static int scoreWinBonusMultiPlier = 2000;

    /// <summary>Rounds of the current match: 3, 5 or 11.</summary>
    public int roundSelectedCount = 3;
}
