using System.Net.WebSockets;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http.Connections;
using Microsoft.AspNetCore.Http.Connections.Client;
using Microsoft.AspNetCore.SignalR;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.DependencyInjection;
using Vostrel.Engine;
using Vostrel.Protocol;

namespace Vostrel.Desktop;

/// <summary>Persistent connections over SignalR. One that drops for a moment is resumed, and nothing is lost.</summary>
/// <param name="server">Called for each connection, since the server may still be starting, or have moved.</param>
internal sealed class SignalRTransport(Func<Task<Uri>> server, string accountKey) : ILiveTransport
{
    private static readonly TimeSpan PauseBeforeRetry = TimeSpan.FromMilliseconds(200);

    /// <summary>Bytes that may wait for the server's acknowledgement. A connection that ends while this buffer is full never reports that.</summary>
    private const int MaxBufferSize = 16 * 1024 * 1024;

    public async Task<ILiveConnection> Connect(IReadOnlyCollection<Type> types, Action<object> receive, Action ended)
    {
        var address = new Uri(await server().ConfigureAwait(false), Routes.Rooms);
        var builder = new HubConnectionBuilder()
            .WithUrl(address, HttpTransportType.WebSockets, options =>
            {
                options.Proxy = new HttpTransport.OutwardProxy();
                options.Headers["Authorization"] = $"Bearer {accountKey}";
                var sockets = new Sockets(options);
                options.WebSocketFactory = (context, cancel) => sockets.Open(context.Uri, cancel);
            })
            .WithStatefulReconnect()
            .WithServerTimeout(RoomTimeouts.SilenceTimeout)
            .WithKeepAliveInterval(RoomTimeouts.SilenceTimeout / 4);
        builder.Services.Configure<HubConnectionOptions>(options => options.StatefulReconnectBufferSize = MaxBufferSize);
        // A message with a missing field is dropped: the game would fail on it in every frame.
        builder.Services.Configure<JsonHubProtocolOptions>(options =>
            options.PayloadSerializerOptions.RespectNullableAnnotations = options.PayloadSerializerOptions.RespectRequiredConstructorParameters = true);
        var connection = builder.Build();
        foreach (var type in types)
            connection.On(type.Name, [type], message => { receive(message[0]!); return Task.CompletedTask; });

        var live = new LiveConnection(connection);
        connection.Closed += _ =>
        {
            ended();
            return live.Close();
        };
        try
        {
            // On a dead connection the system itself would wait for minutes, long after the network is back.
            using var timeout = new CancellationTokenSource(RoomTimeouts.SilenceTimeout);
            await connection.StartAsync(timeout.Token).ConfigureAwait(false);
        }
        catch
        {
            await connection.DisposeAsync().ConfigureAwait(false);
            throw;
        }
        return live;
    }

    /// <summary>One connection's sockets: each resumes where the last one broke. A dropped network often takes seconds to come back.</summary>
    private sealed class Sockets(HttpConnectionOptions options)
    {
        private bool _wasOpen;

        public async ValueTask<WebSocket> Open(Uri address, CancellationToken cancel)
        {
            using var timeout = CancellationTokenSource.CreateLinkedTokenSource(cancel);
            if (_wasOpen)
                timeout.CancelAfter(RoomTimeouts.ReconnectTimeout);
            while (true)
            {
                var socket = new ClientWebSocket();
                socket.Options.Proxy = options.Proxy;
                socket.Options.CollectHttpResponseDetails = true;
                foreach (var (name, value) in options.Headers)
                    socket.Options.SetRequestHeader(name, value);
                try
                {
                    await socket.ConnectAsync(address, timeout.Token).ConfigureAwait(false);
                    _wasOpen = true;
                    return socket;
                }
                catch (Exception failure)
                {
                    // A server that answers knows nothing of this connection any more.
                    var isOver = !_wasOpen || failure is not WebSocketException || socket.HttpStatusCode != default;
                    socket.Dispose();
                    if (isOver)
                        throw;
                }
                await Task.Delay(PauseBeforeRetry, timeout.Token).ConfigureAwait(false);
            }
        }
    }

    private sealed class LiveConnection : ILiveConnection
    {
        private readonly Channel<object> _queue = Channel.CreateUnbounded<object>(new() { SingleReader = true });
        private readonly HubConnection _connection;
        private readonly Task _work;

        public LiveConnection(HubConnection connection)
        {
            _connection = connection;
            _work = Task.Run(Work);
        }

        public void Send(object message) => _queue.Writer.TryWrite(message);

        public Task Close()
        {
            _queue.Writer.TryComplete();
            return _work;
        }

        private async Task Work()
        {
            try
            {
                await foreach (var message in _queue.Reader.ReadAllAsync().ConfigureAwait(false))
                    await _connection.SendAsync(message.GetType().Name, message).ConfigureAwait(false);
            }
            catch (Exception failure) when (failure is InvalidOperationException or OperationCanceledException or IOException)
            {
                // The connection is over, which its Closed event reports.
            }
            await _connection.DisposeAsync().ConfigureAwait(false);
        }
    }
}
