using static Vostrel.Game.MissionStep;
using static Vostrel.Game.NewAchievements;

namespace Vostrel.Game;

/// <summary>Which daily missions a round or a match counts for.</summary>
public static class MatchMissions
{
    public static IEnumerable<MissionReport> ForMatch(bool isRematch)
    {
        MissionReport[] match =
        [
            new(Complete, TYPE_ONE_GOLD, NEWACHV_PLAY_1_DEATHMATCH),
            new(Advance, TYPE_ONE_GOLD, NEWACHV_PLAY_5_DEATHMATCH),
            new(Advance, TYPE_ONE_GOLD, NEWACHV_PLAY_7_DEATHMATCHES),
            new(Advance, TYPE_TWO_GOLD, NEWACHV_PLAY_10_DEATHMATCH),
            new(Advance, TYPE_TWO_GOLD, NEWACHV_PLAY_7_DEATHMATCH),
            new(Advance, TYPE_THREE_GOLD, NEWACHV_PLAY_20_DEATHMATCH),
            new(Advance, TYPE_THREE_GOLD, NEWACHV_PLAY_25_DEATHMATCH),
        ];
        if (!isRematch)
            return match;
        return
        [
            .. match,
            new(Complete, TYPE_ONE_GOLD, NEWACHV_REMATCH_ONCE),
            new(Advance, TYPE_TWO_GOLD, NEWACHV_REMATCH_3_TIMES),
            new(Advance, TYPE_THREE_GOLD, NEWACHV_REMATCH_5_TIMES),
            .. MissionReport.ForAllTiers(NEWACHV_REMATCH_TWICE),
        ];
    }

    public static IEnumerable<MissionReport> ForWin() =>
    [
        new(Complete, TYPE_ONE_GOLD, NEWACHV_WIN_1_DEATHMATCH),
        new(Advance, TYPE_ONE_GOLD, NEWACHV_WIN_3_DEATHMATCHES),
        new(Advance, TYPE_TWO_GOLD, NEWACHV_WIN_6_DEATHMATCH),
        new(Advance, TYPE_THREE_GOLD, NEWACHV_WIN_12_DEATHMATCH),
        new(Advance, TYPE_THREE_GOLD, NEWACHV_WIN_10_DEATHMATCH),
        .. MissionReport.ForAllTiers(NEWACHV_GET_CONSECUTIVE_WIN_2_TIMES),
    ];

    public static IEnumerable<MissionReport> ForLoss() => MissionReport.ForAllTiers(NEWACHV_GET_CONSECUTIVE_WIN_2_TIMES, Restart);

    /// <summary>For a won match whose first two rounds went to the player.</summary>
    public static IEnumerable<MissionReport> ForDominance() =>
    [
        new(Complete, TYPE_ONE_GOLD, NEWACHV_DOMINATE_A_MATCH),
        new(Advance, TYPE_TWO_GOLD, NEWACHV_DOMINATE_3_MATCHES),
        new(Advance, TYPE_THREE_GOLD, NEWACHV_DOMINATE_5_MATCHES),
    ];

    /// <summary>For a round that the player won in this time.</summary>
    public static IEnumerable<MissionReport> ForRound(float seconds)
    {
        if (seconds < 20)
            yield return new(Complete, TYPE_ONE_GOLD, NEWACHV_KILL_BEFORE_20_SECS);
        if (seconds < 15)
            yield return new(Complete, TYPE_TWO_GOLD, NEWACHV_KILL_BEFORE_15_SECS);
        if (seconds < 10)
            yield return new(Complete, TYPE_THREE_GOLD, NEWACHV_KILL_BEFORE_10_SECS);
    }
}
