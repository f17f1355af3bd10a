namespace Vostrel.Protocol;

/// <summary>The server's answer when a match is registered.</summary>
public sealed record CSessionParentData(CSessionData1 m_session);

/// <param name="gameID">"pvp" or "glory".</param>
/// <param name="sessionID">Goes with every score of the match.</param>
public sealed record CSessionData1(string userID, string deviceID, string gameID, string sessionID);

/// <summary>The result of a match. In a duel, the winner's score is 1 and the loser's 0; a Glory match reports the player's new total.</summary>
/// <param name="avatarID">Number of the player's badge.</param>
/// <param name="resultID">Idempotency key: the same whenever a result is reported again, so that it counts once; null from games that give none.</param>
/// <param name="gain">What a Glory match added to the total; null in a duel, for a bot, and from earlier versions.</param>
public sealed record CUserScore(
    string? gameID, long playerScore, long opponentScore, string? playerName,
    string sessionID, string? platformID, string? versionID, string? avatarID, string? resultID = null, int? gain = null);

/// <summary>The server's confirmation of a score.</summary>
public sealed record CPostScore(string uid, string udi, CUserScore sco);

/// <summary>A row of a leaderboard.</summary>
/// <param name="playergpID">Number of the player's badge.</param>
/// <param name="userID">The real id only in the player's own row and for bots; other players' rows have a public one.</param>
public sealed record LeaderboardEntry(
    string playergpID, string playerName, int playerScore, int playerRank, string playDateTime,
    string userID, string gameID, int tierID, int seasonID, string tierDescription);

/// <summary>The daily leaderboard of the Glory mode, or a leaderboard of total wins or kills.</summary>
public sealed record LeaderboardData(List<LeaderboardEntry> m_leaderboard);

/// <summary>The leaderboard of the player's league.</summary>
public sealed record PVPLeaderboardData(
    string seasonEndDate, string currentDate, int tierID, string tierDescription, List<LeaderboardEntry> m_leaderboard);
