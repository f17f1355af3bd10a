using Vostrel.Engine;

namespace Vostrel.Game;

// The same two players once more, without leaving the scene.
public sealed partial class MultiplayerScript
{
    public void ResetMultiplayer()
    {
        Log.Write(" Reset MultiPlayer ");
        Rooms?.BeginMatch();
        levelAtStart = Main.achievements.levelNumber;

        PutSoldiersInPosition();
        inGameMenuRefScript.ResetWindDistanceAnimVariables();
        missedShotCountContinuos = 0;
        Main.ChooseHelp(Math.Min(playerStoredWinsCountForCurrentMultiplayerMatch, Main.opponentTotalWins));
        Stored.SetInt("TotalFuel", Main.fuelCount);
        Main.StartEnergyClock();

        CountStart();
        inGameMenuRefScript.SetUpRoundsPanel(ROUND_COUNT);
        doonce_checkwind = false;
        ResetEnvironmentSound();
        ClearMatchCounters();
        showRankUpScreenStatus = false;
        SetRoundStarted(true);
        playerWonTheMatch = isWonByDeparture = false;
        matchOver = false;
        inGameMenuRefScript.applicationIsPause = false;
        headShot = false;
        torsoShot = false;
        legShot = false;
        roundOverStatus = false;
        gameoverdelaytimer = 0;

        SetWindDistance_v02();
        ResetOpponentAndCamera();
        CalculateTotalHealth();
        SetCurrentViewId(NORMAL_VIEW);
        winRoundIdCounter = 0;
        _wonUnheardAt = null;
        _earlyKill = null;
        PlayIdleAnimation(2);
        PlayIdleAnimation(1);
        inGameMenuRefScript.resetSilhoutes();

        mainScriptRef.SetupLevelMultiplayer(true, true);
        soldierPlayerObj.Position = Main.playerPositionsArray[0];
        SendPositions();
        PlaceLockPlanes();

        newScorefastestKill = false;
        newScoreFirstBlood = false;
        newScoreComeBackKill = false;
        Array.Clear(roundsTimer);
    }
}
