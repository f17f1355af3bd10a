namespace Vostrel.Game;

// Everything that takes time to be ready, by its number: how long, what it costs to have it at once, and its name.
// Balance.cs overrides TimeDateData and PremiumCurrencyData.
public static partial class UpgradeTimers
{
    /// <summary>Running and finished upgrades are stored by these numbers, also in profiles, so a new one mustn't move the others.</summary>
    public enum UpgradeTimerEnums
    {
        GUN1_SCOPE1, GUN1_SCOPE2, GUN1_SCOPE3,
        GUN2_SCOPE1, GUN2_SCOPE2, GUN2_SCOPE3, GUN2_SCOPE4, GUN2_SCOPE5,
        GUN3_SCOPE1, GUN3_SCOPE2, GUN3_SCOPE3, GUN3_SCOPE4, GUN3_SCOPE5, GUN3_SCOPE6, GUN3_SCOPE7,
        GUN4_SCOPE1, GUN4_SCOPE2, GUN4_SCOPE3, GUN4_SCOPE4, GUN4_SCOPE5, GUN4_SCOPE6, GUN4_SCOPE7, GUN4_SCOPE8, GUN4_SCOPE9,
        GUN5_SCOPE1, GUN5_SCOPE2, GUN5_SCOPE3, GUN5_SCOPE4, GUN5_SCOPE5, GUN5_SCOPE6, GUN5_SCOPE7, GUN5_SCOPE8, GUN5_SCOPE9, GUN5_SCOPE10, GUN5_SCOPE11, GUN5_SCOPE12,

        GUN1_BARREL1, GUN1_BARREL2, GUN1_BARREL3,
        GUN2_BARREL1, GUN2_BARREL2, GUN2_BARREL3, GUN2_BARREL4, GUN2_BARREL5,
        GUN3_BARREL1, GUN3_BARREL2, GUN3_BARREL3, GUN3_BARREL4, GUN3_BARREL5, GUN3_BARREL6, GUN3_BARREL7,
        GUN4_BARREL1, GUN4_BARREL2, GUN4_BARREL3, GUN4_BARREL4, GUN4_BARREL5, GUN4_BARREL6, GUN4_BARREL7, GUN4_BARREL8, GUN4_BARREL9,
        GUN5_BARREL1, GUN5_BARREL2, GUN5_BARREL3, GUN5_BARREL4, GUN5_BARREL5, GUN5_BARREL6, GUN5_BARREL7, GUN5_BARREL8, GUN5_BARREL9, GUN5_BARREL10, GUN5_BARREL11, GUN5_BARREL12,

        GUN1_SKIN1, GUN1_SKIN2, GUN1_SKIN3,
        GUN2_SKIN1, GUN2_SKIN2, GUN2_SKIN3,
        GUN3_SKIN1, GUN3_SKIN2, GUN3_SKIN3,
        GUN4_SKIN1, GUN4_SKIN2, GUN4_SKIN3,
        GUN5_SKIN1, GUN5_SKIN2, GUN5_SKIN3,

        GUN1_CLIP1, GUN1_CLIP2, GUN1_CLIP3,
        GUN2_CLIP1, GUN2_CLIP2, GUN2_CLIP3, GUN2_CLIP4, GUN2_CLIP5,
        GUN3_CLIP1, GUN3_CLIP2, GUN3_CLIP3, GUN3_CLIP4, GUN3_CLIP5, GUN3_CLIP6, GUN3_CLIP7,
        GUN4_CLIP1, GUN4_CLIP2, GUN4_CLIP3, GUN4_CLIP4, GUN4_CLIP5, GUN4_CLIP6, GUN4_CLIP7, GUN4_CLIP8, GUN4_CLIP9,
        GUN5_CLIP1, GUN5_CLIP2, GUN5_CLIP3, GUN5_CLIP4, GUN5_CLIP5, GUN5_CLIP6, GUN5_CLIP7, GUN5_CLIP8, GUN5_CLIP9, GUN5_CLIP10, GUN5_CLIP11, GUN5_CLIP12,

        GUN1_BULLET1, GUN1_BULLET2, GUN1_BULLET3,
        GUN2_BULLET1, GUN2_BULLET2, GUN2_BULLET3, GUN2_BULLET4, GUN2_BULLET5,
        GUN3_BULLET1, GUN3_BULLET2, GUN3_BULLET3, GUN3_BULLET4, GUN3_BULLET5, GUN3_BULLET6, GUN3_BULLET7,
        GUN4_BULLET1, GUN4_BULLET2, GUN4_BULLET3, GUN4_BULLET4, GUN4_BULLET5, GUN4_BULLET6, GUN4_BULLET7, GUN4_BULLET8, GUN4_BULLET9,
        GUN5_BULLET1, GUN5_BULLET2, GUN5_BULLET3, GUN5_BULLET4, GUN5_BULLET5, GUN5_BULLET6, GUN5_BULLET7, GUN5_BULLET8, GUN5_BULLET9, GUN5_BULLET10, GUN5_BULLET11, GUN5_BULLET12,

        ACCESSORY1_TIMER, ACCESSORY2_TIMER, ACCESSORY3_TIMER,
        STANCE1_TIMER, STANCE2_TIMER, STANCE3_TIMER,
        HELMET1_TIMER, HELMET2_TIMER, HELMET3_TIMER, HELMET4_TIMER, HELMET5_TIMER, HELMET6_TIMER, HELMET7_TIMER, HELMET8_TIMER, HELMET9_TIMER, HELMET10_TIMER,
        PACK1_TIMER, PACK2_TIMER, PACK3_TIMER, PACK4_TIMER, PACK5_TIMER, PACK6_TIMER, PACK7_TIMER, PACK8_TIMER, PACK9_TIMER, PACK10_TIMER,
        KNEE1_TIMER, KNEE2_TIMER, KNEE3_TIMER, KNEE4_TIMER, KNEE5_TIMER, KNEE6_TIMER, KNEE7_TIMER, KNEE8_TIMER, KNEE9_TIMER, KNEE10_TIMER,

        NUM_UPGRADE_TIMER_OBJECTS,
    }

    /// <summary>Without upgrades, parts and armour are at level 1. An upgrade is named after the level that it leads to.</summary>
    private const int FirstLevelBought = 2;

    // Gun by gun, as in all tables of parts here.
    private static readonly int[] BarrelWaits =
    [
        30, 210, 300,
        300, 720, 1800, 3600, 9000,
        360, 720, 1440, 2700, 5400, 7200, 14400,
        720, 1800, 4500, 9000, 14400, 21600, 36000, 43200, 50400,
        900, 1800, 3600, 9000, 14400, 21600, 28800, 43200, 54000, 86400, 108000, 129600,
    ];

    /// <summary>For scopes and clips, from the second gun on.</summary>
    private static readonly int[] LaterWaits =
    [
        360, 900, 2700, 4800, 9900,
        480, 900, 1800, 3000, 5400, 7200, 14400,
        1200, 3600, 7200, 14400, 28800, 43200, 50400, 57600, 64800,
        900, 1800, 3600, 9000, 14400, 21600, 28800, 43200, 54000, 86400, 108000, 129600,
    ];

    private static readonly int[] HelmetWaits = [120, 480, 720, 2700, 5400, 9000, 18000, 28800, 50400, 72000];

    private static readonly int[] BarrelPrices =
    [
        1, 2, 4,
        1, 2, 4, 8, 16,
        1, 3, 9, 18, 36, 72, 144,
        2, 4, 16, 29, 52, 93, 168, 302, 544,
        3, 9, 15, 24, 39, 64, 104, 169, 275, 448, 731, 1192,
    ];

    private static readonly int[] ArmorPrices = [2, 4, 16, 29, 52, 93, 168, 302, 544, 980];

    /// <summary>Seconds until the upgrade is ready.</summary>
    public static int[] TimeDateData =
    [
        // Scopes
        30, 180, 330,
        .. LaterWaits,
        .. BarrelWaits,
        .. Enumerable.Repeat(10, 15),
        // Clips
        30, 210, 330,
        .. LaterWaits,
        .. BarrelWaits,
        .. Enumerable.Repeat(100, 6),
        .. HelmetWaits,
        .. HelmetWaits,
        120, 360, 600, 1800, 3600, 7200, 10800, 18000, 28800, 36000,
    ];

    /// <summary>The price in cash for having the upgrade at once.</summary>
    public static int[] PremiumCurrencyData =
    [
        // Scopes and barrels
        .. BarrelPrices,
        .. BarrelPrices,
        // Skins
        1, 2, 4,
        3, 6, 9,
        4, 8, 12,
        5, 10, 15,
        10, 20, 30,
        // Clips
        1, 2, 4,
        1, 2, 3, 8, 16,
        1, 3, 9, 18, 36, 72, 144,
        2, 4, 16, 29, 52, 93, 168, 302, 544,
        3, 9, 15, 24, 39, 64, 104, 169, 275, 448, 731, 1192,
        .. BarrelPrices,
        .. Enumerable.Repeat(100, 6),
        .. ArmorPrices,
        .. ArmorPrices,
        .. ArmorPrices,
    ];

    /// <summary>What each upgrade is called in the current language. Written again each time, because the player may change the language.</summary>
    public static string[] upgradeNotificationText => [.. CreateTexts()];

    /// <summary>Takes over values from the game data. A wait or price below 0 would pay the player, so it is ignored.</summary>
    internal static void TakeOver(List<int> values, int[] table)
    {
        for (var id = 0; id < Math.Min(values.Count, table.Length); id++)
        {
            if (values[id] >= 0)
                table[id] = values[id];
        }
    }

    private static IEnumerable<string> CreateTexts() =>
    [
        .. OfGuns("Scope", gun => gun.Levels, FirstLevelBought),
        .. OfGuns("Barrel", gun => gun.Levels, FirstLevelBought),
        .. OfGuns("Skin", _ => 3),
        .. OfGuns("Magazine", gun => gun.Levels, FirstLevelBought),
        .. OfGuns("Bullet", gun => gun.Levels, FirstLevelBought),
        .. Numbered("Accessory", 3),
        .. Numbered(ScriptLocalization.Get("Stance"), 3),
        .. Numbered(ScriptLocalization.Get("Helmet"), 10, FirstLevelBought),
        .. Numbered(ScriptLocalization.Get("Vest"), 10, FirstLevelBought),
        .. Numbered(ScriptLocalization.Get("Guards"), 10, FirstLevelBought),
    ];

    private static IEnumerable<string> OfGuns(string term, Func<Gun, int> levels, int first = 1) =>
        Guns.All.SelectMany(gun => Numbered(gun.NoticeName + ScriptLocalization.Get(term), levels(gun), first));

    private static IEnumerable<string> Numbered(string name, int count, int first = 1) =>
        Enumerable.Range(first, count).Select(number => $"{name} {number}");
}
