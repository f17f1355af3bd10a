using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// Keeps what a lesson says on the page on which it said it, and below any dialog. Between panels it lies at the foot
/// of what they leave free, so that it covers nothing of which it speaks.
/// </summary>
internal sealed class LessonPlace : Behaviour
{
    private const float Width = 900, Height = 110;

    /// <summary>Where the lines are shorter, there are more of them.</summary>
    private const float ShortLine = 620, HeightOfShortLines = 200;

    private CanvasGroup _group = null!;
    private SceneObject? _page;

    public UiRect Panel { get; set; } = null!;

    /// <summary>A new text belongs to the page that is open now.</summary>
    public void Settle() => (_page, _) = Look();

    protected override void Created() => _group = Object.Add<CanvasGroup>();

    protected override void LateFrame()
    {
        var (page, isDialogOpen) = Look();
        _group.Alpha = page == _page && !isDialogOpen ? 1 : 0;
        if (page?.Find(Stage.ViewPath)?.Rect is { } view)
            PlaceIn(view.WorldBounds / Object.Get<Canvas>()!.PixelsPerUnit);
        else
            // The buttons that it speaks of lie below it, and the one for the missions at its left.
            Panel.At(Anchor.BottomLeft, PageKit.Edge + 80, PageKit.Edge + LobbyPages.BarHeight + 24, Width, Height);
    }

    /// <param name="view">Left, bottom, right and top.</param>
    private void PlaceIn(Vector4 view)
    {
        var width = MathF.Min(view.Z - view.X - 2 * Theme.Space, Width);
        Panel.At(Anchor.BottomLeft, (view.X + view.Z - width) / 2, view.Y, width, width < ShortLine ? HeightOfShortLines : Height);
    }

    /// <returns>The page on top, none being the lobby's main one.</returns>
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
