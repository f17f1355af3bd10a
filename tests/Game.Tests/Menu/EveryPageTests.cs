using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public class EveryPageTests
{
    public static TheoryData<string> Pages => [.. PagePreview.Names];

    [Theory]
    [MemberData(nameof(Pages))]
    public void APageOpensWithoutAnError(string page) => Open(page, new StoredSettings(null));

    /// <summary>Such a date may come from a faulty server or a damaged file.</summary>
    [Fact]
    public void ADateAtTheEndOfTheCalendarStopsNoMenu()
    {
        var settings = new StoredSettings(null);
        settings.SetString("lastWatchedAdTimeEnergy", "12/31/9999 23:59:59");
        Open("MainMenu", settings);
    }

    private static void Open(string page, StoredSettings settings)
    {
        var errors = new List<string>();
        Log.Enabled = false;
        FirstValues.Restore();
        using var world = new World(settings, seed: 1);
        GameProgram.Start(world, page);
        Log.Sink = errors.Add;
        for (var i = 0; i < 60 * 12; i++)
            world.Step(1 / 60f);
        Log.Sink = Console.WriteLine;
        Assert.False(world.FindNamed("Preview")!.GetAllBelow<Behaviour>()[0].IsEnabled, "never opened");
        Assert.True(world.ErrorCount == 0, string.Join("\n", errors));

        var parts = world.Canvases.SelectMany(canvas => canvas.Object.GetAllBelow<Component>()).Where(part => part.IsRunning).ToList();
        // A term that wants a number has been shown without one.
        Assert.Equal([], parts.OfType<Text>().Select(text => text.Value).Where(text => text.Contains('{')));
        // A dialog is as high as its content, and has outgrown the window.
        Assert.Equal([], parts.Where(part => part is VerticalLayout { FitsLength: true } or Button && !IsInWindow(part.Object)).Select(part => part.Object.Name));

        // What scrolls may be longer.
        bool IsInWindow(SceneObject item) => item.GetInParents<Mask>() != null
            || item.Rect!.WorldBounds is var box && Math.Min(box.X, box.Y) > -1 && box.Z < world.Screen.Width + 1 && box.W < world.Screen.Height + 1;
    }
}
