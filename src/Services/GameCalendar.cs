using System.Globalization;

namespace Vostrel.Services;

/// <summary>The calendar that players and services share: days, seasons and the way a time is written.</summary>
internal readonly record struct GameCalendar(DateTime Now)
{
    private const int SeasonDays = 14;

    public static GameCalendar Of(TimeProvider clock) => new(clock.GetUtcNow().UtcDateTime + CZozadiTime.AheadOfUtc);

    public int Day => DateOnly.FromDateTime(Now).DayNumber;

    public double ShareOfDayGone => Now.TimeOfDay / TimeSpan.FromDays(1);

    /// <summary>Seasons begin on a Monday at midnight.</summary>
    public int Season => Day / SeasonDays;

    public DateTime SeasonEnd => DateOnly.FromDayNumber((Season + 1) * SeasonDays).ToDateTime(TimeOnly.MinValue);

    /// <summary>A season ends at midnight, so the date to play until is the day before.</summary>
    public string LastDayOfSeason => SeasonEnd.AddDays(-1).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public override string ToString() => Text(Now);

    public static string Text(DateTime time) => time.ToString(CZozadiTime.Format, CultureInfo.InvariantCulture);
}
