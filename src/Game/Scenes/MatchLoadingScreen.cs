using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>
/// The loading screen of a match: its map, the opponent or the mission, and the controls, over a view of the landscape as soon
/// as that is loaded. The soldiers are left out of the view, since finding them is the game.
/// </summary>
internal sealed class MatchLoadingScreen : Behaviour, IBackHandler
{
    /// <summary>Seconds that the screen stays dark while everything is drawn once, so that the match doesn't stutter later.</summary>
    private const float Darkness = 0.6f;

    private const int Order = 100;

    private const float TurnsPerSecond = 400;
    private const float FadeSeconds = 0.7f;

    /// <summary>Seconds of the fade to dark at the end, from which <see cref="MatchCurtain"/> fades the match in.</summary>
    private const float EndSeconds = 0.35f;

    /// <summary>The overview camera's field of view and how far it pans to either side, in degrees.</summary>
    private const float Field = 44, Turn = 16;

    /// <summary>Seconds of a whole pan, to both sides and back.</summary>
    private const float TurnTime = 14;

    /// <summary>The soldiers' layer, which the overview camera doesn't draw.</summary>
    private const int HiddenLayer = 20;

    private SceneObject _head = null!;
    private SceneObject _question = null!;
    private SceneObject _curtain = null!;
    private CanvasGroup[] _writing = [];
    private Text _place = null!;
    private Text _player = null!;
    private Text _opponent = null!;
    private Image _night = null!;
    private Image _spinner = null!;
    private MultiplayerScript _match = null!;
    private Camera? _view;
    private CanvasGroup[] _hiddenPages = [];
    private float _shown = -Darkness;

    public static Canvas Build(MultiplayerScript match)
    {
        var canvas = Ui.Canvas("Loading", Order);
        var page = canvas.Object;
        canvas.Object.Add<MatchLoadingScreen>(screen =>
        {
            screen._curtain = MatchCurtain.Build();
            screen._match = match;
            screen.Fill(page);
            screen.AddQuestion();
        });

        match.DownloadCheckPanel = Ui.Box(page, "Download").At(Anchor.Center, 0, -130, 900, 80).Object;
        match.DownloadPercentageCheck = Ui.Label(match.DownloadCheckPanel, "", align: Anchor.Top);
        match.DownloadProgressBar = Ui.Bar(match.DownloadCheckPanel, 0);
        match.DownloadProgressBar.Object.Parent!.Rect!.At(Anchor.Bottom, 0, 0, 900, 12);
        match.DownloadCheckPanel.SetActive(false);
        return canvas;
    }

    /// <summary>Keeps Escape from what lies below. A player who waits for others may leave the match.</summary>
    public bool GoBack()
    {
        if (!Main.MissionBasedGamePlay && (!Main.isSinglePlayer || Main.instance.isGloryModeOn) && _match.inGameMenuRefScript.delayStartStatus)
            _question.SetActive(true);
        return true;
    }

    protected override void Frame()
    {
        _spinner.Object.LocalEuler -= new Vector3(0, 0, TurnsPerSecond * Time.Delta);
        _head.SetActive(true);
        var place = ScriptLocalization.Get(Levels.Of(Main.instance.GetLevelEnvironmentId()).Term);
        if (Main.MissionBasedGamePlay && MissionPlans.Of(Main.instance.CurrentMission?.MissionID ?? -1) is { Mission: var mission })
        {
            _place.Value = ScriptLocalization.Get(mission.MissionName);
            _player.Value = $"{ScriptLocalization.Get("Mission")} {mission.MissionID + 1}";
            _opponent.Value = place;
        }
        else if (_place.Value != place)
        {
            _place.Value = place;
            _player.Value = string.IsNullOrWhiteSpace(Main.playerName) ? ScriptLocalization.Get("You") : Main.playerName;
            _opponent.Value = Main.instance.isGloryModeOn ? ScriptLocalization.Get("Glory") : Main.opponentName;
        }
    }

    protected override void LateFrame()
    {
        // The loading screen also covers the way out of a match, without the overview.
        if (!_match.doonceloadAfterABSuccess || !_match.inGameMenuRefScript.delayStartStatus || Camera.Main is not { } eye)
            return;
        if (_shown == -Darkness)
            _match.WarmUpThermal();
        _match.inGameMenuRefScript.WarmUpScope(_shown < -Darkness / 2);
        _shown += Time.Delta;
        if (_shown < 0)
            return;
        _view ??= Open(eye);
        var dark = Math.Max(1 - _shown / FadeSeconds, 0);
        var end = Math.Clamp(1 - _match.inGameMenuRefScript.SecondsToStart / EndSeconds, 0, 1);
        _night.Color = Theme.Night.WithAlpha(Math.Max(dark, end));
        foreach (var part in _writing)
            part.Alpha = 1 - end;
        _spinner.Color = Theme.Accent.WithAlpha(dark);
        _view.Object.Position = eye.Object.Position;
        var ahead = Main.MissionBasedGamePlay ? CMissionGameManager.instance.StartCamRot.Y : Main.playerServerStatus ? 0 : 180;
        _view.Object.Euler = new Vector3(9, ahead + Turn * MathF.Sin(_shown * MathF.Tau / TurnTime), 0);
    }

    protected override void Disabled()
    {
        _question.SetActive(false);
        if (_view != null)
            _curtain.SetActive(true);
        _view?.Object.Destroy();
        _view = null;
        foreach (var part in _writing)
            part.Alpha = 1;
        _shown = -Darkness;
        _night.Color = Theme.Night;
        _spinner.Color = Theme.Accent;
        foreach (var page in _hiddenPages)
            page.Alpha = 1;
        if (Camera.Main is { } eye)
            eye.Mask = ~0;
    }

    private void AddQuestion()
    {
        _question = PageKit.HiddenCanvas("Leave", Order + 1);
        PageKit.Question(_question, InGameMenu.LeaveQuestion, () => Main.exitToMenu = true, () => _question.SetActive(false), ButtonLook.Secondary);
    }

    private Camera Open(Camera eye)
    {
        foreach (var soldier in new[] { _match.soldierEnemyObj, _match.soldierPlayerObj, _match.OpponentShadow, _match.PlayerShadow })
        {
            foreach (var part in soldier.GetAllBelow<MeshRenderer>())
                part.Object.Layer = HiddenLayer;
        }
        // The overview covers what the player's camera would draw, and the HUD or a briefing would show over it.
        eye.Mask = 0;
        if (_hiddenPages.Length == 0)
        {
            SceneObject[] pages = Main.MissionBasedGamePlay
                ? [_match.inGameMenuRefScript.Object, CMissionUIManager.instance.MissionStartScreen]
                : [_match.inGameMenuRefScript.Object];
            _hiddenPages = [.. pages.Select(page => page.Add<CanvasGroup>())];
        }
        foreach (var page in _hiddenPages)
            page.Alpha = 0;
        return new SceneObject("Overview").Add<Camera>(view =>
        {
            view.FieldOfView = Field;
            view.Depth = eye.Depth + 1;
            view.Mask = ~(1 << HiddenLayer);
        });
    }

    private void Fill(SceneObject page)
    {
        _night = Ui.Rectangle(page, Theme.Night, "Night");
        _night.TakesPointer = true;
        var head = Ui.Rectangle(page, Theme.Night.WithAlpha(0.72f), "Head");
        head.Object.Rect!.Stretch(new(0, 1), Vector2.One, new(0, -250), default);
        // Its texts are empty until the first frame.
        _head = head.Object;
        _head.SetActive(false);
        _place = Ui.Heading(head.Object, "", 96, align: Anchor.Center).At(Anchor.Center, 0, 40, 1200, 120);
        _place.LetterSpacing = 0.06f;
        Ui.Rectangle(head.Object, Theme.Accent, "Line").At(Anchor.Center, 0, -70, 64, 4).CornerSize = 2;
        _player = Name(Anchor.Right, -60, Theme.Ink);
        _opponent = Name(Anchor.Left, 60, Theme.Accent);

        var foot = Ui.Rectangle(page, Theme.Night.WithAlpha(0.72f), "Foot");
        foot.Object.Rect!.Stretch(Vector2.Zero, Vector2.UnitX, default, new(0, 230));
        var keys = Ui.Row(foot.Object, 60, "Keys").At(Anchor.Top, 0, -28, 1360, 64);
        (keys.Align, keys.Stretches) = (Anchor.Center, false);
        AddKey(keys.Object, "Control_Look", HudIcons.MouseMove);
        AddKey(keys.Object, "Control_Scope", HudIcons.RightClick);
        AddKey(keys.Object, "Control_Fire", HudIcons.LeftClick);
        if (!Main.tutorialOn)
        {
            AddKey(keys.Object, "Control_Pill", "Q");
            AddKey(keys.Object, "Control_Thermal", "E");
        }
        Ui.Paragraph(foot.Object, ScriptLocalization.Get(LoadingScene.Hint), align: Anchor.Center).At(Anchor.Bottom, 0, 28, 1300, 84);
        _writing = [head.Object.Add<CanvasGroup>(), foot.Object.Add<CanvasGroup>()];

        // Where the loading scene had it, so that it doesn't jump.
        _spinner = Ui.Picture(page, HudIcons.Waiting, Theme.Accent, "Spinner");
        _spinner.Object.Rect!.At(Anchor.Center.ToVector(), new(0, 130), new(84), new(0.5f));

        Text Name(Anchor align, float x, Color color) =>
            Ui.Heading(head.Object, "", Theme.Large, color, align).At(Anchor.Center, x + (align == Anchor.Right ? -250 : 250), -70, 500, 44);
    }

    private static void AddKey(SceneObject keys, string term, Sprite sign) =>
        AddKey(keys, term, item => Ui.Picture(item, sign, Theme.Accent, "Sign").Sized(36 * sign.Size.X / sign.Size.Y, 36));

    private static void AddKey(SceneObject keys, string term, string key) => AddKey(keys, term, item =>
    {
        var cap = Ui.Rectangle(item, Theme.Surface, "Key").Sized(40, 40);
        cap.CornerSize = Theme.CornerSize;
        Ui.Heading(cap.Object, key, Theme.Body, Theme.Accent, Anchor.Center);
    });

    private static void AddKey(SceneObject keys, string term, Action<SceneObject> addSign)
    {
        var item = Ui.Row(keys, 14, term).Hug().Sized(0, 40);
        (item.Align, item.Stretches) = (Anchor.Left, false);
        addSign(item.Object);
        Ui.Label(item.Object, "").Says(term).Hug().Sized(0, 40);
    }
}
