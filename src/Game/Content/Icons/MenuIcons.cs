using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Icons of the menu, and the letters of the game's title.</summary>
public static class MenuIcons
{
    private const float Line = 1.8f;
    private const float Stroke = 13;

    public static readonly Sprite Settings = Sprite.Icon("M4 7 H13 M18 7 H20 M15.5 4.5 V9.5 M4 17 H6 M11 17 H20 M8.5 14.5 V19.5", Line);
    public static readonly Sprite Language = Sprite.Icon(
        "M12 3 A9 9 0 1 1 11.99 3 Z M3.4 9 H20.6 M3.4 15 H20.6 M12 3 C8.2 7.6 8.2 16.4 12 21 M12 3 C15.8 7.6 15.8 16.4 12 21", Line);
    public static readonly Sprite Mail = Sprite.Icon("M3 6 H21 V18 H3 Z M3 6.5 L12 13 L21 6.5", Line);
    public static readonly Sprite Mouse = Sprite.Icon("M6 9 A6 6 0 0 1 18 9 V15 A6 6 0 0 1 6 15 Z M12 6.5 V10.5", Line);
    public static readonly Sprite Podium = Sprite.Icon("M9 20 V5 H15 V20 M3 20 V11 H9 M15 14 H21 V20 M2 20 H22", Line);
    public static readonly Sprite Bin = Sprite.Icon("M4 7 H20 M9 7 V4 H15 V7 M6 7 L7 20 H17 L18 7 M10 11 V16 M14 11 V16", Line);

    public static readonly Sprite Lock = Sprite.Icon("M5.5 11 H18.5 V20.5 H5.5 Z M8 11 V7.5 A4 4 0 0 1 16 7.5 V11 M12 14.5 V17", Line);

    public static readonly Sprite More = Sprite.Icon("M12 4 V20 M4 12 H20", 3.4f);
    public static readonly Sprite Store = Sprite.Icon("M5 8.5 H19 L18 20.5 H6 Z M8.8 11 V7 A3.2 3.2 0 0 1 15.2 7 V11", Line);

    /// <summary>A thin circle, to be filled as time goes by.</summary>
    public static readonly Sprite Ring = Sprite.Icon("M12 2.5 A9.5 9.5 0 1 1 11.99 2.5 Z", 3);

    public static readonly Sprite Coins = new(24, 24,
        new SpriteLayer("M12 2.5 A9.5 9.5 0 1 1 11.99 2.5 Z") { Fill = Color.FromHex("ffcf5c"), FillEnd = Color.FromHex("d98a1f") },
        new SpriteLayer("M12 5.4 A6.6 6.6 0 1 1 11.99 5.4 Z") { Stroke = Color.FromHex("8a5210"), StrokeWidth = 1.1f },
        new SpriteLayer("M12 7.6 L13.4 10.6 L16.6 10.9 L14.2 13.1 L14.9 16.3 L12 14.6 L9.1 16.3 L9.8 13.1 L7.4 10.9 L10.6 10.6 Z") { Fill = Color.FromHex("8a5210") });

    /// <summary>Gold, often called cash in the code: three bars.</summary>
    public static readonly Sprite Cash = new(24, 24,
        new SpriteLayer("M8 5 H16 L18 11.5 H6 Z") { Fill = Color.FromHex("ffe9a8"), FillEnd = Color.FromHex("f0b23c") },
        new SpriteLayer("M2.6 12.7 H10 L11.7 19.5 H0.8 Z") { Fill = Color.FromHex("ffd978"), FillEnd = Color.FromHex("d98f22") },
        new SpriteLayer("M14 12.7 H21.4 L23.2 19.5 H12.3 Z") { Fill = Color.FromHex("ffd978"), FillEnd = Color.FromHex("d98f22") });

    /// <summary>The splash screen's logo: two ridges and a low sun.</summary>
    public static readonly Sprite Ridge = new(100, 60,
        new SpriteLayer("M68 15 A9 9 0 1 1 67.99 15 Z") { Fill = Theme.Accent, FillEnd = Theme.AccentBelow },
        new SpriteLayer("M2 56 L30 14 L40 27 L47 20 L74 56 Z") { Fill = Theme.Muted, FillEnd = Theme.Raised },
        new SpriteLayer("M40 56 L66 32 L74 39 L80 35 L98 56 Z") { Fill = Theme.Ink, FillEnd = Theme.Muted });

    /// <summary>Dark at the left and clear at the right: keeps letters legible in front of any landscape.</summary>
    public static readonly Sprite Shade = new(200, 10, new SpriteLayer("M0 0 H200 V10 H0 Z")
    {
        // Pure black: a tint would show banding where it is thin.
        Fill = Color.Black.WithAlpha(0.45f),
        FillEnd = Color.Black.WithAlpha(0),
        Gradient = (new(0, 5), new(200, 5)),
        IsSoft = true,
    })
    { IsSmooth = true };

    /// <summary>Light behind something that is worth a look.</summary>
    public static readonly Sprite Halo = new(200, 200, new SpriteLayer("M0 0 H200 V200 H0 Z")
    {
        Fill = Theme.Accent.WithAlpha(0.4f),
        FillEnd = Theme.Accent.WithAlpha(0),
        Gradient = (new(100, 100), new(200, 100)),
        IsRadial = true,
        IsSoft = true,
    });

    /// <summary>A slanted ray that runs over what shines.</summary>
    public static readonly Sprite Light = new(80, 70, new SpriteLayer("M34 0 H62 L46 70 H18 Z") { Fill = Color.White.WithAlpha(0.3f), Blur = 5 });

    /// <summary>The letters of the title in their order, all of the same height. The O is a scope's crosshair.</summary>
    public static readonly Sprite[] Title =
    [
        Letter(92, "M7 2 L46 96 L85 2"),
        new(108, 100,
            new SpriteLayer("M54 8 A42 42 0 1 1 53.99 8 Z") { Stroke = Theme.Accent, StrokeWidth = 10 },
            new SpriteLayer("M54 0 V30 M54 70 V100 M4 50 H34 M74 50 H104") { Stroke = Theme.Accent, StrokeWidth = 5, HasSquareEnds = true },
            new SpriteLayer("M54 45.5 A4.5 4.5 0 1 1 53.99 45.5 Z") { Fill = Theme.Accent }),
        Letter(76, "M70 8 H18 L8 18 V39 L18 49 H58 L68 59 V82 L58 92 H5"),
        Letter(78, "M2 8 H76 M39 8 V98"),
        Letter(80, "M9 98 V8 H58 L70 20 V44 L58 56 H9 M42 56 L72 97"),
        Letter(70, "M68 8 H9 V92 H68 M9 50 H58"),
        Letter(66, "M9 2 V92 H65"),
    ];

    private static Sprite Letter(float width, string path) =>
        new(width, 100, new SpriteLayer(path) { Stroke = Theme.Ink, StrokeWidth = Stroke, HasSquareEnds = true });
}
