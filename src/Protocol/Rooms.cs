namespace Vostrel.Protocol;

// The messages between a game and the room service. Each is sent under the name of its type.

/// <summary>Timeouts for both ends of a game's connection to the room service.</summary>
public static class RoomTimeouts
{
    /// <summary>How long a dropped connection may take to reconnect. A game that is back in time carries on where it was.</summary>
    public static readonly TimeSpan ReconnectTimeout = TimeSpan.FromSeconds(5);

    /// <summary>How long a connection may be silent before it counts as lost.</summary>
    public static TimeSpan SilenceTimeout { get; set; } = TimeSpan.FromSeconds(10);
}

/// <summary>How a player shows up in a room.</summary>
/// <param name="Protocol">The protocol version of the player's game. Only games with the same one meet.</param>
public sealed record RoomPlayer(string Name, string Rank, int Kills, int Badge, int MatchesPlayed, int Protocol = 0)
{
    /// <summary>Raise this with every change after which an old and a new version would no longer play the same match.</summary>
    public const int PresentProtocol = 6;
}

/// <summary>A player in a room, with the public id made from the player's key.</summary>
/// <param name="Heard">See <see cref="ResumeRoom"/>.</param>
public sealed record RoomMember(string UserId, RoomPlayer Player, int Heard = 0);

/// <param name="League">Only players of this league meet there; null for all.</param>
/// <param name="Rounds">Chosen by friends, as is the level; 0 where the game chooses.</param>
public sealed record RoomSetup(string Name, bool IsListed, int Seats, bool IsGlory, string? League = null, int Rounds = 0, int Level = 0)
{
    public const int MaxNameLength = 64, MaxSeats = 8;

    /// <summary>Prefix of a private room's name; the code that friends enter follows it.</summary>
    public const string CodeMark = "RS";

    /// <summary>The range of room codes. Those from <see cref="FirstGloryCode"/> on are for Glory, the others for duels.</summary>
    public const int FirstCode = 111111, FirstGloryCode = 500000, LastCode = 999999;
}

/// <summary>Matchmaking: looks for a listed room with a free seat.</summary>
/// <param name="Request">Correlation id, returned with the answer, so that a late one isn't taken for the next. <see cref="CreateRoom"/>, <see cref="EnterRoom"/> and <see cref="ResumeRoom"/> have it too.</param>
public sealed record FindRoom(int Request, RoomPlayer Player, bool IsGlory, string? League);

/// <summary>
/// Opens a room. Before it opens a listed one, the service tries matchmaking again, in case somebody else has just opened one.
/// A private room may get a different code from the one requested.
/// </summary>
public sealed record CreateRoom(int Request, RoomPlayer Player, RoomSetup Setup);

public sealed record EnterRoom(int Request, RoomPlayer Player, string Name);

/// <summary>Host migration: returns to a room whose service has ended. The first player back reopens it, for its old players only.</summary>
/// <param name="Service">Id of the service that had the room. If it still runs, the player can return to a Glory match, but a duel is over.</param>
/// <param name="Heard">How many of the opponent's messages have arrived; the opponent sends the rest again.</param>
/// <param name="Won">Number of the last match that the old service awarded to this player; 0 for none.</param>
public sealed record ResumeRoom(int Request, RoomPlayer Player, RoomSetup Setup, string Service, int Heard, int Won = 0);

public sealed record LeaveRoom;

/// <summary>Closes the room to new players.</summary>
public sealed record CloseRoom;

/// <summary>Sends a text to everybody else in the room, and to late joiners.</summary>
public sealed record Say(string Text)
{
    public const int MaxLength = 16 * 1024;
}

/// <summary>Claims the win in a match. Only the first claim counts, so that there is one winner even if a connection was down at the end.</summary>
/// <param name="Match">Counted from 1.</param>
public sealed record ClaimMatch(int Match);

/// <param name="Asked">The game's own time, which comes back with the answer to measure the ping.</param>
public sealed record AskClock(double Asked);

/// <summary>The player has joined the room. No other message from the room comes before this one.</summary>
/// <param name="UserId">The joining player's own id.</param>
/// <param name="Members">Those present, the newcomer included, in the order in which they came. The first one is the master.</param>
/// <param name="Service">The service's id, a new one with each start.</param>
/// <param name="IsQuiet">When the room was opened, everybody else online was busy in another one, so hardly anybody will join.</param>
/// <param name="Protocol">The service's protocol version. A game with another one leaves a duel's room, since the duel might end without a winner.</param>
public sealed record RoomJoined(int Request, string UserId, RoomSetup Setup, RoomMember[] Members, string Service, bool IsQuiet = false, int Protocol = 0);

public sealed record RoomRefused(int Request, RoomRefusal Reason);

/// <summary>Why the room service refused a request. Sent as a number that older games know too, so add new reasons at the end.</summary>
public enum RoomRefusal
{
    /// <summary>No listed room suits the player.</summary>
    NoneFound,

    NoSuchRoom,

    /// <summary>The room is full or closed.</summary>
    NoSeat,

    NameTaken,
    Unreadable,

    /// <summary>The room's players have another version of the game.</summary>
    OtherVersion,
}

public sealed record MemberEntered(RoomMember Member);

public sealed record MemberLeft(string UserId);

public sealed record Said(string UserId, string Text);

/// <summary>Tells everybody in the room who won a match, in answer to each claim.</summary>
public sealed record MatchWon(int Match, string UserId);

/// <param name="Now">Seconds on the clock that all rooms share; always more than 1.</param>
public sealed record ClockTold(double Asked, double Now);
