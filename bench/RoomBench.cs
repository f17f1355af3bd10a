using System.Collections.Concurrent;
using System.Diagnostics;
using Vostrel.Services;

namespace Vostrel.Bench;

/// <summary>The room service under many duels at once, over real connections.</summary>
internal static class RoomBench
{
    private const int Duels = 5000;
    private const int BusyRooms = 200;
    private const int TargetRate = 20_000;

    /// <summary>A player's shots, and what else a duel has to say, come about so far apart.</summary>
    private static readonly TimeSpan Pace = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan Length = TimeSpan.FromSeconds(9);

    private static readonly string Places = string.Join('~', Enumerable.Range(0, 33).Select(i => $"{i * 7.31 - 120:0.###}"));

    public static IEnumerable<(string Name, double Value, string Unit, double Bound, bool HigherIsBetter)> Run()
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

    private static async Task<List<(string, double, string, double, bool)>> Measure(string folder)
    {
        var results = new List<(string, double, string, double, bool)>();
        await using (var host = await ServiceHost.StartAsync(new ServiceOptions { DataFolder = folder }))
        {
            results.Add(("duel-traffic", await Traffic(host.Address) / 1024, "KB", 64, false));
            var (delay, rate) = await Relay(host.Address);
            results.Add(("room-relay", delay, "ms", 5, false));
            results.Add(("room-relay-rate", rate, "/s", TargetRate, true));
        }

        // Twice as many connections as a process may have, if the service ran in this one too.
        using var service = Process.Start(new ProcessStartInfo("dotnet", [typeof(ServiceHost).Assembly.Location, "--port", "15999", "--data", folder])
        {
            RedirectStandardOutput = true,
        })!;
        await service.StandardOutput.ReadLineAsync();
        try
        {
            results.Add(("room-capacity", await Capacity(new Uri("http://127.0.0.1:15999")), "ms", 20, false));
        }
        finally
        {
            service.Kill();
            await service.WaitForExitAsync();
        }
        return results;
    }

    /// <returns>What both players of a duel of three rounds send and receive.</returns>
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
            await first.Say(text);
            await second.Say(text);
        }
        // The room clock, about every five seconds of three minutes.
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

    private static async Task<(double Delay, double Rate)> Relay(Uri server)
    {
        var rooms = await Task.WhenAll(Enumerable.Range(1, BusyRooms).Select(number => RoomSocket.Pair(server, number)));
        await Talk(rooms, TargetRate / BusyRooms, TimeSpan.FromSeconds(1));
        var (delay, rate) = await Talk(rooms, TargetRate / BusyRooms, TimeSpan.FromSeconds(3));
        foreach (var (first, second) in rooms)
        {
            first.Dispose();
            second.Dispose();
        }
        return (delay, rate);
    }

    /// <summary>One player of each room speaks so many times a second, on schedule, and the other listens.</summary>
    private static async Task<(double Delay, double Rate)> Talk((RoomSocket, RoomSocket)[] rooms, int rate, TimeSpan length)
    {
        var delays = new ConcurrentBag<double>();
        foreach (var (_, listener) in rooms)
            listener.Arrived = delays.Add;
        var watch = Stopwatch.StartNew();
        await Task.WhenAll(rooms.Select(room => Task.Run(async () =>
        {
            for (var sent = 0; watch.Elapsed < length;)
            {
                for (; sent < watch.Elapsed.TotalSeconds * rate; sent++)
                    await room.Item1.Say("H~64~Rt_Shoulder");
                await Task.Delay(1);
            }
        })));
        var seconds = watch.Elapsed.TotalSeconds;
        return (delays.Order().ElementAt((int)(delays.Count * 0.99)), delays.Count / seconds);
    }

    /// <returns>The 99th percentile of a message's way while all duels are on.</returns>
    private static async Task<double> Capacity(Uri server)
    {
        var duels = new ConcurrentBag<(RoomSocket First, RoomSocket Second)>();
        await Parallel.ForAsync(0, Duels, new ParallelOptions { MaxDegreeOfParallelism = 64 }, async (number, _) =>
            duels.Add(await RoomSocket.Pair(server, number)));

        var delays = new ConcurrentBag<double>();
        var watch = Stopwatch.StartNew();
        await Task.WhenAll(duels.SelectMany(duel => new[] { duel.First, duel.Second }).Select(async (player, number) =>
        {
            player.Arrived = delays.Add;
            await Task.Delay(Pace * (number / (2.0 * Duels)));
            for (; watch.Elapsed < Length; await Task.Delay(Pace))
                await player.Say("H~64~Rt_Shoulder");
        }));
        foreach (var (first, second) in duels)
        {
            first.Dispose();
            second.Dispose();
        }
        return delays.Order().ElementAt((int)(delays.Count * 0.99));
    }
}
