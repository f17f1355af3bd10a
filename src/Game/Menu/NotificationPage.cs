using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the page for one notification from the server: a notice, or a reward with its amount.</summary>
internal static class NotificationPage
{
    public static void Add(UIManager pages)
    {
        var page = PageKit.Page<CNotificationPage>(pages, UIPage.EUIPageId.NOTIFICATION_PAGE, PageKit.DialogOrder);
        page.panelObj = PageKit.Dialog(page.Object);
        page.m_HeaderText = PageKit.Heading(page.panelObj, "", align: Anchor.Center);

        page.blacklistedObj = PageKit.Group(page.panelObj, "Notice");
        page.m_BlacklistedBodyText = PageKit.Paragraph(page.blacklistedObj, "", align: Anchor.Top);
        page.m_BlacklistedBodyText2 = PageKit.Paragraph(page.blacklistedObj, "", align: Anchor.Top);

        page.rewardsObj = PageKit.Group(page.panelObj, "Reward");
        page.m_RewardsBodyBodyText = PageKit.Paragraph(page.rewardsObj, "", align: Anchor.Top);
        var reward = PageKit.Line(page.rewardsObj, 100, Anchor.Center);
        page.m_RewardIcon = PageKit.Picture(reward, MenuIcons.Coins, 84);
        page.m_RewardsBodyBodyRewardText = PageKit.Heading(reward, "", 64, Theme.Accent);
        (page.m_CoinsReward, page.m_GoldReward) = (MenuIcons.Coins, MenuIcons.Cash);

        // Each message brings the button's text.
        var foot = PageKit.Line(page.panelObj, Theme.ButtonHeight, Anchor.Center);
        var confirm = Ui.Button(foot, " ", logicScript.Click, ButtonLook.Primary, name: "Confirm").LeadsBack(page.Object);
        confirm.IsDefault = true;
        confirm.Clicked += page.OnoKClick;
        page.m_okText = confirm.Label!;
        page.loadingObj = PageKit.Waiting(page.panelObj);
        page.loadingObj.SetActive(false);
    }
}
