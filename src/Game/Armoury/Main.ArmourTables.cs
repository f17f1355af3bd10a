namespace Vostrel.Game;

// Armour, stances and accessories: what they cost and what they do.
// Balance.cs overrides ArmorCost, and in ArmorData what guards let through.
public sealed partial class Main
{
    public const int HEAD_UPGRADE = 0;
    public const int BODY_UPGRADE = 1;
    public const int HAND_UPGRADE = 2;

    // The same pieces, as the hit code calls them.
    public const int Armor_HEAD = HEAD_UPGRADE;
    public const int Armor_BODY = BODY_UPGRADE;
    public const int Armor_LIMBS = HAND_UPGRADE;

    public const int NUM_HEALTH_UPGRADES = 10;

    public const int STANCE_STAND = 0;
    public const int STANCE_CROUCH = 1;
    public const int STANCE_PRONE = 2;

    public const int THERMAL_ACCESSORY = 0;
    public const int INTEL_ACCESSORY = 1;
    public const int SPOTTER_ACCESSORY = 2;

    internal const int NumArmorPieces = 3;

    /// <summary>Cash to rent a stance; standing is free.</summary>
    public static int[] StanceCost = [300, 30, 120];

    /// <summary>Seconds that a rented stance lasts.</summary>
    public static int[] StanceTimer = [0, 21600, 86400];

    /// <summary>Coins for thermal, intel and spotter.</summary>
    public static int[] AccessoriesCost = [5000, 5000, 30000];

    /// <summary>By level: the health that head, body and limbs armour add, then the percentage of a shot's power that each lets through.</summary>
    public static int[,] ArmorData =
    {
        { 6, 6, 6, 94, 70, 48 },
        { 8, 8, 8, 92, 68, 46 },
        { 10, 10, 10, 90, 66, 44 },
        { 10, 12, 10, 88, 64, 42 },
        { 12, 12, 12, 86, 62, 40 },
        { 12, 12, 12, 84, 60, 38 },
        { 12, 14, 12, 82, 58, 36 },
        { 14, 14, 14, 80, 56, 34 },
        { 16, 16, 14, 78, 54, 32 },
        { 18, 18, 16, 76, 52, 30 },
    };

    /// <summary>Coins by level and piece; every piece costs the same.</summary>
    public static int[,] ArmorCost = CreateArmorCosts(2500, 5000, 10000, 13000, 16900, 21970, 28561, 37129, 48268, 62749);

    // How many levels of a piece can be bought, by rank number.
    public static int[] helmetRankLockLevel = [2, 2, 3, 3, 3, 6, 6, 6, 7, 7, 7, 7, 8, 8, 8, 8, 8, 9, 9, 9, 10, 10, 10];
    public static int[] vestsRankLockLevel = [2, 2, 2, 2, 2, 5, 6, 6, 6, 6, 7, 7, 7, 7, 8, 8, 8, 8, 9, 9, 9, 10, 10];
    public static int[] guardsRankLockLevel = [1, 1, 1, 2, 3, 5, 5, 6, 6, 6, 6, 6, 6, 7, 7, 7, 8, 8, 8, 9, 9, 9, 10];

    private static int[,] CreateArmorCosts(params ReadOnlySpan<int> levels)
    {
        var table = new int[NUM_HEALTH_UPGRADES, NumArmorPieces];
        for (var level = 0; level < NUM_HEALTH_UPGRADES; level++)
        {
            for (var piece = 0; piece < NumArmorPieces; piece++)
                table[level, piece] = levels[level];
        }
        return table;
    }
}
