using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Begins a duel against the computer, as its versus screen hands it over.</summary>
public static class DuelStart
{
    // The computer plays under the name of a player.
    private static readonly string[] Names =
    [
        "Halvard", "Mirek", "Ossian", "Kestrel", "Tamsin", "Yorick", "Dario", "Lumi", "Borislav", "Ines", "Corvin", "Sable",
        "Anselm", "Rook", "Petra", "Ivo", "Marlow", "Zofia", "Thorne", "Quill", "Edda", "Jarek", "Noor", "Falk",
    ];

    public static void AgainstComputer()
    {
        // A player who goes straight to a duel does without the lessons.
        Main.tutorialOn = Main.tutorialFirstPlayOn = Main.tutorialFirstPlayOnEnd = false;
        Main.buyRifleTutorialOn = Main.buyUpgradeTutorialOn = Main.showWindDistancetutorial = false;
        Main.instance.isGloryModeOn = false;
        Main.MissionBasedGamePlay = false;

        MeetComputer();
        Main.isLoadingOn = true;
        Main.singlePlayerMatchOn = false;
        Main.SetSinglePlayer(true);
        Main.waitTimerVersusScreen = 0;
        Main.logEvent("SingleplayerMatch");
        SceneChange.To("MultiPlayer");
    }

    /// <summary>Makes up somebody about as good as the player.</summary>
    private static void MeetComputer()
    {
        var random = World.Current.Random;
        var (rank, games, wins) = (Main.achievements.levelNumber, Main.playerStats.totalGamesPlayed, Main.playerStats.totalWins);
        Main.dataReceived = true;
        Main.opponentName = Names[random.Range(0, Names.Length)];
        Main.opponentLevelNumber = rank == 0 ? 0 : random.Range(rank - 1, rank + 1);
        Main.opponentTotalPlayed = games <= 10 ? random.Range(8, 10) : random.Range(games - 5, games + 10);
        Main.opponentTotalWins = random.Range(wins <= 10 ? 1 : wins - 5, Main.opponentTotalPlayed);
        Main.opponentTotalKills = 2 * Main.opponentTotalWins;
    }
}
