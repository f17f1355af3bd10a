using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Every scene by the name under which the game loads it.</summary>
public static class SceneList
{
    public const string First = StartScene.Name;

    public static void Define(Scenes scenes)
    {
        scenes.Define(StartScene.Name, StartScene.Build);
        scenes.Define(LoadingScene.Name, LoadingScene.Build);
        scenes.Define(MenuScene.Name, MenuScene.Build, LobbyStage.Prepare);
        PagePreview.Define(scenes);
        scenes.Define("Duel", DuelScene.Build);
        scenes.Define(ModeSelection.Name, ModeSelection.Build);
        scenes.Define(MatchScene.Name, MatchScene.Build, MatchScene.Prepare);
        Maps.Define(scenes);
    }
}
