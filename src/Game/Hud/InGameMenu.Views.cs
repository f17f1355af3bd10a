using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// What each view shows, and how the rifle moves between them.
public sealed partial class InGameMenu
{
    /// <summary>Field of view below which the scope is at the eye.</summary>
    private const float ScopeIsUp = 11;

    // The opponent is in sight between these shares of the window.
    private static readonly Vector2 SightMin = new(0.47f, 0.47f), SightMax = new(0.53f, 0.55f);

    public SceneObject panelScopeButtonObj = null!;
    public SceneObject panelZoomOutButtonObj = null!;

    /// <summary>The dark tube around what the scope shows.</summary>
    public Image inGameScope = null!;
    public SceneObject scopeUpgradesCanvas = null!;
    public Image scopeUpgradeImage1 = null!;
    public Image scopeUpgradeImage2 = null!;
    public Image scopeUpgradeImage3 = null!;
    public Image scopeUpgradeImage4 = null!;
    public Image crossHairRI = null!;

    // Locks at the sides, lit while the binoculars are pushed against the end of their view.
    internal const string LimitReached = "LimitReached";
    internal Animator leftLimit = null!, rightLimit = null!;

    // Presses that wait until the current view can take them.
    public bool _scopeViewClicked;
    public bool _zoomOutViewClicked;

    // The view was just entered.
    public bool doOnceBinocularView = true;
    public bool doOnceScopeView = true;

    public bool setScopeActiveOn;

    /// <summary>The gun is on its way up to the eye.</summary>
    public bool animPlaying;
    public bool gunReloadAnimOn;

    /// <summary>Seconds of the reload animation so far. Never read.</summary>
    public float gunReloadAnimOnCounter;

    /// <summary>The reload animation's time in the last frame.</summary>
    private float _reloadAnimationTime;

    public bool playerInsideCrossHair;

    // How far the aim of this round lies from the middle of the scope, as a share of the reticle.
    public float shootYVal;
    public float shootXValWind;

    public bool doOnceWindTutLine;
    public float blinkRedDotAssistCounter;

    /// <summary>Shots follow the marks for distance and wind, and the reticle has them. Otherwise they go through its middle.</summary>
    private bool HasWind => !IsGlory && multiplayerScriptRef.playerStoredWinsCountForCurrentMultiplayerMatch >= Main.winsUntilWind;

    private bool IsRaisingGun =>
        multiplayerScriptRef.animGun?.IsPlaying(multiplayerScriptRef.GetPlayerGunAnim(multiplayerScriptRef.GET_IDLE_TO_AIM)) == true;

    public void handleScopeButton() => _scopeViewClicked = true;

    public void handleScopeOutButton()
    {
        if (Eye.FieldOfView < ScopeIsUp)
            _zoomOutViewClicked = true;
    }

    /// <summary>The bare eye has nothing of its own to show.</summary>
    public void DisplayNormalView()
    {
    }

    public void DisplayBinocularView()
    {
        var match = multiplayerScriptRef;
        if (doOnceBinocularView)
        {
            doOnceBinocularView = false;
            TeachWind(isDue: false);
            Hide(inGameScope.Object, windDistanceAnimObj);
            Play(scopeUpgradesCanvas, "ScopeUpgradeSetOff");
            MultiPlayerCamera.instance.setScopeCamStatus(false);
            steadyPillText.Value = steadyPillTextHB.Value = " ";
            setScopeActiveOn = true;
        }
        if (ShowsKill)
            return;

        DrawIntel();
        DrawCrossHair();
        if (match.reload)
        {
            StepReloadAnimation();
            OpponentAimFillerCircleLogic(false);
        }
        // A player who has asked to leave has to answer that question first: raising the scope would close it.
        if (animPlaying && !IsRaisingGun && !panelBackButtonClicked && !match.backButtonPopUp)
            PutEyeToScope();
        if (_scopeViewClicked && !match.reload && !fromScopeToBino && Main.playerHealth >= 1 && Main.opponentHealth >= 1)
        {
            _scopeViewClicked = false;
            RaiseGun();
        }
        HandleBackButton();
    }

    public void DisplayScopeView()
    {
        var match = multiplayerScriptRef;
        if (doOnceScopeView)
        {
            doOnceScopeView = false;
            match.backButtonPopUp = false;
            Hide(crossHairRI.Object, quitPopupObject);
            if (!HasWind && !IsGlory)
                shootYVal = shootXValWind = 0;
        }
        Show(windDistanceAnimObj);
        TeachWind(isDue: !match.reload && !ShowsKill);
        if (ShowsKill)
            return;

        if (setScopeActiveOn && !IsRaisingGun)
        {
            setScopeActiveOn = false;
            ShowUpgradeLights();
            Show(inGameScope.Object);
            Play(scopeUpgradesCanvas, "ScopeUpgradeSetActive");
            MultiPlayerCamera.instance.setScopeCamStatus(true);
        }
        if (HasWind)
            StepAim();
        if (aquiringTargetDone)
            StepScopeLines();

        if (_zoomOutViewClicked && !match.reload && !fromBinoToScope)
        {
            _zoomOutViewClicked = false;
            PlayGun(match.GET_AIM_TO_IDLE);
            PlayAtCamera(match.sound_scope);
            match.SetCurrentViewId(match.BINOCULOR_VIEW);
        }
        FireButtonUpdateAndDraw();
        DrawIntel();
        showFireFeedback();
    }

    public void DrawCrossHair()
    {
        if (!multiplayerScriptRef.IsIdleAnimationOn() || multiplayerScriptRef.reload || multiplayerScriptRef.backButtonPopUp || ShowsKill)
        {
            Hide(crossHairRI);
            return;
        }

        playerInsideCrossHair = IsOpponentInSight();
        Show(crossHairRI.Object);
        crossHairRI.Object.Rect!.SizeDelta = new Vector2(playerInsideCrossHair ? 250 : 400);
        crossHairRI.Color = playerInsideCrossHair ? new Color(1, 0, 0) : Levels.Of(mainScriptRef.GetLevelEnvironmentId()).CrosshairColor;
        OpponentAimFillerCircleLogic(playerInsideCrossHair);
    }

    // Nothing to do, and nobody calls them.

    public void DetectCrosshairInsideScope()
    {
    }

    public void ShowLoadingTextWhileExiting()
    {
    }

    private void ShowLimits()
    {
        if (Main.leftScreenLock)
            leftLimit.Play(LimitReached);
        if (Main.rightScreenLock)
            rightLimit.Play(LimitReached);
        Main.leftScreenLock = Main.rightScreenLock = false;
    }

    private bool IsOpponentInSight()
    {
        // In a mission it is for the player to tell who is who.
        if (Main.MissionBasedGamePlay)
            return false;
        var point = Eye.ToScreen(multiplayerScriptRef.GetOpponentPosition() + Vector3.UnitY);
        var (x, y) = (point.X / World.Screen.Width, point.Y / World.Screen.Height);
        return point.Z > 0 && x >= SightMin.X && x <= SightMax.X && y >= SightMin.Y && y <= SightMax.Y;
    }

    private void StepAim()
    {
        if (!aquiringTargetDone)
        {
            shootYVal = Reticles.HeightOf(multiplayerScriptRef.distanceOffset);
            shootXValWind = multiplayerScriptRef.windOffset * Reticles.ForWind;
            WindDistanceAnim();
        }
        if (doOnceWindTutLine || MathF.Abs(Eye.FieldOfView - Main.currentFovSS) > 0.1f)
            return;
        doOnceWindTutLine = true;
        if (!Main.showWindDistancetutorial && !Main.assistWindDistanceOn)
            DrawGunScopeLines();
    }

    private void StepScopeLines()
    {
        var gun = Main.currentEquippedGunId;
        if (gun == Main.GUN_T7 || gun == Main.GUN_WM && OwnsScope(gun, 6, 8))
        {
            DrawGunScopeLines();
        }
        else if (Main.showWindDistancetutorial || Main.assistWindDistanceOn)
        {
            CalculateScopeWindOffset();
            StepAssistCross();
        }
    }

    /// <summary>Blinks the aim lines, two seconds on and one second off: three times as help after misses, without end in the wind lesson.</summary>
    private void StepAssistCross()
    {
        blinkRedDotAssistCounter += Time.Delta;
        if (blinkRedDotAssistCounter < 2)
        {
            PlaceAimLines();
            Show(windTutorialHorizontalLine, windTutorialVerticalLine, windTutorialCrossHair);
            return;
        }
        HideAimMarks();
        if (blinkRedDotAssistCounter <= 3)
            return;
        blinkRedDotAssistCounter = 0;
        Main.assistWindDistCount++;
        if (Main.assistWindDistCount < 3)
            return;
        Main.assistWindDistCount = 0;
        Main.assistWindDistanceOn = false;
    }

    /// <summary>Each gun has one light more than the one before it.</summary>
    private void ShowUpgradeLights()
    {
        scopeUpgradesCanvas.SetActive(Main.currentEquippedGunId != Main.GUN_AP);
        Image[] lights = [scopeUpgradeImage1, scopeUpgradeImage2, scopeUpgradeImage3, scopeUpgradeImage4];
        for (var i = 0; i < lights.Length && i < Main.currentEquippedGunId; i++)
            Show(lights[i].Object);
    }

    private void RaiseGun()
    {
        PlayAtCamera(multiplayerScriptRef.sound_scope);
        PlayAtCamera(multiplayerScriptRef.sound_scorezoom);
        PlayGun(multiplayerScriptRef.GET_IDLE_TO_AIM);
        animPlaying = true;
    }

    private void PutEyeToScope()
    {
        var match = multiplayerScriptRef;
        PlayAtCamera(match.sound_scope);
        PlayAtCamera(match.sound_scorezoom);
        match.SetCurrentViewId(match.SCOPE_VIEW);
        Show(inGameScope.Object);
        Hide(crossHairRI);
        OpponentAimFillerCircleLogic(false);
        animPlaying = false;
        // A quick reload leaves the binoculars before they have settled.
        transitionTimer = 0;
        if (match.animGun?[match.GetPlayerGunAnim(match.GET_IDLE_TO_AIM)] is { } state)
            state.Speed = 1;
    }

    private void StepReloadAnimation()
    {
        var match = multiplayerScriptRef;
        if (match.animGun is not { } gun)
            return;

        if (Eye.FieldOfView > 4 && !gunReloadAnimOn)
        {
            gunReloadAnimOn = true;
            PlayGun(match.GET_RELOAD);
            var idle = match.GetPlayerGunAnim(match.GET_IDLE_ANIM);
            foreach (var state in gun.States)
            {
                if (state.Name != idle)
                    state.Speed = IsGlory ? mainScriptRef.gloryRules.ReloadSpeed : 1;
            }
            gun[match.GetPlayerGunAnim(match.GET_RELOAD)]?.Speed = match.ReloadSpeed;
        }
        SoundReload(gun);
    }

    private void SoundReload(ClipPlayer gun)
    {
        var match = multiplayerScriptRef;
        if (gun[match.GetPlayerGunAnim(match.GET_RELOAD)] is not { } reload)
            return;
        var (before, now) = (_reloadAnimationTime, reload.Time);
        _reloadAnimationTime = now;
        PlayIfDue(GunAnimations.BoltOpens, match.BoltOpen);
        PlayIfDue(GunAnimations.MagazineOut, match.sound_reload_start);
        PlayIfDue(GunAnimations.MagazineCatches, match.MagazineIn);
        PlayIfDue(GunAnimations.BoltLetGo, match.sound_reload_end);

        void PlayIfDue(float time, AudioSource sound)
        {
            if (before < time && now >= time)
                PlayAtCamera(sound);
        }
    }

    private void PlayGun(int kind)
    {
        if (multiplayerScriptRef.animGun is not { } gun || gun[multiplayerScriptRef.GetPlayerGunAnim(kind)] is not { } state)
            return;
        gun.Clip = state.Clip;
        gun.Play();
    }
}
