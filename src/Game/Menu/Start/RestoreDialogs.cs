using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the two dialogs about saved profiles: cards with name, rank and time of the last visit.</summary>
internal static class RestoreDialogs
{
    private const float CardWidth = 430, CardHeight = 250;

    public static void Add(StartScript start)
    {
        var single = Dialog("Restore", "Saved profile found", 620);
        start.restoreCanvasObj = single.Page;
        (start.singleprofileName, start.singleprofileRank, start.singleprofileTime) = Card(single.Panel, 0, null);
        Button(single.Panel, "Use profile", start.RestoreButtonClick, ButtonLook.Primary, -170, 44);
        Button(single.Panel, "New profile", Question("New profile?", start.NewProfileButtonClick), ButtonLook.Secondary, 170, 44);

        var both = Dialog("Restore both", "Two profiles found", 720);
        start.restoreCanvasBothObj = both.Page;
        (start.profile1Name, start.profile1Rank, start.profile1Time) = Card(both.Panel, -235, "Profile");
        (start.profile2Name, start.profile2Rank, start.profile2Time) = Card(both.Panel, 235, "Device profile");
        Button(both.Panel, "Use profile", start.OnClickProfile1, ButtonLook.Primary, -235, 140);
        Button(both.Panel, "Use profile", start.OnClickProfile2, ButtonLook.Primary, 235, 140);
        Button(both.Panel, "New profile", Question("New profile?", start.OnClickNewProfileDelete12), ButtonLook.Quiet, 0, 40);
    }

    /// <returns>Asks before it does what can't be undone.</returns>
    private static Action Question(string term, Action yes)
    {
        var (page, panel) = Dialog(term, term, 320, order: 21);
        Button(panel, "Yes", () => Answer(yes), ButtonLook.Danger, -170, 44);
        Button(panel, "No", () => Answer(null), ButtonLook.Secondary, 170, 44);
        return () => page.SetActive(true);

        void Answer(Action? action)
        {
            page.SetActive(false);
            action?.Invoke();
        }
    }

    private static (SceneObject Page, SceneObject Panel) Dialog(string name, string term, float height, int order = 20)
    {
        var page = Ui.Canvas(name, order).Object;
        page.SetActive(false);
        Ui.Backdrop(page);
        var panel = Ui.Panel(page).At(Anchor.Center, 0, 0, 1000, height).Object;
        var text = Ui.Paragraph(panel, "", Theme.Large, Theme.Ink, Anchor.Center).Says(term).At(Anchor.Top, 0, -40, 880, 110);
        text.MinSize = Theme.Small;
        return (page, panel);
    }

    private static (Text Name, Text Rank, Text Time) Card(SceneObject panel, float x, string? caption)
    {
        var card = Ui.Panel(panel, Theme.Raised, "Card").At(Anchor.Top, x, -180, CardWidth, CardHeight).Object;
        if (caption != null)
            Ui.Label(card, "", Theme.Small, Theme.Accent).Says(caption).At(Anchor.TopLeft, 32, -20, CardWidth - 64, 32);
        return (
            Ui.Heading(card, "").At(Anchor.TopLeft, 32, -64, CardWidth - 64, 60),
            Ui.Label(card, "", Theme.Small).At(Anchor.TopLeft, 32, -136, CardWidth - 64, 36),
            Ui.Label(card, "", Theme.Small, Theme.Muted).At(Anchor.TopLeft, 32, -182, CardWidth - 64, 36));
    }

    private static void Button(SceneObject panel, string term, Action onClick, ButtonLook look, float x, float y) =>
        Ui.Button(panel, " ", onClick, look, name: term).At(Anchor.Bottom, x, y, 320, Theme.ButtonHeight).Label!.Says(term);
}
