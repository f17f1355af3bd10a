using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

// How the servers' answers reach the menu's pages, while there is a menu.
public sealed partial class COrvikNetworkManager
{
    private static UIManager? Pages => CGameFSM.S_FSM.Alive()?.m_UIManager;

    private static CNotificationPage? NotificationPage => Pages?.GetPageByEnum(EUIPageId.NOTIFICATION_PAGE) as CNotificationPage;

    /// <summary>Shows the outcome of a deletion on the page that asked for it.</summary>
    private static void TellDeletePage(bool isDeleted)
    {
        if (Pages?.GetPageByEnum(EUIPageId.DELETE_PROFILE) is not DeleteProfilePage page)
            return;
        if (isDeleted)
            page.OnProfileDeleted();
        else
            page.OnProfileNotDelete();
    }

    /// <summary>Shows a message on the menu's notification page; null hides the page.</summary>
    private static void ShowNotification(NotificationData? message)
    {
        if (NotificationPage is not { } page)
            return;
        if (message == null)
        {
            Pages!.HidePage(EUIPageId.NOTIFICATION_PAGE);
            return;
        }
        // A notification must not cover matchmaking. It comes again with the next visit to the menu.
        if (logicScript.instance.Alive() is { IsBoundForMatch: true })
            return;
        page.m_CurrentNotifications = message;
        Pages!.ShowPage(EUIPageId.NOTIFICATION_PAGE);
    }

    /// <summary>Hides the notification page's spinner.</summary>
    private static void EndNotificationWait() => NotificationPage?.loadingObj.SetActive(false);
}
