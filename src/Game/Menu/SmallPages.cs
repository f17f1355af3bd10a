using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The title before the main menu.</summary>
public sealed class Title_Page : UIPage
{
    public void ShowMainMenu()
    {
        m_UIManager!.HidePage(EUIPageId.TITLE_PAGE);
        m_UIManager.ShowPage(EUIPageId.MAIN_MENU_PAGE);
    }
}

/// <summary>The background that the menu shares with the pages of its modes.</summary>
public sealed class CommonBgScript : UIPage;

/// <summary>The choice of a map.</summary>
public sealed class Select_MAP : UIPage;

/// <summary>The panel of the daily bonus: the top bar makes room while it is open.</summary>
public sealed class DailyBonusScript : Behaviour
{
    protected override void Enabled() => ShowTopBar(false);

    protected override void Disabled() => ShowTopBar(true);

    private static void ShowTopBar(bool isShown) => logicScript.instance.Alive()?.topBarCanvas.Alive()?.Object.SetActive(isShown);
}
