using System.Numerics;

namespace Vostrel.Game;

// The stats of guns and soldiers with the upgrades that they have.
public sealed partial class Main
{
    private const int BareHealth = 100;

    // Seconds of a reload.
    private const float PlainReload = 5, MinReload = 0.5f;

    // Each gun's stats with every upgrade, for the bars in the lobby.
    public static int[] GunMaxPowerVal = new int[NumGuns];
    public static int[] GunMaxStabilityVal = new int[NumGuns];
    public static float[] GunMaxZoomVal = new float[NumGuns];
    public static int[] GunMaxCapacityVal = new int[NumGuns];
    public static float[] GunMaxReloadTimeVal = new float[NumGuns];
    public static float[] GunMaxFireRateVal = new float[NumGuns];

    /// <summary>Health with every piece of armour. Never read.</summary>
    public static int maxPlayerHealth = BareHealth;

    /// <summary>Delegates of this type capture nothing, so that the lobby can call them in every frame without allocating.</summary>
    private delegate bool Owns(int gun, int part, int level);

    public float newGetGunParameters(int gun, int part, int level, int parameter) => GunParameters[gun, part, level, parameter];

    /// <summary>An entry of <see cref="GunPositions"/>.</summary>
    public static Vector3 GetGunPosition(int gun, int stance) =>
        new(GunPositions[gun, stance, 0], GunPositions[gun, stance, 1], GunPositions[gun, stance, 2]);

    public int GetPower(int gun) => SumWhole(gun, POWER, BARREL, BULLET, Owned);

    /// <summary>The power of a shot, reduced by the scope's wear.</summary>
    public int GetPowerLeft(int gun) => (int)ScopeWear.Left(gun, POWER, GetPower(gun), numMatchesFovSS[gun], numMatchesStabilitySS[gun]);

    public int GetStability(int gun) => SumWhole(gun, STABILTY, BARREL, SCOPE, Owned);

    public float GetZoom(int gun) => Sum(gun, ZOOM, SCOPE, Owned);

    public float GetReloadTime(int gun) => Sum(gun, RELOAD_TIME, CLIP, Owned);

    /// <summary>Speed of the reload animation: 1 with the plainest rifle, and more with one that reloads faster.</summary>
    public float GetReloadSpeed(int gun) => PlainReload / MathF.Max(GetReloadTime(gun), MinReload);

    /// <summary>Seconds that the trigger stays locked after a shot.</summary>
    public float GetFireRate(int gun) => Sum(gun, FIRE_RATE, CLIP, Owned);

    /// <summary>Rounds in the magazine. A new clip counts from the moment it is stored.</summary>
    public float GetCapacity(int gun) =>
        SumRounds(gun, static (gun, part, level) => Stored.GetBool(GunLevelKeys[gun, part, level]));

    public int GetOpponentPower() =>
        SumWhole(opponentSelectedGunId, POWER, BARREL, BULLET, static (_, part, level) => OpponentGunsOwnedData[part, level] == 1);

    public int GetPlayerHealth() => isGloryModeOn ? gloryRules.Settings.PlayerHealth : HealthWith(ArmorOwnedData);

    public int GetOpponentHealth() => HealthWith(OpponentArmorOwnedData);

    public int GetMaxPlayerHealth() => HealthWith(null);

    public void InitMaxPowerForAllGuns() => Fill(GunMaxPowerVal, gun => SumWhole(gun, POWER, BARREL, BULLET, Everything));

    public void InitMaxStabilityForAllGuns() => Fill(GunMaxStabilityVal, gun => SumWhole(gun, STABILTY, BARREL, SCOPE, Everything));

    public void InitMaxZoomForAllGuns() => Fill(GunMaxZoomVal, gun => Sum(gun, ZOOM, SCOPE, Everything));

    public void InitMaxFireRateForAllGuns() => Fill(GunMaxFireRateVal, gun => Sum(gun, FIRE_RATE, CLIP, Everything));

    public void InitMaxReloadTimeForAllGuns() => Fill(GunMaxReloadTimeVal, gun => Sum(gun, RELOAD_TIME, CLIP, Everything));

    public void InitMaxCapacityForAllGuns() => Fill(GunMaxCapacityVal, gun => (int)SumRounds(gun, Everything));

    private static bool Owned(int gun, int part, int level) => GunsOwnedData[gun, part, level] == 1;

    private static bool Everything(int gun, int part, int level) => true;

    private static void Fill<T>(T[] table, Func<int, T> value)
    {
        for (var gun = 0; gun < NumGuns; gun++)
            table[gun] = value(gun);
    }

    /// <summary>In whole points: each gain is rounded down before it counts.</summary>
    private static int SumWhole(int gun, int parameter, int part, int otherPart, Owns owns)
    {
        var sum = (int)MathF.Floor(GunDefaultValues[gun, parameter]);
        for (var level = 0; level < GunUpgradeLevelCount(gun); level++)
        {
            if (owns(gun, part, level))
                sum += (int)MathF.Floor(GunParameters[gun, part, level, parameter]);
            if (owns(gun, otherPart, level))
                sum += (int)MathF.Floor(GunParameters[gun, otherPart, level, parameter]);
        }
        return sum;
    }

    private static float Sum(int gun, int parameter, int part, Owns owns)
    {
        var gains = 0f;
        for (var level = 0; level < GunUpgradeLevelCount(gun); level++)
        {
            if (owns(gun, part, level))
                gains += GunParameters[gun, part, level, parameter];
        }
        return GunDefaultValues[gun, parameter] + gains;
    }

    private static float SumRounds(int gun, Owns owns)
    {
        var rounds = GunDefaultValues[gun, CAPACITY];
        for (var level = 0; level < GunUpgradeLevelCount(gun); level++)
        {
            if (owns(gun, CLIP, level))
                rounds += GunParameters[gun, CLIP, level, CAPACITY];
        }
        return rounds;
    }

    /// <param name="owned">Null counts every piece.</param>
    private static int HealthWith(int[,]? owned)
    {
        var health = BareHealth;
        for (var level = 0; level < NUM_HEALTH_UPGRADES; level++)
        {
            for (var piece = 0; piece < NumArmorPieces; piece++)
                health += owned == null || owned[level, piece] == 1 ? ArmorData[level, piece] : 0;
        }
        return health;
    }
}
