namespace Vostrel.Game;

/// <summary>Never shown: a title before the main menu.</summary>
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

/// <summary>Never shown: the choice of a map.</summary>
public sealed class Select_MAP : UIPage;
