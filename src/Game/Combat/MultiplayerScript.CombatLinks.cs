using Vostrel.Engine;

namespace Vostrel.Game;

// What other subsystems add to the shots. Each fills in its part in a file of its own;
// a step that nobody fills in does not happen.
public sealed partial class MultiplayerScript
{
    /// <summary>A shot struck something in a mission; the character that it belongs to, if any, takes it.</summary>
    partial void HitInMission(SceneObject struck);

    /// <summary>Every character of the mission hears the shot.</summary>
    partial void HearShotInMission();
}
