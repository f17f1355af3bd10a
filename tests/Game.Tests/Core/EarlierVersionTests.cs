namespace Vostrel.Game.Tests;

public sealed class EarlierVersionTests
{
    /// <summary>
    /// The first version's saved game of an experienced player. Never change the names here: players have such saved games,
    /// and lose whatever a later version looks for under another name.
    /// </summary>
    private static readonly Dictionary<string, int> FirstSavedGame = new()
    {
        ["totalCoins"] = 295750,
        ["totalCash"] = 365,
        ["totalXP"] = 93095,
        ["levelNumber"] = 12,
        ["totalPills"] = 3,
        ["totalThermalOwned"] = 6,
        ["GunsOwned0"] = 1,
        ["GunsOwned1"] = 1,
        ["GunsOwned2"] = 1,
        ["currentGunId"] = 2,
        ["currentEquippedGunId"] = 2,
        ["Gun0BarrelUpgrade0"] = 1,
        ["Gun0ScopeUpgrade0"] = 1,
        ["Gun2BarrelUpgrade0"] = 1,
        ["Gun2ScopeUpgrade0"] = 1,
        ["ArmorHeadUpgrade0"] = 1,
        ["MissionLevelUnlocked"] = 4,
        ["totalWins"] = 10,
        ["totalGamesPlayed"] = 11,
        ["tutorialOn"] = 1,
        ["buyRifleTutorialDone"] = 1,
        ["buyUpgradeTutorialDone"] = 1,
        ["scopeTutorialIsActivated"] = 1,
    };

    [Fact]
    public void ASavedGameOfTheFirstVersionKeepsAllThatItHolds()
    {
        using var run = new GameRun(prepare: settings =>
        {
            foreach (var (key, value) in FirstSavedGame)
                settings.SetInt(key, value);
        });

        Assert.Equal((295750, 365, 93095, 12), (Main.GetTotalCoins(), Main.GetTotalCash(), Main.GetTotalXP(), Main.achievements.levelNumber));
        Assert.Equal((3, 6, 4), (Main.GetTotalPills(), Main.GetTotalThermalOwned(), Main.GetMissionLevel()));
        Assert.Equal((10, 11), (Main.playerStats.totalWins, Main.playerStats.totalGamesPlayed));
        Assert.Equal([1, 1, 1, 0, 0], Main.GunsOwned);
        Assert.Equal(2, Main.currentEquippedGunId);
        Assert.Equal(4, Main.GunsOwnedData.Cast<int>().Count(level => level == 1));
        Assert.Equal(1, run.Main.ArmorOwnedData[0, Main.HEAD_UPGRADE]);
        Assert.False(Main.tutorialOn || Main.buyRifleTutorialOn || Main.buyUpgradeTutorialOn || Main.scopeTutorialOn);
    }
}
