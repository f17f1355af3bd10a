namespace Vostrel.Game;

// Main's part of the upgrade timers: loading them at the start, and their notifications.
public sealed partial class Main
{
    /// <summary>Notifications that are still to come. They come only while the game runs.</summary>
    public readonly List<LocalNotification> localNotifications = [];

    public CUnityNotificationManager unityNotificationRef = null!;

    /// <summary>Cancels the notifications of running upgrades and schedules them again, in the current language.</summary>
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
