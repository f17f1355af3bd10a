using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The page of the campaign: how far the player has come, and the mission that is next.</summary>
public sealed class CampaignScript : UIPage
{
    private readonly List<(CMission Mission, SceneObject Row, StarRow Stars, Text Condition, Image Lock, Text Name)> _rows = [];
    private MissionBriefing _briefing = null!;
    private Button _start = null!;

    public static void Add(UIManager pages)
    {
        pages.Object.Add<CMissionsManager>();
        var page = PageKit.Page<CampaignScript>(pages, EUIPageId.CAMPAIGN, 2);
        page.Build(PageKit.Stage(page.Object, "Campaign", page.Close), pages.Object.Get<CMissionsManager>()!);
    }

    public void SetUpPage()
    {
        var last = CMissionsManager.instance!.missions.Max(mission => mission.MissionID);
        // When every mission has been won, the last one is offered again.
        Choose(Math.Clamp(Main.missionToContinue ?? Main.GetMissionLevel(), 0, last));
        Main.missionToContinue = null;
    }

    public void SetupMission(int missionID) => Main.instance.SetupMission(missionID);

    public void OnLoadMissionClick() => logicScript.instance!.HandleMissionClick();

    protected override void Enabled() => SetUpPage();

    private void Close()
    {
        logicScript.Click();
        var menu = logicScript.instance!;
        menu.PlaySoldierCrouch();
        m_UIManager!.HidePage(EUIPageId.CAMPAIGN);
        menu.OnExitFromPlayWithFriendsClick();
    }

    /// <summary>A mission that was won can be played again, for the stars that are missing.</summary>
    private void Choose(int mission)
    {
        SetupMission(mission);
        ShowMissions();
    }

    private void ShowMissions()
    {
        var next = Main.instance.CurrentMission;
        _start.IsInteractable = next != null;
        foreach (var (mission, row, stars, condition, padlock, name) in _rows)
        {
            var isOpen = mission.MissionID <= Main.GetMissionLevel();
            stars.Show(MissionStars.Kept(mission.MissionID));
            stars.Object.SetActive(isOpen);
            condition.Object.SetActive(!isOpen);
            condition.Value = ScriptLocalization.Get("Mission_Locked", mission.MissionID);
            padlock.Object.SetActive(!isOpen);
            name.Color = isOpen ? Theme.Ink : Theme.Muted;
            row.Get<Button>()!.IsEnabled = isOpen;
            row.Choose(mission.MissionID == next?.MissionID);
            if (mission.MissionID == next?.MissionID)
                _briefing.Show(mission);
        }
    }

    private void Build(Stage stage, CMissionsManager campaign)
    {
        var list = stage.Side(Anchor.Left, 600);
        list.Get<VerticalLayout>()!.SharesLength = true;
        foreach (var mission in campaign.missions)
            AddRow(list, mission);

        var column = stage.Side(Anchor.Right, 660);
        _briefing = MissionBriefing.Add(column);
        PageKit.Space(column, 2);
        foreach (var term in MissionStars.Terms)
            MissionBriefing.AddStar(PageKit.Line(column, 34), term);
        PageKit.Spring(column);
        _start = PageKit.Button(column, "Start", OnLoadMissionClick, ButtonLook.Primary).Sized(0, 92);
    }

    private void AddRow(SceneObject list, CMission mission)
    {
        var face = Ui.Rectangle(list, Theme.Raised, mission.MissionName).Sized(0, 0);
        face.CornerSize = Theme.CornerSize;
        face.TakesPointer = true;
        var button = face.Object.Add<Button>();
        (button.Face, button.HoverBorder, button.PressScale) = (face, Theme.Accent, 1);
        button.Clicked += logicScript.Click;
        button.Clicked += () => Choose(mission.MissionID);
        var row = Ui.Row(face.Object, 18).Pad(24, 8);
        row.Align = Anchor.Left;
        PageKit.Heading(row.Object, $"{mission.MissionID + 1}", 40, Theme.Muted).Sized(40, 56).Hug(false);
        // Name and condition have a line each, because some languages need all of it.
        var texts = Ui.Column(row.Object, 0, "Texts").Grow();
        texts.Align = Anchor.Left;
        var name = PageKit.Heading(texts.Object, "", Theme.Large).Says(mission.MissionName);
        var condition = PageKit.Label(texts.Object, "", Theme.Small, Theme.Muted);
        var stars = StarRow.Add(row.Object, 30);
        var padlock = PageKit.Picture(row.Object, MenuIcons.Lock, 32, Theme.Muted);
        _rows.Add((mission, face.Object, stars, condition, padlock, name));
    }
}
