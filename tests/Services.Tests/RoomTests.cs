using System.Net;

namespace Vostrel.Services.Tests;

/// <summary>Rooms by themselves: what their guests hear, without a network between them.</summary>
public sealed class RoomTests
{
    private static readonly IPAddress Neighbourhood = IPAddress.Parse("192.0.2.1");

    private readonly ManualClock _clock = new();
    private readonly RoomService _service;
    private int _requests;

    public RoomTests() => _service = new RoomService(_clock);

    [Fact]
    public void TwoWhoSearchAtOnceMeet()
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        Find(ada);
        Find(bo);
        Assert.Equal([RoomRefusal.NoneFound, RoomRefusal.NoneFound], new[] { ada, bo }.Select(guest => guest.Last<RoomRefused>().Reason));

        Create(ada, "a");
        Create(bo, "b");
        Assert.Equal(["ada", "bo"], bo.Last<RoomJoined>().Members.Select(member => member.UserId));
        Assert.Equal("bo", ada.Last<MemberEntered>().Member.UserId);
    }

    [Fact]
    public void OnlyPlayersOfTheSameKindMeet()
    {
        Create(new Listener("ada"), "a", league: "Gold");
        foreach (var (isGlory, league) in new[] { (false, null), (false, "Silver"), (true, "Gold") })
        {
            var other = new Listener("bo");
            Find(other, isGlory, league);
            Assert.Equal(RoomRefusal.NoneFound, other.Last<RoomRefused>().Reason);
        }
        var equal = new Listener("bo");
        Find(equal, league: "Gold");
        Assert.Equal("a", equal.Last<RoomJoined>().Setup.Name);

        // The first room is full now.
        Create(new Listener("cy"), "c", league: "Gold");
        var next = new Listener("di");
        Find(next, league: "Gold");
        Assert.Equal("c", next.Last<RoomJoined>().Setup.Name);
    }

    /// <summary>Strangers never notice; a friend is told why the code doesn't let them in.</summary>
    [Fact]
    public void GamesOfDifferentVersionsMeetInNoRoom()
    {
        var (ada, bo, cy) = (new Listener("ada"), new Listener("bo", protocol: 2), new Listener("cy"));
        Create(ada, "a");
        Find(bo);
        Assert.Equal(RoomRefusal.NoneFound, bo.Last<RoomRefused>().Reason);
        Create(bo, "b");
        Assert.Equal("b", bo.Last<RoomJoined>().Setup.Name);
        Find(cy);
        Assert.Equal("a", cy.Last<RoomJoined>().Setup.Name);

        var code = CodeFor(ada, "RS222222");
        Enter(bo, code);
        Assert.Equal(RoomRefusal.OtherVersion, bo.Last<RoomRefused>().Reason);
        Enter(cy, code);
        Assert.Equal(code, cy.Last<RoomJoined>().Setup.Name);
    }

    [Fact]
    public void WhoeverLeavesKeepsTheSeatForAWhileAndThenIsForgotten()
    {
        var (ada, bo, cy) = (new Listener("ada"), new Listener("bo"), new Listener("cy"));
        Create(ada, "a");
        Find(bo);
        _service.Broadcast(ada.Guest, "from ada");
        _service.Broadcast(bo.Guest, "from bo");
        _service.Leave(bo.Guest);
        Assert.Equal("bo", ada.Last<MemberLeft>().UserId);
        Enter(cy, "a");
        Assert.Equal(RoomRefusal.NoSeat, cy.Last<RoomRefused>().Reason);
        _clock.Now += Room.SeatTimeout;
        Enter(cy, "a");
        Assert.Equal(["ada", "cy"], cy.Last<RoomJoined>().Members.Select(member => member.UserId));
        Assert.Equal(["from ada"], cy.News.OfType<Said>().Select(said => said.Text));

        // A search finds the free seat as well.
        _service.Leave(cy.Guest);
        _clock.Now += Room.SeatTimeout;
        var di = new Listener("di");
        Find(di);
        Assert.Equal(["ada", "di"], di.Last<RoomJoined>().Members.Select(member => member.UserId));

        // But it never leads back to an opponent whom the player has left, only to the others who wait for a Glory match.
        _service.Leave(di.Guest);
        Find(di);
        Assert.Equal(RoomRefusal.NoneFound, di.Last<RoomRefused>().Reason);
        _service.Create(cy.Guest, new CreateRoom(++_requests, Player(cy), new RoomSetup("c", IsListed: true, 2, IsGlory: true)));
        Find(bo, isGlory: true);
        _service.Leave(bo.Guest);
        Find(bo, isGlory: true);
        Assert.IsType<RoomJoined>(bo.News[^1]);
    }

    /// <summary>The service notices a lost connection later than the player does.</summary>
    [Fact]
    public void AFriendWhoWasLostReturnsToTheRoomAtOnce()
    {
        var (ada, bo, bo2) = (new Listener("ada"), new Listener("bo"), new Listener("bo"));
        var code = CodeFor(ada, "RS222222");
        Enter(bo, code);
        Enter(bo2, code);
        Assert.Equal(["ada", "bo"], bo2.Last<RoomJoined>().Members.Select(member => member.UserId));

        _service.Depart(bo.Guest);
        Assert.Single(ada.News.OfType<MemberLeft>());

        // The host comes back in another way. This is a second computer of hers.
        var ada2 = new Listener("ada");
        Enter(ada2, code);
        Assert.Equal(RoomRefusal.NoSeat, ada2.Last<RoomRefused>().Reason);
    }

    [Fact]
    public void AClosedOrEmptyRoomTakesNobody()
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        Create(ada, "a");
        _service.Close(ada.Guest);
        Enter(bo, "a");
        Assert.Equal(RoomRefusal.NoSeat, bo.Last<RoomRefused>().Reason);
        _service.Leave(ada.Guest);
        Enter(bo, "a");
        Assert.Equal(RoomRefusal.NoSuchRoom, bo.Last<RoomRefused>().Reason);
    }

    [Fact]
    public void WhoeverHasLeftADuelDoesNotReturnByItsCode()
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        var code = CodeFor(ada, "RS222222");
        Enter(bo, code);
        _service.Close(ada.Guest);
        _service.Leave(bo.Guest);
        Enter(bo, code);
        Assert.Equal(RoomRefusal.NoSeat, bo.Last<RoomRefused>().Reason);
    }

    /// <summary>Friends who want to play Glory wait for each other without the host, too.</summary>
    [Fact]
    public void AHostWhoWasLostForLongReturnsToTheFriends()
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        var code = CodeFor(ada, "RS222222");
        Enter(bo, code);
        _service.Depart(ada.Guest);
        _clock.Now += Room.SeatTimeout;
        var back = new Listener("ada");
        CodeFor(back, code);
        Assert.Equal(["bo", "ada"], back.Last<RoomJoined>().Members.Select(member => member.UserId));
    }

    /// <summary>A friend who takes long to load the match learns only then that the host was lost, and returns with the code.</summary>
    [Fact]
    public void AHostWhoLostADuelOpensARoomWithItsCode()
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        var code = CodeFor(ada, "RS222222");
        Enter(bo, code);
        _service.Close(ada.Guest);
        _service.Depart(ada.Guest);
        var back = new Listener("ada");
        Assert.Equal(code, CodeFor(back, code));

        Enter(bo, code);
        Assert.Equal("bo", back.Last<MemberEntered>().Member.UserId);
    }

    [Fact]
    public void MessagesStayInTheRoomAndInTheirOrder()
    {
        var guests = new[] { "ada", "bo", "cy", "di" }.Select(id => new Listener(id)).ToArray();
        Create(guests[0], "a");
        Enter(guests[1], "a");
        Create(guests[2], "c", isListed: false);
        Enter(guests[3], "c");
        for (var i = 0; i < 100; i++)
            _service.Broadcast(guests[i % 2].Guest, $"{i}");

        Assert.Equal(Enumerable.Range(0, 50).Select(i => $"{2 * i}"), guests[1].News.OfType<Said>().Select(said => said.Text));
        Assert.Empty(guests[2].News.Concat(guests[3].News).Concat(guests[0].News.Where(news => news is Said { UserId: "ada" })).OfType<Said>());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(Protocol.Say.MaxLength)]
    public void ChatterDoesNotFillTheMemory(int length)
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        _service.Create(ada.Guest, new CreateRoom(++_requests, Player(ada), new RoomSetup("a", IsListed: true, RoomSetup.MaxSeats, IsGlory: true)));
        for (var i = 0; i < 20_000; i++)
        {
            _clock.Now += TimeSpan.FromSeconds(1);
            _service.Broadcast(ada.Guest, new string('x', length));
        }
        Enter(bo, "a");
        Assert.InRange(bo.News.OfType<Said>().Sum(said => 100 + said.Text.Length), 1, 70_000);
    }

    /// <summary>A flood of messages from one player must not break the others' connections.</summary>
    [Fact]
    public void WhoeverSaysTooMuchIsNotHeardForAMoment()
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        Create(ada, "a");
        Enter(bo, "a");
        for (var i = 0; i < 5000; i++)
            _service.Broadcast(ada.Guest, new string('x', 300));
        Assert.InRange(bo.News.OfType<Said>().Sum(said => said.Text.Length), 1, 100_000);

        _clock.Now += TimeSpan.FromSeconds(1);
        _service.Broadcast(ada.Guest, "hit");
        Assert.Equal("hit", bo.Last<Said>().Text);
    }

    [Fact]
    public void OneNetworkDoesNotTakeEveryPlace()
    {
        var (near, far) = (IPAddress.Parse("192.0.2.1"), IPAddress.Parse("192.0.2.2"));
        var limiter = new ConnectionLimiter(ConnectionLimiter.MaxPerNetwork + 2);
        Assert.All(Enumerable.Range(0, ConnectionLimiter.MaxPerNetwork), _ => Assert.True(limiter.TryEnter(near)));
        Assert.Equal((false, true, true, false), (limiter.TryEnter(near), limiter.TryEnter(far), limiter.TryEnter(null), limiter.TryEnter(null)));
        limiter.Leave(near);
        Assert.True(limiter.TryEnter(near));
    }

    /// <summary>The service remembers each negotiation for seconds, whether a connection follows or not.</summary>
    [Fact]
    public void OneNetworkDoesNotNegotiateWithoutEnd()
    {
        var (near, far) = (IPAddress.Parse("192.0.2.1"), IPAddress.Parse("192.0.2.2"));
        var limiter = new ConnectionLimiter(int.MaxValue);
        Assert.InRange(Enumerable.Range(0, 10_000).Count(_ => limiter.TryNegotiate(near, _clock.Now)), ConnectionLimiter.MaxPerNetwork, 1000);
        Assert.Equal((true, true), (limiter.TryNegotiate(far, _clock.Now), limiter.TryNegotiate(near, _clock.Now + TimeSpan.FromSeconds(1))));
    }

    [Fact]
    public void ARoomGoesOnAtAnotherServiceOnly()
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        Create(ada, "a");
        Find(bo);
        var room = bo.Last<RoomJoined>();
        _service.Resume(bo.Guest, new ResumeRoom(++_requests, Player(bo), room.Setup, room.Service, 3));
        Assert.Equal(RoomRefusal.NoSuchRoom, bo.Last<RoomRefused>().Reason);

        var next = new RoomService(_clock);
        var (ada2, bo2, cy) = (new Listener("ada"), new Listener("bo"), new Listener("cy"));
        next.Resume(ada2.Guest, new ResumeRoom(++_requests, Player(ada), room.Setup, room.Service, 2));
        next.Find(cy.Guest, new FindRoom(++_requests, Player(cy), false, null));
        Assert.Equal(RoomRefusal.NoneFound, cy.Last<RoomRefused>().Reason);
        next.Resume(bo2.Guest, new ResumeRoom(++_requests, Player(bo), room.Setup, room.Service, 3));
        Assert.Equal([2, 3], bo2.Last<RoomJoined>().Members.Select(member => member.Heard));
        Assert.Equal(3, ada2.Last<MemberEntered>().Member.Heard);
    }

    /// <summary>After a lost connection, both players may believe that they have won.</summary>
    [Fact]
    public void AMatchHasOneWinnerAtEveryService()
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        Create(ada, "a");
        Find(bo);
        // Claiming a match that was never played doesn't keep others from winning the real ones.
        _service.Claim(ada.Guest, int.MaxValue);
        _service.Claim(bo.Guest, 1);
        _service.Claim(ada.Guest, 1);
        Assert.All(new[] { ada, bo }, guest => Assert.Equal(new MatchWon(1, "bo"), guest.Last<MatchWon>()));
        _service.Claim(ada.Guest, 2);
        Assert.Equal(new MatchWon(2, "ada"), bo.Last<MatchWon>());

        var next = new RoomService(_clock);
        var (ada2, bo2) = (new Listener("ada"), new Listener("bo"));
        Resume(next, bo2, ada.Last<RoomJoined>());
        Resume(next, ada2, ada.Last<RoomJoined>(), won: 2);
        next.Claim(bo2.Guest, 2);
        Assert.Equal(new MatchWon(2, "ada"), bo2.Last<MatchWon>());
    }

    /// <summary>Covers every call that tells whether a room code leads to somebody.</summary>
    [Fact]
    public void NobodyTriesAllCodes()
    {
        var (host, eve, friend) = (new Listener("host"), new Listener("eve"), new Listener("friend"));
        Create(host, "RS1", isListed: false);
        // Resuming a room neither reveals the rooms that others have opened nor takes their codes.
        foreach (var code in new[] { "RS1", "RS2" })
        {
            _service.Resume(eve.Guest, new ResumeRoom(++_requests, Player(eve), new RoomSetup(code, false, 2, false), "elsewhere", 0));
            Assert.Equal("eve", Assert.Single(eve.Last<RoomJoined>().Members).UserId);
        }
        Enter(friend, "RS2");
        Assert.Equal(RoomRefusal.NoSuchRoom, friend.Last<RoomRefused>().Reason);
        Create(eve, "RS1");
        Assert.Equal(RoomRefusal.Unreadable, eve.Last<RoomRefused>().Reason);
        // A suggested code that is taken is replaced, not refused. Without guesses left, suggestions are ignored.
        Assert.NotEqual("RS1", CodeFor(eve, "RS1"));
        while (_service.Guess(eve.Guest) == default)
            Enter(eve, "RS-1");
        Assert.NotEqual("RS3", CodeFor(eve, "RS3"));
        Assert.Equal(default, _service.Guess(friend.Guest));
    }

    /// <summary>The attacker takes a new key for each guess, since keys are free.</summary>
    [Fact]
    public void WhoeverGuessesSlowsTheNeighboursDownAndNoMore()
    {
        var (host, friend) = (new Listener("host"), new Listener("friend", Neighbourhood));
        Create(host, "RS1", isListed: false);
        for (var i = 0; i < 2 * CodeGuessLimiter.MaxPerNetwork; i++)
            _service.Guess(new Listener($"eve{i}", Neighbourhood).Guest);
        Assert.InRange(_service.Guess(friend.Guest), TimeSpan.FromSeconds(1), CodeGuessLimiter.MaxDelay);
        Assert.Equal(default, _service.Guess(new Listener("far", IPAddress.Parse("192.0.2.2")).Guest));
        Assert.StartsWith(RoomSetup.CodeMark, CodeFor(new Listener("next door", Neighbourhood), "RS3"), StringComparison.Ordinal);
        Enter(friend, "RS1");
        Assert.Equal(["host", "friend"], friend.Last<RoomJoined>().Members.Select(member => member.UserId));

        _clock.Now += 2 * CodeGuessLimiter.MaxDelay;
        Assert.Equal(default, _service.Guess(friend.Guest));
    }

    [Fact]
    public void RightCodesCostNothing()
    {
        Create(new Listener("host"), "RS1", isListed: false);
        var friend = new Listener("friend", Neighbourhood);
        for (var i = 0; i < 2 * CodeGuessLimiter.MaxPerNetwork; i++)
        {
            Assert.Equal(default, _service.Guess(friend.Guest));
            Enter(friend, "RS1");
        }
    }

    /// <summary>A right code refunds the guess, and an attacker could open a room to have one.</summary>
    [Fact]
    public void NobodyEarnsGuessesWithTheirOwnRoom()
    {
        Create(new Listener("accomplice"), "RS1", isListed: false);
        for (var i = 0; i < 2 * CodeGuessLimiter.MaxPerNetwork; i++)
            _service.Guess(new Listener($"eve{i}", Neighbourhood).Guest);
        // All these guesses wait at the same time.
        var connections = Enumerable.Range(0, CodeGuessLimiter.MaxPerNetwork).Select(_ => new Listener("eve", Neighbourhood)).ToList();
        connections.ForEach(connection => _service.Guess(connection.Guest));
        foreach (var connection in connections)
        {
            Enter(connection, "RS1");
            _service.Leave(connection.Guest);
        }
        Assert.InRange(_service.Guess(new Listener("mallory", Neighbourhood).Guest), TimeSpan.FromSeconds(1), CodeGuessLimiter.MaxDelay);
    }

    [Fact]
    public void WhoeverWasLostReturnsToAGloryRoomThatNobodyElseEnters()
    {
        var (ada, bo, cy) = (new Listener("ada"), new Listener("bo"), new Listener("cy"));
        _service.Create(ada.Guest, new CreateRoom(++_requests, Player(ada), new RoomSetup("RS500000", IsListed: false, 8, IsGlory: true)));
        // Whoever has only looked in is no company for those who come later.
        var di = new Listener("di");
        Enter(di, "RS500000");
        _service.Leave(di.Guest);
        Enter(bo, "RS500000");
        _service.Close(ada.Guest);
        _service.Broadcast(ada.Guest, "from ada");
        _service.Broadcast(bo.Guest, "from bo");
        var room = bo.Last<RoomJoined>();

        // The service doesn't know yet that the first connection is dead.
        var bo2 = new Listener("bo");
        Resume(_service, bo2, room);
        Assert.Equal(["ada", "bo"], bo2.Last<RoomJoined>().Members.Select(member => member.UserId));
        Assert.Equal("from ada", bo2.Last<Said>().Text);
        Assert.Equal("bo", ada.Last<MemberLeft>().UserId);
        Resume(_service, cy, room);
        Assert.Equal(RoomRefusal.NoSuchRoom, cy.Last<RoomRefused>().Reason);

        // Whoever was lost just before the match began, or has had to start the game again, still enters by the code.
        _service.Leave(bo2.Guest);
        _clock.Now += TimeSpan.FromMinutes(1);
        Enter(bo2, "RS500000");
        Assert.IsType<RoomJoined>(bo2.News.Last(news => news is RoomJoined or RoomRefused));

        // The match goes on for longer than any duel's seat is kept.
        _service.Leave(bo2.Guest);
        _clock.Now += TimeSpan.FromMinutes(10);
        Enter(bo2, "RS500000");
        Assert.Equal(RoomRefusal.NoSeat, bo2.Last<RoomRefused>().Reason);
        Resume(_service, bo2, room);
        Assert.Equal(["ada", "bo"], bo2.Last<RoomJoined>().Members.Select(member => member.UserId));

        // When all of them lose their connections, the room ends, but not the match.
        _service.Leave(ada.Guest);
        _service.Leave(bo2.Guest);
        Resume(_service, bo2, room);
        Resume(_service, ada, room);
        Assert.Equal(["bo", "ada"], ada.Last<RoomJoined>().Members.Select(member => member.UserId));

        var next = new RoomService(_clock);
        foreach (var guest in new[] { ada, bo2 })
            Resume(next, new Listener(guest.Guest.UserId), room);
        next.Enter(cy.Guest, new EnterRoom(++_requests, Player(cy), "RS500000"));
        Assert.Equal(RoomRefusal.NoSuchRoom, cy.Last<RoomRefused>().Reason);
    }

    [Fact]
    public void ARoomKnowsWhetherAnybodyMightCome()
    {
        var (ada, bo) = (new Listener("ada"), new Listener("bo"));
        _service.Arrive(ada.Guest);
        Create(ada, "first");
        Assert.True(ada.Last<RoomJoined>().IsQuiet);

        _service.Arrive(bo.Guest);
        Create(ada, "second");
        Assert.False(ada.Last<RoomJoined>().IsQuiet);

        _service.Depart(bo.Guest);
        Create(ada, "third");
        Assert.True(ada.Last<RoomJoined>().IsQuiet);

        // After a match, the opponent may still look at the result.
        _service.Arrive(bo.Guest);
        Find(bo);
        _service.Close(bo.Guest);
        Create(ada, "fourth");
        Assert.False(ada.Last<RoomJoined>().IsQuiet);
        _clock.Now += Room.SeatTimeout;
        Create(ada, "fifth");
        Assert.True(ada.Last<RoomJoined>().IsQuiet);

        // The same after a Glory match, whose seats are kept for longer.
        _service.Create(bo.Guest, new CreateRoom(++_requests, Player(bo), new RoomSetup("glory", IsListed: true, 8, IsGlory: true)));
        Find(ada, isGlory: true);
        _service.Close(bo.Guest);
        Create(ada, "sixth");
        Assert.False(ada.Last<RoomJoined>().IsQuiet);
        _clock.Now += Room.SeatTimeout;
        Create(ada, "seventh");
        Assert.True(ada.Last<RoomJoined>().IsQuiet);
    }

    /// <summary>Each connection calls from a thread of its own. Parallel.For could let them take turns on one.</summary>
    [Fact]
    public async Task ACrowdLeavesNoTrace()
    {
        await Task.WhenAll(Enumerable.Range(0, 8).Select(player => Task.Factory.StartNew(() =>
        {
            var guest = new RoomGuest($"{player}", _ => { });
            var who = new RoomPlayer("crowd", "", 0, 0, 0, 1);
            for (var round = 0; round < 2000; round++)
            {
                var setup = new RoomSetup($"{player % 4}", IsListed: true, 2, IsGlory: false);
                _service.Arrive(guest);
                _service.Find(guest, new FindRoom(1, who, false, null));
                _service.Create(guest, new CreateRoom(2, who, setup));
                _service.Broadcast(guest, "hello");
                _service.Claim(guest, round);
                _service.Leave(guest);
                _service.Enter(guest, new EnterRoom(3, who, setup.Name));
                _service.Resume(guest, new ResumeRoom(4, who, setup, "elsewhere", 0));
                _service.Close(guest);
                _service.Depart(guest);
            }
        }, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default)));
        var last = new Listener("last");
        _service.Arrive(last.Guest);
        Create(last, "0");
        Assert.True(last.Last<RoomJoined>() is { IsQuiet: true, Members: [{ UserId: "last" }] });
    }

    private void Resume(RoomService service, Listener guest, RoomJoined room, int won = 0)
    {
        guest.News.Clear();
        service.Resume(guest.Guest, new ResumeRoom(++_requests, Player(guest), room.Setup, room.Service, 0, won));
    }

    private static RoomPlayer Player(Listener guest) => new(guest.Guest.UserId, "Trainee", 0, 0, 0, guest.Protocol);

    private void Find(Listener guest, bool isGlory = false, string? league = null) =>
        _service.Find(guest.Guest, new FindRoom(++_requests, Player(guest), isGlory, league));

    private void Create(Listener guest, string name, string? league = null, bool isListed = true) =>
        _service.Create(guest.Guest, new CreateRoom(++_requests, Player(guest), new RoomSetup(name, isListed, 2, IsGlory: false, league)));

    private string CodeFor(Listener guest, string wish)
    {
        Create(guest, wish, isListed: false);
        return guest.Last<RoomJoined>().Setup.Name;
    }

    private void Enter(Listener guest, string name) => _service.Enter(guest.Guest, new EnterRoom(++_requests, Player(guest), name));

    private sealed class Listener
    {
        public Listener(string id, IPAddress? network = null, int protocol = 1) =>
            (Guest, Protocol) = (new RoomGuest(id, News.Add, network), protocol);

        public int Protocol { get; }

        public List<object> News { get; } = [];

        public RoomGuest Guest { get; }

        public T Last<T>() => News.OfType<T>().Last();
    }
}
