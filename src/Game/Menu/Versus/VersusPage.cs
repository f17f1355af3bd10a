using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the versus screen: the player's card, the opponent's, and what is going on between them.</summary>
internal static class VersusPage
{
    private const float CardWidth = 520, CardHeight = 640;

    public static void Add(logicScript menu)
    {
        var page = PageKit.HiddenCanvas("Versus", 2);
        menu.vsScreenCanvas = page;
        var shade = Ui.Rectangle(page, Theme.Night.WithAlpha(0.55f), "Shade");
        shade.TakesPointer = true;
        var frame = Ui.Column(page, 24, "Versus").Fill(PageKit.Edge, PageKit.Edge, PageKit.Edge, PageKit.HeadTop).Object;
        var head = PageKit.Line(frame, PageKit.HeadHeight);
        menu.versusPageBackButton = PageKit.IconButton(head, Theme.ArrowLeft, menu.MainBackButton, ButtonLook.Quiet, "Back").Sized(PageKit.HeadHeight, PageKit.HeadHeight);
        page.Add<WayBack>(way => way.Button = menu.versusPageBackButton);

        var row = Ui.Row(frame, 40, "Players").Grow();
        (row.Align, row.Stretches) = (Anchor.Center, false);
        var player = new PlayerCard(row.Object, Theme.Accent);
        var middle = Ui.Column(row.Object, 8, "Against").Sized(260, 260).Object;
        Ui.Heading(middle, "VS", 130, Theme.Ink, Anchor.Center).Sized(260, 180);
        var opponent = new PlayerCard(row.Object, Theme.Bad);
        menu.vsScreenStatusText = PageKit.Heading(frame, "", 36, Theme.Accent, Anchor.Center);
        PregameOffers.Add(menu, head, frame);

        (menu.vsScreenTextPlayerName, menu.vsScreenPlayerRankNameText, menu.vsScreenPlayerRankIconTexture) = (player.Name, player.Rank, player.Badge);
        (menu.vsScreenTextPlayerWins, menu.vsScreenTextPlayerPlays, menu.vsScreenTextPlayerKills) = (player.Wins, player.Games, player.Kills);
        (menu.vsScreenTextPlayerHealth, menu.vsScreenTextPlayerPower) = (player.Health, player.Power);
        (menu.vsScreenTextOpponentName, menu.vsScreenOpponentRankNameText, menu.vsScreenOpponentRankIconTexture) = (opponent.Name, opponent.Rank, opponent.Badge);
        (menu.vsScreenTextOpponentWins, menu.vsScreenTextOpponentPlays, menu.vsScreenTextOpponentKills) = (opponent.Wins, opponent.Games, opponent.Kills);
        (menu.vsScreenTextOpponentHealth, menu.vsScreenTextOpponentPower) = (opponent.Health, opponent.Power);
    }

    private sealed class PlayerCard
    {
        public PlayerCard(SceneObject row, Color color)
        {
            var face = Ui.Panel(row, Theme.Surface.WithAlpha(0.9f), "Card").Sized(CardWidth, CardHeight);
            var edge = Ui.Rectangle(face.Object, color, "Edge");
            edge.Object.Rect!.Stretch(new(0, 1), new(1, 1), new(0, -6), default);
            var card = Ui.Column(face.Object, 8, "Content").Pad(36, 32).Object;
            Badge = Ui.Picture(card, null, name: "Badge").Sized(150, 150);
            Name = Ui.Heading(card, "", 46, align: Anchor.Center).Sized(0, 60);
            Rank = Ui.Label(card, "", Theme.Body, Theme.Muted, Anchor.Center).Sized(0, 36);
            PageKit.Space(card, 10);
            (Wins, Games, Kills, Health, Power) = (Value("Wins"), Value("Total Matches"), Value("Kills"), Value("Health"), Value("Power"));

            Text Value(string term)
            {
                var line = PageKit.Line(card, 44);
                PageKit.Label(line, "", Theme.Body, Theme.Muted).Says(term).Grow();
                return PageKit.Heading(line, "", 30, align: Anchor.Right);
            }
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
