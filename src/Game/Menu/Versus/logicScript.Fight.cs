using Vostrel.Engine;

namespace Vostrel.Game;

// From the button that asks for a fight to the versus screen.
public sealed partial class logicScript
{
    private const float EnergyAnimSeconds = 0.1f;

    /// <summary>A fight has been asked for. During a lesson, the lesson itself starts it.</summary>
    public bool fightButtonClicked;

    private bool fightButtonStatus;
    private float waitTimerEnergyAnim;

    /// <summary>The player is on the way to a match: from the request, or the connection test before it, to the versus screen.</summary>
    internal bool IsBoundForMatch =>
        menuState == MENU_STATE_VS || fightButtonClicked || fightButtonStatus || CommonNoInternetDialog.instance.Alive() is { loadingObj.IsActive: true };

    private static bool HasEnergy => Main.fuelCount >= Main.GetMinimumEnergyRequired() || Main.instance.isPlayingWithFriend();

    /// <returns>False while something else goes on: the page with the button stays then.</returns>
    public bool OnAfterBattleClick()
    {
        if (!MayFight())
            return false;
        fightButtonClicked = true;
        return true;
    }

    private bool MayFight()
    {
        if (energyTutorialOn || backButtonClicked || IsPageDue)
            return false;
        waitAfterbuttonClicked = true;
        return !(showingEnergyAnimOn || buyRifleMainPageOn || buyUpgradeMainPageOn || buyUpgradeUpgradePageScopeBuyOn || buyScopeTutorialOn);
    }

    /// <summary>Handles the Duel button on the lobby's own pages.</summary>
    public void FightFromPage()
    {
        Main.instance.ChooseMatch();
        CGameFSM.S_FSM!.ONPageNo = 0;
        if (!Lessons.IsWindDue)
            OnAfterBattleClick();
        else if (MayFight())
            OnWindDistanceTut();
    }

    private void drawMenuState_Upgrades()
    {
        drawTopBar();
        AnnounceWindLesson();
        if (addCoinStatus || !fightButtonClicked)
            return;
        (fightButtonStatus, fightButtonClicked) = (true, false);
        if (!HasEnergy || Main.instance.isPlayingWithFriend())
            return;
        waitTimerEnergyAnim = 0;
        showingEnergyAnimOn = true;
    }

    /// <returns>False when there is too little energy for a match.</returns>
    private bool StepFightButton()
    {
        if (showingEnergyAnimOn)
        {
            waitTimerEnergyAnim += Time.Delta;
            showingEnergyAnimOn = waitTimerEnergyAnim <= EnergyAnimSeconds;
            return true;
        }
        fightButtonStatus = false;
        if (gearPageOn)
            PutGearAway();
        if (!HasEnergy)
        {
            PlaySoldierCrouch();
            ReturnToMainPage();
            (waitAfterbuttonClicked, waitAfterbuttonClickedCounter) = (false, 0);
            BuyEnergyButton();
            return false;
        }
        EnterVersus();
        return true;
    }

    private void EnterVersus()
    {
        OpenVersus();
        Main.logEventWithParams("UpgradesClicked", new Dictionary<string, object> { ["id"] = "" });
        // Otherwise the narrator would speak twice at once.
        tip_sfx.Stop();
        Say(matchmaking_sfx, "MATCHMAKING", 1);
        Main.logEvent(Main.instance.isGloryModeOn ? "MATCHMAKING_GLORY" : "MATCHMAKING_PVP");
        (_opponentsLost, _mayFriendReturn) = (0, false);
        SearchOpponent();
        Main.SetCurrentGunId(Main.currentEquippedGunId);
    }

    private void OpenVersus()
    {
        Pose(isStanding: false, 0.1f);
        fogEndValue = ClearFogEnd;
        upgradesPageOn = armoryPageOn = gearPageOn = false;
        HidePages();
        SetMenuState(MENU_STATE_VS);
        // Glory shows its own page while it looks for players.
        vsScreenCanvas.SetActive(!Main.instance.isGloryModeOn);
        currCamPos = eye.LocalPosition;
        newCamPos = LobbyViews.Versus;
    }

    /// <summary>Starts the search for an opponent, or starts it again when one has left.</summary>
    internal void SearchOpponent()
    {
        vsScreenOpponentRankIconTexture.Object.SetActive(false);
        versusPageBackButton.Object.SetActive(true);
        Main.ForgetMatch();
        Main.multiplayerStatus = Term("Matchmaking_in_progress");
        multiPlayerMatchOnStuckTimer = 0;
        ResetVSSCreen();
        ShowSilhouette();
        Main.instance.onMultiPlayer();
    }
}
