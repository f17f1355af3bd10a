using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>A mission's own UI: its clock and count over the HUD, the briefing before, the result after.</summary>
public sealed class CMissionUIManager : Behaviour
{
    public static CMissionUIManager instance = null!;

    public InGameMenu inGameMenuRef = null!;
    public SceneObject MissionResultScreen = null!;
    public SceneObject MissionStartScreen = null!;
    public SceneObject MissionResultScreenFailure = null!;
    public SceneObject MissionInGameUI = null!;
    public Text TimerText = null!;

    internal SceneObject CountPanel = null!;
    internal Text CountText = null!;
    internal SceneObject WarningPanel = null!;
    internal Text WarningText = null!;

    /// <summary>Seconds in which the last target is seen to fall before the result page comes.</summary>
    private const float FallSeconds = 1.6f;

    /// <summary>The same for a hostage or worker who was shot by mistake, while the scope is still up.</summary>
    private const float MistakeSeconds = 1.3f;

    private const int LastSeconds = 10;

    private bool _showsResult;
    private int _hits;
    private int _second;
    private string _warning = "";

    /// <summary>The briefing or the result is there, and waits for a click.</summary>
    internal bool ShowsPage => MissionStartScreen.IsActive || HasResult;

    internal bool HasResult => MissionResultScreen.IsActive || MissionResultScreenFailure.IsActive;

    public void showMissionStartScreen(bool isShown) => MissionStartScreen.SetActive(isShown);

    /// <summary>Can be called repeatedly; only the first call counts.</summary>
    public void showMissionResultScreen()
    {
        if (_showsResult)
            return;
        _showsResult = true;
        Log.Write("Showing Mission Result screen ");
        MissionInGameUI.SetActive(false);
        CountPanel.SetActive(false);
        var mission = CMissionGameManager.instance;
        if (!mission.hasWonGame)
        {
            if (mission.currentTarget is { HasFallen: true })
                World.Tweens.Call(MistakeSeconds, ShowFailure, Object);
            else
                ShowFailure();
            return;
        }

        World.Tweens.Call(FallSeconds, () =>
        {
            MissionResultScreen.SetActive(true);
            mission.multiplayerRef.PlayOnce(Sounds.Notice);
        }, Object);
    }

    private void ShowFailure()
    {
        inGameMenuRef.CloseForMissionResult();
        MissionResultScreenFailure.SetActive(true);
    }

    public void UpdateTimeText(float seconds)
    {
        if (CMissionGameManager.instance.currentTypeOfGame == CMissionGameManager.TypeOfGame.TIMER)
            TimerText.Value = TimeText.Clock(seconds);
    }

    protected override void Created() => instance = this;

    protected override void FirstFrame()
    {
        inGameMenuRef.inGameScope.Object.SetActive(false);
        MultiPlayerCamera.instance.setScopeCamStatus(false);
    }

    protected override void Frame()
    {
        var mission = CMissionGameManager.instance;
        if (mission.StartMission)
        {
            UpdateTimeText(mission.CurrentTimer);
            TickAtLast(mission);
        }
        CountPanel.SetActive(mission.StartMission && !mission.hasGameEnded);
        var hits = Math.Min(mission.CurrentKillCtr, mission.RequiredKills);
        if (_hits != hits)
        {
            _hits = hits;
            UIEffects.scaleElementFromZero(CountText.Object, new Vector3(1.7f), Vector3.One, 0.4f, 0);
        }
        CountText.Value = $"{hits} / {mission.RequiredKills}";
        CountText.Color = hits == mission.RequiredKills ? Theme.Good : Theme.Ink;
        ShowWarning(mission.Warning);
        inGameMenuRef.StepHud();
    }

    /// <summary>Ticks in the last seconds, because the player only looks at his targets.</summary>
    private void TickAtLast(CMissionGameManager mission)
    {
        var second = (int)mission.CurrentTimer;
        if (second == _second)
            return;
        _second = second;
        if (mission.currentTypeOfGame == CMissionGameManager.TypeOfGame.TIMER && second < LastSeconds
            && mission.CurrentKillCtr < mission.RequiredKills && !mission.hasGameEnded)
            mission.multiplayerRef.PlayOnce(Sounds.Tick);
    }

    private void ShowWarning(string term)
    {
        if (term == _warning)
            return;
        _warning = term;
        WarningPanel.SetActive(term.Length > 0);
        if (term.Length == 0)
            return;
        WarningText.Says(term);
        UIEffects.scaleElementFromZero(WarningText.Object, new Vector3(1.3f), Vector3.One, 0.4f, 0);
    }
}
