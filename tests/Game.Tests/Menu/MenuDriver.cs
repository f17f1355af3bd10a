using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>Somebody in front of the screen, who clicks on what can be seen and reached there.</summary>
internal sealed class MenuDriver(GameRun run)
{
    private const int FramesPerSecond = 60;

    /// <summary>Seconds between two clicks: the lobby only takes one purchase a second, and one step back.</summary>
    private const float Glance = 1.1f;

    /// <summary>Lets time pass, on the game clock too.</summary>
    public void Wait(float seconds)
    {
        for (var frame = 0; frame < seconds * FramesPerSecond; frame++)
            Step();
    }

    /// <returns>False when it has not happened within the time.</returns>
    public bool Until(Func<bool> happened, float seconds = 20)
    {
        for (var frame = 0; frame < seconds * FramesPerSecond && !happened(); frame++)
            Step();
        return happened();
    }

    public void Click(string name) => Click(button => button.Object.Name == name, name);

    public void Click(Button button) => Click(other => other == button, button.Object.Name);

    /// <summary>Clicks where the button is now, without a second look.</summary>
    public void Touch(Button button)
    {
        run.World.Input.MovePointer(MiddleOf(button), Vector2.One);
        run.World.Input.SetButton(0, true);
        Step();
        run.World.Input.SetButton(0, false);
        Step();
        Step();
    }

    public void Press(Key key)
    {
        run.World.Input.SetKey(key, true);
        Step();
        run.World.Input.SetKey(key, false);
        Step();
    }

    /// <summary>All buttons that would answer a click in their middle.</summary>
    public List<Button> Reachable()
    {
        var found = new List<Button>();
        var items = run.World.Interface.Prepare();
        foreach (var item in items)
        {
            if (item.Object.Get<Button>() is { IsRunning: true, IsInteractable: true } button && !found.Contains(button) && IsOnTop(button, items))
                found.Add(button);
        }
        return found;
    }

    private void Click(Func<Button, bool> isMeant, string name)
    {
        Wait(Glance);
        if (!Until(() => Reachable().Any(isMeant), 5))
            throw new InvalidOperationException($"\"{name}\" can't be clicked, only {string.Join(", ", Reachable().Select(other => other.Object.Name))}.");
        Touch(Reachable().First(isMeant));
    }

    private void Step()
    {
        run.Step();
        run.Wait(TimeSpan.FromSeconds(1.0 / FramesPerSecond));
    }

    private static bool IsOnTop(Button button, ReadOnlySpan<InterfaceItem> items)
    {
        var point = MiddleOf(button);
        for (var i = items.Length - 1; i >= 0; i--)
        {
            if (items[i].TakesPointer && items[i].Object.Rect?.Contains(point) == true)
                return items[i].Object.GetInParents<Button>() == button;
        }
        return false;
    }

    private static Vector2 MiddleOf(Button button)
    {
        var box = button.Object.Rect!.WorldBounds;
        return new Vector2(box.X + box.Z, box.Y + box.W) / 2;
    }
}
