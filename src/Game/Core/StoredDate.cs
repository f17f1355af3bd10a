using System.Globalization;

namespace Vostrel.Game;

/// <summary>Dates as the stored settings keep them: text, the same on every device.</summary>
public static class StoredDate
{
    private const int LastYear = 9000;

    private static readonly CultureInfo SystemCulture = CultureInfo.InstalledUICulture;

    /// <summary>Has numbers and dates read and written the same way everywhere, whatever the system's language.</summary>
    public static void PinCulture()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
    }

    public static string ToText(DateTime date) => date.ToString(CultureInfo.InvariantCulture);

    /// <returns><see cref="DateTime.MinValue"/> for a text that is no date, or one too late for a wait to be added to it.</returns>
    public static DateTime Parse(string text)
    {
        // Older installations wrote dates the way the system did.
        var isDate = DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
            || DateTime.TryParse(text, SystemCulture, DateTimeStyles.None, out date);
        return isDate && date.Year < LastYear ? date : DateTime.MinValue;
    }
}
