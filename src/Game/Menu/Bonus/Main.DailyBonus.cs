namespace Vostrel.Game;

// Moves the daily bonus on by one day when the menu opens, but only once 24 hours have passed since the last move.
public sealed partial class Main
{
    private const string BonusStartKey = "DailyBonusDate";
    private const string BonusMovedKey = "LastBonusDate";
    private const string BonusDayKey = "DailyBonusDay";

    /// <summary>Days after which a cycle begins again, however far the player has come in it.</summary>
    private const int MaxBonusCycle = 30;

    /// <summary>The game clock's time when the bonus was last checked. Its days are counted up to here.</summary>
    public static DateTime serverDateTime;

    /// <summary>0 not decided in this run, 1 due and not shown yet, 2 nothing more to offer.</summary>
    public static int bonusClaimed;

    internal static int BonusDayNumber => Stored.GetInt(BonusDayKey);

    internal static int BonusDaysLeft
    {
        get
        {
            serverDateTime = GameClock.Now;
            return MaxBonusCycle - (HasDate(BonusStartKey) ? DaysSince(BonusStartKey) : 0);
        }
    }

    internal static bool IsBonusClaimed(int day) => Stored.GetBool(BonusClaimedKey(day));

    internal static void ClaimBonus(int day) => Stored.SetBool(BonusClaimedKey(day), true);

    /// <summary>The day moves here and not with the claim: an unclaimed reward is not offered again.</summary>
    public static void checkDailyBonus()
    {
        if (bonusClaimed != 0)
            return;
        serverDateTime = GameClock.Now;
        var age = DaysSince(BonusStartKey);
        if (!HasDate(BonusStartKey) || age > MaxBonusCycle)
        {
            BeginBonusCycle();
            return;
        }
        if (age < 0)
            return;
        if (!HasDate(BonusMovedKey))
        {
            BeginBonusCycle();
            return;
        }
        if (DaysSince(BonusMovedKey) < 1)
            return;

        var day = BonusDayNumber + 1;
        if (day >= BonusDay.Cycle.Length)
        {
            BeginBonusCycle();
            return;
        }
        Stored.SetInt(BonusDayKey, day);
        Stored.SetString(BonusMovedKey, StoredDate.ToText(serverDateTime));
        bonusClaimed = IsBonusClaimed(day) ? 2 : 1;
    }

    private static void BeginBonusCycle()
    {
        var now = StoredDate.ToText(serverDateTime);
        Stored.SetString(BonusStartKey, now);
        Stored.SetString(BonusMovedKey, now);
        Stored.SetInt(BonusDayKey, 0);
        bonusClaimed = 1;
        for (var day = 0; day < MaxBonusCycle; day++)
            Stored.SetBool(BonusClaimedKey(day), false);
    }

    /// <summary>After the clock was set back, a stored date may lie ahead, and no bonus would come until then. Each launch corrects that.</summary>
    private static void ForgiveBonusClock()
    {
        var now = GameClock.Now;
        foreach (var key in (ReadOnlySpan<string>)[BonusStartKey, BonusMovedKey])
        {
            if (HasDate(key) && StoredDate.Parse(Stored.GetString(key)) > now)
                Stored.SetString(key, StoredDate.ToText(now));
        }
    }

    private static string BonusClaimedKey(int day) => $"Bonus{day}Claimed";

    private static bool HasDate(string key) => Stored.GetString(key).Length >= 2;

    private static int DaysSince(string key) => (serverDateTime - StoredDate.Parse(Stored.GetString(key))).Days;
}
