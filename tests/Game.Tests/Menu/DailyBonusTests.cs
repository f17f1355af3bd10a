namespace Vostrel.Game.Tests;

public sealed class DailyBonusTests
{
    private static readonly DateTime Today = new(2030, 5, 4, 12, 0, 0);

    /// <summary>Hours since the cycle's start and since its last step, the day it had reached, and what the next visit finds.</summary>
    [Theory]
    [InlineData(null, null, 5, 0, 1)]
    [InlineData(240.0, 23.99, 5, 5, 0)]
    [InlineData(240.0, 24.0, 5, 6, 1)]
    [InlineData(240.0, 120.0, 5, 6, 1)]
    [InlineData(743.9, 24.0, 26, 27, 1)]
    [InlineData(744.0, 1.0, 5, 0, 1)]
    [InlineData(700.0, 24.0, 27, 0, 1)]
    [InlineData(240.0, null, 5, 0, 1)]
    [InlineData(-25.0, 24.0, 5, 5, 0)]
    [InlineData(-23.0, 24.0, 5, 6, 1)]
    public void EachVisitMovesTheCycleByADayAtMost(double? startedAgo, double? movedAgo, int day, int newDay, int offer)
    {
        using var run = new GameRun(now: Today);
        run.Settings.SetInt("DailyBonusDay", day);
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

    /// <summary>Hours after which the game is started again, and what it finds when the last offer was not taken.</summary>
    [Theory]
    [InlineData(23, 5, 0)]
    [InlineData(24, 6, 1)]
    public void WhatWasNotClaimedIsNotOfferedAgain(int hoursLater, int day, int offer)
    {
        using var run = new GameRun(now: Today);
        run.Settings.SetInt("DailyBonusDay", 4);
        run.Settings.SetString("DailyBonusDate", StoredDate.ToText(Today.AddDays(-9)));
        run.Settings.SetString("LastBonusDate", StoredDate.ToText(Today.AddDays(-1)));
        Main.checkDailyBonus();
        Assert.Equal((5, 1), (Main.BonusDayNumber, Main.bonusClaimed));

        Main.bonusClaimed = 0;
        run.Wait(TimeSpan.FromHours(hoursLater));
        Main.checkDailyBonus();

        Assert.Equal((day, offer), (Main.BonusDayNumber, Main.bonusClaimed));
    }

    [Fact]
    public void AClockThatWasYearsAheadCostsOneDay()
    {
        using var run = new GameRun(now: Today, prepare: settings =>
        {
            settings.SetInt("DailyBonusDay", 4);
            settings.SetString("DailyBonusDate", StoredDate.ToText(Today.AddDays(900)));
            settings.SetString("LastBonusDate", StoredDate.ToText(Today.AddDays(905)));
        });
        Main.checkDailyBonus();
        Assert.Equal((4, 0), (Main.BonusDayNumber, Main.bonusClaimed));

        run.Wait(TimeSpan.FromDays(1));
        Main.checkDailyBonus();

        Assert.Equal((5, 1), (Main.BonusDayNumber, Main.bonusClaimed));
    }

    [Fact]
    public void EveryCycleIsPaidInFullOnceADay()
    {
        using var lobby = new Lobby();
        lobby.Menu.showDailyBonus.SetActive(false);
        var (pills, thermal) = (Main.GetTotalPills(), Main.GetTotalThermalOwned());
        for (var day = 0; day < 2 * 28; day++)
        {
            Main.bonusClaimed = 0;
            Main.checkDailyBonus();
            Assert.Equal((day % 28, 1), (lobby.Run.Settings.GetInt("DailyBonusDay"), Main.bonusClaimed));
            lobby.Menu.handleDailyBonus();
            lobby.Menu.handleDailyBonus();
            lobby.Sleep(86400);
        }

        Assert.Equal((2 * 138750, 2 * 81, 2 * 18, 2 * 22), (Main.GetTotalCoins(), Main.GetTotalCash(), Main.GetTotalPills() - pills, Main.GetTotalThermalOwned() - thermal));
        Assert.Equal((2 * 138750, 2 * 81), (Main.playerStats.GetTotalEarningsSoft(), Main.playerStats.GetTotalEarningsPremium()));
    }

    [Theory]
    [InlineData(7, 0)]
    [InlineData(8, 1)]
    [InlineData(21, 2)]
    [InlineData(27, 3)]
    public void EachPageHasItsDays(int day, int page) => Assert.Equal(page, BonusDay.PageOf(day));
}
