using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the UI of a Glory room, which lasts from the menu through the match.</summary>
internal static class GloryPanels
{
    private const int Seats = COrvikGloryModeGameManager.maxPlayers;
    private const float RowHeight = 58, RowGap = 10;

    /// <summary>Four plates fit between the clock and the edge of the window.</summary>
    private const float PlateWidth = COrvikGloryModeUIManager.PlaceWidth - COrvikGloryModeUIManager.PlaceGap, PlateHeight = 48;

    /// <summary>Wide enough for the longest captions on the end page.</summary>
    private const float KillsWidth = 140, TimeWidth = 110, PointsWidth = 190;

    public static COrvikGloryModeUIManager Add(SceneObject holder, COrvikGloryModeGameManager manager) =>
        holder.Add<COrvikGloryModeUIManager>(ui =>
        {
            ui.gloryModeManager = manager;
            AddWaitingPage(ui, ui.menuObj = Page("GloryWaiting", 3));
            AddMatchPanel(ui, ui.gloryModeInGameObj = Page("GloryMatch", 5));
            AddEndPage(ui, ui.gameOverObj = Page("GloryEnd", 60));

            SceneObject Page(string name, int order)
            {
                var page = PageKit.HiddenCanvas(name, order);
                page.SetParent(holder);
                return page;
            }
        });

    private static void AddWaitingPage(COrvikGloryModeUIManager ui, SceneObject page)
    {
        Ui.Backdrop(page, 0.7f);
        var frame = Ui.Column(page, 24, "Waiting").Fill(PageKit.Edge, PageKit.Edge, PageKit.Edge, PageKit.HeadTop).Object;
        frame.Rect!.MaxWidth = PageKit.MaxWidth;
        var head = PageKit.Line(frame, PageKit.HeadHeight);
        // MainBackButton plays its own sound.
        Ui.IconButton(head, Theme.ArrowLeft, ui.HandleBackOnMeu, ButtonLook.Quiet, "Back").Sized(PageKit.HeadHeight, PageKit.HeadHeight).LeadsBack(page);
        ui.findingMatchText = Ui.Heading(head, "", 60).Grow();
        ui.gloryModeLoadingObj = PageKit.Place(head, 52);
        ui.gloryModeLoadingObj.Add<Spinner>();
        ui.playersFound = PageKit.Heading(head, "", 44, Theme.Muted, Anchor.Right);

        PageKit.Spring(frame);
        var seats = PageKit.Grid(frame, 360, 188);
        ui.Seats = [.. Enumerable.Range(0, Seats).Select(number => AddSeat(seats, number))];
        PageKit.Spring(frame);

        AddCode(ui, PageKit.Line(frame, 96, Anchor.Center));
        var foot = PageKit.Line(frame, 96, Anchor.Center);
        ui.closingRoomInText = PageKit.Heading(foot, "", 44, Theme.Accent, Anchor.Center);
        ui.PlayWithFriendsBattlebutton = PageKit.Button(foot, "Start", ui.gloryModeManager.gloryModePhotonHelper.OnClickStartGloryMatchPVP, ButtonLook.Primary)
            .Sized(420, 0).Object;
    }

    private static PlayerIconScript AddSeat(SceneObject seats, int number)
    {
        var face = Ui.Panel(seats, PlayerIconScript.Free, $"PLAYER_{number}");
        face.Shadow = 0;
        return face.Object.Add<PlayerIconScript>(seat =>
        {
            seat.Face = face;
            seat.Card = Ui.Box(face.Object, "Card").Object;
            var row = Ui.Row(seat.Card, 20).Pad(22, 18).Object;
            seat.BadgeIcon = Ui.Picture(PageKit.Place(row, 120), null, name: "Badge");
            var texts = Ui.Column(row, 2, "Texts").Grow();
            texts.Align = Anchor.Left;
            seat.PlayerName = Ui.Heading(texts.Object, "", 36).Sized(0, 48);
            seat.Rank = Ui.Paragraph(texts.Object, "", Theme.Small, Theme.Muted, Anchor.Left).Sized(0, 40);
            seat.Kills = Ui.Label(texts.Object, "", Theme.Small, Theme.Muted).Sized(0, 32);
            seat.Card.SetActive(false);
        });
    }

    /// <summary>The code of a friends room, to be read out or sent.</summary>
    private static void AddCode(COrvikGloryModeUIManager ui, SceneObject place)
    {
        ui.roomCodeObj = place;
        ui.roomCodeInText = PageKit.Label(place, "", Theme.Large, Theme.Muted);
        ui.codeInText = PageKit.Heading(place, "", 76, Theme.Accent);
        FriendsPage.AddInvitation(place).Sized(360, 0);
        place.SetActive(false);
    }

    private static void AddMatchPanel(COrvikGloryModeUIManager ui, SceneObject page)
    {
        var canvas = page.Get<Canvas>()!;
        canvas.TakesPointer = false;
        // As large as the rest of the HUD: in a narrow window a page's parts are larger.
        canvas.Room = Canvas.Reference;
        // Beside the clock, where it covers no opponent.
        var ranking = Ui.Box(page, "Ranking").At(Anchor.Top, 0, -60, 0, PlateHeight).Object;
        ui.listOfPlayerElements = [.. Enumerable.Range(0, Seats).Select(_ => AddPlate(ranking))];

        var plate = Ui.Rectangle(page, Theme.Glass, "Clock").At(Anchor.Top, 0, -COrvikGloryModeUIManager.Top, 190, 84);
        plate.CornerSize = Theme.CornerSize;
        ui.gloryModeInGameTimerObj = Ui.Heading(plate.Object, "", 52, align: Anchor.Center);
        ui.gloryModeInGameTimerObj.Object.Add<Animator>(animator =>
        {
            animator.Add(new AnimationClip("TextAnimation", 1, loops: true)
                .Tint("", (0, Theme.Bad), (0.5f, Color.White), (1, Theme.Bad)).Scale("", (0, 1.15f), (0.5f, 1), (1, 1.15f)));
            animator.IsEnabled = false;
        });

        ui.Notice = Ui.Heading(page, "", 44, align: Anchor.Center);
        ui.Notice.Object.Rect!.At(new(0.5f, 1), new(0, -136), new(900, 60), new(0.5f));
        (ui.Notice.Outline, ui.Notice.OutlineColor) = (2.5f, Theme.Night.WithAlpha(0.6f));
        ui.Notice.Object.SetActive(false);

        var connecting = Ui.Rectangle(page, Theme.Glass, "Connecting").At(Anchor.Top, 0, -172, 400, 44);
        connecting.CornerSize = Theme.CornerSize;
        Ui.Heading(connecting.Object, "", 24, Theme.Accent, Anchor.Center).Says("CONNECTING..").Fill();
        ui.Connecting = connecting.Object;
        ui.Connecting.SetActive(false);
    }

    private static COrvikGloryModeLeaderboardPlayerElement AddPlate(SceneObject ranking)
    {
        var face = Ui.Rectangle(ranking, Theme.Surface, "Player");
        face.Object.Rect!.At(new(0.5f), default, new(PlateWidth, PlateHeight), new(0.5f));
        face.CornerSize = Theme.CornerSize;
        return face.Object.Add<COrvikGloryModeLeaderboardPlayerElement>(element =>
        {
            element.elementPanel = face;
            element.rank = Ui.Heading(face.Object, "", 26, align: Anchor.Center).At(Anchor.Left, 6, 0, 28, PlateHeight);
            element.playerName = Ui.Heading(face.Object, "", 22).Fill(42, 20, 46, 2);
            // Small enough for a name of ten Japanese characters to end before the kills.
            element.playerName.MinSize = 10;
            element.timeForKills = Ui.Heading(face.Object, "", 17).Fill(42, 2, 46, 26);
            element.kills = Ui.Heading(face.Object, "", 34, align: Anchor.Right).At(Anchor.Right, -10, 0, 38, PlateHeight);
        });
    }

    private static COrvikGloryModeLeaderboardPlayerElement AddRow(SceneObject parent, float size, float smallSize)
    {
        var face = Ui.Rectangle(parent, Theme.Surface, "Player").Sized(0, RowHeight);
        face.CornerSize = Theme.CornerSize;
        return face.Object.Add<COrvikGloryModeLeaderboardPlayerElement>(element =>
        {
            element.elementPanel = face;
            var row = Ui.Row(face.Object, RowGap).Pad(12, 2).Object;
            element.rank = Ui.Heading(row, "", size, align: Anchor.Center).Sized(size * 1.2f, 0);
            element.playerName = Ui.Heading(row, "", size).Grow();
            element.kills = Ui.Heading(row, "", size, align: Anchor.Right).Sized(size * 2, 0);
            element.timeForKills = Ui.Heading(row, "", smallSize, align: Anchor.Right).Sized(smallSize * 4, 0);
        });
    }

    private static void AddEndPage(COrvikGloryModeUIManager ui, SceneObject page)
    {
        var panel = ResultPage.Frame(page);
        (var word, ui.Place) = ResultPage.AddHead(panel);
        word.Says("Glory");
        ui.Place.Color = Theme.Accent;

        var captions = PageKit.Line(panel, 34);
        captions.Get<HorizontalLayout>()!.Pad(12, 0).Spacing = RowGap;
        PageKit.Spring(captions);
        Caption("Kill count", KillsWidth);
        Caption("Time", TimeWidth);
        var points = Caption("Glory points", PointsWidth);

        ui.listOfPlayerElementsGameOver = [.. Enumerable.Range(0, Seats).Select(_ =>
        {
            var element = AddRow(panel, 30, 28);
            element.Reward = Ui.Heading(element.rank.Object.Parent!, "", 30, Theme.Accent, Anchor.Right).Sized(PointsWidth, 0);
            element.kills.Sized(KillsWidth, 0);
            element.timeForKills.Sized(TimeWidth, 0);
            return element;
        })];

        PageKit.Spring(panel);
        var foot = PageKit.Line(panel, 80, Anchor.Right);
        ui.GameOverMedalPoints = Earned(MenuIcons.Podium);
        ui.Partial = Ui.Paragraph(foot, "", Theme.Body, Theme.Accent, Anchor.Left).Says("Ranking is partial").Grow().Object;
        ui.Next = PageKit.Button(foot, "Next", ui.HandleNextOnResult, ButtonLook.Primary).Sized(ResultPage.ButtonWidth, 0).LeadsBack(page);
        ui.Next.IsDefault = true;
        ui.gloryModeNonPWFObjs =
            [points.Object, ui.GameOverMedalPoints.Object.Parent!, .. ui.listOfPlayerElementsGameOver.Select(row => row.Reward!.Object)];

        Text Caption(string term, float width) => Ui.Label(captions, "", Theme.Small, Theme.Muted, Anchor.Right).Says(term).Sized(width, 34);

        Text Earned(Sprite icon)
        {
            var row = Ui.Row(foot, 12, "Points").Grow().Object;
            PageKit.Picture(row, icon, 52, Theme.Accent);
            return PageKit.Heading(row, "", 52, Theme.Accent).Grow();
        }
    }
}
