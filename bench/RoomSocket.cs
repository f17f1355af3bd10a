using System.Buffers.Text;
using System.Diagnostics;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using Vostrel.Protocol;

namespace Vostrel.Bench;

/// <summary>A simulated player at the room service, light enough for thousands: it speaks SignalR's JSON protocol over a plain WebSocket.</summary>
internal sealed class RoomSocket : IDisposable
{
    private const byte End = 0x1e;

    private static readonly byte[] SentMark = "@"u8.ToArray();
    private static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web);

    private readonly ClientWebSocket _socket = new();
    private readonly SemaphoreSlim _turn = new(1);

    public TaskCompletionSource IsInRoom { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

    /// <summary>Called with the latency of each message, in milliseconds.</summary>
    public Action<double> Arrived { get; set; } = _ => { };

    /// <summary>Bytes sent and received, without network headers.</summary>
    public long Bytes { get; private set; }

    public static async Task<RoomSocket> Connect(Uri server, string key)
    {
        var player = new RoomSocket();
        player._socket.Options.Proxy = null;
        player._socket.Options.SetRequestHeader("Authorization", $"Bearer {key}");
        await player._socket.ConnectAsync(new UriBuilder(server) { Scheme = "ws", Path = Routes.Rooms }.Uri, default);
        await player.Write("""{"protocol":"json","version":1}""");
        _ = player.Read();
        return player;
    }

    /// <summary>Connects two players and puts them in a room of their own.</summary>
    public static async Task<(RoomSocket, RoomSocket)> Pair(Uri server, int number)
    {
        var (first, second) = (await Connect(server, $"a{number}"), await Connect(server, $"b{number}"));
        var player = new RoomPlayer("Northwind", "Trainee", 11, 3, 9);
        await first.Send(new CreateRoom(1, player, new RoomSetup($"RS{number}", IsListed: false, 2, IsGlory: false)));
        await first.IsInRoom.Task;
        await second.Send(new EnterRoom(1, player, $"RS{number}"));
        await second.IsInRoom.Task;
        return (first, second);
    }

    public Task Send(object message) =>
        Write($$"""{"type":1,"target":"{{message.GetType().Name}}","arguments":[{{JsonSerializer.Serialize(message, message.GetType(), Format)}}]}""");

    /// <summary>Sends a message with a timestamp, from which the listener works out the latency.</summary>
    public Task SendTimestamp(string text) => Send(new Say($"{text}@{Stopwatch.GetTimestamp()}"));

    public void Dispose() => _socket.Dispose();

    private async Task Write(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text + (char)End);
        await _turn.WaitAsync();
        try
        {
            Bytes += bytes.Length;
            await _socket.SendAsync(bytes, WebSocketMessageType.Text, true, default);
        }
        finally
        {
            _turn.Release();
        }
    }

    private async Task Read()
    {
        var buffer = new byte[8 * 1024];
        var filled = 0;
        try
        {
            while (true)
            {
                filled += (await _socket.ReceiveAsync(buffer.AsMemory(filled), default)).Count;
                var start = 0;
                for (int end; (end = Array.IndexOf(buffer, End, start, filled - start)) >= 0; start = end + 1)
                    Receive(buffer.AsSpan(start, end - start));
                buffer.AsSpan(start, filled - start).CopyTo(buffer);
                filled -= start;
            }
        }
        catch (Exception end) when (end is WebSocketException or OperationCanceledException or ObjectDisposedException)
        {
            // The measurement is over.
        }
    }

    private void Receive(ReadOnlySpan<byte> message)
    {
        Bytes += message.Length + 1;
        if (message.IndexOf("\"Said\""u8) >= 0)
        {
            var mark = message.LastIndexOf(SentMark);
            if (mark >= 0 && Utf8Parser.TryParse(message[(mark + 1)..], out long sent, out _))
                Arrived(Stopwatch.GetElapsedTime(sent).TotalMilliseconds);
        }
        else if (message.IndexOf("\"RoomJoined\""u8) >= 0)
            IsInRoom.TrySetResult();
    }
}
