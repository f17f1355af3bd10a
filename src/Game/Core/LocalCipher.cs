using System.Security.Cryptography;
using System.Text;

namespace Vostrel.Game;

/// <summary>
/// Encrypts the player's id, which is stored that way on the device. The same id always gives the same
/// text; it is fit for nothing else.
/// </summary>
/// <param name="key">24 ASCII characters.</param>
/// <param name="iv">8 ASCII characters.</param>
public sealed class LocalCipher(string key, string iv)
{
    private const int KeyLength = 24;
    private const int IvLength = 8;

    /// <returns>False for a key of the wrong length, or one that is as weak as a shorter one.</returns>
    public static bool IsUsable(string key, string iv) =>
        key.Length == KeyLength && iv.Length == IvLength && Ascii.IsValid(key) && Ascii.IsValid(iv)
        && !TripleDES.IsWeakKey(Encoding.ASCII.GetBytes(key));

    /// <summary>A key of its own for an installation that was given none.</summary>
    public static (string Key, string Iv) CreateKeys()
    {
        const string Characters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
        while (true)
        {
            var key = RandomNumberGenerator.GetString(Characters, KeyLength);
            var iv = RandomNumberGenerator.GetString(Characters, IvLength);
            if (IsUsable(key, iv))
                return (key, iv);
        }
    }

    public string Encrypt(string text)
    {
        using var cipher = Create();
        return Convert.ToBase64String(cipher.EncryptCbc(Encoding.ASCII.GetBytes(text), cipher.IV));
    }

    /// <returns>Empty when the text can't be decrypted.</returns>
    public string Decrypt(string text)
    {
        try
        {
            using var cipher = Create();
            return Encoding.ASCII.GetString(cipher.DecryptCbc(Convert.FromBase64String(text), cipher.IV));
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException)
        {
            return "";
        }
    }

    private TripleDES Create()
    {
        var cipher = TripleDES.Create();
        cipher.Key = Encoding.ASCII.GetBytes(key);
        cipher.IV = Encoding.ASCII.GetBytes(iv);
        return cipher;
    }
}
