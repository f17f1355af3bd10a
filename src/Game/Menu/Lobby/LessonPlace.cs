using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Keeps what a lesson says on the page on which it said it, and below any dialog.</summary>
internal sealed class LessonPlace : Behaviour
{
    private CanvasGroup _group = null!;
    private SceneObject? _page;

    /// <summary>A new text belongs to the page that is open now.</summary>
    public void Settle() => (_page, _) = Look();

    protected override void Created() => _group = Object.Add<CanvasGroup>();

    protected override void LateFrame()
    {
        var (page, isDialogOpen) = Look();
        _group.Alpha = page == _page && !isDialogOpen ? 1 : 0;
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
                isDialogOpen |= canvas.Object.Get<WayBack>() != null;
            else if (page == null || canvas.Order >= page.Order)
                page = canvas;
        }
        return (page?.Object, isDialogOpen);
    }
}
