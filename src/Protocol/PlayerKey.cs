using System.Security.Cryptography;
using System.Text;

namespace Vostrel.Protocol;

/// <summary>What proves to a server who a player is, and the id that belongs to it.</summary>
public static class PlayerKey
{
    private const int IdDigits = 20;

    /// <summary>A key of its own for each server, so that none can pass for the player at another.</summary>
    /// <param name="account">The account's own key, which never leaves the player's machine.</param>
    public static string For(string account, Uri server) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(
            Encoding.UTF8.GetBytes(account), Encoding.UTF8.GetBytes($"server {server.IdnHost}:{server.Port}")));

    /// <summary>Other players see this id, and nobody finds the key from it.</summary>
    public static string Id(string key) => "g" + Convert.ToHexStringLower(Digest(key))[..IdDigits];

    /// <summary>Whether an id was made from a key, so that it can be proved.</summary>
    public static bool IsId(string id) => id.Length == IdDigits + 1 && id[0] == 'g' && id.AsSpan(1).IndexOfAnyExcept("0123456789abcdef") < 0;

    /// <summary>Random for whoever lacks the key, and always the same.</summary>
    public static byte[] Digest(string key) => SHA256.HashData(Encoding.UTF8.GetBytes($"player {key}"));
}
