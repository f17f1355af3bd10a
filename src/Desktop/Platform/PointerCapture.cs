using System.Numerics;

namespace Vostrel.Desktop;

/// <summary>Hides the pointer and keeps it in the window while the player aims, so that the mouse turns the view without bounds.</summary>
internal sealed class PointerCapture
{
    /// <summary>Points from the middle at which the pointer is moved back there on X11. Elsewhere, SDL reports movements without bounds.</summary>
    private const float MaxDistance = 100;

    /// <summary>Frames after which X11's pointer has arrived wherever it was moved.</summary>
    private const int SettlingFrames = 4;

    private bool _isOn;
    private Vector2 _at;
    private int _settlingFrames;

    /// <summary>The pointer has been moved back to the middle, but hasn't been seen there yet.</summary>
    private bool _isReturning;

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (value == _isOn)
                return;
            _isOn = value;
            MoveToMiddle();
        }
    }

    /// <summary>Call this when the pointer changes its place without the mouse, as in a window that is moved or resized.</summary>
    public void Settle()
    {
        if (_isOn && NativeWindow.IsX11)
            MoveToMiddle();
    }

    /// <param name="at">The pointer's new place in the window.</param>
    /// <param name="way">The movement of the mouse that the system reports.</param>
    /// <returns>How far the mouse has moved.</returns>
    public Vector2 Follow(Vector2 at, Vector2 way)
    {
        if (!_isOn || !NativeWindow.IsX11)
            return way;
        way = at - _at;
        _at = at;
        var isBack = _isReturning && at == NativeWindow.Middle;
        _isReturning &= !isBack;
        return isBack || _settlingFrames > 0 ? Vector2.Zero : way;
    }

    public void EndFrame()
    {
        if (!_isOn || !NativeWindow.IsX11)
            return;
        if (_settlingFrames > 0)
            _settlingFrames--;
        else if (!_isReturning && Vector2.Distance(_at, NativeWindow.Middle) > MaxDistance)
        {
            _isReturning = true;
            NativeWindow.MovePointerToMiddle();
        }
    }

    private void MoveToMiddle()
    {
        NativeWindow.CapturePointer(_isOn);
        _at = NativeWindow.Middle;
        _settlingFrames = SettlingFrames;
        _isReturning = false;
    }
}
