using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Vostrel.Services;

// The members carry the names that travel.

internal sealed record CZozadiTime(float m_version, string m_serverTime, int m_maintenance);

internal sealed record CPlayerProfile(
    long cash, long coins, long xp, long pills, long thermal, long rank,
    long totalKills, long Glory_totalKills, long totalMatches, long Glory_totalMatches,
    long totalWins, long totalHeadShots, long Glory_totalHeadShots, long Glory_HighestKills,
    long winCount, string profileText, string? playerName, string? Time);

internal sealed record CSessionParentData(CSessionData1 m_session);

internal sealed record CSessionData1(string userID, string deviceID, string gameID, string sessionID);

internal sealed record CUserScore(
    string? gameID, long playerScore, long opponentScore, string? playerName,
    string sessionID, string? platformID, string? versionID, string? avatarID);

internal sealed record CPostScore(string uid, string udi, CUserScore sco);

internal sealed record LeaderboardEntry(
    string playergpID, string playerName, int playerScore, int playerRank, string playDateTime,
    string userID, string gameID, int tierID, int seasonID, string tierDescription);

internal sealed record LeaderboardData(List<LeaderboardEntry> m_leaderboard);

internal sealed record PVPLeaderboardData(
    string seasonEndDate, string currentDate, int tierID, string tierDescription, List<LeaderboardEntry> m_leaderboard);

internal sealed record NotificationParentData(List<NotificationData> m_notifications);

internal sealed record NotificationData(
    string notifID, int notifType, int notifStatus, string userID,
    string notifParam1, string notifParam2, string notifParam3, string notifParam4, string notifParam5,
    bool notificationStatus);

/// <summary>What the leaderboard server itself needs of game-data document 5.</summary>
internal sealed class LeagueDocument
{
    public List<CLeagueHelper> allLeagueData { get; init; } = [];
    public List<COrvikGloryModeScoreHelper> gloryScores { get; init; } = [];
}

internal sealed class CLeagueHelper
{
    public string leagueName { get; init; } = "";
    public int minimumScoreRequired { get; init; }
    public int maximumScoreAllowed { get; init; }
    public int pointsToAdd { get; init; }
    public int pointsToDeduct { get; init; }
    public int coinsOnWin { get; init; }
    public List<CSubLeagueHelper> subLeagues { get; init; } = [];
}

internal sealed class CSubLeagueHelper
{
    public string leagueName { get; init; } = "";
    public int minimumScoreRequired { get; init; }
    public int maximumScoreAllowed { get; init; }
    public int leagueNumber { get; init; }
}

internal sealed class COrvikGloryModeScoreHelper
{
    public int rank { get; init; }
    public int pointsToReward { get; init; }
}

[JsonSerializable(typeof(CZozadiTime))]
[JsonSerializable(typeof(CPlayerProfile))]
[JsonSerializable(typeof(CSessionParentData))]
[JsonSerializable(typeof(CUserScore))]
[JsonSerializable(typeof(CPostScore))]
[JsonSerializable(typeof(LeaderboardData))]
[JsonSerializable(typeof(PVPLeaderboardData))]
[JsonSerializable(typeof(NotificationParentData))]
[JsonSerializable(typeof(LeagueDocument))]
internal sealed partial class Json : JsonSerializerContext
{
    /// <summary>Writes names in other alphabets, and the quotes of texts within texts, in their short form.</summary>
    public static Json Plain { get; } = new(new JsonSerializerOptions
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    });
}
