namespace Vostrel.Game;

// Who the player is up against, and how much the game helps.
public sealed partial class Main
{
    public static string opponentName = "";
    public static int opponentTotalWins;
    public static int opponentTotalPlayed;
    public static int opponentTotalKills;

    /// <summary>The opponent's rank, counted from 0.</summary>
    public static int opponentLevelNumber = 1;

    public static int opponentSelectedGunId;
    public static int opponentSelectedEnvironmentId;
    public static int playerSelectedEnvironmentId;

    /// <summary>Upgrades of the opponent's gun, by part and level; 1 is owned.</summary>
    public static ref int[,] OpponentGunsOwnedData => ref _match.OpponentGunsOwnedData;

    /// <summary>The opponent's armour, by level and piece; 1 is owned.</summary>
    public static ref int[,] OpponentArmorOwnedData => ref _match.OpponentArmorOwnedData;

    /// <summary>Stand, crouch, prone. The opponent takes the last one that is 1.</summary>
    public static ref int[] OpponentStanceOwned => ref _match.OpponentStanceOwned;

    /// <summary>The mode with the most help, for players with few wins.</summary>
    public static bool thirtythreeOn;

    /// <summary>The mode with some help, for players with a few more wins.</summary>
    public static bool sixtySixOn;

    /// <summary>Matches played with the most help.</summary>
    public static int userHelpMatchCount;

    /// <summary>Matches played with some help.</summary>
    public static int userHelpMatchCount66;

    /// <summary>Position in the level's sequence of play areas: the opponent's, once his hello has arrived.</summary>
    public static int lockPlaneID;

    /// <summary>Twice the number of the play area.</summary>
    public static int areaIdForAngles;
    public static int cameraAreaAngle = -1;
    public static float lockPlaneLeftX;
    public static int lockPlaneRightX;

    /// <summary>Difficulty of the computer opponent. It has no upper limit, so its tables are read through ForLevel.</summary>
    public static int currentAILevel;

    public static int last3MatchesWinCount;
    public static int last3MatchesLoseCount;
}
