using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>
/// A player's life from the first duel on, one session through: a duel against the computer, the menu, the next one.
/// Its table tells whether guns and opponents keep pace with each other.
/// </summary>
internal static class CareerBench
{
    private const int Duels = 100;
    private const int DuelsInRow = 10;

    /// <summary>Seconds until the player has found the opponent. At once, as the script could, nearly every duel is won.</summary>
    private const float Search = 14;

    /// <summary>Between two duels, so that energy is back and what was bought is ready.</summary>
    private static readonly TimeSpan Rest = TimeSpan.FromHours(4);

    /// <param name="buy">Spends the player's money, in the menu after each duel.</param>
    public static void Play(Action buy)
    {
        Log.Enabled = false;
        // Little memory brings the plainer maps, which are quickly made.
        using var world = new World(seed: 1, device: new DeviceInfo { MemoryMegabytes = 1000 }) { UsesBackgroundWork = false };
        var player = new ScriptedPlayer(world) { Search = Search };
        var rested = 0.0;
        GameClock.Elapsed = () => player.Played + rested;
        GameClock.SetServerTime(new DateTime(2030, 1, 1));
        GameProgram.Start(world, "Duel");
        // Nothing asks the player on the way back.
        world.Settings.SetString("PlayerName", "Wren");
        Main.bonusClaimed = 2;

        Console.WriteLine($"{"duels",5} {"won",5} {"wins",5} {"level",5} {"gun",4} {"power",6} {"sway",6} {"coins",8}");
        var won = 0;
        for (var duel = 1; duel <= Duels; duel++)
        {
            Wait(player, () => MultiplayerScript.instance.Alive() is { doonceloadAfterABSuccess: true }, "begin");
            Wait(player, () => MultiplayerScript.instance is { doonceresultsscreen: true }, "end");
            won += MultiplayerScript.instance.playerWonTheMatch ? 1 : 0;
            if (duel % DuelsInRow == 0)
            {
                // As they were in the duel that has just ended.
                Console.WriteLine($"{duel,5} {100 * won / DuelsInRow,4}% {Main.playerStats.totalWins,5} {Main.currentAILevel,5} {Main.currentEquippedGunId,4} "
                    + $"{Main.playerPower,6} {MultiPlayerCamera.instance.xaxis,6:0.00} {Main.GetTotalCoins(),8}");
                won = 0;
            }

            MultiplayerScript.instance.handleResultsPanelNext();
            Wait(player, () => logicScript.instance.Alive() != null && !Main.isLoadingOn, "lead back to the menu");
            rested += Rest.TotalSeconds;
            buy();
            logicScript.instance!.OnAfterBattleClick();
        }
        if (world.ErrorCount > 0)
            throw new InvalidOperationException($"{world.ErrorCount} errors in the career.");
        Log.Enabled = true;
    }

    private static void Wait(ScriptedPlayer player, Func<bool> happened, string what)
    {
        if (!player.Until(happened))
            throw new InvalidOperationException($"The duel did not {what}.");
    }
}
