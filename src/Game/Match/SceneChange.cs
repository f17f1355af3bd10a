using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The way between the menu and a match.</summary>
public static class SceneChange
{
    public static void To(string scene) => World.Current.Scenes.LoadAsync(World.Current.Scenes.IsDefined(scene) ? scene : SceneList.First);
}
