namespace Vostrel.Game;

/// <summary>Every text of the game by its term, always in the language of the moment: read it anew each time.</summary>
public static partial class ScriptLocalization
{
    public static string Get(string term) => Localization.Translate(term);
}
