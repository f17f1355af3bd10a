using System.Globalization;

namespace Vostrel.Game;

/// <summary>Formats numbers and dates for the player, as the game's language writes them. What is stored or sent doesn't use it.</summary>
internal static class Numbers
{
    // Not from CultureInfo, since the system may know no language but its own.
    private static readonly NumberFormatInfo English = Separators(group: ",", point: ".");
    private static readonly NumberFormatInfo Southern = Separators(group: ".", point: ",");
    private static readonly NumberFormatInfo Spaced = Separators(group: "\u00a0", point: ",");

    public static NumberFormatInfo Current => Localization.CurrentCode switch
    {
        "de" or "es" or "it" => Southern,
        "fr" or "ru" => Spaced,
        _ => English,
    };

    /// <summary>As in 2,500.</summary>
    public static string Grouped(int number) => number.ToString("#,0", Current);

    /// <summary>As in 60%.</summary>
    public static string Percent(int number) => Grouped(number) + (Localization.CurrentCode == "fr" ? "\u00a0%" : "%");

    /// <summary>With a fixed number of decimals, as in 35.03.</summary>
    public static string Exact(float number, int decimals) => number.ToString($"F{decimals}", Current);

    /// <summary>A kill's time, as in 8.20 s or 270.71 s.</summary>
    public static string KillTime(float seconds) => Exact(seconds, 2) + ScriptLocalization.Get("sAbb");

    /// <summary>As in 1,250.5, without a decimal that would be 0.</summary>
    public static string Short(float number) => number.ToString("#,0.#", Current);

    /// <summary>With whatever decimals it has.</summary>
    public static string Plain(float number) => number.ToString("G7", Current);

    /// <summary>A day, as in 31/12/2026. English spells out the month, since its readers don't agree on which number is the month.</summary>
    public static string Date(DateOnly date) => date.ToString(
        Localization.CurrentCode switch
        {
            "fr" or "es" or "it" => "dd/MM/yyyy",
            "de" or "ru" => "dd.MM.yyyy",
            "ja" => "yyyy年M月d日",
            "ko" => "yyyy년\u00a0M월\u00a0d일",
            _ => "MMMM\u00a0d,\u00a0yyyy",
        },
        CultureInfo.InvariantCulture);

    private static NumberFormatInfo Separators(string group, string point) => NumberFormatInfo.ReadOnly(new()
    {
        NumberGroupSeparator = group,
        NumberDecimalSeparator = point,
    });
}
