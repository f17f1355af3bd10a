using Vostrel.Engine;

namespace Vostrel.Game;

// Energy: what a match costs, and how it comes back by the game clock.
// Balance.cs overrides maxFuelCount, maxFuelCountStance, energyRefillTime, initialEnergy and energyPerMatch.
public sealed partial class Main
{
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

    /// <summary>Launches since a unit last came back. Never read.</summary>
    public static int sessionCountAfterRefill;

    private static bool IsEnergyClockOn => Stored.GetString("LastFuelTime").Length > 1;

    public static int GetMinimumEnergyRequired() =>
        instance.Alive() is { isGloryModeOn: true } main ? main.energyPerMatchGlory : energyPerMatch;

    /// <summary>Starts a stopped refill clock; a running one goes on.</summary>
    public static void StartEnergyClock()
    {
        if (!IsEnergyClockOn)
            CountEnergyFrom(GameClock.Now);
    }

    /// <summary>Stores the energy after a change, and starts a stopped refill clock.</summary>
    internal static void SaveEnergy()
    {
        StoreEnergy();
        StartEnergyClock();
    }

    /// <summary>How much of bought or given energy finds room below the cap.</summary>
    internal static int EnergyThatFits(int units) => Math.Clamp(units, 0, Math.Max(MAX_FUEL_COUNT - fuelCount, 0));

    /// <summary>Adds bought or given energy up to the cap; what a rented stance left above it stays.</summary>
    public static void AddEnergy(int units)
    {
        fuelCount += EnergyThatFits(units);
        StoreEnergy();
    }

    /// <summary>Fills the energy up, so that its clock has nothing left to do.</summary>
    internal static void FillEnergy()
    {
        fuelCount = Math.Max(fuelCount, MAX_FUEL_COUNT);
        StoreEnergy();
        StopEnergyClock();
    }

    /// <summary>One step of the refill. It adds one unit at most, so time away comes back over as many frames.</summary>
    public void checkFuelTimer()
    {
        fuelCount = Stored.GetInt("TotalFuel");
        if (Stored.GetString("LastFuelTime").Length == 0)
        {
            Log.Write("Fuel count reset when LastFuelTime reset to 0.");
            fuelCount = initialEnergy;
            return;
        }

        if (!IsEnergyClockOn && fuelCount >= MAX_FUEL_COUNT)
            return;
        StartEnergyClock();

        var now = GameClock.Now;
        // With the clock set back, the next unit could be years away.
        if (_lastSavedTime > now)
            CountEnergyFrom(now);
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
            StoreEnergy();
            // From the old base, not from now: a part of an interval is never lost.
            CountEnergyFrom(_lastSavedTime.AddMinutes(energyRefillTime));
        }
        if (fuelCount >= MAX_FUEL_COUNT)
        {
            // What a rented stance left above the cap stays in the stored settings until it is spent.
            fuelCount = MAX_FUEL_COUNT;
            StopEnergyClock();
        }

        Stored.CountUp("RefilledEnergy");
        sessionCountAfterRefill = 0;
        Stored.SetInt("SessionCountAfterRefill", 0);
    }

    private static void StartEnergy()
    {
        if (!Stored.Has("TotalFuel"))
        {
            fuelCount = MAX_FUEL_COUNT;
            SaveEnergy();
        }
        _lastSavedTime = StoredDate.Parse(Stored.GetString("LastFuelTime"));
        // Counted from an unreadable date, all energy would be back at once.
        if (_lastSavedTime == DateTime.MinValue && IsEnergyClockOn)
            StopEnergyClock();
    }

    private static void StoreEnergy() => Stored.SetInt("TotalFuel", fuelCount);

    private static void CountEnergyFrom(DateTime moment)
    {
        _lastSavedTime = moment;
        Stored.SetString("LastFuelTime", StoredDate.ToText(moment));
    }

    /// <summary>Stores a single character in place of the date.</summary>
    private static void StopEnergyClock() => Stored.SetString("LastFuelTime", "0");
}
