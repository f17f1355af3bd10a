using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// The visible part of a lesson's panel. In the very first match it lies where the player looks: below the middle of
/// the view, on whichever side of the crosshair the opponent isn't. Elsewhere it stays in the corner.
/// </summary>
internal sealed class LessonPlate : Behaviour
{
    /// <summary>From the middle of the view to the panel: the crosshair lies between its two places.</summary>
    private const float Aside = 270, Below = 44;

    private const float Width = 640, Height = 160;

    private const float FadeSeconds = 0.25f;

    private CanvasGroup _group = null!;
    private bool _isRight;

    public InGameMenu Menu { get; set; } = null!;

    protected override void Created() => _group = Object.Add<CanvasGroup>();

    protected override void LateFrame()
    {
        if (!Lessons.LeadPlayer)
            return;
        _group.Alpha = MathF.Min(_group.Alpha + Time.Delta / FadeSeconds, 1);
        var opponent = Menu.OpponentOnScreen;
        Place();
        if (!Overlaps(Object.Rect!.WorldBounds, opponent))
            return;
        _isRight = !_isRight;
        _group.Alpha = 0;
        Place();
    }

    private void Place()
    {
        var (panel, area) = (Object.Parent!.Rect!, Object.Parent!.Parent!.Rect!);
        var left = _isRight ? Aside : -Aside - Width;
        // Relative to the panel, which slides in from the edge and comes to rest in the corner.
        var place = new Vector2(left - InGameMenu.LessonLeft, (area.Size.Y - Height) / 2 - Below - panel.AnchoredPosition.Y);
        Object.Rect!.At(new Vector2(0, 0.5f), place, new Vector2(Width, Height), new Vector2(0, 0.5f));
    }

    /// <param name="a">Left, bottom, right and top, like the other.</param>
    private static bool Overlaps(Vector4 a, Vector4 b) => a.X < b.Z && b.X < a.Z && a.Y < b.W && b.Y < a.W;
}
