using Vostrel.Engine;

namespace Vostrel.Game;

// What other subsystems add to the manager's own steps. Each fills in its part in a file of its own;
// a step that nobody fills in does not happen.
public sealed partial class Main
{
    /// <summary>A scene has loaded, and its objects have woken.</summary>
    partial void OnSceneLoaded(Scene scene, LoadMode mode);

    partial void StartSocial();
}
