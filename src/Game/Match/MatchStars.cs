using static Vostrel.Game.Achievements;
using static Vostrel.Game.MissionStep;

namespace Vostrel.Game;

/// <summary>Which entries of the older table of stars a round or a match counts for.</summary>
public static class MatchStars
{
    private static readonly int[] WinsInARow = [ACHV_WIN_2_MATCHES_CONSECUTIVELY, ACHV_WIN_5_MATCHES_CONSECUTIVELY, ACHV_WIN_10_MATCHES_CONSECUTIVELY];

    public static IEnumerable<StarReport> ForMatch() =>
    [
        .. Each(Advance,
            ACHV_PLAY_15_DEATHMATCHES, ACHV_PLAY_8_DEATHMATCHES, ACHV_TOTAL_50_DEATHMATCHES, ACHV_TOTAL_100_DEATHMATCHES,
            ACHV_TOTAL_150_DEATHMATCHES, ACHV_TOTAL_250_DEATHMATCHES, ACHV_TOTAL_500_DEATHMATCHES),
        .. Each(Complete, ACHV_PLAY_1_DEATHMATCH),
    ];

    public static IEnumerable<StarReport> ForWin() =>
    [
        .. Each(Complete, ACHV_WIN_1_DEATHMATCH),
        .. Each(Advance,
            ACHV_WIN_TOTAL_10_MATCHES, ACHV_WIN_TOTAL_150_MATCHES, ACHV_PLUS_3_WINS, ACHV_PLUS_5_WINS, ACHV_PLUS_15_WINS,
            ACHV_PLUS_30_WINS, ACHV_PLUS_50_WINS),
        .. Each(Advance, WinsInARow),
    ];

    public static IEnumerable<StarReport> ForLoss() => Each(Restart, WinsInARow);

    public static IEnumerable<StarReport> ForDominance() =>
    [
        .. Each(Complete, ACHV_DOMINATE_1_MATCH),
        .. Each(Advance, ACHV_DOMINATE_3_MATCHES, ACHV_DOMINATE_5_MATCHES, ACHV_DOMINATE_15_MATCHES),
    ];

    /// <summary>For a round that the player won in this time.</summary>
    public static IEnumerable<StarReport> ForRound(float seconds) =>
        new[] { (20, KILL_ENEMY_IN_20_SECONDS), (18, KILL_ENEMY_IN_18_SECONDS), (16, KILL_ENEMY_IN_16_SECONDS), (15, KILL_ENEMY_IN_15_SECONDS) }
            .Where(entry => seconds < entry.Item1)
            .Select(entry => new StarReport(Complete, TYPE_TWO_STAR, entry.Item2));

    private static IEnumerable<StarReport> Each(MissionStep step, params int[] ids) => ids.Select(id => new StarReport(step, TYPE_ONE_STAR, id));
}
