using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;
using Vostrel.Engine;

namespace Vostrel.Game;

// Keeps the profile on the server up to date: one save at a time, and after it the newest state, however often it was asked for.
public sealed partial class COrvikNetworkManager
{
    /// <summary>1 while the server lacks something that the player has.</summary>
    private const string UnsavedKey = "ProfileUnsaved";

    private static readonly TimeSpan LastSaveTimeout = TimeSpan.FromSeconds(2);

    private static readonly (ProfileNumber Number, string Key)[] ProfileNumbers =
    [
        (profile => ref profile.cash, "totalCash"),
        (profile => ref profile.coins, "totalCoins"),
        (profile => ref profile.xp, "totalXP"),
        (profile => ref profile.pills, "totalPills"),
        (profile => ref profile.thermal, "totalThermalOwned"),
        (profile => ref profile.rank, "levelNumber"),
        (profile => ref profile.totalKills, "totalKills"),
        (profile => ref profile.Glory_totalKills, "Glory_totalKills"),
        (profile => ref profile.totalMatches, "totalGamesPlayed"),
        (profile => ref profile.Glory_totalMatches, "Glory_totalGamesPlayed"),
        (profile => ref profile.totalWins, "totalWins"),
        (profile => ref profile.totalHeadShots, "totalHeadShots"),
        (profile => ref profile.Glory_totalHeadShots, "Glory_totalHeadShots"),
        (profile => ref profile.Glory_HighestKills, "Glory_HighestKills"),
    ];

    private readonly string _run = SaveVersionVector.NewRun();
    private WebRequest? _save;
    private string _savingState = "";
    private bool _isSaveDue;

    /// <summary>True from the moment at which the deletion begins. Only its failure lets the game save again.</summary>
    private bool _isProfileDeleted;

    private delegate ref long ProfileNumber(CPlayerProfile profile);

    /// <summary>Progress that never reached a server: a save failed, or the game ended before one.</summary>
    private static bool HasUnsavedProgress =>
        Stored.GetBool(UnsavedKey) || (Stored.Has(SavedStateKey) && Stored.GetString(SavedStateKey) != StateNow());

    /// <summary>Saves the profile on the server as soon as the last save is through.</summary>
    public void UpdateProfile()
    {
        if (_isProfileDeleted)
            return;

        _isSaveDue = true;
        Stored.SetBool(UnsavedKey, true);
        Stored.SetString("RecentTimePlayed", TimeText());
    }

    private static string StateNow()
    {
        var numbers = string.Join(',', ProfileNumbers.Select(entry => Stored.GetInt(entry.Key)));
        // Without the time and the version vector, which are never the same.
        var data = PlayerDataOf("", "");
        // Without the league's points, too: each server has its own.
        data.cls = 0;
        // What runs out by itself is no progress. A game that was left open would save it over all that was done elsewhere since.
        (data.ou, data.ot, data.oo, data.ur, data.sc, data.sp) = (0, "", 0, null, 0, 0);
        foreach (var parts in GunUpgrades)
            parts(data)[Main.SKIN] = 0;
        var text = $"{numbers} {Main.StoredName} {WebRecord.ToText(data)}";
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
    }

    private void StepSave()
    {
        if (_save is { IsDone: true })
            EndSave();
        if (_isSaveDue && _save == null && Main.calledStartMain)
            StartSave();
    }

    private void StartSave()
    {
        VersionVector = SaveVersionVector.WithNextSave(VersionVector, _run);
        // A game killed now must not find the server ahead of its own disk.
        Stored.Flush();
        var profile = creatingNewProfile ? CreateNewProfile() : ReadProfile();
        // A new profile holds what everybody starts with; what this player has follows at once.
        _isSaveDue = creatingNewProfile;
        creatingNewProfile = false;
        _savingState = StateNow();
        _save = Post(
            Routes.Profile,
            ("uid", Main.instance.GetOrvikZozadiUserID()),
            ("udi", Main.instance.GetOrvikZozadiDeviceID()),
            ("upo", WebRecord.ToText(profile)));
    }

    private void EndSave()
    {
        var error = _save!.Error;
        _save = null;
        if (error == null)
        {
            NoteProfile();
            if (_isSaveDue)
                return;

            Stored.SetString(SavedStateKey, _savingState);
            Stored.Delete(UnsavedKey);
            return;
        }

        Log.Write($"SAVE PROFILE RESPONSE ERROR ### {error}");
        // The dialog or the next change tries again. During a match, no dialog may cover the view.
        _isSaveDue = false;
        if (error.Contains(Main.NoInternetResponse) && !Main.gamePlayOn && !_isProfileDeleted)
            AskForRetry(NETWORK_CALLID.UPDATE_PROFILE);
    }

    /// <summary>When the window closes, waits a moment for the last save. Whatever doesn't arrive is sent at the next start.</summary>
    private void FinishSaves()
    {
        if (!Main.calledStartMain)
            return;

        if (HasUnsavedProgress)
            UpdateProfile();
        var start = Stopwatch.GetTimestamp();
        StepSave();
        while (_save != null && LastSaveTimeout - Stopwatch.GetElapsedTime(start) is { Ticks: > 0 } left && _save.WaitFor(left))
            StepSave();
    }

    private CPlayerProfile CreateNewProfile() => new()
    {
        cash = Main.initialCash,
        coins = Main.initialCoins,
        pills = Main.initialPills,
        thermal = Main.thermalInitialValue,
        rank = 1,
        profileText = GetPlayerDataToSend(),
        playerName = Main.StoredName,
    };

    private CPlayerProfile ReadProfile()
    {
        var profile = ReadNumbers();
        (profile.profileText, profile.playerName) = (GetPlayerDataToSend(), Main.StoredName);
        return profile;
    }

    private static CPlayerProfile ReadNumbers()
    {
        var profile = new CPlayerProfile();
        foreach (var (number, key) in ProfileNumbers)
            number(profile) = Stored.GetInt(key);
        return profile;
    }
}

public sealed partial class Main
{
    /// <summary>Sends the player's profile to the server, from where another start can restore it.</summary>
    public void saveProfileForRestore() => COrvikNetworkManager.instance.Alive()?.UpdateProfile();
}
