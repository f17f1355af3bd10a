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
        // Added before the dialog: its back handler comes first, and the dialog's would let nobody leave.
        var examples = page.Add<Surroundings>(page => page.Menu = menu);
        var panel = PageKit.Dialog(page);
        panel.Add<BesideSoldier>();
        PageKit.Heading(panel, "").Says("Enter your name");
        PageKit.Paragraph(panel, "").Says("Name entry text");

        menu.nameEntryField = Ui.Field(panel).Sized(100, 84);
        menu.placeholderText = menu.nameEntryField.Placeholder!;
        menu.nameEntryField.Label!.Size = menu.placeholderText.Size = 36;
        menu.nameEntryField.Submitted += _ => menu.handleNameEntry();
        menu.nameEntryField.MaxLength = Main.MaxNameLength;
        var count = PageKit.Label(panel, "", Theme.Small, Theme.Muted, Anchor.Right);
        ShowCount("");
        menu.nameEntryField.Changed += ShowCount;

        PageKit.Label(panel, "", Theme.Small, Theme.Muted).Says("Rank names");
        (examples.International, var international) = Style("International ranks");
        (examples.Indian, menu.RankNameToggle) = Style("Indian ranks");
        international.IsOn = true;
        // One of the two is always on.
        international.Changed += isOn => menu.RankNameToggle.IsOn = !isOn;
        menu.RankNameToggle.Changed += isOn => international.IsOn = !isOn;
        PageKit.Space(panel, 4);
        PageKit.Answers(panel, ("OK", menu.handleNameEntry, ButtonLook.Primary));

        menu.popupErrorForNameEntry = PageKit.Next(panel, "Too long");
        menu.NameError = PageKit.Message(menu.popupErrorForNameEntry, "Name too long");
        PageKit.Answers(menu.popupErrorForNameEntry, ("OK", menu.handleNameEntryPopup, ButtonLook.Primary));

        void ShowCount(string name) => count.Value = $"{name.Length} / {Main.MaxNameLength}";

        (Text Examples, Toggle Choice) Style(string term)
        {
            var line = PageKit.Line(panel, term, 60);
            var names = PageKit.Label(line, "", Theme.Small, Theme.Muted, Anchor.Right);
            var choice = Ui.Toggle(line, "").Sized(40, 40);
            choice.Clicked += logicScript.Click;
            // The words beside the box choose as well.
            line.Add<PointerArea>(area =>
            {
                area.Clicked += logicScript.Click;
                area.Clicked += () => choice.IsOn = true;
            });
            return (names, choice);
        }
    }

    /// <summary>Shows examples of the rank names, and lets Escape ask to quit, for a player who doesn't want to give a name.</summary>
    private sealed class Surroundings : Behaviour, IBackHandler
    {
        private const int FirstExample = 3, Examples = 3;

        public logicScript Menu { get; set; } = null!;
        public Text International { get; set; } = null!;
        public Text Indian { get; set; } = null!;

        public bool GoBack()
        {
            logicScript.Click();
            if (Menu.popupErrorForNameEntry.IsActive)
                Menu.handleNameEntryPopup();
            else
                UIManager.S_UIManager!.ShowPage(EUIPageId.QUIT_PAGE);
            return true;
        }

        protected override void Enabled()
        {
            International.Value = Names(false);
            Indian.Value = Names(true);
        }

        private static string Names(bool isFixedSet) =>
            string.Join(", ", Enumerable.Range(FirstExample, Examples).Select(rank => Achievements.NameOf(rank, isFixedSet)));
    }
}
