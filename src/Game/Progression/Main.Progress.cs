namespace Vostrel.Game;

// How many games or wins unlock something new, or end the help for beginners.
public sealed partial class Main
{
    // Levels open in this order. A new player plays each for as many games as its count below, and then the next one opens.
    public static int FIRST_FIVE_LEVEL_AFTER_TUTORIAL = DESERT_LEVEL;
    public static int SECOND_FIVE_LEVEL_AFTER_TUTORIAL = SNOW_LEVEL;
    public static int THIRD_FIVE_LEVEL_AFTER_TUTORIAL = INDUSTRY_LEVEL;
    public static int FOURTH_FIVE_LEVEL_AFTER_TUTORIAL = RUINS_LEVEL;
    public static int FIFTH_FIVE_LEVEL_AFTER_TUTORIAL = DOWNTOWN_LEVEL;
    public static int GAMES_REQD_FOR_NEW_LEVEL = 5;
    public static int GAMES_REQD_FOR_NEW_LEVEL_2 = 5;
    public static int GAMES_REQD_FOR_NEW_LEVEL_3 = 5;
    public static int GAMES_REQD_FOR_NEW_LEVEL_4 = 5;
    public static int GAMES_REQD_FOR_NEW_LEVEL_5 = 5;

    /// <summary>Wins up to which the easier help mode is on.</summary>
    public static int thirtythreeWinMatchesCount = 20;

    /// <summary>Wins up to which the second help mode is on.</summary>
    public static int sixtysixWinMatchesCount = 40;

    public static int winsUntilWind = 5;
    public static int winsUntilScopeTutorial = 7;

    /// <summary>Games until daily missions begin to count.</summary>
    public static int numMatchesActivateAchievemnts = 3;

    /// <summary>How long a set of daily missions lasts.</summary>
    public static int missionTimeInSeconds = 86400;

    // The first limit that the wins are below picks the strength of the wind.
    public static int[] windDifficultyWinsMatchesTutorial = [8, 15, 10000];
    public static int[] windDifficultyAfterTutorial = [1, 2, 3];

    /// <summary>For this many games, duels against the computer have fixed spawn points on desert and snow, and the view starts straight ahead.</summary>
    public int easyPositionNumberMatchCount = 5;

    /// <summary>After those, and until this many games, duels against the computer on snow use only a few spawn points.</summary>
    public int snowLevelPositionEasy = 10;
    public int rifleBuyTutorialLevelId = SNOW_LEVEL;
}
