using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the versus screen: a plate above each of the two soldiers, and the status of the matchmaking below.</summary>
internal static class VersusPage
{
    private const float PlateWidth = 700, PlateHeight = 208, BadgeSize = 104, SignSize = 190, StatusHeight = 84 + Theme.ButtonHeight;

    public static void Add(logicScript menu)
    {
        var page = PageKit.HiddenCanvas("Versus", 2);
        menu.vsScreenCanvas = page;
        // Keeps the pointer from the lobby.
        Ui.Rectangle(page, Theme.Night.WithAlpha(0.12f), "Shade").TakesPointer = true;
        var frame = Ui.Column(page, 18, "Versus").Fill(PageKit.Edge, PageKit.Edge, PageKit.Edge, PageKit.HeadTop).Object;
        var head = PageKit.Line(frame, PageKit.HeadHeight);
        // MainBackButton plays its own sound.
        menu.versusPageBackButton = Ui.IconButton(head, Theme.ArrowLeft, menu.MainBackButton, ButtonLook.Quiet, "Back").Sized(PageKit.HeadHeight, PageKit.HeadHeight);
        page.Add<BackHandler>(handler => handler.Button = menu.versusPageBackButton);

        var row = Ui.Row(frame, 40, "Players").Sized(0, PlateHeight);
        var player = new Plate(row.Object, Theme.Accent, isMirrored: false);
        PageKit.Spring(row.Object);
        var opponent = new Plate(row.Object, Theme.Bad, isMirrored: true);

        var middle = Ui.Box(frame, "Against").Grow().Object;
        var sign = Ui.Box(middle, "Sign").At(Anchor.Center, 0, 40, 420, SignSize);
        sign.Pivot = new(0.5f);
        menu.versusSign = sign;
        var letters = Ui.Heading(sign.Object, "VS", SignSize, Theme.Ink, Anchor.Center);
        (letters.Outline, letters.OutlineColor) = (5, Theme.Night.WithAlpha(0.75f));

        var status = Ui.Row(frame, 0, "Status").Sized(0, StatusHeight);
        (status.Align, status.Stretches) = (Anchor.Center, false);
        var face = Ui.Panel(status.Object, Theme.Surface.WithAlpha(0.9f), "Face").Sized(960, StatusHeight);
        var lines = Ui.Column(face.Object, 8, "Lines").Pad(24, 14).Object;
        menu.vsScreenStatusText = Ui.Heading(lines, "", 34, Theme.Accent, Anchor.Center).Sized(0, 48);
        PregameOffers.Add(menu, head, lines);
        AddCode(menu, middle);

        (menu.vsScreenTextPlayerName, menu.vsScreenPlayerRankNameText, menu.vsScreenPlayerRankIconTexture) = (player.Name, player.Rank, player.Badge);
        (menu.vsScreenTextPlayerWins, menu.vsScreenTextPlayerPlays, menu.vsScreenTextPlayerKills) = (player.Wins, player.Games, player.Kills);
        (menu.vsScreenTextPlayerHealth, menu.vsScreenTextPlayerPower) = (player.Health, player.Power);
        (menu.vsScreenTextOpponentName, menu.vsScreenOpponentRankNameText, menu.vsScreenOpponentRankIconTexture) = (opponent.Name, opponent.Rank, opponent.Badge);
        (menu.vsScreenTextOpponentWins, menu.vsScreenTextOpponentPlays, menu.vsScreenTextOpponentKills) = (opponent.Wins, opponent.Games, opponent.Kills);
        (menu.vsScreenTextOpponentHealth, menu.vsScreenTextOpponentPower) = (opponent.Health, opponent.Power);
    }

    /// <summary>The code of a friends room, in large digits, and a way to send it. It covers the VS sign until the friend is there.</summary>
    private static void AddCode(logicScript menu, SceneObject middle)
    {
        menu.vsCodeObj = Ui.Panel(middle, Theme.Surface.WithAlpha(1), "Code").At(Anchor.Center, 0, 0, 500, 300).Object;
        var column = menu.vsCodeObj.Add<VerticalLayout>().Pad(36, 26);
        (column.Spacing, column.Stretches, column.FitsLength) = (10, true, true);
        menu.vsCodeText = PageKit.Label(menu.vsCodeObj, "", color: Theme.Muted, align: Anchor.Center);
        menu.vsRoomText = PageKit.Heading(menu.vsCodeObj, "", 76, Theme.Accent, Anchor.Center);
        FriendsPage.AddInvitation(menu.vsCodeObj);
        menu.vsCodeObj.SetActive(false);
    }

    private sealed class Plate
    {
        public Plate(SceneObject row, Color color, bool isMirrored)
        {
            var align = isMirrored ? Anchor.Right : Anchor.Left;
            var face = Ui.Panel(row, Theme.Surface.WithAlpha(0.9f), "Plate").Sized(PlateWidth, PlateHeight);
            var edge = Ui.Rectangle(face.Object, color, "Edge");
            edge.Object.Rect!.Stretch(new(0, 1), new(1, 1), new(0, -5), default);
            var plate = Ui.Column(face.Object, 8, "Content").Pad(26, 16).Object;
            var head = PageKit.Line(plate, BadgeSize);
            if (!isMirrored)
                Badge = AddBadge(head);
            var names = Ui.Column(head, 0, "Names").Grow().Object;
            PageKit.Space(names, 8);
            Name = Ui.Heading(names, "", 42, align: align).Sized(0, 54);
            Rank = Ui.Label(names, "", Theme.Small, Theme.Muted, align).Sized(0, 30);
            Badge ??= AddBadge(head);

            var values = Ui.Row(plate, 8, "Values").Sized(0, 62);
            values.SharesLength = true;
            (Wins, Games, Kills, Health, Power) = (Value("Victories"), Value("Played"), Value("Kill count"), Value("Health"), Value("Power"));

            Text Value(string term)
            {
                var column = Ui.Column(values.Object, 0, term).Object;
                var value = Ui.Heading(column, "", 28, align: Anchor.Center).Sized(0, 34);
                Ui.Label(column, "", 18, Theme.Muted, Anchor.Center).Says(term).Sized(0, 24);
                return value;
            }

            static Image AddBadge(SceneObject head) => Ui.Picture(PageKit.Place(head, BadgeSize), null, name: "Badge");
        }

        public Image Badge { get; }
        public Text Name { get; }
        public Text Rank { get; }
        public Text Wins { get; }
        public Text Games { get; }
        public Text Kills { get; }
        public Text Health { get; }
        public Text Power { get; }
    }
}
