using System.Globalization;
using System.Security.Cryptography;

namespace Vostrel.Services;

/// <summary>All rooms of a service, with matchmaking, room codes and reconnection. Any thread may call it.</summary>
internal sealed class RoomService(TimeProvider clock)
{
    private readonly Lock _lock = new();

    /// <summary>By name and origin: players who resume a room neither land in a new one of the same name nor learn of it.</summary>
    private readonly Dictionary<(string Name, string? Origin), Room> _rooms = [];
    private readonly HashSet<RoomGuest> _guests = [];
    private readonly CodeGuessLimiter _guesses = new(clock);
    private readonly string _id = Guid.NewGuid().ToString("N");
    private readonly long _start = clock.GetTimestamp();

    /// <summary>Seconds on the room clock. It starts at 1, because games take less for a clock that isn't synchronised yet.</summary>
    private double Now => 1 + clock.GetElapsedTime(_start).TotalSeconds;

    public void Arrive(RoomGuest guest)
    {
        lock (_lock)
            _guests.Add(guest);
    }

    public void Depart(RoomGuest guest)
    {
        lock (_lock)
        {
            LeaveRoom(guest);
            _guests.Remove(guest);
        }
    }

    public void Find(RoomGuest guest, FindRoom call)
    {
        lock (_lock)
        {
            LeaveRoom(guest);
            if (!IsValid(call.Player))
                Refuse(guest, call.Request, RoomRefusal.Unreadable);
            else if (!TryFind(guest, call.Request, call.Player, call.IsGlory, call.League))
                Refuse(guest, call.Request, RoomRefusal.NoneFound);
        }
    }

    public void Create(RoomGuest guest, CreateRoom call)
    {
        var setup = call.Setup;
        lock (_lock)
        {
            LeaveRoom(guest);
            if (!IsValid(call.Player) || !IsValid(setup))
                Refuse(guest, call.Request, RoomRefusal.Unreadable);
            // Searches again, since two players who searched at the same moment both found nobody.
            else if (setup.IsListed && TryFind(guest, call.Request, call.Player, setup.IsGlory, setup.League))
                return;
            // A player who lost the connection may be back before the old one is known to be dead, and a friend may have the code, or wait here.
            else if (!setup.IsListed && _rooms.TryGetValue((setup.Name, null), out var own) && own.Expects(guest.UserId)
                && own.TryEnter(guest, call.Player, call.Request))
                return;
            else if (!setup.IsListed)
                Open(setup with { Name = FreeCode(guest, setup) }, call.Player).TryEnter(guest, call.Player, call.Request);
            else if (_rooms.ContainsKey((setup.Name, null)))
                Refuse(guest, call.Request, RoomRefusal.NameTaken);
            else
                Open(setup, call.Player, isQuiet: !_guests.Any(other => MightFollow(other, guest))).TryEnter(guest, call.Player, call.Request);
        }
    }

    /// <summary>Counts a guess of a room code. Call it before each <see cref="Enter"/> and <see cref="Resume"/>.</summary>
    /// <returns>How long the guest has to wait first.</returns>
    public TimeSpan Guess(RoomGuest guest) => _guesses.Take(guest);

    public void Enter(RoomGuest guest, EnterRoom call)
    {
        lock (_lock)
        {
            LeaveRoom(guest);
            if (!IsValid(call.Player) || call.Name == null)
                Refuse(guest, call.Request, RoomRefusal.Unreadable);
            else if (!_rooms.TryGetValue((call.Name, null), out var room))
                Refuse(guest, call.Request, RoomRefusal.NoSuchRoom);
            else if (room.Protocol != call.Player.Protocol)
                Refuse(guest, call.Request, RoomRefusal.OtherVersion);
            // Nobody comes back to an older match by its code: the others may be reading the result by now.
            // A host who was lost comes back by opening the room again. This is another computer of his, and would push the first one out unnoticed.
            else if (room.IsLongClosed || room.IsHostedBy(guest.UserId) || !room.TryEnter(guest, call.Player, call.Request))
                Refuse(guest, call.Request, RoomRefusal.NoSeat);
            else
                _guesses.GiveBack(guest);
        }
    }

    public void Resume(RoomGuest guest, ResumeRoom call)
    {
        lock (_lock)
        {
            LeaveRoom(guest);
            if (!IsValid(call.Player) || !IsValid(call.Setup) || call.Service == null)
                Refuse(guest, call.Request, RoomRefusal.Unreadable);
            else if (FindAgain(guest, call) is not { } room)
                Refuse(guest, call.Request, RoomRefusal.NoSuchRoom);
            else if (!room.TryEnter(guest, call.Player, call.Request, call.Heard))
                Refuse(guest, call.Request, RoomRefusal.NoSeat);
            else
            {
                // Any name opens an empty room, so without company the guess still counts.
                if (room.HasCompany)
                    _guesses.GiveBack(guest);
                if (call.Won > 0)
                    room.Claim(guest, call.Won);
            }
        }
    }

    public void Broadcast(RoomGuest guest, string text)
    {
        if (text is { Length: <= Protocol.Say.MaxLength } && guest.SendBudget.TryTake(Room.MessageOverhead + text.Length, clock.GetUtcNow()))
            guest.Room?.Broadcast(guest, text);
    }

    public void Claim(RoomGuest guest, int match)
    {
        if (!guest.SendBudget.TryTake(Room.MessageOverhead, clock.GetUtcNow()))
            return;
        // Under the lock: a player who resumes a room may bring a win along, which has to be entered before anybody else can claim the match.
        lock (_lock)
            guest.Room?.Claim(guest, match);
    }

    public void Leave(RoomGuest guest)
    {
        lock (_lock)
            LeaveRoom(guest);
    }

    public void Close(RoomGuest guest)
    {
        lock (_lock)
            guest.Room?.Close();
    }

    public void SendClock(RoomGuest guest, double asked) => guest.Send(new ClockTold(asked, Now));

    private static bool IsValid(RoomPlayer? player) =>
        player is { Name.Length: <= RoomSetup.MaxNameLength, Rank.Length: <= RoomSetup.MaxNameLength };

    private static bool IsValid(RoomSetup? setup) =>
        setup is { Name.Length: > 0 and <= RoomSetup.MaxNameLength, Seats: >= 2 and <= RoomSetup.MaxSeats, League: null or { Length: <= RoomSetup.MaxNameLength } }
        // A listed room can't be named like a room code: whether the name is taken would be a guess that no limit counts.
        && !(setup.IsListed && setup.Name.StartsWith(RoomSetup.CodeMark, StringComparison.Ordinal));

    private static void Refuse(RoomGuest guest, int request, RoomRefusal reason) => guest.Send(new RoomRefused(request, reason));

    /// <summary>
    /// A free room code: the suggested one or, if that is taken, a random one. A changed code reveals that the suggested one is in
    /// use, so each suggestion counts as a guess. With no guesses left, the code is always random. The code of a duel that the guest
    /// has lost is free: the friend, who may still be loading the match, returns with it.
    /// </summary>
    private string FreeCode(RoomGuest guest, RoomSetup setup)
    {
        var name = _guesses.TryTake(guest) ? setup.Name : RandomCode();
        while (_rooms.TryGetValue((name, null), out var room) && !room.KeepsSeatFor(guest.UserId))
            name = RandomCode();
        return name;

        string RandomCode()
        {
            var code = setup.IsGlory
                ? RandomNumberGenerator.GetInt32(RoomSetup.FirstGloryCode, RoomSetup.LastCode + 1)
                : RandomNumberGenerator.GetInt32(RoomSetup.FirstCode, RoomSetup.FirstGloryCode);
            return RoomSetup.CodeMark + code.ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <param name="origin">Id of the service that had the room before; null for a new room.</param>
    private Room Open(RoomSetup setup, RoomPlayer first, string? origin = null, bool isQuiet = false) =>
        _rooms[(setup.Name, origin)] = new Room(setup, _id, clock) { Protocol = first.Protocol, Origin = origin, IsQuiet = isQuiet };

    /// <summary>
    /// Finds the room that a player resumes, or reopens it. Only its players know the id of the service that had it. If that is this
    /// one, a duel is over, and a Glory player needs a seat that is still kept; a Glory room that is gone is reopened.
    /// </summary>
    private Room? FindAgain(RoomGuest guest, ResumeRoom call)
    {
        var name = call.Setup.Name;
        if (call.Service == _id)
        {
            var room = _rooms.Values.FirstOrDefault(room => room.Setup.IsGlory && room.Setup.Name == name && room.KeepsSeatFor(guest.UserId));
            if (room != null || !call.Setup.IsGlory || _rooms.ContainsKey((name, null)))
                return room;
        }
        return _rooms.GetValueOrDefault((name, call.Service)) ?? Open(call.Setup with { IsListed = false }, call.Player, call.Service);
    }

    private bool TryFind(RoomGuest guest, int request, RoomPlayer player, bool isGlory, string? league) =>
        _rooms.Values.FirstOrDefault(room => room.Suits(guest.UserId, player.Protocol, isGlory, league))?.TryEnter(guest, player, request) == true;

    /// <summary>Whoever has no room might come next, and so might somebody who still looks at the result of a match with the guest.</summary>
    private static bool MightFollow(RoomGuest other, RoomGuest guest) =>
        other.UserId != guest.UserId && (other.Room == null || other.Room.HasJustLeft(guest.UserId));

    private void LeaveRoom(RoomGuest guest)
    {
        if (guest.Room is not { } room)
            return;
        room.Leave(guest);
        // Another room may have its code by now.
        if (room.IsEmpty && _rooms.GetValueOrDefault((room.Setup.Name, room.Origin)) == room)
            _rooms.Remove((room.Setup.Name, room.Origin));
    }
}
