using System.Globalization;
using Vostrel.Engine;
using static Vostrel.Game.UIPage;

namespace Vostrel.Game;

/// <summary>Builds the friends page: one tab to create a room, the other to join one by its code.</summary>
internal static class FriendsPage
{
    private const int CodeLength = 6;

    public static void Add(UIManager pages)
    {
        var page = PageKit.Page<Play_With_Friends>(pages, EUIPageId.PLAY_WITH_FRIENDS, 1);
        var stage = PageKit.Stage(page.Object, "Play with Friends", page.OnBack_Click);
        page.BackButton = page.Object.Get<BackHandler>()!.Button!.Object;

        var side = stage.Side(Anchor.Right, 680);
        page.Choice = PageKit.Tabs(side, ("Create room", null, page.OnCreate_PanelClick), ("Join room", null, page.OnJoin_PanelClick));
        AddCreation(page, Panel(side, "Create"));
        AddEntry(page, Panel(side, "Join"));

        page.TutorialBG = Ui.Box(page.Object, "Lesson").Object;
        page.TutorialBG.Add<Button>(cover => cover.Clicked += page.Click_on_Tutorial_BG);
    }

    private static SceneObject Panel(SceneObject side, string name) => Ui.Column(side, 18, name).Grow().Object;

    private static void AddCreation(Play_With_Friends page, SceneObject panel)
    {
        page.Create_Panel = panel;
        var modes = PageKit.Line(panel, Theme.ButtonHeight);
        modes.Get<HorizontalLayout>()!.SharesLength = true;
        page.Modes =
        [
            PageKit.Button(modes, "Duel", page.Click_On_PVP).Object,
            PageKit.Button(modes, "Glory", page.Click_On_Glory).Object,
        ];
        page.RoundsPanel = PageKit.Group(panel, "Rounds");
        PageKit.Label(page.RoundsPanel, "", Theme.Body, Theme.Muted).Says("Rounds");
        var rounds = PageKit.Line(page.RoundsPanel, Theme.ButtonHeight);
        rounds.Get<HorizontalLayout>()!.SharesLength = true;
        page.ModeButton = [.. Play_With_Friends.RoundChoices.Select(count =>
        {
            var button = Ui.Button(rounds, count.ToString(CultureInfo.InvariantCulture), logicScript.Click);
            button.Clicked += () => page.ModeSelection(count);
            return button.Object;
        })];

        PageKit.Label(panel, "", Theme.Body, Theme.Muted).Says("Map");
        AddThumbnail(page, panel);
        var map = PageKit.Line(panel, Theme.ButtonHeight);
        // An arrow that has no further to go leaves its place empty.
        page.LeftArrowObj = PageKit.IconButton(PageKit.Place(map, 72), Theme.ArrowLeft, () => page.SelectMap(-1)).Fill().Object;
        page.MAP_Text = PageKit.Heading(map, "", 44, align: Anchor.Center).Grow();
        page.RightArrowObj = PageKit.IconButton(PageKit.Place(map, 72), Theme.ArrowRight, () => page.SelectMap(1)).Fill().Object;
        PageKit.Paragraph(panel, "", color: Theme.Muted).Says("Room code follows");
        PageKit.Button(panel, "Create room", page.OnCreateRoomClick, ButtonLook.Primary).Sized(0, 100);
    }

    /// <summary>The thumbnail takes the height that the rest of the page leaves.</summary>
    private static void AddThumbnail(Play_With_Friends page, SceneObject panel)
    {
        var window = Ui.Box(panel, "Thumbnail").Grow().Object;
        window.Add<Mask>();
        page.MapThumbnail = Ui.Picture(window, Levels.Duels[0].Thumbnail, name: "Picture");
        var size = page.MapThumbnail.Sprite!.Size;
        page.MapThumbnail.Object.Add<AspectFitter>(fitter => (fitter.Aspect, fitter.Mode) = (size.X / size.Y, AspectMode.Covers));
    }

    /// <summary>Adds the button that copies an invitation. It says that it worked, as nobody sees the clipboard.</summary>
    public static Button AddInvitation(SceneObject parent)
    {
        const string offer = "Copy invitation";
        Button button = null!;
        button = PageKit.Button(parent, offer, () =>
        {
            logicScript.instance!.HandleShareCodeClick();
            button.Label!.Says("Invitation copied");
            World.Current.Tweens.Cancel(button.Object);
            World.Current.Tweens.Call(2, () => button.Label!.Says(offer), button.Object);
        });
        return button;
    }

    private static void AddEntry(Play_With_Friends page, SceneObject panel)
    {
        page.Join_Panel = panel;
        page.CodeLabel = PageKit.Label(panel, "", Theme.Body, Theme.Muted);
        page.CodeLabel.Says("Enter room code");
        var field = page.m_TextInputField = Ui.Field(panel, name: "Code").Sized(0, 110);
        (field.TakesDigitsOnly, field.MaxLength) = (true, CodeLength);
        (field.Label!.Size, field.Label.LetterSpacing) = (64, 0.2f);
        field.Ended += _ => page.OnEndEditRoomCode();
        PageKit.Spring(panel);
        var join = PageKit.Button(panel, "Join room", page.OnJoinRoomClick, ButtonLook.Primary).Sized(0, 100);
        field.Submitted += _ => join.Press();
    }
}
