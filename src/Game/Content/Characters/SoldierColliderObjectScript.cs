using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Lists the hitboxes of a soldier.</summary>
public sealed class SoldierColliderObjectScript : Component
{
    public List<SceneObject> colliderObjects = [];
}
