using Vostrel.Engine;

namespace Vostrel.Game;

/// <param name="Due">On the device's own clock, in UTC.</param>
/// <param name="IsOfUpgrade">It says that an upgrade is ready.</param>
public sealed record LocalNotification(string Title, string Text, DateTime Due, bool IsOfUpgrade);

/// <summary>
/// Schedules notifications and shows each on the desktop when it is due. One that falls due while the game's window has the
/// focus is dropped.
/// </summary>
public sealed class CUnityNotificationManager : Behaviour
{
    private const int Days = 7;
    private const int SecondsInDay = 86400;

    // Fallbacks for languages that have no text.
    private static readonly string[] Reminders =
    [
        "Wake up soldier, the battle awaits you",
        "You signed up for this soldier. Fight for your country",
        "We haven't seen you from 3 days soldier. You bunk bed is getting soggy",
        "Longer we wait, stronger the enemy gets. Time to show your skills on the battlefield soldier",
        "Time to razzle dazzle soldier. 5th day is always the charm",
        "Now that you took your vacation from the battlefield, its time to get back in action soldier",
        "Haven't seen you for a week. We sending our troops to check on you. Hold Tight!",
    ];

    private static List<LocalNotification> Scheduled => Main.instance.localNotifications;

    /// <summary>Replaces everything that is scheduled by a reminder for each of the next days, counted from this visit.</summary>
    public void CreateNotificationChannel()
    {
        Scheduled.Clear();
        for (var day = 1; day <= Days; day++)
        {
            var text = ScriptLocalization.Get($"LN_Text_DAY{day}");
            ScheduleNotification(ScriptLocalization.Get($"LN_Header_Day_{day}"), text.Length > 0 ? text : Reminders[day - 1], day * SecondsInDay);
        }
    }

    public void ScheduleNotification(string title, string body, double delay, bool isOfUpgrade = false) =>
        Scheduled.Add(new LocalNotification(title, body, GameClock.DeviceTime().AddSeconds(delay), isOfUpgrade));

    public void CancelNotification(string body) => Scheduled.RemoveAll(notification => notification.Text == body);

    protected override void Frame()
    {
        var now = GameClock.DeviceTime();
        var isReminded = false;
        for (var i = Scheduled.Count - 1; i >= 0; i--)
        {
            var notification = Scheduled[i];
            if (notification.Due > now)
                continue;
            Scheduled.RemoveAt(i);
            // After days asleep, several reminders are due at once. The last one says it all.
            if (World.IsFocused || isReminded && !notification.IsOfUpgrade)
                continue;
            isReminded |= !notification.IsOfUpgrade;
            World.Notify(notification.Title, notification.Text);
        }
    }
}
