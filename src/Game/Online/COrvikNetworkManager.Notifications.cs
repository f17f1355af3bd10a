using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// Shows the server's messages one by one in the menu, and pays their rewards once the player has confirmed them.
public sealed partial class COrvikNetworkManager
{
    /// <summary>
    /// Rewards whose confirmation was sent but never answered. Once the server stops listing one, it did get the
    /// confirmation, and the player is still owed the reward.
    /// </summary>
    private const string UnpaidKey = "RewardsBeingConfirmed";

    public NotificationParentData notificationData = new();

    /// <summary>This device's token for push notifications. Any thread may set it.</summary>
    public volatile string FCMToken = "";

    public bool doOnceSendToken;

    private static List<NotificationData> UnpaidRewards
    {
        get => WebRecord.TryParse<List<NotificationData>>(Stored.GetString(OfThisServer(UnpaidKey)), out var rewards) ? rewards : [];
        set => Stored.SetString(OfThisServer(UnpaidKey), WebRecord.ToText(value));
    }

    public void GetServerNotification() => StartCoroutine(FetchServerNotification());

    public void SendUpdateNotificationToServer(string notifID) => StartCoroutine(UpdateServerNotification(notifID));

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
        foreach (var id in UnpaidRewards.Select(reward => reward.notifID).Except(answer.m_notifications.Select(message => message.notifID)))
            PayOnce(id);
        foreach (var message in answer.m_notifications)
            message.notificationStatus = confirmed.Contains(message.notifID);
        notificationData = answer;
        if (answer.m_notifications.Find(message => !message.notificationStatus) is { } first)
            ShowNotification(first);
    }

    private IEnumerator<Wait> UpdateServerNotification(string notifID)
    {
        NoteReward(notifID);
        var request = Get(Routes.ConfirmNotification, ("uid", Main.instance.GetOrvikZozadiUserID()), ("uni", notifID));
        yield return Wait.Until(request);

        EndNotificationWait();
        if (request.Error != null)
        {
            AskForNotificationRetry(notifID);
            yield break;
        }

        PayOnce(notifID);
        ShowNotificationAfter(notifID);
    }

    /// <summary>A message that can't be confirmed now keeps nobody from playing: it comes again with the next start.</summary>
    internal static void AskForNotificationRetry(string notifID) => CommonNoInternetDialog.instance.EnableNoInternetObj(
        NETWORK_CALLID.OKCLICK_NOTIFICATION, goOn: () => instance.ShowNotificationAfter(notifID));

    private void ShowNotificationAfter(string notifID)
    {
        var messages = notificationData.m_notifications;
        foreach (var message in messages.FindAll(message => message.notifID == notifID))
            message.notificationStatus = true;

        ShowNotification(null);
        if (messages.Find(message => !message.notificationStatus) is { } next)
            ShowNotification(next);
        else
            Main.DoneLoadingNotifications = true;
    }

    /// <summary>Stores a reward before the server hears of the confirmation, because it never lists a confirmed reward again.</summary>
    private void NoteReward(string notifID)
    {
        var unpaid = UnpaidRewards;
        // One confirmation may be for several rewards.
        var found = notificationData.m_notifications.FindAll(
            message => message.notifID == notifID && message is { notifType: 2 or 3, notificationStatus: false });
        if (found.Count == 0 || unpaid.Exists(reward => reward.notifID == notifID))
            return;

        UnpaidRewards = [.. unpaid, .. found];
        Stored.Flush();
    }

    /// <summary>Pays a noted reward. The note is deleted in the same frame, so both are stored or neither.</summary>
    private void PayOnce(string notifID)
    {
        var unpaid = UnpaidRewards;
        var found = unpaid.FindAll(reward => reward.notifID == notifID);
        if (found.Count == 0)
            return;

        UnpaidRewards = [.. unpaid.Except(found)];
        found.ForEach(reward => Pay(reward.notifParam3));
        UpdateProfile();
    }

    /// <param name="reward">Kind and amount. Without both there is nothing to pay.</param>
    private static void Pay(string reward)
    {
        if (reward.Split(',') is [var kind, var number, ..]
            && int.TryParse(number, NumberStyles.Integer, CultureInfo.InvariantCulture, out var amount))
        {
            if (kind == "1")
                Main.EarnCoins(amount);
            else
                Main.EarnCash(amount);
        }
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
