using Vostrel.Engine;

namespace Vostrel.Game;

// Deletes profiles on the server and moves one from this device's id to the player's account.
public sealed partial class COrvikNetworkManager
{
    // What the restore dialogs want deleted, and what comes next:
    //   none: the profile that was found; the player starts afresh;
    //   1: the account's; this device's takes its place;
    //   2: this device's; the account's goes on;
    //   12 and 1: both, first the account's;
    //   12 and 2: both, now this device's; the player starts afresh.
    public bool deleteProfile1;
    public bool deleteProfile2;
    public bool deleteProfile12;

    /// <summary>At the start: deletes what the flags say, or else the profile that was found.</summary>
    public void DeleteProfile()
    {
        // Should the game end before the answer, the next start goes on with the chosen profile.
        if (deleteProfile2 && !deleteProfile12)
        {
            Main.instance.SetOrvikZozadiUserID(AccountId);
            Stored.SetInt(GivenUpKey, 1);
        }
        StartStep(DeleteProfileCall(), DeleteProfile);
    }

    /// <summary>Deletes the profile for the settings page, and tells that page the outcome.</summary>
    public void DeleteProfileFromSettings() => StartCoroutine(DeleteProfileInSettings());

    /// <summary>Moves this device's profile to the player's account.</summary>
    public void ReplaceProfile() => StartStep(ReplaceProfileIEnumerator(), ReplaceProfile);

    private IEnumerator<Wait> DeleteProfileCall()
    {
        var device = Main.instance.GetOrvikZozadiDeviceID();
        var user = deleteProfile1 ? AccountId : deleteProfile2 ? device : Main.instance.GetOrvikZozadiUserID();
        var request = Get(Routes.DeleteProfile, ("uid", user), ("udi", device));
        yield return Wait.Until(request);

        if (request.Error != null || !request.Text.Contains(TextResponses.ProfileDeleted))
            RetryStart($"Error in Deleting Profile Call {request.Error}", DeleteProfile);
        else
            GoOnAfterDeletion();
    }

    private void GoOnAfterDeletion()
    {
        switch (deleteProfile12, deleteProfile1, deleteProfile2)
        {
            case (false, false, false):
                StartAfresh();
                break;
            case (false, true, _):
                ReplaceProfile();
                break;
            case (false, _, true):
                deleteProfile2 = false;
                Main.instance.SetOrvikZozadiUserID(AccountId);
                FetchProfile();
                break;
            case (true, true, _):
                (deleteProfile1, deleteProfile2) = (false, true);
                DeleteProfile();
                break;
            case (true, false, _):
                deleteProfile12 = deleteProfile2 = false;
                Main.instance.SetOrvikZozadiUserID(AccountId);
                StartAfresh();
                break;
        }
    }

    private void StartAfresh()
    {
        Main.playerName = Stored.GetString("TmpPlayerName");
        callResetProfileAfterMain = true;
        TakeValues([]);
        Stored.Delete("MissionLevelUnlocked");
        ForgetDueScores();
        Finish("New Profile");
    }

    private IEnumerator<Wait> ReplaceProfileIEnumerator()
    {
        var request = Get(Routes.MoveProfile, ("uid", Main.instance.GetOrvikZozadiDeviceID()), ("nid", AccountId));
        yield return Wait.Until(request);

        if (request.Error != null || !request.Text.Contains(TextResponses.ProfileMoved))
        {
            RetryStart($"Error in Replacing Profile Call {request.Error}", ReplaceProfile);
            yield break;
        }

        Main.instance.SetOrvikZozadiUserID(AccountId);
        if (deleteProfile1)
        {
            deleteProfile1 = false;
            Finish("Devid Profile moved");
        }
        if (!updatingProfileWithGid)
            yield break;

        updatingProfileWithGid = false;
        if (IsKnownInstallation)
            Finish("Devid Profile moved to Gid");
        else
            Main.instance.restoreProfileFromStart = true;
    }

    private IEnumerator<Wait> DeleteProfileInSettings()
    {
        // A save that is still on its way would bring the profile back, and so would any that follows.
        (_isProfileDeleted, _isSaveDue) = (true, false);
        if (_save is { } save)
            yield return Wait.Until(save);

        var request = Get(Routes.DeleteProfile, ("uid", Main.instance.GetOrvikZozadiUserID()), ("udi", Main.instance.GetOrvikZozadiDeviceID()));
        yield return Wait.Until(request);

        _isProfileDeleted = request.Error == null && request.Text.Contains(TextResponses.ProfileDeleted);
        if (_isProfileDeleted)
        {
            ForgetDueScores();
            TellDeletePage(true);
        }
        else if (IsNoConnection(request.Error))
        {
            CommonNoInternetDialog.instance.EnableNoInternetObj(NETWORK_CALLID.DELETE_PROFILE_SETTINGS, goOn: () => TellDeletePage(false));
        }
        else
        {
            TellDeletePage(false);
        }
    }
}
