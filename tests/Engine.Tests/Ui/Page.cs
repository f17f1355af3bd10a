using System.Numerics;

namespace Vostrel.Engine.Tests;

/// <summary>A UI page without a window, with a simulated mouse and keyboard.</summary>
internal sealed class Page : IDisposable
{
    public Page(int width = 1920, int height = 1080)
    {
        World.Screen.SetSize(width, height);
        Root = Ui.Canvas("Page").Object;
    }

    public World World { get; } = new(seed: 1);
    public SceneObject Root { get; }

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            World.Step(1 / 60f);
    }

    public void Click(Vector2 point)
    {
        Press(point);
        World.Input.SetButton(0, false);
        Step();
    }

    public void Press(Vector2 point)
    {
        MoveTo(point);
        World.Input.SetButton(0, true);
        Step();
    }

    public void MoveTo(Vector2 point) => World.Input.MovePointer(point, point - World.Input.Pointer);

    public void Click(Component part)
    {
        World.Interface.Prepare();
        var box = part.Object.Rect!.WorldBounds;
        Click(new Vector2(box.X + box.Z, box.Y + box.W) * 0.5f);
    }

    public void Key(Key key)
    {
        World.Input.SetKey(key, true);
        Step();
        World.Input.SetKey(key, false);
        Step();
    }

    public void Type(string text)
    {
        foreach (var letter in text)
            World.Input.Type(letter);
        Step();
    }

    public void Dispose() => World.Dispose();
}
