using System.Security.Cryptography;
using System.Text;

namespace Vostrel.Protocol;

/// <summary>The secret key that authenticates a player to a server, and the public id made from it.</summary>
public static class PlayerKey
{
    private const int IdDigits = 20;

    /// <summary>Makes a separate key for each server, so that none of them can impersonate the player at another.</summary>
    /// <param name="account">The account's own key, which never leaves the player's machine.</param>
    public static string For(string account, Uri server) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(
            Encoding.UTF8.GetBytes(account), Encoding.UTF8.GetBytes($"server {server.IdnHost}:{server.Port}")));

    /// <summary>The public id, which other players see. The key can't be worked out from it.</summary>
    public static string Id(string key) => "g" + Convert.ToHexStringLower(Digest(key))[..IdDigits];

    /// <summary>Whether an id has the format of those made from a key, which their owners can prove.</summary>
    public static bool IsId(string id) => id.Length == IdDigits + 1 && id[0] == 'g' && id.AsSpan(1).IndexOfAnyExcept("0123456789abcdef") < 0;

    /// <summary>A hash of the key: always the same, but unpredictable without the key.</summary>
    public static byte[] Digest(string key) => SHA256.HashData(Encoding.UTF8.GetBytes($"player {key}"));
}
