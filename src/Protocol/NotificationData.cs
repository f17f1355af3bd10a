namespace Vostrel.Protocol;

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
