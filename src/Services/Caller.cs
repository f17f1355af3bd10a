using System.Security.Cryptography;
using System.Text;

namespace Vostrel.Services;

/// <summary>
/// Who asks. Opponents learn a player's ids in a match, so a game sends its account's key as well, which
/// nobody else has and which opens the player's profile on any of their devices.
/// </summary>
/// <param name="Device">Null where a request names none.</param>
/// <param name="Account">A digest of the account's key; null for a game that sends none.</param>
internal readonly record struct Caller(string UserId, string? Device, string? Account)
{
    /// <summary>No device's id begins like this: ids hold no control characters.</summary>
    private const char AccountMark = '\u0001';

    /// <summary>To whom a player made by this request belongs. Bots are everybody's.</summary>
    public string Owner => Account == null || Device == UserId + "_device" ? Device! : Account;

    public static string Digest(string key) => AccountMark + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)));

    public bool Owns(Player player) =>
        player.Owner == Account || player.Owner == Device || (Device == null && player.Owner[0] != AccountMark);
}
