using Vostrel.Engine;

namespace Vostrel.Game;

// Which level the next match is played on: new ones open with the games played, then they take turns.
public sealed partial class Main
{
    private const string SelectedOnce = "doOnceLevelSelection";

    public int[] levelIDs() => [SNOW_LEVEL, DESERT_LEVEL, INDUSTRY_LEVEL, RUINS_LEVEL, DOWNTOWN_LEVEL];

    public int[] levelIDsForGlory() => levelIDs();

    /// <summary>Chooses the player's level, once for each match.</summary>
    public void LevelSelection()
    {
        // A Glory room has its level, whatever was chosen for a duel that never began.
        if (Stored.GetInt(SelectedOnce) != 0 && !isGloryModeOn)
            return;

        if (isSinglePlayer)
            SelectAgainstComputer();
        else if (isPlayingWithFriend())
        {
            playerSelectedEnvironmentId = PlayWithFriendLevelID;
            Log.Write($"Level ID :: {playerSelectedEnvironmentId}");
        }
        else
            playerSelectedEnvironmentId = LadderLevel(playerStats.totalGamesPlayed) ?? NextInTurn("levelSequentialId", levelIDs());
        Stored.SetInt(SelectedOnce, 1);
    }

    /// <summary>Chooses the level of a Glory room that this device looks for.</summary>
    public int GetLevelSelectionIDForGlory()
    {
        var next = NextInTurn("levelSequentialIdGloryMode", levelIDsForGlory());
        return playerSelectedEnvironmentId = LadderLevel(playerStats.totalGamesPlayed) ?? next;
    }

    public int GetLevelSelectionForMission() => MISSION_LEVEL_1;

    /// <summary>The furthest mission that the player may play.</summary>
    public static int GetMissionLevel() => Stored.GetInt("MissionLevelUnlocked");

    private void SelectAgainstComputer()
    {
        // The turn moves on while new levels still open, so that not everybody's first turn is the same.
        var level = NextInTurn("levelSequentialId", levelIDs());
        if (!isGloryModeOn)
            level = LadderLevel(playerStats.totalGamesPlayed) ?? level;
        else if (isPlayingWithFriend())
            level = PlayWithFriendLevelID;
        else
            level = gloryRules.Level;
        playerSelectedEnvironmentId = level;
        SetLeveEnvironmentlId(level);
    }

    private static int NextInTurn(string key, int[] levels)
    {
        var turn = Stored.GetInt(key);
        if (turn < 0 || turn >= levels.Length)
            turn = 0;
        Stored.SetInt(key, turn + 1);
        return levels[turn];
    }

    /// <returns>The level that is new to a player of so many games; null once all are known.</returns>
    internal static int? LadderLevel(int games)
    {
        ReadOnlySpan<(int Games, int Level)> steps =
        [
            (GAMES_REQD_FOR_NEW_LEVEL, FIRST_FIVE_LEVEL_AFTER_TUTORIAL),
            (GAMES_REQD_FOR_NEW_LEVEL_2, SECOND_FIVE_LEVEL_AFTER_TUTORIAL),
            (GAMES_REQD_FOR_NEW_LEVEL_3, THIRD_FIVE_LEVEL_AFTER_TUTORIAL),
            (GAMES_REQD_FOR_NEW_LEVEL_4, FOURTH_FIVE_LEVEL_AFTER_TUTORIAL),
            (GAMES_REQD_FOR_NEW_LEVEL_5, FIFTH_FIVE_LEVEL_AFTER_TUTORIAL),
        ];
        var limit = 0;
        foreach (var (more, level) in steps)
        {
            limit += more;
            if (games < limit)
                return level;
        }
        return null;
    }
}
