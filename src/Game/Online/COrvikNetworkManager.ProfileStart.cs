using Vostrel.Engine;

namespace Vostrel.Game;

// Decides at the start which profile the player goes on with: the one on this device, or one that the server
// keeps under the player's account or under this device's id.
public sealed partial class COrvikNetworkManager
{
    // Where the decision stands.
    public bool checkingIfNoGIdButDevIdProfile;
    public bool checkingForBothProfiles;
    public bool updatingProfileWithGid;

    /// <summary>The next save creates the profile.</summary>
    public bool creatingNewProfile;

    // What the start scene has to do; it takes the flag down.
    public bool restoreForBothProfiles;
    public bool callResetProfileAfterMain;

    // The restore dialogs' texts: the account's profile or the only one, then the device's.
    public string profile1PlayerName = "";
    public string profile1Rank = "";
    public string Profile1Time = "";
    public string profile2PlayerName = "";
    public string profile2Rank = "";
    public string Profile2Time = "";

    // Two copies are often of one rank, and the one that was opened last needn't be the further.
    internal int Profile1Matches;
    internal int Profile2Matches;

    /// <summary>The account whose progress this device holds.</summary>
    private const string OwnerKey = "ProfileOwner";

    private Action? _failedStep;

    /// <summary>Another device's profile, which waits for the player to choose between it and this device's.</summary>
    private (CPlayerProfile Profile, CPlayerDataToUpdate Data)? _rival;

    private static bool IsSignedIn => StartScript.NETWORK_STATUS == 1;

    /// <summary>Also one whose very first save was cut short: the server may have it, but with what everybody starts with.</summary>
    private static bool IsKnownInstallation => Stored.Has("FirstTimeAppOpen") || Stored.GetInt(UnsavedKey) == 1;

    /// <summary>Somebody has put another account's key beside a game that has been played.</summary>
    private static bool IsOfOtherAccount =>
        IsSignedIn && Stored.GetString(OfThisServer(OwnerKey)) is { Length: > 0 } owner && owner != AccountId;

    private static string AccountId => Stored.GetString("AuthenticationId");

    /// <summary>Fetches the profile and decides; after a failure it takes up the step that failed.</summary>
    public void GetProfileStart()
    {
        if (Main.calledStartMain)
        {
            // In mid-game the server's copy is the older one.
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

    /// <summary>The player has chosen between the account's profile and this device's.</summary>
    public void KeepProfile(bool isAccounts)
    {
        if (_rival is not { } rival)
        {
            (deleteProfile1, deleteProfile2) = (!isAccounts, isAccounts);
            DeleteProfile();
            return;
        }

        _rival = null;
        if (isAccounts)
        {
            Apply(rival.Profile, rival.Data, isAll: true);
            Stored.Delete(UnsavedKey);
        }
        else
        {
            Overrule(rival.Profile, rival.Data);
        }
        GoOnAsKnown();
    }

    /// <summary>The start has settled whose progress it goes on with.</summary>
    internal static void NoteOwner()
    {
        Stored.SetString(WriterKey, SaveMarks.WithNewRun(Stored.GetString(WriterKey)));
        Stored.Delete(GivenUpKey);
        StoreRoot();
        if (IsSignedIn)
            Stored.SetString(OfThisServer(OwnerKey), AccountId);
    }

    private void FetchProfile() => StartStep(GetProfileAtStart(), FetchProfile);

    private void StartStep(IEnumerator<Wait> steps, Action again) =>
        StartTask(Guard(steps, () => RetryStart("The step broke", again)));

    private IEnumerator<Wait> GetProfileAtStart()
    {
        JoinCareers();
        StoreFirstAmounts();
        if (IsKnownInstallation)
            StoreRoot();
        var request = Get(Routes.Profile, ("uid", Main.instance.GetOrvikZozadiUserID()), ("udi", Main.instance.GetOrvikZozadiDeviceID()));
        yield return Wait.Until(request);

        if (request.Error is { } error)
            RetryStart($"GET PROFILE RESPONSE ERROR :: {error}", FetchProfile);
        else if (request.Text.Contains(Answers.ProfileNotFound))
            GoOnWithout();
        else if (WebRecord.TryParse<CPlayerProfileGetResponse>(request.Text, out var profile) && DetailsOf(profile) is { } data)
            GoOnWith(profile, data);
        else
            RetryStart("GET PROFILE RESPONSE ERROR :: no profile", FetchProfile);
    }

    /// <summary>Damaged ones would be as damaged at every start: in their place this device's own go with the profile's numbers.</summary>
    /// <returns>Null when this is nobody's profile at all.</returns>
    private CPlayerDataToUpdate? DetailsOf(CPlayerProfileGetResponse profile) =>
        WebRecord.TryParse<CPlayerDataToUpdate>(profile.profileText, out var data)
        || (profile.userID.Length > 0 && WebRecord.TryParse(GetPlayerDataToSend(), out data)) ? data : null;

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
        if (IsKnownInstallation && (HasUnsavedProgress || IsOfOtherAccount || IsOutdated(profile, data)))
        {
            if (IsOfOtherAccount || IsFromElsewhere(profile, data))
            {
                AskWhichToKeep(profile, data);
                return;
            }
            Overrule(profile, data);
        }
        else
        {
            Apply(profile, data, isAll: !IsKnownInstallation);
        }

        if (IsKnownInstallation)
        {
            GoOnAsKnown();
        }
        else if (checkingIfNoGIdButDevIdProfile)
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

    private void AskWhichToKeep(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        _rival = (profile, data);
        (profile1PlayerName, Profile1Time, profile1Rank) = (NameOr(profile.playerName), GetModifiedDateTime(data.tr), $"{profile.rank}");
        (profile2PlayerName, Profile2Time, profile2Rank) =
            (NameOr(Stored.GetString("PlayerName")), GetModifiedDateTime(Stored.GetString("RecentTimePlayed")), $"{Main.GetLevelNumber()}");
        (Profile1Matches, Profile2Matches) = (MatchesOf(profile), MatchesOf(ReadNumbers()));
        restoreForBothProfiles = true;

        static string NameOr(string name) => name.Length == 0 || name == Main.NoName ? Main.DeviceName : name;
    }

    private static int MatchesOf(CPlayerProfile profile) => (int)(profile.totalMatches + profile.Glory_totalMatches);

    /// <summary>This device's progress takes the place of the server's, now or at a later start.</summary>
    private void Overrule(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        Stored.SetString(BaseKey, DigestOf(profile));
        Stored.SetString(WriterKey, data.by);
        UpdateProfile();
    }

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

    /// <summary>A step without which there is no menu: the dialog's button repeats it.</summary>
    private void RetryStart(string reason, Action step)
    {
        Log.Write(reason);
        _failedStep = step;
        AskForRetry(NETWORK_CALLID.GETPROFILE);
    }

    /// <summary>What every player begins with, unless a profile brings something else.</summary>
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

    /// <summary>Takes over a profile. The manager loads its values from the store when it starts, right after this.</summary>
    /// <param name="isAll">Nothing of this device's progress is to stay.</param>
    private void Apply(CPlayerProfile profile, CPlayerDataToUpdate data, bool isAll)
    {
        // The other device may have been paid what this one waits for.
        if (IsFromElsewhere(profile, data))
            Stored.Delete(OfThisServer(UnpaidKey));
        // Whatever this device has stored since it had this very copy is newer. Older records say nothing of it.
        if ((isAll || !IsBase(profile)) && (data.x ?? (IsKnownInstallation ? null : [])) is { } values)
            TakeValues(values, isAll);
        var name = StoreProgress(profile, data);
        Stored.SetString(WriterKey, data.by);
        NoteSaved(profile, StateNow());

        if (IsKnownInstallation)
            return;

        // Who never chose a name goes by the platform's.
        if (name.Length == 0)
            name = checkingForBothProfiles ? Main.DeviceName : Main.playerName;
        var (time, rank) = (GetModifiedDateTime(Stored.GetString("RecentTimePlayed")), $"{Main.GetLevelNumber()}");
        if (checkingForBothProfiles)
            (profile2PlayerName, Profile2Time, profile2Rank, Profile2Matches) = (name, time, rank, MatchesOf(profile));
        else
            (profile1PlayerName, Profile1Time, profile1Rank, Profile1Matches) = (name, time, rank, MatchesOf(profile));
    }

    /// <returns>The name that the player has chosen; empty for none.</returns>
    private string StoreProgress(CPlayerProfile profile, CPlayerDataToUpdate data)
    {
        // Straight into the store: the setters would read the experience as newly earned.
        foreach (var (number, key) in ProfileNumbers)
            Stored.SetInt(key, unchecked((int)number(profile)));
        Stored.SetInt("levelNumber", Math.Clamp(Main.GetLevelNumber(), 0, Achievements.NumRanks - 1));
        var name = profile.playerName == Main.NoName ? "" : profile.playerName;
        if (name.Length == 0)
        {
            // The player is still to be asked, and has the platform's name meanwhile.
            Stored.Delete("PlayerName");
        }
        else
        {
            Stored.SetString("PlayerName", name);
            Main.playerName = name;
        }
        SetPlayerDataReceived(data);
        return name;
    }
}
