namespace Vostrel.Protocol;

/// <summary>The player's progress as the leaderboard server keeps it.</summary>
public class CPlayerProfile
{
    public long cash;
    public long coins;
    public long xp;
    public long pills;
    public long thermal;
    public long rank;
    public long totalKills;
    public long Glory_totalKills;
    public long totalMatches;
    public long Glory_totalMatches;
    public long totalWins;
    public long totalHeadShots;
    public long Glory_totalHeadShots;
    public long Glory_HighestKills;
    public long winCount;

    /// <summary>Everything else, as a JSON object that only the game reads.</summary>
    public string profileText = "";

    public string playerName = "";
    public string Time = "";
}

/// <summary>The server's answer to a profile request: the profile and its owner's ids.</summary>
public sealed class CPlayerProfileGetResponse : CPlayerProfile
{
    public string userID = "";
    public string deviceID = "";
}
