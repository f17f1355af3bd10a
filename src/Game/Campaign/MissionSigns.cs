using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Icons of the people in a mission, in the colours by which they are told apart from afar.</summary>
internal static class MissionSigns
{
    private const string Head = "M30 6 A11 12 0 1 1 29.99 6 Z";
    private const string Body = "M24 33 H36 C48 36 54 42 55 60 V72 H5 V60 C6 42 12 36 24 33 Z";
    private const string Cap = "M17 16 C17 6 23 2 30 2 C37 2 43 6 43 16 Z";

    private static readonly Color Skin = Color.FromHex("BF8C6C");

    private static readonly Sprite Target = Bust(
        Of(Body, "30353F"), Of("M23 33 H37 L30 52 Z", "F0EEE8"), Of("M28 36 H32 L33 50 L30 54 L27 50 Z", "D2302C"),
        new(Head) { Fill = Skin }, Of("M19 15 C19 7 24 4 30 4 C36 4 41 7 41 15 L38 12 H22 Z", "2B211B"), Of("M20 16 H40 V20 H32 L30 18 L28 20 H20 Z", "14161A"));

    private static readonly Sprite Sniper = Bust(
        Of(Body, "2F343D"), Of("M17 44 H43 V72 H17 Z", "23272E"), new(Head) { Fill = Skin }, Of("M18.5 20 H41.5 C41 27 37 31 30 31 C23 31 19 27 18.5 20 Z", "1B1F25"),
        Of("M17 28 H43 L46 40 L34 38 L33 54 H27 L26 38 L14 40 Z", "D8392B"), Of(Cap, "3A4049"), Of("M19 8 H41 V13 H19 Z", "D98A2B"), Of("M46 72 L53 8 L56 8 L51 72 Z", "8A5B33"));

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
