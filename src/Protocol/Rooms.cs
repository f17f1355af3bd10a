namespace Vostrel.Protocol;

// What a game and the room service say to each other. Each message travels under the name of its type.

/// <summary>What both ends of a game's connection to the room service tolerate.</summary>
public static class RoomTimeouts
{
    /// <summary>From a dropped connection until it is given up. A game that reconnects sooner carries on where it was.</summary>
    public static readonly TimeSpan LongestDrop = TimeSpan.FromSeconds(5);

    /// <summary>On a connection that seems alive.</summary>
    public static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(10);
}

/// <summary>How a player shows up in a room.</summary>
/// <param name="Protocol">The protocol version of the player's game. Only games with the same one meet.</param>
public sealed record RoomPlayer(string Name, string Rank, int Kills, int Badge, int MatchesPlayed, int Protocol = 0)
{
    /// <summary>To be raised with every change after which two games would not play the same match.</summary>
    public const int PresentProtocol = 1;
}

/// <summary>A player in a room, by the id that the account's key proves.</summary>
/// <param name="Heard">See <see cref="ResumeRoom"/>.</param>
public sealed record RoomMember(string UserId, RoomPlayer Player, int Heard = 0);

/// <param name="League">Only players of this league meet there; null for all.</param>
/// <param name="Rounds">Chosen by friends, as is the level; 0 where the game chooses.</param>
public sealed record RoomSetup(string Name, bool IsListed, int Seats, bool IsGlory, string? League = null, int Rounds = 0, int Level = 0)
{
    public const int LongestName = 64, MaxSeats = 8;

    /// <summary>Begins the name of a room that friends enter by its code.</summary>
    public const string CodeMark = "RS";

    /// <summary>The code tells what is played: from the second number on it is Glory.</summary>
    public const int FirstCode = 111111, FirstGloryCode = 500000, LastCode = 999999;
}

/// <summary>Looks for a listed room with a free seat.</summary>
/// <param name="Request">Correlation id: it comes back with the outcome, so that a late one is not taken for another's. The same goes for the calls below.</param>
public sealed record FindRoom(int Request, RoomPlayer Player, bool IsGlory, string? League);

/// <summary>Opens a room. For a listed one the service first looks whether somebody else has just opened its like; an unlisted one may get another code.</summary>
public sealed record CreateRoom(int Request, RoomPlayer Player, RoomSetup Setup);

public sealed record EnterRoom(int Request, RoomPlayer Player, string Name);

/// <summary>Goes on with a room whose service has ended. The first of its players to come back reopens it, for them alone.</summary>
/// <param name="Service">The one that ended. Where it still runs, the way back leads to the old seat in a Glory room, while a duel is over.</param>
/// <param name="Heard">How many messages of the other player arrived; the other one sends the rest again.</param>
/// <param name="Won">The last match that this player has won by the old service's word.</param>
public sealed record ResumeRoom(int Request, RoomPlayer Player, RoomSetup Setup, string Service, int Heard, int Won = 0);

public sealed record LeaveRoom;

/// <summary>Nobody new comes in from now on.</summary>
public sealed record CloseRoom;

/// <summary>To everybody else in the room, and to those who enter it later.</summary>
public sealed record Say(string Text)
{
    public const int Longest = 16 * 1024;
}

/// <summary>This player has won a match of the room. The first claim counts, so that a match has one winner even if a connection was down at its end.</summary>
/// <param name="Match">Counted from 1.</param>
public sealed record ClaimMatch(int Match);

/// <param name="Asked">Comes back with the answer.</param>
public sealed record AskClock(double Asked);

/// <summary>The player is in the room; comes before anything else from it.</summary>
/// <param name="UserId">Who the player is there.</param>
/// <param name="Members">Those present, the newcomer included, in the order in which they came. The first one is the master.</param>
/// <param name="Service">The service's id, a new one with each start.</param>
/// <param name="IsQuiet">When the room was opened, nobody else was around who might have looked for one.</param>
/// <param name="Protocol">The service's protocol version: with another than the game's, a duel may find no winner.</param>
public sealed record RoomJoined(int Request, string UserId, RoomSetup Setup, RoomMember[] Members, string Service, bool IsQuiet = false, int Protocol = 0);

public sealed record RoomRefused(int Request, RoomRefusal Reason);

/// <summary>They travel as numbers, and games of earlier versions know these. New ones come last.</summary>
public enum RoomRefusal
{
    /// <summary>No listed room suits the player.</summary>
    NoneFound,

    NoSuchRoom,

    /// <summary>Full or closed.</summary>
    NoSeat,

    NameTaken,
    Unreadable,

    /// <summary>The room's players have another version of the game.</summary>
    OtherVersion,
}

public sealed record MemberEntered(RoomMember Member);

public sealed record MemberLeft(string UserId);

public sealed record Said(string UserId, string Text);

/// <summary>Answers each claim, to everybody in the room.</summary>
public sealed record MatchWon(int Match, string UserId);

/// <param name="Now">Seconds on the clock that all rooms share; always more than 1.</param>
public sealed record ClockTold(double Asked, double Now);
