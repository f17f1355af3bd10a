namespace Vostrel.Game.Tests;

/// <summary>Two games that meet over the real room service. Their clocks and the service's go by the frames played.</summary>
public class TwoPlayers : IAsyncLifetime
{
    private const double Frame = 1 / 60.0;

    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel").FullName;
    private readonly FrameClock _clock = new();
    private readonly HttpClient _http = new();
    private Servers _servers = null!;

    /// <summary>Bo's connection to the servers. Ada is on the same machine.</summary>
    public FaultyProxy Proxy { get; private set; } = null!;
    public SeparateGame Ada { get; private set; } = null!;
    public SeparateGame Bo { get; private set; } = null!;

    protected virtual SeparateGame[] Games => [Ada, Bo];

    /// <summary>A game that gets no frames, as if its computer were busy with something else.</summary>
    public SeparateGame? Frozen { get; set; }

    public virtual async Task InitializeAsync()
    {
        // Silence is measured in real time, and a busy machine takes long for a few seconds of play.
        RoomTimeouts.SilenceTimeout = TimeSpan.FromMinutes(2);
        _servers = await Servers.Start(_folder, _clock);
        Proxy = new FaultyProxy(_servers.Address);
        Ada = Launch("ada");
        Bo = Duellist.Launch(Proxy.Address, "bo");
    }

    public async Task DisposeAsync()
    {
        Array.ForEach(Games, game => game.Dispose());
        Proxy.Dispose();
        _http.Dispose();
        await _servers.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    protected SeparateGame Launch(string name) => Duellist.Launch(_servers.Address, name);

    /// <summary>Takes all players to the main menu, as good shots and with nothing left of what they did before.</summary>
    public void GoToMenu()
    {
        (Proxy.Delay, Proxy.IsDead, Proxy.IsSilent, Frozen) = (default, false, false, null);
        foreach (var game in Games)
        {
            game.Do(Duellist.Aim, "Head");
            game.Do(Duellist.GoToMenu);
            // Beginners play each match in another part of the map.
            game.Do(_ => Main.playerStats.totalWins = 0);
        }
        Pass(0.1);
        Until(Duellist.IsInMenu);
        // Rooms keep a seat for players who have just left: let that time pass.
        _clock.Seconds += 30;
    }

    /// <summary>Starts new servers at the same address, which know nothing of the earlier rooms.</summary>
    public async Task ReplaceServers()
    {
        var port = _servers.Address.Port;
        await _servers.DisposeAsync();
        _servers = await Servers.Start(_folder, _clock, port);
    }

    public void MeetByChance()
    {
        GoToMenu();
        foreach (var game in Games)
            game.Do(Duellist.LookForDuel);
        Until(_ => Main.rMessageReceived && Main.iMessageReceived);
    }

    /// <summary>Lets them play until something is true in all games.</summary>
    public void Until(Func<GameRun, bool> happened, double seconds = 60) =>
        Until(() => Array.TrueForAll(Games, game => game.Ask(happened)), seconds);

    public void Until(Func<bool> happened, double seconds = 60)
    {
        // The servers' answers take real time, however fast the games run.
        var deadline = DateTime.UtcNow.AddSeconds(20);
        for (var end = _clock.Seconds + seconds; !happened(); Step())
            Assert.True(_clock.Seconds < end || DateTime.UtcNow < deadline, $"The players wait for ever: {string.Join("; ", Games.Select(game => game.Ask(Duellist.Tell)))}");
    }

    public void Pass(double seconds)
    {
        for (var end = _clock.Seconds + seconds; _clock.Seconds < end;)
            Step();
    }

    private void Step()
    {
        foreach (var game in Games.Where(game => game != Frozen))
            game.Do(Duellist.Step);
        _clock.Seconds += Frame;
        // Messages need real time to arrive, and more on a busy machine. This request takes about as long as they do.
        if (Proxy.Delay > default(TimeSpan))
            Thread.Sleep(TimeSpan.FromSeconds(Frame));
        else
            _http.GetStringAsync(_servers.Address).GetAwaiter().GetResult();
    }

    private sealed class FrameClock : TimeProvider
    {
        private static readonly DateTimeOffset Start = new(2030, 1, 8, 6, 30, 0, TimeSpan.Zero);

        public double Seconds { get; set; }

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => (long)(Seconds * TimeSpan.TicksPerSecond);

        public override DateTimeOffset GetUtcNow() => Start.AddSeconds(Seconds);
    }
}
