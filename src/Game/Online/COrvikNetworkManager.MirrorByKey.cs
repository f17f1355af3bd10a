using System.Text.Json;

namespace Vostrel.Game;

// Everything that is stored about the player goes with the profile: in a field of the record, or else under its own key.
// Only the keys listed here stay behind, so a new value needs no extra code to be saved with the profile.
public sealed partial class COrvikNetworkManager
{
    /// <summary>The most characters in all keys and values. A long career has 5,000; with far more, no server would take a save.</summary>
    private const int MaxCharacters = 20_000;

    private const int MaxTextLength = 200;
    private const int MaxNumber = 1_000_000_000;

    /// <summary>The keys that stay on this device, without the number that some end in.</summary>
    private static readonly HashSet<string> StayingKeys =
    [
        // Values of this device.
        SoundSwitch.Music.Key, SoundSwitch.Effects.Key, SoundSwitch.Voices.Key, SoundSwitch.HindiVoices.Key,
        "AimSensitivity", "AuthenticationId", "FirstTimeAppOpen", "FullScreen", "GFXLevelOpen", "Language", "OrvikZozadiUserID", "PlayerID",
        "SETTINGS_HIGH", "SETTINGS_LOW", "SETTINGS_MEDIUM", "SETTINGS_VERYHIGH", "SessionCount", "TmpPlayerName", "UserSelectedGFX",
        "dayOfInstall", "encryptKey", "ivKey", "langSelected",
        // How this device's copy compares with the servers', also as earlier versions stored it.
        VersionVectorKey, SavedStateKey, GivenUpKey, UnsavedKey, "ProfileBase", "ProfileRun", "ProfileSaved",
        // Values of one server. Unless that is the home server, the key ends in its address.
        OwnerName, UnpaidKey, DueScoresKey, InsecureServerPage.AcceptedKey, "ServerData", "FileName_" + DuelBoard, "FileName_" + GloryBoard,
        "LeagueSeasonEnd", "MedalName", "MedalNumber", "OrvikZozadiGloryPoints", "OrvikZozadiPoints",
        // Values of the current run.
        "CurrSession_StartTime", "GCL", "PreviousBotName_", "ProductCurrencyCode", "ProductDescriptions", "ProductIds", "ProductPrices",
        "ProductTitles", "Products", "ShowMenuAchvmnt", "ZozadiBadgeNumber", "doOnceLevelSelection",
    ];

    /// <summary>The keys of values that have a field in the record, or follow from one.</summary>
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

    /// <summary>Replaces this device's values with a profile's.</summary>
    /// <param name="keepsMore">Takes over only higher numbers, and values that this device lacks.</param>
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

    /// <returns>Null for a value that the game would never store.</returns>
    private static object? Read(object value) => value is not JsonElement element ? null : element.ValueKind switch
    {
        JsonValueKind.String when element.GetString() is { Length: <= MaxTextLength } text => text,
        JsonValueKind.Number when element.TryGetInt32(out var number) => number is >= -1 and <= MaxNumber ? number : null,
        JsonValueKind.Number when element.TryGetSingle(out var number) => number,
        _ => null,
    };
}
