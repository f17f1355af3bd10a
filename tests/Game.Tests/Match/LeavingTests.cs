using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>A match may end at any moment, and must undo whatever it had changed that the menu needs.</summary>
public sealed class LeavingTests
{
    private static readonly (string Moment, string Modes, Func<MultiplayerScript, bool> IsNow)[] Moments =
    [
        ("loading", "Duel Glory Mission", match => !match.bundleLoadSuccess),
        ("loading screen", "Duel Glory Mission", match => match.doonceloadAfterABSuccess && World.Current.Sound.IsPaused),
        ("briefing", "Mission", _ => !World.Current.Sound.IsPaused && !CMissionGameManager.instance.StartMission),
        ("first banner", "Duel", match => !World.Current.Sound.IsPaused && match.roundStarted),
        ("binoculars", "Duel Glory Mission", match => match.doonceloadAfterABSuccess && !match.roundStarted && match.binoCularStatus),
        ("scope", "Duel Glory Mission", match => match.scopeStatus),
        ("kill cam", "Duel Glory Mission", _ => MultiPlayerCamera.instance.cameraCloseAnim && World.Current.Time.Scale != 1),
        ("own death", "Duel Glory", _ => Main.cameraOnPlayer),
        ("next banner", "Duel Glory", match => match.roundStarted && match.roundCount == 2),
        ("result", "Duel Glory", _ => Main.GetIsResultScreenOn()),
        ("result", "Mission", _ => CMissionUIManager.instance.MissionResultScreen.IsActive),
    ];

    public static IEnumerable<object[]> Cases =>
        Moments.SelectMany(entry => entry.Modes.Split(' '), (entry, mode) => new object[] { mode, entry.Moment });

    /// <summary>The window closes before the round is decided.</summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(1, 1, 0)]
    public void AnOpponentWhoLeavesAfterAKillLosesUnlessItDecidedTheMatch(int won, int lost, int wins)
    {
        using var played = new QuietMatch();
        played.Match.isSinglePlayer = Main.isSinglePlayer = false;
        Main.instance.EndDuelWait();
        (played.Match.roundCount, played.Match.winRoundIdCounter) = (won + lost + 1, won + lost);
        (played.Match.winRoundCount, played.Match.opponentWinRoundCount) = (won, lost);
        Main.instance.processMessage("K~5000~Head");
        played.Play(0.5f);
        Main.instance.OpponentDisconnected();
        played.Play(0.5f);
        played.World.TryEnd();
        Assert.Equal(wins, Main.playerStats.totalWins);
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void NothingOfAMatchIsLeftInTheMenu(string mode, string moment)
    {
        using var run = new GameRun(prepare: _ => Main.SkipLessons());
        var world = run.World;
        var isMission = mode == "Mission";
        var player = new ScriptedPlayer(world)
        {
            Opponent = () => isMission ? CMissionGameManager.instance.Characters.First() : MultiplayerScript.instance.soldierEnemyObj,
            Target = moment == "own death" ? null : isMission ? "Torso" : "Head",
        };
        Begin(run, mode, gloryDuration: moment == "result" ? 60 : 600);
        var isNow = Moments.First(entry => entry.Moment == moment && entry.Modes.Contains(mode)).IsNow;
        Assert.True(player.Until(() => MultiplayerScript.instance.Alive() is { } match && (isNow(match) || ReadBriefing())));

        var match = MultiplayerScript.instance;
        if (match.doonceloadAfterABSuccess)
            match.inGameMenuRefScript.handleThermalButton();
        // The player can only quit during play; at other times, a lost connection or the result ends the match.
        if (moment is "binoculars" or "scope")
            match.backButtonClicked = true;
        else
            Main.exitToMenu = true;
        player.Target = null;

        Assert.True(player.Until(() => !match.IsAlive, 1));
        Assert.Equal((1, false, false), (world.Time.Scale, world.Time.IsPaused, world.Sound.IsPaused));
        Assert.True(player.Until(() => logicScript.instance.Alive() != null && !Main.isLoadingOn && !world.Sound.IsPaused, 20));
        Assert.Equal((1, true, 1), (world.Time.Scale, world.Atmosphere.HasFog, world.Sound.Volume));
        Assert.Equal((false, false, false), (Main.thermalOn, Main.gamePlayOn, Main.exitToMenu));
        Assert.Equal((false, false, false), (Main.MissionBasedGamePlay, Main.isSinglePlayer, run.Main.isGloryModeOn));
        Assert.Equal(0, world.ErrorCount);
    }

    private static void Begin(GameRun run, string mode, int gloryDuration)
    {
        run.World.UsesBackgroundWork = false;
        GameRun.GreetPlayer();
        GameProgram.Start(run.World, mode == "Duel" ? mode : ModeSelection.Name);
        run.Step(2);
        if (mode == "Duel")
            return;
        run.Main.gloryDuration = gloryDuration;
        var choice = run.World.FindNamed("Mode selection")!.Get<ModeSelection>()!;
        if (mode == "Glory")
            choice.handleGloryMode();
        else
            choice.handleMissionGame();
    }

    private static bool ReadBriefing()
    {
        if (Main.MissionBasedGamePlay && !World.Current.Sound.IsPaused && !CMissionGameManager.instance.StartMission)
            CMissionUIManager.instance.MissionStartScreen.Get<MissionStartScript>()!.OnStartMisiionClick();
        return false;
    }
}
