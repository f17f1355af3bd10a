namespace Vostrel.Game;

// The daily missions and the platform's achievements, which live as long as the game.
public sealed partial class Main
{
    public static NewAchievements menuAchievements = null!;
    public static achvScript achvRef = null!;

    /// <summary>Opens the achievements page.</summary>
    public static void showGameCenterAchievements() => logicScript.instance!.achievementsPage.Open();

    private static void CreateDailyMissions()
    {
        NewAchievements.resetAchievementArray();
        menuAchievements = new NewAchievements();
    }
}
