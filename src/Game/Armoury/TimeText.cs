using System.Globalization;

namespace Vostrel.Game;

/// <summary>Durations as text.</summary>
public static class TimeText
{
    private const int SecondsInMinute = 60;
    private const int SecondsInHour = 3600;

    public static string Of(TimeSpan left)
    {
        var seconds = Math.Max((long)left.TotalSeconds, 0);
        return string.Create(
            CultureInfo.InvariantCulture,
            $"{seconds / SecondsInHour:00}:{seconds / SecondsInMinute % SecondsInMinute:00}:{seconds % SecondsInMinute:00}");
    }

    /// <summary>Minutes and seconds, like 02:05; hours are left out.</summary>
    public static string Clock(double seconds)
    {
        var (minutes, rest) = Math.DivRem(Math.Max((int)seconds, 0) % SecondsInHour, SecondsInMinute);
        return $"{minutes:00}:{rest:00}";
    }

    /// <summary>A length in words short enough for a card: whole hours, and minutes if there are any.</summary>
    public static string Length(int seconds)
    {
        var hours = string.Create(CultureInfo.InvariantCulture, $"{seconds / SecondsInHour}{ScriptLocalization.Get("hAbb")}");
        var minutes = seconds % SecondsInHour / SecondsInMinute;
        return minutes == 0 ? hours : string.Create(CultureInfo.InvariantCulture, $"{hours}{minutes}{ScriptLocalization.Get("mAbb")}");
    }
}
