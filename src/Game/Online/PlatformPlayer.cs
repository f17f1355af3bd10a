using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The player's account on this platform: an id, a name and an avatar that outlast the saved game.</summary>
public sealed record PlatformPlayer(string Id, string Name, Sprite Picture)
{
    private static readonly string[] Names =
        ["Falcon", "Heron", "Kestrel", "Lynx", "Marten", "Osprey", "Raven", "Sable", "Shrike", "Viper"];

    private static readonly string[] Colors = ["c8553d", "588b8b", "8e6c88", "c99a3b", "5b7553", "4f6d9a"];

    /// <summary>Placeholder for players without an avatar.</summary>
    public static Sprite NoPicture { get; } = Draw(Theme.Raised, Theme.Muted);

    /// <summary>A desktop has one player, who is the same wherever the account's key is.</summary>
    public static Task<PlatformPlayer> SignIn()
    {
        var key = World.Current.Device.AccountKey;
        var digest = PlayerKey.Digest(key);
        return Task.FromResult(new PlatformPlayer(
            PlayerKey.Id(key),
            $"{Names[digest[20] % Names.Length]}{10 + digest[21] % 50}",
            Draw(Color.FromHex(Colors[digest[22] % Colors.Length]), Theme.Ink)));
    }

    /// <summary>Head and shoulders under a hood.</summary>
    private static Sprite Draw(Color ground, Color figure) => new(96, 96,
        new SpriteLayer("M0 0 H96 V96 H0 Z") { Fill = ground },
        new SpriteLayer("M10 96 C12 74 26 66 38 63 L48 72 L58 63 C70 66 84 74 86 96 Z") { Fill = figure },
        new SpriteLayer("M48 16 C64 16 68 30 66 42 C64 54 57 62 48 62 C39 62 32 54 30 42 C28 30 32 16 48 16 Z") { Fill = figure },
        new SpriteLayer("M35 36 H61 V44 C56 47 52 44 48 44 C44 44 40 47 35 44 Z") { Fill = ground });
}
