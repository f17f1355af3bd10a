using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game;

/// <summary>The duel page: the player's league and totals, and the button that starts matchmaking.</summary>
public sealed class PVP_Script : UIPage
{
    public Button battleBtn = null!;
    public Text battleEnergyText = null!;

    // The player's league: name and division, the points at which that division starts, and the emblem.
    public Text leagueName = null!;
    public Text leagueMedal = null!;
    public Image rank = null!;

    /// <summary>The league's banner, with a shine that crosses it when the page opens.</summary>
    public Image leagueBanner = null!;
    internal Shine light = null!;

    public Text kills = null!;
    public Text headshot = null!;
    public Text wins = null!;
    public Text loss = null!;

    /// <summary>Covers the page until the lesson's line has been read.</summary>
    public SceneObject tutoriabBG = null!;

    public SceneObject BackButton = null!;

    /// <summary>The battle button leads to the lesson about the wind.</summary>
    public bool isWindTutOn;

    private static logicScript Menu => logicScript.instance!;

    public void OnBattleClick()
    {
        if (Main.playerStats.totalWins > Main.winsUntilWind && Main.showWindDistancetutorial)
            Lessons.EndWindLesson();
        if (isWindTutOn)
        {
            Menu.OnWindDistanceTut();
            return;
        }

        CommonNoInternetDialog.instance.EnableLoadingObj();
        COrvikNetworkManager.instance.CheckInternet(
            isConnected =>
            {
                CommonNoInternetDialog.instance.DisableLoadingObj();
                if (isConnected)
                    GoToBattle();
                else
                    CommonNoInternetDialog.instance.EnableNoInternetObj(NETWORK_CALLID.ON_PVP_BATTLE_CLICK);
            },
            showLoading: false);
    }

    public void OnBackClick()
    {
        if (!BackButton.IsActive)
            return;
        Menu.TUT_inide_PVP = false;
        CGameFSM.S_FSM!.ONPageNo = 0;
        Menu.PlaySoldierCrouch();
        m_UIManager!.HidePage(EUIPageId.PVP_PAGE);
        Menu.OnExitFromPlayWithFriendsClick();
    }

    public void onTutoiralBGClicked()
    {
        Main.CountTutorialStep();
        tutoriabBG.SetActive(false);
        Menu.TUT_inide_PVP = false;
    }

    /// <summary>Called when the leaderboard has loaded, and with it the player's points.</summary>
    internal void OnBoardFilled()
    {
        battleBtn.IsInteractable = true;
        ShowLeague();
    }

    protected override void Enabled()
    {
        if (Main.instance.Alive() is not { hasCalledStart: true } main || logicScript.instance.Alive() == null)
            return;
        CommonNoInternetDialog.instance.Alive()?.SetRetry(NETWORK_CALLID.ON_PVP_BATTLE_CLICK, OnBattleClick);
        main.isGloryModeOn = false;
        battleEnergyText.Value = Numbers.Grouped(Main.GetMinimumEnergyRequired());
        ShowPlayer();
        World.Tweens.Call(0.4f, light.makeItShine, Object);

        if (Menu.TUT_inide_PVP)
            Main.CountTutorialStep();
        tutoriabBG.SetActive(Menu.TUT_inide_PVP);
        BackButton.SetActive(!Menu.TUT_inide_PVP);
        // In a lesson without a back button, Battle is the only way on, so it doesn't wait for the leaderboard.
        battleBtn.IsInteractable = !BackButton.IsActiveSelf;
        isWindTutOn = Lessons.IsWindDue;
        if (!isWindTutOn)
            return;
        CGameFSM.S_FSM!.DisableBlinkerTutorial(LessonMarks.Duel);
        CGameFSM.S_FSM.Turn_Off_blinker();
        Menu.tutorialBarCanvas.Object.SetActive(false);
        BackButton.SetActive(false);
        battleBtn.IsInteractable = true;
    }

    private void ShowPlayer()
    {
        var stats = Main.playerStats;
        loss.Value = Numbers.Grouped(stats.totalGamesPlayed - stats.totalWins);
        kills.Value = Numbers.Grouped(stats.totalKills);
        headshot.Value = Numbers.Grouped(stats.totalHeadShots);
        wins.Value = Numbers.Grouped(stats.totalWins);
        ShowLeague();
    }

    private void ShowLeague()
    {
        var points = COrvikPlayerProfile.instance.profileInfo.CurrentPoints;
        var ladder = CLeagueManager.instance!;
        leagueName.Value = LeagueNames.Step(ladder.GetSubLeagueName(points));
        leagueMedal.Value = ScriptLocalization.Get("From points", Numbers.Grouped(ladder.GetMinPointsAllowedInLeague(points)));
        var league = ladder.GetCurrentLeagueNumber(points);
        (rank.Sprite, leagueBanner.Sprite) = (LeagueEmblems.Of(league), LeagueEmblems.BannerOf(league));
    }

    private void GoToBattle()
    {
        CGameFSM.S_FSM!.ONPageNo = 1;
        Main.instance.ChooseMatch();
        if (!Menu.OnAfterBattleClick())
            return;
        m_UIManager!.HidePage(EUIPageId.PVP_PAGE);
        m_UIManager.HidePage(EUIPageId.MAIN_MENU_PAGE);
        Main.logEvent("PVP_BATTLE_CLICK", 1);
        Menu.ResetVSSCreen();
        COrvikNetworkManager.instance.UpdateProfile();
    }
}
