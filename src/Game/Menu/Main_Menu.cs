using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The main menu's page, with the common background behind it. What its buttons do is in <see cref="NewUI_MainMenu"/>.</summary>
public sealed class Main_Menu : UIPage
{
    private const int OrderShown = -3;
    private const int OrderHidden = -8;

    /// <summary>The layer of the common background.</summary>
    public Canvas BGCanvas = null!;

    // No button calls the next four.

    public void CLick_PVP() => GoToBattle(isGlory: false);

    public void CLick_GLORY() => GoToBattle(isGlory: true);

    public void CLick_PLAY_WITH_FRIENDS()
    {
        m_UIManager!.ShowPage(EUIPageId.PLAY_WITH_FRIENDS);
        m_UIManager.HidePage(EUIPageId.MAIN_MENU_PAGE);
    }

    public void OnBackClick()
    {
        m_UIManager!.HidePage(EUIPageId.MAIN_MENU_PAGE);
        m_UIManager.HidePage(EUIPageId.COMMONBG);
    }

    public override bool GoBack()
    {
        // Another page is about to open here.
        if (logicScript.instance!.IsPageButtonBusy)
            return true;
        logicScript.Click();
        m_UIManager!.ShowPage(EUIPageId.QUIT_PAGE);
        return true;
    }

    protected override void Created() => BGCanvas ??= World.FindNamed("BGCanvas")!.Get<Canvas>()!;

    protected override void Enabled()
    {
        UIManager.S_UIManager!.ShowPage(EUIPageId.COMMONBG);
        BGCanvas.Order = OrderShown;
    }

    protected override void Disabled() => BGCanvas.Order = OrderHidden;

    private void GoToBattle(bool isGlory)
    {
        Main.instance.ChooseMatch(isGlory);
        if (logicScript.instance!.OnAfterBattleClick())
            m_UIManager!.HidePage(EUIPageId.MAIN_MENU_PAGE);
    }
}
