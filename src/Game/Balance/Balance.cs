using System.Globalization;

namespace Vostrel.Game;

/// <summary>
/// The game's balance: prices, waits and computer opponents. What is set here replaces the number in a built-in table.
/// It is tuned for sessions of twenty duels. After a change, `dotnet run --project bench documents` writes the
/// documents that the game reads, and `dotnet run -c Release --project bench career` simulates such sessions.
/// Glory, league and advertisement values are edited directly in ServerData5.json.
/// </summary>
internal static class Balance
{
    private const int Minute = 60, Hour = 3600;

    // By rifle: the seconds that a part's first and last upgrade take.
    private static readonly (int First, int Last)[] Waits = [(30, 100), (50, 150), (60, 100), (2 * Minute, 20 * Minute), (5 * Minute, 8 * Hour)];

    // By rifle: the price of a part's first and last level, in coins. The first levels that the lessons sell keep their built-in prices.
    private static readonly (int First, int Last)[] Prices = [(500, 2400), (600, 2800), (1000, 3500), (3000, 30000), (8000, 60000)];

    private static readonly (int First, int Last) ArmourWaits = (40, 8 * Hour), ArmourPrices = (1200, 22000);

    /// <summary>
    /// The computer opponent at some of its levels; those between are interpolated. It keeps getting stronger beyond the built-in
    /// tables, as a good player's rifle and armour do.
    /// </summary>
    private static readonly (int Level, int FirstShot, int Health, int Power, int Reload)[] Opponents =
    [
        (0, 7, 95, 100, 7),
        (3, 1, 100, 140, 4),
        (10, 0, 122, 185, 4),
        (15, 0, 135, 220, 4),
        (24, 0, 158, 260, 3),
        (40, 1, 188, 310, 2),
        (60, 2, 205, 350, 1),
        (100, 2, 235, 400, 0),
    ];

    public static CZozadiData1 Choose(CZozadiData1 data)
    {
        (data.maxFuelCount, data.maxFuelCountStance) = (25, 50);
        // Per pill, each pack is cheaper than the one before.
        data.pillsCostGold = [2, 18, 42, 79, 148, 345];
        data.pillsDiscountVal = Savings(data.pillsIAP, data.pillsCostGold.Select(price => (double)price));
        data.coinsDiscountVal = Savings(data.coinsIAP, Dollars(0));
        data.goldDiscountVal = Savings(data.goldIAP, Dollars(Main.FirstGoldProduct));
        // From the fifth rank on, most experience comes from wins. From the twelfth on there is less of it, so a rank lasts longer.
        for (var rank = 4; rank < data.xpPerBattle.Count; rank++)
        {
            var sum = (data.xpPerBattle[rank] + data.xpWinBonus[rank]) * (rank < 11 ? 100 : 64) / 100;
            data.xpPerBattle[rank] = sum / 10;
            data.xpWinBonus[rank] = sum - data.xpPerBattle[rank];
        }
        return data;
    }

    public static CZozadiData2 Choose(CZozadiData2 data)
    {
        (data.initialEnergy, data.energyPerMatch, data.energyRefillTime) = (25, 1, 5);
        (data.GunsCost, data.gunLockLevels) = ([5000, 6000, 200, 15000, 700], [0, 4, 5, 10, 17]);
        ShortenWaits(data);
        // A medal's wait costs no more to skip than a part's of the same length.
        for (var timer = UpgradeTimers.UpgradeTimerEnums.ACCESSORY1_TIMER; timer <= UpgradeTimers.UpgradeTimerEnums.ACCESSORY3_TIMER; timer++)
            data.PremiumCurrencyData[(int)timer] = 1;
        data.nextKillTimeArray = Grow(opponent => opponent.FirstShot);
        data.opponentHealthArray = Grow(opponent => opponent.Health);
        data.opponentPowerArray = Grow(opponent => opponent.Power);
        data.reloadTimeArray = Grow(opponent => opponent.Reload);

        // Nothing mends a rifle that has every part, so its last scope and barrel are made to last.
        data.scopeMaxFOVMatchesZuzozure = data.stabilityMaxMatchesZuzozure = [15, 17, 19, 200];
        data.scopeMaxFOVMatchesScott = data.stabilityMaxMatchesScott = [27, 30, 33, 36, 39, 200];
        data.scopeMaxFOVMatchesMarksman = data.stabilityMaxMatchesMarksman = [31, 34, 37, 40, 43, 46, 50, 300];
        data.scopeMaxFOVMatchesVozuveza = data.stabilityMaxMatchesVozuveza = [40, 44, 48, 52, 56, 60, 65, 70, 75, 400];
        data.scopeMaxFOVMatchesT7 = data.stabilityMaxMatchesT7 = [50, 55, 60, 65, 70, 75, 80, 90, 100, 110, 120, 130, 1000];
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
            // Even the first guards let less through than bare arms and legs.
            data.ArmorData.m_lstOfArmor[level].m_data[^1] = MultiplayerScript.BarePercent[Main.Armor_LIMBS] - 1 - level;
        }
        // Any other base value of a rifle can be set like this.
        data.GunDefaultValues.m_lstOfGuns[Main.GUN_SSX].Values[Main.POWER] = 115;
        return data;
    }

    private static IEnumerable<double> Dollars(int firstProduct) =>
        Main.Products.Skip(firstProduct).Take(Main.FirstGoldProduct).Select(product => double.Parse(product.Price, CultureInfo.InvariantCulture));

    /// <returns>For each pack, how much cheaper a piece is than in the smallest one. In percent, rounded down so that the store can say "over".</returns>
    private static List<int> Savings(List<int> amounts, IEnumerable<double> prices)
    {
        var each = prices.Zip(amounts, (price, amount) => price / amount).ToArray();
        return [.. each.Select(price => Math.Max((int)Math.Ceiling(100 * (1 - price / each[0]) - 1e-6) - 1, 0))];
    }

    private static List<int> Grow(Func<(int Level, int FirstShot, int Health, int Power, int Reload), int> of) =>
    [
        .. Opponents.Zip(Opponents.Skip(1)).SelectMany(pair => Enumerable.Range(0, pair.Second.Level - pair.First.Level).Select(step =>
            of(pair.First) + (of(pair.Second) - of(pair.First)) * step / (pair.Second.Level - pair.First.Level))),
        of(Opponents[^1]),
    ];

    /// <summary>
    /// Sets the waits for upgrades. Skipping a minute of them costs about as much as in the built-in tables, and the same for all
    /// parts of a rifle and for all armour: they wait equally long here.
    /// </summary>
    private static void ShortenWaits(CZozadiData2 data)
    {
        foreach (var item in LobbyItem.All.Where(item => item.Kind is ItemKind.Part or ItemKind.Armour))
        {
            var first = LobbyItem.All.First(other => other.Kind == item.Kind);
            for (var gun = 0; gun < (item.IsOfGun ? Waits.Length : 1); gun++)
            {
                var levels = item.Levels(gun);
                for (var level = 0; level < levels; level++)
                {
                    var (timer, wait) = (item.Timer(gun, level), Round(Between(item.IsOfGun ? Waits[gun] : ArmourWaits, level, levels, bend: 5), 10));
                    data.PremiumCurrencyData[timer] = item == first
                        ? Math.Clamp(data.PremiumCurrencyData[timer] * wait / data.TimeDateData[timer], 1, data.PremiumCurrencyData[timer])
                        : data.PremiumCurrencyData[first.Timer(gun, level)];
                    data.TimeDateData[timer] = wait;
                }
            }
        }
    }

    /// <param name="bend">With 1, each level is the one before times a fixed factor. Above 1, most of the growth comes in the highest levels.</param>
    private static double Between((int First, int Last) ends, int level, int levels, double bend = 1) =>
        ends.First * Math.Pow((double)ends.Last / ends.First, Math.Pow(level / (levels - 1.0), bend));

    private static int Round(double value, int step) => (int)Math.Round(value / step) * step;
}
