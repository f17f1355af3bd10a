using SDL;
using Vostrel.Engine;
using static SDL.SDL3;

namespace Vostrel.Desktop.Tests;

/// <summary>What the window reports reaches the game. No window opens for that.</summary>
public sealed unsafe class WindowInputTests
{
    /// <summary>A click counts even if it is shorter than a frame. The one that brings an aiming player back to the window is no shot.</summary>
    /// <param name="changes">In one frame: F for the window that gets the focus, D for a button that goes down, U for up.</param>
    [Theory]
    [InlineData("DU", 1)]
    [InlineData("DUDUDU", 3)]
    [InlineData("FDU", 0)]
    public void EveryPressCountsOnce(string changes, int presses)
    {
        using var world = new World(seed: 1);
        world.Input.WantsCapture = true;
        var seen = 0;
        Feed(
            world,
            (changes + "U").Select(change => new SDL_Event
            {
                type = (uint)(change switch
                {
                    'F' => SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED,
                    'D' => SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN,
                    _ => SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP,
                }),
                button = { button = SDL_BUTTON_LEFT, down = change == 'D' },
            }),
            () => seen += world.Input.IsButtonDown(0) ? 1 : 0);

        Assert.Equal(presses, seen);
    }

    /// <summary>On a French keyboard, Q is where an American one has A.</summary>
    [Theory]
    [InlineData(SDL_Keycode.SDLK_Q, false, 1)]
    [InlineData(SDL_Keycode.SDLK_Q, true, 0)]
    [InlineData(SDL_Keycode.SDLK_A, false, 0)]
    public void ThePillsKeyIsTheOneWithQOnIt(SDL_Keycode letter, bool isRepeat, int presses)
    {
        using var world = new World(seed: 1);
        var seen = 0;
        var press = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_KEY_DOWN, key = { key = letter, scancode = SDL_Scancode.SDL_SCANCODE_A, down = true, repeat = isRepeat } };
        Feed(world, [press], () => seen += world.Input.IsPressed(Key.Q) ? 1 : 0);

        Assert.Equal(presses, seen);
    }

    [Fact]
    public void NoKeyIsDead()
    {
        using var world = new World(seed: 1);
        var dead = Enum.GetValues<Key>().ToHashSet();
        var presses = Enum.GetValues<SDL_Keycode>().Select((key, place) =>
            new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_KEY_DOWN, key = { key = key, scancode = (SDL_Scancode)place, down = true } });
        Feed(world, presses, () => dead.RemoveWhere(world.Input.IsPressed));

        Assert.Empty(dead);
    }

    [Fact]
    public void ThePlayerCanQuitWhileTheSystemsSoundHangs()
    {
        using var turns = new Barrier(2);
        var sound = new Thread(() =>
        {
            lock (NativeWindow.EventLock)
            {
                turns.SignalAndWait();
                turns.SignalAndWait();
            }
        });
        sound.Start();
        turns.SignalAndWait();
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_EVENTS);
        var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL_PushEvent(&quit);
        var isRead = SpinWait.SpinUntil(() => NativeWindow.TryReadEvent(out var next) && next.Type == SDL_EventType.SDL_EVENT_QUIT, TimeSpan.FromSeconds(10));
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_EVENTS);
        turns.SignalAndWait();
        sound.Join();

        Assert.True(isRead);
    }

    private static void Feed(World world, IEnumerable<SDL_Event> events, Action eachFrame)
    {
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_EVENTS);
        foreach (var change in events)
            SDL_PushEvent(&change);
        var input = new WindowInput(world);
        for (var frame = 0; frame < 8; frame++)
        {
            input.Read();
            eachFrame();
            world.Step(0.016f);
        }
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_EVENTS);
    }
}
