using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Adds a mission to the match scene: its people, its part of the HUD and its pages.</summary>
internal static class MissionScene
{
    private const int Order = 60;
    private const float CaptionHeight = 208;

    public static void Add(MultiplayerScript match)
    {
        var root = new SceneObject("Mission", active: false);
        var uiManager = root.Add<CMissionUIManager>();
        uiManager.inGameMenuRef = match.inGameMenuRefScript;
        var mission = MissionPlans.Of(Main.instance.CurrentMission?.MissionID ?? -1);
        AddCount(uiManager, Ui.Canvas("Mission count", 6, root));
        uiManager.MissionStartScreen = AddStart(mission);
        (uiManager.MissionResultScreen, uiManager.MissionResultScreenFailure) = (AddSuccess(mission), AddFailure());
        root.Add<CMissionGameManager>(manager =>
        {
            (manager.multiplayerRef, manager.uiManager) = (match, uiManager);
            if (mission != null)
                manager.missions.Add(CMissionLoader.Build(mission));
        });
        root.SetActive(true);
    }

    private static void AddCount(CMissionUIManager uiManager, Canvas canvas)
    {
        canvas.TakesPointer = false;
        var row = Ui.Row(canvas.Object, 12).At(Anchor.TopLeft, PageKit.Edge, -PageKit.Edge, 600, 68);
        row.Align = Anchor.Left;
        uiManager.CountPanel = row.Object;
        (_, uiManager.CountText) = Plate(HudIcons.Scope, 190);
        (uiManager.MissionInGameUI, uiManager.TimerText) = Plate(null, 150);
        AddWarning(uiManager, row.Object);
        row.Object.SetActive(false);
        uiManager.MissionInGameUI.SetActive(false);

        (SceneObject, Text) Plate(Sprite? icon, float width)
        {
            var face = Ui.Rectangle(row.Object, Theme.Glass, "Plate").Sized(width, 0);
            face.CornerSize = Theme.CornerSize;
            var line = Ui.Row(face.Object, 12);
            line.Align = Anchor.Center;
            if (icon != null)
                PageKit.Picture(line.Object, icon, 36, Theme.Accent);
            return (face.Object, PageKit.Heading(line.Object, "", 40, align: Anchor.Center));
        }
    }

    private static void AddWarning(CMissionUIManager uiManager, SceneObject row)
    {
        var face = Ui.Rectangle(row, Theme.Glass, "Warning").Hug();
        face.CornerSize = Theme.CornerSize;
        uiManager.WarningPanel = face.Object;
        uiManager.WarningText = PageKit.Heading(Ui.Row(face.Object).Pad(24, 0).Object, "", Theme.Large, Theme.Accent);
        face.Object.SetActive(false);
    }

    /// <summary>Adds the caption over the harbour, before play. The player has just read the whole briefing, and now sees the people that it is about.</summary>
    private static SceneObject AddStart(MissionPlan? mission)
    {
        var page = PageKit.HiddenCanvas("Briefing", Order);
        var start = page.Add<MissionStartScript>();
        var foot = Ui.Rectangle(page, Theme.Night.WithAlpha(0.72f), "Foot");
        foot.Object.Rect!.Stretch(default, new(1, 0), default, new(0, CaptionHeight));
        var caption = Ui.Row(foot.Object, 20, "Caption").Fill(PageKit.Edge, 0, PageKit.Edge);
        caption.Object.Rect!.MaxWidth = PageKit.MaxWidth;
        (caption.Align, caption.Stretches) = (Anchor.Left, false);
        // Far from the campaign's own Start button, on which the mouse still lies.
        PageKit.Button(caption.Object, "Campaign", MissionResultScreenScript.GoHome).Sized(210, Theme.ButtonHeight).LeadsBack(page);
        var texts = Ui.Column(caption.Object, 6, "Texts").Sized(0, CaptionHeight).Grow();
        texts.Align = Anchor.Left;
        if (mission != null)
        {
            PageKit.Heading(texts.Object, "", 48).Says(mission.Mission.MissionName);
            MissionBriefing.AddPeople(texts.Object, mission);
        }
        PageKit.Button(caption.Object, "Start", start.OnStartMisiionClick, ButtonLook.Primary).Sized(230, Theme.ButtonHeight).IsDefault = true;
        return page;
    }

    private static SceneObject AddSuccess(MissionPlan? mission)
    {
        var page = PageKit.HiddenCanvas("Success", Order);
        page.Add<MissionResultScreenScript>(result =>
        {
            var next = MissionPlans.All.SkipWhile(plan => plan != mission).ElementAtOrDefault(1);
            var panel = Result(page, next == null ? "Campaign won" : "Mission complete", Theme.Accent);
            PageKit.Spring(panel);
            if (next != null)
                MissionBriefing.AddCard(panel, next);
            else
                AddWonMissions(panel);
            Home(panel, result);
        });
        return page;
    }

    private static void AddWonMissions(SceneObject panel)
    {
        var list = PageKit.Grid(panel, 300, 64);
        foreach (var plan in MissionPlans.All)
        {
            var line = PageKit.Line(list);
            PageKit.Picture(line, Theme.Check, 36, Theme.Good);
            PageKit.Heading(line, "", 36).Says(plan.Mission.MissionName);
        }
    }

    private static SceneObject AddFailure()
    {
        var page = PageKit.HiddenCanvas("Failure", Order);
        page.Add<MissionResultScreenScript>(result =>
        {
            var panel = Result(page, "Mission failed", Theme.Bad);
            result.Reason = PageKit.Paragraph(panel, "", 44, Theme.Ink);
            Home(panel, result);
        });
        return page;
    }

    private static SceneObject Result(SceneObject page, string term, Color color)
    {
        var panel = ResultPage.Frame(page);
        var heading = ResultPage.AddHead(panel).Word;
        heading.Says(term).Color = color;
        // Longer than a duel's one word.
        heading.MinSize = 64;
        return panel;
    }

    private static void Home(SceneObject panel, MissionResultScreenScript result)
    {
        PageKit.Spring(panel);
        PageKit.Button(PageKit.Line(panel, 80, Anchor.Right), "Campaign", result.onHomeClick, ButtonLook.Primary)
            .Sized(ResultPage.ButtonWidth, 0).LeadsBack(result.Object).IsDefault = true;
    }
}
