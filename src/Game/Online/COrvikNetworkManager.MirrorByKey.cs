using System.Text.Json;
using Vostrel.Engine;

namespace Vostrel.Game;

// Whatever is stored about the player goes with the profile: in a field of the record, or else under its own key.
// Only what is named here stays behind, so whoever stores something new need not think of the profile.
public sealed partial class COrvikNetworkManager
{
    /// <summary>In keys and values; a long career has 5,000. With far more, no server would take a save.</summary>
    private const int MaxCharacters = 20_000;

    private const int LongestText = 200;
    private const int HighestNumber = 1_000_000_000;

    /// <summary>Without the number that some end in.</summary>
    private static readonly HashSet<string> StayingKeys =
    [
        // This device's.
        "AimSensitivity", "AuthenticationId", "FirstTimeAppOpen", "FullScreen", "GFXLevelOpen", "HindiVos", "Language", "MusicSoundIsOn",
        "OrvikZozadiUserID", "PlayerID", "SETTINGS_HIGH", "SETTINGS_LOW", "SETTINGS_MEDIUM", "SETTINGS_VERYHIGH", "SFXSoundIsOn",
        "SessionCount", "TmpPlayerName", "UserSelectedGFX", "VOSoundIsOn", "dayOfInstall", "encryptKey", "ivKey", "langSelected",
        // How its copy stands to the servers', and what earlier versions noted of that.
        VersionVectorKey, SavedStateKey, GivenUpKey, UnsavedKey, "ProfileBase", "ProfileRun",
        // One server's. At all but the first, the key ends in its address.
        OwnerName, UnpaidKey, DueScoresKey, InsecureServerPage.AcceptedKey, "ServerData", "FileName_" + DuelBoard, "FileName_" + GloryBoard,
        "LeagueSeasonEnd", "MedalName", "MedalNumber", "OrvikZozadiGloryPoints", "OrvikZozadiPoints",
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

    /// <summary>A profile's values take the place of this device's.</summary>
    /// <param name="keepsMore">Only the higher numbers do, and what this device lacks.</param>
    private static void TakeValues(Dictionary<string, object> values, bool keepsMore = false)
    {
        if (values.Sum(entry => entry.Key.Length + $"{entry.Value}".Length) > MaxCharacters)
            return;

        var own = ValuesByKey();
        foreach (var key in keepsMore ? [] : own.Keys.Except(values.Keys))
            Stored.Delete(key);
        foreach (var (key, sent) in values.Where(entry => GoesByKey(entry.Key)))
        {
            var value = Read(sent);
            var hasOwn = own.TryGetValue(key, out var old);
            if (hasOwn && value is string != old is string)
                continue;
            if (hasOwn && keepsMore && !(value is int more && more > Stored.GetFloat(key)))
                continue;
            if (value is int number)
                Stored.SetInt(key, number);
            else if (value is float part)
                Stored.SetFloat(key, part);
            else if (value is string text)
                Stored.SetString(key, text);
        }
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
