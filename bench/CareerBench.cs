using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Tests;
using Vostrel.Protocol;
using Vostrel.Services;
using static Vostrel.Game.UIPage;

namespace Vostrel.Bench;

/// <summary>
/// A player's life from the first duel on, one session through: a duel against the computer, the armoury, the next one.
/// Its table tells whether guns and opponents keep pace with each other.
/// </summary>
internal static class CareerBench
{
    private const int DuelsInRow = 10;

    /// <summary>So long a player who spends his money well stays ahead.</summary>
    private const int WinsAhead = 60;

    private const int MostDuels = 120;

    /// <summary>The least share of duels won in each row of the table, in percent. Who never buys anything falls below it.</summary>
    private const int Ahead = 75;

    // Seconds until the player has found the opponent, and from his wish to fire to the shot. By nature the script is quick and sure.
    private const float Search = 14;
    private const float Reaction = 0.3f;

    /// <summary>Energy comes back for a duel every half hour.</summary>
    private static readonly TimeSpan Rest = TimeSpan.FromMinutes(30);

    private static readonly DateTime Birth = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <param name="buys">False plays on with what the first day brought.</param>
    /// <returns>True when the player stayed ahead until he had won enough.</returns>
    public static bool Run(bool buys)
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-bench-").FullName;
        try
        {
            return Live(buys, folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static bool Live(bool buys, string folder)
    {
        const string key = "career";
        Log.Enabled = false;
        // Little memory brings the plainer maps, which are quickly made.
        using var world = new World(seed: 1, device: new DeviceInfo { MemoryMegabytes = 1000, AccountKey = key, Id = PlayerKey.Id(key) }) { UsesBackgroundWork = false };
        var player = new ScriptedPlayer(world) { Search = Search, Reaction = Reaction };
        var shopper = new Shopper(player);
        var rested = 0.0;
        GameClock.Elapsed = () => player.Played + rested;
        GameClock.SetServerTime(Birth);
        // The league's points, and with them the pay, are the server's.
        using var server = new NearServer(folder, new LifeClock(), key);
        world.Web.Transport = server;
        OnlineObjects.Build();
        Main.DoneLoadingNotifications = true;
        GameProgram.Start(world, "Duel");
        Main.SkipLessons();
        // Nothing asks the player on the way back.
        world.Settings.SetString("PlayerName", "Wren");
        Wait(player, () => Main.calledStartMain, "load");
        Main.instance.SetOrvikZozadiUserID(PlayerKey.Id(key));
        COrvikNetworkManager.instance.UpdateProfile();
        var day = -1;

        Console.WriteLine($"{"duels",5} {"won",5} {"wins",5} {"rank",5} {"level",5} {"gun",4} {"power",6} {"health",6} {"sway",6} {"league",6} {"coins",8}");
        var (won, worst) = (0, 100);
        for (var duel = 1; duel <= MostDuels && (duel == 1 || Main.playerStats.totalWins < WinsAhead); duel++)
        {
            Wait(player, () => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true }, "begin");
            Wait(player, () => MultiplayerScript.instance is { doonceresultsscreen: true }, "end");
            won += MultiplayerScript.instance.playerWonTheMatch ? 1 : 0;
            if (duel % DuelsInRow == 0)
            {
                var share = 100 * won / DuelsInRow;
                // As they were in the duel that has just ended.
                Console.WriteLine($"{duel,5} {share,4}% {Main.playerStats.totalWins,5} {Main.achievements.levelNumber,5} {Main.currentAILevel,5} {Main.currentEquippedGunId,4} "
                    + $"{Main.playerPower,6} {Main.playerMaxHealth,6} {MultiPlayerCamera.instance.xaxis,6:0.00} {COrvikPlayerProfile.instance.profileInfo.CurrentPoints,6} {Main.GetTotalCoins(),8}");
                (won, worst) = (0, Math.Min(worst, share));
            }

            // Every day begins with a new start of the game, which looks for the daily bonus.
            if (GameClock.Now.DayOfYear is var today && today != day)
                (day, Main.bonusClaimed) = (today, 0);
            LeaveDuel(player);
            if (logicScript.instance!.showDailyBonus.IsActive)
                logicScript.instance.handleDailyBonus();
            rested += Rest.TotalSeconds;
            if (buys)
                shopper.Shop();
            LookAtLeague(player);
            Wait(player, () => logicScript.instance!.OnAfterBattleClick(), "come again");
        }
        if (world.ErrorCount > 0)
            throw new InvalidOperationException($"{world.ErrorCount} errors in the career.");
        Log.Enabled = true;
        var isAhead = worst >= Ahead && Main.playerStats.totalWins >= WinsAhead;
        Console.WriteLine($"At worst {worst} % won of {DuelsInRow}, at least {Ahead} up to {WinsAhead} wins{(isAhead ? "" : "  MISSED")}");
        return isAhead;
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

    /// <summary>The way into a duel leads past the league's board, which brings the points.</summary>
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

    /// <summary>The servers live as fast as the player.</summary>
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

        public Task<HttpAnswer> Send(HttpCall call, CancellationToken cancel) =>
            Task.FromResult(Task.Run(() => _network.Send(call, cancel), cancel).GetAwaiter().GetResult());

        public void Dispose()
        {
            _network.Dispose();
            _host.DisposeAsync().AsTask().GetAwaiter().GetResult();
        }
    }
}
