namespace Vostrel.Game.Tests;

public sealed class DailyBonusTests
{
    private static readonly DateTime Today = new(2030, 5, 4, 12, 0, 0);

    /// <summary>Hours back of the cycle's start and of its last move, the day it stood at, and what the next visit finds.</summary>
    [Theory]
    [InlineData(null, null, 5, 0, 1)]
    [InlineData(240.0, 23.99, 5, 5, 0)]
    [InlineData(240.0, 24.0, 5, 6, 1)]
    [InlineData(240.0, 120.0, 5, 6, 1)]
    [InlineData(743.9, 24.0, 26, 27, 1)]
    [InlineData(744.0, 1.0, 5, 0, 1)]
    [InlineData(700.0, 24.0, 27, 0, 1)]
    [InlineData(240.0, null, 5, 0, 1)]
    [InlineData(-25.0, 24.0, 5, 6, 1)]
    [InlineData(-23.0, 24.0, 5, 6, 1)]
    public void EachVisitMovesTheCycleByADayAtMost(double? startedAgo, double? movedAgo, int day, int newDay, int offer)
    {
        using var run = new GameRun(now: Today);
        run.Settings.SetInt("DailyBonusDay", day);
        run.Settings.SetInt($"Bonus{day}Claimed", 1);
        Store("DailyBonusDate", startedAgo);
        Store("LastBonusDate", movedAgo);

        Main.checkDailyBonus();
        Main.checkDailyBonus();

        Assert.Equal((newDay, offer), (run.Settings.GetInt("DailyBonusDay"), Main.bonusClaimed));

        void Store(string key, double? hoursAgo)
        {
            if (hoursAgo is { } hours)
                run.Settings.SetString(key, StoredDate.ToText(Today.AddHours(-hours)));
        }
    }

    /// <summary>Closing the game on the offer, or having claimed it with the clock years ahead, costs no later day.</summary>
    [Theory]
    [InlineData(false, 0, 0, 5, 1)]
    [InlineData(false, 0, 24, 5, 1)]
    [InlineData(true, 900, 0, 5, 0)]
    [InlineData(true, 900, 24, 6, 1)]
    public void WhatWasOfferedStaysAndTheNextDayComes(bool isClaimed, int daysAhead, int hoursLater, int newDay, int offer)
    {
        using var run = new GameRun(now: Today.AddDays(daysAhead));
        run.Settings.SetInt("DailyBonusDay", 4);
        run.Settings.SetInt("Bonus4Claimed", 1);
        run.Settings.SetString("DailyBonusDate", StoredDate.ToText(GameClock.Now.AddDays(-9)));
        run.Settings.SetString("LastBonusDate", StoredDate.ToText(GameClock.Now.AddDays(-1)));
        Main.checkDailyBonus();
        if (isClaimed)
            Main.ClaimBonus(Main.BonusDayNumber);

        foreach (var hours in new[] { 0, hoursLater })
        {
            Main.bonusClaimed = 0;
            GameClock.SetServerTime(Today.AddHours(hours));
            Main.checkDailyBonus();
        }

        Assert.Equal((newDay, offer), (Main.BonusDayNumber, Main.bonusClaimed));
    }

    [Fact]
    public void TheWholeCycleIsPaidOnceADay()
    {
        using var lobby = new Lobby();
        lobby.Menu.showDailyBonus.SetActive(false);
        var (pills, thermal) = (Main.GetTotalPills(), Main.GetTotalThermalOwned());
        for (var day = 0; day < 28; day++)
        {
            Main.bonusClaimed = 0;
            Main.checkDailyBonus();
            Assert.Equal((day, 1), (lobby.Run.Settings.GetInt("DailyBonusDay"), Main.bonusClaimed));
            lobby.Menu.handleDailyBonus();
            lobby.Menu.handleDailyBonus();
            lobby.Sleep(86400);
        }

        Assert.Equal((138750, 81, 18, 22), (Main.GetTotalCoins(), Main.GetTotalCash(), Main.GetTotalPills() - pills, Main.GetTotalThermalOwned() - thermal));
    }

    [Theory]
    [InlineData(7, 0)]
    [InlineData(8, 1)]
    [InlineData(21, 2)]
    [InlineData(27, 3)]
    public void EachPageHasItsDays(int day, int page) => Assert.Equal(page, BonusDay.PageOf(day));
}
