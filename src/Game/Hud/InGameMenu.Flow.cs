using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The messages of a match, and the change from one view to another.
public sealed partial class InGameMenu
{
    // Seconds after a round is decided.
    private const float OwnDeathTold = 3, KillTold = 1;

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

    /// <summary>Never read.</summary>
    public bool showBinocularImage;

    /// <summary>Spinner in place of the scope button during a reload.</summary>
    public Image reloadImage = null!;
    public bool doOnceReloadAnim;

    private bool _showsKillBanner;
    private bool _showsReconnecting;

    private static bool IsReconnecting => !Main.isSinglePlayer && PhotonNetworkManager.instance.Alive() is { IsReconnecting: true };

    internal bool MayGoBack => !Lessons.HoldPlayer && !multiplayerScriptRef.reload;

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
                ShowNotice(ScriptLocalization.Disconnected);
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
            showBinocularImage = false;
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
        multiplayerScriptRef.SetCurrentViewId(multiplayerScriptRef.BINOCULOR_VIEW);
        ShowNotice(Main.readyForRematch ? ScriptLocalization.Opponent_disconnected
            : applicationIsPause ? ScriptLocalization.Disconnected
            : ScriptLocalization.DisconnectedText);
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

    internal void HideNotice()
    {
        Hide(multiplayerDisconnectedObj, multiplayerWaitTextObj);
        // The binoculars behind the notice have shown the radar strip again.
        intelCanvas.IsEnabled = false;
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
        var time = match.displayWinMessageCounter;
        // The notice of a lost connection or opponent takes the banner's place. A kill may never reach the other side then.
        if (multiplayerDisconnectedObj.IsActive)
            HideKillBanner();
        else if (match.opponentWon && time >= OwnDeathTold)
            ShowKillBanner(ScriptLocalization.You_got_killed, Main.opponentKillTime);
        else if (match.playerWon && time >= KillTold)
            ShowKillBanner(ScriptLocalization.Target_eliminated, Main.playerShotTime);
    }

    private void ShowKillBanner(string heading, float time)
    {
        targetEliminatedHeadingText.Value = heading;
        // A clock would leave out the hours of a very long round.
        targetEliminatedText.Value = $"{(int)time / 60:00}:{(int)time % 60:00}";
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

    internal void HideKillBanner()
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
