using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// Places the tutorial's text. It shows only on the page on which it appeared, and never while a dialog is open.
/// Between panels it lies at the bottom of the free space, so that it covers nothing it speaks of.
/// </summary>
internal sealed class LessonPlace : Behaviour
{
    private const float Width = 900, Height = 110;

    /// <summary>Below this width the text needs more lines, and so more height.</summary>
    private const float ShortLine = 620, HeightOfShortLines = 200;

    private CanvasGroup _group = null!;
    private SceneObject? _page;

    public UiRect Panel { get; set; } = null!;

    /// <summary>Heard only while the text is seen.</summary>
    public AudioSource Typing { get; set; } = null!;

    /// <summary>Ties a new text to the page that is open now.</summary>
    public void Settle() => (_page, _) = Look();

    protected override void Created() => _group = Object.Add<CanvasGroup>();

    protected override void LateFrame()
    {
        var (page, isDialogOpen) = Look();
        _group.Alpha = page == _page && !isDialogOpen ? 1 : 0;
        Typing.Mute = _group.Alpha == 0;
        if (page?.Find(Stage.ViewPath)?.Rect is { } view)
            PlaceIn(view.WorldBounds / Object.Get<Canvas>()!.PixelsPerUnit);
        else
            // Above the buttons that the text speaks of, and to the right of the one for achievements.
            Panel.At(Anchor.BottomLeft, PageKit.Edge + 80, PageKit.Edge + LobbyPages.BarHeight + 24, Width, Height);
    }

    /// <param name="view">Left, bottom, right and top.</param>
    private void PlaceIn(Vector4 view)
    {
        var width = MathF.Min(view.Z - view.X - 2 * Theme.Space, Width);
        Panel.At(Anchor.BottomLeft, (view.X + view.Z - width) / 2, view.Y, width, width < ShortLine ? HeightOfShortLines : Height);
    }

    /// <returns>The page on top; null for the lobby's main page.</returns>
    private (SceneObject? Page, bool IsDialogOpen) Look()
    {
        (Canvas? page, var isDialogOpen) = (null, false);
        foreach (var canvas in World.Canvases)
        {
            if (!canvas.Object.IsActive)
                continue;
            if (canvas.Object.Get<PageHead>() == null)
                isDialogOpen |= canvas.Object.Get<BackHandler>() != null;
            else if (page == null || canvas.Order >= page.Order)
                page = canvas;
        }
        return (page?.Object, isDialogOpen);
    }
}
