namespace Vostrel.Game;

// Ways out of a match.
public sealed partial class MultiplayerScript
{
    /// <summary>Leaves a match that is over or can't go on.</summary>
    private void ExitMatch()
    {
        // No lesson after a friend was lost: it would be in the way when the two meet again.
        Main.scopeTutorialOn |= !Main.hasLostFriend && Lessons.IsScopeDue;
        if (!Main.isSinglePlayer)
            mainScriptRef.leaveRoom(Main.LEAVEROOM_FROM_GP_EXIT_MENU);
        destroyAssets();
        rankupPanelCanvas.Object.SetActive(false);
        if (ShouldShowads)
            ShowAdvertisement();
        GoToMenu();
    }

    /// <summary>The player quits before the match is over.</summary>
    private void AbandonMatch()
    {
        if (!Main.isSinglePlayer)
        {
            Main.logEvent("MultiplayerMatchAbandon");
            mainScriptRef.leaveRoom(Main.LEAVEROOM_FROM_GP_BACKBUTTON);
        }
        dontDisplayDisconnectMessage = true;
        GoToMenu();
        backButtonClicked = false;
    }

    private void GoToMenu()
    {
        if (IsGlory)
            Glory.Leave();
        Main.fromInGameToMenu = true;
        loadingCanvas.Object.SetActive(true);
        SceneChange.To(MenuScene.Name);
        Main.isLoadingOn = true;
        Main.SetGamePlayOn(false);
        Main.SetSinglePlayer(false);
    }
}
