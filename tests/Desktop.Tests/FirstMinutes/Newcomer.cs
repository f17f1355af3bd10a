using System.Diagnostics;
using System.Text.Json;

namespace Vostrel.Desktop.Tests;

/// <summary>Somebody who starts the game and knows no more of it than its window shows. What goes wrong ends the test, in a player's words.</summary>
internal sealed class Newcomer : IDisposable
{
    private const uint Left = 1, Right = 3;

    /// <summary>For one frame, or for the end of the program: a busy machine may take long to load a map.</summary>
    private static readonly TimeSpan HangTimeout = TimeSpan.FromSeconds(60);

    private readonly Process _game;
    private readonly Hand _hand;
    private readonly List<string> _output = [];
    private string _sound = "no sound yet";

    /// <param name="folder">Where the game keeps all that it saves.</param>
    public Newcomer(string display, string folder)
    {
        _hand = new Hand(display);
        _game = Process.Start(new ProcessStartInfo("dotnet", [typeof(GameWindow).Assembly.Location, "--size", "640x360"])
        {
            Environment =
            {
                ["DISPLAY"] = display,
                ["VOSTREL_DATA"] = folder,
                ["VOSTREL_SERVER"] = "",
                ["LC_ALL"] = "en_US.UTF-8",
                // The game plays to a device that keeps time and is silent, on any machine.
                ["PULSE_SERVER"] = "unix:/none",
                ["SDL_AUDIO_DRIVER"] = "dummy",
                ["DOTNET_STARTUP_HOOKS"] = typeof(StartupHook).Assembly.Location,
            },
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        _game.ErrorDataReceived += (_, line) => Note(line.Data);
        _game.BeginErrorReadLine();
    }

    public void Dispose()
    {
        _game.Kill();
        _game.WaitForExit();
        _game.Dispose();
        _hand.Dispose();
    }

    /// <summary>Waits until the window shows something.</summary>
    /// <param name="complaint">What is wrong with the game otherwise.</param>
    /// <param name="act">What the hand does meanwhile, after each look.</param>
    /// <param name="patience">Seconds, of which a slow frame takes up a tenth at most.</param>
    public Sight Until(Func<Sight, bool> isShown, string complaint, Action<Sight>? act = null, double patience = 20)
    {
        while (true)
        {
            var began = Stopwatch.GetTimestamp();
            var sight = Look();
            if (isShown(sight))
                return sight;
            patience -= Math.Min(Stopwatch.GetElapsedTime(began).TotalSeconds, 0.1);
            if (patience < 0)
                Assert.Fail($"{complaint} The window shows: {string.Join(" | ", sight.Texts)}");
            act?.Invoke(sight);
        }
    }

    public void SkipIntro()
    {
        // Before the first frame, there is no window to take the key.
        Look();
        Press("Escape");
    }

    /// <summary>Minimises the window, and brings it back in another size.</summary>
    public void MinimiseAndResize(int width, int height)
    {
        _hand.SetMinimised(true);
        var before = Look().Buttons.Values;
        _hand.SetMinimised(false);
        _hand.ResizeWindow(width, height);
        Until(sight => !sight.Buttons.Values.SequenceEqual(before), "The window doesn't come back after it was minimised, or its page keeps the old size.", patience: 5);
    }

    private void Press(string key)
    {
        // No look in between: on a slow machine, the key would begin to repeat.
        _hand.SetKey(key, true);
        _hand.SetKey(key, false);
        Look();
    }

    public void Press(string key, Func<Sight, bool> isDone)
    {
        Press(key);
        Until(isDone, $"Key {key} does nothing.", patience: 5);
    }

    public void Type(string word)
    {
        for (var length = 1; length <= word.Length; length++)
            Press(word[length - 1].ToString(), sight => sight.Texts.Contains(word[..length]));
    }

    public void Click(string button)
    {
        Until(sight => sight.Buttons.ContainsKey(button), $"There is no button {button}.", patience: 40);
        // It may still be sliding into its place.
        Spot? last = null;
        Until(IsUnderPointer, $"A click on {button} lands beside it, or the pointer isn't free.", patience: 5);
        Press(Left);
        Until(sight => !sight.Buttons.ContainsKey(button), $"A click on {button} does nothing.");

        bool IsUnderPointer(Sight sight)
        {
            if (!sight.Buttons.TryGetValue(button, out var place))
                return false;
            if (place == last)
                return sight.Lit == button;
            last = place;
            _hand.MoveTo(place);
            return false;
        }
    }

    /// <summary>Moves the mouse a little, to see how the view follows.</summary>
    public void TryMouse()
    {
        const int Way = 15, Least = 5;
        var before = Look().Opponent!.Value;
        _hand.MoveBy(Way, Way);
        var after = Until(sight => !Moved(sight).IsWithin(Least), "The mouse doesn't turn the view.", patience: 5);
        var moved = Moved(after);
        Assert.True(moved is { X: < 0, Y: < 0 }, $"The mouse turns the wrong way: moved right and down, it shifts the opponent by {moved.X} and {moved.Y} pixels, not left and up.");

        Spot Moved(Sight sight) => new(sight.Opponent!.Value.X - before.X, sight.Opponent!.Value.Y - before.Y);
    }

    public void FindOpponent() =>
        Until(sight => sight.Buttons.ContainsKey("Scope") && sight.Opponent!.Value.IsWithin(8), "The view doesn't reach the opponent.", sight => Turn(sight.Opponent));

    public void RaiseScope()
    {
        Press(Right);
        Until(sight => sight.Buttons.ContainsKey("Fire"), "The right button doesn't raise the scope.");
    }

    public void Steady() =>
        Until(IsOnHead, "The scope doesn't reach the opponent's head.", sight => Turn(sight.Head));

    public void Fire() =>
        Until(sight => !sight.Buttons.ContainsKey("Fire"), "The left button doesn't fire, or shots miss what is in the middle of the scope.", sight =>
        {
            if (IsOnHead(sight))
                Press(Left);
            else
                Turn(sight.Head);
        });

    public void Close()
    {
        Assert.True(_hand.CloseWindow(), "The window doesn't have the keyboard focus.");
        Assert.True(_game.WaitForExit(HangTimeout), "The window's close button does nothing.");
        Assert.True(_game.ExitCode == 0, $"The program crashes as it ends. {Output()}");
    }

    private static bool IsOnHead(Sight sight) => sight.Head is { } head && head.IsWithin(4);

    /// <summary>Turns the view towards a place in the window, never beyond it.</summary>
    private void Turn(Spot? to)
    {
        // A movement of 1 turns the view by almost a pixel of the window.
        if (to is { } way)
            _hand.MoveBy(way.X, way.Y);
    }

    private void Press(uint button)
    {
        _hand.SetButton(button, true);
        Look();
        _hand.SetButton(button, false);
        Look();
    }

    private Sight Look()
    {
        // The next frame takes in what the hand has done, and the one after it shows that.
        SeeFrame();
        return SeeFrame();
    }

    private Sight SeeFrame()
    {
        try
        {
            _game.StandardInput.WriteLine();
            while (_game.StandardOutput.ReadLineAsync().WaitAsync(HangTimeout).GetAwaiter().GetResult() is { } line)
            {
                if (line.StartsWith(Sight.Mark, StringComparison.Ordinal))
                {
                    var sight = JsonSerializer.Deserialize<Sight>(line[Sight.Mark.Length..])!;
                    _sound = sight.Sound ?? _sound;
                    return sight;
                }
                Note(line);
            }
        }
        catch (TimeoutException)
        {
            Assert.Fail($"The program hangs. The last sound was {_sound}. {Output()}");
        }
        catch (IOException)
        {
            // The program has ended since the last frame.
        }
        _game.WaitForExit();
        Assert.Fail($"The program stopped. The last sound was {_sound}. {Output()}");
        return null;
    }

    private void Note(string? line)
    {
        lock (_output)
            _output.Add(line ?? "");
    }

    private string Output()
    {
        lock (_output)
            return string.Join('\n', _output);
    }
}
