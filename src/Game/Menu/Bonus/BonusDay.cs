namespace Vostrel.Game;

/// <summary>What one day of the daily bonus pays.</summary>
internal readonly record struct BonusDay(int Thermal = 0, int Pills = 0, int Coins = 0, int Cash = 0)
{
    /// <summary>Rewards by day of the cycle. Rest days pay nothing.</summary>
    public static readonly BonusDay[] Cycle =
    [
        new(Thermal: 2),
        new(Coins: 650),
        new(Coins: 500),
        new(Coins: 2500),
        new(Coins: 3000),
        new(Cash: 6),
        new(Thermal: 2, Pills: 2, Coins: 1500),
        new(Pills: 4),
        new(Coins: 5300),
        new(Cash: 12),
        new(Coins: 7300),
        new(),
        new(Thermal: 4),
        new(Thermal: 2, Pills: 2, Coins: 6000),
        new(Coins: 10000),
        new(Thermal: 4),
        new(),
        new(Coins: 12000),
        new(Pills: 4),
        new(Cash: 25),
        new(Thermal: 2, Pills: 2, Coins: 15000),
        new(Coins: 20000),
        new(Thermal: 4),
        new(),
        new(Cash: 18),
        new(Coins: 25000),
        new(Pills: 4),
        new(Thermal: 2, Coins: 30000, Cash: 20),
    ];

    /// <summary>The first day of each page of the calendar.</summary>
    public static readonly int[] PageStarts = [0, 8, 15, 22];

    /// <returns>The page of the calendar that has this day.</returns>
    public static int PageOf(int day) => Array.FindLastIndex(PageStarts, start => day >= start) is var page and >= 0 ? page : 0;

    /// <summary>Sets only the balances that grow: setting one makes its counter pop, even when the amount stays the same.</summary>
    public void Pay()
    {
        if (Thermal > 0)
            Main.SetTotalThermalOwned(Main.GetTotalThermalOwned() + Thermal);
        if (Pills > 0)
            Main.SetTotalPills(Main.GetTotalPills() + Pills);
        if (Coins > 0)
            Main.EarnCoins(Coins);
        if (Cash > 0)
            Main.EarnCash(Cash);
    }
}
