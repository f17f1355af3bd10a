namespace Vostrel.Game;

// The five guns: what they cost, what they can do, and what each upgrade adds.
// Balance.cs overrides GunsCost, gunLockLevels, GunsUpgradeCostData, the Scott's power in GunDefaultValues, and how many matches
// scopes and steadiness last.
public sealed partial class Main
{
    public const int GUN_AP = 0;
    public const int GUN_SSX = 1;
    public const int GUN_MM = 2;
    public const int GUN_WM = 3;
    public const int GUN_T7 = 4;

    // Older names of the same guns.
    public const int GUN_SVD = GUN_AP;
    public const int GUN_AS50 = GUN_SSX;
    public const int GUN_DSR50 = GUN_MM;
    public const int GUN_MS11 = GUN_WM;
    public const int GUN_MS200 = GUN_T7;

    public const int BARREL = 0;
    public const int SCOPE = 1;
    public const int BULLET = 2;
    public const int CLIP = 3;
    public const int SKIN = 4;

    public const int POWER = 0;
    public const int STABILTY = 1;
    public const int ZOOM = 2;
    public const int CAPACITY = 3;
    public const int RELOAD_TIME = 4;
    public const int FIRE_RATE = 5;

    internal const int NumGuns = 5;
    internal const int NumParts = 5;
    internal const int NumUpgradeableParts = 4;
    internal const int MaxUpgradeLevels = 12;
    internal const int NumParameters = 6;
    internal const int NumSkins = 3;

    /// <summary>Coins, but cash for the Marksman and the T7.</summary>
    public static int[] GunsCost = [5000, 20000, 620, 80000, 1260];

    /// <summary>Rank number from which each gun can be bought.</summary>
    public static int[] gunLockLevels = [0, 4, 5, 11, 17];

    /// <summary>A gun without upgrades: power, stability, zoom, rounds, seconds to reload, seconds between shots.</summary>
    public static float[,] GunDefaultValues =
    {
        { 100, 35, 1.2f, 1, 5, 2 },
        { 90, 30, 1.5f, 2, 3, 1 },
        { 150, 55, 3.2f, 1, 5, 2.5f },
        { 200, 40, 4.2f, 2, 3.5f, 2 },
        { 250, 70, 3.5f, 4, 2.5f, 1 },
    };

    /// <summary>What owning a level of a part adds, by gun, part, level and parameter.</summary>
    public static float[,,,] GunParameters = CreateGunParameters();

    /// <summary>Coins for each level of a part, by gun; for the skins, cash for each of the three.</summary>
    public static int[,,] GunsUpgradeCostData = CreateUpgradeCosts();

    /// <summary>Seconds that a skin is rented for, by gun and skin. Only the first gun's row is used, for every gun.</summary>
    public static int[,] GunSkinTimer = ForEveryGun(21600, 86400, 259200);

    /// <summary>Extra experience of an active skin in percent, by gun and skin. Only the first gun's row is used, for every gun.</summary>
    public static int[,] GunSkinPercentage = ForEveryGun(30, 30, 30);

    /// <summary>Without an effect: <see cref="Gun.InHand"/> places a soldier's gun. By gun and stance: x, y, z.</summary>
    public static float[,,] GunPositions =
    {
        { { 0.115f, 1.444f, 0.614f }, { 0.109f, 0.86f, 0.626f }, { 0.09f, 0.36f, 1.01f } },
        { { 0.14f, 0.32f, 0.01f }, { 0.14f, 0.32f, 0.01f }, { 0.14f, 0.32f, 0.01f } },
        { { 0.129f, 0.452f, 0.605f }, { 0.085f, 0.86f, 0.671f }, { 0.09f, 0.36f, 1.01f } },
        { { 0.116f, 1.419f, 0.578f }, { 0.075f, 0.86f, 0.633f }, { 0.09f, 0.36f, 0.948f } },
        { { 0.096f, 1.03f, 0.626f }, { 0.096f, 0.86f, 0.626f }, { 0.088f, 0.425f, 1.121f } },
    };

    /// <summary>Lowest and highest field of view of each gun's scope, in pairs.</summary>
    public static float[] minMaxFOVForGuns = [2, 8, 2, 7.5f, 2, 7, 2, 6.5f, 2, 6];

    // By scope level: how many won matches the scope lasts, and how many matches the steadiness.
    public static int[] scopeMaxFOVMatchesZuzozure = [15, 17, 19, 38];
    public static int[] scopeMaxFOVMatchesScott = [18, 20, 22, 24, 26, 52];
    public static int[] scopeMaxFOVMatchesMarksman = [21, 23, 25, 27, 29, 31, 33, 66];
    public static int[] scopeMaxFOVMatchesVozuveza = [24, 26, 28, 30, 32, 34, 36, 38, 40, 80];
    public static int[] scopeMaxFOVMatchesT7 = [27, 29, 31, 33, 35, 37, 39, 41, 43, 45, 47, 49, 98];
    public static int[] stabilityMaxMatchesZuzozure = [.. scopeMaxFOVMatchesZuzozure];
    public static int[] stabilityMaxMatchesScott = [.. scopeMaxFOVMatchesScott];
    public static int[] stabilityMaxMatchesMarksman = [.. scopeMaxFOVMatchesMarksman];
    public static int[] stabilityMaxMatchesVozuveza = [.. scopeMaxFOVMatchesVozuveza];
    public static int[] stabilityMaxMatchesT7 = [.. scopeMaxFOVMatchesT7];

    // Semi-axes of the ellipse on which the scope sways, with a fresh gun and with a worn one.
    public static float stabilityMinXAxisVal = 0.2f;
    public static float stabilityMaxXAxisVal = 0.5f;
    public static float stabilityMinYAxisVal = 0.2f;
    public static float stabilityMaxYAxisVal = 0.6f;

    /// <summary>Slows the sway of a T7 that has its last level.</summary>
    public static float maxUpgradeT7RotationSpeed = 0.5f;

    /// <summary>How many levels each part of a gun has.</summary>
    public static int GunUpgradeLevelCount(int gun) => Guns.Find(gun)?.Levels ?? 0;

    private static float[,,,] CreateGunParameters()
    {
        var table = new float[NumGuns, NumUpgradeableParts, MaxUpgradeLevels, NumParameters];
        Gain(GUN_AP, BARREL, POWER, 4, 5, 6);
        Gain(GUN_AP, BARREL, STABILTY, 3, 3, 4);
        Gain(GUN_AP, SCOPE, ZOOM, 0.3f, 0.4f, 0.3f);
        Gain(GUN_AP, BULLET, POWER, 3, 5, 7);
        Gain(GUN_AP, CLIP, CAPACITY, 1, 0, 1);
        Gain(GUN_AP, CLIP, RELOAD_TIME, 0, -2, 0);
        Gain(GUN_AP, CLIP, FIRE_RATE, -0.25f, 0, -0.25f);

        Gain(GUN_SSX, BARREL, POWER, 4, 6, 7, 8, 10);
        Gain(GUN_SSX, BARREL, STABILTY, 2, 3, 4, 5, 6);
        Gain(GUN_SSX, SCOPE, ZOOM, 0.3f, 0.3f, 0.3f, 0.3f, 0.3f);
        Gain(GUN_SSX, BULLET, POWER, 4, 6, 7, 8, 10);
        Gain(GUN_SSX, CLIP, CAPACITY, 1, 0, 1, 0, 1);
        Gain(GUN_SSX, CLIP, RELOAD_TIME, 0, -0.75f, 0, -0.75f, 0);
        Gain(GUN_SSX, CLIP, FIRE_RATE, 0, 0, -0.25f, 0, 0);

        Gain(GUN_MM, BARREL, POWER, 4, 5, 6, 8, 8, 9, 10);
        Gain(GUN_MM, BARREL, STABILTY, 2, 2, 2, 2, 2, 2, 3);
        Gain(GUN_MM, SCOPE, ZOOM, 0.2f, 0.2f, 0.2f, 0.2f, 0.2f, 0.3f, 0.3f);
        Gain(GUN_MM, BULLET, POWER, 4, 5, 6, 8, 8, 9, 10);
        Gain(GUN_MM, CLIP, CAPACITY, 0, 0, 1, 0, 0, 1, 0);
        Gain(GUN_MM, CLIP, RELOAD_TIME, -0.5f, -0.5f, 0, -0.5f, -0.5f, 0, 0);
        Gain(GUN_MM, CLIP, FIRE_RATE, 0, 0, 0, 0, -0.5f, 0, -0.5f);

        Gain(GUN_WM, BARREL, POWER, 2, 3, 4, 5, 6, 6, 7, 8, 9);
        Gain(GUN_WM, BARREL, STABILTY, 2, 3, 4, 5, 6, 6, 7, 8, 9);
        Gain(GUN_WM, SCOPE, ZOOM, 0.2f, 0.2f, 0.2f, 0.2f, 0.2f, 0.2f, 0.2f, 0.3f, 0.3f);
        Gain(GUN_WM, BULLET, POWER, 2, 3, 4, 5, 6, 6, 7, 8, 9);
        Gain(GUN_WM, CLIP, CAPACITY, 1, 0, 1, 0, 1, 0, 1, 0, 1);
        Gain(GUN_WM, CLIP, RELOAD_TIME, 0, -0.6f, 0, -0.6f, 0, -0.6f, 0, -0.7f, 0);
        Gain(GUN_WM, CLIP, FIRE_RATE, 0, -0.5f, 0, 0, 0, -0.5f, 0, 0, 0);

        Gain(GUN_T7, BARREL, POWER, 2, 2, 3, 3, 4, 4, 4, 5, 5, 5, 6, 7);
        Gain(GUN_T7, BARREL, STABILTY, 2, 2, 2, 2, 2, 2, 3, 3, 3, 3, 3, 3);
        Gain(GUN_T7, SCOPE, ZOOM, 0.3f, 0.3f, 0.3f, 0.3f, 0.3f, 0.3f, 0.3f, 0.3f, 0.3f, 0.3f, 0.3f, 0.4f);
        Gain(GUN_T7, BULLET, POWER, 2, 2, 3, 3, 4, 4, 4, 5, 5, 5, 6, 7);
        Gain(GUN_T7, CLIP, CAPACITY, 0, 0, 1, 0, 0, 1, 0, 0, 1, 0, 0, 1);
        Gain(GUN_T7, CLIP, RELOAD_TIME, -0.25f, -0.25f, 0, -0.25f, -0.25f, 0, -0.25f, 0, 0, -0.25f, -0.25f, 0);
        Gain(GUN_T7, CLIP, FIRE_RATE, 0, -0.1f, 0, 0, -0.1f, 0, 0, -0.1f, 0, -0.1f, -0.1f, 0);
        return table;

        void Gain(int gun, int part, int parameter, params ReadOnlySpan<float> levels)
        {
            for (var level = 0; level < levels.Length; level++)
                table[gun, part, level, parameter] = levels[level];
        }
    }

    private static int[,,] CreateUpgradeCosts()
    {
        var table = new int[NumGuns, NumParts, MaxUpgradeLevels];
        Cost(GUN_AP, BARREL, 500, 1500, 5000);
        Cost(GUN_AP, SCOPE, 700, 1200, 4000);
        Cost(GUN_AP, BULLET, 550, 1500, 4500);
        Cost(GUN_AP, CLIP, 4000, 6000, 8000);

        Cost(GUN_SSX, BARREL, 1000, 5000, 8000, 8800, 9680);
        Cost(GUN_SSX, SCOPE, 800, 2400, 6000, 6600, 7260);
        Cost(GUN_SSX, BULLET, 1000, 4500, 7000, 9100, 11830);
        Cost(GUN_SSX, CLIP, 6000, 8000, 15000, 16500, 18150);

        Cost(GUN_MM, BARREL, 1500, 7500, 12000, 14400, 17280, 20736, 24883);
        Cost(GUN_MM, SCOPE, 1200, 3000, 7500, 9000, 10800, 12960, 15552);
        Cost(GUN_MM, BULLET, 1500, 7500, 12000, 14400, 17280, 20736, 24883);
        Cost(GUN_MM, CLIP, 10000, 13000, 18000, 21600, 25920, 31104, 37325);

        Cost(GUN_WM, BARREL, 3000, 10000, 15000, 19500, 25350, 32955, 42842, 55694, 72402);
        Cost(GUN_WM, SCOPE, 2500, 5000, 10000, 13000, 16900, 21970, 28561, 37129, 48268);
        Cost(GUN_WM, BULLET, 3000, 10000, 15000, 19500, 25350, 32955, 42842, 55694, 72402);
        Cost(GUN_WM, CLIP, 20000, 23500, 26000, 33800, 43940, 57122, 74259, 96536, 125497);

        Cost(GUN_T7, BARREL, 5000, 15000, 25000, 35000, 49000, 68600, 96040, 134456, 188238, 263534, 368947, 516526);
        Cost(GUN_T7, SCOPE, 4000, 8000, 15000, 21000, 29400, 41160, 57624, 80674, 112943, 158120, 221368, 309916);
        Cost(GUN_T7, BULLET, 5000, 12000, 20000, 28000, 39200, 54880, 76832, 107565, 150591, 210827, 295158, 413221);
        Cost(GUN_T7, CLIP, 23000, 25000, 28000, 39200, 54880, 76832, 107565, 150591, 210827, 295158, 413221, 578509);

        for (var gun = 0; gun < NumGuns; gun++)
            Cost(gun, SKIN, 30, 75, 125);
        return table;

        void Cost(int gun, int part, params ReadOnlySpan<int> levels)
        {
            for (var level = 0; level < levels.Length; level++)
                table[gun, part, level] = levels[level];
        }
    }

    private static int[,] ForEveryGun(params ReadOnlySpan<int> skins)
    {
        var table = new int[NumGuns, NumSkins];
        for (var gun = 0; gun < NumGuns; gun++)
        {
            for (var skin = 0; skin < NumSkins; skin++)
                table[gun, skin] = skins[skin];
        }
        return table;
    }
}
