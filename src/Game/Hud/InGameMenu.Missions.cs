using static Vostrel.Game.Achievements;
using static Vostrel.Game.NewAchievements;

namespace Vostrel.Game;

// Counts pills and thermal charges that the player uses, for daily missions and stars.
public sealed partial class InGameMenu
{
    private static void SteadyPillTaken() => Main.menuAchievements.UpdateAchievement(TYPE_ONE_GOLD, NEWACHV_USE_2_PILLS, 0);

    private static void SteadyPillEnded()
    {
        Main.achievements.SetAchievement(TYPE_THREE_STAR, ACHV_USE_ENHANCER_PILL);
        Main.achievements.UpdateAchievement(TYPE_THREE_STAR, ACHV_USE_ENHANCER_PILL_5_TIMES, 0);
        Main.achievements.UpdateAchievement(TYPE_THREE_STAR, ACHV_USE_ENHANCER_PILL_50_TIMES, 0);
        Main.menuAchievements.UpdateAchievement(TYPE_TWO_GOLD, NEWACHV_USE_4_PILLS, 0);
        Main.menuAchievements.UpdateAchievement(TYPE_THREE_GOLD, NEWACHV_USE_6_PILLS, 0);
    }

    private static void ThermalUsed()
    {
        foreach (var report in MissionReport.ForAllTiers(NEWACHV_USE_2_THERMALS))
            Main.menuAchievements.Take(report);
    }
}
