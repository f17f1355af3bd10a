using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game;
using Vostrel.Game.Tests;

namespace Vostrel.Bench;

/// <summary>Plays one game for its recording, always in the same way.</summary>
internal sealed class RecordedPlayer : IDisposable
{
    private const float Frame = 1 / 60f;

    private static readonly Key[] Keys = [Key.Escape, Key.Escape, Key.Q, Key.E, Key.T, Key.Space, Key.N, Key.N, Key.Shift, Key.Alt, Key.Enter];

    private Key? _key;
    private int? _button;

    public Recording Recording { get; } = new();
    public GameRun Run { get; private set; } = null!;

    /// <summary>Aims and fires.</summary>
    public ScriptedPlayer Hand { get; set; } = null!;

    /// <summary>Makes random key presses and clicks now and then; null for none.</summary>
    public Random? Dice { get; set; }

    /// <param name="seed">For random keys and clicks; 0 for none.</param>
    public void Start(int seed = 0, bool starts = true, Action<StoredSettings>? prepare = null)
    {
        Run = new GameRun(starts: starts, prepare: prepare);
        Run.World.UsesBackgroundWork = false;
        Hand = new ScriptedPlayer(Run.World);
        Dice = seed == 0 ? null : new Random(seed);
    }

    public void Wait(float seconds) => Until(() => false, seconds);

    /// <summary>Plays until something has happened, but no longer than this many seconds.</summary>
    public void Until(Func<bool> happened, float seconds)
    {
        for (var frame = 0; frame < seconds / Frame && !happened(); frame++)
        {
            Fumble();
            if (logicScript.instance.Alive() == null)
                Hand.Act();
            Step();
        }
    }

    public void Press(Key key)
    {
        Run.World.Input.SetKey(key, true);
        Wait(2 * Frame);
        Run.World.Input.SetKey(key, false);
    }

    /// <summary>Clicks on one of the buttons that can be reached.</summary>
    public void ClickOn(Func<Button, bool> isMeant, Random dice)
    {
        if (Point(isMeant, dice))
        {
            Run.World.Input.SetButton(0, true);
            Wait(2 * Frame);
            Run.World.Input.SetButton(0, false);
        }
    }

    public void Dispose() => Run.Dispose();

    private void Step()
    {
        Run.Step();
        Run.Wait(TimeSpan.FromSeconds(Frame));
        Recording.Note(Run.World);
    }

    private void Fumble()
    {
        var input = Run.World.Input;
        if (_key is { } key)
            input.SetKey(key, false);
        if (_button is { } button)
            input.SetButton(button, false);
        (_key, _button) = (null, null);
        switch (Dice?.Next(270))
        {
            case < 6:
                input.SetKey((_key = Keys[Dice.Next(Keys.Length)]).Value, true);
                break;
            case < 9:
                input.SetButton((_button = Dice.Next(2)).Value, true);
                break;
            case < 12:
                input.Turn(Dice.Next(2) * 2 - 1);
                break;
            // The Yes and Leave buttons would give up the match, and end the recording early.
            case 12 when Point(seen => !seen.Object.Name.Contains("Yes") && !seen.Object.Name.Contains("Leave"), Dice):
                input.SetButton((_button = 0).Value, true);
                break;
        }
    }

    private bool Point(Func<Button, bool> isMeant, Random dice)
    {
        var seen = new MenuDriver(Run).Reachable().Where(isMeant).ToList();
        if (seen.Count == 0)
            return false;
        var box = seen[dice.Next(seen.Count)].Object.Rect!.WorldBounds;
        Run.World.Input.MovePointer(new Vector2(box.X + box.Z, box.Y + box.W) / 2, Vector2.One);
        return true;
    }
}
