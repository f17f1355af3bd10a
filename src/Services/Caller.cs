using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Vostrel.Services;

/// <summary>
/// The player behind a request. Opponents learn a player's ids in a match, so a game also sends a secret key, which
/// opens the player's profile on any of their devices.
/// </summary>
internal sealed class Caller
{
    /// <summary>Marks the owner as an account. No device id begins like this, since ids hold no control characters.</summary>
    private const char AccountMark = '\u0001';

    private readonly string? _account;
    private readonly bool _hasProvedId;

    /// <param name="device">Null where a request names none.</param>
    /// <param name="key">Null for a game that sends none.</param>
    /// <param name="address">Null when it is not known.</param>
    public Caller(string userId, string? device, string? key, IPAddress? address)
    {
        UserId = userId;
        Device = device;
        Address = address;
        if (key != null)
        {
            _account = AccountMark + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)));
            _hasProvedId = PlayerKey.Id(key) == userId;
        }
    }

    public string UserId { get; }

    public string? Device { get; }

    public IPAddress? Address { get; }

    /// <summary>The owner of a player that this request creates. Bots belong to everybody.</summary>
    public string Owner => _account == null || IsBot ? Device! : _account;

    /// <summary>The Glory mode's bots are entered by the players' own games, under a device id made from the bot's user id.</summary>
    public bool IsBot => !_hasProvedId && Device == UserId + "_device";

    /// <summary>An id made from a key works with that key alone, even before a player has it.</summary>
    public bool MayBeUser => _hasProvedId || !PlayerKey.IsId(UserId);

    public bool Owns(Player player) =>
        _hasProvedId || (MayBeUser &&
            (player.Owner == _account || player.Owner == Device || (Device == null && player.Owner[0] != AccountMark)));
}
