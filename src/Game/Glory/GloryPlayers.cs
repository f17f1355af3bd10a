using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Somebody in the ranking of a Glory room: a person or a bot.</summary>
public sealed class COrvikGloryModePlayer
{
    /// <summary>From 1; 0 until the first ranking.</summary>
    public int m_rank;
    public string m_name = "";

    /// <summary>Kills.</summary>
    public int m_score;

    /// <summary>The seconds that these kills took.</summary>
    public float m_score_p2;

    public string m_playerID = "";
    public bool m_isBot;
    public bool levelLoaded;
    public bool m_isDisconnected;
    public COrvikGloryModeBotPlayerInfo? m_botInfo;

    /// <summary>The others needn't wait for this player's level to load.</summary>
    internal bool IsReady => m_isBot || m_isDisconnected || levelLoaded;
}

/// <summary>A bot: who it claims to be, and how often it kills.</summary>
public sealed class COrvikGloryModeBotPlayerInfo
{
    /// <summary>Minimum time between two kills, in seconds. Without one, <see cref="MakeKillTimes"/> might never end.</summary>
    private const float MinKillInterval = 1;

    public string nickName = "";
    public string botID = "";

    // The fewest and the most seconds before each of its kills.
    public double minBotTime;
    public double maxBotTime;

    /// <summary>Its rank number.</summary>
    public int levelNumber;

    /// <summary>The lifetime kills that it shows.</summary>
    public int kills;
    public string deviceID = "";
    public string sessionID = "";
    public bool scorePosted;
    public int finalScore;
    public int currentScore;
    public List<KillTimeHelper> killTimes = [];

    /// <summary>Works out when it will kill. Every device does so by itself, with the same result.</summary>
    /// <param name="seed">The same on every device of the room.</param>
    public void MakeKillTimes(double a_TotalMatchTime, int seed)
    {
        var random = new RandomSource(botID.Aggregate(seed, (mixed, letter) => unchecked(mixed * 31 + letter)));
        killTimes = [];
        for (var (left, gap) = (a_TotalMatchTime, NextGap()); (left -= gap) >= 0; gap = NextGap())
            killTimes.Add(new() { KillTime = left, PotentialKillTime = gap });

        float NextGap() => Math.Max(random.Range((float)minBotTime, (float)maxBotTime), MinKillInterval);
    }

    public sealed class KillTimeHelper
    {
        /// <summary>Seconds left of the match.</summary>
        public double KillTime;

        /// <summary>The kill has been counted.</summary>
        public bool Status;

        /// <summary>Seconds that the kill took.</summary>
        public float PotentialKillTime;
    }
}
