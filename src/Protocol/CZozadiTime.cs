namespace Vostrel.Protocol;

/// <summary>The data server's answer when the game asks for the time.</summary>
public sealed class CZozadiTime
{
    /// <summary>The format of every time that is sent.</summary>
    public const string Format = "MM/dd/yyyy HH:mm:ss";

    /// <summary>How far the game's time zone is ahead of UTC.</summary>
    public static readonly TimeSpan AheadOfUtc = new(5, 30, 0);

    public float m_version;
    public string m_serverTime = "";

    /// <summary>1 during server maintenance.</summary>
    public int m_maintenance;
}
