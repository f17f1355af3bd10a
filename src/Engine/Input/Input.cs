using System.Numerics;

namespace Vostrel.Engine;

/// <summary>Keys that the game listens to. Letters are those printed on the keys, whatever the keyboard layout.</summary>
public enum Key
{
    Escape, Enter, Space, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, Shift, Control, Alt,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, F11,
}

public enum TouchPhase
{
    Began,
    Moved,
    Ended,
}

/// <summary>A press of the main mouse button, in the form of a touch. Positions have their origin at the bottom left.</summary>
public readonly record struct Touch(int Finger, TouchPhase Phase, Vector2 Position);

/// <summary>What the player did since the last frame. The program feeds it; scripts read it.</summary>
public sealed class Input
{
    public const int Buttons = 3;

    /// <summary>At most three clicks wait, each a press and a release, so that a slow machine isn't busy with frantic clicks for seconds.</summary>
    private const int MaxWaiting = 6;

    private readonly bool[] _held = new bool[Enum.GetValues<Key>().Length];
    private readonly bool[] _pressed = new bool[Enum.GetValues<Key>().Length];
    private readonly bool[] _buttonHeld = new bool[Buttons];
    private readonly bool[] _buttonDown = new bool[Buttons];
    private readonly bool[] _buttonUp = new bool[Buttons];

    /// <summary>Changes of each button that still wait for a frame of their own, and where the pointer was at each.</summary>
    private readonly List<Vector2>[] _buttonWaiting = [[], [], []];

    /// <summary>Where the pointer is now, though the game may still hear of an earlier click.</summary>
    private Vector2 _latestPointer;

    private readonly List<char> _typed = [];

    /// <summary>In window pixels from the bottom left.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>Movement of the mouse in pixels, up is positive; goes on without bounds while captured.</summary>
    public Vector2 PointerDelta { get; private set; }

    public float Wheel { get; private set; }
    public IReadOnlyList<char> Typed => _typed;

    /// <summary>Asks for a hidden pointer that never reaches an edge, for aiming.</summary>
    public bool WantsCapture { get; set; }

    /// <summary>The press of the main button as a touch, or null.</summary>
    public Touch? Touch
    {
        get
        {
            if (_buttonDown[0])
                return new Touch(0, TouchPhase.Began, Pointer);
            if (_buttonUp[0])
                return new Touch(0, TouchPhase.Ended, Pointer);
            return _buttonHeld[0] ? new Touch(0, TouchPhase.Moved, Pointer) : null;
        }
    }

    public bool IsHeld(Key key) => _held[(int)key];

    /// <summary>Whether the key went down in this frame.</summary>
    public bool IsPressed(Key key) => _pressed[(int)key];

    /// <param name="button">0 primary, 1 secondary, 2 middle.</param>
    public bool IsButtonHeld(int button) => _buttonHeld[button];

    public bool IsButtonDown(int button) => _buttonDown[button];

    public bool IsButtonUp(int button) => _buttonUp[button];

    /// <summary>Marks a key press as handled: whoever asks later in this frame no longer sees it.</summary>
    public void Consume(Key key) => _pressed[(int)key] = false;

    public void SetKey(Key key, bool held)
    {
        _pressed[(int)key] |= held && !_held[(int)key];
        _held[(int)key] = held;
    }

    /// <summary>A press and its release never share a frame: changes that come too fast wait for the next frames.</summary>
    public void SetButton(int button, bool held)
    {
        var waiting = _buttonWaiting[button];
        var last = _buttonHeld[button] ^ waiting.Count % 2 == 1;
        if (held == last)
            return;
        if (!_buttonDown[button] && !_buttonUp[button])
            Change(button);
        else if (waiting.Count < MaxWaiting)
            waiting.Add(_latestPointer);
        else
            waiting.RemoveAt(waiting.Count - 1);
    }

    /// <summary>In a frame in which the main button changes, the pointer stays where it was then, wherever the mouse goes afterwards.</summary>
    public void MovePointer(Vector2 position, Vector2 delta)
    {
        _latestPointer = position;
        if (!_buttonDown[0] && !_buttonUp[0])
            Pointer = position;
        PointerDelta += delta;
    }

    public void Turn(float wheel) => Wheel += wheel;

    /// <summary>Types a character, and presses the key of this letter: an input method may pass on only the text.</summary>
    /// <param name="isRepeat">The key is held down, which is no new press.</param>
    public void Type(char character, bool isRepeat = false)
    {
        _typed.Add(character);
        if (!isRepeat && char.IsAsciiLetter(character))
            _pressed[(int)Key.A + char.ToUpperInvariant(character) - 'A'] = true;
    }

    /// <summary>Releases all keys and buttons, as when the window loses the keyboard focus.</summary>
    public void Release()
    {
        Array.Clear(_held);
        for (var button = 0; button < Buttons; button++)
        {
            _buttonWaiting[button].Clear();
            SetButton(button, false);
        }
    }

    internal void EndFrame()
    {
        Array.Clear(_pressed);
        Array.Clear(_buttonDown);
        Array.Clear(_buttonUp);
        Pointer = _latestPointer;
        for (var button = 0; button < Buttons; button++)
        {
            if (_buttonWaiting[button] is not [var pointer, ..])
                continue;
            _buttonWaiting[button].RemoveAt(0);
            if (button == 0)
                Pointer = pointer;
            Change(button);
        }
        PointerDelta = Vector2.Zero;
        Wheel = 0;
        _typed.Clear();
    }

    private void Change(int button)
    {
        _buttonHeld[button] = !_buttonHeld[button];
        (_buttonHeld[button] ? _buttonDown : _buttonUp)[button] = true;
    }
}
