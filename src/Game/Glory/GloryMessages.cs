namespace Vostrel.Game;

// The messages of a Glory room: an envelope, and in it the JSON text of one of the records below.
// Each change here raises RoomPlayer.PresentProtocol.

internal sealed class COrvikGloryModeMessage
{
    /// <summary>Never set. Its name in the JSON text marks a Glory message.</summary>
    public bool IsOrvikGloryMessage;
    public int typeOfMessage;

    /// <summary>The player whom the message is about, unless the data names him.</summary>
    public string playerID = "";
    public string data = "";
}

/// <summary>What a newcomer has to know of the room.</summary>
internal sealed class COrvikCloseRoomMessage
{
    public double TimeToCloseRoom;
    public int LevelToLoad;
    public COrvikGloryModeMatchProperties matchProperties = new();
    public COrvikGloryBots botProperties = new();

    internal bool IsValid => double.IsFinite(TimeToCloseRoom) && Main.instance.levelIDs().Contains(LevelToLoad)
        && matchProperties is { IsValid: true } && botProperties is { IsValid: true };
}

/// <summary>All kills of a player so far.</summary>
internal sealed class COrvikKillMessage
{
    public string Rank = "";
    public float totalKillTime;
    public int totalKills;

    internal bool IsValid => totalKills is >= 0 and <= 10000 && totalKillTime is >= 0 and <= 100000;
}

internal sealed class COrvikLevelLoaded
{
    public string playerID = "";
}

/// <summary>Play is about to begin: everybody has loaded the level, or somebody takes too long.</summary>
internal sealed class COrvikStartGameOnEveryonLevelLoad
{
    /// <summary>When play begins.</summary>
    public double TargetTime;
}

/// <summary>The search is over.</summary>
internal sealed class COrvikGloryModeStartMatch
{
    /// <summary>When everybody leaves the menu.</summary>
    public double targetTime;
}

/// <summary>The bots that take a room's free seats, in the order in which they come.</summary>
public sealed class COrvikGloryBots
{
    public List<COrvikGloryModePlayer> botPlayers = [];

    /// <summary>The wait before each bot joins.</summary>
    public List<COrvikBotsTimer> botTimePreset = [];

    /// <summary>From this seed every device works out the same kills for the bots.</summary>
    public int killSeed;

    internal bool IsValid =>
        botPlayers is { Count: < RoomSetup.MaxSeats } && botTimePreset != null && botTimePreset.Count >= botPlayers.Count
        && botTimePreset.TrueForAll(wait => wait is { timer: >= 0 and <= 60 })
        && botPlayers.TrueForAll(bot => bot is { m_isBot: true, levelLoaded: true, m_score: 0, m_name.Length: <= RoomSetup.MaxNameLength, m_playerID.Length: > 0, m_botInfo: { } info }
            && info.botID == bot.m_playerID && double.IsFinite(info.minBotTime) && double.IsFinite(info.maxBotTime))
        && botPlayers.DistinctBy(bot => bot.m_playerID).Count() == botPlayers.Count;
}

public sealed class COrvikBotsTimer
{
    public float timer;
}
