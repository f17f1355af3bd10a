using System.Net.Security;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Microsoft.Extensions.Primitives;
using HttpProtocols = Microsoft.AspNetCore.Server.Kestrel.Core.HttpProtocols;

namespace Vostrel.Services;

/// <summary>
/// The game's data server, leaderboard server and room service under one address, run inside the calling process.
/// The address itself answers a plain GET, so a game can test its connection there.
/// </summary>
public sealed class ServiceHost : IAsyncDisposable
{
    private const int MaxFormSize = 128 * 1024;

    private const string KeyScheme = "Bearer ";
    private const float ApiVersion = 1.1f;

    private static readonly string[] DocumentNames =
        ["sniperdata1", "sniperdata2", "sniperdata3", "sniperdata4", "sniperdata5"];

    private readonly ConnectionLimiter _connections = ConnectionLimiter.ForThisProcess();
    private readonly ServiceOptions _options;
    private readonly Lazy<string?>[] _documents;
    private readonly LeaderboardServer _leaderboards;
    private readonly WebApplication _app;

    private ServiceHost(ServiceOptions options)
    {
        _options = options;
        _documents = [.. Enumerable.Range(1, 5).Select(number => new Lazy<string?>(() => options.GameData(number)))];
        _leaderboards = new LeaderboardServer(options.DataFolder, options.Clock, ReadLeagues(), options.Fault);

        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, EmbeddedLifetime>();
        AddRooms(builder.Services);
        builder.WebHost.UseKestrelCore().UseKestrelHttpsConfiguration().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = MaxFormSize;
            kestrel.Listen(options.Address, options.Port, listen =>
            {
                // Over HTTP/2, each connection could keep a hundred unfinished requests in memory. Games do without it.
                listen.Protocols = HttpProtocols.Http1;
                listen.Use(next => caller => _connections.Receive(caller, next));
                if (options.Certificate is { } certificate)
                {
                    listen.UseHttps(new TlsHandshakeCallbackOptions
                    {
                        OnConnection = _ => ValueTask.FromResult(
                            new SslServerAuthenticationOptions { ServerCertificateContext = certificate.At(options.Clock.GetUtcNow(), options.Fault) }),
                    });
                }
            });
        });
        // Spares each message a thread switch.
        builder.Services.Configure<SocketTransportOptions>(sockets => sockets.UnsafePreferInlineScheduling = true);
        _app = builder.Build();
        _app.Use(Guard);
        MapDataServer();
        MapLeaderboardServer();
        _app.MapHub<RoomHub>(Routes.Rooms, rooms =>
        {
            rooms.Transports = HttpTransportType.WebSockets;
            rooms.AllowStatefulReconnects = true;
        });
    }

    /// <summary>The base address of all three servers.</summary>
    public Uri Address { get; private set; } = null!;

    public static async Task<ServiceHost> StartAsync(ServiceOptions options)
    {
        var host = new ServiceHost(options);
        try
        {
            await host._app.StartAsync().ConfigureAwait(false);
        }
        catch
        {
            await host.DisposeAsync().ConfigureAwait(false);
            throw;
        }

        host.Address = new Uri(host._app.Urls.First());
        return host;
    }

    public async ValueTask DisposeAsync()
    {
        using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(1));
        await _app.StopAsync(timeout.Token).ConfigureAwait(false);
        await _app.DisposeAsync().ConfigureAwait(false);
        _leaderboards.Dispose();
    }

    private void AddRooms(IServiceCollection services)
    {
        services.AddSingleton(new RoomService(_options.Clock));
        services.AddConnections(connections => connections.DisconnectTimeout = RoomTimeouts.ReconnectTimeout);
        services.AddSignalR(rooms =>
        {
            rooms.KeepAliveInterval = RoomTimeouts.SilenceTimeout / 2;
            rooms.ClientTimeoutInterval = RoomTimeouts.SilenceTimeout;
            rooms.MaximumReceiveMessageSize = 4 * Say.MaxLength;
        });
    }

    private void MapDataServer()
    {
        _app.MapGet(Routes.Home, context => Write(context, "Vostrel services"));
        if (_options.Secret is { } secret)
            _app.MapGet(Routes.Proof, context => Write(context, SharedServices.Prove(secret, Query(context).Id("uch"))));
        _app.MapGet(Routes.Time, context => Write(
            context,
            new CZozadiTime
            {
                m_version = ApiVersion,
                m_serverTime = GameCalendar.Of(_options.Clock).ToString(),
                m_maintenance = _options.Maintenance ? 1 : 0,
            },
            Json.Of<CZozadiTime>()));
        _app.MapGet(Routes.GameData, context => Write(
            context,
            Document(Query(context).Id("udr")) ?? throw new RequestException(StatusCodes.Status404NotFound, "No such document.")));
    }

    private void MapLeaderboardServer()
    {
        MapGet(Routes.Profile, _leaderboards.Profiles.Get);
        MapPost(Routes.Profile, _leaderboards.Profiles.Save);
        MapGet(Routes.DeleteProfile, _leaderboards.Profiles.Delete);
        MapGet(Routes.MoveProfile, _leaderboards.Profiles.Move);
        MapPost(Routes.PushToken, _leaderboards.Profiles.RegisterPush);

        MapGet(Routes.Session, _leaderboards.Matches.Register, Json.Of<CSessionParentData>());
        MapPost(Routes.DuelScore, _leaderboards.Matches.PostDuel, Json.Of<CPostScore>());
        MapPost(Routes.GloryScore, _leaderboards.Matches.PostGlory, Json.Of<CPostScore>());
        MapGet(Routes.DuelScore, _leaderboards.Boards.League, Json.Of<PVPLeaderboardData>());
        MapGet(Routes.GloryScore, _leaderboards.Boards.Glory, Json.Of<LeaderboardData>());

        MapPost(Routes.TotalScore, _leaderboards.AllTime.Post);
        MapGet(Routes.TotalScore, _leaderboards.AllTime.Get, Json.Of<LeaderboardData>());

        MapGet(Routes.Notifications, _leaderboards.Notifications, Json.Of<NotificationParentData>());
        MapGet(Routes.ConfirmNotification, _leaderboards.ConfirmNotification);
    }

    private string? Document(string name)
    {
        var index = Array.IndexOf(DocumentNames, name);
        return index < 0 ? null : _documents[index].Value;
    }

    /// <summary>Without a readable league table, everybody is in one league, where duels neither win nor cost points.</summary>
    private LeagueDocument ReadLeagues()
    {
        try
        {
            return _documents[^1].Value is { } text
                ? JsonSerializer.Deserialize(text, Json.Of<LeagueDocument>()) ?? new LeagueDocument()
                : new LeagueDocument();
        }
        catch (JsonException fault)
        {
            _options.Fault?.Invoke(fault);
            return new LeagueDocument();
        }
    }

    private void MapGet(string path, Func<RequestFields, Task<string>> answer) =>
        _app.MapGet(path, async context => await Write(context, await answer(Query(context))));

    private void MapGet<T>(string path, Func<RequestFields, Task<T>> answer, JsonTypeInfo<T> type) =>
        _app.MapGet(path, async context => await Write(context, await answer(Query(context)), type));

    private void MapPost(string path, Func<RequestFields, Task<string>> answer) =>
        _app.MapPost(path, async context => await Write(context, await answer(await Form(context))));

    private void MapPost<T>(string path, Func<RequestFields, Task<T>> answer, JsonTypeInfo<T> type) =>
        _app.MapPost(path, async context => await Write(context, await answer(await Form(context)), type));

    private static RequestFields Query(HttpContext context) => new(name => context.Request.Query[name], Key(context), context.Connection.RemoteIpAddress);

    private static async Task<RequestFields> Form(HttpContext context)
    {
        if (!context.Request.HasFormContentType)
            throw new RequestException(StatusCodes.Status415UnsupportedMediaType, "A form is expected.");

        try
        {
            var form = await context.Request.ReadFormAsync(context.RequestAborted);
            return new RequestFields(name => form[name], Key(context), context.Connection.RemoteIpAddress);
        }
        catch (Exception fault) when (fault is IOException and not BadHttpRequestException or InvalidDataException or NotSupportedException)
        {
            // A multipart form without an end, for one, or an unknown encoding.
            throw new RequestException(StatusCodes.Status400BadRequest, "Unreadable form.");
        }
    }

    internal static string? Key(HttpContext context) =>
        context.Request.Headers.Authorization is [{ } value] && value.StartsWith(KeyScheme, StringComparison.Ordinal)
            ? value[KeyScheme.Length..]
            : null;

    private static Task Write(HttpContext context, string answer)
    {
        context.Response.ContentType = answer.StartsWith('{') ? "application/json; charset=utf-8" : "text/plain; charset=utf-8";
        return context.Response.WriteAsync(answer);
    }

    private static Task Write<T>(HttpContext context, T answer, JsonTypeInfo<T> type)
    {
        var body = JsonSerializer.SerializeToUtf8Bytes(answer, type);
        context.Response.ContentType = "application/json; charset=utf-8";
        context.Response.ContentLength = body.Length;
        return context.Response.Body.WriteAsync(body).AsTask();
    }

    private async Task Guard(HttpContext context, RequestDelegate next)
    {
        try
        {
            if (IsFromWebPage(context.Request.Headers))
                throw new RequestException(StatusCodes.Status403Forbidden, "Not for web pages.");
            if (IsNegotiation(context.Request) && !_connections.TryNegotiate(Networks.Of(context.Connection.RemoteIpAddress), _options.Clock.GetUtcNow()))
                throw new RequestException(StatusCodes.Status429TooManyRequests, "Too many connections.");

            await next(context);
        }
        catch (RequestException failure)
        {
            await Refuse(context, failure.Status, failure.Message);
        }
        catch (BadHttpRequestException fault)
        {
            await Refuse(context, fault.StatusCode, "Unreadable request.");
        }
        catch (OperationCanceledException) when (context.RequestAborted.IsCancellationRequested)
        {
            // The caller has gone.
        }
        catch (Exception fault)
        {
            _options.Fault?.Invoke(fault);
            await Refuse(context, StatusCodes.Status500InternalServerError, "The service failed.");
        }
    }

    /// <summary>
    /// Whether a web page sent the request: otherwise, any page could use the services on its visitor's machine. Browsers add
    /// Origin to some requests only, and Sec-Fetch-Site also to others, such as those for images.
    /// </summary>
    private static bool IsFromWebPage(IHeaderDictionary headers) =>
        !StringValues.IsNullOrEmpty(headers.Origin) || headers["Sec-Fetch-Site"] is [not "none", ..];

    private static bool IsNegotiation(HttpRequest request) => HttpMethods.IsPost(request.Method) && request.Path.StartsWithSegments(Routes.Rooms);

    private static Task Refuse(HttpContext context, int status, string reason)
    {
        if (context.Response.HasStarted)
            return Task.CompletedTask;

        context.Response.StatusCode = status;
        return Write(context, reason);
    }

    /// <summary>Leaves Ctrl+C and the console to the program around the services.</summary>
    private sealed class EmbeddedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
