using System.Text.RegularExpressions;

namespace Vostrel.Game;

/// <summary>Every text of the game by its term, always in the current language, so read it each time.</summary>
public static partial class ScriptLocalization
{
    public static string Get(string term) => Localization.Translate(term);

    /// <summary>Puts a text together from terms in braces and what stands between them.</summary>
    public static string Compose(string text) => TermInBraces().Replace(text, term => Get(term.Groups[1].Value));

    [GeneratedRegex(@"\{(.+?)\}")]
    private static partial Regex TermInBraces();
}
