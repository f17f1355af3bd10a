using Vostrel.Engine;

namespace Vostrel.Game;

// Which level the next match is played on: every few games a new one opens, and once all are open they take turns.
public sealed partial class Main
{
    public const int DESERT_LEVEL = 0;
    public const int SNOW_LEVEL = 1;
    public const int HARBOUR_LEVEL = 2;
    public const int INDUSTRY_LEVEL = 3;
    public const int RUINS_LEVEL = 4;
    public const int DOWNTOWN_LEVEL = 5;
    public const int MISSION_LEVEL_1 = 6;

    /// <summary>The player's level has been chosen, for the match that begins next.</summary>
    internal static bool IsLevelChosen
    {
        get => Stored.GetBool("doOnceLevelSelection");
        set => Stored.SetBool("doOnceLevelSelection", value);
    }

    /// <summary>The duel levels in the order of their rotation, which begins with snow.</summary>
    public int[] levelIDs() => [SNOW_LEVEL, .. Levels.Duels.Select(level => level.Id).Where(id => id != SNOW_LEVEL)];

    public int[] levelIDsForGlory() => levelIDs();

    /// <summary>Chooses the player's level, once for each match.</summary>
    public void LevelSelection()
    {
        if (IsLevelChosen)
            return;

        if (isSinglePlayer)
            SelectAgainstComputer();
        else if (isPlayingWithFriend())
        {
            playerSelectedEnvironmentId = PlayWithFriendLevelID;
            Log.Write($"Level ID :: {playerSelectedEnvironmentId}");
        }
        else
        {
            var isNew = Stored.GetInt("PlayerGamesPlayedCtr") < GamesForAllLevels();
            playerSelectedEnvironmentId = (isNew ? LadderLevel(playerStats.totalGamesPlayed) : null) ?? NextInTurn("levelSequentialId", levelIDs());
        }
        IsLevelChosen = true;
    }

    /// <summary>Chooses the level of a Glory room that this device opens.</summary>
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
        // The rotation moves on while levels are still being unlocked, so that players don't all begin it with the same one.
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

    private static int GamesForAllLevels() =>
        GAMES_REQD_FOR_NEW_LEVEL + GAMES_REQD_FOR_NEW_LEVEL_2 + GAMES_REQD_FOR_NEW_LEVEL_3 + GAMES_REQD_FOR_NEW_LEVEL_4 + GAMES_REQD_FOR_NEW_LEVEL_5;

    /// <returns>The level that is new to a player who has played this many games; null once all are known.</returns>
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
