using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.Hosting;

namespace Vostrel.Services;

/// <summary>Carries the messages between games and rooms.</summary>
internal sealed class RoomHub(RoomService rooms, IHubContext<RoomHub> hub, IHostApplicationLifetime service) : Hub
{
    /// <summary>Characters that may be queued for a game; one further behind is disconnected. A late joiner may get half as many at once.</summary>
    private const int MaxQueueLength = 1024 * 1024;

    private RoomGuest Guest => (RoomGuest)Context.Items[typeof(RoomGuest)]!;

    public override Task OnConnectedAsync()
    {
        var http = Context.GetHttpContext()!;
        if (ServiceHost.Key(http) is not { Length: > 0 } key)
        {
            Context.Abort();
            return Task.CompletedTask;
        }

        var queue = new SendQueue(Context, hub.Clients.Client(Context.ConnectionId));
        Context.Items[typeof(RoomGuest)] = new RoomGuest(PlayerKey.Id(key), queue.Send, Networks.Of(http.Connection.RemoteIpAddress));
        rooms.Arrive(Guest);
        return Task.CompletedTask;
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        // A service that stops loses all connections at once. None of the players has left, and they meet again at the next one.
        if (Context.Items.ContainsKey(typeof(RoomGuest)) && !service.ApplicationStopping.IsCancellationRequested)
            rooms.Depart(Guest);
        return Task.CompletedTask;
    }

    public void FindRoom(FindRoom call) => rooms.Find(Guest, call);

    public void CreateRoom(CreateRoom call) => rooms.Create(Guest, call);

    public Task EnterRoom(EnterRoom call) => Guess(() => rooms.Enter(Guest, call));

    public Task ResumeRoom(ResumeRoom call) => Guess(() => rooms.Resume(Guest, call));

    public void LeaveRoom(LeaveRoom _) => rooms.Leave(Guest);

    public void CloseRoom(CloseRoom _) => rooms.Close(Guest);

    public void Say(Say call) => rooms.Broadcast(Guest, call.Text);

    public void ClaimMatch(ClaimMatch call) => rooms.Claim(Guest, call.Match);

    public void AskClock(AskClock call) => rooms.SendClock(Guest, call.Asked);

    /// <summary>Delays a guess of a room code when there were too many. The game's other messages wait behind it.</summary>
    private async Task Guess(Action enter)
    {
        if (rooms.Guess(Guest) is { Ticks: > 0 } wait)
            await Task.Delay(wait, Context.ConnectionAborted).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        // A game that has disconnected would never be taken out of the room again.
        if (!Context.ConnectionAborted.IsCancellationRequested)
            enter();
    }

    /// <summary>Messages on their way to a game. The connection keeps them in order.</summary>
    private sealed class SendQueue(HubCallerContext caller, IClientProxy game)
    {
        private int _waiting;

        public void Send(object message)
        {
            var sending = game.SendAsync(message.GetType().Name, message, caller.ConnectionAborted);
            if (!sending.IsCompleted)
                _ = Await(sending, Room.Length(message));
        }

        private async Task Await(Task sending, int length)
        {
            if (Interlocked.Add(ref _waiting, length) > MaxQueueLength)
                caller.Abort();
            // Sending fails once the game has gone, which is no error.
            await sending.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            Interlocked.Add(ref _waiting, -length);
        }
    }
}
