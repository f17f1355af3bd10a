using Xunit.Abstractions;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>Duels between two people, each with a game of their own.</summary>
public sealed class DuelOfTwoTests(ITestOutputHelper log) : IAsyncLifetime
{
    private readonly TwoPlayers _players = new();

    public Task InitializeAsync() => _players.InitializeAsync();

    public Task DisposeAsync() => _players.DisposeAsync();

    [Fact]
    public void AWholeDuel()
    {
        var watch = System.Diagnostics.Stopwatch.StartNew();
        _players.Until(_ => logicScript.instance.Alive() is { menuState: logicScript.MENU_STATE_UPGRADES });
        log.WriteLine($"menu {watch.Elapsed}");
        _players.Until(_ => PhotonNetworkManager.instance!.IsConnectedAndReady);
        foreach (var game in new[] { _players.Ada, _players.Bo })
            game.Do(_ => logicScript.instance!.FightFromPage());
        _players.Until(_ => Main.dataReceived);
        log.WriteLine($"met {watch.Elapsed}");
        _players.Bo.Do(Duellist.Aim, "");
        _players.Until(_ => Main.gamePlayOn);
        log.WriteLine($"load {watch.Elapsed}");
        _players.Until(_ => MultiplayerScript.instance is { roundStarted: false, doonceloadAfterABSuccess: true } );
        log.WriteLine($"play {watch.Elapsed}");
        _players.Until(_ => Main.GetIsResultScreenOn(), 300);
        log.WriteLine($"result {watch.Elapsed}");
        Assert.True(_players.Ada.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        Assert.False(_players.Bo.Ask(_ => MultiplayerScript.instance.playerWonTheMatch));
        Assert.Equal((0, 0), (_players.Ada.Ask(run => run.World.ErrorCount), _players.Bo.Ask(run => run.World.ErrorCount)));
    }
}
