using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// The all-time leaderboards. Players who aren't signed in are missing there until their first match after signing in.
public sealed partial class Main
{
    internal const string WinsBoard = "wins";
    internal const string KillsBoard = "kills";

    private static bool IsSignedIn => StartScript.NETWORK_STATUS == 1;

    public static void showGameCenterLeaderboard()
    {
        if (!IsSignedIn)
            attemptLogin();
        // Anybody may look.
        if (logicScript.instance.Alive() is { } menu)
            menu.loadLeaderboardPanels();
        else
            MultiplayerScript.instance.LeaderboardPage.Open();
    }

    public static void postGameCenterLeaderboardScore_Wins(int score) => PostTotal(WinsBoard, score);

    public static void postGameCenterLeaderboardScore_Kills(int score) => PostTotal(KillsBoard, score);

    private static void PostTotal(string board, int score)
    {
        if (!IsSignedIn)
            return;
        COrvikNetworkManager.Post(
            Routes.TotalScore,
            ("uid", instance.GetOrvikZozadiUserID()),
            ("udi", instance.GetOrvikZozadiDeviceID()),
            ("ubo", board),
            ("usc", score.ToString(CultureInfo.InvariantCulture)),
            ("una", playerName),
            ("uba", achievements.levelNumber.ToString(CultureInfo.InvariantCulture)));
    }
}
