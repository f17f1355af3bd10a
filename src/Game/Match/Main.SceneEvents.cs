using Vostrel.Engine;

namespace Vostrel.Game;

// What the manager does when the level of a match, or the menu, has loaded.
public sealed partial class Main
{
    /// <summary>Scene names of the duel levels, with the detail that suits this device.</summary>
    public string[] sceneNames() => [.. Levels.Duels.Select(level => level.Scene + (shouldLoadLowEndAssets() ? "_low" : ""))];

    /// <summary>Called when a scene has loaded and its objects have been created.</summary>
    private void SceneLoaded(Scene scene, LoadMode mode)
    {
        if (scene.Name == MenuScene.Name)
        {
            // Not earlier: the code that leaves a match still reads its state.
            ForgetMatch();
            // Prices and health in the lobby are not those of a Glory room.
            isGloryModeOn = false;
            if (IsGraphicsLevelOpen)
                new SceneObject("GraphicsAutoDetect").Add<GraphicsAutoDetect>();
        }
        if (!sceneNames().Contains(scene.Name))
            return;

        if (isGloryModeOn)
            gloryModeManager!.gloryModePhotonHelper.SendMessageMyLevelLoaded();
        else if (!IsRoomMaster)
            sendReliableMessage(new DuelMessage.Loaded(0));
        inGameSceneLoaded = true;
        World.Scenes.SetActive(scene);
    }
}
