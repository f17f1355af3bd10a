using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>What the whole game holds at one moment.</summary>
internal sealed class GameState
{
    /// <summary>The engine's own types, which are left out: they show what the game's fields say, or count on from the launch.</summary>
    private static readonly HashSet<string> OfEngine = [.. typeof(World).Assembly.GetTypes().Select(type => type.Name), "CompatSeedImpl"];

    private readonly Dictionary<string, ulong> _fields = [];

    public GameState(World world)
    {
        var reader = new StateReader();
        var sums = reader.Read(world);
        foreach (var name in reader.Names)
            _fields.Add(name, sums[_fields.Count]);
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
        .. FieldsOf(nameof(Main), "last3MatchesWinCount winCount Barrel_info doonceImpactMusic"),
        // The last hit on the player.
        .. FieldsOf(nameof(Main), "playerHitAreaName showHealthDeductionEffect updatePlayerHealth"),
        "LoadingScene._visits", "GameClock._serverTime",
    ];

    public static IEnumerable<string> Settings(params string[] keys) => keys.Select(StateReader.NameOfStored);

    public static IEnumerable<string> FieldsOf(string type, string fields) => fields.Split(' ').Select(field => $"{type}.{field}");

    /// <returns>The game's fields and stored settings that differ between the two states. Fields that only one state has don't count.</returns>
    public IEnumerable<string> DifferencesTo(GameState other) => _fields.Keys.Union(other._fields.Keys)
        .Where(name => !OfEngine.Contains(name.Split('.')[0]))
        .Where(name => _fields.TryGetValue(name, out var value) && other._fields.TryGetValue(name, out var otherValue) ? value != otherValue : StateReader.IsStored(name))
        .Order(StringComparer.Ordinal);
}
