using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A page that others show and hide by its id, through <see cref="UIManager"/>.</summary>
public abstract class UIPage : CObjectBehaviour, IBackHandler
{
    public enum EUIPageId
    {
        NONE_PAGE,
        TITLE_PAGE,
        MAIN_MENU_PAGE,
        PVP_PAGE,
        GLORY_PAGE,
        PLAY_WITH_FRIENDS,
        SELECT_PAGE,
        MatchMaking,
        COMMONBG,
        SHOP_PAGE,
        NO_CONNECTION,
        QUIT_PAGE,
        NOTIFICATION_PAGE,
        DELETE_PROFILE,
        NO_MATCH_FOUND,
        ProfilePage,
        CAMPAIGN,
    }

    public EUIPageId m_PageId;

    /// <summary>Whether the page counts as shown. Other code may have switched its object without changing this.</summary>
    public bool Active;

    public Animator? m_PageAnimator;
    public string m_EntryAnimationName = "";
    public string m_ExitAnimationName = "";

    /// <summary>The manager at the time the page was last shown.</summary>
    public UIManager? m_UIManager;

    /// <summary>Handles Escape. A page with a back button leaves it to its <see cref="BackHandler"/>.</summary>
    /// <returns>False passes Escape on.</returns>
    public virtual bool GoBack() => false;

    internal void ShowPage()
    {
        Init();
        Active = true;
        Object.SetActive(true);
        PlayEntryAnimation();
    }

    internal void HidePage()
    {
        DeInit();
        Active = false;
        Object.SetActive(false);
    }

    protected virtual void Init() => m_UIManager = UIManager.S_UIManager;

    protected virtual void DeInit()
    {
    }

    protected virtual void PlayEntryAnimation()
    {
        if (m_PageAnimator != null)
            m_PageAnimator.IsEnabled = true;
        if (m_PageAnimator != null && m_EntryAnimationName.Length > 0)
            m_PageAnimator.CrossFade(m_EntryAnimationName);
        else
            EntryAnimationOver();
    }

    protected virtual void EntryAnimationOver() => OnStart();
}

/// <summary>A panel or a mark that plays its entry animation whenever it comes into view.</summary>
public sealed class DefaultAnimationPage : UIPage
{
    /// <summary>Restarts the entry animation.</summary>
    public new void PlayEntryAnimation()
    {
        if (m_PageAnimator == null)
            return;
        m_PageAnimator.IsEnabled = false;
        m_PageAnimator.IsEnabled = true;
        Log.Write($"Playing entry anim {m_EntryAnimationName}");
        m_PageAnimator.Play(m_EntryAnimationName);
    }

    public void PlayExitANimation() => m_PageAnimator?.Play(m_ExitAnimationName);

    protected override void Enabled() => m_PageAnimator?.Play(m_EntryAnimationName);

    protected override void Disabled() => m_PageAnimator?.Play(m_ExitAnimationName);
}
