using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Small pictures of the people in a mission, in the colours by which they are told apart from afar.</summary>
internal static class MissionSigns
{
    private const string Head = "M30 6 A11 12 0 1 1 29.99 6 Z";
    private const string Body = "M24 33 H36 C48 36 54 42 55 60 V72 H5 V60 C6 42 12 36 24 33 Z";
    private const string Cap = "M17 16 C17 6 23 2 30 2 C37 2 43 6 43 16 Z";

    private static readonly Color Skin = Color.FromHex("BF8C6C");

    public static readonly Sprite Star = Sprite.Icon("M12 2.5 L14.9 8.6 L21.5 9.5 L16.7 14.1 L17.9 20.7 L12 17.5 L6.1 20.7 L7.3 14.1 L2.5 9.5 L9.1 8.6 Z");

    private static readonly Sprite Target = Bust(
        Of(Body, "30353F"), Of("M23 33 H37 L30 52 Z", "F0EEE8"), Of("M28 36 H32 L33 50 L30 54 L27 50 Z", "D2302C"),
        new(Head) { Fill = Skin }, Of("M19 15 C19 7 24 4 30 4 C36 4 41 7 41 15 L38 12 H22 Z", "2B211B"), Of("M20 16 H40 V20 H32 L30 18 L28 20 H20 Z", "14161A"));

    private static readonly Sprite Sniper = Bust(
        Of(Body, "4B525C"), Of("M17 40 H43 V72 H17 Z", "2F3238"), new(Head) { Fill = Skin }, Of(Cap, "3A4049"), Of("M18 14 H42 V20 H18 Z", "D98A2B"), Of("M44 72 L52 8 L55 8 L49 72 Z", "171B20"));

    private static readonly Sprite Hostage = Bust(
        Of(Body, "7FB2D0"), Of("M18 8 C22 3 38 3 42 8 L44 34 H16 Z", "C8B48A"), Of("M16 31 H44 V35 H16 Z", "8F6E33"));

    private static readonly Sprite Worker = Bust(
        Of(Body, "F08A24"), Of("M17 36 H23 V72 H17 Z M37 36 H43 V72 H37 Z", "F3F1D8"), new(Head) { Fill = Skin }, Of(Cap, "F6D33C"), Of("M14 14 H46 V17 H14 Z", "F6D33C"));

    public static Sprite Of(CMissionNPC.TypeOfNPC kind) => kind switch
    {
        CMissionNPC.TypeOfNPC.ENEMY_ZOZADI => Sniper,
        CMissionNPC.TypeOfNPC.ENEMY_TARGET => Target,
        CMissionNPC.TypeOfNPC.HOSTAGE => Hostage,
        _ => Worker,
    };

    private static SpriteLayer Of(string path, string color) => new(path) { Fill = Color.FromHex(color) };

    private static Sprite Bust(params SpriteLayer[] layers) => new(60, 72, layers);
}
