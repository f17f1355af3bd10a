namespace Vostrel.Game;

// Opens the player's profile, and resets it to a new player's.
public sealed partial class logicScript
{
    public bool ShowingNewProfile;

    /// <summary>While a lesson leads the player through the menu, its other pages stay closed.</summary>
    internal bool IsLedByLesson => !Lessons.IsFirstMatchDone || Play_With_Friends.IsLessonDue || IsLessonOn;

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

    /// <summary>Resets the profile, and then starts as for every new player.</summary>
    public void handleResetProfileButton()
    {
        Main.instance.resetProfile();
        // Otherwise the coin counter would go on from the old profile's balance.
        _coinsSeen = Main.GetTotalCoins();
        restoreNotAvailable();
    }
}
