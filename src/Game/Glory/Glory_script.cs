using Vostrel.Engine;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game;

/// <summary>The Glory page: the player's totals in this mode, and the button that starts matchmaking.</summary>
public sealed class Glory_script : UIPage
{
    public Button battleBtn = null!;
    public Text battleEnergyText = null!;

    /// <summary>Time left in the day's tournament.</summary>
    public Text timerTextObj = null!;

    public Image rank = null!;
    public Text RankName = null!;
    public Text kills = null!;
    public Text headshot = null!;
    public Text TotalMatchesPlayed = null!;
    public Text HighestKills = null!;

    private static logicScript Menu => logicScript.instance!;

    /// <summary>Needs no connection: without one, the player plays against bots only.</summary>
    public void OnBattleClick()
    {
        if (Main.fuelCount < Main.GetMinimumEnergyRequired())
        {
            Menu.BuyEnergyButton();
            return;
        }
        CommonNoInternetDialog.instance.DisableLoadingObj();
        CommonNoInternetDialog.instance.DisableNoInternetObj();
        OnGettingInternetSuccess();
    }

    public void OnGettingInternetSuccess()
    {
        CGameFSM.S_FSM!.ONPageNo = 2;
        Main.instance.ChooseMatch(isGlory: true);
        if (!Menu.OnAfterBattleClick())
            return;
        if (Stored.Has(Play_With_Friends.Lesson) && Stored.GetInt(Play_With_Friends.Lesson) == Play_With_Friends.Ahead)
            Stored.SetInt(Play_With_Friends.Lesson, Play_With_Friends.Due);
        m_UIManager!.HidePage(EUIPageId.GLORY_PAGE);
        m_UIManager.HidePage(EUIPageId.MAIN_MENU_PAGE);
        Main.logEvent("GLORY_BATTLE_CLICK", 1);
    }

    public void onBackCLick()
    {
        CGameFSM.S_FSM!.ONPageNo = 0;
        Main.instance.isGloryModeOn = false;
        Menu.PlaySoldierCrouch();
        m_UIManager!.HidePage(EUIPageId.GLORY_PAGE);
        m_UIManager.HidePage(EUIPageId.MAIN_MENU_PAGE);
        Menu.OnExitFromPlayWithFriendsClick();
    }

    protected override void Enabled()
    {
        if (Main.instance.Alive() is not { hasCalledStart: true } main || logicScript.instance.Alive() == null)
            return;
        CommonNoInternetDialog.instance.Alive()?.SetRetry(NETWORK_CALLID.ON_GLORY_BATTLE_CLICK, OnBattleClick);
        // Glory has its own energy price.
        main.isGloryModeOn = true;
        battleEnergyText.Value = Numbers.Grouped(Main.GetMinimumEnergyRequired());
        rank.Sprite = Menu.rankTextures[Main.achievements.levelNumber];
        RankName.Value = Main.achievements.LevelNames[Main.achievements.levelNumber];

        var stats = Main.playerStats;
        HighestKills.Value = Numbers.Grouped(stats.Glory_HighestKills);
        kills.Value = Numbers.Grouped(stats.GetTotalKillsinGlory());
        headshot.Value = Numbers.Grouped(stats.Glory_totalHeadShots);
        TotalMatchesPlayed.Value = Numbers.Grouped(stats.Glory_totalGamesPlayed);
    }

    protected override void Disabled()
    {
        logicScript.instance.Alive()?.tutorialBarCanvas.Object.SetActive(false);
        CGameFSM.S_FSM.Alive()?.DisableBlinkerTutorial(LessonMarks.GloryBattle);
    }

    protected override void Frame()
    {
        var now = getCurrentTime();
        var left = now.Date.AddDays(1) - now;
        timerTextObj.Value = ScriptLocalization.Get("TournamentEndsIn", $"{left:hh}", $"{left:mm}", $"{left:ss}");
    }
}
