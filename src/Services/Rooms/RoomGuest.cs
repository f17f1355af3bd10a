using System.Net;

namespace Vostrel.Services;

/// <summary>A player who is connected to the room service, in a room or not.</summary>
/// <param name="userId">The caller has verified that it is the player's own.</param>
/// <param name="send">Sends messages to the player's game, in order. It must not block.</param>
/// <param name="network">Null for a player on this machine.</param>
internal sealed class RoomGuest(string userId, Action<object> send, IPAddress? network = null)
{
    public string UserId => userId;

    public IPAddress? Network => network;

    public Room? Room { get; set; }

    /// <summary>Rate limit for the player's messages, in characters: more than any match needs, but never too much for the other games.</summary>
    public TokenBucket SendBudget { get; } = new(64 * 1024, refillPerSecond: 32 * 1024);

    /// <summary>The rate limits that the last guess of a room code was charged to.</summary>
    public List<TokenBucket> Paid { get; set; } = [];

    public void Send(object message) => send(message);
}
