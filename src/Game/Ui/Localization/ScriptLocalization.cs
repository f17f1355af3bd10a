namespace Vostrel.Game;

/// <summary>Every text of the game by its term, in the current language. Don't keep one: the language can change.</summary>
public static partial class ScriptLocalization
{
    public static string Get(string term) => Localization.Translate(term);

    /// <summary>A text that names a number, in the singular or plural that the number takes.</summary>
    public static string Get(string term, int number)
    {
        var forms = Get(term).Split('|');
        return string.Format(Numbers.Current, forms[Math.Min(FormFor(number), forms.Length - 1)], number);
    }

    /// <summary>A text with names in it, or with numbers that are written out already.</summary>
    public static string Get(string term, params string[] values) => string.Format(Get(term), values);

    private static int FormFor(int number) => Localization.CurrentCode switch
    {
        "ru" when number % 100 is >= 11 and <= 14 => 2,
        "ru" => (number % 10) switch { 1 => 0, >= 2 and <= 4 => 1, _ => 2 },
        "fr" when number == 0 => 0,
        _ => number == 1 ? 0 : 1,
    };
}
