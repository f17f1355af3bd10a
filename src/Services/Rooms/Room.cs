namespace Vostrel.Services;

/// <summary>
/// Relays messages between its players. A player who leaves keeps the seat for a while, so that no stranger drops
/// into a running match; after that the room forgets what they said. In a Glory match, the seat is kept until the end.
/// <see cref="Broadcast"/> may run on any thread; <see cref="RoomService"/> makes all other calls under its own lock.
/// </summary>
internal sealed class Room(RoomSetup setup, string service, TimeProvider clock)
{
    public static readonly TimeSpan SeatTimeout = TimeSpan.FromSeconds(20);

    /// <summary>For the way back into a Glory match by its code, as after a game that was closed.</summary>
    private static readonly TimeSpan ReturnTimeout = TimeSpan.FromMinutes(2);

    /// <summary>Characters of messages kept for late joiners, for each player in the room; beyond them the oldest go.</summary>
    private const int MaxHistoryLength = 64 * 1024;

    /// <summary>Characters counted for each message on top of its text, since even an empty one takes memory.</summary>
    public const int MessageOverhead = 128;

    private readonly Lock _lock = new();
    private readonly List<Seat> _seats = [];
    private readonly List<Said> _history = [];
    private int _historyLength;
    private string? _host;
    private DateTimeOffset? _closedAt;

    /// <summary>A message's size in characters, wherever it is queued.</summary>
    public static int Length(object message) => MessageOverhead + ((message as Said)?.Text.Length ?? 0);

    public RoomSetup Setup => setup;

    /// <summary>The service that had the room before this one; null for a new room.</summary>
    public string? Origin { get; init; }

    /// <summary>The protocol version of the games here.</summary>
    public int Protocol { get; init; }

    /// <summary>When the room was opened, everybody else online was busy in another one, so hardly anybody will join.</summary>
    public bool IsQuiet { get; init; }

    public bool IsOpen => _closedAt == null;

    /// <summary>Closed for so long that a game which enters now would no longer take up the match.</summary>
    public bool IsLongClosed => clock.GetUtcNow() >= _closedAt + ReturnTimeout;

    /// <summary>Nobody is present any more, so the room can go.</summary>
    public bool IsEmpty => _seats.TrueForAll(seat => seat.Guest == null);

    public bool HasCompany => _seats.Count > 1;

    /// <summary>A Glory match is running here, so nobody new is expected.</summary>
    private bool IsGloryMatch => setup.IsGlory && (!IsOpen || Origin != null);

    /// <summary>
    /// Whether matchmaking may send this player here. It leads back to the others who wait for a Glory match, but never to an
    /// opponent whom the player has just left.
    /// </summary>
    public bool Suits(string userId, int protocol, bool isGlory, string? league)
    {
        if (!setup.IsListed || !IsOpen || Protocol != protocol || setup.IsGlory != isGlory || setup.League != league)
            return false;
        lock (_lock)
        {
            FreeSeats();
            return _seats.Find(seat => seat.Member.UserId == userId) is { } own ? isGlory && own.Guest == null : _seats.Count < setup.Seats;
        }
    }

    public bool KeepsSeatFor(string userId)
    {
        lock (_lock)
        {
            FreeSeats();
            return _seats.Exists(seat => seat.Member.UserId == userId);
        }
    }

    /// <summary>Whether the player left a moment ago. After a Glory match, the seat says nothing about that: it is kept for as long as anybody stays.</summary>
    public bool HasJustLeft(string userId)
    {
        lock (_lock)
            return _seats.Exists(seat => seat.Member.UserId == userId && clock.GetUtcNow() < seat.LeftAt + SeatTimeout);
    }

    /// <summary>Whether the player has opened this room, however long ago, or has a seat in it.</summary>
    public bool Expects(string userId) => _host == userId || KeepsSeatFor(userId);

    /// <summary>Whether the player has opened this room, and is still in it.</summary>
    public bool IsHostedBy(string userId)
    {
        lock (_lock)
            return _host == userId && _seats.Exists(seat => seat.Guest?.UserId == userId);
    }

    /// <summary>Lets a player in. Whoever comes back takes over the old seat, even if its connection isn't known to be dead yet.</summary>
    /// <returns>False when the room is full or closed.</returns>
    public bool TryEnter(RoomGuest guest, RoomPlayer player, int request, int heard = 0)
    {
        lock (_lock)
        {
            FreeSeats();
            // A player who comes back takes the old seat, but joins like a newcomer.
            var old = _seats.Find(seat => seat.Member.UserId == guest.UserId);
            // In a duel that has begun, the opponent has stopped playing by now, and would stand there like a target.
            var takesBack = old != null && (IsOpen || setup.IsGlory);
            if (!takesBack && (!IsOpen || _seats.Count >= setup.Seats))
                return false;
            if (old?.Guest is { } lost)
                Leave(lost);
            if (old != null)
                Free(old);

            var member = new RoomMember(guest.UserId, player, heard);
            SendToAll(new MemberEntered(member));
            _seats.Add(new Seat(member) { Guest = guest });
            _host ??= guest.UserId;
            guest.Room = this;
            guest.Send(new RoomJoined(request, guest.UserId, setup, [.. _seats.Where(seat => seat.Guest != null).Select(seat => seat.Member)], service, IsQuiet, RoomPlayer.PresentProtocol));
            _history.ForEach(guest.Send);
            return true;
        }
    }

    public void Broadcast(RoomGuest guest, string text)
    {
        lock (_lock)
        {
            var said = new Said(guest.UserId, text);
            _history.Add(said);
            _historyLength += Length(said);
            if (_historyLength > MaxHistoryLength * _seats.Count)
                Forget(said => _historyLength > MaxHistoryLength * _seats.Count / 2);
            SendToAll(said, except: guest);
        }
    }

    public void Claim(RoomGuest guest, int match)
    {
        lock (_lock)
        {
            // Only an earlier claim to the same match beats this one: a player could have made up any other match number.
            var win = _seats.Find(seat => seat.Win?.Match == match)?.Win;
            SendToAll(win ?? (_seats.Find(seat => seat.Guest == guest)!.Win = new MatchWon(match, guest.UserId)));
        }
    }

    public void Leave(RoomGuest guest)
    {
        lock (_lock)
        {
            var seat = _seats.Find(seat => seat.Guest == guest)!;
            (seat.Guest, seat.LeftAt) = (null, clock.GetUtcNow());
            seat.KeptUntil = IsGloryMatch ? DateTimeOffset.MaxValue : seat.LeftAt + SeatTimeout;
            guest.Room = null;
            SendToAll(new MemberLeft(guest.UserId));
        }
    }

    public void Close() => _closedAt ??= clock.GetUtcNow();

    private void SendToAll(object message, RoomGuest? except = null)
    {
        foreach (var seat in _seats)
        {
            if (seat.Guest != except)
                seat.Guest?.Send(message);
        }
    }

    private void FreeSeats()
    {
        var now = clock.GetUtcNow();
        foreach (var seat in _seats.FindAll(seat => seat.Guest == null && seat.KeptUntil <= now))
            Free(seat);
    }

    private void Free(Seat seat)
    {
        _seats.Remove(seat);
        Forget(said => said.UserId == seat.Member.UserId);
    }

    private void Forget(Predicate<Said> which) => _history.RemoveAll(said =>
    {
        if (!which(said))
            return false;
        _historyLength -= Length(said);
        return true;
    });

    private sealed class Seat(RoomMember member)
    {
        public RoomMember Member => member;

        /// <summary>Null while the player is away.</summary>
        public RoomGuest? Guest { get; set; }

        public DateTimeOffset LeftAt { get; set; }
        public DateTimeOffset KeptUntil { get; set; }

        /// <summary>The last match that went to this player.</summary>
        public MatchWon? Win { get; set; }
    }
}
