using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>One mouse button as the window sees it, plus the clicks that it misses because they begin and end between two polls.</summary>
internal sealed class MouseButtonEvents(Input input, int button)
{
    private bool _isDown;

    /// <summary>The press that is still held only brought the window to the front, so the game ignores it.</summary>
    private bool _isSpent;

    /// <summary>Presses that the system counted in the last frame but the window didn't show; -1 when the window showed one first.</summary>
    private int _unseen;

    /// <param name="presses">Counted by the system since the last frame.</param>
    /// <param name="isOurs">False while the pointer is elsewhere: its clicks are other windows'.</param>
    /// <param name="onlyBringsBack">A press that begins now does no more than bring the window to the front.</param>
    public void Follow(bool isDown, int presses, bool isOurs, bool onlyBringsBack)
    {
        _isSpent = isDown && (_isSpent || onlyBringsBack);
        isDown &= !_isSpent;
        isOurs &= !_isSpent && !onlyBringsBack;

        var began = isDown && !_isDown ? 1 : 0;
        // The count and the window hear of a press separately, so one of them may be a frame late.
        var missed = _unseen;
        if (missed > 0 && began > 0)
            (missed, began) = (missed - 1, 0);
        else if (missed < 0 && presses > 0)
            presses--;

        for (; missed > 0; missed--)
        {
            input.SetButton(button, !_isDown);
            input.SetButton(button, _isDown);
        }
        input.SetButton(button, isDown);
        _isDown = isDown;
        _unseen = isOurs ? presses - began : 0;
    }
}
