using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The HUD of a match: its buttons, messages, health, rounds and the marks of the scope.</summary>
public sealed partial class InGameMenu : Behaviour
{
    private const float StartDelay = 5;

    /// <summary>Ends the start delay at once when delayStatusTimer is set to it.</summary>
    internal const float DelayIsOver = 6;

    private const float RematchTimeout = 20;

    /// <summary>The reticle before any zoom: far larger than the window.</summary>
    private static readonly Vector3 WideQuad = new(30, 30, 1);

    private static readonly Vector3 SmallQuad = new(0.28f, 0.28f, 1);

    public Main mainScriptRef = null!;
    public MultiplayerScript multiplayerScriptRef = null!;

    /// <summary>The level is there and the match is about to begin: nothing else is shown meanwhile.</summary>
    public bool delayStartStatus = true;
    public float delayStatusTimer;

    /// <summary>Seconds until the first round of a match that waits for nobody.</summary>
    internal float SecondsToStart => StartDelay - delayStatusTimer;

    /// <summary>The game is minimised, so it is no victory if the opponent leaves.</summary>
    public bool applicationIsPause => World.IsMinimised;

    /// <summary>Set by the rounds, and never read.</summary>
    public bool showIntelArea;
    public float showIntelAreaTimeCounter;

    public screenShotScript ssObj = null!;

    private static Camera Eye => Camera.Main!;

    private static bool IsGlory => Main.instance.isGloryModeOn;

    /// <summary>The computer waits for a player who reads a page or has minimised the game; people don't.</summary>
    private static bool MayPause => Main.isSinglePlayer && !IsGlory;

    /// <summary>The kill cam or the death cam is on.</summary>
    private static bool ShowsKill => MultiPlayerCamera.instance.ShowsKill;

    protected override void Created() => topBarRectTransform = ingameTopBarObj.Rect!;

    protected override void Enabled()
    {
        World.Screen.Resized += Main.ClassifyScreen;
        Main.logEvent(IsGlory ? "MATCHSTART_GLORY" : "MATCHSTART_PVP");
    }

    protected override void Disabled()
    {
        World.Screen.Resized -= Main.ClassifyScreen;
        World.Input.WantsCapture = false;
        Time.IsPaused = false;
    }

    protected override void FirstFrame()
    {
        Main.ClassifyScreen();
        ShowThermalCount();
        thermalSlider.Value = 0;
        mainScriptRef = World.FindTagged("MainScript")!.Get<Main>()!;
        multiplayerScriptRef = World.FindTagged("Player")!.Get<MultiplayerScript>()!;
        LoadCurrentScope();
        playerHealthBarSlider.Value = playerHealthBarSlider.Max;

        HideEverything();
        if (!Main.MissionBasedGamePlay && (Main.tutorialOn || Main.buyRifleTutorialOn || Main.showWindDistancetutorial))
            ClearForTutorial();

        delayStatusTimer = 0;
        delayStartStatus = true;
        ShowUpgradeLights();
        MultiPlayerCamera.instance.setScopeCamStatus(true);
        distanceText.Value = "200 " + ScriptLocalization.MetersFirstLetter;
        windText.Value = ScriptLocalization.WindText + "...-10";
        var scale = (Eye.FieldOfView - 1) * 0.13f + 0.15f;
        multiplayerScriptRef.scopeQuadObj.LocalScale = new Vector3(scale, scale, 1);

        resetSilhoutes();
        SetInteractable(thermalButton, Main.GetTotalThermalOwned() > 0);
        SetInteractable(panelSteadyPillButtonObj, Main.GetTotalPills() > 0);
        Hide(multiplayerScriptRef.scopeQuadObj);
    }

    protected override void Frame()
    {
        ReadControls();
        if (World.Input.IsPressed(Key.Escape) && !UIManager.GoBack())
            StepBack();
        Time.IsPaused = MayPause && (applicationIsPause || quitPopupObject.IsActive || settingsPage.IsActive);
        // Nobody types meanwhile, and the sound would repeat until somebody has finished.
        if (Time.IsPaused)
            World.FindTagged("Text_Sound")?.Get<AudioSource>()?.Stop();
        if (!Main.MissionBasedGamePlay && !multiplayerScriptRef.WaitsForOthers())
            StepHud();
    }

    /// <summary>A frame of the HUD; in a mission <see cref="CMissionUIManager"/> calls it.</summary>
    internal void StepHud()
    {
        if (quitPopupObject.IsActive)
            AnswerWithKeys();
        StepThermal();
        if (!multiplayerScriptRef.doonceloadAfterABSuccess || WaitsForStart())
            return;

        if (multiplayerScriptRef.backButtonPopUp)
            Hide(crossHairRI);
        if (ShowsKill)
            ClearForKill();

        if (Main.tutorialOn)
        {
            TutorialUpdate();
            StepFireRate();
        }
        else
        {
            StepPlay();
        }
        Draw();
        multiplayerScriptRef.GoOn();
    }

    protected override void LateFrame()
    {
        FollowCross();
        ShowWayToOpponent();
        ShowPlates();
    }

    private void StepPlay()
    {
        if (multiplayerScriptRef.currentViewId != multiplayerScriptRef.SCOPE_VIEW)
            HideAimMarks();
        StepPill();
        StepHeartbeat();
        StepRematchTimeout();
        CalculateScopeWindOffset();
        StepFireRate();
        updateSilhouttes();
        updateHurtCanvas();
    }

    private void HideEverything()
    {
        Hide(
            tutorialMajorCanvas, tutorialMajorCanvasRifle, inGamePopupCanvas, quitPopupObject, multiplayerWaitTextObj,
            multiplayerDisconnectedObj, panelFireButtonObj, panelZoomOutButtonObj, panelSteadyPillButtonObj, panelSteadyPillButtonObjHB);
        CloseScope();
        if (Main.currentEquippedGunId == Main.GUN_AP)
            Hide(scopeUpgradesCanvas);

        Hide(silhouttesObj, ingameTopBarObj, playerSilTooltipObj, enemySilTooltipObj);
        PlaceTopBar(0);
        silhoutteState = 0;
        hideAllHitAreas();
        hurtCanvas.IsEnabled = reloadImage.IsEnabled = fireRateImage.IsEnabled = healthCanvas.IsEnabled = false;
        ResetWindDistanceAnimVariables();
        playerSilFill.IsEnabled = enemySilFill.IsEnabled = true;
    }

    private void ClearForTutorial()
    {
        Show(inGamePopupCanvas);
        Hide(
            panelFireButtonObj, panelZoomOutButtonObj, panelSteadyPillButtonObj, panelBackButtonObj, panelScopeButtonObj,
            targetEliminatedObject, thermalButton, playerHealthBarObj, enemyHealthBarObj);
    }

    /// <returns>True during the moment between the loaded level and the first round.</returns>
    private bool WaitsForStart()
    {
        if (!delayStartStatus)
            return false;

        if (delayStatusTimer >= StartDelay)
            EndStartDelay();
        delayStatusTimer += Time.Delta;
        return true;
    }

    internal void EndStartDelay()
    {
        ResetScope();
        delayStartStatus = false;
    }

    /// <summary>Draws the scope behind the loading screen, so that its textures are ready when it is first used.</summary>
    internal void WarmUpScope(bool isShown)
    {
        multiplayerScriptRef.scopeQuadObj.LocalScale = WideQuad;
        multiplayerScriptRef.scopeQuadObj.SetActive(isShown);
        inGameScope.Object.SetActive(isShown);
    }

    private void ResetScope()
    {
        CloseScope();
        Hide(multiplayerScriptRef.scopeQuadObj);
        // The first time that the scope comes up, this is seen for a frame before the camera fits it to the view.
        multiplayerScriptRef.scopeQuadObj.LocalScale = SmallQuad;
        distanceText.Value = windText.Value = "";
        MultiPlayerCamera.instance.setScopeCamStatus(false);
    }

    private void ClearForKill()
    {
        var match = multiplayerScriptRef;
        if (match.backButtonPopUp)
        {
            match.backButtonPopUp = panelbackPopupYesButtonClicked = false;
            Hide(quitPopupObject);
        }
        match.SetCurrentViewId(match.BINOCULOR_VIEW);
        match.reload = false;
        // During a reload, the back and thermal buttons are there without the scope's button.
        Hide(match.bulletTrailEnemy, panelBackButtonObj, thermalButton);
        intelCanvas.IsEnabled = false;
        animPlaying = false;
        if (panelScopeButtonObj.IsActive)
        {
            Hide(panelScopeButtonObj, inGameScope.Object);
            Play(scopeUpgradesCanvas, "ScopeUpgradeSetOff");
            MultiPlayerCamera.instance.setScopeCamStatus(false);
        }
        if (crossHairRI.Object.IsActive)
        {
            Hide(crossHairRI);
            match.GetPlayerGunModel()?.SetActive(false);
        }
    }

    private void StepRematchTimeout()
    {
        // An agreed rematch counts down by itself.
        if (!Main.readyForRematch || Main.opponentReadyForRematch)
            return;

        Main.waitingForOppTimer += Time.Delta;
        if (Main.waitingForOppTimer > RematchTimeout)
            GiveUpRematch();
    }

    internal void GiveUpRematch()
    {
        Main.logEvent("EXIT TO MAIN MENU");
        Main.exitToMenu = true;
        Main.readyForRematch = Main.opponentReadyForRematch = false;
        Hide(multiplayerWaitTextObj);
    }

    /// <summary>Hides the scope's tube with its lights, readout and lines.</summary>
    private void CloseScope()
    {
        Hide(inGameScope.Object, windDistanceAnimObj);
        Play(scopeUpgradesCanvas, "ScopeUpgradeSetOff");
        HideAimMarks();
    }

    private static void Show(params ReadOnlySpan<SceneObject> items)
    {
        foreach (var item in items)
            item.SetActive(true);
    }

    private static void Hide(params ReadOnlySpan<SceneObject> items)
    {
        foreach (var item in items)
            item.SetActive(false);
    }

    private static void Hide(Image image) => image.Object.SetActive(false);

    /// <summary>Plays a state of a visible object's animator; if it is in that state already, it goes on.</summary>
    private static void Play(SceneObject item, string state)
    {
        if (item.IsActive && item.Get<Animator>() is { } animator && !animator.IsIn(state))
            animator.Play(state);
    }

    private static void PlayAtCamera(AudioSource sound)
    {
        if (sound.IsPlaying)
            return;
        sound.Object.Position = Eye.Object.Position;
        sound.Play();
    }

    private static void SetInteractable(SceneObject button, bool value) => button.Get<Button>()!.IsInteractable = value;

    private static void PopIn(SceneObject item, float seconds) =>
        UIEffects.scaleElementFromZero(item, Vector3.Zero, Vector3.One, seconds, 0);
}
