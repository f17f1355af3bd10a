using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The tutorial in the very first match: look, find, raise the scope, fire.
public sealed partial class InGameMenu
{
    public readonly int TUT_NORMAL_VIEW = 1000;
    public readonly int TUT_BINOCULAR_VIEW = 2000;
    public readonly int TUT_SCOPE_VIEW = 3000;
    public readonly int TUT_FIRE_BUTTON = 4000;
    public readonly int TUT_USE_PILL = 5000;
    public readonly int TUT_WIND_VIEW = 6000;
    public readonly int TUT_DISTANCE_VIEW = 7000;
    public readonly int TUT_TEXT_VIEW = 8000;

    public readonly int TUT_TEXT_NORMAL_DONE = 1;
    public readonly int TUT_TEXT_BINO_START = 2;
    public readonly int TUT_TEXT_BINO_DONE = 3;
    public readonly int TUT_TEXT_SCOPE_START = 4;
    public readonly int TUT_TEXT_SCOPE_DONE = 5;
    public readonly int TUT_TEXT_FIRE_START = 6;
    public readonly int TUT_TEXT_FIRE_DONE = 7;
    public readonly int TUT_TEXT_PILL_START = 8;
    public readonly int TUT_TEXT_PILL_DONE = 9;
    public readonly int TUT_TEXT_IN_BINO = 10;
    public readonly int TUT_TEXT_IN_SCOPE = 11;
    public readonly int TUT_TEXT_WELCOME_PLAYER = 12;
    public readonly int TUT_TEXT_HEALTH_BAR = 13;
    public readonly int TUT_TUTORIAL_END = 14;
    public readonly int TUT_TEXT_INTEL = 15;
    public readonly int TUT_TEXT_INTEL_TRAINGLE = 16;
    public readonly int TUT_TEXT_INTEL_REDDOT = 17;
    public readonly int TUT_TEXT_INTEL_LOCATE = 18;
    public readonly int TUT_TUTORIAL_END_KILL = 19;
    public readonly int TUT_TUTORIAL_END_HEALTHBARS = 20;
    public readonly int TUT_TUTORIAL_END_HEALTHBAR_ROUND = 21;
    public readonly int TUT_WIND_START_TEXT = 22;
    public readonly int TUT_WIND_START_TEXT1 = 23;
    public readonly int TUT_WIND_BLINK_WIND = 24;
    public readonly int TUT_WIND_BLINK_WIND_REDDOT = 25;
    public readonly int TUT_WIND_AIM_AND_FIRE = 26;
    public readonly int TUT_DISTANCE_START = 27;
    public readonly int TUT_WINDDISTANCE_END = 28;
    public readonly int TUT_TEXT_ENEMY_SHOOTING_YOU = 150;
    public readonly int TUT_TEXT_ENEMY_SPOTTED_YOU = 160;
    public readonly int TUT_TEXT_BE_ALERT_AND_FIND_ENEMY = 170;
    public readonly int TUT_CONTINUE_CLICK_BINO_TO_SPOT = 180;
    public readonly int TUT_CONTINUE_LOOK_INTOCIRCULAR_AREA = 190;
    public readonly int TUT_CONTINUE_CLICK_ONTO_FIRE_BUTTON = 210;

    /// <summary>Where the lesson's panel comes to rest, from the middle of the view.</summary>
    internal const float LessonLeft = -950;

    /// <summary>Height of the lesson's panel, above the readings of wind and distance, which the lesson is about.</summary>
    private const float AboveReadings = 250;

    /// <summary>The view of the current step.</summary>
    public int tutorialId = 8000;

    /// <summary>The step within the view.</summary>
    public int tutorialInternalId = 12;

    public SceneObject tutorialMajorCanvas = null!;
    public Text tutorialMajorText = null!;
    public SceneObject tutorialMajorCanvasRifle = null!;
    public Text tutorialMajorTextRifle = null!;

    /// <summary>The hint for the scope in the first match.</summary>
    public Canvas inGameScopeCanvas = null!;
    public AudioSource secondaryClick = null!;

    public bool tutPlayerIsFound;
    public float welcomeTextSkipTimer;
    public float tutcrosshairBlinkTimer;
    public float tutorialScaleButtonFactor = 1;
    public bool doOnceWelcomeField;
    public bool doOnceTextIntelLocate;
    public bool doOnceTextScopeStart;
    public bool doOnceFireButton;
    public bool doOnceForFireTutorial;
    public bool setStep2 = true;

    /// <summary>Shots after which the words about firing have blinked.</summary>
    private int _shotsTaught;

    /// <summary>Arrow that points to an off-screen opponent.</summary>
    internal SceneObject wayToOpponent = null!;

    internal SceneObject tutorialMajorImage = null!, tutorialMajorImageRifle = null!;

    /// <summary>What the opponent covers of the screen, with his rifle and the arrow above him: left, bottom, right and top.</summary>
    internal Vector4 OpponentOnScreen
    {
        get
        {
            const float Height = 2, HalfWidth = 0.21f, ToArrow = 0.08f;
            var foot = Eye.ToScreen(multiplayerScriptRef.GetOpponentPosition());
            var head = Eye.ToScreen(multiplayerScriptRef.GetOpponentPosition() + Vector3.UnitY * Height);
            if (foot.Z <= 0)
                return default;
            var halfWidth = HalfWidth * (head.Y - foot.Y);
            return new(foot.X - halfWidth, foot.Y, foot.X + halfWidth, head.Y + ToArrow * World.Screen.Height);
        }
    }

    /// <summary>Updates the current lesson, in place of the ordinary views.</summary>
    public void TutorialDraw()
    {
        if (tutorialId == TUT_TEXT_VIEW && tutorialInternalId == TUT_TEXT_WELCOME_PLAYER)
            Welcome();
        else if (tutorialId == TUT_BINOCULAR_VIEW && tutorialInternalId == TUT_TEXT_INTEL_LOCATE)
            TeachLooking();
        else if (tutorialId == TUT_SCOPE_VIEW && tutorialInternalId == TUT_TEXT_SCOPE_START)
            TeachScope();
        else if (tutorialId == TUT_FIRE_BUTTON)
            TeachFiring();
        if (multiplayerScriptRef is { reload: true, animGun: { } gun })
            SoundReload(gun);
    }

    /// <summary>Notices when the opponent has been found.</summary>
    private void TutorialUpdate()
    {
        if (tutorialId != TUT_BINOCULAR_VIEW || tutorialInternalId != TUT_TEXT_INTEL_LOCATE || !IsOpponentInSight())
            return;
        tutPlayerIsFound = true;
        tutorialId = TUT_SCOPE_VIEW;
        tutorialInternalId = TUT_TEXT_SCOPE_START;
        Main.logEvent("Tutorial_Step_1");
    }

    private void Welcome()
    {
        Show(tutorialMajorCanvas);
        if (!doOnceWelcomeField)
        {
            doOnceWelcomeField = true;
            multiplayerScriptRef.GetPlayerGunModel()?.SetActive(true);
            PlayGun(multiplayerScriptRef.GET_IDLE_ANIM);
            SlideIn(tutorialMajorImage);
            Teach("  ");
            World.Tweens.Call(1, () => Teach(ScriptLocalization.Tutorial_6), Object);
        }
        welcomeTextSkipTimer += Time.Delta;
        if (welcomeTextSkipTimer <= 3.5f)
            return;

        welcomeTextSkipTimer = 0;
        tutorialId = TUT_BINOCULAR_VIEW;
        tutorialInternalId = TUT_TEXT_INTEL_LOCATE;
        multiplayerScriptRef.SetActivePlayer(true);
        if (Main.sFxSoundIsOn)
            Click();
    }

    private void TeachLooking()
    {
        if (!doOnceTextIntelLocate)
        {
            doOnceTextIntelLocate = true;
            Teach(ScriptLocalization.Tutorial_2);
        }
        tutcrosshairBlinkTimer += Time.Delta;
        if (tutcrosshairBlinkTimer < 2)
            DrawCrossHair();
        else if (tutcrosshairBlinkTimer > 3)
            tutcrosshairBlinkTimer = 0;
        if (!tutPlayerIsFound)
            multiplayerScriptRef.makePointerPartOfEnemy();
    }

    private void TeachScope()
    {
        // A player who had the opponent in sight from the start has no arrow over him yet.
        multiplayerScriptRef.makePointerPartOfEnemy();
        // Sweeping across the opponent counts as finding him, but the player may be looking elsewhere by now.
        multiplayerScriptRef.makePointerVisible(!IsOpponentInSight() && !ShowsKill);
        if (!doOnceTextScopeStart)
        {
            doOnceTextScopeStart = true;
            Teach(ScriptLocalization.Tutorial_4);
            secondaryClick.Play();
        }
        DrawCrossHair();
        tutorialScaleButtonFactor += Time.Delta;
        Show(inGamePopupCanvas);
        if (multiplayerScriptRef.reload)
        {
            // There is no button to hint at. The hint starts again with the loaded rifle.
            (tutorialScaleButtonFactor, doOnceForFireTutorial) = (0, false);
            return;
        }
        Show(panelScopeButtonObj);

        if (animPlaying && !IsRaisingGun)
            BeginFiringLesson();
        if (tutorialScaleButtonFactor < 1.5f && !doOnceForFireTutorial)
        {
            doOnceForFireTutorial = true;
            Play(panelScopeButtonObj, "ScopeButton_ForTutorial");
            inGameScopeCanvas.Order = -1;
            Show(inGameScopeCanvas.Object);
        }
        else if (tutorialScaleButtonFactor > 2)
        {
            tutorialScaleButtonFactor = 0;
        }
        if (_scopeViewClicked)
        {
            _scopeViewClicked = false;
            RaiseGun();
        }
    }

    /// <summary>While the arrow over the opponent is outside the window, another one points to it.</summary>
    private void ShowWayToOpponent()
    {
        var middle = World.Screen.Center;
        var way = multiplayerScriptRef.pointerObj.Alive() is { IsActive: true } arrow ? Eye.ToScreen(arrow.Position).AsVector2() - middle : Vector2.Zero;
        var isOut = MathF.Abs(way.X) > middle.X || MathF.Abs(way.Y) > middle.Y;
        wayToOpponent.SetActive(isOut);
        if (!isOut)
            return;
        // Around the middle, clear of the lesson's words in the corner.
        wayToOpponent.Position = new Vector3(middle + Vector2.Normalize(way) * middle.Y * 0.65f, 0);
        wayToOpponent.LocalEuler = new Vector3(0, 0, MathF.Atan2(way.Y, way.X) * Angles.ToDegrees - 90);
    }

    private void BeginFiringLesson()
    {
        PutEyeToScope();
        multiplayerScriptRef.makePointerVisible(false);
        Show(playerHealthBarObj, enemyHealthBarObj);
        _scopeViewClicked = false;
        doOnceFireButton = false;
        tutorialId = TUT_FIRE_BUTTON;
        if (setStep2)
        {
            setStep2 = false;
            Main.logEvent("Tutorial_Step_2");
        }
        Click();
    }

    private void TeachFiring()
    {
        var match = multiplayerScriptRef;
        if (!doOnceFireButton)
        {
            doOnceFireButton = true;
            // A reload hides it.
            Show(tutorialMajorCanvas);
            Teach(ScriptLocalization.Tutorial_5);
            secondaryClick.Play();
            Show(inGameScope.Object);
        }
        Hide(crossHairRI.Object, panelScopeButtonObj);
        Show(panelZoomOutButtonObj, panelFireButtonObj);
        tutorialScaleButtonFactor += Time.Delta;
        if (tutorialScaleButtonFactor < 1 && doOnceForFireTutorial)
        {
            doOnceForFireTutorial = false;
            Play(panelFireButtonObj, "FireButton_ForTutorial");
        }
        else if (tutorialScaleButtonFactor > 2)
        {
            tutorialScaleButtonFactor = 0;
        }

        if (match is { bulletHitMissOn: true, bulletHitDelayCounter: > 0.3f } && _shotsTaught != match.thisLevelShotsFiredCount)
        {
            // As the dust rises, which shows him where he aimed instead.
            _shotsTaught = match.thisLevelShotsFiredCount;
            tutorialMajorText.Object.Parent!.Get<LessonPlate>()!.Blink();
        }

        CalculateScopeWindOffset();
        if (Eye.FieldOfView < 2.1f)
            FireButtonUpdateAndDraw();
        if (_zoomOutViewClicked && !Main.fireRateIsOn)
        {
            // A shot that still waits for the zoom is called off, or the rifle would fire by itself the next time.
            _zoomOutViewClicked = _fireButtonClicked = false;
            PlayAtCamera(match.sound_scope);
            EndFiringLesson();
            match.SetCurrentViewId(match.BINOCULOR_VIEW);
            match.GetPlayerGunModel()?.SetActive(true);
            PlayGun(match.GET_AIM_TO_IDLE);
            doOnceTextScopeStart = false;
        }
        if (match.reload)
            StepTaughtReload();
    }

    private void StepTaughtReload()
    {
        var match = multiplayerScriptRef;
        if (match.animGun == null || Eye.FieldOfView <= 4 || gunReloadAnimOn)
            return;
        gunReloadAnimOn = true;
        match.GetPlayerGunModel()?.SetActive(true);
        PlayGun(match.GET_RELOAD);
        Hide(match.scopeQuadObj, tutorialMajorCanvas, inGameScopeCanvas.Object);
        EndFiringLesson();
    }

    private void EndFiringLesson()
    {
        tutorialId = TUT_SCOPE_VIEW;
        Hide(panelZoomOutButtonObj, panelFireButtonObj, inGameScope.Object);
        Play(scopeUpgradesCanvas, "ScopeUpgradeSetOff");
    }

    /// <summary>The first hit ends the lessons, a moment later.</summary>
    private void StepTutorialEnd()
    {
        if (!delayScopeDisplay)
            return;
        delayScopeDisplayTimer += Time.RealDelta;
        if (delayScopeDisplayTimer <= 0.2f)
            return;

        delayScopeDisplayTimer = 0;
        delayScopeDisplay = false;
        Hide(inGameScope.Object, tutorialMajorCanvas, inGameScopeCanvas.Object);
        Play(scopeUpgradesCanvas, "ScopeUpgradeSetOff");
        MultiPlayerCamera.instance.setScopeCamStatus(false);
        Main.tutorialFirstPlayOnEnd = true;
        Main.tutorialOn = Main.tutorialFirstPlayOn = false;
        multiplayerScriptRef.SetCurrentViewId(multiplayerScriptRef.BINOCULOR_VIEW);
    }

    /// <summary>In the match about wind and distance, says what the crosshair in the scope is for.</summary>
    private void TeachWind(bool isDue)
    {
        if (!Main.showWindDistancetutorial || isDue == tutorialMajorCanvas.IsActiveSelf)
            return;
        tutorialMajorCanvas.SetActive(isDue);
        if (!isDue)
            return;
        var panel = tutorialMajorImage.Rect!;
        panel.AnchoredPosition = panel.AnchoredPosition with { Y = AboveReadings };
        // A long text, which would shrink while it is typed.
        tutorialMajorText.Size = Theme.Body;
        Teach(ScriptLocalization.Get("Tutorial_17"));
    }

    private void Teach(string text) => setText_Animated(tutorialMajorText, text, TypingSpeed);

    private void SlideIn(SceneObject panel)
    {
        panel.LocalPosition = panel.LocalPosition with { X = -1800 };
        World.Tweens.MoveLocal(panel, panel.LocalPosition with { X = LessonLeft }, 0.7f).Delay(0.3f).Ease(Ease.InOutQuad);
    }
}
