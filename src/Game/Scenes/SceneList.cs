using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Every scene by the name under which the game loads it.</summary>
public static class SceneList
{
    public const string First = "Showroom";

    public static void Define(Scenes scenes)
    {
        scenes.Define("Showroom", ShowroomScene.Build);
        scenes.Define("Duel", DuelScene.Build);
        scenes.Define(MatchScene.Name, MatchScene.Build);
        Maps.Define(scenes);
    }
}
