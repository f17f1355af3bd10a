using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Tests;
using Vostrel.Protocol;
using Vostrel.Services;
using static Vostrel.Game.UIPage;

namespace Vostrel.Bench;

/// <summary>A good player's first evening, played frame by frame through the game's buttons, to check the simulated careers.</summary>
internal static class PlayedEvening
{
    private const int Duels = Career.DuelsADay;

    /// <summary>Percentage points by which the win rate may differ by chance, with so few duels.</summary>
    private const int Chance = 20;

    private static readonly DateTime Birth = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <param name="computed">The simulated careers to compare with.</param>
    /// <returns>True when the win rate is about the same as in those careers.</returns>
    public static bool Run(Career[] computed)
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-bench-").FullName;
        try
        {
            return Play(computed, folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static bool Play(Career[] computed, string folder)
    {
        const string key = "career";
        FirstValues.Restore();
        // With little memory, the game takes its simpler maps, which load faster.
        using var world = new World(seed: 1, device: new DeviceInfo { MemoryMegabytes = 1000, AccountKey = key, Id = PlayerKey.Id(key) }) { UsesBackgroundWork = false };
        var player = new ScriptedPlayer(world);
        var shopper = new Shopper(player);
        GameClock.Elapsed = () => player.Played;
        GameClock.SetServerTime(Birth);
        // The server keeps the league points, on which the pay for a duel depends.
        using var server = new NearServer(folder, new LifeClock(), key);
        world.Web.Transport = server;
        OnlineObjects.Build();
        Main.DoneLoadingNotifications = true;
        GameProgram.Start(world, "Duel");
        Main.SkipLessons();
        // With a name, so that the menu doesn't ask for one.
        world.Settings.SetString("PlayerName", "Wren");
        Wait(player, () => Main.calledStartMain, "load");
        Career.MakeNewPlayer(Main.instance);
        Main.instance.SetOrvikZozadiUserID(PlayerKey.Id(key));
        COrvikNetworkManager.instance.UpdateProfile();
        Main.bonusClaimed = 2;

        var won = 0;
        var dice = new Random(1);
        for (var duel = 1; duel <= Duels; duel++)
        {
            Wait(player, () => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true }, "begin");
            var round = 0;
            Wait(player, () => Follow(player, dice, ref round), "end");
            won += MultiplayerScript.instance.playerWonTheMatch ? 1 : 0;
            LeaveDuel(player);
            shopper.Shop();
            LookAtLeague(player);
            if (duel < Duels)
                Wait(player, () => logicScript.instance!.OnAfterBattleClick(), "come again");
        }
        if (world.ErrorCount > 0)
            throw new InvalidOperationException($"{world.ErrorCount} errors in the evening.");

        var share = CareerBench.Won(computed, 0, Duels);
        var isAlike = Math.Abs(100.0 * won / Duels - share) <= Chance;
        Console.WriteLine();
        Console.WriteLine($"{"First evening",-14} {"won",5} {"rank",5} {"league",6} {"coins",6} {"energy",6}");
        Console.WriteLine($"{"played",-14} {100 * won / Duels,4}% {Main.achievements.levelNumber + 1,5} {COrvikPlayerProfile.instance.profileInfo.CurrentPoints,6} {Main.GetTotalCoins(),6} {Main.fuelCount,6}");
        var last = computed[0].Duels[Duels - 1];
        Console.WriteLine($"{"computed",-14} {share,4:0}% {last.Rank + 1,5} {last.Points,6} {last.Coins,6}{(isAlike ? "" : "  MISSED")}");
        return isAlike;
    }

    /// <summary>Gives the scripted player a human's search and reaction times, new ones in each round.</summary>
    private static bool Follow(ScriptedPlayer player, Random dice, ref int round)
    {
        var match = MultiplayerScript.instance;
        if (match.roundCount != round)
        {
            round = match.roundCount;
            player.Search = (float)PlayerSkill.Good.Find(dice);
            player.Reaction = (float)(2 * PlayerSkill.Good.Timing * dice.NextDouble());
        }
        return match.doonceresultsscreen;
    }

    private static void LeaveDuel(ScriptedPlayer player)
    {
        var match = MultiplayerScript.instance;
        match.handleResultsPanelNext();
        Wait(player, () => match.showRankUpScreenStatus || !match.IsAlive, "close its result");
        if (match.IsAlive)
        {
            Wait(player, () => !match.doOnceSetUpRank, "celebrate the new rank");
            match.handleRankUpPanelNext();
        }
        Wait(player, () => logicScript.instance.Alive() is { loadingCanvas.Object.IsActive: false }, "lead back to the menu");
    }

    /// <summary>Every player passes the league's leaderboard on the way into a duel, and it fetches the league points.</summary>
    private static void LookAtLeague(ScriptedPlayer player)
    {
        var board = UIManager.S_UIManager!.GetPageByEnum(EUIPageId.PVP_PAGE)!;
        UIManager.S_UIManager.ShowPage(EUIPageId.PVP_PAGE);
        player.Until(() => false, 1);
        UIManager.S_UIManager.HidePage(EUIPageId.PVP_PAGE);
        Wait(player, () => !board.Active, "close the board");
    }

    private static void Wait(ScriptedPlayer player, Func<bool> happened, string what)
    {
        if (!player.Until(happened))
            throw new InvalidOperationException($"The duel did not {what}.");
    }

    /// <summary>The servers' clock, which runs as fast as the simulated player's.</summary>
    private sealed class LifeClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(Birth.AddSeconds(GameClock.Elapsed()));
    }

    /// <summary>The real servers, which answer before the next frame.</summary>
    private sealed class NearServer : IHttpTransport, IDisposable
    {
        private readonly ServiceHost _host;
        private readonly HttpTransport _network;

        public NearServer(string folder, TimeProvider clock, string key)
        {
            _host = ServiceHost.StartAsync(new ServiceOptions { DataFolder = folder, GameData = GameDataDocument.Shipped, Clock = clock }).GetAwaiter().GetResult();
            _network = new HttpTransport(() => Task.FromResult(_host.Address), key);
        }

        public Task<HttpResponse> Send(HttpRequest request, CancellationToken cancel) =>
            Task.FromResult(Task.Run(() => _network.Send(request, cancel), cancel).GetAwaiter().GetResult());

        public void Dispose()
        {
            _network.Dispose();
            _host.DisposeAsync().AsTask().GetAwaiter().GetResult();
        }
    }
}
