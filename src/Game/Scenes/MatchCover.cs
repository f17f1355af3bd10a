using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Covers a match until it begins: where it is played, and against whom.</summary>
internal sealed class MatchCover : Behaviour
{
    private const float TurnsPerSecond = 400;

    private Text _place = null!;
    private Text _players = null!;
    private SceneObject _ring = null!;

    public static Canvas Build(MultiplayerScript match)
    {
        var canvas = Ui.Canvas("Loading", 100);
        var page = canvas.Object;
        Ui.Rectangle(page, Theme.Night).TakesPointer = true;
        canvas.Object.Add<MatchCover>(cover => cover.Fill(page));

        match.DownloadCheckPanel = Ui.Box(page, "Download").At(Anchor.Center, 0, -130, 900, 80).Object;
        match.DownloadPercentageCheck = Ui.Label(match.DownloadCheckPanel, "", align: Anchor.Top);
        match.DownloadProgressBar = Ui.Bar(match.DownloadCheckPanel, 0);
        match.DownloadProgressBar.Object.Parent!.Rect!.At(Anchor.Bottom, 0, 0, 900, 12);
        match.DownloadCheckPanel.SetActive(false);
        return canvas;
    }

    protected override void Frame()
    {
        _ring.LocalEuler -= new System.Numerics.Vector3(0, 0, TurnsPerSecond * Time.Delta);
        var place = ScriptLocalization.Get(Levels.Of(Main.instance.GetLevelEnvironmentId()).Term);
        if (_place.Value == place)
            return;
        _place.Value = place;
        _players.Value = $"{ScriptLocalization.Get("You")}  –  {Main.opponentName}";
    }

    private void Fill(SceneObject page)
    {
        _place = Ui.Heading(page, "", 120, align: Anchor.Center).At(Anchor.Center, 0, 370, 1400, 140);
        _place.LetterSpacing = 0.06f;
        _players = Ui.Heading(page, "", Theme.Large, Theme.Accent, Anchor.Center).At(Anchor.Center, 0, 272, 1400, 44);

        // As in the loading scene, which this follows.
        var ring = Ui.Picture(page, HudIcons.Waiting, Theme.Accent, "Spinner");
        ring.Object.Rect!.At(Anchor.Center.ToVector(), new(0, 172), new(84), new(0.5f));
        _ring = ring.Object;
        Ui.Heading(page, ScriptLocalization.Get("Loading"), Theme.Heading, Theme.Muted, Anchor.Center).At(Anchor.Center, 0, 0, 900, 60).LetterSpacing = 0.2f;
        Ui.Paragraph(page, ScriptLocalization.Get(LoadingScene.Hint), align: Anchor.Center).At(Anchor.Bottom, 0, 90, 1200, 90);
    }
}
