using static Vostrel.Game.Achievements;
using static Vostrel.Game.MissionStep;

namespace Vostrel.Game;

/// <param name="Type">The track of one, two or three stars.</param>
/// <param name="Id">The entry's number in it.</param>
public sealed record StarReport(MissionStep Step, int Type, int Id);

/// <summary>Which entries of the older table of stars a shot counts for.</summary>
public static class ShotStars
{
    private static readonly int[] HeadShotsInARow = [ACHV_3_HEADSHOTS_IN_ROW, ACHV_5_HEADSHOTS_IN_ROW, ACHV_6_HEADSHOTS_IN_ROW];

    public static IEnumerable<StarReport> ForHit(BodyArea area) => area switch
    {
        BodyArea.Head =>
        [
            Two(Complete, ACHV_GET_1_HEAD_SHOT),
            .. All(TYPE_TWO_STAR, Advance,
                ACHV_RACK_UP_5_HEAD_SHOTS, ACHV_TOTAL_10_HEADSHOTS, ACHV_TOTAL_15_HEADSHOTS, ACHV_TOTAL_25_HEAD_SHOTS, ACHV_TOTAL_50_HEADSHOTS,
                ACHV_TOTAL_75_HEAD_SHOTS, ACHV_TOTAL_150_HEAD_SHOTS, ACHV_TOTAL_350_HEAD_SHOTS, ACHV_TOTAL_1000_HEAD_SHOTS),
            .. All(TYPE_TWO_STAR, Advance, HeadShotsInARow),
            Two(Advance, ACHV_PLUS_10_HEADSHOTS),
        ],
        BodyArea.Torso =>
        [
            Two(Complete, ACHV_GET_1_TORSO_SHOT),
            .. All(TYPE_TWO_STAR, Advance, ACHV_GET_5_TORSO_SHOT, ACHV_TOTAL_10_TORSOSHOTS, ACHV_TOTAL_50_TORSO_SHOTS, ACHV_TOTAL_100_TORSO_SHOTS),
            .. All(TYPE_TWO_STAR, Restart, HeadShotsInARow),
        ],
        _ => All(TYPE_TWO_STAR, Restart, HeadShotsInARow),
    };

    /// <param name="onlyLimbs">Neither head nor torso was hit in the whole match.</param>
    /// <param name="isUnhurt">The player has full health.</param>
    public static IEnumerable<StarReport> ForKill(BodyArea area, bool onlyLimbs, bool isUnhurt)
    {
        if (area == BodyArea.Head)
            yield return Two(Complete, ACHV_WIN_WITH_HEAD_SHOT);
        else if (area == BodyArea.Torso)
        {
            yield return Two(Complete, ACHV_KILL_ONLY_WITH_TORSO_SHOT);
            yield return Two(Advance, ACHV_10_KILLS_WITH_TORSO_SHOT);
        }
        else
            yield return Two(Advance, ACHV_5_KILLS_WITH_LIMB_SHOT);
        if (onlyLimbs)
            yield return Two(Complete, ACHV_WIN_WITH_HANDLEG_SHOT);
        if (isUnhurt)
            yield return Two(Complete, ACHV_KILL_WITHOUT_INJURY);

        foreach (var report in All(TYPE_ONE_STAR, Advance,
            ACHV_PLUS_3_KILLS, ACHV_PLUS_20_KILLS, ACHV_PLUS_10_KILLS, ACHV_PLUS_40_KILLS, ACHV_PLUS_60_KILLS, ACHV_PLUS_80_KILLS,
            ACHV_TOTAL_5_KILLS, ACHV_TOTAL_20_KILLS, ACHV_TOTAL_35_KILLS, ACHV_TOTAL_50_KILLS, ACHV_TOTAL_75_KILLS, ACHV_TOTAL_100_KILLS,
            ACHV_TOTAL_150_KILLS, ACHV_TOTAL_750_KILLS, ACHV_TOTAL_1250_KILLS))
            yield return report;
    }

    private static StarReport Two(MissionStep step, int id) => new(step, TYPE_TWO_STAR, id);

    private static IEnumerable<StarReport> All(int type, MissionStep step, params int[] ids) => ids.Select(id => new StarReport(step, type, id));
}
