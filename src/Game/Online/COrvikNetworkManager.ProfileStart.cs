using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// Decides at the start which profile the player goes on with: the one on this device, or one that the server
// keeps under the player's account or under this device's id.
public sealed partial class COrvikNetworkManager
{
    // How far the decision has got.
    public bool checkingIfNoGIdButDevIdProfile;
    public bool checkingForBothProfiles;
    public bool updatingProfileWithGid;

    /// <summary>The next save creates the profile.</summary>
    public bool creatingNewProfile;

    // What the start scene has to do; it clears the flags.
    public bool restoreForBothProfiles;
    public bool callResetProfileAfterMain;

    // The restore dialogs' texts: the account's profile or the only one, then the device's.
    public string profile1PlayerName = "";
    public string profile1Rank = "";
    public string Profile1Time = "";
    public string profile2PlayerName = "";
    public string profile2Rank = "";
    public string Profile2Time = "";

    // Two copies often have the same rank, and the one that was opened last needn't be further on. So the dialogs show matches, too.
    internal int Profile1Matches;
    internal int Profile2Matches;

    private Action? _failedStep;

    /// <summary>A profile was saved from here, or the player has chosen one that the server had.</summary>
    internal static bool HasProfile => Stored.Has("FirstTimeAppOpen");

    private static bool IsSignedIn => StartScript.NETWORK_STATUS == 1;

    /// <summary>
    /// A profile was saved from here before. A first save that was cut short counts, too: the server may have it, though only with
    /// what everybody starts with.
    /// </summary>
    private static bool IsKnownInstallation => HasProfile || Stored.GetBool(UnsavedKey);

    internal static void NoteProfile() => Stored.SetInt("FirstTimeAppOpen", 1);

    private static string AccountId => Stored.GetString("AuthenticationId");

    /// <summary>Fetches the profile and decides. After a failure, repeats the step that failed.</summary>
    public void GetProfileStart()
    {
        if (Main.calledStartMain)
        {
            // In mid-game the server's copy is usually the older one.
            Log.Write("The profile is only fetched at the start.");
            return;
        }

        var step = _failedStep ?? FetchProfile;
        _failedStep = null;
        step();
    }

    /// <summary>The way the restore dialogs write a time: the day first.</summary>
    public static string GetModifiedDateTime(string time) => time.Length < 10
        ? time
        : $"{time[3..5]}{time[2]}{time[..2]}{time[5..10]} /{time[10..]}";

    /// <summary>Writes a time of the game clock as the player's own clock showed it, since the two can be on different days.</summary>
    private static string LastPlayed(string time) => GetModifiedDateTime(
        DateTime.TryParseExact(time, COrvikTimeScript.TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var played) && played.Year > 1
            ? new DateTimeOffset(played, CZozadiTime.AheadOfUtc).ToLocalTime().ToString(COrvikTimeScript.TimeFormat, CultureInfo.InvariantCulture)
            : time);

    private void FetchProfile() => StartStep(GetProfileAtStart(), FetchProfile);

    private void StartStep(IEnumerator<Wait> steps, Action again) =>
        StartCoroutine(Guard(steps, () => RetryStart("The step broke", again)));

    private static WebRequest RequestProfile() =>
        Get(Routes.Profile, ("uid", Main.instance.GetOrvikZozadiUserID()), ("udi", Main.instance.GetOrvikZozadiDeviceID()));

    private IEnumerator<Wait> GetProfileAtStart()
    {
        JoinVersionVectors();
        StoreFirstAmounts();
        var request = RequestProfile();
        yield return Wait.Until(request);

        if (request.Error is { } error)
            RetryStart($"GET PROFILE RESPONSE ERROR :: {error}", FetchProfile);
        else if (request.Text.Contains(TextResponses.ProfileNotFound))
            GoOnWithout();
        else if (WebRecord.TryParse<CPlayerProfileGetResponse>(request.Text, out var profile) && DetailsOf(profile) is { } data)
            GoOnWith(profile, data);
        else
            RetryStart("GET PROFILE RESPONSE ERROR :: no profile", FetchProfile);
    }

    /// <summary>If the details are damaged, this device's own go with the profile's numbers: a retry would only find the same damage.</summary>
    /// <returns>Null when this is nobody's profile at all.</returns>
    private static CPlayerDataToUpdate? DetailsOf(CPlayerProfileGetResponse profile) =>
        WebRecord.TryParse<CPlayerDataToUpdate>(profile.profileText, out var data) ? data
        : profile.userID.Length > 0 ? PlayerDataOf("", "") : null;

    private void GoOnWithout()
    {
        if (IsKnownInstallation)
        {
            CreateProfile("No ProfileFound : Creating New Profile");
            // The server has lost this player, so it gets everything back at once.
            UpdateProfile();
        }
        else if (checkingIfNoGIdButDevIdProfile)
        {
            if (IsSignedIn)
                Main.instance.SetOrvikZozadiUserID(AccountId);
            CreateProfile("No Gid & No Devid Profile : Creating New Profile");
        }
        else if (IsSignedIn && checkingForBothProfiles)
        {
            Log.Write("Only Gid Profile Found");
            Main.instance.SetOrvikZozadiUserID(AccountId);
            Main.instance.restoreProfileFromStart = true;
        }
        else if (IsSignedIn)
        {
            checkingIfNoGIdButDevIdProfile = true;
            FetchDeviceProfile();
        }
        else
        {
            CreateProfile("AuthFailed & No ProfileFound : Creating New Profile");
        }
    }

    private void GoOnWith(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        if (IsKnownInstallation)
        {
            GoOnWithEither(profile, data);
            return;
        }

        Apply(profile, data);
        if (checkingIfNoGIdButDevIdProfile)
        {
            MoveProfile();
        }
        else if (!IsSignedIn)
        {
            Log.Write("AuthFailed & ProfileFound");
            Main.instance.restoreProfileFromStart = true;
        }
        else if (checkingForBothProfiles)
        {
            Log.Write("Both Profiles Found : AuthSuccess & Gid & Devid");
            restoreForBothProfiles = true;
        }
        else
        {
            checkingForBothProfiles = true;
            FetchDeviceProfile();
        }
    }

    private void GoOnAsKnown()
    {
        if (IsSignedIn && Main.instance.GetOrvikZozadiUserID() == Main.instance.GetOrvikZozadiDeviceID())
            MoveProfile();
        else if (IsSignedIn || !Main.instance.restoreProfileFromStart)
            Finish("ProfileFound");
    }

    private static int MatchesOf(CPlayerProfile profile) => (int)(profile.totalMatches + profile.Glory_totalMatches);

    private void FetchDeviceProfile()
    {
        Main.instance.SetOrvikZozadiUserID(Main.instance.GetOrvikZozadiDeviceID());
        FetchProfile();
    }

    private void MoveProfile()
    {
        updatingProfileWithGid = true;
        ReplaceProfile();
    }

    private void CreateProfile(string reason)
    {
        creatingNewProfile = true;
        Finish(reason);
    }

    private static void Finish(string reason)
    {
        Log.Write($"startLoadingMainSceneFromStartScene : {reason}");
        Main.instance.startLoadingMainSceneFromStartScene = true;
    }

    /// <summary>Reports the failure of a step that the start can't do without. The dialog's button repeats it.</summary>
    private void RetryStart(string reason, Action step)
    {
        Log.Write(reason);
        _failedStep = step;
        AskForRetry(NETWORK_CALLID.GETPROFILE);
    }

    /// <summary>Stores what every player begins with, unless there is something already.</summary>
    private static void StoreFirstAmounts()
    {
        StoreFirst("totalCoins", Main.initialCoins);
        StoreFirst("totalCash", Main.initialCash);
        StoreFirst("totalPills", Main.initialPills);
        StoreFirst("totalThermalOwned", Main.thermalInitialValue);

        static void StoreFirst(string key, int amount)
        {
            if (!Stored.Has(key))
                Stored.SetInt(key, amount);
        }
    }

    /// <summary>Takes over a profile. The manager loads its values from the stored settings when it starts, right after this.</summary>
    /// <param name="keepsValues">Where this device has more under a key of its own, that value stays.</param>
    private void Apply(CPlayerProfile profile, CPlayerDataToUpdate data, bool keepsValues = false)
    {
        // The other device may have been paid what this one waits for.
        Stored.Delete(OfThisServer(UnpaidKey));
        var name = StoreProgress(profile, data);
        if (data.x is { } values)
            TakeValues(values, keepsValues);
        VersionVector = data.by;
        Stored.SetString(SavedStateKey, StateNow());
        Stored.Delete(UnsavedKey);

        if (IsKnownInstallation)
            return;

        // A player who never chose a name goes by the platform's.
        if (name.Length == 0)
            name = checkingForBothProfiles ? Main.DeviceName : Main.playerName;
        var (time, rank) = (LastPlayed(Stored.GetString("RecentTimePlayed")), $"{Main.GetLevelNumber()}");
        if (checkingForBothProfiles)
            (profile2PlayerName, Profile2Time, profile2Rank, Profile2Matches) = (name, time, rank, MatchesOf(profile));
        else
            (profile1PlayerName, Profile1Time, profile1Rank, Profile1Matches) = (name, time, rank, MatchesOf(profile));
    }

    /// <returns>The name that the player has chosen; empty for none.</returns>
    private string StoreProgress(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        // Straight into the stored settings: the setters would read the experience as newly earned.
        foreach (var (number, key) in ProfileNumbers)
            Stored.SetInt(key, unchecked((int)number(profile)));
        Stored.SetInt("levelNumber", Math.Clamp(Main.GetLevelNumber(), 0, Achievements.NumRanks - 1));
        var name = profile.playerName == Main.NoName ? "" : profile.playerName;
        Main.StoredName = name;
        // A player without one is still to be asked, and has the platform's name meanwhile.
        if (name.Length > 0)
            Main.playerName = name;
        SetPlayerDataReceived(data);
        return name;
    }
}
