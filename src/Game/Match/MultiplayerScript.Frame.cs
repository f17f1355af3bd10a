using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// One frame of the match. GameProgram says what comes before and after it, and why the order matters.
public sealed partial class MultiplayerScript
{
    /// <summary>Set by the HUD for the next frame: the player leaves.</summary>
    public bool backButtonClicked;

    /// <summary>A finger or the left button is down. Never read: the camera has a field of its own by this name.</summary>
    public bool touchDownStatus;

    /// <summary>The narrator has commented on the opponent's first shot of the round.</summary>
    public ref bool dooncespottedbyenemy => ref Main.Round.dooncespottedbyenemy;

    public float playBulletHitAnimCounter;

    // Without an effect.
    public bool startCameraJerkAfterShoot;
    public bool scopeAnimAfterFire;

    /// <summary>The point aimed at, at the opponent's distance.</summary>
    public SceneObject gosoundObj = null!;

    // World positions of the scope's marks for wind and distance.
    public Vector3 windOffsetScopePos;
    public Vector3 distanceOffsetScopePos;

    // Short pause after a shot, in which no press of the trigger counts.
    public bool showFireFeedback;
    public float showFireFeedbackTimer;

    // The opponent was in the scope's view, and a reload has ended since. Without an effect.
    public bool playerInScope;
    public bool lockCameraOnPlayer;

    public void SetCameraJerkAfterShoot(bool value) => startCameraJerkAfterShoot = value;

    // Animations of the player's rifle, which stays the same through a match.
    private string _idleClip = "";
    private string _idleToAimClip = "";
    private string _aimToIdleClip = "";

    protected override void Frame()
    {
        UpdateAssetDownloadProgress();
        if (Main.MissionBasedGamePlay)
            return;

        if (IsGlory)
            StepGlory();
        RestoreSoundAfterAdvertisement();
        OpenLoadingScreen();
        if (!bundleLoadSuccess)
            return;
        if (Main.exitToMenu)
        {
            ExitMatch();
            return;
        }
        if (!doonceloadAfterABSuccess)
        {
            // Set first: otherwise an exception in the setup would charge the match's energy again in every frame.
            doonceloadAfterABSuccess = true;
            setupAfterLoadLevelComplete();
        }

        StepSoldiers();
        StepTutorialClock();
        var lastAimX = gosoundObj.Position.X;
        MoveAimPoint();
        if (Main.showOpponentShootSpark)
            ShowOpponentShot(lastAimX);
        PlaceDuelOpponent();
        if (World.Input.IsButtonDown(0))
            touchDownStatus = true;
        else if (World.Input.IsButtonUp(0))
            touchDownStatus = false;
        if (!Main.tutorialOn && !roundStarted)
            Main.oneRoundTimeCounter += Time.Delta;
        ResolveRound();

        StepBullets();
        if (Main.GetIsResultScreenOn())
        {
            // Before the score is sent, which may take a while: a Glory match often ends while the player looks through the scope.
            SetCurrentViewId(NORMAL_VIEW);
            if (mainScriptRef.scoreSent)
            {
                updateResultScreen();
                updateRankUpScreen();
            }
        }
        else
        {
            StepLostFriend();
            if (displayWinMessage)
                displayWinMessageCounter += Main.isSinglePlayer ? Time.Delta : Time.RealDelta;
        }
        HideGunWhenIdle();
        if (scopeStatus)
            PointOutWind();
    }

    /// <summary>Decides how the match goes on, once the HUD has shown this frame.</summary>
    internal void GoOn()
    {
        if (Main.MissionBasedGamePlay || Lessons.LeadPlayer || Phase is MatchPhase.Result or MatchPhase.Leaving)
            return;
        if (Main.displayOpponentDisconnectedMsg)
            StepLostOpponent();
        if (Main.displayPlayerDisconnectedMsg)
            StepLostConnection();
        if (Phase is MatchPhase.Result or MatchPhase.Leaving)
            return;
        if (Main.readyForRematch)
        {
            if (Main.readyMatchTimer < 0)
                BeginRematch();
        }
        else if (roundStarted)
            StepBanner();
        else if (displayWinMessage)
            StepDecidedRound();
    }

    private static SceneObject View => Camera.Main!.Object;

    /// <summary>The soldiers and the rifle in view, in a duel as in a mission.</summary>
    private void StepSoldiers()
    {
        StepGunSpeed();
        if (Main.thermalOn)
            updateThermalEffect();
        AnswerHud();
        StepGunIdle();
        UpdateIdleAnimations();
        PlaceSoldiersGuns();
        updateSounds();
        TurnOpponent();
        StepHitReaction();
        updateReloadProcess();
    }

    /// <summary>The bullets on their way, and what they strike.</summary>
    private void StepBullets()
    {
        BloodOnEnemy();
        checkTargetKill();
        updateBullet();
        updateBulletEnemy();
        StepMiss();
    }

    /// <summary>Handles the HUD's requests: a shot, or leaving the match.</summary>
    private void AnswerHud()
    {
        if (fireButtonClicked)
            PullTrigger();
        else if (backButtonClicked)
            AbandonMatch();
    }

    private void RestoreSoundAfterAdvertisement()
    {
        if (Main.muteSound != 1)
            return;
        ApplySoundSwitches();
        Main.muteSound = 0;
    }

    private void OpenLoadingScreen()
    {
        if (!levelassetloaded || inGameMenuRefScript.delayStartStatus)
            return;
        Main.isLoadingOn = false;
        if (doonceLoadingCanvas)
            return;
        doonceLoadingCanvas = true;
        World.Sound.IsPaused = false;
        loadingCanvas.Object.SetActive(false);
    }

    private void StepGunSpeed()
    {
        if (animGun.Alive() is not { } gun || gun[_idleClip] is not { } idle)
            return;
        idle.Speed = 0.7f;
        if (IsGlory)
            idle.Speed = mainScriptRef.gloryRules.ReloadSpeed;
    }

    private void StepGunIdle()
    {
        if (reload || animGun.Alive() is not { } gun
            || gun.IsPlaying(_idleToAimClip) || gun.IsPlaying(_aimToIdleClip))
            return;
        gun.Clip = gun[_idleClip]?.Clip;
        if (!gun.IsPlaying(_idleClip))
            gun.Play(_idleClip);
    }

    private void PlaceSoldiersGuns()
    {
        // Whoever is killed drops his rifle, and it stays where it lies.
        if (!HasFallen(Player))
            Rifles.PutInHand(gunPlayerObject, Main.currentEquippedGunId);
        if (!HasFallen(Opponent))
            Rifles.PutInHand(gunOpponentObject, Main.opponentSelectedGunId);
    }

    private bool HasFallen(int soldier) => AnimatorOf(soldier).Current?.Contains("death") == true;

    /// <summary>The first match has no banner, and its clock waits while the player learns to fire.</summary>
    private void StepTutorialClock()
    {
        if (!Main.tutorialOn)
            return;
        var hud = inGameMenuRefScript;
        if (hud.tutorialId == hud.TUT_FIRE_BUTTON || hud.tutorialId == hud.TUT_USE_PILL)
            roundStarted = false;
        else if (!roundStarted)
            Main.oneRoundTimeCounter += Time.Delta;
    }

    private void TurnOpponent()
    {
        if (MultiPlayerCamera.instance.cameraCloseAnim)
            return;
        soldierEnemyObj.LookAt(View.Position);
        soldierEnemyObj.Rotation = Angles.FromEuler(0, soldierEnemyObj.Euler.Y, 0);
        OpponentShadow.Rotation = soldierEnemyObj.Rotation;
    }

    private void StepHitReaction()
    {
        if (!playBulletHitAnim)
            return;
        playBulletHitAnimCounter += Time.Delta;
        if (playBulletHitAnimCounter < 0.5f)
            return;
        PlayIdleAnimation(Opponent);
        playBulletHitAnim = false;
        playBulletHitAnimCounter = 0;
    }

    private void MoveAimPoint() =>
        gosoundObj.Position = View.Position + View.Forward * Vector3.Distance(View.Position, GetOpponentPosition());

    private void ShowOpponentShot(float lastAimX)
    {
        // Whoever is dead needn't be told that he has been seen.
        if (!dooncespottedbyenemy && Main.playerHealth > 0)
        {
            dooncespottedbyenemy = true;
            playEnemyTakesFirstShotVO();
        }
        var hud = inGameMenuRefScript;
        hud.triggerTopBar();
        if (!Main.isSinglePlayer && Main.playerHitAreaName != " ")
        {
            hud.setHitBodyArea(0, Main.playerHitAreaName);
            hud.triggerHurtCanvas();
        }

        var side = Math.Clamp((lastAimX - soldierEnemyObj.Position.X) * 0.03f, -3, 3);
        PlayAt(opponentgunshot, new Vector3(-side, 0, 0));
        PlayAt(Main.playerHitAreaName == " " ? NearMiss : sound_playerhitimpact, Vector3.Zero);
        playHighSound = true;
        hud.triggerHitAreaStatus();
        Main.showOpponentShootSpark = false;

        bulletTrailEnemy.SetActive(true);
        startBulletPosEnemy = gunOpponentObject.Find("Muzzle")!.Position;
        endBulletPosEnemy = View.Position - new Vector3(0, 1.5f, 0);
        shootBulletEnemyStatus = true;
        muzzleVelocityEnemy = 0;
        bulletTimerEnemy = 0;
        // Lag may delay his shot until after his death.
        if (!HasFallen(Opponent))
            PlayFireAnimation(Opponent);
        Main.showHealthDeductionEffect = true;
        Main.showHealthDeductionEffectCounter = 0;
        thisLevelHitsReceiveCount++;
    }

    private void PlaceDuelOpponent()
    {
        if (isSinglePlayer || !Main.receivedOpponentIndex || !setEnemyPosition)
            return;
        Main.receivedOpponentIndex = false;
        soldierEnemyObj.SetActive(true);
        PlaceOpponent(0);
    }

    private void StepMiss()
    {
        if (!bulletHitMissOn)
            return;
        bulletHitDelayCounter += Time.Delta;
        if (bulletHitDelayCounter is <= 0.3f or >= 3)
            return;
        playBulletHitMissFX(posMissParticle);
        // Whoever has shot at a mere rock must not be told that his enemy is there, and the dead can't correct their aim.
        if (_isNearMiss && Main.playerHealth > 0)
            playNearMissVO();
        // Once for each miss: the next one starts the count again.
        bulletHitDelayCounter = 4;
    }

    private void HideGunWhenIdle()
    {
        if (!roundStarted && !scopeStatus && currentViewId != NORMAL_VIEW && !Main.youKilledOpponent && !Main.opponentKilledYou
            && !Main.GetIsResultScreenOn() && !MultiPlayerCamera.instance.ShowsKill)
            return;
        setGunLightsStatus(false);
        GetPlayerGunModel()?.SetActive(false);
    }

    private void PointOutWind()
    {
        if (doonce_checkwind || playerStoredWinsCountForCurrentMultiplayerMatch < Main.winsUntilWind || IsGlory)
            return;
        doonce_checkwind = true;
        if (!checkwindSound.IsPlaying)
            PlayAt(checkwindSound, Windward);
    }
}
