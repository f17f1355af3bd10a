using System.Globalization;

namespace Vostrel.Game;

/// <param name="Count">How often, or by how much; empty where there is nothing to count.</param>
internal sealed record ScoreLine(string Term, string Count, int Points);

/// <summary>What a match is worth in points. They are for show and for the best score, and pay nothing.</summary>
internal sealed class MatchScore
{
    private const int TimeLimit = 45;

    /// <summary>Seconds until the kill in each of the first three rounds.</summary>
    public required ReadOnlyMemory<float> KillTimes { get; init; }

    public int Heart { get; init; }
    public int Lungs { get; init; }
    public int Head { get; init; }
    public int Pelvis { get; init; }
    public int Torso { get; init; }
    public int Limbs { get; init; }

    /// <summary>All of the player's hits.</summary>
    public int Hits { get; init; }

    public int RanksAbove { get; init; }
    public bool FirstBlood { get; init; }
    public bool Comeback { get; init; }
    public bool FastestKill { get; init; }

    /// <summary>Matches won in a row before this one.</summary>
    public int WinSpree { get; init; }

    /// <summary>The player won the first two rounds.</summary>
    public bool IsDominated { get; init; }

    public bool IsWon { get; init; }

    /// <summary>What is left of the time limit, which holds for all three rounds together.</summary>
    public float Seconds
    {
        get
        {
            var left = TimeLimit;
            foreach (var time in KillTimes.Span)
                left -= (int)time;
            return Math.Max(left, 0);
        }
    }

    /// <summary>A lost match scores only hits and special kills.</summary>
    public IEnumerable<ScoreLine> Lines()
    {
        if (IsWon)
            yield return new("Time", "", (int)(Seconds * Main.scoreTimeMultiPlier));
        yield return Hit("Heart", Heart, Main.scoreHeartMultiPlier);
        yield return Hit("Lungs", Lungs, Main.scoreLungsMultiPlier);
        yield return Hit("Headshot", Head, Main.scoreHeadMultiPlier);
        yield return Hit("Pelvis", Pelvis, Main.scorePelvisMultiPlier);
        yield return Hit("Abdomen", Torso, Main.scoreTorsoMultiPlier);
        yield return Hit("Arms and legs", Limbs, Main.scoreLimbsMultiPlier);
        yield return new("First blood", "", FirstBlood ? Main.scoreFirstBloodMultiPlier : 0);
        yield return new("Comeback", "", Comeback ? Main.scoreComeBackKillMultiPlier : 0);
        yield return new("Fastest kill", "", FastestKill ? Main.scoreFastestKillMultiPlier : 0);
        if (!IsWon)
            yield break;

        yield return new("Few hits", Times(Hits), Hits switch
        {
            <= 2 => Main.scoreShotsHitMultiPlier1,
            3 => Main.scoreShotsHitMultiPlier2,
            4 => Main.scoreShotsHitMultiPlier3,
            _ => Main.scoreShotsHitMultiPlier4,
        });
        yield return Hit("Rank bonus", Math.Max(RanksAbove, 0), Main.scoreRankDiffMultiPlier);
        yield return Hit("Win streak", Math.Max(WinSpree - 1, 0), Main.scoreWinSpreeMultiPlier);
        yield return new("Dominance", "", IsDominated ? Main.scoreDominanceMultiPlier : 0);
        yield return new("Win Bonus", "", Main.scoreWinBonusMultiPlier);
    }

    private static ScoreLine Hit(string term, int count, int worth) => new(term, Times(count), count * worth);

    private static string Times(int count) => string.Create(CultureInfo.InvariantCulture, $"x{count}");
}
