namespace Vostrel.Game.Tests;

/// <summary>
/// Where the shipped game-data documents differ from the built-in tables. They are made for evenings of twenty duels;
/// `dotnet run -c Release --project bench career` tells what a change does to them.
/// </summary>
internal static class ShippedNumbers
{
    private const int Minute = 60, Hour = 3600;

    // By rifle: seconds of its first and of its last upgrade.
    private static readonly (int First, int Last)[] Waits = [(30, 100), (60, 5 * Minute), (90, 8 * Minute), (2 * Minute, 2 * Hour), (5 * Minute, 8 * Hour)];

    // By rifle: coins of a part's first and of its last level. The first ones of the first rifle are those of the lessons.
    private static readonly (int First, int Last)[] Prices = [(500, 2400), (700, 4000), (1200, 5500), (2000, 14000), (4000, 75000)];

    private static readonly (int First, int Last) ArmourWaits = (60, 8 * Hour), ArmourPrices = (1000, 24000);

    public static CZozadiData1 Choose(CZozadiData1 data)
    {
        (data.maxFuelCount, data.maxFuelCountStance) = (25, 40);
        // From the fifth rank on, winning counts for more and taking part for less.
        for (var rank = 4; rank < data.xpPerBattle.Count; rank++)
        {
            var share = data.xpPerBattle[rank] * 6 / 10;
            data.xpPerBattle[rank] -= share;
            data.xpWinBonus[rank] += share * 6 / 5;
        }
        return data;
    }

    public static CZozadiData2 Choose(CZozadiData2 data)
    {
        (data.initialEnergy, data.energyPerMatch, data.energyRefillTime) = (25, 1, 5);
        data.GunsCost = [5000, 6000, 220, 24000, 600];
        ShortenWaits(data);

        // Nothing mends a rifle that has every part, so its last scope and barrel are made to last.
        data.scopeMaxFOVMatchesScott = data.stabilityMaxMatchesScott = [27, 30, 33, 36, 39, 200];
        data.scopeMaxFOVMatchesMarksman = data.stabilityMaxMatchesMarksman = [31, 34, 37, 40, 43, 46, 50, 300];
        data.scopeMaxFOVMatchesVozuveza = data.stabilityMaxMatchesVozuveza = [36, 39, 42, 45, 48, 51, 54, 57, 60, 400];
        data.scopeMaxFOVMatchesT7 = data.stabilityMaxMatchesT7 = [40, 43, 46, 49, 52, 55, 58, 61, 64, 67, 70, 73, 1000];
        return data;
    }

    public static CZozadiData4 Choose(CZozadiData4 data)
    {
        for (var gun = 0; gun < Prices.Length; gun++)
        {
            var levels = Guns.All[gun].Levels;
            for (var part = Main.BARREL; part <= Main.CLIP; part++)
            {
                var costs = data.GunsUpgradeCostData.Gun[gun].Level[part].m_UpgradeCost;
                // What the lessons sell keeps its price.
                for (var level = gun == Main.GUN_AP && part != Main.CLIP ? 1 : 0; level < levels; level++)
                    costs[level] = Round(Between(Prices[gun], level, levels), 100);
            }
        }
        for (var level = 0; level < Main.NUM_HEALTH_UPGRADES; level++)
        {
            var price = Round(Between(ArmourPrices, level, Main.NUM_HEALTH_UPGRADES), 100);
            data.ArmorCost.m_lstOfArmor[level].m_data = [price, price, price];
        }
        data.GunDefaultValues.m_lstOfGuns[Main.GUN_SSX].Values[Main.POWER] = 115;
        return data;
    }

    /// <summary>Whoever doesn't want to wait pays as much for a minute as before.</summary>
    private static void ShortenWaits(CZozadiData2 data)
    {
        foreach (var item in LobbyItem.All.Where(item => item.Kind is ItemKind.Part or ItemKind.Armour))
        {
            for (var gun = 0; gun < (item.IsOfGun ? Waits.Length : 1); gun++)
            {
                var levels = item.Levels(gun);
                for (var level = 0; level < levels; level++)
                {
                    var (timer, wait) = (item.Timer(gun, level), Round(Between(item.IsOfGun ? Waits[gun] : ArmourWaits, level, levels), 10));
                    data.PremiumCurrencyData[timer] = Math.Clamp(data.PremiumCurrencyData[timer] * wait / data.TimeDateData[timer], 1, data.PremiumCurrencyData[timer]);
                    data.TimeDateData[timer] = wait;
                }
            }
        }
    }

    /// <summary>Every level is dearer than the last one by the same factor.</summary>
    private static double Between((int First, int Last) ends, int level, int levels) =>
        ends.First * Math.Pow((double)ends.Last / ends.First, level / (levels - 1.0));

    private static int Round(double value, int step) => (int)Math.Round(value / step) * step;
}
