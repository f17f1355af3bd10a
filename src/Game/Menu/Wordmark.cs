using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The game's name, letter by letter.</summary>
internal static class Wordmark
{
    /// <summary>Kerning: the gap after each letter, as a share of the height.</summary>
    private static readonly float[] Gaps = [0.06f, 0.17f, 0.24f, 0.27f, 0.25f, 0.27f, 0];

    /// <summary>Width for each unit of height.</summary>
    public static readonly float Aspect = MenuIcons.Title.Sum(letter => letter.Size.X / letter.Size.Y) + Gaps.Sum();

    /// <returns>A box whose children are the letters, "0" to "6".</returns>
    public static UiRect Add(SceneObject parent, float height)
    {
        var box = Ui.Box(parent, "Title").At(Anchor.Center, 0, 0, height * Aspect, height);
        var x = 0f;
        for (var i = 0; i < MenuIcons.Title.Length; i++)
        {
            var letter = MenuIcons.Title[i];
            var width = height * letter.Size.X / letter.Size.Y;
            Ui.Picture(box.Object, letter, name: $"{i}").At(Anchor.Left, x, 0, width, height);
            x += width + height * Gaps[i];
        }
        return box;
    }
}
