namespace Vostrel.Game.Tests;

public sealed class EnergyClockTests
{
    [Fact]
    public void EnergyComesBackAfterTheClockRanAhead()
    {
        var today = new DateTime(2030, 5, 4, 12, 0, 0);
        using var run = new GameRun(now: today.AddYears(5));
        run.Settings.SetInt("TotalFuel", 2);
        run.Main.checkFuelTimer();
        GameClock.SetServerTime(today);
        run.Main.checkFuelTimer();
        run.Wait(TimeSpan.FromMinutes(Main.energyRefillTime));
        run.Main.checkFuelTimer();

        Assert.Equal(3, Main.fuelCount);
    }
}
