using Vostrel.Engine;

namespace Vostrel.Game;

// Ways out of a match.
public sealed partial class MultiplayerScript
{
    // Seconds for which the HUD says that somebody is gone.
    private const float NoticeTime = 3, NoticeTimeInBanner = 10, OwnNoticeTime = 5;

    /// <summary>Between friends, a match that breaks off before the first shot doesn't count.</summary>
    private bool IsFriendsDuelWithoutShot =>
        roundCount == 1 && thisLevelShotsFiredCount == 0 && !Main.enemyFirstShotFired && mainScriptRef.isPlayingWithFriend() && !IsGlory;

    /// <summary>Leaves at once, and without a notice, when a friend has gone before the first shot.</summary>
    private void StepLostFriend()
    {
        // A friend who leaves without an answer to the request for a rematch has declined it.
        if (Main.displayOpponentDisconnectedMsg && IsFriendsDuelWithoutShot && Main.readyForRematch == Main.opponentReadyForRematch)
            ReturnToFriends();
    }

    /// <summary>Ends a match whose opponent has gone, once the HUD has said so.</summary>
    private void StepLostOpponent()
    {
        Main.opponentDisconnectedMsgTimerCounter += Time.Delta;
        if (Main.opponentDisconnectedMsgTimerCounter <= (roundStarted ? NoticeTimeInBanner : NoticeTime))
            return;
        if (roundStarted || Main.readyForRematch)
        {
            Main.logEvent("OPPONENT DISCONNECTED FROM INGAME");
            Main.exitToMenu = true;
            Main.readyForRematch = Main.opponentReadyForRematch = false;
        }
        if (roundStarted)
            return;
        Main.opponentDisconnectedMsgTimerCounter = 0;
        Main.displayOpponentDisconnectedMsg = false;
        inGameMenuRefScript.HideNotice();
        resetGame();
    }

    private static void ReturnToFriends() => Main.exitToMenu = Main.hasLostFriend = true;

    /// <summary>Leaves a match that this device has lost, once the HUD has said so.</summary>
    private void StepLostConnection()
    {
        Main.playerDisconnectedMsgTimerCounter += Time.Delta;
        if (Main.playerDisconnectedMsgTimerCounter <= OwnNoticeTime)
            return;
        Main.playerDisconnectedMsgTimerCounter = 0;
        Main.displayPlayerDisconnectedMsg = false;
        Main.logEvent("PLAYER DISCONNECTED FROM INGAME");
        Main.exitToMenu = true;
        Main.hasLostFriend = IsFriendsDuelWithoutShot;
        inGameMenuRefScript.HideNotice();
    }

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
