using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Changes between the menu and a match, by way of the loading scene.</summary>
public static class SceneChange
{
    /// <summary>Changes to the loading scene, which goes on to this one. The caller's code runs on until then.</summary>
    public static void To(string scene)
    {
        LoadManager.sceneToLoad = scene;
        World.Current.Scenes.Load(LoadingScene.Name);
    }
}
