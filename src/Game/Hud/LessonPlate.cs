using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// The visible part of a lesson's panel. In the very first match it lies where the player looks: below the middle of
/// the view, on whichever side of the crosshair the opponent isn't. While the scope is up, it lies beside the glass.
/// Elsewhere, and in a window too narrow for that, it stays in the corner.
/// </summary>
internal sealed class LessonPlate : Behaviour
{
    /// <summary>From the middle of the view to the panel, as a share of the view's height: the crosshair lies between its two places.</summary>
    private const float Aside = 0.25f, Below = 0.04f;

    /// <summary>The distance from the middle while the scope is up, and the panel's area there: the narrower it is, the higher.</summary>
    private const float BesideGlass = 0.49f, AreaBesideGlass = 102000;

    /// <summary>How far the opponent may come near the panel before it changes sides, as a share of the view's height.</summary>
    private const float Ahead = 0.03f;

    private const float MinWidth = 400, MinWidthBesideGlass = 300, MaxWidth = 640, Height = 160, Margin = 16;

    private const float FadeSeconds = 0.25f;

    private CanvasGroup _group = null!;
    private bool _isRight;

    public InGameMenu Menu { get; set; } = null!;

    private bool IsScopeUp => Menu.inGameScope.Object.IsActive;

    protected override void Created() => _group = Object.Add<CanvasGroup>();

    /// <summary>Draws the player's eye to words that he has read before.</summary>
    public void Blink() => _group.Alpha = 0;

    protected override void LateFrame()
    {
        _group.Alpha = MathF.Min(_group.Alpha + Time.Delta / FadeSeconds, 1);
        if (!Place() || IsScopeUp)
            return;
        var ahead = Ahead * World.Screen.Height;
        if (!Overlaps(Object.Rect!.WorldBounds, Menu.OpponentOnScreen + new Vector4(-ahead, 0, ahead, 0)))
            return;
        _isRight = !_isRight;
        _group.Alpha = 0;
        Place();
    }

    /// <returns>False when it stays in the corner.</returns>
    private bool Place()
    {
        var (panel, area) = (Object.Parent!.Rect!, Object.Parent!.Parent!.Rect!);
        var (aside, minWidth) = IsScopeUp ? (BesideGlass * area.Size.Y, MinWidthBesideGlass) : (Aside * area.Size.Y, MinWidth);
        var width = MathF.Min(area.Size.X / 2 - aside - Margin, MaxWidth);
        if (width < minWidth || !IsScopeUp && !Lessons.LeadPlayer)
        {
            Object.Rect!.Fill();
            return false;
        }
        var height = IsScopeUp ? AreaBesideGlass / width : Height;
        var left = _isRight ? aside : -aside - width;
        // Relative to the panel, which slides in from the edge and comes to rest in the corner.
        var place = new Vector2(left - InGameMenu.LessonLeft, (0.5f - Below) * area.Size.Y - height / 2 - panel.AnchoredPosition.Y);
        Object.Rect!.At(new Vector2(0, 0.5f), place, new Vector2(width, height), new Vector2(0, 0.5f));
        return true;
    }

    /// <param name="a">Left, bottom, right and top, like the other.</param>
    private static bool Overlaps(Vector4 a, Vector4 b) => a.X < b.Z && b.X < a.Z && a.Y < b.W && b.Y < a.W;
}
