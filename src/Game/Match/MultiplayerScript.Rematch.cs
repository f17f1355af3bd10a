using System.Numerics;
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
        Main.achievements.doubleLevelUp = false;
        setEnemyPosition = false;

        CalculateTotalHealth();
        PutSoldiersInPosition();
        ResetOpponentAndCamera();

        scopeStatus = false;
        binoCularStatus = false;
        setGunLightsStatus(true);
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
        showMissionScreenStatus = false;
        showRankUpScreenStatus = false;
        SetRoundStarted(true);
        bloodOnEnemyObj.SetActive(false);
        ClearShots();

        SetWindDistance_v02();
        MultiPlayerCamera.SetCameAngleAgain(true);
        ResetOpponentAndCamera();
        CalculateTotalHealth();
        SetCurrentViewId(NORMAL_VIEW);
        roundStarted = true;
        Main.opponentHealth = Main.opponentMaxHealth = Main.opponentOriginalHealthOnceInRoom;
        winRoundIdCounter = 0;
        _wonUnheardAt = null;
        _earlyKill = null;
        PlayIdleAnimation(2);
        PlayIdleAnimation(1);
        gunCapacity = mainScriptRef.GetCapacity(Main.currentEquippedGunId);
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

    private void ClearShots()
    {
        playerWonTheMatch = isWonByDeparture = false;
        matchOver = false;
        inGameMenuRefScript.applicationIsPause = false;
        touchDownStatus = false;
        backButtonClicked = false;
        fireButtonClicked = false;
        doubleTapStatus = false;
        startShootingStatus = false;
        shootBulletStatus = false;
        headShot = false;
        torsoShot = false;
        legShot = false;
        roundOverStatus = false;
        playBulletHitAnim = false;
        playBulletHitAnimCounter = 0;
        startCameraJerkAfterShoot = false;
        reload = false;
        showFireFeedback = false;
        showFireFeedbackTimer = 0;
        bulletTimer = 0;
        muzzleVelocity = 0;
        startBulletPos = Vector3.Zero;
        endBulletPos = Vector3.Zero;
        gameoverdelaytimer = 0;
    }
}
