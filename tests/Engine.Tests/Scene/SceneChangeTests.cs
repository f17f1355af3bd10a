namespace Vostrel.Engine.Tests;

public sealed class SceneChangeTests
{
    private readonly World _world = new(seed: 1) { UsesBackgroundWork = false };

    [Fact]
    public void AChangeWaitsForTheEndOfTheFrameAndSparesWhatIsKept()
    {
        _world.Scenes.Define("menu", _ =>
        {
            new SceneObject("button");
            new SceneObject("manager").KeepAcrossScenes();
        });
        _world.Scenes.Define("match", _ => new SceneObject("soldier"));
        _world.Scenes.Load("MENU");
        _world.Step(0.1f);
        var button = _world.FindNamed("button")!;

        var load = _world.Scenes.Load("match");
        Assert.False(load.IsDone);
        Assert.True(button.IsActive);
        _world.Step(0.1f);

        Assert.True(load.IsDone);
        Assert.False(button.IsAlive);
        Assert.NotNull(_world.FindNamed("soldier"));
        Assert.NotNull(_world.FindNamed("manager"));
        Assert.Equal("match", _world.Scenes.Active.Name);
    }

    [Fact]
    public void AnAddedSceneIsThereBeforeTheNextFrame()
    {
        var told = new List<(string, LoadMode)>();
        _world.Scenes.Loaded += (scene, mode) =>
        {
            Assert.True(_world.FindNamed(scene.Name == "match" ? "soldier" : "tree")!.IsActive);
            told.Add((scene.Name, mode));
        };
        _world.Scenes.Define("match", _ => new SceneObject("soldier"));
        _world.Scenes.Define("snow", _ => new SceneObject("tree"));
        _world.Scenes.Load("match");
        _world.Step(0.1f);
        _world.Scenes.Load("snow", LoadMode.Additive);
        _world.Step(0.1f);

        Assert.NotNull(_world.FindNamed("soldier"));
        Assert.NotNull(_world.FindNamed("tree"));
        Assert.Equal("match", _world.Scenes.Active.Name);
        Assert.Equal([("match", LoadMode.Single), ("snow", LoadMode.Additive)], told);
    }
}
