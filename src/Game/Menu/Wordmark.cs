using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The game's name, letter by letter.</summary>
internal static class Wordmark
{
    private const float Gap = 0.27f;

    /// <summary>Width for each unit of height.</summary>
    public static readonly float Aspect = MenuIcons.Title.Sum(letter => letter.Size.X / letter.Size.Y + Gap) - Gap;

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
            x += width + height * Gap;
        }
        return box;
    }
}
