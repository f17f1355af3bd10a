using Vostrel.Desktop;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>One of several games in this process, with somebody at its mouse.</summary>
internal static class Duellist
{
    private static ScriptedPlayer _player = null!;

    public static SeparateGame Launch(Uri server, string key) => SeparateGame.Start(Start, (server, key));

    /// <summary>One frame of the game.</summary>
    public static void Step(GameRun run) => _player.Until(() => false, 0.001f);

    /// <summary>What the player aims at; empty holds fire.</summary>
    public static void Aim(GameRun run, string target) => _player.Target = target.Length > 0 ? target : null;

    private static GameRun Start((Uri Server, string Key) place)
    {
        var run = new GameRun(starts: false, device: new DeviceInfo { AccountKey = place.Key, Id = place.Key.PadRight(32, '0') });
        run.World.UsesBackgroundWork = false;
        run.World.Live.Transport = new LiveTransport(() => Task.FromResult(place.Server), place.Key);
        OnlineObjects.Build();
        run.Main.StartMain();
        Main.SkipLessons();
        Main.tutorialOn = Main.tutorialFirstPlayOn = Main.buyRifleTutorialOn = Main.buyUpgradeTutorialOn = false;
        Main.playerStats.totalGamesPlayed = 9;
        Main.playerName = place.Key;
        GameProgram.Start(run.World, MenuScene.Name);
        _player = new ScriptedPlayer(run.World);
        return run;
    }
}
