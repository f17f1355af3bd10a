using Vostrel.Engine;

namespace Vostrel.Game;

// What follows a decided round: the next one, or the end of the match.
public sealed partial class MultiplayerScript
{
    public void resetGame()
    {
        Log.Write("==== RESETTING GAME ====");
        Time.Scale = 1;
        EndConsumables();
        Main.enemyFirstShotFired = false;
        touchDownStatus = false;
        doubleTapStatus = false;
        doonceplayerspotsenemy = false;
        doonceresultsscreen = false;
        dooncespottedbyenemy = false;
        gameTimer = 0;
        roundOverStatus = true;

        roundCount++;
        if (roundCount > mainScriptRef.roundSelectedCount + 2)
            roundCount = 0;
        ResetEnvironmentSound();

        CountRounds();
        CheckConnections();
        if (Main.tutorialFirstPlayOnEnd)
        {
            EndMatch(won: true);
            playerWonDuringTutorial = true;
        }

        if (IsOver && (!mainScriptRef.isGloryModeOn || shouldTriggerGameOverGlory))
            RecordMatch();
        else
            StartNextRound();
    }

    /// <summary>Puts both soldiers where this round begins.</summary>
    public void SetupLevelResetGame()
    {
        var position = roundCount - 1;
        if (mainScriptRef.isGloryModeOn)
            position = (position + Main.NumPositions) % Main.NumPositions;
        else if (position > ROUND_COUNT - 1 || position < 0)
            position = World.Random.Range(0, 3);
        PlaceSoldiers(position);
    }

    /// <summary>A mission is won.</summary>
    public void CallWhenMissionGameOver()
    {
        opponentDead = true;
        MultiPlayerCamera.instance.SetCameraCloseAnimParameters();
        inGameMenuRefScript.inGamePopupCanvas.SetActive(false);
        Main.youKilledOpponent = true;
        Main.playerShotTime = Main.oneRoundTimeCounter;
    }

    /// <summary>A mission is lost.</summary>
    public void CallWhenTimeOverMission() => inGameMenuRefScript.inGamePopupCanvas.SetActive(false);

    private void EndConsumables()
    {
        Main.steadyPillTimeCounter = -1;
        if (Main.thermalActiveStatus)
            EndThermal();
        if (betaBlockerPillUsed)
        {
            betaBlockerPillUsed = false;
            betaBlockerPillUsedThisRound = 0;
        }
        if (thermalUsed)
        {
            thermalUsed = false;
            thermalUsedThisRound = 0;
        }
    }

    private void EndMatch(bool won)
    {
        playerWonTheMatch = won;
        matchOver = true;
    }

    private void CountRounds()
    {
        if (mainScriptRef.isGloryModeOn)
        {
            if (!shouldTriggerGameOverGlory)
                return;
            EndMatch(won: true);
            return;
        }

        // Two lost rounds end a match of three; it must be won by two.
        if (!isSinglePlayer && Rooms is { HasLost: true })
            EndMatch(won: false);
        else if (IsMajority(winRoundCount))
            EndMatch(won: true);
        else if (ROUND_COUNT > 3 && IsMajority(opponentWinRoundCount))
            EndMatch(won: false);
        else if (ROUND_COUNT == 3 && winRoundCount == 0 && roundCount == 3)
            matchOver = true;
    }

    private static PhotonNetworkManager? Rooms => PhotonNetworkManager.instance.Alive();

    /// <summary>There is no further round.</summary>
    private bool IsOver => matchOver || roundCount > ROUND_COUNT;

    private bool IsMajority(int rounds) => rounds > ROUND_COUNT / 2;

    private bool IsWonByRounds => !isSinglePlayer && IsMajority(winRoundCount);

    /// <summary>A win counts once the service has said so: whoever had lost the line has shot at nobody.</summary>
    internal bool AwaitsWinner => IsWonByRounds && Rooms is { HasWon: false, HasLost: false } && !Main.opponentIsDisconnected;

    /// <summary>Who leaves after the last kill changes nothing for either side.</summary>
    private bool IsDecided =>
        !mainScriptRef.isGloryModeOn && (IsMajority(Math.Max(winRoundCount, opponentWinRoundCount)) || Rooms is { HasLost: true });

    private void CheckConnections()
    {
        if (Main.opponentIsDisconnected && !Main.isSinglePlayer)
        {
            // Who was away himself when the other one was lost has lost.
            if (!IsDecided)
            {
                EndMatch(won: !inGameMenuRefScript.applicationIsPause);
                isWonByDeparture = playerWonTheMatch;
            }
            Main.opponentIsDisconnected = false;
            Main.logEvent("MultiplayerMatchOpponentDisconnected");
        }
        else if (Main.playerIsDisconnected && !Main.isSinglePlayer)
        {
            if (!IsDecided)
                EndMatch(won: false);
            Main.playerIsDisconnected = false;
            Main.logEvent("MultiplayerMatchPlayerDisconnected");
        }
        else if (IsOver)
            Main.logEvent(Main.isSinglePlayer ? "SinglePlayerMatchCompleted" : "MultiplayerMatchCompleted");
    }

    private void StartNextRound()
    {
        Main.commonMatchTimerCounter = 0;
        Main.youKilledOpponent = false;
        Main.opponentKilledYou = false;
        SetupLevelResetGame();
        CalculateTotalHealth();
        Main.opponentHealth = Main.opponentMaxHealth;
        PutSoldiersInPosition();
        SetWindDistance_v02();
        ResetOpponentAndCamera();
        gunCapacity = mainScriptRef.GetCapacity(Main.currentEquippedGunId);
        missedShotCountContinuos = 0;
        inGameMenuRefScript.ResetWindDistanceAnimVariables();
        inGameMenuRefScript.resetSilhoutes();
        Main.assistWindDistCount = 0;
        Main.assistWindDistanceOn = false;
    }

    /// <summary>Both soldiers wait, armed and unhurt, behind the banner.</summary>
    private void PutSoldiersInPosition()
    {
        SetCurrentViewId(NORMAL_VIEW);
        SetRoundStarted(true);
        PlayIdleAnimation(2);
        PlayIdleAnimation(1);
        gunOpponentObject.SetActive(true);
        MultiPlayerCamera.SetCameAngleAgain(true);
    }

    private void ResetOpponentAndCamera()
    {
        Main.opponentTimingIsLess = false;
        Main.playerTimingIsLess = false;
        MultiPlayerCamera.instance.SetCameraCloseAnim(false);
        botAIScriptRef.NextKillTimeVer2();
        botAIScriptRef.startFindingPlayer = true;
        botAIScriptRef.playerFoundYouFirst = false;
        Main.oneRoundTimeCounter = 0;
        opponentWon = false;
        playerWon = false;
        playerSpottedYou = false;
        Main.cameraOnPlayer = false;
        MultiPlayerCamera.instance.ResetCameraOnPlayerParams();
    }
}
