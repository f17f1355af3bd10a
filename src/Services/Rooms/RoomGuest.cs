using System.Net;

namespace Vostrel.Services;

/// <summary>A player at the room service, in a room or on the way to one.</summary>
/// <param name="userId">Proved by whoever lets the player in.</param>
/// <param name="tell">Takes what the player is to hear, in order. It must not block.</param>
/// <param name="network">Null for a player on this machine.</param>
internal sealed class RoomGuest(string userId, Action<object> tell, IPAddress? network = null)
{
    public string UserId => userId;

    public IPAddress? Network => network;

    public Room? Room { get; set; }

    /// <summary>Characters that the player may still say: far more than any match needs, and so few that the other games can always keep up.</summary>
    public TokenBucket SendBudget { get; } = new(64 * 1024, refillPerSecond: 32 * 1024);

    /// <summary>What the last guess of a code was taken from.</summary>
    public List<TokenBucket> Paid { get; set; } = [];

    public void Tell(object message) => tell(message);
}
