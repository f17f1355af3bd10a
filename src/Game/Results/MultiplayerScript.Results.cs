using Vostrel.Engine;

namespace Vostrel.Game;

// The pages after a match.
public sealed partial class MultiplayerScript
{
    public Canvas resultPanelCanvas = null!;
    public Canvas rankupPanelCanvas = null!;
    public Canvas missionPanelCanvas = null!;
    public ResultHandlerScript resultHandler = null!;
    internal LeaderboardPage LeaderboardPage = null!;
    public SceneObject VictoryAnimPanel = null!;
    public SceneObject DefeatAnimPanel = null!;

    /// <summary>Volume to which the end music is ducked while the narrator speaks.</summary>
    private const float Hushed = 0.6f;

    /// <summary>The result of this match has been put on its page.</summary>
    public ref bool doonceresultsscreen => ref _progress.doonceresultsscreen;
    public ref bool doOnceSetUpRank => ref _progress.doOnceSetUpRank;
    public ref bool showRankUpScreenStatus => ref _progress.showRankUpScreenStatus;
    public bool showMissionScreenStatus;
    public bool resultPanelNextButtonClicked;
    public bool resultPanelRematchButtonClicked;
    public bool resultPanelLeaderBoardButtonClicked;
    public bool rankUpPanelFBShareButtonClicked;

    public void handleResultsPanelNext() => resultPanelNextButtonClicked = true;

    public void handleResultPanelRematch() => resultPanelRematchButtonClicked = true;

    public void handleResultsPanelLeaderBoard() => resultPanelLeaderBoardButtonClicked = true;

    /// <summary>For the Share buttons of the result page and the rank-up page.</summary>
    public void handleRankUpPanelFBShare() => rankUpPanelFBShareButtonClicked = true;

    /// <summary>False hides all pages; true does nothing.</summary>
    public void setResultScreenStatus(bool status)
    {
        if (status)
            return;
        VictoryAnimPanel.SetActive(false);
        DefeatAnimPanel.SetActive(false);
        rankupPanelCanvas.Object.SetActive(false);
        resultPanelCanvas.Object.SetActive(false);
        missionPanelCanvas.Object.SetActive(false);
    }

    /// <summary>The match is part of a lesson, so it earns no league points.</summary>
    internal bool IsLessonMatch => Lessons.LeadPlayer || Main.tutorialFirstPlayOnEnd || playerWonDuringTutorial;

    /// <summary>One frame of the result page.</summary>
    public void updateResultScreen()
    {
        Main.thermalOn = false;
        if (showMissionScreenStatus || showRankUpScreenStatus)
            return;
        if (!doonceresultsscreen)
        {
            doonceresultsscreen = true;
            ShowResult();
        }

        sound_gamewin.Volume = sound_gamelose.Volume = Math.Clamp(sound_gamewin.Volume + (narrator.IsPlaying ? -2 : 2) * Time.Delta, Hushed, 1);
        ShareWhenAsked();
        if (resultPanelNextButtonClicked)
        {
            resultPanelNextButtonClicked = false;
            LeaveResults();
        }
        else if (resultPanelRematchButtonClicked)
        {
            resultPanelRematchButtonClicked = false;
            AskForRematch();
        }
        else if (resultPanelLeaderBoardButtonClicked)
        {
            resultPanelLeaderBoardButtonClicked = false;
            Main.showGameCenterLeaderboard();
        }
    }

    private static bool HasEnergyForRematch => Main.fuelCount > Main.GetMinimumEnergyRequired();

    private void ShowResult()
    {
        // If the game is closed on the first lesson's result, the lesson comes again, and still counts as the first match.
        Stored.SetInt("PlayerGamesPlayedCtr", Main.tutorialFirstPlayOnEnd ? 1 : Stored.GetInt("PlayerGamesPlayedCtr") + 1);
        HideHud();
        if (playerWonTheMatch)
            playVictoryVO();
        else
            playDefeatVO();
        var friends = mainScriptRef.isPlayingWithFriend() ? "PWF_" : "";
        Main.logEvent($"MATCHEND_{friends}{(IsGlory ? "GLORY" : "PVP")}", 0);
        if (IsGlory)
        {
            Glory.m_UIManager.ShowGameOverPage();
            return;
        }
        resultHandler.SetupResult(this, mainScriptRef.HasOpponent && !isSinglePlayer && !Main.achievements.levelUp && HasEnergyForRematch);
        (playerWonTheMatch ? VictoryAnimPanel : DefeatAnimPanel).SetActive(true);
    }

    private void HideHud()
    {
        var hud = inGameMenuRefScript;
        hud.hideHealthCanvas();
        hud.resetSilhoutes();
        hud.OpponentAimFillerCircleLogic(false);
        ReadOnlySpan<SceneObject> shown =
        [
            hud.panelScopeButtonObj, hud.thermalButton, hud.panelFireButtonObj, hud.panelZoomOutButtonObj, hud.panelBackButtonObj,
            hud.panelSteadyPillButtonObj, hud.targetEliminatedObject, hud.playerHealthBarObj, hud.enemyHealthBarObj,
            hud.inGameScope.Object, hud.scopeUpgradesCanvas, hud.inGamePopupCanvas, hud.intelCanvas.Object,
            hud.crossHairRI.Object, hud.windDistanceAnimObj, energyDecreText.Object, hud.quitPopupObject,
            hud.multiplayerDisconnectedObj, hud.settingsPage,
        ];
        foreach (var item in shown)
            item.SetActive(false);
        MultiPlayerCamera.instance.setScopeCamStatus(false);
    }

    private void ShareWhenAsked()
    {
        if (!rankUpPanelFBShareButtonClicked || !Main.adAllowed)
            return;
        rankUpPanelFBShareButtonClicked = false;
        inGameMenuRefScript.ssObj.Capture(showRankUpScreenStatus ? rankUpCanvas.Signature : resultHandler.Signature);
        Main.menuAchievements.UpdateAchievement(NewAchievements.TYPE_ONE_GOLD, NewAchievements.NEWACHV_SHARE_ON_FACEBOOK_2_TIMES, 0);
    }

    private void LeaveResults()
    {
        if (Main.buyRifleTutorialOn)
            Lessons.EndRifleLesson();
        if (Main.tutorialFirstPlayOnEnd)
            Lessons.EndFirstMatch();
        else
            Main.tutorialContinue = false;

        if (Main.achievements.levelUp)
        {
            resultPanelCanvas.Object.SetActive(false);
            showRankUpScreenStatus = true;
        }
        else
        {
            ADsLogic();
            LeaveMatch();
        }
    }

    private void LeaveMatch()
    {
        Main.SetResultScreenOn(false);
        Main.exitToMenu = true;
        showLoadingText = true;
        dontDisplayDisconnectMessage = true;
    }

    private void AskForRematch()
    {
        Main.logEvent("Rematch");
        Main.SetResultScreenOn(false);
        if (!Main.isSinglePlayer)
        {
            Main.waitingForOppTimer = 0;
            Main.readyForRematch = true;
            mainScriptRef.sendReliableMessage(new DuelMessage.Rematch());
            ResetMultiplayer();
        }
        SetCurrentViewId(NORMAL_VIEW);
    }
}
