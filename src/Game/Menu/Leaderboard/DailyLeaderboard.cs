using System.Globalization;
using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game;

/// <summary>
/// The daily leaderboard of the player's league, or of the Glory mode, for any page: it fetches itself whenever it
/// comes into view.
/// </summary>
internal sealed class DailyLeaderboard : Behaviour
{
    private const int maxTries = 3;
    private const float RetryAfter = 1.5f;

    private Text _season = null!;
    private SceneObject _waiting = null!;
    private Text _message = null!;
    private Ranking _ranking = null!;
    private int _tries;
    private Coroutine? _retry;

    /// <summary>The day whose board was last asked for.</summary>
    private DateTime? _day;

    /// <summary>Raised when the rows are shown.</summary>
    public event Action? Filled;

    public bool IsGlory { get; private set; }

    /// <summary>False once the player has left the page, and while the store hides it.</summary>
    public bool IsInView => Object.IsActive && Object.GetInParents<Canvas>() is not { IsEnabled: false };

    private NETWORK_CALLID CallId => IsGlory ? NETWORK_CALLID.NO_INTERNET_GLORY_LEADERBOARD : NETWORK_CALLID.NO_INTERNET_PVP_LEADERBOARD;

    /// <summary>Takes what height the column has left.</summary>
    public static DailyLeaderboard Add(SceneObject column, bool isGlory = false)
    {
        var place = Ui.Column(column, 10, "DailyBoard").Grow().Object;
        return place.Add<DailyLeaderboard>(board =>
        {
            board.IsGlory = isGlory;
            board._season = PageKit.Label(place, "", Theme.Small, Theme.Muted);
            board._season.Object.SetActive(!isGlory);
            board._waiting = PageKit.Waiting(place);
            board._message = PageKit.Paragraph(place, "", align: Anchor.Top);
            board._ranking = PageKit.Ranking(place);
        });
    }

    public void ShowWaiting() => Show([], _waiting);

    public void ShowFailure()
    {
        _message.Says(CommonNoInternetDialog.ConnectionFault);
        Show([], _message.Object);
    }

    /// <summary>Retries a failed fetch a few times, and then leaves it to the player.</summary>
    public void checkForInternetAgain()
    {
        if (!Object.IsActive)
            return;
        // While the store hides this page, the dialog would stand over the store.
        if (_tries++ < maxTries || !IsInView)
            _retry = StartCoroutine(FetchLater());
        else
            CommonNoInternetDialog.instance.EnableNoInternetObj(CallId, goOn: ShowFailure);
    }

    public void SetUpLeaderBoard(List<LeaderboardEntry> data)
    {
        var own = Main.instance.GetOrvikZozadiUserID();
        var ownRow = data.Find(row => row.userID == own);
        if (ownRow != null && !IsGlory)
            Stored.SetInt("CurrentLeagueScore", ownRow.playerScore);

        _message.Says("Not on the board");
        var isMissed = ownRow == null && (IsGlory || Main.playerStats.totalGamesPlayed <= 1);
        Show(data.Select(row => Row(row, row == ownRow)), isMissed ? _message.Object : null);
        Filled?.Invoke();
    }

    protected override void Enabled()
    {
        // Before the start-up is over, there is no player to fetch it for.
        if (Main.instance.Alive() is not { hasCalledStart: true } || COrvikNetworkManager.instance.Alive() == null)
            return;
        CommonNoInternetDialog.instance.SetRetry(CallId, Fetch);
        Fetch();
    }

    protected override void Disabled() => _retry?.Stop();

    protected override void Frame()
    {
        var network = COrvikNetworkManager.instance.Alive();
        _season.Value = !IsGlory && network is { hasSeasonEndDate: true } ? TimeLeft(network.getTimeLeftForSeasonEnd()) : "";
        if (_day < getCurrentTime().Date)
            Fetch();
    }

    /// <summary>A season that is over stays at zero until the next one is known.</summary>
    private static string TimeLeft(TimeSpan left)
    {
        if (left < TimeSpan.Zero)
            left = TimeSpan.Zero;
        return left.Days >= 1
            ? ScriptLocalization.Get("SeasonWillEndInDays", left.Days)
            : ScriptLocalization.Get("SeasonEndsIn", $"{left:hh}", $"{left:mm}", $"{left:ss}");
    }

    private static RankingRow Row(LeaderboardEntry row, bool isPlayer)
    {
        var name = isPlayer ? Main.StoredName : row.playerName ?? "";
        _ = int.TryParse(row.playergpID, NumberStyles.None, CultureInfo.InvariantCulture, out var rank);
        return new(
            row.playerRank, RankBadges.Of(isPlayer ? Main.achievements.levelNumber : rank),
            name.Length > Main.MaxNameLength ? name[..Main.MaxNameLength] : name, isPlayer, Numbers.Grouped(row.playerScore));
    }

    private void Fetch()
    {
        _tries = 0;
        _day = getCurrentTime().Date;
        COrvikNetworkManager.instance.FetchLeaderBoard(this);
    }

    private IEnumerator<Wait> FetchLater()
    {
        yield return Wait.For(RetryAfter);
        COrvikNetworkManager.instance.FetchLeaderBoard(this);
    }

    /// <param name="note">What is said above the rows or in their place.</param>
    private void Show(IEnumerable<RankingRow> rows, SceneObject? note)
    {
        _waiting.SetActive(note == _waiting);
        _message.Object.SetActive(note == _message.Object);
        _ranking.Show(rows);
    }
}
