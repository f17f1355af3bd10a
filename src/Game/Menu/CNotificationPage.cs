using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game;

/// <summary>Shows one notification from the server, a notice or a reward, until the player has confirmed it.</summary>
public sealed class CNotificationPage : UIPage
{
    private const string CoinKind = "1";

    public SceneObject panelObj = null!;

    /// <summary>Shown while the confirmation is on its way.</summary>
    public SceneObject loadingObj = null!;

    public Text m_okText = null!;
    public Text m_HeaderText = null!;
    public Text m_BlacklistedBodyText = null!;
    public Text m_BlacklistedBodyText2 = null!;
    public Text m_RewardsBodyBodyText = null!;
    public Text m_RewardsBodyBodyRewardText = null!;
    public SceneObject blacklistedObj = null!;
    public SceneObject rewardsObj = null!;
    public Image m_RewardIcon = null!;
    public Sprite m_GoldReward = null!;
    public Sprite m_CoinsReward = null!;
    public NotificationData? m_CurrentNotifications;

    internal static void Add(UIManager pages)
    {
        var page = PageKit.Page<CNotificationPage>(pages, EUIPageId.NOTIFICATION_PAGE, PageKit.DialogOrder);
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

    public void OnoKClick()
    {
        // A second click would confirm the message twice.
        if (m_CurrentNotifications is not { } message || loadingObj.IsActiveSelf)
            return;

        Log.Write($"OnoKClick Called..................... {message.notifType}");
        loadingObj.SetActive(true);
        COrvikNetworkManager.instance.CheckInternet(
            connected =>
            {
                if (connected)
                {
                    COrvikNetworkManager.instance.SendUpdateNotificationToServer(message.notifID);
                    return;
                }
                loadingObj.SetActive(false);
                COrvikNetworkManager.AskForNotificationRetry(message.notifID);
            },
            showLoading: false);
    }

    protected override void Enabled()
    {
        CommonNoInternetDialog.instance.Alive()?.SetRetry(NETWORK_CALLID.OKCLICK_NOTIFICATION, OnoKClick);
        panelObj.SetActive(true);
        if (m_CurrentNotifications is not { } message)
            return;

        rewardsObj.SetActive(false);
        blacklistedObj.SetActive(false);
        Log.Write($"----- {message.notifType}");
        if (message.notifType == 1)
            ShowNotice(message);
        else if (message.notifType is 2 or 3)
            ShowReward(message);
        m_HeaderText.Value = ScriptLocalization.Get(message.notifParam1);
    }

    protected override void Disabled()
    {
        foreach (var part in new[] { panelObj, loadingObj, rewardsObj, blacklistedObj })
            part.SetActive(false);
    }

    private void ShowNotice(NotificationData message)
    {
        m_okText.Value = ScriptLocalization.Get(message.notifParam5);
        m_BlacklistedBodyText.Value = ScriptLocalization.Get(message.notifParam2);
        m_BlacklistedBodyText2.Value = Fill(message.notifParam4, message.notifParam3);
        blacklistedObj.SetActive(true);
    }

    private void ShowReward(NotificationData message)
    {
        m_okText.Value = ScriptLocalization.Get(message.notifParam5);
        m_RewardsBodyBodyText.Value = Fill(message.notifParam2, message.notifParam4);
        // Without an amount no reward is shown, but the text still is.
        var reward = message.notifParam3.Split(',', 2);
        m_RewardIcon.Sprite = reward[0] == CoinKind ? m_CoinsReward : m_GoldReward;
        m_RewardIcon.Object.SetActive(reward.Length == 2);
        m_RewardsBodyBodyRewardText.Value = reward.Length == 2 ? $"+{Grouped(reward[1])}" : "";
        rewardsObj.SetActive(true);
    }

    private static string Grouped(string amount) => int.TryParse(amount, out var number) ? Numbers.Grouped(number) : amount;

    /// <summary>Replaces {0} only: a text from the server is never trusted as a format string.</summary>
    private static string Fill(string term, string argument) => ScriptLocalization.Get(term).Replace("{0}", Readable(argument));

    /// <summary>The server sends a date as 2026-12-31, whatever the player's language.</summary>
    private static string Readable(string argument) =>
        DateOnly.TryParseExact(argument, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var date) ? Numbers.Date(date) : argument;
}
