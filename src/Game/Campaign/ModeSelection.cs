using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A developer's page that starts any match without the menu. Opened with "--scene ModeSelection".</summary>
public sealed class ModeSelection : Behaviour
{
    public const string Name = "ModeSelection";

    public InputField inputfield = null!;
    public Main mainScriptRef = null!;

    private Button _level = null!;
    private Text _status = null!;

    public static void Build(Scene scene)
    {
        if (Main.instance.Alive() == null)
        {
            var manager = new SceneObject("GameManager") { Tag = "MainScript" };
            manager.Add<Main>(main => main.qualitySettingObj = manager.Add<COrvikDeviceQuality>());
        }
        var root = new SceneObject("Mode selection");
        root.Add<CMissionsManager>();
        root.Add<ModeSelection>(selection => selection.Fill(PageKit.Canvas(Name)));
    }

    /// <summary>Starts Glory alone against bots, without the search for others.</summary>
    public void handleGloryMode()
    {
        COrvikGloryModeGameManager.Build();
        mainScriptRef.isGloryModeOn = true;
        mainScriptRef.gloryModeManager!.gloryModePhotonHelper.PlayAlone();
        Go(isSinglePlayer: true, MatchScene.Name);
    }

    public void handleMissionGame()
    {
        mainScriptRef.SetupMission(int.TryParse(inputfield.Value, out var number) ? number : 0);
        MissionStart.Prepare();
        SceneChange.To(MatchScene.Name);
        Main.multiplayerStatus = ScriptLocalization.Get("Matchmaking_in_progress");
        Main.logEvent("MultiplayerMatch");
    }

    protected override void FirstFrame()
    {
        Main.isLoadingOn = false;
        mainScriptRef = World.FindTagged("MainScript")!.Get<Main>()!;
        OnlineObjects.BuildWithoutStart();
        if (!mainScriptRef.hasCalledStart)
            mainScriptRef.StartMain();
        Main.tutorialOn = Main.tutorialFirstPlayOn = false;
        Main.multiplayerStatus = ScriptLocalization.Get("Matchmaking_in_progress");
    }

    protected override void Frame()
    {
        _status.Value = Main.multiplayerStatus;
        _level.Label!.Value = Main.debugLevelId < 0 ? "Select" : Levels.Of(Main.debugLevelId).Name;
    }

    private static void Go(bool isSinglePlayer, string scene)
    {
        Main.SetSinglePlayer(isSinglePlayer);
        SceneChange.To(scene);
    }

    private static void ChooseNextLevel()
    {
        var levels = Levels.All.Select(level => level.Id).Where(id => id != Main.MISSION_LEVEL_1).ToList();
        Main.debugLevelId = levels[(levels.IndexOf(Main.debugLevelId) + 1) % levels.Count];
    }

    private void Fill(SceneObject page)
    {
        Ui.Rectangle(page, Theme.Night, "Night");
        var column = PageKit.Dialog(page, 900);
        _status = PageKit.Label(column, "", Theme.Body, Theme.Muted, Anchor.Center);
        var ways = Line();
        Ui.Button(ways, "SinglePlayer", () => Go(true, MatchScene.Name), ButtonLook.Primary);
        Ui.Button(ways, "MultiPlayer", () => Go(false, MenuScene.Name));
        Ui.Button(Line(), "Glory", handleGloryMode);
        var mission = Line();
        inputfield = Ui.Field(mission, "Mission number");
        inputfield.TakesDigitsOnly = true;
        Ui.Button(mission, "Mission", handleMissionGame);
        _level = Ui.Button(Line(), "Select", ChooseNextLevel);

        SceneObject Line()
        {
            var line = PageKit.Line(column, 96);
            line.Get<HorizontalLayout>()!.SharesLength = true;
            return line;
        }
    }
}
