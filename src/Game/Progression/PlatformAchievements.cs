using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Replaces the platform's game services: stores which achievements are unlocked, and announces each of them once.</summary>
public static class PlatformAchievements
{
    public static bool IsUnlocked(string id) => Stored.GetInt(KeyOf(id)) == 1;

    /// <param name="name">What the notification says.</param>
    public static void Unlock(string id, string name)
    {
        if (IsUnlocked(id))
            return;
        Stored.SetInt(KeyOf(id), 1);
        AchievementNotices.Show(name);
    }

    private static string KeyOf(string id) => $"Unlocked {id}";
}
