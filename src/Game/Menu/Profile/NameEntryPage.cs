using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>Builds the question for the player's name.</summary>
internal static class NameEntryPage
{
    private const int Order = 30;

    public static void Add(logicScript menu)
    {
        var page = PageKit.HiddenCanvas("Name entry", Order);
        menu.nameEntryCanvas = page;
        // Asked before the dialog, which keeps the player.
        var examples = page.Add<Surroundings>(page => page.Menu = menu);
        var panel = PageKit.Dialog(page);
        PageKit.Heading(panel, "").Says("Enter your name");
        PageKit.Paragraph(panel, "").Says("Name entry text");

        menu.nameEntryField = Ui.Field(panel).Sized(100, 84);
        menu.placeholderText = menu.nameEntryField.Placeholder!;
        menu.nameEntryField.Label!.Size = menu.placeholderText.Size = 36;
        menu.nameEntryField.Submitted += _ => menu.handleNameEntry();

        var ranks = PageKit.Line(panel, "Rank names");
        examples.Ranks = PageKit.Label(ranks, "", Theme.Small, Theme.Muted, Anchor.Right);
        menu.RankNameToggle = Ui.Toggle(ranks, "", onChange: _ => examples.Show()).Sized(40, 40);
        PageKit.Answers(panel, ("OK", menu.handleNameEntry, ButtonLook.Primary));

        menu.popupErrorForNameEntry = PageKit.Next(panel, "Too long");
        PageKit.Message(menu.popupErrorForNameEntry, "Name too long");
        PageKit.Answers(menu.popupErrorForNameEntry, ("OK", menu.handleNameEntryPopup, ButtonLook.Primary));
    }

    /// <summary>Shows what the ranks would be called, and lets a player leave who doesn't want to say a name.</summary>
    private sealed class Surroundings : Behaviour, IWayBack
    {
        private const int FirstExample = 3, Examples = 3;

        public logicScript Menu { get; set; } = null!;
        public Text Ranks { get; set; } = null!;

        public void Show() => Ranks.Value = string.Join(
            ", ",
            Enumerable.Range(FirstExample, Examples).Select(rank => Achievements.NameOf(rank, Menu.RankNameToggle.IsOn)));

        public bool GoBack()
        {
            if (Menu.popupErrorForNameEntry.IsActive)
                Menu.handleNameEntryPopup();
            else
                UIManager.S_UIManager!.ShowPage(EUIPageId.QUIT_PAGE);
            return true;
        }

        protected override void Enabled() => Show();
    }
}
