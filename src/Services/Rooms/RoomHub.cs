using System.Threading.Channels;
using Microsoft.AspNetCore.SignalR;

namespace Vostrel.Services;

/// <summary>Carries the words between games and the rooms.</summary>
internal sealed class RoomHub(RoomHall hall, IHubContext<RoomHub> hub) : Hub
{
    /// <summary>Messages that may wait for a game; one that is so far behind has gone.</summary>
    private const int LongestQueue = 4096;

    private RoomGuest Guest => (RoomGuest)Context.Items[typeof(RoomGuest)]!;

    public override Task OnConnectedAsync()
    {
        if (ServiceHost.Key(Context.GetHttpContext()!) is not { Length: > 0 } key)
        {
            Context.Abort();
            return Task.CompletedTask;
        }

        var caller = Context;
        var queue = Channel.CreateBounded<object>(new BoundedChannelOptions(LongestQueue) { SingleReader = true });
        caller.Items[typeof(RoomGuest)] = new RoomGuest(PlayerKey.Id(key), news =>
        {
            if (!queue.Writer.TryWrite(news))
                caller.Abort();
        });
        _ = Deliver(queue.Reader, hub.Clients.Client(caller.ConnectionId), caller.ConnectionAborted);
        return Task.CompletedTask;
    }

    public override Task OnDisconnectedAsync(Exception? exception)
    {
        if (Context.Items.ContainsKey(typeof(RoomGuest)))
            hall.Leave(Guest);
        return Task.CompletedTask;
    }

    public void FindRoom(FindRoom call) => hall.Find(Guest, call);

    public void CreateRoom(CreateRoom call) => hall.Create(Guest, call);

    public void EnterRoom(EnterRoom call) => hall.Enter(Guest, call);

    public void LeaveRoom(LeaveRoom _) => hall.Leave(Guest);

    public void CloseRoom(CloseRoom _) => hall.Close(Guest);

    public void Say(Say call) => hall.Say(Guest, call.Text);

    public void AskClock(AskClock call) => hall.TellClock(Guest, call.Asked);

    private static async Task Deliver(ChannelReader<object> queue, IClientProxy game, CancellationToken end)
    {
        try
        {
            await foreach (var news in queue.ReadAllAsync(end))
                await game.SendAsync(news.GetType().Name, news, end);
        }
        catch (OperationCanceledException)
        {
            // The game has gone, and with it whoever would hear the rest.
        }
    }
}
