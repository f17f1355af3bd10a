using System.Numerics;

namespace Vostrel.Desktop;

/// <summary>
/// The mouse wheel, plus the steps that the window forgets: of several between two polls, it only knows the last, and on a trackpad
/// that may be one to the side.
/// </summary>
internal sealed class WheelEvents
{
    private float _unseen;

    /// <param name="shown">By the window in this frame, in notches to the side and up.</param>
    /// <param name="counted">Up or down by the system since the last frame, also over other windows; 0 where it doesn't count them.</param>
    /// <returns>How far the wheel has turned up over this window.</returns>
    public float Follow(Vector2 shown, float counted)
    {
        // The count may hear of a step a frame earlier than the window.
        var turned = _unseen + counted;
        _unseen = shown == Vector2.Zero ? counted : 0;
        if (shown == Vector2.Zero)
            return 0;
        // Where the player's settings turn the wheel round, only the window knows.
        return shown.Y switch
        {
            > 0 => MathF.Max(turned, shown.Y),
            < 0 => MathF.Min(turned, shown.Y),
            _ => turned,
        };
    }
}
