using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The computer opponent, made up as somebody about as good as the player.</summary>
internal static class BotProfile
{
    public static void Write()
    {
        var random = World.Current.Random;
        var (rank, games, wins) = (Main.achievements.levelNumber, Main.playerStats.totalGamesPlayed, Main.playerStats.totalWins);
        Main.dataReceived = true;
        Main.opponentName = BotNames.Any(random);
        Main.opponentLevelNumber = rank == 0 ? 0 : random.Range(rank - 1, rank + 1);
        Main.opponentTotalPlayed = games <= 10 ? random.Range(8, 10) : random.Range(games - 5, games + 10);
        Main.opponentTotalWins = random.Range(wins <= 10 ? 1 : wins - 5, Main.opponentTotalPlayed);
        Main.opponentTotalKills = 2 * Main.opponentTotalWins;
        Main.opponentSelectedGunId = MultiplayerScript.GunOfComputer(Main.currentAILevel);
    }
}
