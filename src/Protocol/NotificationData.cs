namespace Vostrel.Protocol;

/// <summary>The player's pending notifications.</summary>
public sealed class NotificationParentData
{
    public List<NotificationData> m_notifications = [];
}

/// <summary>A notification: a notice or a reward. Its texts are localisation terms, which the game translates.</summary>
public sealed class NotificationData
{
    public string notifID = "";

    /// <summary>1 is a notice, 2 and 3 are rewards; the highest comes first.</summary>
    public int notifType;
    public int notifStatus;
    public string userID = "";

    /// <summary>Header.</summary>
    public string notifParam1 = "";

    /// <summary>Body.</summary>
    public string notifParam2 = "";

    /// <summary>A reward's kind and amount, as in "1,250" for 250 coins. In a notice, it fills the placeholder in the second body.</summary>
    public string notifParam3 = "";

    /// <summary>A notice's second body. In a reward, it fills the placeholder in the body.</summary>
    public string notifParam4 = "";

    /// <summary>Button.</summary>
    public string notifParam5 = "";

    /// <summary>The player has confirmed it.</summary>
    public bool notificationStatus;
}
