using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>What the player sees while scenes load, the same from the first to the last of them: a spinner and a hint.</summary>
internal static class LoadingPage
{
    private const int Hints = 10;
    private const float SpinDegrees = -14000;
    private const float SpinSeconds = 35;

    private static int _shown;

    /// <summary>The next hint, where the last launch left off.</summary>
    public static void ChangeHint() => _shown++;

    /// <returns>The spinner; it does not turn yet.</returns>
    public static SceneObject Add(SceneObject page)
    {
        Ui.Rectangle(page, Theme.Night, "Night").TakesPointer = true;
        Ui.Heading(page, "", Theme.Heading, Theme.Muted, Anchor.Center).Says("Loading").At(Anchor.Center, 0, 0, 900, 60).LetterSpacing = 0.2f;
        Ui.Paragraph(page, "", align: Anchor.Center).Says($"Hint_{(Main.sessionCount + _shown) % Hints + 1}").At(Anchor.Bottom, 0, 90, 1200, 90);
        var spinner = Ui.Picture(page, HudIcons.Waiting, Theme.Accent, "Spinner");
        spinner.Object.Rect!.At(Anchor.Center.ToVector(), new(0, 130), new(84), new(0.5f));
        return spinner.Object;
    }

    public static void Spin(SceneObject spinner)
    {
        var tweens = spinner.World.Tweens;
        tweens.Cancel(spinner);
        tweens.RotateLocal(spinner, new(0, 0, SpinDegrees), SpinSeconds);
    }
}
