using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>In a screenshot, shows the game's name and who has played in place of the page's buttons.</summary>
internal sealed class ScreenshotSignature : Component
{
    private const float TitleHeight = 52;

    private SceneObject _buttons = null!;
    private Func<string> _players = null!;
    private Text _names = null!;

    /// <param name="buttons">The line of buttons, last in the column.</param>
    public static ScreenshotSignature Add(SceneObject column, SceneObject buttons, Func<string> players)
    {
        var line = PageKit.Line(column, buttons.Rect!.SizeDelta.Y);
        line.SetActive(false);
        return line.Add<ScreenshotSignature>(signature =>
        {
            (signature._buttons, signature._players) = (buttons, players);
            Wordmark.Add(line, TitleHeight).Sized(TitleHeight * Wordmark.Aspect, TitleHeight);
            PageKit.Spring(line);
            signature._names = PageKit.Heading(line, "", 48);
        });
    }

    public void Show(bool isShown)
    {
        _names.Value = _players();
        _buttons.SetActive(!isShown);
        Object.SetActive(isShown);
    }
}
