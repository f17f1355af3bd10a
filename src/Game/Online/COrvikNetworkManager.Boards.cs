using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

// The daily leaderboards. An answer of the server is cached for some minutes.
public sealed partial class COrvikNetworkManager
{
    internal const string DuelBoard = "PvpLeaderboard";
    internal const string GloryBoard = "GloryLeaderboard";

    /// <summary>The cooldown between two fetches of the same leaderboard.</summary>
    public float FetchForNextCooldownInSeconds = 300;

    public bool hasSeasonEndDate;
    public DateTime seasonEndTime;
    public string currLeagueName = "";
    public int currLeagueNumber;

    /// <summary>The end of the season in which the player's league was last looked at.</summary>
    private static string SeasonKey => OfThisServer("LeagueSeasonEnd");

    public static bool hasPassedMinimumTime(string a_FileName) =>
        getCurrentTime() > StoredDate.Parse(Stored.GetString(CoolDownKey(a_FileName)));

    /// <summary>Begins a leaderboard's cooldown. It ends with the day, as the Glory board and the seasons do.</summary>
    /// <param name="customTimer">Seconds; -1 for the default cooldown.</param>
    public void SetNextFetchedTime(string a_GameName, float customTimer)
    {
        var now = getCurrentTime();
        var seconds = customTimer == -1 ? FetchForNextCooldownInSeconds : customTimer;
        Stored.SetString(CoolDownKey(a_GameName), StoredDate.ToText(now.AddSeconds(Math.Min(seconds, (now.Date.AddDays(1) - now).TotalSeconds))));
    }

    /// <summary>Ends a leaderboard's cooldown, so that the next fetch asks the server.</summary>
    public static void DeleteTimeKey(string a_FileName) => Stored.Delete(CoolDownKey(a_FileName));

    public TimeSpan getTimeLeftForSeasonEnd() => seasonEndTime - getCurrentTime();

    internal void FetchLeaderBoard(DailyLeaderboard page)
    {
        var file = page.IsGlory ? GloryBoard : DuelBoard;
        if (hasPassedMinimumTime(file) || SaveJsonFile.Load(OfThisServer(file)) is not { } saved || !Show(saved, page))
            StartCoroutine(FetchFromServer(page, file));
    }

    /// <summary>Fetches the player's league points in the background: a duel pays by them, even if he never opens the leaderboard.</summary>
    internal void FollowLeague()
    {
        if (hasPassedMinimumTime(DuelBoard))
            StartCoroutine(FetchLeaguePoints());
    }

    private static string CoolDownKey(string file) => "FileName_" + OfThisServer(file);

    private IEnumerator<Wait> FetchLeaguePoints()
    {
        yield return Wait.Until(() => !_isPostingScores);
        var user = Main.instance.GetOrvikZozadiUserID();
        var request = Get(Routes.DuelScore, ("uid", user), ("udi", Main.instance.GetOrvikZozadiDeviceID()));
        yield return Wait.Until(request);

        if (request.Error != null || !WebRecord.TryParse<PVPLeaderboardData>(request.Text, out var league) || league.m_leaderboard == null)
            yield break;
        // A player without a row has no points here, whatever another server or a deleted profile had.
        var points = league.m_leaderboard.Find(row => row?.userID == user)?.playerScore ?? 0;
        KeepPoints(isGlory: false, points);
        Stored.SetInt("CurrentLeagueScore", points);
    }

    private IEnumerator<Wait> FetchFromServer(DailyLeaderboard page, string file)
    {
        page.ShowWaiting();
        // The board should know of every match that this player has played.
        yield return Wait.Until(() => !_isPostingScores);
        if (_dueScores.Count > 0)
        {
            for (var steps = PostDueScores(); steps.MoveNext();)
                yield return steps.Current;
        }

        var user = Main.instance.GetOrvikZozadiUserID();
        var request = page.IsGlory
            ? Get(Routes.GloryScore, ("uid", user), ("ugi", "glory"))
            : Get(Routes.DuelScore, ("uid", user), ("udi", Main.instance.GetOrvikZozadiDeviceID()));
        yield return Wait.Until(request);

        if (!page.IsAlive)
            yield break;
        if (request.Error != null)
        {
            Log.Write($"No leaderboard: {request.Error}");
            page.checkForInternetAgain();
        }
        else if (!Show(request.Text, page))
            page.ShowFailure();
        else if (SaveJsonFile.Save(OfThisServer(file), request.Text))
            SetNextFetchedTime(file, -1);
    }

    /// <returns>False for a text that is no board.</returns>
    private bool Show(string text, DailyLeaderboard page)
    {
        List<LeaderboardEntry>? rows = null;
        if (page.IsGlory)
            rows = WebRecord.TryParse<LeaderboardData>(text, out var board) ? board.m_leaderboard : null;
        else if (WebRecord.TryParse<PVPLeaderboardData>(text, out var league) && league.m_leaderboard != null)
        {
            rows = league.m_leaderboard;
            TakeLeague(league, page);
        }
        if (rows == null)
            return false;

        rows.RemoveAll(row => row == null);
        if (rows.Find(row => row.userID == Main.instance.GetOrvikZozadiUserID()) is { } own)
            KeepPoints(page.IsGlory, own.playerScore);
        if (page.IsGlory)
            KeepBotPoints(rows);
        page.SetUpLeaderBoard(rows);
        return true;
    }

    private void TakeLeague(PVPLeaderboardData league, DailyLeaderboard page)
    {
        hasSeasonEndDate = DateTime.TryParseExact(
            league.seasonEndDate, COrvikTimeScript.TimeFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out seasonEndTime);
        (currLeagueNumber, currLeagueName) = (league.tierID, league.tierDescription ?? "");
        // A player who has gone on hears of a new league next time: the message would cover another page, or the search and keep him in it.
        if (currLeagueName.Length == 0 || !page.IsInView || logicScript.instance.Alive() is not { IsBoundForMatch: false } menu)
            return;

        var season = league.seasonEndDate ?? "";
        var isSeasonNew = Stored.GetString(SeasonKey) != season;
        Stored.SetString(SeasonKey, season);
        var last = Stored.GetString(OfThisServer("MedalName"));
        if (last.Contains(currLeagueName, StringComparison.Ordinal))
            return;

        var isPromotion = Stored.GetInt(OfThisServer("MedalNumber")) < currLeagueNumber;
        Stored.SetString(OfThisServer("MedalName"), currLeagueName);
        Stored.SetInt(OfThisServer("MedalNumber"), currLeagueNumber);
        // A new season takes everybody back to the first step of their league, which is no demotion.
        if (!isPromotion && isSeasonNew && LeagueNames.League(last) == LeagueNames.League(currLeagueName))
            return;
        menu.SetUpPromotion(isPromotion, currLeagueNumber, currLeagueName);
        Main.logEvent($"{(isPromotion ? "PROMOTION_" : "DEMOTION_")}_{currLeagueName}", 0);
    }
}
