namespace Vostrel.Engine;

/// <summary>The house style: dark and calm, with one warm accent for what matters now.</summary>
public static class Theme
{
    /// <summary>Behind everything.</summary>
    public static readonly Color Night = Color.FromHex("0a0e13");

    /// <summary>Behind text that has to be read over any landscape.</summary>
    public static readonly Color Glass = Night.WithAlpha(0.55f);

    /// <summary>Panels; a little of the scene shows through.</summary>
    public static readonly Color Surface = Color.FromHex("121920f0");

    /// <summary>What stands out from a panel: buttons, rows, cards.</summary>
    public static readonly Color Raised = Color.FromHex("222c37");

    /// <summary>What is cut into a panel: fields and tracks.</summary>
    public static readonly Color Sunken = Color.FromHex("070a0ecc");

    public static readonly Color Line = Color.FromHex("ffffff1c");
    public static readonly Color Ink = Color.FromHex("eef2f5");
    public static readonly Color Muted = Color.FromHex("98a5b3");
    public static readonly Color Accent = Color.FromHex("f6a02d");
    public static readonly Color AccentBelow = Color.FromHex("dd7a14");

    /// <summary>Text on the accent.</summary>
    public static readonly Color OnAccent = Color.FromHex("1a1005");

    public static readonly Color Good = Color.FromHex("74c27a");
    public static readonly Color Bad = Color.FromHex("e2574c");

    // Font sizes in units; anything smaller than the last is unreadable in a small window.
    public const float Title = 76, Heading = 44, Large = 32, Body = 26, Small = 22;

    /// <summary>The usual gap between parts.</summary>
    public const float Space = 16;

    public const float CornerSize = 6;
    public const float ButtonHeight = 72;

    public static readonly Sprite Check = Sprite.Icon("M5 12.5 L10 17.5 L19 7", 3);
    public static readonly Sprite Cross = Sprite.Icon("M6 6 L18 18 M18 6 L6 18", 2.5f);
    public static readonly Sprite ArrowLeft = Sprite.Icon("M15 5 L8 12 L15 19", 2.5f);
    public static readonly Sprite ArrowRight = Sprite.Icon("M9 5 L16 12 L9 19", 2.5f);
}

/// <summary>How prominent a button is.</summary>
public enum ButtonLook
{
    /// <summary>The one thing to do on a page.</summary>
    Primary,
    Secondary,

    /// <summary>Text alone until the pointer comes.</summary>
    Quiet,
    Danger,
}
