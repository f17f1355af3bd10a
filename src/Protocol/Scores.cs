namespace Vostrel.Protocol;

/// <summary>The answer to a match that is about to begin.</summary>
public sealed record CSessionParentData(CSessionData1 m_session);

/// <param name="gameID">"pvp" or "glory".</param>
/// <param name="sessionID">Goes with every score of the match.</param>
public sealed record CSessionData1(string userID, string deviceID, string gameID, string sessionID);

/// <summary>How a match ended: a duel in 1 and 0, a Glory match in the player's new total.</summary>
/// <param name="avatarID">Number of the player's badge.</param>
/// <param name="resultID">Idempotency key: the same whenever a result is reported again, so that it counts once; null from games that give none.</param>
public sealed record CUserScore(
    string? gameID, long playerScore, long opponentScore, string? playerName,
    string sessionID, string? platformID, string? versionID, string? avatarID, string? resultID = null);

/// <summary>A score as the server has taken it.</summary>
public sealed record CPostScore(string uid, string udi, CUserScore sco);

/// <summary>A row of a board.</summary>
/// <param name="playergpID">Number of the player's badge.</param>
/// <param name="userID">The true one only in the asking player's own row, and for bots.</param>
public sealed record LeaderboardEntry(
    string playergpID, string playerName, int playerScore, int playerRank, string playDateTime,
    string userID, string gameID, int tierID, int seasonID, string tierDescription);

/// <summary>The day's board of the Glory mode.</summary>
public sealed record LeaderboardData(List<LeaderboardEntry> m_leaderboard);

/// <summary>The board of the asking player's league.</summary>
public sealed record PVPLeaderboardData(
    string seasonEndDate, string currentDate, int tierID, string tierDescription, List<LeaderboardEntry> m_leaderboard);
