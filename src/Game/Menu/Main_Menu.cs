using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>The main menu's page. The common background comes and goes with it.</summary>
public sealed class Main_Menu : UIPage
{
    private const int OrderShown = -3;
    private const int OrderHidden = -8;

    /// <summary>The layer of the common background.</summary>
    public Canvas BGCanvas = null!;

    public void CLick_PVP()
    {
        Main.instance.isGloryModeOn = false;
        logicScript.instance!.OnAfterBattleClick();
        m_UIManager!.HidePage(EUIPageId.MAIN_MENU_PAGE);
    }

    protected override void Enabled()
    {
        UIManager.S_UIManager!.ShowPage(EUIPageId.COMMONBG);
        BGCanvas.Order = OrderShown;
    }

    protected override void Disabled() => BGCanvas.Order = OrderHidden;
}

/// <summary>The background that the menu shares with the pages of its modes.</summary>
public sealed class CommonBgScript : UIPage;

/// <summary>Puts the menu's surroundings in order each time that it is shown, and offers to quit on Escape.</summary>
public sealed class NewUI_MainMenu : Behaviour
{
    protected override void Enabled()
    {
        Main.instance.IsPWFMode = false;
        CGameFSM.S_FSM!.ONPageNo = 0;
        CGameFSM.S_FSM.Top_Left_MainMenuPanel?.SetActive(true);
        Main.logEvent("MAIN_MENU", 1);
    }

    protected override void Frame()
    {
        if (World.Input.IsPressed(Key.Escape))
            CGameFSM.S_FSM!.m_UIManager.ShowPage(EUIPageId.QUIT_PAGE);
    }
}
