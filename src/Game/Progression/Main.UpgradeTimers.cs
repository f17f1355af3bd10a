using Vostrel.Engine;

namespace Vostrel.Game;

// The manager's side of the upgrades' waits: taking them up at the start, and what the player is told while away.
public sealed partial class Main
{
    /// <summary>What the player is to be told at its time, even with the game closed.</summary>
    public readonly List<LocalNotification> localNotifications = [];

    /// <summary>Whoever withdraws all notices calls this afterwards.</summary>
    public void RescheduleUpgradeNotifications()
    {
        cancelUpgradeNotification();
        UpgradeTimers.SetUpgradeNotificationOnceAtStart();
    }

    public static void scheduleUpgradeNotifications(string notification_title, string notification_text, int timeInSecs) =>
        instance.localNotifications.Add(new LocalNotification(
            notification_title, notification_text, GameClock.DeviceTime().AddSeconds(timeInSecs), IsOfUpgrade: true));

    public static void cancelUpgradeNotification() => instance.localNotifications.RemoveAll(notice => notice.IsOfUpgrade);

    private static void LoadUpgradeTimers() => UpgradeTimers.LoadObjects();
}

/// <param name="Due">On the device's own clock, in UTC.</param>
/// <param name="IsOfUpgrade">An upgrade is ready then.</param>
public sealed record LocalNotification(string Title, string Text, DateTime Due, bool IsOfUpgrade);
