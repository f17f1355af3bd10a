namespace Vostrel.Game;

// How good the computer opponent is, by its level.
// Balance.cs overrides nextKillTimeArray, opponentHealthArray, opponentPowerArray and reloadTimeArray. Its aim is in BotAI.Shooting.cs.
public sealed partial class Main
{
    /// <summary>Seconds until the first shot of a round, before what BotAI.NextKillTimeVer2 adds.</summary>
    public static int[] nextKillTimeArray =
    [
        12, 11, 15, 14, 10, 9, 8, 8, 8, 8, 11, 10, 10, 10, 9, 8, 8, 8, 8, 8, 8, 7, 7, 7, 7,
    ];

    public static int[] opponentHealthArray =
    [
        95, 100, 95, 95, 95, 90, 100, 110, 115, 120, 110, 110, 110, 115, 120, 130, 140, 150, 160, 170, 180, 190, 200, 225, 250,
    ];

    public static int[] opponentPowerArray =
    [
        100, 100, 100, 100, 110, 90, 100, 110, 115, 120, 110, 110, 110, 115, 120, 130, 140, 150, 160, 170, 180, 190, 200, 225, 250,
    ];

    /// <summary>Seconds between two shots, until the magazine is empty.</summary>
    public static float[] fireRateArray =
    [
        2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 2, 1, 1, 0.5f,
    ];

    /// <summary>Seconds to reload, before the additions below.</summary>
    public static int[] reloadTimeArray =
    [
        9, 9, 9, 8, 8, 8, 8, 8, 8, 7, 7, 5, 6, 6, 6, 5, 5, 5, 5, 4, 4, 4, 4, 3, 3,
    ];

    /// <summary>Rounds in the opponent's magazine.</summary>
    public static int[] capacityArray =
    [
        1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 2, 2, 2, 2, 3, 3, 3, 3, 3,
    ];

    // Additions to the computer opponent's reload time, by the player's wins.
    public static int aiDiffControlWinsVal1 = 10;
    public static int aiDiffControlWinsVal2 = 30;
    public static int aiDiffControlWinsVal3 = 60;
    public static int aiDiffControlWinsVal1minRand = 3;
    public static int aiDiffControlWinsVal1maxRand = 3;
    public static int aiDiffControlWinsVal2minRand = 3;
    public static int aiDiffControlWinsVal2maxRand = 3;
    public static int aiDiffControlWinsVal3minRand = 3;
    public static int aiDiffControlWinsVal3maxRand = 3;
    public static int aiDiffControlWinsValLastminRand = 3;
    public static int aiDiffControlWinsValLastmaxRand = 3;

    // Additions by the opponent's stance and the field of view of the player's scope.
    public static int crouchDiffFovVal = 5;
    public static int proneDiffFovVal = 5;
    public static int standDiffFovVal = 5;
    public static int crouchDiffFovValGreaterminRand = 1;
    public static int crouchDiffFovValGreatermaxRand = 6;
    public static int proneDiffFovValGreaterminRand = 1;
    public static int proneDiffFovValGreatermaxRand = 9;
    public static int standDiffFovValGreaterminRand = 1;
    public static int standDiffFovValGreatermaxRand = 6;
    public static int crouchDiffFovValLessminRand = 1;
    public static int crouchDiffFovValLessmaxRand = 4;
    public static int proneDiffFovValLessminRand = 1;
    public static int proneDiffFovValLessmaxRand = 6;

    // In a few matches, at random, the reload is faster.
    public static int randDifficultyBumpUpminRand = 0;
    public static int randDifficultyBumpUpmaxRand = 10;
    public static int randDifficultyBumpUpProbabilityNumber = 5;
    public static int randDifficultyBumpUpMinusRTTime = 7;

    /// <summary>A table's entry for a level of the computer opponent; the last one also serves every level beyond.</summary>
    public static T ForLevel<T>(T[] table, int level) => table[Math.Clamp(level, 0, table.Length - 1)];
}
