using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the two dialogs about saved profiles: cards with name, rank, matches and time of the last visit.</summary>
internal static class RestoreDialogs
{
    private const int Order = 20;

    public static void Add(StartScript start)
    {
        start.restoreCanvasObj = PageKit.Canvas("Restore", Order, active: false);
        var single = PageKit.Dialog(start.restoreCanvasObj);
        PageKit.Message(single, "Saved profile found");
        (start.singleprofileName, start.singleprofileRank, start.SingleProfileMatches, start.singleprofileTime) = Card(single);
        PageKit.Answers(single,
            ("Use profile", start.RestoreButtonClick, ButtonLook.Primary),
            ("New profile", Question("New profile?", start.NewProfileButtonClick), ButtonLook.Secondary));

        start.restoreCanvasBothObj = PageKit.Canvas("Restore both", Order, active: false);
        var both = PageKit.Dialog(start.restoreCanvasBothObj, 1000);
        PageKit.Message(both, "Two profiles found");
        var cards = PageKit.Line(both, 350);
        cards.Get<HorizontalLayout>()!.SharesLength = true;
        (start.profile1Name, start.profile1Rank, start.Profile1Matches, start.profile1Time) = Choice(cards, "Profile", start.OnClickProfile1);
        (start.profile2Name, start.profile2Rank, start.Profile2Matches, start.profile2Time) = Choice(cards, "Device profile", start.OnClickProfile2);
        PageKit.Button(both, "New profile", Question("New profile?", start.OnClickNewProfileDelete12), ButtonLook.Quiet);
    }

    /// <returns>An action that asks for confirmation first, because a new profile can't be undone.</returns>
    private static Action Question(string term, Action yes)
    {
        var page = PageKit.Canvas(term, Order + 1, active: false);
        PageKit.Question(page, term, () => Answer(yes), () => Answer(null), ButtonLook.Danger);
        return () => page.SetActive(true);

        void Answer(Action? action)
        {
            page.SetActive(false);
            action?.Invoke();
        }
    }

    private static (Text Name, Text Rank, Text Matches, Text Time) Choice(SceneObject cards, string caption, Action use)
    {
        var column = Ui.Column(cards, name: caption).Object;
        PageKit.Label(column, "", Theme.Small, Theme.Accent).Says(caption);
        var card = Card(column);
        PageKit.Button(column, "Use profile", use, ButtonLook.Primary);
        return card;
    }

    private static (Text Name, Text Rank, Text Matches, Text Time) Card(SceneObject column)
    {
        var card = PageKit.Card(column, "Card");
        card.Parent!.Rect!.Sized(400, 208);
        return (PageKit.Heading(card, "", 36), PageKit.Label(card, "", Theme.Small), PageKit.Label(card, "", Theme.Small),
            PageKit.Label(card, "", Theme.Small, Theme.Muted));
    }
}
