using System.Text.Json;
using Vostrel.Engine;

namespace Vostrel.Game;

// Whatever is stored about the player goes with the profile: in a field of the record, or else under its own key.
// Only what is named here stays behind, so whoever stores something new need not think of the profile.
public sealed partial class COrvikNetworkManager
{
    /// <summary>
    /// Names the saved games from which the values under their own keys come. Where a record lacks this device's, an older version
    /// was in between, which knows only the fields.
    /// </summary>
    private const string RootsKey = "ProfileRoots";

    /// <summary>In the keys and values of both copies; two long careers have 10,000. With far more, no server would take a save.</summary>
    private const int MostLetters = 40_000;

    private const int LongestText = 200;
    private const int HighestNumber = 1_000_000_000;

    /// <summary>Without the number that some end in.</summary>
    private static readonly HashSet<string> StayingKeys =
    [
        // This device's.
        "AimSensitivity", "AuthenticationId", "FirstTimeAppOpen", "FullScreen", "GFXLevelOpen", "HindiVos", "Language", "MusicSoundIsOn",
        "OrvikZozadiUserID", "PlayerID", "SETTINGS_HIGH", "SETTINGS_LOW", "SETTINGS_MEDIUM", "SETTINGS_VERYHIGH", "SFXSoundIsOn",
        "SessionCount", "TmpPlayerName", "UserSelectedGFX", "VOSoundIsOn", "dayOfInstall", "encryptKey", "ivKey", "langSelected",
        // One server's. At all but the first, the key ends in its address.
        WriterName, BaseName, SavedStateName, LastServerKey, LeftProfileKey, OwnerKey, UnsavedKey, UnpaidKey, DueScoresKey, OpenServerPage.AcceptedKey,
        "FileName_" + DuelBoard, "FileName_" + GloryBoard, "LeagueSeasonEnd", "MedalName", "MedalNumber",
        "OrvikZozadiGloryPoints", "OrvikZozadiPoints", "ProfileGivenUp", "ProfileRun", "ServerData",
        // The present run's.
        "CurrSession_StartTime", "GCL", "PreviousBotName_", "ProductCurrencyCode", "ProductDescriptions", "ProductIds", "ProductPrices",
        "ProductTitles", "Products", "ZozadiBadgeNumber", "doOnceLevelSelection",
    ];

    /// <summary>What the fields carry, and what follows from them.</summary>
    private static HashSet<string> KeysWithField => field ??=
    [
        "PlayerName", "RecentTimePlayed", "LastShowedPromotionRank", "fastestKillTime", "buyRifleTutorialOn", "buyUpgradeTutorialOn",
        .. ProfileNumbers.Select(entry => entry.Key),
        .. MirroredNumbers.Concat(LastingNumbers).Select(entry => entry.Key),
        .. MirroredLists.SelectMany(entry => Enumerable.Range(0, entry.Count).Select(i => $"{entry.Key}{i}")),
        .. UpgradeLevels().SelectMany(levels => levels.Keys),
        .. Main.GunLevelKeys.Cast<string>(),
        .. UpgradeTimers.Keys,
    ];

    internal static bool Stays(string key) => key.Contains('@') || StayingKeys.Contains(key.TrimEnd([.. "0123456789"]));

    private static bool GoesByKey(string key) => !Stays(key) && !KeysWithField.Contains(key);

    private static Dictionary<string, object> ValuesByKey() => Stored.Values.Where(entry => GoesByKey(entry.Key)).ToDictionary();

    private static string[] RootsOf(object? value) => $"{value}".Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>From now on this device has values that a record can lack.</summary>
    private static void StoreRoot()
    {
        if (!Stored.Has(RootsKey))
            Stored.SetString(RootsKey, Guid.NewGuid().ToString("N")[..8]);
    }

    /// <summary>
    /// A record's values take the place of this device's if they come from them. If not, the higher numbers go on, and what only one has.
    /// </summary>
    /// <param name="isAll">They take the place in any case.</param>
    private static void TakeValues(Dictionary<string, object> values, bool isAll)
    {
        var own = ValuesByKey();
        if (own.Concat(values).Sum(entry => entry.Key.Length + $"{entry.Value}".Length) > MostLetters)
            return;
        var (ownRoots, roots) = (RootsOf(own.GetValueOrDefault(RootsKey)), RootsOf(values.GetValueOrDefault(RootsKey)));
        isAll |= ownRoots.All(roots.Contains);
        foreach (var key in isAll ? own.Keys.Except(values.Keys) : [])
            Stored.Delete(key);

        foreach (var (key, sent) in values.Where(entry => GoesByKey(entry.Key)))
        {
            var (value, old) = (Read(sent), own.GetValueOrDefault(key));
            if (old != null && value is string != old is string)
                continue;
            var isFree = isAll || old == null;
            if (value is int number && (isFree || number > Stored.GetFloat(key)))
                Stored.SetInt(key, number);
            else if (value is float part && isFree)
                Stored.SetFloat(key, part);
            else if (value is string text && isFree)
                Stored.SetString(key, text);
        }
        if (!isAll)
            Stored.SetString(RootsKey, string.Join(' ', ownRoots.Union(roots)));
    }

    /// <returns>Null for what no game stores.</returns>
    private static object? Read(object value) => value is not JsonElement element ? null : element.ValueKind switch
    {
        JsonValueKind.String when element.GetString() is { Length: <= LongestText } text => text,
        JsonValueKind.Number when element.TryGetInt32(out var number) => number is >= -1 and <= HighestNumber ? number : null,
        JsonValueKind.Number when element.TryGetSingle(out var number) => number,
        _ => null,
    };
}
