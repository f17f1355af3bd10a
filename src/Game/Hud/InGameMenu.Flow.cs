using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// Match messages, and the flow from one round to the next.
public sealed partial class InGameMenu
{
    private const float NoticeTime = 3, NoticeTimeInBanner = 10, OwnNoticeTime = 5;
    private const float BannerTime = 2, BannerTimeout = 15;

    // Seconds after a round is decided.
    private const float OwnDeathTold = 3, KillTold = 1, NextRound = 4;
    internal const float NextRoundAfterShortCamera = 2;

    /// <summary>The most by which the wait for the next round may be shortened: its winner is still told for a second.</summary>
    internal const float LongestCatchUp = NextRound - 1;

    /// <summary>Seconds until the change to another view is complete.</summary>
    private const float ViewChange = 1;

    public SceneObject multiplayerDisconnectedObj = null!;
    public Text multiplayerDisconnectedText = null!;

    // The wait for a rematch.
    public SceneObject multiplayerWaitTextObj = null!;
    public Text multiplayerText = null!;
    public Text multiplayerTimerText = null!;
    internal SceneObject giveUpRematchButton = null!;

    /// <summary>Holds the buttons of both views and the kill banner.</summary>
    public SceneObject inGamePopupCanvas = null!;

    // The kill banner.
    public SceneObject targetEliminatedObject = null!;
    public Text targetEliminatedHeadingText = null!;
    public Text targetEliminatedText = null!;

    /// <summary>In the binoculars, and for the first second of the scope.</summary>
    public bool fromBinoToScope;

    /// <summary>In the scope, and for the first second of the binoculars.</summary>
    public bool fromScopeToBino;
    public float transitionTimer;

    /// <summary>The tutorial's first hit has landed, and the scope is about to close.</summary>
    public bool delayScopeDisplay;
    public float delayScopeDisplayTimer;

    public bool showTutorialTip = true;
    public float tutorialTipTimer;
    public bool doOnceSpotEnemy;

    public bool showBinocularImage;

    /// <summary>Spinner in place of the scope button during a reload.</summary>
    public Image reloadImage = null!;
    public bool doOnceReloadAnim;

    private bool _showsKillBanner;
    private bool _showsReconnecting;

    private static bool IsReconnecting => !Main.isSinglePlayer && PhotonNetworkManager.instance.Alive() is { IsReconnecting: true };

    internal bool MayGoBack => !Lessons.HoldPlayer && !multiplayerScriptRef.reload;

    /// <summary>Between friends, a match that breaks off before the first shot doesn't count.</summary>
    private bool IsFriendsDuelWithoutShot =>
        multiplayerScriptRef is { roundCount: 1, thisLevelShotsFiredCount: 0 } && !Main.enemyFirstShotFired
        && mainScriptRef.isPlayingWithFriend() && !IsGlory;

    /// <summary>Updates the match's messages, then the current view.</summary>
    public void Draw()
    {
        if (!multiplayerScriptRef.doonceloadAfterABSuccess)
            return;
        ShowLimits();
        if (Main.MissionBasedGamePlay)
        {
            DrawMission();
            return;
        }
        if (Lessons.LeadPlayer)
        {
            TutorialDraw();
            StepTutorialEnd();
            return;
        }

        if (!Main.GetIsResultScreenOn())
        {
            StepReconnecting();
            if (Main.displayOpponentDisconnectedMsg && !Main.exitToMenu)
                ShowOpponentGone();
            if (Main.displayPlayerDisconnectedMsg)
                ShowConnectionLost();
        }
        // Once both want the rematch, there is nothing left to cancel, unless the opponent has gone since.
        giveUpRematchButton.SetActive(multiplayerScriptRef.Phase == MatchPhase.Rematch
            && (!Main.opponentReadyForRematch || Main.displayOpponentDisconnectedMsg));
        if (!Main.isSinglePlayer && Main.readyForRematch)
        {
            StepRematch();
            return;
        }
        if (Main.exitToMenu || Main.GetIsResultScreenOn())
            return;
        if (multiplayerScriptRef.roundStarted)
        {
            StepBanner();
            return;
        }

        StepView();
        StepRifleTip();
        DrawHealthBars();
        if (multiplayerScriptRef.displayWinMessage)
            StepKillMessage();
        StepReloadRing();
        showFireFeedback();
    }

    /// <summary>Shows a notice while the game reconnects; the view stays as it is.</summary>
    private void StepReconnecting()
    {
        if (IsReconnecting)
        {
            multiplayerDisconnectedText.Value = ScriptLocalization.Get("CONNECTING..");
            Show(multiplayerDisconnectedObj);
        }
        else if (_showsReconnecting)
            Hide(multiplayerDisconnectedObj);
        _showsReconnecting = IsReconnecting;
    }

    private void ShowOpponentGone()
    {
        // A friend who leaves without an answer to the request for a rematch has declined it.
        if (IsFriendsDuelWithoutShot && Main.readyForRematch == Main.opponentReadyForRematch)
        {
            ReturnToFriends();
            return;
        }
        multiplayerScriptRef.SetCurrentViewId(multiplayerScriptRef.BINOCULOR_VIEW);
        ShowNotice(Main.readyForRematch ? ScriptLocalization.Opponent_disconnected
            : applicationIsPause ? ScriptLocalization.Disconnected
            : ScriptLocalization.DisconnectedText);

        Main.opponentDisconnectedMsgTimerCounter += Time.Delta;
        if (multiplayerScriptRef.roundStarted)
        {
            if (Main.opponentDisconnectedMsgTimerCounter > NoticeTimeInBanner)
                LeaveLostMatch();
            return;
        }
        if (Main.opponentDisconnectedMsgTimerCounter <= NoticeTime)
            return;
        Main.opponentDisconnectedMsgTimerCounter = 0;
        Main.displayOpponentDisconnectedMsg = false;
        Hide(multiplayerDisconnectedObj, multiplayerWaitTextObj);
        if (Main.readyForRematch)
            LeaveLostMatch();
        multiplayerScriptRef.resetGame();
    }

    private void ShowConnectionLost()
    {
        ShowNotice(ScriptLocalization.Disconnected);
        Main.playerDisconnectedMsgTimerCounter += Time.Delta;
        if (Main.playerDisconnectedMsgTimerCounter <= OwnNoticeTime)
            return;
        Main.playerDisconnectedMsgTimerCounter = 0;
        Main.displayPlayerDisconnectedMsg = false;
        Main.logEvent("PLAYER DISCONNECTED FROM INGAME");
        Main.exitToMenu = true;
        Main.hasLostFriend = IsFriendsDuelWithoutShot;
        Hide(multiplayerDisconnectedObj, multiplayerWaitTextObj);
    }

    private void ShowNotice(string text)
    {
        multiplayerDisconnectedText.Value = text;
        Show(multiplayerDisconnectedObj);
        // The match ends now, so there is no need to ask whether to leave it.
        panelBackButtonClicked = multiplayerScriptRef.backButtonPopUp = false;
        Hide(multiplayerWaitTextObj, scopeUpgradesCanvas, quitPopupObject, settingsPage);
        intelCanvas.IsEnabled = false;
        MultiPlayerCamera.instance.setScopeCamStatus(false);
    }

    private static void LeaveLostMatch()
    {
        Main.logEvent("OPPONENT DISCONNECTED FROM INGAME");
        Main.exitToMenu = true;
        Main.readyForRematch = Main.opponentReadyForRematch = false;
    }

    private void StepRematch()
    {
        // The notice of the disconnection is up, and leads back to the menu.
        if (Main.displayOpponentDisconnectedMsg || Main.displayPlayerDisconnectedMsg)
            return;
        multiplayerText.Value = ScriptLocalization.Waiting_for_Opponent;
        Show(multiplayerWaitTextObj);
        Hide(multiplayerScriptRef.missionpanelRoundObj);
        if (!Main.opponentReadyForRematch)
        {
            multiplayerTimerText.Value = $"{(int)Math.Max(RematchTimeout - Main.waitingForOppTimer, 0)}";
            return;
        }

        Main.readyMatchTimer -= Time.RealDelta;
        multiplayerTimerText.Value = $"{Math.Max((int)Main.readyMatchTimer, 0)}";
        if (Main.readyMatchTimer >= 0)
            return;

        if (!IsGlory || !mainScriptRef.isPlayingWithFriend())
            multiplayerScriptRef.PayEnergy(noticeAfter: 0);
        Main.SaveEnergy();

        Main.readyMatchTimer = 5;
        Main.readyForRematch = Main.opponentReadyForRematch = false;
        multiplayerScriptRef.setEnemyPosition = true;
        Hide(multiplayerDisconnectedObj, multiplayerWaitTextObj);
        Main.reMatchIsOn = true;
    }

    private void StepBanner()
    {
        var match = multiplayerScriptRef;
        if (match.roundCount < 2)
            MultiPlayerCamera.instance.SetDoOnceSetCameraPosition();
        else
            match.GetPlayerGunModel()?.SetActive(true);

        // A long stall ends the banner, and must not count as one that never ended.
        match.roundCenterWaitTimer += Main.isSinglePlayer ? Time.Delta : Math.Min(Time.RealDelta, BannerTime);
        if (!Main.isSinglePlayer && match.roundCenterWaitTimer > BannerTimeout)
        {
            Main.logEvent("EXIT TO MAIN MENU");
            Main.exitToMenu = true;
        }
        if (match.roundCenterWaitTimer > (IsGlory ? 0 : BannerTime))
        {
            // The later banners, which end at once, must not add up to one that never ended.
            match.roundCenterWaitTimer = BannerTime;
            Show(inGamePopupCanvas);
            HideKillBanner();
            match.SetRoundStarted(false);
            if (IsGlory)
                mainScriptRef.gloryModeManager!.m_UIManager.InitGloryRoundStart();
        }
        showBinocularImage = false;
    }

    private void StepView()
    {
        var match = multiplayerScriptRef;
        if (match.currentViewId == match.BINOCULOR_VIEW)
            StepBinoculars();
        else if (match.currentViewId == match.SCOPE_VIEW)
            StepScope();
        else
            DisplayNormalView();
    }

    private void StepBinoculars()
    {
        Hide(panelFireButtonObj, panelZoomOutButtonObj, Main.steadyPillOn ? panelSteadyPillButtonObjHB : panelSteadyPillButtonObj);
        fireRateImage.IsEnabled = false;
        fromBinoToScope = true;
        DisplayBinocularView();
        if (!fromScopeToBino)
            return;

        transitionTimer += Time.Delta;
        if (transitionTimer > 0.2f && !ShowsKill)
            multiplayerScriptRef.GetPlayerGunModel()?.SetActive(true);
        if (transitionTimer <= ViewChange)
            return;
        fromScopeToBino = false;
        transitionTimer = 0;
        doOnceWindTutLine = false;
        // After a kill the next round brings the buttons back.
        if (Main.GetIsResultScreenOn() || ShowsKill || multiplayerScriptRef.displayWinMessage)
            return;
        Show(thermalButton);
        if (!reloadImage.IsEnabled)
            Show(panelScopeButtonObj);
        panelBackButtonObj.SetActive(MayGoBack);
    }

    private void StepScope()
    {
        Hide(panelScopeButtonObj, panelBackButtonObj, thermalButton);
        fromScopeToBino = true;
        DisplayScopeView();
        if (!fromBinoToScope)
            return;

        transitionTimer += Time.Delta;
        if (transitionTimer <= ViewChange)
            return;
        fromBinoToScope = false;
        transitionTimer = 0;
        panelFireButtonObj.SetActive(!Main.fireRateIsOn);
        Show(panelZoomOutButtonObj);
        var pills = $"{Main.GetTotalPills()}";
        if (Main.steadyPillOn)
        {
            steadyPillTextHB.Value = pills;
            Show(panelSteadyPillButtonObjHB, sparkObj);
            Hide(panelSteadyPillButtonObj);
        }
        else
        {
            steadyPillText.Value = pills;
            Show(panelSteadyPillButtonObj);
            Hide(panelSteadyPillButtonObjHB);
        }
    }

    /// <summary>Says that no arrow marks the opponent any more, in the first duel after the lesson's own match.</summary>
    private void StepRifleTip()
    {
        // The barrel's lesson becomes due as this duel begins, and comes right after it.
        if (!Main.buyUpgradeTutorialOn || !showTutorialTip)
            return;

        // Once somebody has been killed, the advice comes too late.
        tutorialMajorCanvasRifle.SetActive(!ShowsKill);
        if (!doOnceSpotEnemy)
        {
            doOnceSpotEnemy = true;
            SlideIn(tutorialMajorImageRifle);
            setText_Animated(tutorialMajorTextRifle, "  ", TypingSpeed);
            World.Tweens.Call(1, () => setText_Animated(tutorialMajorTextRifle, ScriptLocalization.Tutorial_1, TypingSpeed), Object);
        }
        tutorialTipTimer += Time.Delta;
        if (tutorialTipTimer <= 5)
            return;
        showTutorialTip = false;
        tutorialTipTimer = 0;
        Hide(tutorialMajorCanvasRifle);
    }

    private void StepKillMessage()
    {
        var match = multiplayerScriptRef;
        Hide(crossHairRI);
        match.displayWinMessageCounter += Main.isSinglePlayer ? Time.Delta : Time.RealDelta;
        var time = match.displayWinMessageCounter;
        // The notice of a lost connection or opponent takes the banner's place. A kill may never reach the other side then.
        if (multiplayerDisconnectedObj.IsActive)
            HideKillBanner();
        else if (match.opponentWon && time >= OwnDeathTold)
            ShowKillBanner(ScriptLocalization.You_got_killed, Main.opponentKillTime);
        else if (match.playerWon && time >= KillTold)
            ShowKillBanner(ScriptLocalization.Target_eliminated, Main.playerShotTime);
        if (time < (mainScriptRef.shortCameraOn && !match.opponentWon ? NextRoundAfterShortCamera : NextRound))
            return;
        if (match.AwaitsWinner)
            return;

        match.resetGame();
        match.displayWinMessage = false;
        match.displayWinMessageCounter = 0;
        HideKillBanner();
        Log.Write("multiplayerScriptRef.displayWinMessageCounter ");
    }

    private void ShowKillBanner(string heading, float time)
    {
        targetEliminatedHeadingText.Value = heading;
        targetEliminatedText.Value = TimeText.Clock(time);
        Show(inGamePopupCanvas);
        if (!_showsKillBanner)
        {
            _showsKillBanner = true;
            PopIn(targetEliminatedHeadingText.Object, 0.8f);
            PopIn(targetEliminatedText.Object, 1);
            if (IsGlory)
                mainScriptRef.gloryModeManager!.m_UIManager.ShowNotice($"{heading}  {targetEliminatedText.Value}");
        }
        targetEliminatedObject.SetActive(!IsGlory);
        HideControls();
    }

    private void HideKillBanner()
    {
        _showsKillBanner = false;
        Hide(targetEliminatedObject);
    }

    private void HideControls()
    {
        Hide(
            panelScopeButtonObj, thermalButton, panelFireButtonObj, panelZoomOutButtonObj, panelSteadyPillButtonObj,
            panelSteadyPillButtonObjHB, playerHealthBarObj, enemyHealthBarObj, panelBackButtonObj, scopeUpgradesCanvas);
        fireRateImage.IsEnabled = intelCanvas.IsEnabled = false;
        MultiPlayerCamera.instance.setScopeCamStatus(false);
    }

    private void StepReloadRing()
    {
        var match = multiplayerScriptRef;
        if (match.reload && match.currentViewId == match.BINOCULOR_VIEW)
        {
            if (doOnceReloadAnim)
            {
                doOnceReloadAnim = false;
                reloadImage.Object.LocalRotation = Quaternion.Identity;
            }
            reloadImage.IsEnabled = true;
            Spin(reloadImage, panelScopeButtonObj);
            return;
        }
        doOnceReloadAnim = true;
        reloadImage.IsEnabled = false;
    }
}
