using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>One button as the window sees it, with the clicks that began and ended between two polls.</summary>
internal sealed class MouseButtonEvents(Input input, int button)
{
    private bool _isDown;

    /// <summary>The press that is being held has brought the window to the front, and means nothing else.</summary>
    private bool _isSpent;

    /// <summary>Counted in the last frame without the window showing them; -1 when it was ahead of the count.</summary>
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
