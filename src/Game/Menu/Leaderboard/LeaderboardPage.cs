using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The leaderboards: the daily one of the player's league, and the all-time ones for wins and kills.</summary>
internal sealed class LeaderboardPage : Behaviour
{
    private Tabs _tabs = null!;
    private DailyLeaderboard _league = null!;
    private Ranking _ranking = null!;
    private SceneObject _waiting = null!;
    private Text _message = null!;
    private Coroutine? _loading;

    public static LeaderboardPage Add(int order)
    {
        var canvas = PageKit.HiddenCanvas("Leaderboard", order);
        return canvas.Add<LeaderboardPage>(page =>
        {
            // After a match, the large numbers of the result would show through the sheet.
            Ui.Backdrop(canvas, 1);
            var sheet = PageKit.Sheet(canvas, "Leaderboard", () => canvas.SetActive(false));
            page._tabs = PageKit.Tabs(
                sheet, ("League", null, page.ShowLeague),
                ("Victories", null, () => page.Load(Main.WinsBoard)), ("Kill count", null, () => page.Load(Main.KillsBoard)));
            page._league = DailyLeaderboard.Add(sheet);
            page._waiting = PageKit.Waiting(sheet);
            page._message = PageKit.Paragraph(sheet, "", align: Anchor.Top);
            page._ranking = PageKit.Ranking(sheet);
        });
    }

    public void Open()
    {
        ShowLeague();
        Object.SetActive(true);
    }

    public void ShowLeague()
    {
        _loading?.Stop();
        _tabs.Mark(0);
        _waiting.SetActive(false);
        _message.Object.SetActive(false);
        _ranking.Object.SetActive(false);
        // Pressed again, the tab asks the server again, as the other two do.
        _league.Object.SetActive(false);
        _league.Object.SetActive(true);
    }

    public void Load(string board)
    {
        _loading?.Stop();
        _tabs.Mark(board == Main.WinsBoard ? 1 : 2);
        _league.Object.SetActive(false);
        _ranking.Object.SetActive(true);
        _ranking.Show([]);
        _message.Object.SetActive(false);
        _waiting.SetActive(true);
        _loading = StartCoroutine(Fetch(board));
    }

    /// <param name="board">Null when it could not be fetched.</param>
    public void Show(LeaderboardData? board)
    {
        _waiting.SetActive(false);
        var rows = board?.m_leaderboard ?? [];
        _message.Object.SetActive(rows.Count == 0);
        _message.Says(board == null ? CommonNoInternetDialog.ConnectionFault : "No totals yet");
        var own = Main.instance.GetOrvikZozadiUserID();
        _ranking.Show(rows.Select(row => new RankingRow(
            row.playerRank, BadgeOf(row.playergpID), row.playerName, row.userID == own,
            Numbers.Grouped(row.playerScore))));
    }

    private IEnumerator<Wait> Fetch(string board)
    {
        var request = COrvikNetworkManager.Get(
            Routes.TotalScore,
            ("uid", Main.instance.GetOrvikZozadiUserID()), ("udi", Main.instance.GetOrvikZozadiDeviceID()), ("ubo", board));
        yield return Wait.Until(request);
        Show(request.Error == null && WebRecord.TryParse<LeaderboardData>(request.Text, out var data) ? data : null);
    }

    private static Sprite? BadgeOf(string rank) =>
        int.TryParse(rank, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? RankBadges.Of(number)
            : null;
}
