namespace Vostrel.Game;

/// <summary>Game-data document 2: guns for sale, the computer opponent, what a new player gets, and waiting times.</summary>
public sealed class CZozadiData2
{
    [AtLeast(25)]
    [Within(0, 300)]
    public List<int> nextKillTimeArray = [];

    [AtLeast(25)]
    [Within(1, 1000)]
    public List<int> opponentHealthArray = [];

    [AtLeast(25)]
    [Within(1, 1000)]
    public List<int> opponentPowerArray = [];

    [AtLeast(24)]
    [Within(0, 60)]
    public List<float> fireRateArray = [];

    [AtLeast(25)]
    [Within(0, 60)]
    public List<int> reloadTimeArray = [];

    [AtLeast(26)]
    [Within(1, 100)]
    public List<int> capacityArray = [];

    [AtLeast(Main.NumGuns)]
    public List<int> gunLockLevels = [];

    [AtLeast(2 * Main.NumGuns)]
    [Within(1, 60)]
    public List<float> minMaxFOVForGuns = [];

    [AtLeast(4)]
    public List<int> scopeMaxFOVMatchesZuzozure = [];

    [AtLeast(6)]
    public List<int> scopeMaxFOVMatchesScott = [];

    [AtLeast(8)]
    public List<int> scopeMaxFOVMatchesMarksman = [];

    [AtLeast(10)]
    public List<int> scopeMaxFOVMatchesVozuveza = [];

    [AtLeast(13)]
    public List<int> scopeMaxFOVMatchesT7 = [];

    [AtLeast(4)]
    public List<int> stabilityMaxMatchesZuzozure = [];

    [AtLeast(6)]
    public List<int> stabilityMaxMatchesScott = [];

    [AtLeast(8)]
    public List<int> stabilityMaxMatchesMarksman = [];

    [AtLeast(10)]
    public List<int> stabilityMaxMatchesVozuveza = [];

    [AtLeast(13)]
    public List<int> stabilityMaxMatchesT7 = [];

    public int initialCoins = 12000;
    public int initialCash = 40;
    public int initialPills = 3;
    public int initialEnergy = 10;
    public int energyRefillTime = 10;
    public int energyCost = 8;
    public int thermalCost = 2;
    public int energyPerMatch = 3;
    public int thermalInitialValue = 4;
    public int thermalTimeCounter = 7;

    [AtLeast(3)]
    public List<int> windDifficultyWinsMatchesTutorial = [];

    [AtLeast(3)]
    public List<int> windDifficultyAfterTutorial = [];

    public int winsUntilWind = 5;
    public int winsUntilScopeTutorial = 7;

    [AtLeast(Main.NumGuns)]
    public List<int> GunsCost = [];

    public int rifleBuyTutorialLevelId = 1;

    // These two may be incomplete: entries that are missing keep their value.
    public List<int> TimeDateData = [];
    public List<int> PremiumCurrencyData = [];
}
