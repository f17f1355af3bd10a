using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime;
using Vostrel.Services;

namespace Vostrel.Bench;

/// <summary>Load test of the room service: many duels at once, over real connections.</summary>
internal static class RoomBench
{
    private const int Duels = 5000;
    private const int BusyRooms = 200;
    private const int TargetRate = 20_000;

    /// <summary>A little above the target, or the measured rate could never reach it.</summary>
    private const int OfferedRate = 21_000;

    /// <summary>Seconds of traffic in the busy rooms, each measured on its own.</summary>
    private const int Turns = 11;

    /// <summary>Microseconds of CPU time for a message: at the target rate, a core and a half on the machine where the bounds were set.</summary>
    private const double MaxCpuTime = 75;

    /// <summary>Bytes that the simulated players may allocate while they are timed: a garbage collection would count as latency.</summary>
    private const long PlayersMemory = 1_000_000_000;

    /// <summary>A player's messages in a duel, shots above all, come about this far apart.</summary>
    private static readonly TimeSpan Pace = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan Length = TimeSpan.FromSeconds(30);

    private static readonly string Places = string.Join('~', Enumerable.Range(0, 33).Select(i => $"{i * 7.31 - 120:0.###}"));

    public static IEnumerable<Measurement> Run()
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-bench-").FullName;
        try
        {
            return Task.Run(() => Measure(folder)).GetAwaiter().GetResult();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task<List<Measurement>> Measure(string folder)
    {
        // The service runs in a process of its own, so that its CPU time doesn't include the simulated players'.
        using var service = Process.Start(new ProcessStartInfo("dotnet", [typeof(ServiceHost).Assembly.Location, "--port", "0", "--data", folder])
        {
            RedirectStandardOutput = true,
        })!;
        var greeting = await service.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The room service did not start.");
        try
        {
            var server = new Uri(greeting.Split(' ').First(word => word.StartsWith("http", StringComparison.Ordinal)));
            var traffic = await Traffic(server);
            var (delay, rate, work) = await Relay(server, service);
            return
            [
                new("duel-traffic", traffic / 1024, "KB", 32),
                new("room-relay", delay, "ms", 5),
                new("room-relay-rate", rate, "/s", TargetRate, HigherIsBetter: true),
                new("room-relay-work", work, "us CPU", MaxCpuTime * Calibration.Slowness()),
                new("room-capacity", await Capacity(server), "ms", 20),
            ];
        }
        finally
        {
            service.Kill();
            await service.WaitForExitAsync();
        }
    }

    /// <returns>Bytes that both players of a three-round duel send and receive.</returns>
    private static async Task<double> Traffic(Uri server)
    {
        var (first, second) = await RoomSocket.Pair(server, 0);
        var heard = 0;
        first.Arrived = second.Arrived = _ => Interlocked.Increment(ref heard);
        string[] spoken =
        [
            "R~g0123456789abcdef0123~Northwind~~4~9~11~40~6~118~107~3,2,0,1,0,~2,1,0,~1,0,0,~0,1,0,~5~2~1~3~2~highend",
            $"I~7~{Places}", "Le~1234.56789", .. Enumerable.Repeat("H~64~Rt_Shoulder", 9), "K~61250~Head", "K~41250~Head",
        ];
        foreach (var text in spoken)
        {
            await first.SendTimestamp(text);
            await second.SendTimestamp(text);
        }
        // This is how often games ask for the room clock in three minutes.
        for (var i = 0; i < 40; i++)
        {
            await first.Send(new Protocol.AskClock(i + 0.123456789));
            await second.Send(new Protocol.AskClock(i + 0.123456789));
        }
        while (heard < 2 * spoken.Length)
            await Task.Delay(10);
        await Task.Delay(200);
        var bytes = first.Bytes + second.Bytes;
        first.Dispose();
        second.Dispose();
        return bytes;
    }

    /// <returns>The 99th percentile of the latency in the median second, messages a second, and the service's own work for each.</returns>
    private static async Task<(double Delay, double Rate, double Work)> Relay(Uri server, Process service)
    {
        var rooms = await Task.WhenAll(Enumerable.Range(1, BusyRooms).Select(number => RoomSocket.Pair(server, number)));
        Talk(rooms, TimeSpan.FromSeconds(2));
        GC.TryStartNoGCRegion(PlayersMemory);
        var before = Work();
        var turns = Enumerable.Range(0, Turns).Select(_ => Talk(rooms, TimeSpan.FromSeconds(1))).ToArray();
        var work = Work() - before;
        EndUncollected();
        foreach (var (first, second) in rooms)
        {
            first.Dispose();
            second.Dispose();
        }
        // The median second counts: a shared machine stalls many times a minute, and the slowest hundredth of all would show nothing else.
        var messages = turns.Sum(turn => turn.Delays.Count);
        var delay = turns.Select(turn => Slowest(turn.Delays)).Order().ElementAt(Turns / 2);
        return (delay, messages / turns.Sum(turn => turn.Seconds), work.TotalMicroseconds / messages);

        TimeSpan Work()
        {
            service.Refresh();
            return service.TotalProcessorTime;
        }
    }

    /// <summary>The rooms take turns to speak, on schedule: one player of each, while the other listens.</summary>
    private static (ConcurrentQueue<double> Delays, double Seconds) Talk((RoomSocket Speaker, RoomSocket Listener)[] rooms, TimeSpan length)
    {
        var delays = new ConcurrentQueue<double>();
        foreach (var (_, listener) in rooms)
            listener.Arrived = delays.Enqueue;
        var watch = Stopwatch.StartNew();
        var sent = 0;
        for (; watch.Elapsed < length; Thread.Sleep(1))
        {
            for (; sent < watch.Elapsed.TotalSeconds * OfferedRate; sent++)
                _ = rooms[sent % rooms.Length].Speaker.SendTimestamp("H~64~Rt_Shoulder");
        }
        SpinWait.SpinUntil(() => delays.Count == sent, TimeSpan.FromSeconds(10));
        return (delays, watch.Elapsed.TotalSeconds);
    }

    private static void EndUncollected()
    {
        // The runtime has already ended the no-GC region if the players needed more memory.
        if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion)
            GC.EndNoGCRegion();
    }

    private static double Slowest(IReadOnlyCollection<double> delays) => delays.Order().ElementAt((int)(delays.Count * 0.99));

    /// <returns>The 99th percentile of the latency while all duels are on.</returns>
    private static async Task<double> Capacity(Uri server)
    {
        var duels = new ConcurrentBag<(RoomSocket First, RoomSocket Second)>();
        await Parallel.ForAsync(0, Duels, new ParallelOptions { MaxDegreeOfParallelism = 64 }, async (number, _) =>
            duels.Add(await RoomSocket.Pair(server, number)));

        var delays = new ConcurrentBag<double>();
        GC.TryStartNoGCRegion(PlayersMemory);
        var watch = Stopwatch.StartNew();
        await Task.WhenAll(duels.SelectMany(duel => new[] { duel.First, duel.Second }).Select(async (player, number) =>
        {
            player.Arrived = delays.Add;
            await Task.Delay(Pace * (number / (2.0 * Duels)));
            for (; watch.Elapsed < Length; await Task.Delay(Pace))
                await player.SendTimestamp("H~64~Rt_Shoulder");
        }));
        EndUncollected();
        foreach (var (first, second) in duels)
        {
            first.Dispose();
            second.Dispose();
        }
        return Slowest(delays);
    }
}
