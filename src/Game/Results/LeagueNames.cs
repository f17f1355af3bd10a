namespace Vostrel.Game;

/// <summary>Servers name leagues in English; players read them in their language.</summary>
internal static class LeagueNames
{
    // Some leagues have been spelled in two ways. The first fragment found counts.
    private static readonly (string Fragment, string Term)[] Terms =
    [
        ("Gold", "Gold"),
        ("Silver", "Silver"),
        ("Platnium", "Platinum"),
        ("Platinum", "Platinum"),
        ("Titanium", "Titanium"),
        ("Titanum", "Titanium"),
    ];

    /// <param name="name">The league as the server spells it, with or without the number of a step.</param>
    public static string League(string name) =>
        ScriptLocalization.Get(Array.Find(Terms, league => name.Contains(league.Fragment, StringComparison.Ordinal)).Term ?? "Bronze");

    /// <param name="name">As in "Gold 2".</param>
    public static string Step(string name)
    {
        var number = name.LastIndexOf(' ');
        return number < 0 ? League(name) : League(name) + name[number..];
    }
}
