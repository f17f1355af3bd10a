namespace Vostrel.Game;

// Opens the player's profile, and resets it to a new player's.
public sealed partial class logicScript
{
    /// <summary>The profile's page is open.</summary>
    public bool ShowingNewProfile;

    /// <summary>While a lesson leads the player through the menu, its other pages stay closed.</summary>
    internal bool IsLedByLesson => Stored.GetInt("tutorialOn") == 0 || Play_With_Friends.IsLessonDue || IsLessonOn;

    public void OnNewProfileClick()
    {
        if (IsLedByLesson)
            return;
        Click();
        var pages = CGameFSM.S_FSM!.m_UIManager;
        if (ShowingNewProfile)
            pages.HidePage(UIPage.EUIPageId.ProfilePage);
        else
            pages.ShowPage(UIPage.EUIPageId.ProfilePage);
        ShowingNewProfile = !ShowingNewProfile;
    }

    /// <summary>The new player begins as every new player does.</summary>
    public void handleResetProfileButton()
    {
        Main.instance.resetProfile();
        // Else the menu would go on counting from the last player's.
        _coinsSeen = Main.GetTotalCoins();
        restoreNotAvailable();
    }
}
