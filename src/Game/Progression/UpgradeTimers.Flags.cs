using Vostrel.Engine;

namespace Vostrel.Game;

// Which upgrades are announced: 1 while one waits to be seen, 2 once the player has acted on it.
public static partial class UpgradeTimers
{
    private static readonly string[] FlagKeys = Enum.GetNames<UpgradeTimerEnums>()[..^1];

    public static void initUpgradePrefs()
    {
        // Some may have come with the player's profile.
        foreach (var key in FlagKeys)
            CreateInt(key);
    }

    /// <returns>0 for a number that is no upgrade's.</returns>
    public static int getUpgradeNotificationStatus(int upgradeID) => IsUpgrade(upgradeID) ? Stored.GetInt(FlagKeys[upgradeID]) : 0;

    public static void resetUpgradeNotification(int upgradeID)
    {
        if (IsUpgrade(upgradeID))
            Stored.SetInt(FlagKeys[upgradeID], 2);
    }

    /// <summary>Marks an upgrade as ready and says so on the bar.</summary>
    public static void showNotificationsAndSet(int upgradeID)
    {
        if (!IsUpgrade(upgradeID))
            return;
        Stored.SetBool(FlagKeys[upgradeID], true);
        UpgradeNotifications.instance.Alive()?.addNotifications(ScriptLocalization.Get("Upgrade of", upgradeNotificationText[upgradeID]));
    }

    private static bool IsUpgrade(int id) => id >= 0 && id < FlagKeys.Length;
}
