namespace Vostrel.Game.Tests;

/// <summary>Two games that meet over the real room service. Their clocks and the service's go by the frames played.</summary>
public sealed class TwoPlayers : IAsyncLifetime
{
    private const double Frame = 1 / 60.0;

    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel").FullName;
    private readonly FrameClock _clock = new();

    public Servers Servers { get; private set; } = null!;
    public SeparateGame Ada { get; private set; } = null!;
    public SeparateGame Bo { get; private set; } = null!;

    public async Task InitializeAsync()
    {
        Servers = await Servers.Start(_folder, _clock);
        Ada = Duellist.Launch(Servers.Address, "ada");
        Bo = Duellist.Launch(Servers.Address, "bo");
    }

    public async Task DisposeAsync()
    {
        Ada.Dispose();
        Bo.Dispose();
        await Servers.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>Lets both play until something is true in both games.</summary>
    public void Until(Func<GameRun, bool> happened, double seconds = 60) =>
        Until(() => Ada.Ask(happened) && Bo.Ask(happened), seconds);

    public void Until(Func<bool> happened, double seconds = 60)
    {
        for (var end = _clock.Seconds + seconds; !happened(); _clock.Seconds += Frame)
        {
            Assert.True(_clock.Seconds < end, "The players wait for ever.");
            Ada.Do(Duellist.Step);
            Bo.Do(Duellist.Step);
            // Words on their way need real time.
            Thread.Sleep(1);
        }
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
