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

    private static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(2);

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

    private WebRequest? _save;
    private (CPlayerProfile Profile, string State) _saving;
    private bool _isSaveDue;
    private bool _isProfileDeleted;

    private delegate ref long ProfileNumber(CPlayerProfile profile);

    /// <summary>
    /// Progress that never reached the server: a save failed, the game ended before one, or it was made on another server.
    /// What the server has is older then and must not be applied.
    /// </summary>
    private static bool HasUnsavedProgress =>
        Stored.GetInt(UnsavedKey) == 1 || (Stored.Has(SavedStateKey) && Stored.GetString(SavedStateKey) != StateNow());

    /// <summary>Saves the profile on the server as soon as the last save is through.</summary>
    public void UpdateProfile()
    {
        if (_isProfileDeleted)
            return;

        _isSaveDue = true;
        Stored.SetInt(UnsavedKey, 1);
        Stored.SetString("RecentTimePlayed", TimeText());
    }

    private static string StateNow(string writer = "")
    {
        var numbers = string.Join(',', ProfileNumbers.Select(entry => Stored.GetInt(entry.Key)));
        // Without time and writer, which are never the same.
        var data = PlayerDataOf("", writer);
        // Nor are the league's points, of which each server has its own. Earlier versions, which sign here, counted them.
        if (writer.Length == 0)
            data.cls = 0;
        return Digest($"{numbers} {Stored.GetString("PlayerName")} {WebRecord.ToText(data)}");
    }

    private static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    private void StepSave()
    {
        if (_save is { IsDone: true })
            EndSave();
        if (_isSaveDue && _save == null && Main.calledStartMain)
            StartSave();
    }

    private void StartSave()
    {
        Stored.SetString(WriterKey, SaveMarks.WithNextSave(Stored.GetString(WriterKey)));
        // A game killed now must not find the server ahead of its own disk.
        Stored.Flush();
        var profile = creatingNewProfile ? CreateNewProfile() : ReadProfile();
        // A new profile holds what everybody starts with; what this player has follows at once.
        _isSaveDue = creatingNewProfile;
        creatingNewProfile = false;
        _saving = (profile, StateNow());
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
            Stored.SetInt("FirstTimeAppOpen", 1);
            if (_isSaveDue)
                return;

            NoteSaved(_saving.Profile, _saving.State);
            Stored.Delete(UnsavedKey);
            return;
        }

        Log.Write($"SAVE PROFILE RESPONSE ERROR ### {error}");
        // Trying again is the dialog's now, or that of the next change. In the midst of a match nothing may cover the view.
        _isSaveDue = false;
        if (error.Contains(Main.NoInternetResponse) && !Main.gamePlayOn)
            AskForRetry(NETWORK_CALLID.UPDATE_PROFILE);
    }

    /// <summary>The window is closing: the last changes get a moment to arrive. Whatever does not is sent at the next start.</summary>
    private void FinishSaves()
    {
        if (!Main.calledStartMain)
            return;

        if (HasUnsavedProgress)
            UpdateProfile();
        var start = Stopwatch.GetTimestamp();
        StepSave();
        while (_save != null && LongestFarewell - Stopwatch.GetElapsedTime(start) is { Ticks: > 0 } left && _save.WaitFor(left))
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
        playerName = Stored.GetString("PlayerName"),
    };

    private CPlayerProfile ReadProfile()
    {
        var profile = ReadNumbers();
        (profile.profileText, profile.playerName) = (GetPlayerDataToSend(), Stored.GetString("PlayerName"));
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
