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

    [Fact]
    public void AnUnreadableClockStartsAgain()
    {
        using var run = new GameRun(prepare: settings =>
        {
            settings.SetInt("TotalFuel", 2);
            settings.SetString("LastFuelTime", "the 4th of May");
        });
        run.Step(60);
        Assert.Equal(2, Main.fuelCount);
        run.Wait(TimeSpan.FromMinutes(Main.energyRefillTime));
        run.Step();
        Assert.Equal(3, Main.fuelCount);
    }
}
