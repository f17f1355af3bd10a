using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>
/// The controller of the menu between two matches: the lobby with its armoury, and the versus screen. Each visit to
/// the menu has its own; what outlives it is kept by <see cref="Main"/>. Each subject has a file of its own.
/// </summary>
public sealed partial class logicScript : Behaviour
{
    public const int MENU_STATE_SPLASH = 0;
    public const int MENU_STATE_LOGO = 1;
    public const int MENU_STATE_PLAYMENU = 2;
    public const int MENU_STATE_UPGRADES = 3;
    public const int MENU_STATE_VS = 4;

    private const float ButtonCooldown = 1;

    public static logicScript? instance;

    public int menuState;

    /// <summary>The state has been entered, and its first frame is due.</summary>
    private bool _isStateNew;

    private bool doonceloadatstart;

    /// <summary>The sound of a button, in the menu as in a match.</summary>
    public static void Click()
    {
        if (instance.Alive() is { } menu)
            menu.primaryClickSound.Play();
        else if (MultiplayerScript.instance.Alive()?.inGameMenuRefScript.Alive() is { } hud)
            hud.Click();
        else if (!SoundSwitch.Effects.IsTurnedOff)
            // The start has dialogs, too.
            World.Current.Sound.PlayOnce(Sounds.Click, default);
    }

    public void SetMenuState(int _stateId)
    {
        menuState = _stateId;
        _isStateNew = true;
    }

    protected override void Created()
    {
        instance = this;
        handleLogicsMusic();
        handleLogicsSFX();
        handleLogicsVO();
        PrepareMusic();
        CreateTransitions();
    }

    protected override void Enabled() => World.Sound.IsPaused = true;

    protected override void Disabled() => World.Sound.IsPaused = false;

    protected override void FirstFrame()
    {
        ChooseRankNames();
        Time.Scale = 1;
        UpgradeTimers.initUpgradePrefs();
        updateExclamations();
        updateFlag();
        if (Main.instance.HasZozadiUserID())
        {
            COrvikNetworkManager.instance.Alive()?.SendOldScores();
            COrvikNetworkManager.instance.Alive()?.FollowLeague();
            COrvikNetworkManager.instance.Alive()?.GetServerNotification();
        }
        else if (!Main.fromInGameToMenu)
            Main.DoneLoadingNotifications = true;
    }

    /// <summary>The order of these steps is relied on: a request of one is often served by another, in this frame or the next.</summary>
    protected override void Frame()
    {
        if (World.Input.IsPressed(Key.Escape) && !UIManager.GoBack())
            MainBackButton();
        StepPurchaseWait();
        if (!doonceloadatstart)
        {
            doonceloadatstart = true;
            loadAtStart();
        }
        StepRankBar();
        ShowPurchase();
        RestoreSoundAfterAdvertisement();
        if (Main.restoreCancel)
        {
            Main.restoreCancel = false;
            restoreNotAvailable();
        }
        LiftCurtain();
        Main.isLoadingOn = false;
        StepLobbyOrVersus();
        StepBackCooldown();
        StepNameEntry();
        if (fightButtonStatus && !StepFightButton())
            return;

        StepMusic();
        updateTopBarCoins();
        StepState();
    }

    private void StepState()
    {
        switch (menuState)
        {
            case MENU_STATE_SPLASH:
                TakeNewState();
                SetMenuState(MENU_STATE_LOGO);
                return;
            case MENU_STATE_LOGO:
                TakeNewState();
                gameAlphaTimer += Time.Delta;
                StepWelcome();
                return;
            case MENU_STATE_PLAYMENU:
                if (TakeNewState())
                    ShowMainPage(false);
                updateMenuState_PlayMenu();
                return;
            case MENU_STATE_UPGRADES:
                StepLobby();
                break;
        }
        // The lobby's own step may have led there.
        if (menuState == MENU_STATE_VS)
            StepVersus();
        StepStancePose();
        if (menuState == MENU_STATE_VS)
            StepMatchmaking();
    }

    private void StepLobby()
    {
        StepButtonCooldown();
        if (TakeNewState())
            EnterLobby();
        if (!addCoinStatus)
            updateMenuState_Upgrade();
        NewUIUpdate();
        DisplayMenuAchievements();
    }

    private void StepVersus()
    {
        if (TakeNewState())
            updateVersusDoOnce();
        if (!addCoinStatus)
            updateMenuState_Versus();
    }

    /// <summary>What lies over the lobby or the versus screen: lessons, the top bar, and the panel beside the soldier.</summary>
    private void StepLobbyOrVersus()
    {
        if (menuState == MENU_STATE_VS)
            drawMenuState_Versus();
        if (menuState != MENU_STATE_UPGRADES)
            return;
        if (IsCurtainDown)
            drawTopBar();
        else if (IsLessonDue)
            drawMenuState_UpgradesTutorial();
        else
            drawMenuState_Upgrades();
        updateMisc();
    }

    private bool TakeNewState()
    {
        var isNew = _isStateNew;
        _isStateNew = false;
        return isNew;
    }

    private void StepBackCooldown()
    {
        if (!backButtonClicked)
            return;
        backButtonClickedCounter += Time.Delta;
        if (backButtonClickedCounter > ButtonCooldown)
            (backButtonClicked, backButtonClickedCounter) = (false, 0);
    }

    private void StepButtonCooldown()
    {
        if (!waitAfterbuttonClicked)
            return;
        waitAfterbuttonClickedCounter += Time.Delta;
        if (waitAfterbuttonClickedCounter > ButtonCooldown)
            (waitAfterbuttonClicked, waitAfterbuttonClickedCounter) = (false, 0);
    }
}
