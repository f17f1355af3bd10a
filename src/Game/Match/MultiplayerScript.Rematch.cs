using Vostrel.Engine;

namespace Vostrel.Game;

// Rematch: the same two players again, in the same scene.
public sealed partial class MultiplayerScript
{
    public void ResetMultiplayer()
    {
        Log.Write(" Reset MultiPlayer ");
        Rooms?.BeginMatch();
        ResetProgress();
        // An absence during the last match is over, even if it was long enough to end that.
        Main.displayPlayerDisconnectedMsg = false;
        CountStart();
        Main.ChooseHelp(Math.Min(playerStoredWinsCountForCurrentMultiplayerMatch, Main.opponentTotalWins));
        Main.SaveEnergy();

        ResetEnvironmentSound();
        setResultScreenStatus(false);
        PrepareRound();
        PickPositionsAgain();
        soldierPlayerObj.Position = Main.playerPositionsArray[0];
        SetCameraRotation();
        PlaceLockPlanes();
    }

    /// <summary>Both want the rematch, and the countdown to it is over.</summary>
    private void BeginRematch()
    {
        if (!IsGlory || !mainScriptRef.isPlayingWithFriend())
            PayEnergy(noticeAfter: 0);
        Main.SaveEnergy();

        Main.readyMatchTimer = 5;
        Main.readyForRematch = Main.opponentReadyForRematch = false;
        setEnemyPosition = true;
        inGameMenuRefScript.HideNotice();
        Main.reMatchIsOn = true;
    }
}
