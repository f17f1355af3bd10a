using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// The dialogs in which the player chooses between saved profiles.
public sealed partial class StartScript
{
    public SceneObject restoreCanvasObj = null!;
    public Text singleprofileName = null!;
    public Text singleprofileRank = null!;
    public Text singleprofileTime = null!;
    internal Text SingleProfileMatches = null!;

    public SceneObject restoreCanvasBothObj = null!;
    public Text profile1Name = null!;
    public Text profile1Rank = null!;
    public Text profile1Time = null!;
    public Text profile2Name = null!;
    public Text profile2Rank = null!;
    public Text profile2Time = null!;
    internal Text Profile1Matches = null!;
    internal Text Profile2Matches = null!;

    /// <summary>Ranks count from 1 for players, but the lowest stays 0.</summary>
    public static string GetStringFromInt(string numberStr) =>
        int.TryParse(numberStr, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) && number != 0
            ? (number + 1).ToString(CultureInfo.InvariantCulture)
            : numberStr;

    /// <summary>The profile that was found is already applied.</summary>
    public void RestoreButtonClick()
    {
        COrvikNetworkManager.NoteProfile();
        Main.instance.startLoadingMainSceneFromStartScene = true;
        restoreCanvasObj.SetActive(false);
        Main.logEvent("RESTORE_PROFILE", 0);
    }

    public void NewProfileButtonClick()
    {
        Main.StoredName = Main.NoName;
        COrvikNetworkManager.instance.DeleteProfile();
        restoreCanvasObj.SetActive(false);
        Main.logEvent("NEW_PROFILE_CLICK", 0);
    }

    /// <summary>Keeps the account's profile.</summary>
    public void OnClickProfile1() => KeepOne(isAccounts: true, "CLICKON_PROFILE_1");

    /// <summary>Keeps this device's profile.</summary>
    public void OnClickProfile2() => KeepOne(isAccounts: false, "CLICKON_PROFILE_2");

    public void OnClickNewProfileDelete12()
    {
        Main.StoredName = Main.NoName;
        var network = COrvikNetworkManager.instance;
        network.deleteProfile12 = network.deleteProfile1 = true;
        network.DeleteProfile();
        restoreCanvasBothObj.SetActive(false);
    }

    private void KeepOne(bool isAccounts, string analyticsEvent)
    {
        COrvikNetworkManager.instance.KeepProfile(isAccounts);
        restoreCanvasBothObj.SetActive(false);
        COrvikNetworkManager.NoteProfile();
        Main.logEvent(analyticsEvent, 0);
    }

    private void ShowProfile(COrvikNetworkManager network)
    {
        singleprofileTime.Value = network.Profile1Time;
        singleprofileName.Value = network.profile1PlayerName;
        singleprofileRank.Value = RankLine(network.profile1Rank);
        SingleProfileMatches.Value = MatchesLine(network.Profile1Matches);
        restoreCanvasObj.SetActive(true);
    }

    private void ShowBothProfiles(COrvikNetworkManager network)
    {
        (profile1Name.Value, profile2Name.Value) = (network.profile1PlayerName, network.profile2PlayerName);
        (profile1Rank.Value, profile2Rank.Value) = (RankLine(network.profile1Rank), RankLine(network.profile2Rank));
        (Profile1Matches.Value, Profile2Matches.Value) = (MatchesLine(network.Profile1Matches), MatchesLine(network.Profile2Matches));
        (profile1Time.Value, profile2Time.Value) = (network.Profile1Time, network.Profile2Time);
        restoreCanvasBothObj.SetActive(true);
    }

    internal static string MatchesLine(int matches) => $"{ScriptLocalization.Get("Total Matches")}: {Numbers.Grouped(matches)}";

    internal static string RankLine(string rank) => ScriptLocalization.Get("Badge rank", GetStringFromInt(rank));
}
