using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.SignalR;
using Microsoft.Extensions.DependencyInjection;
using Vostrel.Desktop;

namespace Vostrel.Game.Tests;

/// <summary>The game against a misbehaving service.</summary>
public sealed class SignalRTransportTests
{
    [Fact]
    public async Task AnIncompleteMessageIsIgnored()
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.WebHost.UseUrls("http://127.0.0.1:0");
        builder.Services.AddSignalR();
        await using var service = builder.Build();
        service.MapHub<Liar>(Routes.Rooms);
        await service.StartAsync();

        var heard = new TaskCompletionSource<object>();
        var connection = await new SignalRTransport(() => Task.FromResult(new Uri(service.Urls.First())), "key")
            .Connect([typeof(RoomJoined), typeof(MemberLeft)], message => heard.TrySetResult(message), () => { });
        Assert.Equal(new MemberLeft("bo"), await heard.Task.WaitAsync(TimeSpan.FromSeconds(20)));
        await connection.Close();
    }

    private sealed class Liar : Hub
    {
        public override async Task OnConnectedAsync()
        {
            await Clients.Caller.SendAsync(nameof(RoomJoined), new { Request = 1 });
            await Clients.Caller.SendAsync(nameof(MemberLeft), new { UserId = (string?)null });
            await Clients.Caller.SendAsync(nameof(MemberLeft), new MemberLeft("bo"));
        }
    }
}
