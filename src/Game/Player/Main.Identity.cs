using Vostrel.Engine;

namespace Vostrel.Game;

// The ids by which the servers know the player and the device.
public sealed partial class Main
{
    private const int DeviceIdLength = 16;

    private LocalCipher? _cipher;

    private LocalCipher Cipher => _cipher ??= CreateCipher();

    public void SetOrvikZozadiUserID(string name) => Stored.SetString("OrvikZozadiUserID", name);

    public bool HasZozadiUserID() => Stored.Has("OrvikZozadiUserID");

    public string GetOrvikZozadiUserID() => Stored.GetString("OrvikZozadiUserID");

    public string GetOrvikZozadiDeviceID()
    {
        var id = World.Device.Id;
        return id.Length > DeviceIdLength ? id[..DeviceIdLength] : id;
    }

    public string Encrypt(string txt) => Cipher.Encrypt(txt);

    /// <returns>Empty when the text was not made by <see cref="Encrypt"/>.</returns>
    public string Decrypt(string textToDecrypt) => Cipher.Decrypt(textToDecrypt);

    /// <summary>
    /// A deployment whose devices share ids sets the keys in its environment; any other installation
    /// makes its own and keeps them beside the player's data.
    /// </summary>
    private static LocalCipher CreateCipher()
    {
        var (key, iv) = (Environment.GetEnvironmentVariable("VOSTREL_ENCRYPT_KEY"), Environment.GetEnvironmentVariable("VOSTREL_IV_KEY"));
        if (key != null && iv != null)
        {
            if (LocalCipher.IsUsable(key, iv))
                return new LocalCipher(key, iv);
            Log.WriteError("VOSTREL_ENCRYPT_KEY needs 24 ASCII characters in three different groups of 8, VOSTREL_IV_KEY needs 8; both are ignored.");
        }

        (key, iv) = (Stored.GetString("encryptKey"), Stored.GetString("ivKey"));
        if (!LocalCipher.IsUsable(key, iv))
        {
            (key, iv) = LocalCipher.CreateKeys();
            Stored.SetString("encryptKey", key);
            Stored.SetString("ivKey", iv);
        }
        return new LocalCipher(key, iv);
    }
}
