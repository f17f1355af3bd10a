using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The way between the menu and a match.</summary>
public static class SceneChange
{
    public static void To(string scene)
    {
        var scenes = World.Current.Scenes;
        scenes.LoadAsync(scenes.IsDefined(scene) ? scene : SceneList.First);
    }
}
