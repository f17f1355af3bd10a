using Vostrel.Engine;

namespace Vostrel.Game;

// The trigger: one press, one request for a shot through the marks of the scope, then a pause.
public sealed partial class InGameMenu
{
    /// <summary>A press that waits until the scope is up.</summary>
    public bool _fireButtonClicked;

    public SceneObject panelFireButtonObj = null!;

    /// <summary>Spins in the place of the button during the pause.</summary>
    public Image fireRateImage = null!;

    public void handleFireButton()
    {
    }

    public void FireButtonUpdateAndDraw()
    {
    }
}
