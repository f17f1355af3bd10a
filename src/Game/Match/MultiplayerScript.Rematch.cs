using Vostrel.Engine;

namespace Vostrel.Game;

// The same two players once more, without leaving the scene.
public sealed partial class MultiplayerScript
{
    public void ResetMultiplayer()
    {
        Log.Write(" Reset MultiPlayer ");
        Rooms?.BeginMatch();

        PutSoldiersInPosition();
        inGameMenuRefScript.ResetWindDistanceAnimVariables();
        Main.ChooseHelp(Math.Min(playerStoredWinsCountForCurrentMultiplayerMatch, Main.opponentTotalWins));
        Stored.SetInt("TotalFuel", Main.fuelCount);
        Main.StartEnergyClock();

        BeginCourse();
        CountStart();
        ResetEnvironmentSound();
        SetRoundStarted(true);
        inGameMenuRefScript.applicationIsPause = false;

        SetWindDistance_v02();
        ResetOpponentAndCamera();
        CalculateTotalHealth();
        SetCurrentViewId(NORMAL_VIEW);
        PlayIdleAnimation(2);
        PlayIdleAnimation(1);
        inGameMenuRefScript.resetSilhoutes();

        mainScriptRef.SetupLevelMultiplayer(true, true);
        soldierPlayerObj.Position = Main.playerPositionsArray[0];
        SendPositions();
        PlaceLockPlanes();
    }
}
