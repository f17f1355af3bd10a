using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Banners, notices, the tutorial's panels and the question whether to leave.
public static partial class Hud
{
    private static void AddMessages(InGameMenu menu, MultiplayerScript match, Canvas canvas)
    {
        canvas.TakesPointer = false;
        var page = canvas.Object;

        var round = Ui.Box(page, "RoundBanner").Spot(Anchor.Center, 0, 150, 900, 200);
        match.missionpanelRoundObj = round.Object;
        match.missionPanelRoundText = Outlined(Ui.Heading(round.Object, "", 120, align: Anchor.Center, name: "Round"));
        match.missionPanelRoundText.LetterSpacing = 0.06f;
        AddLine(round.Object, 10, 120);
        round.Object.SetActive(false);

        // In the upper third, so that it doesn't cover the fallen soldier.
        var kill = Ui.Box(menu.inGamePopupCanvas, "KillBanner").Spot(Anchor.Center, 0, 250, 1200, 210).Object;
        menu.targetEliminatedObject = kill;
        menu.targetEliminatedHeadingText = Outlined(Ui.Heading(kill, "", 84, align: Anchor.Center, name: "Heading")).Spot(Anchor.Top, 0, -52, 1200, 104);
        // There may be snow behind the white letters.
        (menu.targetEliminatedHeadingText.Outline, menu.targetEliminatedHeadingText.OutlineColor) = (5, Theme.Night.WithAlpha(0.85f));
        AddLine(kill, 92, 90);
        menu.targetEliminatedText = Outlined(Ui.Heading(kill, "", 60, Theme.Accent, Anchor.Center, "Time")).Spot(Anchor.Bottom, 0, 42, 400, 80);
        kill.SetActive(false);

        var notice = Ui.Panel(page, name: "Disconnected").Spot(Anchor.Center, 0, 220, 820, 120).Object;
        menu.multiplayerDisconnectedObj = notice;
        menu.multiplayerDisconnectedText = Ui.Heading(notice, "", Theme.Large, align: Anchor.Center, name: "Notice").Fill(32, 16, 32, 16);
        menu.multiplayerDisconnectedText.Wraps = true;

        // Below the player's bar, beside the scope.
        match.energyDecreText = Outlined(Ui.Heading(page, "", Theme.Heading, Theme.Accent, Anchor.Center, "EnergySpent")).Spot(Anchor.Top, -640, -190, 200, 60);
        Ui.Picture(match.energyDecreText.Object, HudIcons.Energy, Theme.Accent, "Sign").Spot(Anchor.Center, 52, 0, 40, 40);
        match.energyDecreText.Object.SetActive(false);
    }

    private static void AddRematch(InGameMenu menu, SceneObject page)
    {
        // Once the opponent has gone, the Cancel button moves up to the notice that says so.
        var column = Ui.Column(page).At(Anchor.Center, 0, -44, 620, 308).Object;
        var waiting = Ui.Panel(column, name: "Waiting").Sized(620, 220).Object;
        menu.multiplayerWaitTextObj = waiting;
        menu.multiplayerText = Ui.Heading(waiting, "", Theme.Large, align: Anchor.Center, name: "Text").Fill(32, 120, 32, 24);
        menu.multiplayerTimerText = Ui.Heading(waiting, "", Theme.Title, Theme.Accent, Anchor.Center, "Seconds").Fill(32, 20, 32, 100);

        menu.giveUpRematchButton = PageKit.Button(column, "Cancel", menu.GiveUpRematch).LeadsBack(page).Object;
        menu.giveUpRematchButton.SetActive(false);
    }

    private static void AddLine(SceneObject parent, float y, float width) =>
        Ui.Rectangle(parent, Theme.Accent, "Line").At(Anchor.Bottom, 0, y, width, 4).CornerSize = 2;

    private static void AddTutorial(InGameMenu menu, Canvas canvas)
    {
        canvas.TakesPointer = false;
        (menu.tutorialMajorCanvas, menu.tutorialMajorImage, menu.tutorialMajorText) = Lesson("Tutorial");
        var way = Ui.Rectangle(canvas.Object, Theme.Glass, "WayToOpponent").Spot(Anchor.Center, 0, 0, Large, Large);
        way.CornerSize = Large * 0.5f;
        Ui.Picture(way.Object, HudIcons.Pointer, Theme.Accent, "Pointer").Spot(Anchor.Center, 0, 3, 26, 34).PreservesAspect = false;
        menu.wayToOpponent = way.Object;
        (menu.tutorialMajorCanvasRifle, menu.tutorialMajorImageRifle, menu.tutorialMajorTextRifle) = Lesson("RifleTutorial");
        // Clear of the button for leaving, which the very first match doesn't have.
        menu.tutorialMajorImageRifle.Rect!.AnchoredPosition += new Vector2(0, 80);

        (SceneObject, SceneObject Panel, Text) Lesson(string name)
        {
            var area = Ui.Box(canvas.Object, name).Object;
            var panel = Ui.Box(area, "Panel").Object;
            // Low enough to leave the scope free.
            panel.Rect!.At(new Vector2(0.5f, 0), new Vector2(InGameMenu.LessonLeft, 90), new Vector2(560, 150), new Vector2(0, 0.5f));
            var plate = Ui.Panel(panel, name: "Plate").Object;
            plate.Add<LessonPlate>(plate => plate.Menu = menu);
            Ui.Rectangle(plate, Theme.Accent, "Mark").At(Anchor.Left, 14, 0, 5, 118).CornerSize = 2.5f;
            var text = Ui.Label(plate, "", Theme.Large, name: "Text").Fill(38, 8, 20, 8);
            (text.Wraps, text.MinSize) = (true, Theme.Body);
            InGameMenu.AddTypingSound(area);
            return (area, panel, text);
        }
    }

    /// <summary>A glow behind the button that is to be pressed next in the first match.</summary>
    private static void AddScopeHint(InGameMenu menu, Canvas canvas)
    {
        canvas.TakesPointer = false;
        menu.inGameScopeCanvas = canvas;
        var glow = Ui.Rectangle(canvas.Object, Theme.Accent.WithAlpha(0.12f), "Glow").Spot(Anchor.BottomRight, FirstX, Height, Large + 24, Large + 24);
        glow.CornerSize = Large;
        glow.Shadow = 26;
        glow.ShadowColor = Theme.Accent.WithAlpha(0.3f);
        canvas.Object.SetActive(false);
    }

    private static void AddQuitPopup(InGameMenu menu, SceneObject page)
    {
        menu.quitPopupObject = page;
        Ui.Backdrop(page, 0.5f);
        var panel = Ui.Panel(page, name: "Question").Spot(Anchor.Center, 0, 0, 820, 400).Object;
        menu.quitPopupText = Ui.Heading(panel, "", Theme.Large, align: Anchor.Center, name: "Text").Fill(32, 220, 32, 24);
        menu.quitPopupText.Wraps = true;
        // The labels are set when the question is asked, in the language of that moment.
        menu.quitPopupYes = Ui.Button(panel, "-", menu.handleBackPopupYesButton, name: "Yes").At(Anchor.BottomLeft, 40, 128, 360, 72);
        menu.quitPopupNo = Ui.Button(panel, "-", menu.handleBackPopupNoButton, ButtonLook.Primary, name: "No").At(Anchor.BottomRight, -40, 128, 360, 72).LeadsBack(page);
        menu.quitPopupNo.IsDefault = true;
        menu.quitPopupSettings = Ui.Button(panel, "-", menu.OpenSettings, ButtonLook.Quiet, MenuIcons.Settings, "Settings").At(Anchor.Bottom, 0, 36, 740, 72);
        page.SetActive(false);
        menu.settingsPage = SettingsPage.AddToMatch();
    }
}
