using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// Shows the server's messages one by one in the menu, and pays their rewards once the player has confirmed them.
public sealed partial class COrvikNetworkManager
{
    public NotificationParentData notificationData = new();

    /// <summary>The token by which this device gets pushed messages. Any thread may set it.</summary>
    public volatile string FCMToken = "";

    public bool doOnceSendToken;

    public void GetServerNotification() => StartTask(FetchServerNotification());

    public void SendUpdateNotificationToServer(string notifID) => StartTask(UpdateServerNotification(notifID));

    private IEnumerator<Wait> FetchServerNotification()
    {
        var request = Get(Routes.Notifications, ("uid", Main.instance.GetOrvikZozadiUserID()));
        yield return Wait.Until(request);

        Main.DoneLoadingNotifications = true;
        if (request.Error != null || !WebRecord.TryParse<NotificationParentData>(request.Text, out var answer))
        {
            Log.Write($"No notifications: {request.Error ?? "unreadable answer"}");
            yield break;
        }

        var confirmed = notificationData.m_notifications.Where(message => message.notificationStatus).Select(message => message.notifID).ToHashSet();
        answer.m_notifications = [.. (answer.m_notifications ?? []).OfType<NotificationData>().OrderByDescending(message => message.notifType)];
        foreach (var message in answer.m_notifications)
            message.notificationStatus = confirmed.Contains(message.notifID);
        notificationData = answer;
        if (answer.m_notifications.Find(message => !message.notificationStatus) is { } first)
            ShowNotification(first);
    }

    private IEnumerator<Wait> UpdateServerNotification(string notifID)
    {
        var request = Get(Routes.ConfirmNotification, ("uid", Main.instance.GetOrvikZozadiUserID()), ("uni", notifID));
        yield return Wait.Until(request);

        EndNotificationWait();
        if (request.Error != null)
        {
            AskForRetry(NETWORK_CALLID.OKCLICK_NOTIFICATION);
            yield break;
        }

        // A second click before the answer finds the message marked, and nothing more is paid.
        var messages = notificationData.m_notifications;
        foreach (var message in messages.FindAll(message => message.notifID == notifID && !message.notificationStatus))
        {
            message.notificationStatus = true;
            if (message.notifType is 2 or 3)
                Pay(message.notifParam3);
        }

        ShowNotification(null);
        if (messages.Find(message => !message.notificationStatus) is { } next)
            ShowNotification(next);
        else
            Main.DoneLoadingNotifications = true;
    }

    /// <param name="reward">Kind and amount. Without both there is nothing to pay.</param>
    private void Pay(string reward)
    {
        if (reward.Split(',') is [var kind, var number, ..]
            && int.TryParse(number, NumberStyles.Integer, CultureInfo.InvariantCulture, out var amount))
        {
            if (kind == "1")
                Main.SetTotalCoins(Main.GetTotalCoins() + amount);
            else
                Main.SetTotalCash(Main.GetTotalCash() + amount);
        }
        UpdateProfile();
    }

    /// <summary>Tells the server the token, once in every run.</summary>
    private void SendFirebaseToken()
    {
        if (doOnceSendToken || FCMToken.Length == 0 || !Main.calledStartMain || !Main.instance.HasZozadiUserID())
            return;

        doOnceSendToken = true;
        Post(
            Routes.PushToken,
            ("uid", Main.instance.GetOrvikZozadiUserID()),
            ("udi", Main.instance.GetOrvikZozadiDeviceID()),
            ("uke", FCMToken));
    }
}
