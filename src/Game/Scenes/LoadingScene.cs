using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Stands between the menu and a match, in both directions.</summary>
public static class LoadingScene
{
    public const string Name = "LoadingScene";

    public static void Build(Scene scene)
    {
        LoadingPage.ChangeHint();
        var spinner = LoadingPage.Add(Ui.Canvas("Loading").Object);
        new SceneObject("Loader").Add<LoadManager>(loader => loader.loadSpinner = spinner);
    }
}

/// <summary>Shows the loading scene for a second and goes on to the scene that was asked for.</summary>
public sealed class LoadManager : Behaviour
{
    private const float Delay = 1;

    /// <summary>Written by whoever changes to the loading scene.</summary>
    public static string sceneToLoad = StartScene.Name;

    public SceneObject loadSpinner = null!;
    public SceneLoad? async;

    protected override void FirstFrame()
    {
        World.Tweens.Call(Delay, () => StartTask(StartLoad()), Object);
        LoadingPage.Spin(loadSpinner);
    }

    private IEnumerator<Wait> StartLoad()
    {
        async = World.Scenes.LoadAsync(sceneToLoad);
        yield return Wait.Until(async);
    }
}
