using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Asks whether to quit, and quits a second after a yes.</summary>
public sealed class QuitPopUpPage : UIPage
{
    private const float Delay = 1;

    /// <summary>The profile page was open. It is hidden during the question and then comes back.</summary>
    public bool isProfilePageOn;

    public bool shouldQuit;
    public float QuitTimer;

    internal static void Add(UIManager pages)
    {
        var page = PageKit.Page<QuitPopUpPage>(pages, EUIPageId.QUIT_PAGE, PageKit.DialogOrder);
        PageKit.Question(page.Object, "Quit game?", page.YesClick, page.NoClick);
    }

    public void YesClick() => shouldQuit = true;

    public void NoClick() => m_UIManager!.HidePage(EUIPageId.QUIT_PAGE);

    protected override void Enabled()
    {
        // The last answer may have been a yes that was taken back within its second.
        (shouldQuit, QuitTimer) = (false, 0);
        if (!m_UIManager!.isShowingPage(EUIPageId.ProfilePage))
            return;
        isProfilePageOn = true;
        m_UIManager.HidePage(EUIPageId.ProfilePage);
    }

    protected override void Disabled()
    {
        if (!isProfilePageOn)
            return;
        isProfilePageOn = false;
        m_UIManager!.ShowPage(EUIPageId.ProfilePage);
    }

    protected override void Frame()
    {
        if (!shouldQuit)
            return;

        if (QuitTimer > Delay)
        {
            Log.Write("has quit");
            shouldQuit = false;
            QuitTimer = 0;
            World.Quit();
        }
        else
        {
            QuitTimer += Time.Delta;
        }
    }
}
