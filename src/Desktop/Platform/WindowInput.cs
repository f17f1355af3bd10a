using System.Numerics;
using SDL;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Hands the window's keyboard and mouse to the world's input.</summary>
internal sealed class WindowInput(World world)
{
    /// <summary>Within this time after the window has got the focus, a click of an aiming player only brings him back. In nanoseconds.</summary>
    private const ulong ReturnTime = 250_000_000;

    /// <summary>How far a pointer at the window's edge turns the view in a second, as if it moved on. In heights of the window.</summary>
    private const float EdgeSpeed = 0.2f;

    private const ulong Never = ulong.MaxValue - ReturnTime;

    private static readonly Dictionary<SDL_Keycode, Key> Keys = MapKeys();

    /// <summary>The player aims: the pointer is hidden, and the mouse turns the view without bounds.</summary>
    private bool _capturesPointer;

    /// <summary>The player aims with a tablet or the like.</summary>
    private bool _hasPositions;

    /// <summary>Which way a tablet's pointer pushes against the window's edge. Null until the player has moved it somewhere else in the window.</summary>
    private Vector2? _edgePush;

    /// <summary>What the keys that are down were when they went down. Some share a meaning, and the keyboard layout can change meanwhile.</summary>
    private readonly Dictionary<SDL_Scancode, Key> _held = [];

    /// <summary>The letters that follow come from a key that is held down.</summary>
    private bool _isRepeat;

    /// <summary>In nanoseconds; <see cref="Never"/> while the player is in another window, and null at the start.</summary>
    private ulong? _focusedAt;

    /// <summary>Passes on all that has happened since the last frame.</summary>
    public void Read()
    {
        while (NativeWindow.TryReadEvent(out var next))
            Take(next);

        var captures = world.Input.WantsCapture && NativeWindow.IsFocused;
        var hasPositions = captures && NativeWindow.HasPointerPositions;
        // The player may change between mouse and tablet while he aims.
        if ((captures, hasPositions) != (_capturesPointer, _hasPositions))
        {
            (_capturesPointer, _hasPositions, _edgePush) = (captures, hasPositions, null);
            NativeWindow.CapturePointer(captures);
            // An input method would keep letters to itself, and a player who aims types none.
            NativeWindow.SetTextInput(!captures);
        }
        // A tablet's pointer ends at the window's edge, but the view turns on.
        if (captures)
            world.Input.MovePointer(world.Screen.Center, (_edgePush ?? Vector2.Zero) * (EdgeSpeed * world.Screen.Height * world.Time.RealDelta));
    }

    private void Take(in SDL_Event next)
    {
        var input = world.Input;
        switch (next.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                CloseRequest.Make();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                _focusedAt = next.window.timestamp;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _focusedAt = Never;
                break;
            // The edge has moved away from the pointer, as with F11.
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                _edgePush = null;
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                _isRepeat = next.key.repeat;
                if (!_isRepeat && Keys.TryGetValue(next.key.key, out var pressed))
                    input.SetKey(_held[next.key.scancode] = pressed, true);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when _held.Remove(next.key.scancode, out var released):
                input.SetKey(released, _held.ContainsValue(released));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                foreach (var character in next.text.GetText() ?? "")
                    input.Type(character, _isRepeat);
                break;
            // While an aiming player is in another window, the pointer may pass over this one, and must not turn the view.
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when _capturesPointer || !input.WantsCapture:
                // An aiming mouse turns the view as far in every window. Other movement is measured in the window's pixels.
                var size = _capturesPointer && !_hasPositions ? world.Screen.Height / Canvas.Reference.Y : NativeWindow.Density;
                input.MovePointer(ToScreen(next.motion.x, next.motion.y), new Vector2(next.motion.xrel, -next.motion.yrel) * size);
                if (_hasPositions && NativeWindow.EdgeAt(next.motion.x, next.motion.y) is var push && (_edgePush != null || push == Vector2.Zero))
                    _edgePush = push;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when input.WantsCapture && next.button.timestamp < _focusedAt + ReturnTime:
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                // The mouse may not have moved since the window or a question opened.
                if (!_capturesPointer)
                    input.MovePointer(ToScreen(next.button.x, next.button.y), Vector2.Zero);
                var button = next.button.Button switch { SDLButton.SDL_BUTTON_LEFT => 0, SDLButton.SDL_BUTTON_RIGHT => 1, SDLButton.SDL_BUTTON_MIDDLE => 2, _ => -1 };
                if (button >= 0)
                    input.SetButton(button, next.button.down);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.Turn(next.wheel.y);
                break;
        }
    }

    private Vector2 ToScreen(float x, float y) => new(x * NativeWindow.Density, world.Screen.Height - y * NativeWindow.Density);

    private static Dictionary<SDL_Keycode, Key> MapKeys()
    {
        var keys = new Dictionary<SDL_Keycode, Key>
        {
            [SDL_Keycode.SDLK_LSHIFT] = Key.Shift,
            [SDL_Keycode.SDLK_RSHIFT] = Key.Shift,
            [SDL_Keycode.SDLK_LCTRL] = Key.Control,
            [SDL_Keycode.SDLK_RCTRL] = Key.Control,
            [SDL_Keycode.SDLK_LALT] = Key.Alt,
            [SDL_Keycode.SDLK_RETURN] = Key.Enter,
            [SDL_Keycode.SDLK_KP_ENTER] = Key.Enter,
        };
        // A Mac copies and pastes with Cmd.
        if (OperatingSystem.IsMacOS())
            keys[SDL_Keycode.SDLK_LGUI] = keys[SDL_Keycode.SDLK_RGUI] = Key.Control;
        foreach (var key in Enum.GetValues<Key>())
        {
            if (Enum.TryParse<SDL_Keycode>($"SDLK_{key}", ignoreCase: true, out var from))
                keys[from] = key;
        }
        return keys;
    }
}
