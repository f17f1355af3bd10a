using Vostrel.Engine;

namespace Vostrel.Game;

// Bare eye, binoculars and scope; the soldiers' shadows; where the player looks when a round begins.
public sealed partial class MultiplayerScript
{
    public readonly int NORMAL_VIEW = 0;
    public readonly int BINOCULOR_VIEW = 1;
    public readonly int SCOPE_VIEW = 2;

    public int currentViewId = 1;
    public bool scopeStatus;
    public bool binoCularStatus;

    /// <summary>Carries the scope's picture.</summary>
    public SceneObject scopeQuadObj = null!;
    public bool setScopeQuadOn;

    public void SetCurrentViewId(int view) => currentViewId = view;

    public void SetScopeStatus(bool raised) => scopeStatus = raised;

    public void ResetShadows(SceneObject shadow)
    {
    }

    /// <summary>Shows a soldier's round shadow: 1 the player's, 2 the opponent's.</summary>
    public void HideShadows(int soldier)
    {
    }

    public void HideAllShadows()
    {
    }

    public void SetCameraRotation()
    {
    }
}
