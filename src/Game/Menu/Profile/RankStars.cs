using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the row of stars that belongs to the player's rank.</summary>
internal static class RankStars
{
    private const int MaxStars = 7;
    private const float Size = 18;
    private const string Outline = "M12 2.5 L14.9 8.6 L21.5 9.5 L16.7 14.1 L17.9 20.7 L12 17.5 L6.1 20.7 L7.3 14.1 L2.5 9.5 L9.1 8.6 Z";

    private static readonly Sprite Empty = Sprite.Icon(Outline, 2);
    private static readonly Sprite Filled = Sprite.Icon(Outline);

    public static void Add(logicScript menu, SceneObject line)
    {
        var row = Ui.Row(line, 2, "Stars").Sized(MaxStars * (Size + 2), Size);
        row.Align = Anchor.Right;
        menu.starfillBg = [.. Enumerable.Range(0, MaxStars).Select(_ => Ui.Picture(row.Object, Empty, Theme.Ink.WithAlpha(0.55f)).Sized(Size, Size).Object)];
        menu.starfill = [.. menu.starfillBg.Select(place => Ui.Picture(place, Filled, Theme.Accent).Object)];
    }
}
