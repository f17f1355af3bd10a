using Vostrel.Engine;

namespace Vostrel.Game;

// What the player owns. In every table and key here, 1 means owned, and any other number not owned. The one exception is the
// key GunsOwned0: the first rifle is always the player's, and the key tells whether the lesson that sells it has been paid.
public sealed partial class Main
{
    internal static readonly string[] PartNames = ["Barrel", "Scope", "Bullet", "Clip", "Skin"];
    internal static readonly string[] ArmorKeys = ["ArmorHeadUpgrade", "ArmorBodyUpgrade", "ArmorLimbsUpgrade"];
    private static readonly string[] StanceKeys = ["StanceStand", "crouchStanceOn", "proneStanceOn"];
    private static readonly string[] AccessoryKeys = ["AccessoryThermal", "AccessoryIntel", "AccessorySpotter"];
    internal static readonly string[,,] GunLevelKeys = CreateGunLevelKeys();

    /// <summary>By gun, part and level; the first three levels of the skin part are the active skins.</summary>
    public static int[,,] GunsOwnedData = new int[NumGuns, NumParts, MaxUpgradeLevels];
    public static int[] GunsOwned = [1, .. new int[NumGuns - 1]];

    /// <summary>By level and piece.</summary>
    public int[,] ArmorOwnedData = new int[NUM_HEALTH_UPGRADES, NumArmorPieces];

    /// <summary>Stand, crouch, prone; the last two are rented.</summary>
    public static int[] StanceOwned = [1, 0, 0];
    public static int[] AccessoriesOwned = [0, 0, 0];

    /// <summary>The gun that goes into matches.</summary>
    public static int currentEquippedGunId { get; private set; }

    /// <summary>The gun that the armoury shows.</summary>
    public static int currentGunId { get; private set; }
    public static int currentGunPartId { get; private set; }

    private readonly float currentRandomScopeSpeed = 0.2f;

    public static int GetCurrentEquippedGunId() => currentEquippedGunId;

    public static void SetCurrentEquippedGunId(int _id)
    {
        currentEquippedGunId = _id;
        Stored.SetInt("currentEquippedGunId", _id);
        Stored.SetInt("currentGunId", _id);
    }

    public static int GetCurrentGunId() => currentGunId;

    public static void SetCurrentGunId(int _val) => currentGunId = Math.Clamp(_val, 0, NumGuns - 1);

    public static int GetCurrentGunPartId() => currentGunPartId;

    public static void SetCurrentGunPartId(int _val) => currentGunPartId = _val;

    /// <summary>Never called: how a scope sways is in ScopeWear.</summary>
    public float GetRandomScopeSpeed() => currentRandomScopeSpeed;

    /// <returns>0 for a level that the gun does not have.</returns>
    public static int GetUpgradesCostData(int _gunId, int _partId, int _upgradeId) =>
        _upgradeId < GunUpgradeLevelCount(_gunId) ? GunsUpgradeCostData[_gunId, _partId, _upgradeId] : 0;

    /// <summary>The best level of a gun's part, or the best of its skins, that the player owns.</summary>
    /// <param name="levels">How many levels count; null for all that there are.</param>
    /// <returns>Counted from 1; 0 for the part that the gun came with.</returns>
    internal static int BestLevel(int gun, int part, int? levels = null)
    {
        var last = part == SKIN ? NumSkins : GunUpgradeLevelCount(gun);
        for (var level = Math.Min(levels ?? last, last); level > 0; level--)
        {
            if (GunsOwnedData[gun, part, level - 1] == 1)
                return level;
        }
        return 0;
    }

    public void InitializeGunsOwnedData()
    {
        Log.Write("InitializeGunsOwnedData");
        foreach (var key in GunLevelKeys)
            Stored.SetInt(key, 0);
        for (var gun = 0; gun < NumGuns; gun++)
            Stored.SetBool($"GunsOwned{gun}", gun == GUN_AP);
        Stored.SetInt("currentGunId", currentGunId);
        Stored.SetInt("currentEquippedGunId", currentEquippedGunId);
    }

    public void LoadGunsOwnedData()
    {
        Log.Write("LoadGunsOwnedData");
        ForEachGunLevel((gun, part, level) =>
            GunsOwnedData[gun, part, level] = Stored.GetInt(GunLevelKeys[gun, part, level]));

        GunsOwned[GUN_AP] = 1;
        for (var gun = GUN_SSX; gun < NumGuns; gun++)
            GunsOwned[gun] = Stored.GetInt($"GunsOwned{gun}");

        // Every table of guns is indexed by these two.
        currentGunId = Math.Clamp(Stored.GetInt("currentGunId"), 0, NumGuns - 1);
        currentEquippedGunId = Math.Clamp(Stored.GetInt("currentEquippedGunId"), 0, NumGuns - 1);
    }

    public void SaveGunsOwnedData() => ForEachGunLevel((gun, part, level) =>
        Stored.SetInt(GunLevelKeys[gun, part, level], GunsOwnedData[gun, part, level]));

    public void InitializeArmorOwnedData()
    {
        Log.Write("InitializeArmorOwnedData");
        ForEachArmorLevel((level, piece) => Stored.SetInt(ArmorKeys[piece] + level, 0));
    }

    public void LoadArmorOwnedData()
    {
        Log.Write("LoadArmorOwnedData");
        ForEachArmorLevel((level, piece) => ArmorOwnedData[level, piece] = Stored.GetInt(ArmorKeys[piece] + level));
    }

    public void SaveArmorOwnedData() =>
        ForEachArmorLevel((level, piece) => Stored.SetInt(ArmorKeys[piece] + level, ArmorOwnedData[level, piece]));

    public void InitializeStanceOwnedData() => Save(StanceKeys, [1, 0, 0]);

    public void LoadStanceOwnedData()
    {
        Load(StanceKeys, StanceOwned);
        StanceOwned[STANCE_STAND] = 1;
    }

    public void SaveStanceOwnedData() => Save(StanceKeys, StanceOwned);

    public void InitializeAccessoriesOwnedData() => Save(AccessoryKeys, [0, 0, 0]);

    public void LoadAccessoriesOwnedData()
    {
        Load(AccessoryKeys, AccessoriesOwned);
        if (AccessoriesOwned[SPOTTER_ACCESSORY] == 1)
            spotterOn = true;
    }

    public void SaveAccessoriesOwnedData() => Save(AccessoryKeys, AccessoriesOwned);

    /// <summary>Sets a gun's skins from the rentals that are running.</summary>
    public static void CheckNSetSkinsData(int _gunId)
    {
        for (var skin = 0; skin < NumSkins; skin++)
            GunsOwnedData[_gunId, SKIN, skin] = Stored.GetBool($"skin{skin + 1}BonusOn{_gunId}") ? 1 : 0;
    }

    /// <summary>Clears the opponent's gun and stances; the armour is rewritten by every hello.</summary>
    public void ResetOpponentOwnedData()
    {
        OpponentStanceOwned = [1, 0, 0];
        Array.Clear(OpponentGunsOwnedData);
    }

    private static void Load(string[] keys, int[] values)
    {
        for (var i = 0; i < keys.Length; i++)
            values[i] = Stored.GetInt(keys[i]);
    }

    private static void Save(string[] keys, ReadOnlySpan<int> values)
    {
        for (var i = 0; i < keys.Length; i++)
            Stored.SetInt(keys[i], values[i]);
    }

    private static void ForEachGunLevel(Action<int, int, int> action)
    {
        for (var gun = 0; gun < NumGuns; gun++)
        {
            for (var part = 0; part < NumParts; part++)
            {
                for (var level = 0; level < MaxUpgradeLevels; level++)
                    action(gun, part, level);
            }
        }
    }

    private static void ForEachArmorLevel(Action<int, int> action)
    {
        for (var level = 0; level < NUM_HEALTH_UPGRADES; level++)
        {
            for (var piece = 0; piece < NumArmorPieces; piece++)
                action(level, piece);
        }
    }

    private static string[,,] CreateGunLevelKeys()
    {
        var keys = new string[NumGuns, NumParts, MaxUpgradeLevels];
        ForEachGunLevel((gun, part, level) => keys[gun, part, level] = $"Gun{gun}{PartNames[part]}Upgrade{level}");
        return keys;
    }
}
