using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using System.Text.Json.Nodes;

namespace Vostrel.Services.Tests;

/// <summary>Services on a free port with a folder and a clock of their own, and the calls a game makes.</summary>
public sealed class RunningServices : IAsyncLifetime
{
    public const string Profile =
        """
        {"cash":40,"coins":12000,"xp":77,"pills":3,"thermal":4,"rank":1,"totalKills":5,"Glory_totalKills":0,
        "totalMatches":2,"Glory_totalMatches":0,"totalWins":1,"totalHeadShots":1,"Glory_totalHeadShots":0,
        "Glory_HighestKills":0,"winCount":0,"profileText":"{\"kt\":1.5,\"tr\":\"12/31/2030 10:15:30\"}",
        "playerName":"Zoë \"Q\"","Time":""}
        """;

    private const string Leagues =
        """
        {"allLeagueData":[
          {"leagueName":"Bronze","minimumScoreRequired":0,"maximumScoreAllowed":99,"pointsToAdd":30,"pointsToDeduct":20,
           "coinsOnWin":100,"coinsOnLoss":40,"subLeagues":[
             {"leagueName":"Bronze 1","minimumScoreRequired":0,"maximumScoreAllowed":49,"leagueNumber":1},
             {"leagueName":"Bronze 2","minimumScoreRequired":50,"maximumScoreAllowed":99,"leagueNumber":2}]},
          {"leagueName":"Silver","minimumScoreRequired":100,"maximumScoreAllowed":-1,"pointsToAdd":10,"pointsToDeduct":5,
           "coinsOnWin":200,"coinsOnLoss":80,"subLeagues":[
             {"leagueName":"Silver 1","minimumScoreRequired":100,"maximumScoreAllowed":120,"leagueNumber":4},
             {"leagueName":"Silver 2","minimumScoreRequired":121,"maximumScoreAllowed":-1,"leagueNumber":5}]}],
         "gloryScores":[{"rank":1,"pointsToReward":50},{"rank":2,"pointsToReward":30},{"rank":3,"pointsToReward":10}]}
        """;

    private readonly HttpClient _http = new();
    private ServiceHost _host = null!;

    public string Folder { get; } = Directory.CreateTempSubdirectory("vostrel-services-").FullName;

    public ManualClock Clock { get; } = new();

    public string? AccountKey { get; set; }

    public ServiceOptions Options { get; private set; } = null!;

    public ConcurrentQueue<Exception> Faults { get; } = [];

    public async Task InitializeAsync()
    {
        Options = new ServiceOptions
        {
            DataFolder = Folder,
            Clock = Clock,
            Fault = Faults.Enqueue,
            GameData = number => number == 5 ? Leagues : number < 5 ? $"{{\"document\":{number}}}" : null,
        };
        _host = await ServiceHost.StartAsync(Options);
        _http.BaseAddress ??= _host.Address;
    }

    public async Task Stop() => await _host.DisposeAsync();

    public async Task Restart()
    {
        await Stop();
        await Start();
    }

    public async Task Start() => _host = await ServiceHost.StartAsync(Options);

    public async Task DisposeAsync()
    {
        await Stop();
        _http.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    public async Task<(HttpStatusCode Status, string Text)> Send(HttpRequestMessage request)
    {
        request.RequestUri = new Uri(_host.Address, request.RequestUri!);
        if (AccountKey != null)
            request.Headers.Add("Authorization", $"Bearer {AccountKey}");
        using var response = await _http.SendAsync(request);
        return (response.StatusCode, await response.Content.ReadAsStringAsync());
    }

    public Task<(HttpStatusCode Status, string Text)> Get(string path) =>
        Send(new HttpRequestMessage(HttpMethod.Get, new Uri(path, UriKind.Relative)));

    public Task<(HttpStatusCode Status, string Text)> Post(string path, params (string Name, string Value)[] form) =>
        Send(new HttpRequestMessage(HttpMethod.Post, new Uri(path, UriKind.Relative))
        {
            Content = new FormUrlEncodedContent(form.Select(field => KeyValuePair.Create(field.Name, field.Value))),
        });

    public async Task<JsonNode> Read(string path)
    {
        var (status, text) = await Get(path);
        Assert.Equal(HttpStatusCode.OK, status);
        return JsonNode.Parse(text)!;
    }

    public Task<(HttpStatusCode Status, string Text)> Save(string user, string device, string profile = Profile) =>
        Post("/getZozadiPlayerProfile", ("uid", user), ("udi", device), ("upo", profile));

    public async Task<string> Session(string user, string device, string game = "pvp") =>
        (string)(await Read($"/getZozadiSession?uid={user}&udi={device}&ugi={game}"))["m_session"]!["sessionID"]!;

    public async Task<HttpStatusCode> PostDuel(string user, string device, string session, bool won) =>
        (await PostScore("/getZozadiDailyScore", user, device, session, won ? 1 : 0, won ? 0 : 1)).Status;

    public async Task<HttpStatusCode> PostGlory(string user, string device, string session, int total) =>
        (await PostScore("/getZozadiDailyGloryScore", user, device, session, total, 0)).Status;

    public Task<(HttpStatusCode Status, string Text)> PostScore(
        string path, string user, string device, string session, int own, int other, string? result = null) =>
        Post(path, ("uid", user), ("udi", device), ("uso", string.Create(CultureInfo.InvariantCulture,
            $$"""{"gameID":"pvp","playerScore":{{own}},"opponentScore":{{other}},"playerName":"{{user}}","sessionID":"{{session}}","resultID":{{(result == null ? "null" : $"\"{result}\"")}},"platformID":"1","versionID":"1.0","avatarID":"7"}""")));

    /// <summary>The player's row on a board, or null.</summary>
    public async Task<JsonNode?> OwnRow(string path, string user) =>
        (await Read(path))["m_leaderboard"]!.AsArray().SingleOrDefault(row => (string)row!["userID"]! == user);
}

public sealed class ManualClock : TimeProvider
{
    /// <summary>Noon of a Tuesday in the game's own time, six days before a season ends.</summary>
    public DateTimeOffset Now { get; set; } = new(2030, 1, 8, 6, 30, 0, TimeSpan.Zero);

    public override DateTimeOffset GetUtcNow() => Now;
}
