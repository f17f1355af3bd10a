using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds the toasts, which come down from the upper edge for some seconds.</summary>
internal static class Toast
{
    public const float Seconds = 4;

    /// <summary>Nothing hides it: no loading screen, advertisement or dialog.</summary>
    public const int Order = 920;

    private const float Width = 620, Height = 92, Slide = 0.3f, Gap = 16;

    /// <summary>How far above the upper edge a toast is out of sight, shadow included.</summary>
    private const float Away = Height + 60;

    /// <summary>From the window's upper edge to below a toast.</summary>
    public const float Bottom = Gap + Height + Gap;

    /// <summary>Shows a toast, whatever scene is up.</summary>
    public static void Show(Sprite icon, string term, string message)
    {
        var canvas = Ui.Canvas(term, Order);
        canvas.TakesPointer = false;
        canvas.Object.KeepAcrossScenes();
        Add(canvas.Object, icon, term, term).Message.Value = message;
        canvas.Object.Get<Animator>()!.Play(term);
        World.Current.Tweens.Call(Seconds, canvas.Object.Destroy, canvas.Object);
    }

    /// <param name="state">The animator's state that slides the note in and out.</param>
    /// <returns>The message's text, and the row, for adding more to it.</returns>
    public static (Text Message, SceneObject Row) Add(SceneObject canvas, Sprite icon, string term, string state)
    {
        var note = Ui.Panel(canvas, Theme.Surface.WithAlpha(0.96f), "Note").At(Anchor.Top, 0, Away, Width, Height);
        (note.Border, note.BorderColor) = (1.5f, Theme.Accent.WithAlpha(0.6f));
        var row = Ui.Row(note.Object, 18).Pad(24, 10).Object;
        PageKit.Picture(row, icon, 46, Theme.Accent);
        var texts = Ui.Column(row, 0, "Texts").Grow().Object;
        PageKit.Heading(texts, "", 20, Theme.Accent).Says(term);
        var message = PageKit.Heading(texts, "", 28);
        canvas.Add<Animator>(animator => animator.Add(new AnimationClip(state, Seconds)
            .Slide("Note", (0, 0, Away), (Slide, 0, -Gap), (Seconds - Slide, 0, -Gap), (Seconds, 0, Away))));
        return (message, row);
    }
}
