using System.Collections.Frozen;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The languages of the game, the one in use, and the text of every term in each of them.</summary>
public static class Localization
{
    /// <summary>Absent until a language has been chosen.</summary>
    internal const string ChosenKey = "langSelected";

    private const string LanguageKey = "Language";
    private const char EdgeBlank = '␣';

    private static readonly FrozenDictionary<string, string[]> Texts = ReadSheet();
    private static readonly string[] Codes = Texts["Language code"];
    private static readonly FrozenDictionary<string, string[]> TextsByLetters = Texts
        .OrderBy(entry => entry.Key, StringComparer.Ordinal)
        .DistinctBy(entry => Letters(entry.Key))
        .ToFrozenDictionary(entry => Letters(entry.Key), entry => entry.Value);

    /// <summary>English names; a language's id is its index.</summary>
    public static IReadOnlyList<string> Languages { get; } = Texts["Term"];

    /// <summary>What each language calls itself.</summary>
    public static IReadOnlyList<string> OwnNames { get; } = Texts["Language name"];

    public static IEnumerable<string> Terms => Texts.Keys;

    /// <summary>The player's choice, else the system's language, else English. Unknown names are ignored.</summary>
    public static string CurrentLanguage
    {
        get => Languages[CurrentId];
        set
        {
            if (IdOf(value) >= 0)
                Stored.SetString(LanguageKey, value);
        }
    }

    public static int CurrentId
    {
        get
        {
            var chosen = IdOf(Stored.GetString(LanguageKey));
            return chosen >= 0 ? chosen : Math.Max(DeviceId, 0);
        }
    }

    /// <summary>Uses a language from now on. A number that is no language's id only marks the choice as made.</summary>
    internal static void Choose(int id)
    {
        if (id >= 0 && id < Languages.Count)
            CurrentLanguage = Languages[id];
        Stored.SetInt(ChosenKey, 1);
    }

    /// <summary>The language in use, in two letters.</summary>
    public static string CurrentCode => Codes[CurrentId];

    /// <summary>Whether the game has texts in the system's language.</summary>
    public static bool HasDeviceLanguage => DeviceId >= 0;

    private static int DeviceId => Array.IndexOf(Codes, World.Current.Device.Language);

    /// <summary>The term's text in the current language, empty for an unknown term.</summary>
    public static string Translate(string term) => Translate(term, CurrentId);

    /// <remarks>A term is also found when only spaces and punctuation differ: "Rank_up_to" is "Rank up to".</remarks>
    public static string Translate(string term, int languageId) =>
        Texts.TryGetValue(term, out var texts) || TextsByLetters.TryGetValue(Letters(term), out texts)
            ? texts[languageId]
            : "";

    private static int IdOf(string language)
    {
        for (var id = 0; id < Languages.Count; id++)
        {
            if (Languages[id] == language)
                return id;
        }
        return -1;
    }

    private static string Letters(string term) => string.Concat(term.Where(char.IsLetterOrDigit));

    private static FrozenDictionary<string, string[]> ReadSheet()
    {
        using var sheet = typeof(Localization).Assembly.GetManifestResourceStream("terms.tsv")!;
        using var reader = new StreamReader(sheet);
        var rows = reader.ReadToEnd().ReplaceLineEndings("\n")
            .Split('\n')
            .Where(line => line.Length > 0 && line[0] != '#')
            .Select(line => line.Split('\t'));
        return rows.ToFrozenDictionary(
            row => row[0],
            row => row[1..].Select(text => text.Replace(EdgeBlank, ' ')).ToArray());
    }
}
