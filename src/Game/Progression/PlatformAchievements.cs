using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Replaces the platform's game services: stores which achievements are unlocked, and announces each of them once.</summary>
public static class PlatformAchievements
{
    public static bool IsUnlocked(string id) => Stored.GetBool(KeyOf(id));

    /// <param name="name">What the notification says.</param>
    public static void Unlock(string id, string name)
    {
        if (IsUnlocked(id))
            return;
        Stored.SetBool(KeyOf(id), true);
        AchievementNotices.Show(name);
    }

    private static string KeyOf(string id) => $"Unlocked {id}";
}
