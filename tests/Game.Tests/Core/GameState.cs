using System.Globalization;
using System.Reflection;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>What the whole game holds at one moment.</summary>
internal sealed class GameState
{
    /// <summary>The engine's own types, which are left out: they show what the game's fields say, or count on from the launch.</summary>
    private static readonly HashSet<string> OfEngine = [.. typeof(World).Assembly.GetTypes().Select(type => type.Name), "CompatSeedImpl"];

    /// <summary>The types that hold the player's records and the score of his match.</summary>
    private static readonly string[] Records = [nameof(Main), nameof(PlayerStats), nameof(CPlayerProfileHelper), nameof(MatchProgress), nameof(RoundState)];

    private readonly Dictionary<string, ulong> _fields = [];

    /// <summary>Values of the records, apart from fractions and lists, by the name of their field or setting.</summary>
    private readonly Dictionary<string, string> _values = [];

    public GameState(World world)
    {
        var reader = new StateReader();
        var sums = reader.Read(world);
        foreach (var name in reader.Names)
            _fields.Add(name, sums[_fields.Count]);

        foreach (var (key, value) in world.Settings.Values)
            Keep(key, value);
        foreach (var owner in new object?[] { Main.instance, Main.playerStats, COrvikPlayerProfile.instance.profileInfo, MultiplayerScript.instance.Alive() })
        {
            const BindingFlags all = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
            foreach (var field in owner?.GetType().GetFields(all) ?? [])
                Keep(field.Name, field.GetValue(owner));
            foreach (var field in owner?.GetType().GetProperties(all).Where(property => property.PropertyType.IsByRef) ?? [])
                Keep(field.Name, field.GetValue(owner));
        }

        void Keep(string name, object? value)
        {
            if (value is int or bool or string)
                _values.TryAdd(name, Convert.ToString(value, CultureInfo.InvariantCulture)!);
        }
    }

    /// <summary>What may always differ between two launches of the game.</summary>
    public static IEnumerable<string> OfLaunch { get; } =
    [
        // Launches are counted, and the two deserts take turns.
        .. Settings("SessionCount", "SessionCountAfterRefill", "totalSessions", "CurrSession_StartTime", "OldDesertToLoad"),
        // A suggestion for players without a name.
        .. Settings("TmpPlayerName"),
        // Each launch tells the platform of the achievements again.
        .. Settings([.. Enumerable.Range(0, achvScript.platformIds.Length).Select(achievement => $"achv{achievement}")]),
        .. FieldsOf(nameof(Main), "sessionCount sessionCountAfterRefill serverDateTime"),
        // Streaks, and what is shown or heard once.
        .. FieldsOf(nameof(Main), "last3MatchesWinCount Barrel_info doonceImpactMusic"),
        // The last hit on the player.
        .. FieldsOf(nameof(Main), "playerHitAreaName showHealthDeductionEffect updatePlayerHealth"),
        "LoadingScene._visits", "GameClock._serverTime",
    ];

    /// <summary>The last match's opponent, places, rifle and result. The next match sets them.</summary>
    public static IEnumerable<string> OfLastMatch { get; } =
    [
        .. FieldsOf(nameof(Main), "opponentName opponentLevelNumber opponentTotalKills opponentTotalPlayed opponentTotalWins thirtythreeOn intelOn playerServerStatus"),
        .. FieldsOf(nameof(Main), "currentLevelId playerSelectedEnvironmentId PositionsLevelId _arrId areaIdForAngles cameraAreaAngle snowSpawnPoints"),
        .. FieldsOf(nameof(Main), "spawnObjPlayer spawnObjEnemy spawnObjAllPointsPlayer spawnObjAllPointsEnemy totalPlayerPoints totalEnemyPoints"),
        .. FieldsOf(nameof(Main), "playerPositionsArray enemyPositionArray lockPlaneLeftX lockPlaneRightX _leftPlaXCap _rightPlaXCap _leftEneXCap _rightEneXCap"),
        .. FieldsOf(nameof(Main), "playerHealth playerMaxHealth playerPower capacity fireRate reloadTime currentFovSS minFovSS maxFovSS maxFovMatches maxStabilityMatches"),
        .. FieldsOf(nameof(Main), "multiplayerStatusTimer scoreSent xpRewardThisMatch leaderboardUpdated globalLeaderboardUpdate"),
    ];

    public static IEnumerable<string> Settings(params string[] keys) => keys.Select(StateReader.NameOfStored);

    public static IEnumerable<string> FieldsOf(string type, string fields) => fields.Split(' ').Select(field => $"{type}.{field}");

    /// <returns>The game's fields and stored settings that differ between the two states. Fields that only one state has don't count.</returns>
    public IEnumerable<string> DifferencesTo(GameState other) => _fields.Keys.Union(other._fields.Keys)
        .Where(name => !OfEngine.Contains(name.Split('.')[0]))
        .Where(name => _fields.TryGetValue(name, out var value) && other._fields.TryGetValue(name, out var otherValue) ? value != otherValue : StateReader.IsStored(name))
        .Order(StringComparer.Ordinal);

    /// <returns>The player's records that have changed since an earlier state, as in "coins 10 -> 20". Of fractions and lists, only the names.</returns>
    public IEnumerable<string> ChangesSince(GameState earlier, IEnumerable<string> except) => earlier.DifferencesTo(this).Except(except)
        .Where(name => StateReader.IsStored(name) || Records.Contains(name.Split('.')[0]))
        .Select(name => StateReader.IsStored(name) ? name[1..name.LastIndexOf('"')] : name.Split('.')[1])
        .Select(name => _values.TryGetValue(name, out var value) ? $"{name} {earlier._values.GetValueOrDefault(name, "none")} -> {value}" : name)
        .Distinct();
}
