using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Every scene by the name under which the game loads it.</summary>
public static class SceneList
{
    public const string First = "Showroom";

    public static void Define(Scenes scenes)
    {
        scenes.Define("Showroom", ShowroomScene.Build);
    }
}
