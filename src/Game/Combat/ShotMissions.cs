using static Vostrel.Game.NewAchievements;

namespace Vostrel.Game;

/// <summary>What happens to the progress of a daily mission or a star.</summary>
public enum MissionStep
{
    Advance,
    Complete,
    Restart,
}

/// <param name="Tier">0 one gold, 1 two gold, 2 three gold.</param>
/// <param name="Mission">Its number among the missions of that tier.</param>
public sealed record MissionReport(MissionStep Step, int Tier, int Mission)
{
    /// <summary>One report for each tier, for missions that have the same number in all of them.</summary>
    public static IEnumerable<MissionReport> ForAllTiers(int mission, MissionStep step = MissionStep.Advance) =>
        Enumerable.Range(0, 3).Select(tier => new MissionReport(step, tier, mission));
}

/// <summary>Which daily missions a shot counts for.</summary>
public static class ShotMissions
{
    private static readonly Dictionary<string, Place> Places = new()
    {
        ["Head"] = new(NEWACHV_GET_4_HEAD_SHOT, NEWACHV_KILL_WITH_HEAD_SHOT_2_TIMES, NEWACHV_GET_2_HEAD_SHOT_INAROW),
        ["Pelvis"] = new(NEWACHV_GET_4_PELVIS_SHOT, NEWACHV_KILL_WITH_PELVIS_SHOT_2_TIMES, NEWACHV_GET_2_PELVIS_SHOT_INAROW),
        ["Lf_Chest"] = new(NEWACHV_GET_1_HEART_SHOT, NEWACHV_KILL_WITH_HEART_SHOT_2_TIMES),
        ["Rt_Chest"] = new(NEWACHV_GET_1_LUNGS_SHOT, NEWACHV_KILL_WITH_LUNGS_SHOT_2_TIMES),
        ["Torso"] = new(NEWACHV_GET_4_TORSO_SHOT, NEWACHV_KILL_WITH_TORSO_SHOT_2_TIMES, NEWACHV_GET_2_TORSO_SHOT_INAROW),
    };

    private static readonly Place Limbs =
        new(NEWACHV_GET_4_LIMBS_SHOT, NEWACHV_KILL_WITH_LIMBS_SHOT_2_TIMES, NEWACHV_GET_2_LIMBS_SHOT_INAROW);

    private static readonly int[] Streaks = [.. Places.Values.Append(Limbs).Select(place => place.Streak).OfType<int>()];

    /// <summary>A hit, by the name of the place that it struck. It ends the streaks of all other places.</summary>
    public static IEnumerable<MissionReport> ForHit(string collider)
    {
        var place = PlaceOf(collider);
        return MissionReport.ForAllTiers(place.Hits).Concat(Streaks.SelectMany(streak =>
            MissionReport.ForAllTiers(streak, streak == place.Streak ? MissionStep.Advance : MissionStep.Restart)));
    }

    /// <summary>A hit, by distance and wind. Only distances of exactly 200, 250 and 300 count.</summary>
    public static IEnumerable<MissionReport> ForConditions(float distance, float wind)
    {
        IEnumerable<MissionReport> far = distance switch
        {
            200 or 250 => MissionReport.ForAllTiers(NEWACHV_GET_2_SHOTS_200_PLUS_DISTANCE),
            300 => MissionReport.ForAllTiers(NEWACHV_GET_2_SHOTS_250_PLUS_DISTANCE),
            _ => [],
        };
        IEnumerable<MissionReport> windy = wind switch
        {
            > 4 => MissionReport.ForAllTiers(NEWACHV_GET_2_SHOTS_PLUS_4_WIND),
            < -4 => MissionReport.ForAllTiers(NEWACHV_GET_2_SHOTS_MINUS_4_WIND),
            _ => [],
        };
        return far.Concat(windy);
    }

    public static IEnumerable<MissionReport> ForKill(string collider) => MissionReport.ForAllTiers(PlaceOf(collider).Kills);

    public static IEnumerable<MissionReport> ForUnhurtKill() => MissionReport.ForAllTiers(NEWACHV_GET_KILL_WITHOUT_INJURY_2_TIMES);

    public static IEnumerable<MissionReport> ForKillWithPill() =>
    [
        new(MissionStep.Complete, TYPE_ONE_GOLD, NEWACHV_KILL_WITH_PILL_ON),
        new(MissionStep.Advance, TYPE_TWO_GOLD, NEWACHV_KILL_WITH_PILL_ON_4_TIMES),
        new(MissionStep.Advance, TYPE_THREE_GOLD, NEWACHV_KILL_WITH_PILL_ON_6_TIMES),
    ];

    public static IEnumerable<MissionReport> ForKillWithThermal() =>
    [
        new(MissionStep.Complete, TYPE_ONE_GOLD, NEWACHV_KILL_WITH_THERMAL_ON),
        new(MissionStep.Advance, TYPE_TWO_GOLD, NEWACHV_KILL_WITH_THERMAL_ON_4_TIMES),
        new(MissionStep.Advance, TYPE_THREE_GOLD, NEWACHV_KILL_WITH_THERMAL_ON_6_TIMES),
    ];

    public static IEnumerable<MissionReport> ForAnyKill() =>
    [
        new(MissionStep.Advance, TYPE_ONE_GOLD, NEWACHV_GET_5_KILLS),
        new(MissionStep.Advance, TYPE_TWO_GOLD, NEWACHV_GET_25_KILLS),
        new(MissionStep.Advance, TYPE_TWO_GOLD, NEWACHV_GET_10_KILLS),
        new(MissionStep.Advance, TYPE_TWO_GOLD, NEWACHV_GET_15_KILLS),
        new(MissionStep.Advance, TYPE_THREE_GOLD, NEWACHV_GET_20_KILLS),
        new(MissionStep.Advance, TYPE_THREE_GOLD, NEWACHV_GET_30_KILLS),
    ];

    private static Place PlaceOf(string collider) => Places.GetValueOrDefault(collider, Limbs);

    /// <param name="Streak">The mission for hits in a row; null if there is none.</param>
    private sealed record Place(int Hits, int Kills, int? Streak = null);
}
