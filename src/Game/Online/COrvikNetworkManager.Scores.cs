using System.Globalization;
using System.Net;
using Vostrel.Engine;

namespace Vostrel.Game;

// Registers each match before it begins and reports it when it is over.
public sealed partial class COrvikNetworkManager
{
    /// <summary>The session of the last match that got one.</summary>
    public CSessionParentData? CSessionData;

    private static readonly string GameVersion = typeof(Main).Assembly.GetName().Version!.ToString(3);

    private const string DueScoresKey = "ResultsDue";

    /// <summary>Results that the server has not taken yet, the oldest first. They outlast the game.</summary>
    private readonly List<DueScore> _dueScores = [];
    private bool _isPostingScores;

    public void GetSessionDataForMatch(string a_UserID, bool isGlory) => StartCoroutine(FetchOwnSession(a_UserID, isGlory));

    /// <param name="num">For a duel, 1 after a win and 0 after a defeat; for a Glory match, the player's new total.</param>
    public void PostScore(int num)
    {
        var isGlory = Main.instance.isGloryModeOn;
        Main.instance.scoreSent = false;
        int? gain = isGlory ? num - COrvikPlayerProfile.instance.profileInfo.GloryCurrentPoints : null;
        // The total lacks the earlier Glory results that are still to be sent.
        if (gain is { } points && _dueScores.FindLast(score => score.IsGlory) is { } last)
            num = last.Number + points;
        _dueScores.Add(new(isGlory, num, Guid.NewGuid().ToString("N"), gain) { Session = CSessionData?.m_session.gameID == GameOf(isGlory) ? CSessionData.m_session : null });
        StoreDueScores();
        SendScores();
    }

    /// <summary>Asks again about a result that still keeps the match waiting, because another failure may have taken over the dialog.</summary>
    internal void AskForDueScore()
    {
        if (_dueScores.Count > 0 && !_isPostingScores && !Main.instance.scoreSent && MultiplayerScript.instance.Alive() != null)
            AskForScoreRetry();
    }

    private static string GameOf(bool isGlory) => isGlory ? "glory" : "pvp";

    internal void SendScores() => StartCoroutine(ReportMatch());

    /// <summary>Sends what an earlier match, or an earlier run of the game, could not send. Nobody waits for it.</summary>
    internal void SendOldScores()
    {
        if (_dueScores.Count > 0 && !_isPostingScores)
            StartCoroutine(PostDueScores());
    }

    private IEnumerator<Wait> FetchOwnSession(string user, bool isGlory) =>
        FetchSession(user, Main.instance.GetOrvikZozadiDeviceID(), isGlory, answer => CSessionData = answer);

    private static IEnumerator<Wait> FetchSession(string user, string device, bool isGlory, Action<CSessionParentData> take)
    {
        var request = Get(Routes.Session, ("uid", user), ("udi", device), ("ugi", GameOf(isGlory)));
        yield return Wait.Until(request);

        if (request.Error == null && WebRecord.TryParse<CSessionParentData>(request.Text, out var answer)
            && answer.m_session is { sessionID: not null, deviceID: not null })
            take(answer);
        else
            Log.Write($"No match session: {request.Error ?? "unreadable answer"}");
    }

    /// <summary>The match waits meanwhile, and the player decides what a failure means.</summary>
    private IEnumerator<Wait> ReportMatch()
    {
        CommonNoInternetDialog.instance.EnableLoadingObj();
        // Starts in this frame if it can, so that anybody who asks meanwhile sees that it is under way.
        while (_isPostingScores)
            yield return Wait.Frame;
        for (var steps = PostDueScores(); steps.MoveNext();)
            yield return steps.Current;
        CommonNoInternetDialog.instance.DisableLoadingObj();

        if (_dueScores is [] or [{ IsEarly: true }, ..])
            Main.instance.scoreSent = true;
        else
            AskForScoreRetry();
    }

    private void AskForScoreRetry() => CommonNoInternetDialog.instance.EnableNoInternetObj(
        _dueScores[0].IsGlory ? NETWORK_CALLID.POSTSCORE_GLORY : NETWORK_CALLID.POSTSCORE_PVP, goOn: GoOnWithoutScore);

    /// <summary>Lets the match go on. Its result, unless refused, goes out with the next one, or before a leaderboard is fetched.</summary>
    private void GoOnWithoutScore()
    {
        // A result that the server has refused would always be refused.
        _dueScores.RemoveAll(score => score.IsRefused);
        StoreDueScores();
        Main.instance.scoreSent = true;
    }

    private void LoadDueScores()
    {
        if (WebRecord.TryParse<List<DueScore>>(Stored.GetString(OfThisServer(DueScoresKey)), out var scores))
            _dueScores.AddRange(scores);
    }

    private void StoreDueScores() => Stored.SetString(OfThisServer(DueScoresKey), WebRecord.ToText(_dueScores));

    /// <summary>Drops the results of a profile that has been deleted.</summary>
    private void ForgetDueScores()
    {
        _dueScores.Clear();
        StoreDueScores();
    }

    /// <summary>Stops at the first result that can't be delivered or is refused.</summary>
    private IEnumerator<Wait> PostDueScores()
    {
        _isPostingScores = true;
        while (_dueScores.Count > 0)
        {
            var score = _dueScores[0];
            var isSessionNew = score.Session == null;
            if (score.Session == null)
            {
                CSessionData = null;
                for (var steps = FetchOwnSession(Main.instance.GetOrvikZozadiUserID(), score.IsGlory); steps.MoveNext();)
                    yield return steps.Current;
                score.Session = CSessionData?.m_session;
                if (score.Session == null)
                    break;
            }

            var request = Post(
                score.IsGlory ? Routes.GloryScore : Routes.DuelScore,
                ("uid", Main.instance.GetOrvikZozadiUserID()), ("udi", score.Session.deviceID), ("uso", WebRecord.ToText(RecordOf(score))));
            yield return Wait.Until(request);
            if (request.Error != null)
            {
                Log.Write($"A result was not taken: {request.Error}");
                // A server that has failed itself, on a full disk perhaps, may take it later, and so may one whose rate limit was reached.
                score.IsEarly = request.Status == HttpStatusCode.TooManyRequests;
                score.IsRefused = !score.IsEarly && request.Status is >= HttpStatusCode.BadRequest and < HttpStatusCode.InternalServerError;
                if (score.IsRefused)
                    score.Session = null;
                // A server that has lost its data doesn't know the match's session, but gives out a new one.
                if (score.IsRefused && !isSessionNew)
                    continue;
                break;
            }

            _dueScores.Remove(score);
            StoreDueScores();
            if (score.IsGlory)
                KeepPoints(isGlory: true, score.Number);
        }
        _isPostingScores = false;
    }

    private static CUserScore RecordOf(DueScore score) => new(
        score.Session!.gameID, score.Number, !score.IsGlory && score.Number != 1 ? 1 : 0, Main.StoredName,
        score.Session.sessionID, "1", GameVersion, Main.GetLevelNumber().ToString(CultureInfo.InvariantCulture), score.Id, score.Gain);

    /// <summary>Adds league points as the server does, until its leaderboard says otherwise.</summary>
    internal static void AddLeaguePoints(int points)
    {
        if (COrvikPlayerProfile.instance.Alive() is { } profile)
            KeepPoints(isGlory: false, profile.profileInfo.CurrentPoints + points);
    }

    private static void KeepPoints(bool isGlory, int points)
    {
        var profile = COrvikPlayerProfile.instance.profileInfo;
        if (isGlory)
            profile.GloryCurrentPoints = points;
        else
            profile.CurrentPoints = points;
        Stored.SetInt(OfThisServer(isGlory ? "OrvikZozadiGloryPoints" : "OrvikZozadiPoints"), points);
    }

    /// <param name="IsGlory">The mode of its match, whatever is played when the answer comes.</param>
    /// <param name="Gain">What a Glory match brought; null in a duel.</param>
    internal sealed record DueScore(bool IsGlory, int Number, string Id, int? Gain = null)
    {
        public CSessionData1? Session { get; set; }
        public bool IsRefused { get; set; }

        /// <summary>The server's rate limit was reached. The result goes out with a later one, and no dialog tells the player.</summary>
        public bool IsEarly { get; set; }
    }
}
