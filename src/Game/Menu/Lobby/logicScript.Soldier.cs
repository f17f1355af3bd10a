using Vostrel.Engine;

namespace Vostrel.Game;

// The player's soldier in the lobby.
public sealed partial class logicScript
{
    public SceneObject soldierObj = null!;
    public SceneObject standShadow = null!;
    public SceneObject crouchShadow = null!;
}
