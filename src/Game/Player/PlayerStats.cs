using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The player's lifetime statistics. Every change is stored at once; earnings and spending live in the stored settings alone.</summary>
public sealed class PlayerStats
{
    public const int NO_DATA = -1;
    public const int MATCH_LOST = 0;
    public const int MATCH_WON = 1;
    public const int MATCH_ABANDONED = 2;

    private const int NumLevelSlots = 3;
    private const int NumResults = 25;
    private const float FirstRoundTime = 20;
    public const float NoKillTime = 999;

    // Created together on the first run, unless a profile from another device has been loaded before.
    private static readonly string[] FirstRunTotals =
    [
        "totalEarningsPremium", "totalEarningsSoft", "totalExpenditurePremium", "totalExpenditureSoft",
        "totalPremiumExpenditureDeliveries", "totalExpenditureRifles", "totalExpenditureRiflesPremium",
        "totalExpenditureBetaBlockers", "totalExpenditureThermals", "totalExpenditureCoinBoosters",
        "totalMatchesVsBots", "daysSinceInstall", "totalSessions", "totalMinsPlayTime",
    ];

    public int totalWins;
    public int totalKills;
    public int totalShotsFired;
    public int totalHeadShots;
    public int totalGamesPlayed;
    public int totalHitsReceived;
    public int totalBodyShots;
    public int totalLimbsShot;

    /// <summary>Kills that took more than one hit.</summary>
    public int injuredkills;
    public int totalPillsUsed;
    public int[] levelsTotalWins = new int[NumLevelSlots];
    public int[] levelsTotalPlayed = new int[NumLevelSlots];
    public float fastestKillTime;
    public int bestScore;
    public int Glory_totalKills;
    public int Glory_totalHeadShots;
    public int Glory_totalGamesPlayed;
    public int Glory_HighestKills;

    /// <summary>The newest first.</summary>
    public int[] last25MatchWLData = [.. Enumerable.Repeat(NO_DATA, NumResults)];
    public float avgWinRoundTime = FirstRoundTime;
    public float avgLoseRoundTime = FirstRoundTime;

    public void Initialize()
    {
        bestScore = Load("BestScore");
        totalWins = Load("totalWins");
        injuredkills = Load("injuredkills");
        totalPillsUsed = Load("totalpillsused");
        totalKills = Load("totalKills");
        totalShotsFired = Load("totalShotsFired");
        totalHeadShots = Load("totalHeadShots");
        totalGamesPlayed = Load("totalGamesPlayed");
        totalHitsReceived = Load("totalHitsReceived");
        totalBodyShots = Load("totalBodyShots");
        totalLimbsShot = Load("totalLimbsShot");
        fastestKillTime = Load("fastestKillTime", NoKillTime);
        Glory_totalKills = Stored.GetInt("Glory_totalKills");
        Glory_totalHeadShots = Stored.GetInt("Glory_totalHeadShots");
        Glory_totalGamesPlayed = Stored.GetInt("Glory_totalGamesPlayed");
        Glory_HighestKills = Stored.GetInt("Glory_HighestKills");

        for (var slot = 0; slot < NumLevelSlots; slot++)
        {
            levelsTotalWins[slot] = Load($"levelsTotalWins{slot}");
            levelsTotalPlayed[slot] = Load($"levelsTotalPlayed{slot}");
        }

        if (!Stored.Has("last25MatchWLData0"))
        {
            for (var i = 0; i < NumResults; i++)
                Stored.SetInt($"last25MatchWLData{i}", NO_DATA);
        }
        for (var i = 0; i < NumResults; i++)
            last25MatchWLData[i] = Stored.GetInt($"last25MatchWLData{i}");

        avgWinRoundTime = Load("avgWinRoundTime", FirstRoundTime);
        avgLoseRoundTime = Load("avgLoseRoundTime", FirstRoundTime);

        if (!Stored.Has(FirstRunTotals[0]))
        {
            foreach (var key in FirstRunTotals)
                Stored.SetInt(key, 0);
            Stored.SetString("dayOfInstall", StoredDate.ToText(GameClock.Now));
        }
    }

    public void AddTotalWins(int n) => Keep("totalWins", ref totalWins, totalWins + n);

    public void AddTotalKills(int n) => Keep("totalKills", ref totalKills, totalKills + n);

    public void AddTotalShotsFired(int n) => Keep("totalShotsFired", ref totalShotsFired, totalShotsFired + n);

    public void AddTotalHeadShots(int n) => Keep("totalHeadShots", ref totalHeadShots, totalHeadShots + n);

    public void AddTotalGamesPlayed(int n) => Keep("totalGamesPlayed", ref totalGamesPlayed, totalGamesPlayed + n);

    public void AddTotalBodyShots(int n) => Keep("totalBodyShots", ref totalBodyShots, totalBodyShots + n);

    public void AddTotalLimbsShot(int n) => Keep("totalLimbsShot", ref totalLimbsShot, totalLimbsShot + n);

    public void AddInjuredEnemyKills(int n) => Keep("injuredkills", ref injuredkills, injuredkills + n);

    public void AddTotalPillsUsed(int n) => Keep("totalpillsused", ref totalPillsUsed, totalPillsUsed + n);

    public void AddTotalKillsinGlory(int n) => Keep("Glory_totalKills", ref Glory_totalKills, Glory_totalKills + n);

    public void AddTotalHeadShotsinGlory(int n) => Keep("Glory_totalHeadShots", ref Glory_totalHeadShots, Glory_totalHeadShots + n);

    public void AddTotalGamesPlayedinGlory(int n) => Keep("Glory_totalGamesPlayed", ref Glory_totalGamesPlayed, Glory_totalGamesPlayed + n);

    public void SetTotalWins(int value) => Keep("totalWins", ref totalWins, value);

    public void SetTotalKills(int value) => Keep("totalKills", ref totalKills, value);

    public void SetTotalHeadShots(int value) => Keep("totalHeadShots", ref totalHeadShots, value);

    public void SetTotalGamesPlayed(int value) => Keep("totalGamesPlayed", ref totalGamesPlayed, value);

    public void SetTotalKillsinGlory(int value) => Keep("Glory_totalKills", ref Glory_totalKills, value);

    public void SetTotalHeadShotsinGlory(int value) => Keep("Glory_totalHeadShots", ref Glory_totalHeadShots, value);

    public void SetTotalGamesPlayedinGlory(int value) => Keep("Glory_totalGamesPlayed", ref Glory_totalGamesPlayed, value);

    public void SetHighestKillsinGlory(int value) => Keep("Glory_HighestKills", ref Glory_HighestKills, value);

    public void SetFastestKillTime(float value)
    {
        fastestKillTime = value;
        Stored.SetFloat("fastestKillTime", value);
        Log.Write($"Fastest Kill Time:{value.ToString(CultureInfo.InvariantCulture)}");
    }

    /// <summary>Levels without a slot of their own share the first one.</summary>
    public void AddTotalWinsLevels(int level, int n) => AddToLevel(levelsTotalWins, "levelsTotalWins", level, n);

    public void AddTotalPlayedLevels(int level, int n) => AddToLevel(levelsTotalPlayed, "levelsTotalPlayed", level, n);

    public void AddAvgWinRoundTime(float t) => AddTime("avgWinRoundTime", ref avgWinRoundTime, t);

    public void AddAvgLoseRoundTime(float t) => AddTime("avgLoseRoundTime", ref avgLoseRoundTime, t);

    public void UpdateLast25MatchWLData(int result)
    {
        Array.Copy(last25MatchWLData, 0, last25MatchWLData, 1, NumResults - 1);
        last25MatchWLData[0] = result;
        for (var i = 0; i < NumResults; i++)
            Stored.SetInt($"last25MatchWLData{i}", last25MatchWLData[i]);
    }

    public void setBestScore(int score)
    {
        if (Stored.GetInt("BestScore") < score)
            Keep("BestScore", ref bestScore, score);
        Stored.SetInt("LastScore", score);
    }

    public int GetTotalKillsinGlory() => Stored.GetInt("Glory_totalKills");

    public int GetTotalEarningsPremium() => Stored.GetInt("totalEarningsPremium");

    public void SetTotalEarningsPremium(int value) => Stored.SetInt("totalEarningsPremium", value);

    public int GetTotalEarningsSoft() => Stored.GetInt("totalEarningsSoft");

    public void SetTotalEarningsSoft(int value) => Stored.SetInt("totalEarningsSoft", value);

    public int GetTotalExpenditurePremium() => Stored.GetInt("totalExpenditurePremium");

    public void SetTotalExpenditurePremium(int value) => Stored.SetInt("totalExpenditurePremium", value);

    public int GetTotalExpenditureSoft() => Stored.GetInt("totalExpenditureSoft");

    public void SetTotalExpenditureSoft(int value) => Stored.SetInt("totalExpenditureSoft", value);

    public int GetTotalExpenditurePremiumDeliveries() => Stored.GetInt("totalPremiumExpenditureDeliveries");

    public void SetTotalExpenditurePremiumDeliveries(int value) => Stored.SetInt("totalPremiumExpenditureDeliveries", value);

    public int GetTotalExpenditureRifles() => Stored.GetInt("totalExpenditureRifles");

    public void SetTotalExpenditureRifles(int value) => Stored.SetInt("totalExpenditureRifles", value);

    public int GetTotalExpenditureRiflesPremium() => Stored.GetInt("totalExpenditureRiflesPremium");

    public void SetTotalExpenditureRiflesPremium(int value) => Stored.SetInt("totalExpenditureRiflesPremium", value);

    public int GetTotalExpenditureBetaBlockers() => Stored.GetInt("totalExpenditureBetaBlockers");

    public void SetTotalExpenditureBetaBlockers(int value) => Stored.SetInt("totalExpenditureBetaBlockers", value);

    public int GetTotalExpenditureThermals() => Stored.GetInt("totalExpenditureThermals");

    public void SetTotalExpenditureThermals(int value) => Stored.SetInt("totalExpenditureThermals", value);

    public int GetTotalExpenditureCoinBoosters() => Stored.GetInt("totalExpenditureCoinBoosters");

    public void SetTotalExpenditureCoinBoosters(int value) => Stored.SetInt("totalExpenditureCoinBoosters", value);

    public int GetTotalExpenditureEnergy() => Stored.GetInt("totalExpenditureEnergy");

    public void SetTotalExpenditureEnergy(int value) => Stored.SetInt("totalExpenditureEnergy", value);

    public int GetTotalMatchesVsBots() => Stored.GetInt("totalMatchesVsBots");

    public void SetTotalMatchesVsBots(int value) => Stored.SetInt("totalMatchesVsBots", value);

    public int GetTotalSessions() => Stored.GetInt("totalSessions");

    public void SetTotalSessions(int value) => Stored.SetInt("totalSessions", value);

    public int GetTotalIAPs() => Stored.GetInt("totoalIAPs");

    public void SetTotalIAPs(int value) => Stored.SetInt("totoalIAPs", value);

    private static int Load(string key)
    {
        if (!Stored.Has(key))
            Stored.SetInt(key, 0);
        return Stored.GetInt(key);
    }

    private static float Load(string key, float first)
    {
        if (!Stored.Has(key))
            Stored.SetFloat(key, first);
        return Stored.GetFloat(key);
    }

    private static void Keep(string key, ref int field, int value)
    {
        field = value;
        Stored.SetInt(key, value);
    }

    private static void AddToLevel(int[] slots, string key, int level, int n)
    {
        var slot = level is >= 0 and < NumLevelSlots ? level : 0;
        Keep(key + slot, ref slots[slot], slots[slot] + n);
    }

    /// <summary>Each new time weighs as much as all before it.</summary>
    private static void AddTime(string key, ref float average, float time)
    {
        average = (average + time) * 0.5f;
        Stored.SetFloat(key, average);
    }
}
