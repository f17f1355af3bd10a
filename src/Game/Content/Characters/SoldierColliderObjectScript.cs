using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Lists a figure's hitboxes.</summary>
public sealed class SoldierColliderObjectScript : Component
{
    public List<SceneObject> colliderObjects = [];
}
