using System.Numerics;
using Raylib_cs;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Hands the window's keyboard and mouse to the world's input.</summary>
internal sealed class WindowInput(World world) : IDisposable
{
    private const int SettlingFrames = 4;

    /// <summary>Seconds within which a letter follows its key, since an input method such as IBus takes a moment. A held key repeats later.</summary>
    private const double LetterDelay = 0.15;

    private static readonly (KeyboardKey From, Key To)[] Keys = MapKeys();

    private readonly bool[] _down = new bool[Enum.GetValues<Key>().Length];
    private readonly PressCounter _presses = new();
    private readonly WheelEvents _wheel = new();
    private readonly MouseButtonEvents[] _buttons = [.. Enumerable.Range(0, Input.Buttons).Select(button => new MouseButtonEvents(world.Input, button))];
    private bool _isCaptured;
    private bool _wasFocused;
    private bool _wasInside;
    private (int Width, int Height) _size;
    private int _settlingFrames;
    private double _pressedAt = double.NegativeInfinity;

    public void Read()
    {
        var input = world.Input;
        var focused = Raylib.IsWindowFocused();
        var size = (Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        // A resized window has another middle, so the pointer is released and captured again there.
        Capture(input.WantsCapture && focused && size == _size);
        _size = size;
        // The click with which an aiming player comes back to the window is not a shot.
        var onlyBringsBack = input.WantsCapture && !_wasFocused;
        _wasFocused = focused;

        Array.Clear(_down);
        foreach (var (from, to) in Keys)
        {
            _down[(int)to] |= Raylib.IsKeyDown(from);
        }
        // A press that began and ended since the last frame counts too.
        for (int pressed; (pressed = Raylib.GetKeyPressed()) != 0;)
        {
            _pressedAt = Raylib.GetTime();
            foreach (var (from, to) in Keys)
            {
                if ((int)from == pressed)
                    input.SetKey(to, true);
            }
        }
        for (var key = 0; key < _down.Length; key++)
            input.SetKey((Key)key, _down[key]);
        for (int typed; (typed = Raylib.GetCharPressed()) != 0;)
        {
            var isRepeat = Raylib.GetTime() - _pressedAt > LetterDelay;
            foreach (var character in char.ConvertFromUtf32(typed))
                input.Type(character, isRepeat);
        }

        var delta = MouseMovement();
        var at = Raylib.GetMousePosition() * NativeWindow.Density;
        var pointer = _isCaptured ? world.Screen.Center : new Vector2(at.X, world.Screen.Height - at.Y);
        input.MovePointer(pointer, new Vector2(delta.X, -delta.Y));
        var isOurs = focused && (_isCaptured || Raylib.IsCursorOnScreen());
        for (var button = 0; button < Input.Buttons; button++)
            _buttons[button].Follow(Raylib.IsMouseButtonDown((MouseButton)button), _presses.Take(button), isOurs, onlyBringsBack);
        input.Turn(_wheel.Follow(Raylib.GetMouseWheelMoveV(), _presses.TakeWheel()));
    }

    public void Dispose() => _presses.Dispose();

    private Vector2 MouseMovement()
    {
        var delta = Raylib.GetMouseDelta() * NativeWindow.Density;
        // In a Wayland session, GNOME's overview can open while the pointer is held. When it closes, the pointer's place is reported anew.
        var comesBack = !_wasInside && Raylib.IsCursorOnScreen();
        _wasInside = Raylib.IsCursorOnScreen();
        if (_isCaptured && comesBack)
            return Vector2.Zero;
        // While an aiming player is in another window, the pointer may pass over this one, and must not turn the view.
        if (!_isCaptured)
            return world.Input.WantsCapture ? Vector2.Zero : delta;
        if (_settlingFrames == 0)
            return delta;
        _settlingFrames--;
        return Vector2.Zero;
    }

    private void Capture(bool capture)
    {
        if (capture == _isCaptured)
            return;
        _isCaptured = capture;
        if (capture)
        {
            // The pointer reappears where it was captured: in the middle. On Linux, the window also reports that place until the mouse moves.
            Raylib.SetMousePosition(Raylib.GetScreenWidth() / 2, Raylib.GetScreenHeight() / 2);
            Raylib.DisableCursor();
        }
        else
            Raylib.EnableCursor();
        // The jump of the pointer between the two states is no movement of the mouse, and may be reported some frames later.
        Raylib.GetMouseDelta();
        _settlingFrames = SettlingFrames;
    }

    private static (KeyboardKey, Key)[] MapKeys()
    {
        var keys = new List<(KeyboardKey, Key)>
        {
            (KeyboardKey.LeftShift, Key.Shift), (KeyboardKey.RightShift, Key.Shift),
            (KeyboardKey.LeftControl, Key.Control), (KeyboardKey.RightControl, Key.Control),
            (KeyboardKey.LeftAlt, Key.Alt), (KeyboardKey.KpEnter, Key.Enter),
        };
        // A Mac copies and pastes with Cmd.
        if (OperatingSystem.IsMacOS())
            keys.AddRange([(KeyboardKey.LeftSuper, Key.Control), (KeyboardKey.RightSuper, Key.Control)]);
        foreach (var key in Enum.GetValues<Key>())
        {
            var name = key switch
            {
                >= Key.D0 and <= Key.D9 => ((KeyboardKey)((int)KeyboardKey.Zero + key - Key.D0)).ToString(),
                _ => key.ToString(),
            };
            if (Enum.TryParse<KeyboardKey>(name, out var from) && from != KeyboardKey.Null)
                keys.Add((from, key));
        }
        return [.. keys];
    }
}
