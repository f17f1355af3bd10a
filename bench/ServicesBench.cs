using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using System.Net;
using Vostrel.Services;

namespace Vostrel.Bench;

/// <summary>Load test of the online services: many players at once, with the mix of requests that menus and matches make.</summary>
internal static class ServicesBench
{
    private const int Players = 500;
    private const int Callers = 32;
    private const int TargetRate = 2000;

    /// <summary>Microseconds of CPU time for a request and its response, the client's part included.</summary>
    private const double MaxCpuTime = 400;

    private const double WarmUpSeconds = 0.7;
    private const double FullSpeedSeconds = 1.3;
    private const double SteadySeconds = 2.5;

    private const string Profile =
        """
        {"cash":40,"coins":12000,"xp":77,"pills":3,"thermal":4,"rank":1,"totalKills":5,"Glory_totalKills":0,"totalMatches":2,"Glory_totalMatches":0,"totalWins":1,"totalHeadShots":1,"Glory_totalHeadShots":0,"Glory_HighestKills":0,"winCount":0,"profileText":"{}","playerName":"Ann","Time":""}
        """;

    public static IEnumerable<Measurement> Run()
    {
        var folder = Directory.CreateTempSubdirectory("vostrel-bench-").FullName;
        try
        {
            var (rate, delay, work) = Task.Run(() => Measure(folder)).GetAwaiter().GetResult();
            return
            [
                new("services: requests answered at full speed", rate, "/s", TargetRate, HigherIsBetter: true),
                new(string.Create(CultureInfo.InvariantCulture, $"services: 99th percentile at {TargetRate} requests/s"), delay, "ms", 20),
                new("services: work for a request", work, "us CPU", MaxCpuTime * Calibration.Slowness()),
            ];
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task<(double Rate, double Delay, double Work)> Measure(string folder)
    {
        await using var host = await ServiceHost.StartAsync(new ServiceOptions { DataFolder = folder });
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false }) { BaseAddress = host.Address };
        var sessions = new string[Players];
        for (var player = 0; player < Players; player++)
        {
            var answer = await http.GetStringAsync(Path($"/getZozadiSession?uid=p{player}&udi=d{player}&ugi=pvp"));
            sessions[player] = answer.Split('"')[^2];
        }

        await AtFullSpeed(http, sessions, WarmUpSeconds);
        var time = new WorkTime();
        var rate = await AtFullSpeed(http, sessions, FullSpeedSeconds);
        var work = 1e6 * time.Processors / (rate * FullSpeedSeconds);
        return (rate, await AtTargetRate(http, sessions), work);
    }

    private static async Task<double> AtFullSpeed(HttpClient http, string[] sessions, double seconds)
    {
        var number = 0;
        var watch = Stopwatch.StartNew();
        await Task.WhenAll(Enumerable.Range(0, Callers).Select(_ => Task.Run(async () =>
        {
            while (watch.Elapsed.TotalSeconds < seconds)
                await Call(http, sessions, Interlocked.Increment(ref number));
        })));
        return number / watch.Elapsed.TotalSeconds;
    }

    /// <summary>Requests leave on schedule whether or not earlier ones are back, and are timed from that schedule.</summary>
    private static async Task<double> AtTargetRate(HttpClient http, string[] sessions)
    {
        var delays = new ConcurrentBag<double>();
        var calls = new List<Task>();
        var watch = Stopwatch.StartNew();

        // Timers are too coarse for this; a thread of its own keeps the schedule by watching the clock.
        await Task.Factory.StartNew(
            () =>
            {
                while (calls.Count < TargetRate * SteadySeconds)
                {
                    var number = calls.Count;
                    while (watch.Elapsed.TotalSeconds * TargetRate < number)
                        Thread.SpinWait(20);

                    calls.Add(Task.Run(() => Timed(number)));
                }
            },
            TaskCreationOptions.LongRunning);
        await Task.WhenAll(calls);
        return delays.Order().ElementAt((int)(delays.Count * 0.99));

        async Task Timed(int number)
        {
            await Call(http, sessions, number);
            delays.Add((watch.Elapsed.TotalSeconds - (double)number / TargetRate) * 1000);
        }
    }

    private static async Task Call(HttpClient http, string[] sessions, int number)
    {
        var player = number / 10 % Players;
        var who = $"uid=p{player}&udi=d{player}";
        using var response = await ((number % 10) switch
        {
            0 => http.GetAsync(Path("/getZozadiTime")),
            1 or 2 => http.GetAsync(Path($"/getZozadiPlayerProfile?{who}")),
            3 => http.GetAsync(Path($"/getZozadiDailyScore?{who}")),
            4 => http.GetAsync(Path($"/getZozadiDailyGloryScore?uid=p{player}&ugi=glory")),
            5 => http.GetAsync(Path($"/getZozadiSession?{who}&ugi=pvp")),
            6 => http.GetAsync(Path($"/getZozadiNotification?uid=p{player}")),
            7 => Post("/getZozadiDailyScore", "uso",
                $$"""{"gameID":"pvp","playerScore":{{number / 10 / Players % 2}},"opponentScore":{{1 - (number / 10 / Players % 2)}},"playerName":"p{{player}}","sessionID":"{{sessions[player]}}","platformID":"1","versionID":"1","avatarID":"3"}"""),
            _ => Post("/getZozadiPlayerProfile", "upo", Profile),
        });
        if (response.StatusCode != HttpStatusCode.OK)
            throw new InvalidOperationException($"The services answered {response.StatusCode} to call {number % 10}.");

        await response.Content.ReadAsByteArrayAsync();

        async Task<HttpResponseMessage> Post(string path, string field, string value)
        {
            using var form = new FormUrlEncodedContent(
                [new("uid", $"p{player}"), new("udi", $"d{player}"), new(field, value)]);
            return await http.PostAsync(Path(path), form);
        }
    }

    private static Uri Path(string path) => new(path, UriKind.Relative);
}
