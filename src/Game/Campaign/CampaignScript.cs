using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The page of the campaign: how far the player has come, and the mission that is next.</summary>
public sealed class CampaignScript : UIPage
{
    private readonly List<(CMission Mission, SceneObject Row, Text Name, Text Condition, Image Mark)> _rows = [];
    private MissionBriefing _briefing = null!;

    public static void Add(UIManager pages)
    {
        pages.Object.Add<CMissionsManager>();
        var page = PageKit.Page<CampaignScript>(pages, EUIPageId.CAMPAIGN, 2);
        page.Build(PageKit.Stage(page.Object, "Campaign", page.Close), pages.Object.Get<CMissionsManager>()!);
    }

    public void SetUpPage()
    {
        var level = Main.GetMissionLevel();
        // When every mission has been won, the last one is offered again.
        var next = Math.Clamp(level, 0, _rows.Count - 1);
        SetupMission(next);
        foreach (var (mission, row, name, condition, mark) in _rows)
        {
            var isOpen = mission.MissionID <= level;
            condition.Object.SetActive(!isOpen);
            condition.Value = ScriptLocalization.Get("Mission_Locked", mission.MissionID);
            (mark.Sprite, mark.Color) = isOpen ? (Theme.Check, Theme.Good) : (MenuIcons.Lock, Theme.Muted);
            mark.Object.SetActive(mission.MissionID != level);
            name.Color = isOpen ? Theme.Ink : Theme.Muted;
            row.Choose(mission.MissionID == next);
            if (mission.MissionID == next)
                _briefing.Show(mission);
        }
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

    private void Build(Stage stage, CMissionsManager campaign)
    {
        var list = stage.Side(Anchor.Left, 600);
        list.Get<VerticalLayout>()!.SharesLength = true;
        foreach (var mission in campaign.missions)
            AddRow(list, mission);

        var column = stage.Side(Anchor.Right, 660);
        _briefing = MissionBriefing.Add(column);
        PageKit.Spring(column);
        PageKit.Button(column, "Start", OnLoadMissionClick, ButtonLook.Primary).Sized(0, 92);
    }

    private void AddRow(SceneObject list, CMission mission)
    {
        var face = Ui.Rectangle(list, Theme.Raised, mission.MissionName).Sized(0, 0);
        face.CornerSize = Theme.CornerSize;
        var row = Ui.Row(face.Object, 18).Pad(24, 8);
        row.Align = Anchor.Left;
        PageKit.Heading(row.Object, $"{mission.MissionID + 1}", 40, Theme.Muted).Sized(40, 56).Hug(false);
        // Name and condition have a line each, because some languages need all of it.
        var texts = Ui.Column(row.Object, 0, "Texts").Grow();
        texts.Align = Anchor.Left;
        var name = PageKit.Heading(texts.Object, "", Theme.Large).Says(mission.MissionName);
        var condition = PageKit.Label(texts.Object, "", Theme.Small, Theme.Muted);
        _rows.Add((mission, face.Object, name, condition, PageKit.Picture(row.Object, null, 32)));
    }
}
