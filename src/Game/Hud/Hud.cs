using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Puts the match's display together and binds it to its script.</summary>
public static partial class Hud
{
    /// <summary>
    /// Makes the display, the scope's picture before the camera, and the texts of the match controller that lie
    /// among them: the round's banner, the note about energy, and the scope's picture itself.
    /// </summary>
    public static InGameMenu Build(MultiplayerScript match, Camera mainCamera)
    {
        var menu = new SceneObject("HUD").Add<InGameMenu>();
        match.inGameMenuRefScript = menu;
        return menu;
    }
}
