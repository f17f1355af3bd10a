using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Line icons of what can be bought for gun and soldier.</summary>
internal static class LobbyIcons
{
    private const float Line = 1.8f;

    public static readonly Sprite Barrel = Sprite.Icon("M2 10 H17 V14 H2 Z M17 8.5 H22 V15.5 H17 Z M19.5 8.5 V15.5", Line);
    public static readonly Sprite Magazine = Sprite.Icon("M8 3 H16 L18 20 H10 Z M9 8 H16.5 M9.4 12 H17 M9.8 16 H17.5", Line);
    public static readonly Sprite Bullet = Sprite.Icon("M9 21 V10 C9 6.5 10.5 4 12 2.5 C13.5 4 15 6.5 15 10 V21 Z M9 11 H15 M8 21 H16", Line);
    public static readonly Sprite Helmet = Sprite.Icon("M3 15 C3 8 7 4 12 4 C17 4 21 8 21 15 Z M2 15 H22 M7 15 V19 M17 15 V19", Line);
    public static readonly Sprite Vest = Sprite.Icon("M7 3 L10 6 H14 L17 3 L20 6 V21 H4 V6 Z M12 6 V21 M7 12 H9.5 M14.5 12 H17", Line);
    public static readonly Sprite Guards = Sprite.Icon("M7 4 H17 L18 11 L15 20 H9 L6 11 Z M6 11 H18 M9.5 15 H14.5", Line);
    public static readonly Sprite Stance = Sprite.Icon("M10 4.5 A2 2 0 1 1 9.99 4.5 Z M9 8 L8 14 L13 15 L12 21 M8 14 L4 21 M9 9 L15 10 L21 8.5", Line);
    public static readonly Sprite Skin = Sprite.Icon("M4 12 C4 7 8 3.5 13 4 C18 4.5 21 8 20.5 12 C20 15 16 13 14.5 15 C13 17.5 15 20 12 20.5 C7.5 21 4 17 4 12 Z M8 10 H8.1 M12 7.5 H12.1 M16.5 9.5 H16.6", Line);
    public static readonly Sprite Medal = Sprite.Icon("M8 2 H16 V8 L12 10.5 L8 8 Z M12 10.5 A5.5 5.5 0 1 1 11.99 10.5 Z M12 14 V18 M10 16 H14", Line);
    public static readonly Sprite Rifle = Sprite.Icon("M1 15 L7 11 H23 M7 11 L8 15 H11 L12 11 M12 8 H17 M14 8 V11", Line);
}
