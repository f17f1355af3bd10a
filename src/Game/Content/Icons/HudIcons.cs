using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Icons for the buttons and hints of the HUD.</summary>
public static class HudIcons
{
    private const float Line = 1.7f;

    public static readonly Sprite Fire = Sprite.Icon("M8.5 21 V10 C8.5 6.5 10 4 12 2.5 C14 4 15.5 6.5 15.5 10 V21 Z M8.5 17 H15.5 M8.5 10.5 H15.5", Line);
    public static readonly Sprite Scope = Sprite.Icon("M12 4 A8 8 0 1 1 11.99 4 Z M12 1.5 V8.5 M12 15.5 V22.5 M1.5 12 H8.5 M15.5 12 H22.5", Line);
    public static readonly Sprite Binoculars = Sprite.Icon(
        "M6.5 13 A3.8 3.8 0 1 1 6.49 13 Z M17.5 13 A3.8 3.8 0 1 1 17.49 13 Z M2.9 15.6 L5 6.5 C5.3 5.2 8.7 5.2 9 6.5 L10.2 15.8 M21.1 15.6 L19 6.5 C18.7 5.2 15.3 5.2 15 6.5 L13.8 15.8 M9.6 11.5 H14.4",
        Line);
    public static readonly Sprite Pill = Sprite.Icon(
        "M4.6 12.8 L12.8 4.6 A4.65 4.65 0 0 1 19.4 11.2 L11.2 19.4 A4.65 4.65 0 0 1 4.6 12.8 Z M8.7 8.7 L15.3 15.3", Line);
    public static readonly Sprite Thermal = new(24, 24,
        new SpriteLayer("M2 12 C5 7.2 8.3 5.2 12 5.2 C15.7 5.2 19 7.2 22 12 C19 16.8 15.7 18.8 12 18.8 C8.3 18.8 5 16.8 2 12 Z") { Stroke = Color.White, StrokeWidth = Line },
        new SpriteLayer("M12 8.8 A3.2 3.2 0 1 1 11.99 8.8 Z") { Fill = Color.White });
    public static readonly Sprite Leave = Sprite.Icon("M10 4 H5 V20 H10 M9.5 12 H21 M16.5 7.5 L21 12 L16.5 16.5", Line);

    public static readonly Sprite Energy = Sprite.Icon("M13.5 2 L5 13.5 H11 L10 22 L19 10 H12.8 Z");

    public static readonly Sprite LeftClick = Mouse("M2 10.5 V9 A7 7 0 0 1 8.2 2.1 V10.5 Z");
    public static readonly Sprite RightClick = Mouse("M16 10.5 V9 A7 7 0 0 0 9.8 2.1 V10.5 Z");

    /// <summary>A mouse that is moved.</summary>
    public static readonly Sprite MouseMove = new(46, 26,
        new SpriteLayer("M16 9 A7 7 0 0 1 30 9 V17 A7 7 0 0 1 16 17 Z M23 2.1 V9") { Stroke = Color.White, StrokeWidth = 1.6f },
        new SpriteLayer("M8 8 L3 13 L8 18 M38 8 L43 13 L38 18") { Stroke = Color.White, StrokeWidth = 2.2f });

    /// <summary>The heartbeat line that a spark follows while a steady pill works.</summary>
    public static readonly Sprite Heartbeat = new(90, 60, new SpriteLayer("M2 41 H27 L30 21 H40 L44 58 L53 5 L61 51 L69 41 H88")
    {
        Stroke = Color.White,
        StrokeWidth = 2.5f,
    });

    /// <summary>A spinner: three quarters of a circle, turned while the player waits.</summary>
    public static readonly Sprite Waiting = new(100, 100, new SpriteLayer("M50 4 A46 46 0 1 1 4 50") { Stroke = Color.White, StrokeWidth = 6 });

    /// <summary>Points up at where the player looks.</summary>
    public static readonly Sprite Pointer = new(24, 16, new SpriteLayer("M12 1 L23 15 H1 Z") { Fill = Color.White });

    private static Sprite Mouse(string button) => new(18, 26,
        new SpriteLayer("M2 9 A7 7 0 0 1 16 9 V17 A7 7 0 0 1 2 17 Z") { Stroke = Color.White, StrokeWidth = 1.6f },
        new SpriteLayer(button) { Fill = Color.White });
}
