using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>Builds the small pages that ask or tell one thing.</summary>
internal static class MenuDialogs
{
    private const float Width = 820;
    private const int Order = 40;

    public static void Add(UIManager pages)
    {
        AddQuit(pages);
        AddDelete(pages);
        AddNotification(pages);
    }

    private static void AddQuit(UIManager pages)
    {
        var page = MenuParts.Page<QuitPopUpPage>(pages, EUIPageId.QUIT_PAGE, Order);
        var panel = MenuParts.Dialog(page.Object, Width, 330);
        Question(panel, "Quit game?");
        Answers(panel, page.YesClick, page.NoClick, ButtonLook.Primary);
    }

    private static void AddDelete(UIManager pages)
    {
        var page = MenuParts.Page<DeleteProfilePage>(pages, EUIPageId.DELETE_PROFILE, Order);
        var panel = MenuParts.Dialog(page.Object, Width, 360);
        Question(panel, "Delete profile?");
        Answers(panel, page.onYesClick, page.OnBackClick, ButtonLook.Danger);

        page.deletingProfileObj = Over("Running");
        Ui.Box(page.deletingProfileObj, "Ring").At(Anchor.Center, 0, 0, 96, 96).Object.Add<WaitingRing>();
        page.deletedProfileObj = Message("Profile deleted", page.OnOKClickProfileDelete);
        page.profileNotDeletedObj = Message("Profile not deleted", page.OnOKClickProfileNotDelete);

        SceneObject Over(string name)
        {
            var cover = Ui.Panel(panel, Theme.Surface.WithAlpha(1), name).Object;
            cover.SetActive(false);
            return cover;
        }

        SceneObject Message(string term, Action onOk)
        {
            var cover = Over(term);
            Question(cover, term);
            MenuParts.Button(cover, "OK", onOk, ButtonLook.Primary).At(Anchor.Bottom, 0, 44, 320, Theme.ButtonHeight);
            return cover;
        }
    }

    private static void AddNotification(UIManager pages)
    {
        var page = MenuParts.Page<CNotificationPage>(pages, EUIPageId.NOTIFICATION_PAGE, Order);
        page.panelObj = MenuParts.Dialog(page.Object, Width, 500);
        page.m_HeaderText = Ui.Heading(page.panelObj, "", align: Anchor.Center).At(Anchor.Top, 0, -44, 700, 60);

        page.blacklistedObj = Ui.Box(page.panelObj, "Notice").Fill(60, 150, 60, 130).Object;
        page.m_BlacklistedBodyText = Ui.Paragraph(page.blacklistedObj, "", align: Anchor.Top).Fill(bottom: 110);
        page.m_BlacklistedBodyText2 = Ui.Paragraph(page.blacklistedObj, "", align: Anchor.Top).Fill(top: 110);

        page.rewardsObj = Ui.Box(page.panelObj, "Reward").Fill(60, 150, 60, 130).Object;
        page.m_RewardsBodyBodyText = Ui.Paragraph(page.rewardsObj, "", align: Anchor.Top).Fill(bottom: 110);
        page.m_RewardIcon = Ui.Picture(page.rewardsObj, MenuIcons.Coins).At(Anchor.Bottom, -80, 10, 84, 84);
        page.m_RewardsBodyBodyRewardText = Ui.Heading(page.rewardsObj, "", 60, Theme.Accent).At(Anchor.Bottom, 130, 10, 300, 84);
        (page.m_CoinsReward, page.m_GoldReward) = (MenuIcons.Coins, MenuIcons.Cash);

        // Each message brings the button's text.
        var confirm = Ui.Button(page.panelObj, " ", logicScript.Click, ButtonLook.Primary, name: "Confirm").At(Anchor.Bottom, 0, 44, 320, Theme.ButtonHeight);
        confirm.Clicked += page.OnoKClick;
        page.m_okText = confirm.Label!;
        page.loadingObj = Ui.Box(page.panelObj, "Ring").At(Anchor.BottomRight, -60, 44, 72, 72).Object;
        page.loadingObj.Add<WaitingRing>();
        page.loadingObj.SetActive(false);
    }

    private static void Question(SceneObject panel, string term) =>
        Ui.Paragraph(panel, "", Theme.Large, Theme.Ink, Anchor.Center).Says(term).At(Anchor.Top, 0, -48, Width - 72, 130).MinSize = Theme.Small;

    private static void Answers(SceneObject panel, Action yes, Action no, ButtonLook look)
    {
        MenuParts.Button(panel, "Yes", yes, look).At(Anchor.Bottom, -170, 44, 300, Theme.ButtonHeight);
        MenuParts.Button(panel, "No", no).At(Anchor.Bottom, 170, 44, 300, Theme.ButtonHeight);
    }
}
