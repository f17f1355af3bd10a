using Vostrel.Engine;

namespace Vostrel.Game;

// Energy: what a match costs, and how it comes back by the game clock.
// Balance.cs overrides maxFuelCount, maxFuelCountStance, energyRefillTime, initialEnergy and energyPerMatch.
public sealed partial class Main
{
    /// <summary>Stored in place of the refill clock's date while the clock is stopped.</summary>
    private const string StoppedClock = "0";

    /// <summary>Energy in memory. Every frame reads it from the stored settings again, so a change has to be stored at once.</summary>
    public static int fuelCount;

    /// <summary>The cap in use: one of the next two.</summary>
    public static int MAX_FUEL_COUNT;
    public static int maxFuelCount = 10;

    /// <summary>The cap while a rented stance is on.</summary>
    public static int maxFuelCountStance = 20;

    /// <summary>Minutes until one unit of energy comes back.</summary>
    public static int energyRefillTime = 10;
    public static int initialEnergy = 10;
    public static int energyPerMatch = 3;

    /// <summary>The moment from which the next unit is counted.</summary>
    public static DateTime _lastSavedTime;

    /// <summary>Time since _lastSavedTime.</summary>
    public static TimeSpan _diffTime;

    /// <summary>Launches since a unit last came back.</summary>
    public static int sessionCountAfterRefill;

    public static int GetMinimumEnergyRequired() =>
        instance.Alive() is { isGloryModeOn: true } main ? main.energyPerMatchGlory : energyPerMatch;

    /// <summary>Starts a stopped refill clock; a running one goes on.</summary>
    public static void StartEnergyClock()
    {
        if (Stored.GetString("LastFuelTime").Length > 1)
            return;

        _lastSavedTime = GameClock.Now;
        Stored.SetString("LastFuelTime", StoredDate.ToText(_lastSavedTime));
    }

    /// <summary>Stores the energy after a change, and starts a stopped refill clock.</summary>
    internal static void SaveEnergy()
    {
        Stored.SetInt("TotalFuel", fuelCount);
        StartEnergyClock();
    }

    /// <summary>How much of bought or given energy finds room below the cap.</summary>
    internal static int EnergyThatFits(int units) => Math.Clamp(units, 0, Math.Max(MAX_FUEL_COUNT - fuelCount, 0));

    /// <summary>Adds bought or given energy up to the cap; what a rented stance left above it stays.</summary>
    public static void AddEnergy(int units)
    {
        fuelCount += EnergyThatFits(units);
        Stored.SetInt("TotalFuel", fuelCount);
    }

    /// <summary>Fills the energy up, so that its clock has nothing left to do.</summary>
    internal static void FillEnergy()
    {
        fuelCount = Math.Max(fuelCount, MAX_FUEL_COUNT);
        Stored.SetInt("TotalFuel", fuelCount);
        Stored.SetString("LastFuelTime", StoppedClock);
    }

    /// <summary>One step of the refill. It adds one unit at most, so time away comes back over as many frames.</summary>
    public void checkFuelTimer()
    {
        fuelCount = Stored.GetInt("TotalFuel");
        var clock = Stored.GetString("LastFuelTime");
        if (clock.Length == 0)
        {
            Log.Write("Fuel count reset when LastFuelTime reset to 0.");
            fuelCount = initialEnergy;
            return;
        }

        if (clock.Length == 1)
        {
            if (fuelCount >= MAX_FUEL_COUNT)
                return;
            StartEnergyClock();
        }

        var now = GameClock.Now;
        if (_lastSavedTime > now)
        {
            // With the clock set back, the next unit could be years away.
            _lastSavedTime = now;
            Stored.SetString("LastFuelTime", StoredDate.ToText(now));
        }
        _diffTime = now - _lastSavedTime;
        if (_diffTime.TotalMinutes >= energyRefillTime)
            RefillOne();
    }

    private static void RefillOne()
    {
        // A rental may have run out while the player was away, or since the lobby last looked. What came back before that still finds room.
        if (MAX_FUEL_COUNT > maxFuelCount && !logicScript.HasRentedStance(_diffTime - TimeSpan.FromMinutes(energyRefillTime)))
            MAX_FUEL_COUNT = maxFuelCount;

        if (fuelCount < MAX_FUEL_COUNT)
        {
            fuelCount++;
            Stored.SetInt("TotalFuel", fuelCount);
            // From the old base, not from now: a part of an interval is never lost.
            _lastSavedTime = _lastSavedTime.AddMinutes(energyRefillTime);
            Stored.SetString("LastFuelTime", fuelCount < MAX_FUEL_COUNT ? StoredDate.ToText(_lastSavedTime) : StoppedClock);
        }
        else
        {
            // What a rented stance left above the cap stays in the stored settings until it is spent.
            fuelCount = MAX_FUEL_COUNT;
            Stored.SetString("LastFuelTime", StoppedClock);
        }

        Stored.CountUp("RefilledEnergy");
        sessionCountAfterRefill = 0;
        Stored.SetInt("SessionCountAfterRefill", 0);
    }
}
