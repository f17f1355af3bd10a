using Vostrel.Engine;

namespace Vostrel.Game;

// What follows a decided round: the next one, or the end of the match.
public sealed partial class MultiplayerScript
{
    /// <summary>Goes on once the HUD has told who has won the round.</summary>
    private void StepDecidedRound()
    {
        if (displayWinMessageCounter < (mainScriptRef.shortCameraOn && !opponentWon ? NextRoundAfterShortCamera : NextRound) || AwaitsWinner)
            return;
        resetGame();
        displayWinMessage = false;
        displayWinMessageCounter = 0;
        inGameMenuRefScript.HideKillBanner();
        Log.Write("multiplayerScriptRef.displayWinMessageCounter ");
    }

    public void resetGame()
    {
        Log.Write("==== RESETTING GAME ====");
        Time.Scale = 1;
        EndConsumables();
        // A Glory match can end during a reload, whose last sound would be heard on the result page.
        doubleTapStatus = reload = false;
        roundOverStatus = true;

        roundCount++;
        ResetEnvironmentSound();

        DecideMatch();
        LogMatchEnd();
        if (IsOver)
            RecordMatch();
        else
        {
            SetupLevelResetGame();
            PrepareRound();
            SetCameraRotation();
        }
    }

    /// <summary>Keeps a win if the window closes while its last kill or the opponent's departure is still shown. The next start pays its coins.</summary>
    protected override void Quitting()
    {
        if (!doonceloadAfterABSuccess || IsGlory || Main.MissionBasedGamePlay || Main.GetIsResultScreenOn())
            return;
        // The computer's kill would be known by now, while a person's may still be on its way.
        if (isSinglePlayer && Main.youKilledOpponent && !Main.opponentKilledYou)
            FinishRound(isWon: true);
        // The opponent has left after his kill, which may have decided the match.
        if (Main.opponentKilledYou && Main.opponentIsDisconnected)
            FinishRound(isWon: false);
        if (displayWinMessage && Standing.IsWonByRounds && !AwaitsWinner
            || Standing.End == MatchEnd.WonByDeparture && Phase is MatchPhase.Banner or MatchPhase.Play or MatchPhase.Kill)
            resetGame();
    }

    /// <summary>Puts both soldiers where this round begins.</summary>
    public void SetupLevelResetGame()
    {
        var position = roundCount - 1;
        if (IsGlory)
            position %= Main.NumPositions;
        else if (position > ROUND_COUNT - 1 || position < 0)
            position = World.Random.Range(0, 3);
        PlaceSoldiers(position);
    }

    /// <summary>Called when a mission is won.</summary>
    public void CallWhenMissionGameOver()
    {
        opponentDead = true;
        // The camera follows the bullet now, and plays this sound when it arrives.
        sound_bodyhit.Stop();
        MultiPlayerCamera.instance.SetCameraCloseAnimParameters();
        inGameMenuRefScript.inGamePopupCanvas.SetActive(false);
        Main.youKilledOpponent = true;
        Main.playerShotTime = Main.oneRoundTimeCounter;
    }

    /// <summary>Called when a mission is lost.</summary>
    public void CallWhenTimeOverMission() => inGameMenuRefScript.inGamePopupCanvas.SetActive(false);

    private void EndConsumables()
    {
        Main.steadyPillTimeCounter = -1;
        if (Main.thermalActiveStatus)
            inGameMenuRefScript.EndThermal();
    }

    private MatchStanding Standing => new(ROUND_COUNT, roundCount, winRoundCount, opponentWinRoundCount)
    {
        IsLessonOver = Main.tutorialFirstPlayOnEnd,
        IsGlory = IsGlory,
        IsTimeUp = shouldTriggerGameOverGlory,
        IsGivenAway = IsGivenAway,
        HasOpponentLeft = Main.opponentIsDisconnected && !Main.isSinglePlayer,
        HasPlayerLeft = Main.playerIsDisconnected && !Main.isSinglePlayer,
        WasAway = inGameMenuRefScript.applicationIsPause,
    };

    private void DecideMatch()
    {
        var end = Standing.End;
        if (end == MatchEnd.None)
            return;
        matchOver = true;
        playerWonTheMatch = end != MatchEnd.Lost;
        isWonByDeparture = end == MatchEnd.WonByDeparture;
        playerWonDuringTutorial |= Main.tutorialFirstPlayOnEnd;
    }

    private static PhotonNetworkManager? Rooms => PhotonNetworkManager.instance.Alive();

    /// <summary>There is no further round. Glory has as many as its time allows.</summary>
    private bool IsOver => matchOver || !IsGlory && roundCount > ROUND_COUNT;

    /// <summary>The service has given the match to the opponent.</summary>
    private bool IsGivenAway => !isSinglePlayer && Rooms is { HasLost: true };

    private bool IsWonByRounds => !isSinglePlayer && Standing.IsWonByRounds;

    /// <summary>A win only counts once the service has confirmed it: a player who had lost the connection was shooting at nobody.</summary>
    private bool AwaitsWinner => IsWonByRounds && Rooms is { HasWon: false, HasLost: false } && !Main.opponentIsDisconnected;

    /// <summary>Logs how the match ended. A disconnection is logged once, and its flag is cleared.</summary>
    private void LogMatchEnd()
    {
        if (Main.opponentIsDisconnected && !Main.isSinglePlayer)
        {
            Main.opponentIsDisconnected = false;
            Main.logEvent("MultiplayerMatchOpponentDisconnected");
        }
        else if (Main.playerIsDisconnected && !Main.isSinglePlayer)
        {
            Main.playerIsDisconnected = false;
            Main.logEvent("MultiplayerMatchPlayerDisconnected");
        }
        else if (IsOver && !Main.tutorialFirstPlayOnEnd)
            Main.logEvent(Main.isSinglePlayer ? "SinglePlayerMatchCompleted" : "MultiplayerMatchCompleted");
    }

    /// <summary>Sets up the next round, with full health and a full magazine, and shows its banner.</summary>
    private void PrepareRound()
    {
        Main.BeginRound();
        CalculateTotalHealth();
        Main.opponentHealth = Main.opponentMaxHealth;
        SetCurrentViewId(NORMAL_VIEW);
        SetRoundStarted(true);
        Camera.Main!.FieldOfView = 30;
        HideShadows(Player);
        HideShadows(Opponent);
        PlayIdleAnimation(Opponent);
        PlayIdleAnimation(Player);
        gunOpponentObject.SetActive(true);
        SetWindDistance_v02();

        MultiPlayerCamera.SetCameAngleAgain(true);
        MultiPlayerCamera.instance.SetCameraCloseAnim(false);
        MultiPlayerCamera.instance.ResetCameraOnPlayerParams();
        botAIScriptRef.NextKillTimeVer2();
        botAIScriptRef.startFindingPlayer = true;
        botAIScriptRef.playerFoundYouFirst = false;
        inGameMenuRefScript.ResetWindDistanceAnimVariables();
        inGameMenuRefScript.resetSilhoutes();
    }
}
