namespace Vostrel.Services;

/// <summary>
/// Simulated players, who keep a board lively while few others are about. They are worked out
/// from the date alone, so every request sees the same ones, further on as time passes.
/// </summary>
internal static class SimulatedPlayers
{
    private const int Count = 24;
    private const int OpenLeagueSpread = 1200;
    private const int MaxMatchesPerDay = 22;
    private const int MaxWinsPerDay = 3;
    private const int BadgeSpread = 7;

    // In days.
    private const int MinCareer = 60;
    private const int MaxCareer = 700;

    /// <summary>Glory's bots stand on the same boards, so none of their names may be here.</summary>
    private static readonly string[] Names =
    [
        "Marek", "Lin_Wei", "Dusk", "Tomasz87", "NightOwl", "Sora", "Ibrahim", "Vega", "coldshot", "Margot",
        "Pavel_K", "Mirage", "JuanPe", "Hana", "Longbow", "Rafael", "Kestrel", "Oksana", "BlueMonk", "Yusuf",
        "Nadia_R", "Halcyon", "Timo", "Old_Fox", "Priya", "Jonas", "Wren", "Mateo9", "Quietman", "Elif",
        "Stefan", "Magnus", "Amara", "Windage", "Luca_B", "Noor", "Bogdan", "Saffron", "Minjun", "Drift",
        "Clara", "Birgit", "Omar_77", "Ingrid", "Patience", "Kofi", "Solveig", "Marta", "Hollow", "Andrei",
        "Yuki", "Sandman", "Leila", "Grzegorz", "Ember", "Diego_M", "Ash", "Freya", "Kenji", "OneBreath",
    ];

    public static IEnumerable<BoardRow> InLeague(LeagueStep league, GameCalendar time)
    {
        var season = new Random(time.Season * 100 + league.Number);
        var today = new Random(time.Day * 100 + league.Number);
        var spread = (league.Highest ?? league.Lowest + OpenLeagueSpread) - league.Lowest;

        foreach (var name in Pick(season))
        {
            var standing = (4 * season.NextDouble() + today.NextDouble()) / 5;
            yield return new BoardRow("rival-" + name, name, BadgeOf(name, league), league.Lowest + (int)(standing * spread));
        }
    }

    /// <summary>Each plays a number of matches spread over the day, and has the rewards of those that are over.</summary>
    public static IEnumerable<BoardRow> InGlory(List<COrvikGloryModeScoreHelper> rewards, LeagueStep league, int day, double shareOfDayGone)
    {
        var random = new Random(day);
        foreach (var name in Pick(random))
        {
            var points = 0;
            for (var matches = random.Next(1, MaxMatchesPerDay); matches > 0; matches--)
            {
                var over = random.NextDouble() <= shareOfDayGone;
                var place = random.Next(Math.Max(1, rewards.Count));
                if (over && place < rewards.Count)
                    points += rewards[place].pointsToReward;
            }

            if (points > 0)
                yield return new BoardRow("rival-" + name, name, BadgeOf(name, league), points);
        }
    }

    /// <summary>Each wins at their own pace for as long as a career lasts, and then begins another one.</summary>
    public static IEnumerable<BoardRow> OfAllTime(int day, bool countsKills)
    {
        var random = new Random(Count);
        foreach (var name in Names[..Count])
        {
            var winsPerDay = MaxWinsPerDay * Math.Pow(random.NextDouble(), 2);
            var killsPerWin = 2 + random.NextDouble();
            var wins = (int)(winsPerDay * ((day + random.Next(MaxCareer)) % random.Next(MinCareer, MaxCareer)));
            if (wins > 0)
                yield return new BoardRow(
                    "rival-" + name, name, Math.Clamp((int)Math.Sqrt(wins), 1, Matches.MaxBadge), countsKills ? (int)(wins * killsPerWin) : wins);
        }
    }

    /// <summary>A badge like those of the players in this league, and the same on all boards of the day.</summary>
    private static int BadgeOf(string name, LeagueStep league) =>
        Math.Clamp(league.Number - 2 + Array.IndexOf(Names, name) % BadgeSpread, 1, Matches.MaxBadge);

    /// <summary>Picks players for a league or Glory board. Those on the all-time boards are left out: they are too far ahead.</summary>
    private static IEnumerable<string> Pick(Random random)
    {
        var names = Names[Count..];
        random.Shuffle(names);
        return names.Take(Count);
    }
}
