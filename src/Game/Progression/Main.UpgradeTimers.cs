using Vostrel.Engine;

namespace Vostrel.Game;

// The manager's side of the upgrades' waits: taking them up at the start, and what the player is told while away.
public sealed partial class Main
{
    /// <summary>Notifications that are still to come. They come only while the game runs.</summary>
    public readonly List<LocalNotification> localNotifications = [];

    public CUnityNotificationManager unityNotificationRef = null!;

    /// <summary>Whoever cancels all notifications calls this afterwards.</summary>
    public void RescheduleUpgradeNotifications()
    {
        cancelUpgradeNotification();
        UpgradeTimers.SetUpgradeNotificationOnceAtStart();
    }

    public static void scheduleUpgradeNotifications(string notification_title, string notification_text, int timeInSecs) =>
        instance.unityNotificationRef.ScheduleNotification(notification_title, notification_text, timeInSecs, isOfUpgrade: true);

    public static void cancelUpgradeNotification() => instance.localNotifications.RemoveAll(notification => notification.IsOfUpgrade);

    private static void LoadUpgradeTimers() => UpgradeTimers.LoadObjects();
}
