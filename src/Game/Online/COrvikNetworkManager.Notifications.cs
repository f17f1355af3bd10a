using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The messages that wait for the player.</summary>
public sealed class NotificationParentData
{
    public List<NotificationData> m_notifications = [];
}

/// <summary>A notice or a reward. Its texts are terms of the game.</summary>
public sealed class NotificationData
{
    public string notifID = "";

    /// <summary>1 is a notice, 2 and 3 are rewards; the highest comes first.</summary>
    public int notifType;
    public int notifStatus;
    public string userID = "";

    /// <summary>Header.</summary>
    public string notifParam1 = "";

    /// <summary>Body; a reward's takes the fourth as its argument.</summary>
    public string notifParam2 = "";

    /// <summary>A reward's kind and amount, as in "1,250" for coins; a notice's argument for its second body.</summary>
    public string notifParam3 = "";

    public string notifParam4 = "";

    /// <summary>Button.</summary>
    public string notifParam5 = "";

    /// <summary>The player has confirmed it.</summary>
    public bool notificationStatus;
}

// Shows the server's messages one by one in the menu, and pays their rewards once the player has confirmed them.
public sealed partial class COrvikNetworkManager
{
    public NotificationParentData notificationData = new();

    /// <summary>The token by which this device gets pushed messages. Any thread may set it.</summary>
    public volatile string FCMToken = "";

    public bool doOnceSendToken;

    public void GetServerNotification() => StartTask(FetchServerNotification());

    public void SendUpdateNotificationToServer(string notifID) => StartTask(UpdateServerNotification(notifID));

    /// <summary>The menu's page shows this message; null puts the page away.</summary>
    partial void ShowNotification(NotificationData? message);

    /// <summary>The page no longer waits for an answer.</summary>
    partial void EndNotificationWait();

    private IEnumerator<Wait> FetchServerNotification()
    {
        var request = Get("/getZozadiNotification", ("uid", Main.instance.GetOrvikZozadiUserID()));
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
        var request = Get("/updateZozadiNotification", ("uid", Main.instance.GetOrvikZozadiUserID()), ("uni", notifID));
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
            "/zozadiFCMRegistration",
            ("uid", Main.instance.GetOrvikZozadiUserID()),
            ("udi", Main.instance.GetOrvikZozadiDeviceID()),
            ("uke", FCMToken));
    }
}
