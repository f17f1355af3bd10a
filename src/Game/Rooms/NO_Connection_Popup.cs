using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Says that the room service could not be reached in time.</summary>
public sealed class NO_Connection_Popup : UIPage
{
    public static void Add(UIManager pages)
    {
        var page = PageKit.Page<NO_Connection_Popup>(pages, EUIPageId.NO_CONNECTION, PageKit.DialogOrder);
        var panel = PageKit.Dialog(page.Object);
        PageKit.Heading(panel, "", align: Anchor.Center).Says("No connection");
        PageKit.Paragraph(panel, "", align: Anchor.Top).Says("No connection text");
        PageKit.Answers(panel, ("Back", page.OnBackClick, ButtonLook.Primary))[0].LeadsBack(page.Object);
    }

    public void OnBackClick()
    {
        m_UIManager!.HidePage(EUIPageId.NO_CONNECTION);
        PhotonNetworkManager.instance!.ConnectToPhoton();
    }
}
